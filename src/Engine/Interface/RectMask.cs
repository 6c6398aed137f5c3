using Hexbond.Engine.Scenes;

namespace Hexbond.Engine.Interface;

/// <summary>Hides whatever below this object reaches out of its rectangle.</summary>
public sealed class RectMask : Component;
