using System.Numerics;

namespace Hexbond.Engine.Input;

/// <summary>
/// What the player does with pointer and keys. The window, or a test, tells it here at any time;
/// the game sees it from the next frame on, in the order in which it happened.
/// </summary>
public sealed class InputState
{
    private readonly HashSet<PointerButton> _heldButtons = [];
    private readonly HashSet<Key> _heldKeys = [];
    private readonly List<Touch> _touches = [];
    private List<InputEvent> _pending = [];
    private List<InputEvent> _current = [];
    private Vector2 _lastPosition;
    private Vector2[] _fingers = [];

    /// <summary>All that happened since the last frame, oldest first.</summary>
    public IReadOnlyList<InputEvent> Events => _current;

    /// <summary>Where the pointer is, in window pixels from the top left corner.</summary>
    public Vector2 PointerPosition { get; private set; }

    /// <summary>How far the wheel turned this frame; up is positive.</summary>
    public float Wheel => _current.Sum(e => e.Wheel);

    /// <summary>The fingers on the screen. The desktop window has only its pointer, and reports none.</summary>
    public IReadOnlyList<Touch> Touches => _touches;

    /// <summary>Tells where all fingers are now, the oldest first.</summary>
    public void SetTouches(params Vector2[] positions) => _fingers = positions;

    public void PointerMove(Vector2 position)
    {
        _lastPosition = position;
        _pending.Add(new InputEvent(InputEventKind.PointerMove, position));
    }

    public void PointerDown(PointerButton button = PointerButton.Left) =>
        _pending.Add(new InputEvent(InputEventKind.PointerDown, _lastPosition, button));

    public void PointerUp(PointerButton button = PointerButton.Left) =>
        _pending.Add(new InputEvent(InputEventKind.PointerUp, _lastPosition, button));

    public void ScrollWheel(float steps) =>
        _pending.Add(new InputEvent(InputEventKind.Wheel, _lastPosition, Wheel: steps));

    public void KeyDown(Key key) => _pending.Add(new InputEvent(InputEventKind.KeyDown, Key: key));

    public void KeyUp(Key key) => _pending.Add(new InputEvent(InputEventKind.KeyUp, Key: key));

    public void Type(string text) => _pending.Add(new InputEvent(InputEventKind.Text, Text: text));

    public bool IsHeld(PointerButton button) => _heldButtons.Contains(button);

    public bool IsHeld(Key key) => _heldKeys.Contains(key);

    public bool WasPressed(PointerButton button) =>
        _current.Exists(e => e.Kind == InputEventKind.PointerDown && e.Button == button);

    /// <summary>True also when the held key repeats.</summary>
    public bool WasPressed(Key key) => _current.Exists(e => e.Kind == InputEventKind.KeyDown && e.Key == key);

    public bool WasReleased(PointerButton button) =>
        _current.Exists(e => e.Kind == InputEventKind.PointerUp && e.Button == button);

    public bool WasReleased(Key key) => _current.Exists(e => e.Kind == InputEventKind.KeyUp && e.Key == key);

    internal void BeginFrame()
    {
        (_current, _pending) = (_pending, _current);
        _pending.Clear();
        foreach (var e in _current)
            Track(e);

        var known = _touches.Count;
        _touches.Clear();
        foreach (var position in _fingers)
            _touches.Add(new Touch(position, HasBegun: _touches.Count >= known));
    }

    private void Track(InputEvent e)
    {
        switch (e.Kind)
        {
            case InputEventKind.PointerMove: PointerPosition = e.Position; break;
            case InputEventKind.PointerDown: _heldButtons.Add(e.Button); break;
            case InputEventKind.PointerUp: _heldButtons.Remove(e.Button); break;
            case InputEventKind.KeyDown: _heldKeys.Add(e.Key); break;
            case InputEventKind.KeyUp: _heldKeys.Remove(e.Key); break;
        }
    }
}
