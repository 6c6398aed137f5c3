using Hexbond.Engine.Scenes;

namespace Hexbond.Engine.UI;

/// <summary>Hides whatever below this object reaches out of its rectangle.</summary>
public sealed class RectMask : Component;
