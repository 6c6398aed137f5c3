using System.Numerics;
using Hexbond.Engine.UI.Controls;
using Hexbond.Engine.UI.Layout;
using Hexbond.Engine.UI.PointerInput;
using Hexbond.Game.App;

namespace Hexbond.Game.Dormant.Widgets.Scrolling;

/// <summary>
/// Makes the horizontal scroll view on its object snap to pages as large as the canvas: a flick turns one page, and any
/// other drag ends at the nearest. Positions are fractions of the whole way that can be scrolled.
/// </summary>
public sealed class PageRootController : AppComponent, IPointerListener
{
    private const float ShortestFlick = 0.015f;

    private bool _isDragging;
    private float _movingSeconds;
    private float _targetPosition;
    private float _startPosition;
    private Vector2 _startPointer;
    private double _startTime;

    public int PageCount { get; set; } = 2;

    /// <summary>One over the seconds within which a page comes to rest.</summary>
    public float Smooth { get; set; } = 2;

    /// <summary>The seconds that a flick lasts at least.</summary>
    public float SpacingTimeMin { get; set; }

    /// <summary>The seconds that a flick lasts at most.</summary>
    public float SpacingTimeMax { get; set; } = 0.4f;

    public PagePointController? PointController { get; set; }

    /// <summary>The position of each page. Unless every page has one, they are evenly spaced.</summary>
    public float[] PagePosition { get; set; } = [];

    public int PageIndex { get; private set; }

    private ScrollView Scroll => Owner.Get<ScrollView>()!;

    private float Position
    {
        get => Scroll.MaxScroll.X > 0 ? Scroll.ScrollOffset.X / Scroll.MaxScroll.X : 0;
        set => Scroll.ScrollOffset = Scroll.ScrollOffset with { X = value * Scroll.MaxScroll.X };
    }

    public void SetPage(int index) => (PageIndex, _targetPosition, _movingSeconds) = (index, PositionOf(index), 0);

    /// <summary>Decides on which page a drag ends.</summary>
    public void PageTo(double endTime, float endPosition, Vector2 endPointer)
    {
        var (seconds, moved, index) = (endTime - _startTime, endPosition - _startPosition, PageIndex);
        if (seconds < SpacingTimeMin || seconds > SpacingTimeMax)
            index = Enumerable.Range(0, PageCount).MinBy(page => Math.Abs(PositionOf(page) - endPosition));
        else if (IsHorizontal(endPointer - _startPointer) && Math.Abs(moved) > ShortestFlick)
            index = Math.Clamp(index + Math.Sign(moved), 0, PageCount - 1);
        SetPage(index);
        PointController?.SetPoint(index);
    }

    public bool ListensTo(PointerEventKind kind) =>
        kind is PointerEventKind.BeginDrag or PointerEventKind.Drag or PointerEventKind.EndDrag;

    public void OnPointer(PointerEventKind kind, in PointerEvent e)
    {
        if (kind == PointerEventKind.BeginDrag)
        {
            Scroll.Enabled = IsHorizontal(e.Position - e.PressedAt);
            (_isDragging, _startPosition, _startPointer, _startTime) =
                (true, Position, e.PressedAt, Host.Clock.UnscaledTime);
        }
        else if (kind == PointerEventKind.EndDrag)
        {
            (Scroll.Enabled, _isDragging) = (true, false);
            PageTo(Host.Clock.UnscaledTime, Position, e.Position);
        }

        // For drags that a list on a page hands on; the scroll view doesn't mind hearing the others twice.
        Scroll.OnPointer(kind, e);
    }

    internal static bool IsHorizontal(Vector2 move) => Math.Abs(move.X) > Math.Abs(move.Y);

    protected override void OnStart()
    {
        var (canvas, content) = (new UIUtilly(GameEntry).UiCanvasSize, Scroll.Content!);
        content.Resize(content.Size with { X = canvas.X * PageCount });
        content.Owner.Get<GridLayout>()?.CellSize = canvas;
        Scroll.Inertia = false;
        PointController?.AddListener(SetPage);
    }

    protected override void OnUpdate()
    {
        if (_isDragging || _movingSeconds * Smooth >= 1)
            return;
        _movingSeconds += Host.Clock.UnscaledDeltaTime;
        Position = float.Lerp(Position, _targetPosition, Math.Min(1, _movingSeconds * Smooth));
    }

    private float PositionOf(int page) =>
        PagePosition.Length >= PageCount ? PagePosition[page] : (float)page / Math.Max(1, PageCount - 1);
}
