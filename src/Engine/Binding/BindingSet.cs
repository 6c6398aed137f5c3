using System.ComponentModel;
using System.Linq.Expressions;
using System.Reflection;
using System.Windows.Input;

namespace Hexbond.Engine.Binding;

/// <summary>All that ties one view to its view models. Disposing it leaves no subscription behind.</summary>
public sealed class BindingSet : IDisposable
{
    private readonly List<IDisposable> _bindings = [];

    /// <summary>
    /// Shows what an expression of a view model gives, now and whenever a property in it changes:
    /// <c>Show(player, p => p.Name, ...)</c> or <c>Show(player, p => $"{p.Energy} / {p.MaxEnergy}", ...)</c>.
    /// </summary>
    public void Show<TSource, TValue>(TSource source, Expression<Func<TSource, TValue>> expression, Action<TValue> show)
        where TSource : class, INotifyPropertyChanged
    {
        // Interpreted: a window has many bindings, and compiling each would be felt when it opens.
        var read = expression.Compile(preferInterpretation: true);
        var names = PropertyNames.In(expression);
        void OnChanged(object? sender, PropertyChangedEventArgs change)
        {
            if (string.IsNullOrEmpty(change.PropertyName) || names.Contains(change.PropertyName))
                show(read(source));
        }

        source.PropertyChanged += OnChanged;
        Add(() => source.PropertyChanged -= OnChanged);
        show(read(source));
    }

    /// <summary>Shows a property in a control and writes back what the player makes of it.</summary>
    public void Edit<TSource, TValue>(
        TSource source, Expression<Func<TSource, TValue>> property, IEditable<TValue> control)
        where TSource : class, INotifyPropertyChanged
    {
        if (property.Body is not MemberExpression { Member: PropertyInfo { CanWrite: true } member })
            throw new ArgumentException($"'{property}' is no property that can be written.", nameof(property));
        void OnEdited(TValue value) => member.SetValue(source, value);
        Show(source, property, value => control.Value = value);
        control.Edited += OnEdited;
        Add(() => control.Edited -= OnEdited);
    }

    /// <summary>Calls a method on a click.</summary>
    public void Click(IClickable control, Action method)
    {
        control.Clicked += method;
        Add(() => control.Clicked -= method);
    }

    /// <summary>Runs a command on a click; the control can be used while the command can run.</summary>
    public void Click(IClickable control, ICommand command)
    {
        void OnCanExecuteChanged(object? sender, EventArgs e) => control.Interactable = command.CanExecute(null);
        Click(control, () =>
        {
            if (command.CanExecute(null))
                command.Execute(null);
        });
        command.CanExecuteChanged += OnCanExecuteChanged;
        Add(() => command.CanExecuteChanged -= OnCanExecuteChanged);
        OnCanExecuteChanged(null, EventArgs.Empty);
    }

    public void Handle<T>(InteractionRequest<T> request, Action<Interaction<T>> handler)
    {
        request.Raised += handler;
        Add(() => request.Raised -= handler);
    }

    public void Handle(InteractionSignal signal, Action handler)
    {
        signal.Raised += handler;
        Add(() => signal.Raised -= handler);
    }

    /// <summary>Binds to a map: the handler gets each key that changes.</summary>
    public void Handle<TKey, TValue>(ObservableMap<TKey, TValue> map, Action<TKey> handler) where TKey : notnull
    {
        map.Changed += handler;
        Add(() => map.Changed -= handler);
    }

    /// <summary>Keeps something else that has to end with the view, such as a message subscription.</summary>
    public void Add(IDisposable binding) => _bindings.Add(binding);

    public void Dispose()
    {
        foreach (var binding in _bindings)
            binding.Dispose();
        _bindings.Clear();
    }

    private void Add(Action end) => Add(new Subscription(end));
}

/// <summary>A control that the player presses to make something happen.</summary>
public interface IClickable
{
    event Action? Clicked;

    bool Interactable { get; set; }
}

/// <summary>A control that shows a value and lets the player change it.</summary>
public interface IEditable<T>
{
    /// <summary>Raised when the player changed the value, not when code did.</summary>
    event Action<T>? Edited;

    T Value { get; set; }
}
