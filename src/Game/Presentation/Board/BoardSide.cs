using System.Numerics;
using Hexbond.Engine.Graphics;
using Hexbond.Engine.Graphics.Meshes;
using Hexbond.Engine.Scenes;

namespace Hexbond.Game.Presentation.Board;

/// <summary>
/// Makes the board look the same from either side: when "Plane" turns, the green tiles and the sun go along. The tiles
/// themselves can't turn with it, since they would come to lie half a tile off.
/// </summary>
internal sealed class BoardSide : Component
{
    /// <summary>Over the player's shoulder, whichever way the match turns the "Directional Light" above it.</summary>
    private static readonly Vector3 SunAngles = new(52, 142, 0);

    public required SceneObject Plane { get; init; }
    public required SceneObject Sun { get; init; }
    public required MeshView Tiles { get; init; }
    public required MeshData GreenAtHighZ { get; init; }
    public required MeshData GreenAtLowZ { get; init; }

    protected override void OnLateUpdate()
    {
        var isTurned = Plane.Transform.Forward.Z < 0;
        Tiles.Mesh = isTurned ? GreenAtLowZ : GreenAtHighZ;
        Sun.Transform.EulerAngles = SunAngles + new Vector3(0, isTurned ? 180 : 0, 0);
    }
}
