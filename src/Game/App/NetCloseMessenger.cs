namespace Hexbond.Game.App;

/// <summary>Published on the main thread, once, when a link that has worked is lost.</summary>
public sealed record NetCloseMessenger(object Sender, string ChannelName)
{
    /// <summary>The channel name of the room link.</summary>
    public const string Socket = "Socket";

    /// <summary>Set by a listener that tells the player in its own way. Otherwise the room service does.</summary>
    public bool IsHandled { get; set; }
}
