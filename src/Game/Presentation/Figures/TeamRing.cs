using System.Numerics;
using Hexbond.Engine.Graphics;
using Hexbond.Engine.Graphics.Meshes;
using Hexbond.Engine.Scenes;

namespace Hexbond.Game.Presentation.Figures;

/// <summary>The glowing ring under a hero, in the color of its side.</summary>
public static class TeamRing
{
    private static readonly MeshData Mesh = Build();

    public static void Add(SceneObject hero, Color color)
    {
        var ring = hero.AddChild("Ring");
        ring.Transform.LocalPosition = new Vector3(0, 0.02f, 0);
        var view = ring.Add<MeshView>();
        view.Mesh = Mesh;
        view.CastsShadow = false;
        view.Materials = [new Material(blend: Blend.Alpha)];
        view.Materials[0].Set("Tint", color);
    }

    private static MeshData Build()
    {
        var mesh = new MeshBuilder();
        mesh.Paint(0xffffff, glow: 1, outline: 0)
            .Lathe([new(0.56f, 0), new(0.47f, 0), new(0.44f, 0), new(0.30f, 0)], 36);
        return mesh.Fade(
            vertex => new Vector2(vertex.Position.X, vertex.Position.Z).Length() is > 0.43f and < 0.48f ? 1 : 0)
            .Build();
    }
}
