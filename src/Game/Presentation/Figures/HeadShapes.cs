using Hexbond.Engine.Drawing;
using Hexbond.Engine.Drawing.Meshes;
using static Hexbond.Engine.Drawing.Meshes.Place;

namespace Hexbond.Game.Presentation.Figures;

/// <summary>A head about its own middle: face, hair, and what is worn on it.</summary>
internal static class HeadShapes
{
    private static readonly int[] Sides = [1, -1];

    public static void AddHead(this MeshBuilder mesh, FigureLook look)
    {
        if (look.Cover != HeadCover.Helm)
            AddFace(mesh, look);
        if ((look.Cover == HeadCover.Hair ? look.CoverColour : look.Hair) is { } hair)
            AddHair(mesh, look, hair);
        if (look.Beard is { } beard)
            mesh.Paint(beard).Lathe(
                [new(0, -0.27f), new(0.06f, -0.2f), new(0.135f, -0.05f), new(0.155f, 0.04f), new(0, 0.06f)], 10,
                At(0, -0.09f, 0.1f, turnX: -7, scaleZ: 0.62f));
        if (look.Mask is { } mask)
            mesh.Paint(mask, ink: 0).Ball(0.243f, At(0, -0.01f, turnX: 180), 14, 4, 81);
        AddCover(mesh, look);
        AddOrnaments(mesh, look);
    }

    private static void AddFace(MeshBuilder mesh, FigureLook look)
    {
        mesh.Paint(look.Skin).Ball(0.235f, At(scaleY: 0.95f, scaleZ: 0.96f), 14, 9);
        foreach (int side in Sides)
        {
            if (look.GlowingEyes is { } glow)
            {
                mesh.Paint(glow, glow: 1, ink: 0).Ball(0.042f, At(side * 0.085f, 0, 0.205f, turnZ: side * 20, scaleX: 1.25f, scaleY: 0.66f, scaleZ: 0.5f), 6, 4);
                continue;
            }
            mesh.Paint(0x2a1c24, ink: 0).Ball(0.047f, At(side * 0.088f, -0.015f, 0.198f, scaleX: 0.88f, scaleY: 1.38f, scaleZ: 0.5f), 8, 5);
            mesh.Paint(0xffffff, glow: 1, ink: 0).Ball(0.017f, At(side * 0.088f + 0.014f, 0.018f, 0.224f, scaleZ: 0.6f), 4, 3);
            mesh.Paint(0xf08a7a, ink: 0).Ball(0.034f, At(side * 0.148f, -0.078f, 0.158f, turnY: side * 42, scaleX: 1.15f, scaleY: 0.62f, scaleZ: 0.3f), 7, 4);
            Colour brow = (look.Cover == HeadCover.Hair ? look.CoverColour : look.Hair) ?? Colour.FromRgb(0x5a3a22);
            mesh.Paint(brow * Colour.FromRgb(0xb0a8a8), ink: 0)
                .Box(0.085f, 0.022f, 0.02f, At(side * 0.085f, 0.08f, 0.214f, turnZ: side * (look.Angry ? 24 : -8)));
        }
    }

    private static void AddHair(MeshBuilder mesh, FigureLook look, Colour hair)
    {
        mesh.Paint(hair, 0.15f);
        if (look.Cover == HeadCover.Hair)
            mesh.Ball(0.256f, At(0, 0.012f, -0.03f, turnX: -31), 14, 6, 102);
        mesh.Paint(hair, 0.15f, ink: 0);
        (float X, float Y, float Z, float Turn, float Size)[] locks =
            [(-0.15f, 0.1f, 0.155f, 29, 0.085f), (-0.06f, 0.135f, 0.2f, 14, 0.09f), (0.045f, 0.145f, 0.2f, -11, 0.09f), (0.14f, 0.105f, 0.16f, -31, 0.085f)];
        foreach (var (x, y, z, turn, size) in locks)
            mesh.Ball(size, At(x, y, z, turnX: 20, turnZ: turn, scaleY: 0.72f, scaleZ: 0.55f), 8, 5);
        mesh.Paint(hair, 0.15f);
        foreach (int side in Sides)
            mesh.Capsule(0.044f, 0.12f, At(side * 0.225f, -0.02f, 0.05f, turnZ: side * 5, scaleZ: 0.8f), 6);
        if (!look.LongHair)
            return;
        mesh.Bone = (int)FigureBone.Tail;
        mesh.Capsule(0.14f, 0.22f, At(0, -0.12f, -0.15f, turnX: 6, scaleX: 1.35f, scaleZ: 0.6f), 10);
        mesh.Bone = (int)FigureBone.Head;
    }

    private static void AddCover(MeshBuilder mesh, FigureLook look)
    {
        switch (look.Cover)
        {
            case HeadCover.Helm:
                mesh.Paint(look.CoverColour, 1).Ball(0.262f, null, 16, 10);
                mesh.Paint(0x17131c, ink: 0).Box(0.35f, 0.058f, 0.1f, At(z: 0.216f));
                mesh.Paint(look.Trim, 0.7f).Box(0.05f, 0.33f, 0.05f, At(0, -0.02f, 0.256f));
                mesh.Ring(0.262f, 0.022f, At(y: 0.06f, turnX: 90), 18, 4);
                if (look.Plume is { } plume)
                    AddPlume(mesh, plume);
                break;
            case HeadCover.Hood:
                mesh.Paint(look.CoverColour).Sheet(
                    [new(0.2f, -0.22f), new(0.265f, -0.15f), new(0.282f, 0), new(0.21f, 0.17f), new(0.08f, 0.3f), new(0, 0.38f)], 14,
                    At(0, 0.02f, -0.05f, turnX: -18), 34, 292, 0.03f);
                mesh.Sheet(
                    [new(0.245f, 0.1f), new(0.21f, 0.17f), new(0.08f, 0.3f), new(0, 0.38f)], 4,
                    At(0, 0.02f, -0.05f, turnX: -18), -38, 76, 0.03f);
                break;
            case HeadCover.Hat:
                mesh.Within(At(0, 0.1f, -0.02f, turnX: -3, turnZ: -5), () =>
                {
                    mesh.BoneAt = at => (int)(at.Y > 1.5f ? FigureBone.Tail : FigureBone.Head);
                    mesh.Paint(look.CoverColour).Lathe(
                        [new(0, -0.012f), new(0.46f, -0.014f), new(0.47f, 0.012f), new(0.27f, 0.05f), new(0.2f, 0.2f), new(0.13f, 0.38f), new(0.07f, 0.56f), new(0, 0.72f)], 18);
                    mesh.BoneAt = null;
                    mesh.Paint(look.Trim, 0.5f).Ring(0.262f, 0.034f, At(y: 0.065f, turnX: 90), 18, 4);
                });
                break;
        }
    }

    /// <summary>One thick arc over the helm: separate balls would leave dashes in the ink line.</summary>
    private static void AddPlume(MeshBuilder mesh, Colour colour)
    {
        mesh.Paint(colour).Ring(0.235f, 0.085f, At(0, 0.10f, -0.06f, turnY: 90, scaleZ: 0.62f), 10, 6, 150);
        mesh.Ball(0.085f, At(0, 0.10f, 0.175f, scaleX: 0.62f), 7, 5);
        mesh.Bone = (int)FigureBone.Tail;
        mesh.Capsule(0.08f, 0.14f, At(0, 0.13f, -0.29f, turnX: 14, scaleX: 0.62f), 7);
        mesh.Bone = (int)FigureBone.Head;
    }

    private static void AddOrnaments(MeshBuilder mesh, FigureLook look)
    {
        foreach (int side in Sides)
        {
            if (look.Horns)
                mesh.Paint(0xf4e8cc).Cone(0, 0.068f, 0.28f, At(side * 0.27f, 0.17f, turnZ: -side * 43), 8);
            if (look.PointedEars)
                mesh.Paint(look.Skin).Cone(0, 0.06f, 0.27f, At(side * 0.28f, 0.03f, -0.02f, turnZ: -side * 72, scaleZ: 0.55f), 7);
        }
        if (look.Crown)
        {
            mesh.Paint(look.Trim, 0.9f).Cone(0.18f, 0.16f, 0.08f, At(y: 0.245f), 10);
            for (int i = 0; i < 6; i++)
            {
                (float sin, float cos) = MathF.SinCos(MathF.Tau * i / 6);
                mesh.Cone(0, 0.04f, 0.13f, At(0.165f * sin, 0.33f, 0.165f * cos), 4);
            }
            mesh.Paint(look.Gem, 0.5f, 0.6f, 0).Ball(0.03f, At(0, 0.25f, 0.165f), 5, 3);
        }
        if (look.Halo)
            mesh.Paint(0xffe27a, glow: 1, ink: 0.5f).Ring(0.2f, 0.034f, At(y: 0.39f, turnX: 90), 18, 4);
    }
}
