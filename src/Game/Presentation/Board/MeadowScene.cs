using System.Numerics;
using Hexbond.Engine.Graphics;
using Hexbond.Engine.Graphics.Meshes;
using Hexbond.Engine.Scenes;
using Hexbond.Game.App;
using Hexbond.Game.Presentation.Effects;
using Hexbond.Simulation.Battle.Board;

namespace Hexbond.Game.Presentation.Board;

/// <summary>The scene of the map "Meadow": the board, all that lies round it, and the sun over it.</summary>
public static class MeadowScene
{
    public const string Name = "Meadow";

    /// <summary>
    /// Builds it piece by piece, hidden until it is whole: each change of a still scene is dear to draw.
    /// </summary>
    public static IEnumerable<float> Build(Scene scene, MapData map)
    {
        var root = scene.Create(Name);
        root.Active = false;
        var tiles = map.Map ?? [];
        var center = TileShapes.CenterOf(tiles);
        var sun = root.AddChild("Directional Light").AddChild("Sun");
        sun.Add<Sun>().ShadowGround = new Vector4(-3, -3, 18, 26);

        // It turns about the middle of the board, so that each player has his own camp in front of him.
        var plane = root.AddChild("Plane");
        plane.Transform.LocalPosition = center;
        var meadow = new MeadowShapes();
        (string Name, Action<MeshBuilder> Build)[] pieces =
        [
            ("Ground", meadow.AddGround), ("Camps", meadow.AddCamps), ("Trees", meadow.AddTrees),
            ("Plants", meadow.AddPlants),
        ];
        foreach (var (index, (name, build)) in pieces.Index())
        {
            AddStill(plane, name, MeshOf(build)).Transform.LocalPosition = -center;
            yield return (index + 1f) / (pieces.Length + 1);
        }

        root.Add(new BoardSide
        {
            Plane = plane,
            Sun = sun,
            Tiles = AddStill(root, "Tiles", null),
            GreenAtHighZ = MeshOf(mesh => mesh.AddTiles(tiles, isGreenAtHighZ: true)),
            GreenAtLowZ = MeshOf(mesh => mesh.AddTiles(tiles, isGreenAtHighZ: false)),
        });
        var petals = root.Host.Assets.Load<SceneObject>(AssetUtility.GetEntityAsset("Effects/Petals"))
            ?.Instantiate(root);
        petals?.Transform.LocalPosition = center + new Vector3(0, 4, 0);
        root.Active = true;
        petals?.Get<ParticleEffect>()!.Play(Color.White);
    }

    private static MeshData MeshOf(Action<MeshBuilder> build)
    {
        var mesh = new MeshBuilder();
        build(mesh);
        return mesh.Build();
    }

    private static MeshView AddStill(SceneObject parent, string name, MeshData? mesh) =>
        (MeshView)parent.AddChild(name).Add(new MeshView { Mesh = mesh, IsStatic = true });
}
