using Hexbond.Engine.Graphics;
using Hexbond.Engine.Graphics.Meshes;
using Hexbond.Engine.Scenes;

namespace Hexbond.Game.Presentation.Battle;

/// <summary>What archers shoot. All other bullets are nothing but light.</summary>
internal static class Arrow
{
    private static readonly MeshData Mesh = Build();

    public static void Add(SceneObject bullet) => bullet.Add<MeshView>().Mesh = Mesh;

    private static MeshData Build()
    {
        var mesh = new MeshBuilder();
        mesh.Paint(0x8a5230).Cone(0.03f, 0.03f, 1, Trs.At(y: 0.5f, pitch: 90), 4);
        mesh.Paint(0xe8f0ff, 0.6f).Cone(0, 0.09f, 0.24f, Trs.At(y: 0.5f, z: 0.6f, pitch: 90), 4);
        mesh.Paint(0xff7a5a).Box(0.2f, 0.02f, 0.24f, Trs.At(y: 0.5f, z: -0.42f));
        return mesh.Build();
    }
}
