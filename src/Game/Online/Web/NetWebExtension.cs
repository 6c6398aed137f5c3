using System.Text.Json;
using Hexbond.Engine.Logging;
using Hexbond.Protocol.Web;

namespace Hexbond.Game.Online.Web;

public static class NetWebExtension
{
    /// <summary>
    /// For callers who tell the player how a call went: an answer that can't be used is logged, and counts as none.
    /// A proxy's error page or a hotspot's login page is such an answer.
    /// </summary>
    public static async Task<T> OrNoAnswer<T>(this Task<T> call, Log log) where T : RequestResult, new()
    {
        try
        {
            return await call;
        }
        catch (Exception exception) when (exception is JsonException or InvalidDataException)
        {
            log.Failure(exception);
            return new();
        }
    }
}
