namespace Hexbond.LocalServer;

/// <summary>What a test can let go wrong while the server runs.</summary>
public sealed class ServerFaults
{
    public bool RefusesLogin { get; set; }
    public bool RefusesMatch { get; set; }

    /// <summary>Stands first in every line-up.</summary>
    public long? Hero { get; set; }

    /// <summary>Sends nothing more, though it still reads.</summary>
    public bool IsSilent { get; set; }

    /// <summary>Sends nothing until this task has ended.</summary>
    public Task Stall { get; set; } = Task.CompletedTask;

    /// <summary>Accepts web calls, and answers none until this task has ended.</summary>
    public Task WebStall { get; set; } = Task.CompletedTask;

    /// <summary>Cuts this user's link once it has been sent this frame.</summary>
    public (long Uid, uint Frame)? Cut { get; set; }

    /// <summary>The match of this user fails at its next frames.</summary>
    public long? FailingMatch { get; set; }

    public WriteStyle WriteStyle { get; set; }
}

/// <summary>How packages are put into the network.</summary>
public enum WriteStyle
{
    Whole,
    SingleBytes,
    /// <summary>Everything of a few milliseconds in one write.</summary>
    Joined,
    /// <summary>The last byte is one that begins a number, so that no message can be read to its end.</summary>
    Damaged,
}
