using System.Numerics;
using Hexbond.Engine.Scenes;

namespace Hexbond.Game.Screens.Battle;

/// <summary>Keeps the bars over the heads, and stacks those that would cover each other.</summary>
internal sealed class BarRows : Component
{
    private static readonly Vector2 Room = new(66, 23);

    private readonly List<HPView> _bars = [];

    protected override void OnLateUpdate()
    {
        _bars.Clear();
        foreach (var child in Owner.Children)
        {
            var bar = child.Get<HPView>()!;
            bar.Follow();
            _bars.Add(bar);
        }

        // Sorted by where they are seen, bars keep their order while heads bob.
        _bars.Sort((one, other) => one.Height.CompareTo(other.Height));
        Span<Vector2> taken = stackalloc Vector2[_bars.Count];
        for (var index = 0; index < _bars.Count; index++)
        {
            taken[index] = FreePosition(_bars[index].Position, taken[..index]);
            _bars[index].MoveTo(taken[index].Y);
        }
    }

    private static Vector2 FreePosition(Vector2 position, ReadOnlySpan<Vector2> taken)
    {
        for (var index = 0; index < taken.Length; index++)
        {
            var apart = Vector2.Abs(position - taken[index]);
            if (apart.X >= Room.X || apart.Y >= Room.Y)
                continue;
            position.Y = taken[index].Y + Room.Y;
            index = -1;
        }

        return position;
    }
}
