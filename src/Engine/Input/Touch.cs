using System.Numerics;

namespace Hexbond.Engine.Input;

/// <summary>A finger on the screen.</summary>
/// <param name="Position">Window pixels from the top left corner.</param>
/// <param name="HasBegun">True in the frame in which it came down.</param>
public readonly record struct Touch(Vector2 Position, bool HasBegun);
