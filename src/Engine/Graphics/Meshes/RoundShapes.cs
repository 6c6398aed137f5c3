using System.Numerics;

namespace Hexbond.Engine.Graphics.Meshes;

/// <summary>Surfaces of revolution. A profile runs from bottom to top: x is the radius, y the height.</summary>
public static class RoundShapes
{
    private const float SharpEdge = 0.5f; // corners of a profile beyond 60 degrees stay sharp

    /// <summary>Revolves a profile about the y axis, by <paramref name="arc"/> degrees.</summary>
    public static MeshBuilder Lathe(
        this MeshBuilder mesh, ReadOnlySpan<Vector2> profile, int sides, Matrix4x4? at = null,
        float from = 0, float arc = 360, bool faceted = false)
    {
        sides = mesh.Sides(sides);
        var slopes = Slopes(profile);
        for (var i = 0; i < slopes.Length; i++)
        {
            Vector2 low = Joined(slopes, i, i - 1), high = Joined(slopes, i, i + 1);
            for (var side = 0; side < sides; side++)
            {
                var left = float.DegreesToRadians(from + arc * side / sides);
                var right = float.DegreesToRadians(from + arc * (side + 1) / sides);
                Vector3 a = Around(left, profile[i]), b = Around(right, profile[i]);
                Vector3 c = Around(right, profile[i + 1]), d = Around(left, profile[i + 1]);
                if (faceted)
                {
                    mesh.Quad(a, b, c, d);
                    continue;
                }

                mesh.Triangle((a, Around(left, low)), (b, Around(right, low)), (c, Around(right, high)));
                mesh.Triangle((a, Around(left, low)), (c, Around(right, high)), (d, Around(left, high)));
            }
        }

        return mesh.Close(at);
    }

    /// <summary>A bent sheet with a real thickness (capes, hoods): the outline needs a rim to grow from.</summary>
    public static MeshBuilder Sheet(
        this MeshBuilder mesh, ReadOnlySpan<Vector2> profile, int sides, Matrix4x4? at, float from, float arc,
        float thickness = 0.022f)
    {
        var last = profile.Length - 1;
        var loop = new Vector2[profile.Length * 2 + 1];
        for (var i = 0; i <= last; i++)
        {
            loop[i] = profile[i];
            loop[^(i + 2)] = profile[i] with { X = MathF.Max(0, profile[i].X - thickness) };
        }

        loop[^1] = profile[0];
        float left = float.DegreesToRadians(from), right = float.DegreesToRadians(from + arc);
        for (var i = 0; i < last; i++)
        {
            Vector2 outer = loop[i], nextOuter = loop[i + 1], inner = loop[^(i + 2)], nextInner = loop[^(i + 3)];
            mesh.Quad(Around(left, outer), Around(left, nextOuter), Around(left, nextInner), Around(left, inner));
            mesh.Quad(Around(right, inner), Around(right, nextInner), Around(right, nextOuter), Around(right, outer));
        }

        return mesh.Lathe(loop, sides, at, from, arc);
    }

    /// <summary>A sphere, or its cap down to <paramref name="cut"/> degrees from the top.</summary>
    public static MeshBuilder Sphere(
        this MeshBuilder mesh, float radius, Matrix4x4? at = null, int sides = 12, int rings = 7, float cut = 180)
    {
        rings = mesh.Sides(rings);
        Span<Vector2> profile = stackalloc Vector2[rings + 1];
        for (var i = 0; i <= rings; i++)
        {
            var (sin, cos) = MathF.SinCos(float.DegreesToRadians(cut * (rings - i) / rings));
            profile[i] = new Vector2(radius * MathF.Max(0, sin), radius * cos);
        }

        return mesh.Lathe(profile, sides, at);
    }

    /// <summary>An upright limb with round ends; the length is measured between the centers of the ends.</summary>
    public static MeshBuilder Capsule(
        this MeshBuilder mesh, float radius, float length, Matrix4x4? at = null, int sides = 9)
    {
        float half = length / 2, bend = radius * 0.7071f;
        return mesh.Lathe(
            [
                new(0, -half - radius), new(bend, -half - bend), new(radius, -half),
                new(radius, half), new(bend, half + bend), new(0, half + radius),
            ],
            sides, at);
    }

    public static MeshBuilder Cone(
        this MeshBuilder mesh, float top, float bottom, float height, Matrix4x4? at = null, int sides = 8,
        bool faceted = false) =>
        mesh.Lathe(
            [new(0, -height / 2), new(bottom, -height / 2), new(top, height / 2), new(0, height / 2)],
            sides, at, faceted: faceted);

    /// <summary>A ring round the z axis, or <paramref name="arc"/> degrees of it, counted from the x axis.</summary>
    public static MeshBuilder Torus(
        this MeshBuilder mesh, float radius, float thickness, Matrix4x4? at = null, int sides = 18, int facets = 5,
        float arc = 360)
    {
        sides = mesh.Sides(sides);
        facets = mesh.Sides(facets);
        for (var side = 0; side < sides; side++)
        {
            for (var facet = 0; facet < facets; facet++)
            {
                mesh.Triangle(VertexAt(side, facet), VertexAt(side + 1, facet), VertexAt(side + 1, facet + 1));
                mesh.Triangle(VertexAt(side, facet), VertexAt(side + 1, facet + 1), VertexAt(side, facet + 1));
            }
        }

        return mesh.Close(at);

        (Vector3, Vector3) VertexAt(int side, int facet)
        {
            var (y, x) = MathF.SinCos(float.DegreesToRadians(arc * side / sides));
            var (sin, cos) = MathF.SinCos(MathF.Tau * facet / facets);
            var normal = new Vector3(x * cos, y * cos, sin);
            return (new Vector3(x, y, 0) * radius + normal * thickness, normal);
        }
    }

    private static Vector3 Around(float angle, Vector2 point)
    {
        var (sin, cos) = MathF.SinCos(angle);
        return new Vector3(sin * point.X, point.Y, cos * point.X);
    }

    private static Vector2[] Slopes(ReadOnlySpan<Vector2> profile)
    {
        var slopes = new Vector2[profile.Length - 1];
        for (var i = 0; i < slopes.Length; i++)
        {
            var along = profile[i + 1] - profile[i];
            slopes[i] = along == Vector2.Zero ? Vector2.Zero : Vector2.Normalize(new Vector2(along.Y, -along.X));
        }

        return slopes;
    }

    private static Vector2 Joined(Vector2[] slopes, int own, int other) =>
        other < 0 || other >= slopes.Length || Vector2.Dot(slopes[own], slopes[other]) < SharpEdge
            ? slopes[own]
            : Vector2.Normalize(slopes[own] + slopes[other]);
}
