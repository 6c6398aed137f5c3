using System.Numerics;
using Hexbond.Driver;
using Hexbond.Engine.Input;
using Hexbond.Engine.Scenes;
using Hexbond.Engine.UI;
using Hexbond.Engine.UI.PointerInput;

namespace Hexbond.Game.Tests.RandomPlay;

/// <summary>A whole client in the hands of a monkey, who knows nothing of the game but what can be touched.</summary>
internal sealed class RandomPlayer : TestClient
{
    private static readonly double[] FrameLengths = [0, 1 / 144.0, Frame, 0.05, 0.1, 0.1, 0.1, 0.1];
    private static readonly string[] Texts = ["x", "-", "99999999999", " ", "<b>", "英雄", "\U0001F600", "\n"];
    private static readonly Key[] Keys = Enum.GetValues<Key>();

    private readonly Random _random;
    private IEnumerator<int> _gesture = Enumerable.Empty<int>().GetEnumerator();
    private int _pause;

    public RandomPlayer(UnreliableServer server, string device, string profileFolder, int seed)
        : base(
            server.Settings,
            engine: new() { DeviceId = device, ProfileFolder = profileFolder, WebHandler = server.ConnectWeb() }) =>
        _random = new(seed);

    private InputState Input => Host.Input;

    /// <summary>Moves the hand on, and runs one frame.</summary>
    /// <returns>The frame's length.</returns>
    public double PlayFrame(bool isHandOff, bool isStuck)
    {
        if (--_pause <= 0)
        {
            if (_gesture.MoveNext())
                _pause = _gesture.Current;
            else if (!isHandOff)
                _gesture = (isStuck && _random.Next(40) == 0 ? TryEveryDrag() : NextGesture()).GetEnumerator();
        }

        var seconds = OneOf(FrameLengths);
        Step(seconds);

        // A picture's studio waits for the window that draws it.
        foreach (var camera in Host.Stage.Cameras)
            camera.TargetTexture?.NotifyDrawn();
        return seconds;
    }

    /// <summary>A gesture yields the frames that it waits.</summary>
    private IEnumerable<int> NextGesture() => _random.Next(100) switch
    {
        < 35 => Click(times: 1, frames: _random.Next(3)),
        < 45 => Click(times: _random.Next(2, 5), frames: _random.Next(2)),
        < 53 => Click(times: 1, frames: _random.Next(5, 40)),
        < 56 => Click(times: 1, frames: 1, PointerButton.Right),
        < 79 => Drag(Aim(), Aim(), steps: _random.Next(1, 8)),
        < 80 => Drag(Aim(), Aim(), steps: 2, resizes: true),
        < 88 => UseKeysAndWheel(),
        _ => [_random.Next(30)],
    };

    private IEnumerable<int> Click(int times, int frames, PointerButton button = PointerButton.Left)
    {
        Input.PointerMove(Aim());
        for (var click = 0; click < times; click++)
        {
            Input.PointerDown(button);
            if (frames > 0)
                yield return frames;
            Input.PointerUp(button);
            if (frames > 0)
                yield return 1;
        }
    }

    /// <summary>The tutorial waits for one particular drag, which luck alone finds about twice an hour.</summary>
    private IEnumerable<int> TryEveryDrag()
    {
        SceneObject[] movable =
        [
            .. Objects.Where(
                found => IsTarget(found) && found.Get<IPointerListener>()!.ListensTo(PointerEventKind.Drag)),
        ];
        return movable.SelectMany(from => movable.Select(to => (from, to)))
            .Where(pair => !pair.from.IsDestroyed && !pair.to.IsDestroyed)
            .SelectMany(pair => Drag(PositionOf(pair.from), PositionOf(pair.to), steps: 1));
    }

    private IEnumerable<int> Drag(Vector2 from, Vector2 to, int steps, bool resizes = false)
    {
        Input.PointerMove(from);
        Input.PointerDown();
        for (var step = 1; step <= steps; step++)
        {
            yield return 1;
            Input.PointerMove(Vector2.Lerp(from, to, (float)step / steps));
            if (resizes)
                Host.UI.WindowSize = new(_random.Next(1, 2000), _random.Next(200, 2000));
        }

        yield return _random.Next(4);
        Input.PointerUp();
    }

    private IEnumerable<int> UseKeysAndWheel()
    {
        var key = OneOf(Keys);
        Input.KeyDown(key);
        Input.Type(OneOf(Texts));
        Input.ScrollWheel(_random.Next(-3, 4));
        yield return _random.Next(4);
        Input.KeyUp(key);
    }

    /// <summary>At something that listens to the pointer, covered or not; or anywhere, even off the window.</summary>
    private Vector2 Aim()
    {
        var mayBeCovered = _random.Next(4) == 0;
        Vector2[] targets = [.. Objects.Where(found => IsTarget(found) && IsInReach(found)).Select(PositionOf)];
        return targets.Length == 0 || _random.Next(5) == 0
            ? Host.UI.WindowSize * new Vector2(Fraction(), Fraction())
            : OneOf(targets);

        bool IsInReach(SceneObject found) =>
            mayBeCovered || found.SelfAndDescendants().Contains(Host.UI.FindHit(PositionOf(found))?.Owner!);

        float Fraction() => _random.NextSingle() * 1.2f - 0.1f;
    }

    private static bool IsTarget(SceneObject found) =>
        found.ActiveInHierarchy && found.Get<IPointerListener>() is { } && found.Get<RectTransform>() is { };

    private T OneOf<T>(T[] choices) => choices[_random.Next(choices.Length)];
}
