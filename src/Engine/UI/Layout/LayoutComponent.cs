using Hexbond.Engine.Scenes;

namespace Hexbond.Engine.UI.Layout;

/// <summary>Places the children of its object, or sizes the object itself.</summary>
public abstract class LayoutComponent : Component
{
    protected RectTransform RectTransform => Owner.Get<RectTransform>() ?? Owner.Add<RectTransform>();

    protected internal abstract void Apply();
}
