using System.Numerics;
using Hexbond.Desktop.Graphics;
using Hexbond.Engine.Drawing;
using Hexbond.Engine.Drawing.Meshes;
using Raylib_cs;
using Material = Hexbond.Engine.Drawing.Material;

namespace Hexbond.Desktop.Painting;

/// <summary>Draws meshes with their materials, and the ink line round them.</summary>
internal sealed class MeshPainter(ShaderLibrary shaders, MeshCache meshes)
{
    private const int RowsPerBone = 3;

    public void DrawMaterials(IEnumerable<MeshView> views, Blend blend, Sight sight, Sun sun, string switches = "")
    {
        ShaderProgram? last = null;
        foreach (var view in views)
        {
            foreach (var material in view.Materials)
            {
                if (material.Blend != blend)
                    continue;
                var dissolves = material.GetNumber("Dissolve") > 0;
                var shader = shaders.Get(material.Shader, material.Shader, switches + (dissolves ? " DISSOLVE" : ""));
                if (shader != last)
                    Light(shader, sight, sun, blend);
                last = shader;
                foreach (var (name, colour) in material.Colours)
                    shader.Set(name, new Vector4(colour.R, colour.G, colour.B, colour.A));
                foreach (var (name, number) in material.Numbers)
                    shader.Set(name, number);
                Draw(shader, view, view.Mesh);
            }
        }
    }

    /// <summary>The same meshes once more, a little thicker and inside out, in the colour of ink.</summary>
    public void DrawInk(IEnumerable<MeshView> views, Sight sight, float pixels)
    {
        var shader = shaders.Get("Ink", "Ink");
        shader.Use();
        shader.Set("viewProjection", sight.ViewProjection);
        shader.Set("behind", 0.0006f);
        Rlgl.SetCullFace((int)CullFace.Back);
        foreach (var view in views)
        {
            if (!view.Materials.Exists(IsInked))
                continue;
            var distance = Vector3.Transform(view.Transform.Position, sight.View).Z;
            shader.Set("width", pixels * sight.PixelSize * distance);
            Draw(shader, view, view.Mesh, inkedOnly: true);
        }

        Rlgl.SetCullFace((int)CullFace.Front);
    }

    public void Draw(ShaderProgram shader, MeshView view, MeshData? mesh, bool inkedOnly = false)
    {
        if (mesh is null)
            return;
        Span<Vector4> rows = stackalloc Vector4[RowsPerBone * Math.Max(1, view.Bones.Length)];
        for (var i = 0; i < rows.Length; i += RowsPerBone)
        {
            var bone = view.PlaceOf(i / RowsPerBone);
            rows[i] = new Vector4(bone.M11, bone.M21, bone.M31, bone.M41);
            rows[i + 1] = new Vector4(bone.M12, bone.M22, bone.M32, bone.M42);
            rows[i + 2] = new Vector4(bone.M13, bone.M23, bone.M33, bone.M43);
        }

        shader.Set("bones", rows);
        meshes.Get(mesh).Draw(inkedOnly ? mesh.InkedIndices : mesh.Indices.Length);
    }

    /// <summary>Whoever is dissolving has lost the line already: it would stay behind as a black heap.</summary>
    private static bool IsInked(Material material) =>
        material.Inked && material.Blend == Blend.Solid && material.GetNumber("Dissolve") == 0;

    private static void Light(ShaderProgram shader, Sight sight, Sun sun, Blend blend)
    {
        shader.Use();
        shader.Set("viewProjection", sight.ViewProjection);
        shader.Set("eye", sight.Eye);
        shader.Set("sun", sun.TowardsSun);
        shader.Set("sunLight", Parts(sun.Light));
        shader.Set("skyLight", Parts(sun.SkyLight));
        shader.Set("groundLight", Parts(sun.GroundLight));
        shader.Set("covers", blend == Blend.Light ? 0f : 1f);
    }

    private static Vector3 Parts(Colour colour) => new(colour.R, colour.G, colour.B);
}
