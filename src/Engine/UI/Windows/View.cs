using Hexbond.Engine.Binding;
using Hexbond.Engine.Scenes;

namespace Hexbond.Engine.UI.Windows;

/// <summary>A view that needs no rectangle: its visibility is the active flag of its object.</summary>
public class View : Component, IView
{
    [NotAuthored]
    public virtual string? Name
    {
        get => IsGone ? null : Owner.Name;
        set
        {
            if (!IsGone)
                Owner.Name = value ?? "";
        }
    }

    public Transform? Parent => IsGone ? null : Owner.Parent?.Transform;

    [NotAuthored]
    public virtual bool Visibility
    {
        get => !IsGone && Owner.Active;
        set
        {
            if (!IsGone)
                Owner.Active = value;
        }
    }

    public IAttributes ExtraAttributes => field ??= new Attributes();

    SceneObject? IView.Owner => IsGone ? null : Owner;

    Transform? IView.Transform => IsGone ? null : Transform;

    /// <summary>What ties this view to its view model; it ends when the view is destroyed.</summary>
    protected BindingSet Bindings { get; } = new();

    protected bool IsGone => IsDestroyed || Owner.IsDestroyed;

    protected override void OnDestroy() => Bindings.Dispose();
}
