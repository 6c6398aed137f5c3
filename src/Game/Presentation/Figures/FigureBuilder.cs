using System.Numerics;
using Hexbond.Engine.Graphics.Meshes;

namespace Hexbond.Game.Presentation.Figures;

/// <summary>Turns a look into one mesh whose corners each follow one bone.</summary>
public static class FigureBuilder
{
    /// <summary>Enough for the board, where a triangle is two pixels large.</summary>
    public const float BoardDetail = 0.64f;

    /// <summary>Enough for a shadow.</summary>
    public const float ShadowDetail = 0.4f;

    private static readonly Vector3 HeadCenter = new(0, 1.04f, 0.015f);

    public static MeshData Build(FigureLook look, float detail = 1)
    {
        var mesh = new MeshBuilder { Detail = detail };
        mesh.AddLegs(look);
        mesh.AddChest(look);
        mesh.AddBack(look);
        mesh.AddArm(look, 1);
        mesh.AddArm(look, -1);
        mesh.Bone = (int)FigureBone.Head;
        mesh.Within(
            Trs.At(HeadCenter.X, HeadCenter.Y, HeadCenter.Z, scaleX: 1.24f, scaleY: 1.24f, scaleZ: 1.24f),
            () => mesh.AddHead(look));
        return mesh.Shade(Nearness).Build();
    }

    /// <summary>The soft dark that a large head leaves on the shoulders, and the ground on the feet.</summary>
    private static float Nearness(Vertex vertex)
    {
        var light = 0.80f + 0.20f * Math.Clamp(vertex.Position.Y / 0.4f, 0, 1);
        if (vertex.Surface.Bone is (int)FigureBone.Head or (int)FigureBone.Tail)
            return light;
        var toHead = HeadCenter - vertex.Position;
        var distance = MathF.Max(0.3f, toHead.Length());
        var facing = MathF.Max(0, Vector3.Dot(vertex.Normal, toHead) / distance + 0.25f);
        return light * (1 - 0.5f * facing * MathF.Pow(0.3f / distance, 2));
    }
}
