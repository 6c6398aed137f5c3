using System.Numerics;
using Hexbond.Engine;
using Hexbond.Engine.Graphics;
using Hexbond.Engine.Graphics.Meshes;
using Hexbond.Engine.Scenes;

namespace Hexbond.Game.Presentation.Board;

/// <summary>The board with all that lies round it, and the sun over it.</summary>
public sealed class BoardScene
{
    public BoardScene(EngineHost host)
    {
        Root = host.Scenes.Create("Board");
        var sun = Root.AddChild("Sun");
        sun.Transform.LocalEulerAngles = new Vector3(52, 142, 0);
        sun.Add<Sun>().ShadowGround = new Vector4(-3, -3, 18, 26);

        var meadow = new MeadowShapes();
        Add("Tiles", mesh => mesh.AddTiles());
        Add("Ground", meadow.AddGround);
        Add("Camps", meadow.AddCamps);
        Add("Trees", meadow.AddTrees);
        Add("Plants", meadow.AddPlants);
    }

    public SceneObject Root { get; }

    private void Add(string name, Action<MeshBuilder> build)
    {
        var mesh = new MeshBuilder();
        build(mesh);
        var view = Root.AddChild(name).Add<MeshView>();
        view.Mesh = mesh.Build();
        view.IsStatic = true;
    }
}
