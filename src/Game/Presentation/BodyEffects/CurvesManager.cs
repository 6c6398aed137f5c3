using Hexbond.Engine;
using Hexbond.Engine.Animation;

namespace Hexbond.Game.Presentation.BodyEffects;

/// <summary>The named curves of shakes and flickers. Each engine has its own.</summary>
public sealed class CurvesManager
{
    private const string AssetName = "CurvesPool";

    private readonly EngineHost _host;
    private readonly CurveSet? _curves;

    private CurvesManager(EngineHost host) => (_host, _curves) = (host, host.Assets.Load<CurveSet>(AssetName));

    /// <summary>Null before <see cref="Init"/>.</summary>
    public static CurvesManager? Instance(EngineHost host) => host.Services.TryResolve<CurvesManager>();

    public static string GetAssetLocalPath() => AssetName + ".curves";

    /// <summary>Loads the library, once.</summary>
    public static void Init(EngineHost host)
    {
        if (Instance(host) is not null)
            return;
        CurvesManager manager = new(host);
        host.Services.Register(manager);
        if (manager._curves is null)
            host.Log.Error($"加载CurvesPool数据失败，asset Path = {GetAssetLocalPath()}");
    }

    /// <summary>A name that the library lacks is logged; no name is no curve.</summary>
    public Curve? GetAnimationCurve(string? animationCurveName)
    {
        if (string.IsNullOrEmpty(animationCurveName) || _curves is null)
            return null;
        if (_curves.Curves.TryGetValue(animationCurveName, out var curve))
            return curve;
        _host.Log.Error(
            $"当前曲线库中未包含指定名称的曲线，请检查，asset Path = {GetAssetLocalPath()}， "
            + $"animationCurveName = {animationCurveName}");
        return null;
    }
}
