using System.Numerics;
using Hexbond.Engine.Interface;
using Hexbond.Engine.Scenes;

namespace Hexbond.Gallery.Fights;

/// <summary>Stays over a hero's head.</summary>
internal sealed class OverheadBar : Component
{
    public required Func<Vector2> Place { get; init; }

    protected override void OnLateUpdate() => Owner.Get<RectTransform>()!.AnchoredPosition = Place();
}
