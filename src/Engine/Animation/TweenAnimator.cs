using System.Globalization;
using Hexbond.Engine.Scenes;
using Hexbond.Engine.Tweening;

namespace Hexbond.Engine.Animation;

/// <summary>
/// Animates controls by states and parameters, as <see cref="Animator"/> does figures. Its states are those of its
/// children that carry an <see cref="AnimatorState"/>; an object plays one state at a time.
/// </summary>
public sealed class TweenAnimator : Component
{
    private readonly Dictionary<SceneObject, Tween> _playing = [];

    /// <summary>False: the states stand still while the game's time does.</summary>
    public bool InRealTime { get; set; } = true;

    private IEnumerable<AnimatorState> States => Owner.Children.Select(child => child.Get<AnimatorState>())
        .OfType<AnimatorState>();

    /// <summary>Plays the states of this name from their beginning.</summary>
    public void Play(string state) => PlayAll(found => found.Owner.Name == state);

    public void SetTrigger(string name) => PlayAll(state => state.When == name);

    public void SetBool(string name, bool value) => SetTrigger($"{name}={(value ? "true" : "false")}");

    public void SetInteger(string name, int value) =>
        SetTrigger(string.Create(CultureInfo.InvariantCulture, $"{name}={value}"));

    protected override void OnDisable()
    {
        foreach (var tween in _playing.Values)
            tween.Kill();
        _playing.Clear();
    }

    private void PlayAll(Func<AnimatorState, bool> isMeant)
    {
        foreach (var state in States.Where(isMeant))
        {
            var target = state.Target ?? Owner;
            _playing.GetValueOrDefault(target)?.Kill();
            var apply = state.Begin(target);
            apply(0);
            var tween = _playing[target] = Host.Tweens.Float(0, 1, state.Seconds, apply)
                .Ease(Ease.Linear).OwnedBy(Owner).OnComplete(() => Call(state.EndEvent));
            if (InRealTime)
                tween.InRealTime();
        }
    }

    private void Call(string method)
    {
        if (method == "")
            return;
        var receiver =
            Owner.Components.FirstOrDefault(component => component.GetType().GetMethod(method, []) is not null)
            ?? throw new MissingMethodException($"No component of '{Owner.Name}' has the animation event '{method}'.");
        receiver.GetType().GetMethod(method, [])!.Invoke(receiver, []);
    }
}
