using Hexbond.Game.App;
using Hexbond.Protocol.Dormant.Opcode;

namespace Hexbond.Game.Dormant.Channel;

/// <summary>
/// The client's way to the opcode channels of the lobby. It drives them each frame; today none is opened.
/// </summary>
public sealed class NetworkComponent : KeystoneComponent
{
    private const uint ErrorKeyFactor = 10_000;

    private readonly Dictionary<uint, Action<IMessage?>> _globalListeners = [];

    public NetworkManager Manager { get; private set; } = null!;

    /// <summary>The server that the player has chosen from a list. No link reads it.</summary>
    public string IPAddress { get; set; } = "127.0.0.1";

    /// <inheritdoc cref="IPAddress"/>
    public string Ip_Host { get; set; } = "";

    public override void Init() => Manager = new NetworkManager(Host);

    public override void Shutdown()
    {
        Manager?.Shutdown();
        ClearListener();
    }

    public bool HasNetworkChannel(string? name) => Manager.HasNetworkChannel(name);

    public INetworkChannel? GetNetworkChannel(string? name) => Manager.GetNetworkChannel(name);

    public INetworkChannel CreateNetworkChannel(string? name, ServiceType serviceType, INetworkChannelHelper? helper) =>
        Manager.CreateNetworkChannel(name, serviceType, helper);

    public bool DestroyNetworkChannel(string? name) => Manager.DestroyNetworkChannel(name);

    public Type? GetType(ushort opcode) => MessageRegistry.GetType(opcode);

    public object GetOpcodeInstance(ushort opcode) => MessageRegistry.CreateInstance(opcode);

    /// <summary>An opcode keeps its first listener.</summary>
    public void AddGlobalListener(uint opcode, Action<IMessage?> callback) => _globalListeners.TryAdd(opcode, callback);

    public void RemoveGloableListener(uint opcode) => _globalListeners.Remove(opcode);

    public void ClearListener() => _globalListeners.Clear();

    /// <summary>Tells the listener under ten thousand times this number of an error, in the next frame.</summary>
    public void ResponseGlobalNetworkError(uint aOpcode)
    {
        if (_globalListeners.TryGetValue(aOpcode * ErrorKeyFactor, out var listener))
            Host.MainThread.Post(() => listener(null));
    }

    protected override void OnUpdate() => Manager?.Update(Host.Clock.DeltaTime, Host.Clock.UnscaledDeltaTime);
}
