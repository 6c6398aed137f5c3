namespace Hexbond.Game.Dormant.Channel.FramePath;

/// <summary>A request and response connection, as far as <see cref="NetKcpSystem"/> needs one.</summary>
public interface IConnector : IDisposable
{
    bool Connected { get; }

    void Shutdown();
}
