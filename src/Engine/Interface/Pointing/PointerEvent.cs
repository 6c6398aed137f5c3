using System.Numerics;
using Hexbond.Engine.Interface.Controls;

namespace Hexbond.Engine.Interface.Pointing;

/// <summary>What the pointer did. Positions are window pixels from the upper left corner.</summary>
/// <param name="Position">Where the pointer is.</param>
/// <param name="Moved">How far it came since the last event.</param>
/// <param name="PressedAt">Where the button went down.</param>
/// <param name="Hit">The front graphic under the pointer.</param>
/// <param name="Wheel">How far the wheel turned; up is positive.</param>
public readonly record struct PointerEvent(
    Vector2 Position, Vector2 Moved, Vector2 PressedAt, Graphic? Hit, float Wheel);
