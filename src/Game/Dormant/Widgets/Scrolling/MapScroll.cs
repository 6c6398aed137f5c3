using System.Numerics;
using Hexbond.Engine.Input;
using Hexbond.Engine.Templates;
using Hexbond.Engine.UI;
using Hexbond.Engine.UI.Controls;

namespace Hexbond.Game.Dormant.Widgets.Scrolling;

/// <summary>
/// A map that is dragged about, and zoomed by its slider or with two fingers. Its content is anchored to the middle.
/// </summary>
public sealed class MapScroll : ScrollView
{
    /// <summary>How much larger than the map the area is over which it can be dragged.</summary>
    private const float ContentMargin = 1.2f;

    private float _lastDis;
    private bool _canDrag = true;

    public event Action<float>? OnScaleChanged;

    public float ScaleMin { get; set; } = 1;

    public float ScaleMax { get; set; } = 2;

    /// <summary>How far the slider moves in a frame for each pixel that the fingers have spread.</summary>
    public float ScaleFactor { get; set; } = 0.0002f;

    /// <summary>Where the slider starts.</summary>
    public float SliderValOri { get; set; }

    [Child]
    public RectTransform MapRoot { get; set; } = null!;

    /// <summary>The layer of marks over the map.</summary>
    [Child]
    public RectTransform MapMarkRoot { get; set; } = null!;

    public MapSlider ScaleSlider { get; set; } = null!;

    public float Scale { get; private set; } = 1;

    public void EnableDrag() => Horizontal = Vertical = _canDrag = true;

    public void DisableDrag() => Horizontal = Vertical = _canDrag = false;

    protected override void OnEnable() => ScaleSlider.Changed += Zoom;

    protected override void OnStart()
    {
        if (ScaleSlider.Value == SliderValOri)
            Zoom(SliderValOri);
        ScaleSlider.Value = SliderValOri;
    }

    protected override void OnUpdate()
    {
        Horizontal = Vertical = _canDrag && Host.Input.Touches.Count < 2;
        if (Host.Input.Touches is [var first, var second, ..])
            Pinch(first, second);
        base.OnUpdate();
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        ScaleSlider.Changed -= Zoom;
    }

    /// <summary>The spread counts from where the fingers came down, so holding it keeps zooming.</summary>
    private void Pinch(Touch first, Touch second)
    {
        var distance = Vector2.Distance(first.Position, second.Position);
        if (first.HasBegun || second.HasBegun)
            _lastDis = distance;
        else
            ScaleSlider.Value += (distance - _lastDis) * ScaleFactor;
    }

    /// <summary>The point of the map that is seen in the middle stays there.</summary>
    private void Zoom(float fraction)
    {
        var formerScale = Scale;
        Scale = float.Lerp(ScaleMin, ScaleMax, fraction);
        MapRoot.Transform.LocalScale = MapMarkRoot.Transform.LocalScale = new Vector3(Scale, Scale, 1);
        Content!.Resize(MapRoot.Size * Scale * ContentMargin);
        if (formerScale > 0)
            Content.AnchoredPosition *= Scale / formerScale;
        OnScaleChanged?.Invoke(Scale);
    }
}
