using Hexbond.Engine.Scenes;

namespace Hexbond.Engine.UI;

/// <summary>Clips everything below this object to its rectangle.</summary>
public sealed class RectMask : Component;
