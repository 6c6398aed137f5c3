using System.Globalization;
using Hexbond.Engine.Platform;

namespace Hexbond.Game.Dormant.Helpers;

/// <summary>Plain HTTP calls. Each gives the body of a successful reply, and null for anything else.</summary>
public static class HttpClientHelper
{
    public static async Task<string?> Get(WebClient web, string url) =>
        IsAddress(url) ? BodyOf(await web.GetAsync(url)) : null;

    /// <summary>Sends nothing, and so never has a reply.</summary>
    public static Task<string?> PostJson(WebClient web, string url, object? param) => Task.FromResult<string?>(null);

    /// <summary>Posts a multipart form with one text part for each entry.</summary>
    public static async Task<string?> PostFromData(
        WebClient web, string url, IReadOnlyDictionary<string, object?> param)
    {
        if (!IsAddress(url) || param.Keys.Any(string.IsNullOrWhiteSpace))
            return null;
        var fields = param.ToDictionary(
            entry => entry.Key, entry => Convert.ToString(entry.Value, CultureInfo.InvariantCulture) ?? "");
        Dictionary<string, string> headers = new() { ["ContentType"] = "multipart/form-data" };
        return BodyOf(await web.PostFormAsync(url, fields, headers));
    }

    internal static bool IsAddress(string url) => Uri.TryCreate(url, UriKind.Absolute, out _);

    private static string? BodyOf(WebReply reply) => reply.IsSuccess ? reply.Text : null;
}
