using System.Numerics;
using Hexbond.Engine.Graphics;
using Hexbond.Engine.Graphics.Meshes;

namespace Hexbond.Game.Presentation.Board;

/// <summary>The clearing in which the board lies: grass, a wood round it, and a camp on either side.</summary>
internal sealed class MeadowShapes
{
    private const float Ground = -TileShapes.Depth + 0.05f;
    private readonly Random _random = new(11);
    private readonly List<(Vector3 Place, float Radius)> _taken = [];

    public void AddGround(MeshBuilder mesh) => mesh.Paint(0x8ccb66)
        .Face(new(-60, Ground, -60), new(-60, Ground, 70), new(72, Ground, 70), new(72, Ground, -60));

    public void AddPlants(MeshBuilder mesh)
    {
        for (var i = 0; i < 1100; i++)
        {
            if (FreePosition(0.3f) is not { } position)
                continue;
            var at = At(position, Between(0.7f, 1.2f));
            if (i % 3 == 0)
                mesh.AddFlower(at, _random);
            else
                mesh.AddTuft(at, _random);
        }

        for (var i = 0; i < 26; i++)
            if (FreePosition(0.9f) is { } position)
                mesh.AddStone(At(position, Between(0.4f, 1.1f)), _random);
        for (var i = 0; i < 22; i++)
            if (FreePosition(0.8f) is { } position)
                mesh.AddBush(At(position, Between(0.8f, 1.2f)), _random);
    }

    public void AddTrees(MeshBuilder mesh)
    {
        for (var i = 0; i < 420; i++)
        {
            Vector3 position = new(Between(-26, 38), 0, Between(-26, 33));
            // The wood stands close behind the far edge and at the sides, and leaves the near edge open.
            var away = MathF.Max(MathF.Abs(position.X - 6) - 8.6f, MathF.Max(-2.4f - position.Z, position.Z - 29));
            if (away < 0 || !IsFree(position, 1.0f))
                continue;
            var at = At(position, Between(0.75f, 1.25f));
            if (_random.Next(4) == 0)
                mesh.AddRoundTree(at, _random);
            else
                mesh.AddPine(at, _random);
            _taken.Add((position, 1.0f));
        }
    }

    public void AddCamps(MeshBuilder mesh)
    {
        Color red = Color.FromRgb(0xd8433a), blue = Color.FromRgb(0x3f7fe0);
        Camp(red, -3.1f, -1);
        Camp(blue, 22.4f, 1);

        void Camp(Color color, float z, int near)
        {
            foreach (var x in new[] { 2.2f, 9.4f })
            {
                mesh.AddBanner(Trs.At(x, Ground, z), color);
                _taken.Add((new Vector3(x, 0, z), 0.9f));
            }

            // The near tent stands close to the board: the cards would hide it otherwise.
            var tent = new Vector3(5.9f + near * 5.6f, Ground, near < 0 ? z - 1.6f : z);
            mesh.AddTent(Trs.At(tent.X, tent.Y, tent.Z, yaw: 20), color);
            _taken.Add((tent, 1.7f));
        }
    }

    private Vector3? FreePosition(float radius)
    {
        var position = new Vector3(Between(-9, 21), 0, Between(-9, 28));
        return IsFree(position, radius) ? position : null;
    }

    /// <summary>Not on the board, and not where something stands already.</summary>
    private bool IsFree(Vector3 position, float radius) =>
        (position.X < -1.2f - radius || position.X > 13.2f + radius
            || position.Z < -1.1f - radius || position.Z > 21 + radius)
        && !_taken.Exists(other => Vector3.Distance(other.Place, position) < other.Radius + radius);

    private Matrix4x4 At(Vector3 position, float size) =>
        Trs.At(position.X, Ground, position.Z, yaw: _random.Next(360), scaleX: size, scaleY: size, scaleZ: size);

    private float Between(float low, float high) => low + (high - low) * _random.NextSingle();
}
