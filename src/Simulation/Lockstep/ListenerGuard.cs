using Hexbond.Simulation.Logging;

namespace Hexbond.Simulation.Lockstep;

/// <summary>
/// Calls a listener so that nothing it throws reaches the logic step, which would end half-way on this client alone.
/// The arguments travel as a tuple to a static lambda, so a call allocates nothing.
/// </summary>
public sealed class ListenerGuard<TListener>(TListener listener) where TListener : class
{
    private readonly ExceptionLog _log = new();

    public void Call(Action<TListener> call) => Call(call, static (to, call) => call(to));

    public void Call<TArguments>(TArguments arguments, Action<TListener, TArguments> call)
    {
        try
        {
            call(listener, arguments);
        }
        catch (Exception exception)
        {
            _log.Report(listener.GetType().Name, exception);
        }
    }

    /// <summary>For calls that return an id. A call that fails returns 0.</summary>
    public int CallForId<TArguments>(TArguments arguments, Func<TListener, TArguments, int> call)
    {
        try
        {
            return call(listener, arguments);
        }
        catch (Exception exception)
        {
            _log.Report(listener.GetType().Name, exception);
            return 0;
        }
    }
}
