namespace Hexbond.Engine.Http;

/// <summary>How much of a download has come; the total is null when the server doesn't tell.</summary>
public readonly record struct WebProgress(long ReceivedBytes, long? TotalBytes);
