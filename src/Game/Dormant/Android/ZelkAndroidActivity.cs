using Hexbond.Engine.Logging;

namespace Hexbond.Game.Dormant.Android;

/// <summary>Calls the Android storage plug-in by method name. A Java exception ends in the log and in false.</summary>
/// <param name="bridge">Null on any platform but Android.</param>
public sealed class ZelkAndroidActivity(IJavaBridge? bridge, Log log)
{
    private const string PluginClass = "local.storage.CardStorageManager";

    private IJavaObject? _manager;

    /// <summary>The plug-in's object, made at first use.</summary>
    public IJavaObject? GetClass() => _manager ??= bridge?.CreateObject(PluginClass);

    public IJavaObject? GetActivity(string packageName, string activityName) =>
        bridge?.GetStaticField(packageName, activityName);

    public bool CallObjectMethod(string name, params object?[] args) =>
        bridge is not null && TryCall<object>(out _, name, args, log.Warning);

    public bool CallObjectMethod<T>(out T? result, string name)
    {
        result = default;
        return bridge is not null && TryCall(out result, name, [], log.Warning);
    }

    /// <summary>Unlike the others, this logs an error on a platform without the plug-in.</summary>
    public bool CallObjectMethod<T>(out T? result, string name, params object?[] args) =>
        TryCall(out result, name, args, text => log.Error(text));

    private bool TryCall<T>(out T? result, string name, object?[] args, Action<string> logMissing)
    {
        result = default;
        try
        {
            if (GetClass() is not { } plugin)
            {
                logMissing($"Object is null when calling method {name}");
                return false;
            }

            result = (T?)plugin.Call(name, args);
            return true;
        }
        catch (JavaException exception)
        {
            log.Error($"Exception calling method {name}: {exception}");
            return false;
        }
    }
}
