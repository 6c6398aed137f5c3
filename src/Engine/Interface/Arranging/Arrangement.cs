using Hexbond.Engine.Scenes;

namespace Hexbond.Engine.Interface.Arranging;

/// <summary>Places the children of its object, or sizes the object itself.</summary>
public abstract class Arrangement : Component
{
    protected RectTransform RectTransform => Owner.Get<RectTransform>() ?? Owner.Add<RectTransform>();

    protected internal abstract void Apply();
}
