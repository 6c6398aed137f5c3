using System.Security.Cryptography;
using System.Text;
using System.Text.Json;
using Hexbond.Game.App;
using Hexbond.Protocol;
using Hexbond.Protocol.Web;

namespace Hexbond.Game.Online.Web;

/// <summary>
/// The client of the web API. Calls start and end on the main thread; several may be on their way at once.
/// They wait until the server is known.
/// </summary>
public sealed class NetWebComponent : KeystoneComponent
{
    private const double TimeoutSeconds = 15;
    private const string Letters = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789";

    private Dictionary<string, string> _publicParams = [];

    public override void Init() => _publicParams = new()
    {
        ["cid"] = "1",
        ["version"] = "1.0",
        ["device"] = "aaa",
        ["platform"] = "andoird",
        ["debug"] = "1",
    };

    /// <summary>The digest of the text as 32 lower-case hexadecimal digits.</summary>
    public static string GetMD5Hash(string str) => Convert.ToHexStringLower(MD5.HashData(Encoding.UTF8.GetBytes(str)));

    /// <summary>
    /// Calls a route. Whatever keeps the server from answering leaves the reply at its defaults: a failure.
    /// </summary>
    /// <param name="pdic">The call's own parameters.</param>
    /// <param name="token">The player's, for the routes that want one.</param>
    /// <exception cref="JsonException">The answer is no JSON.</exception>
    public async Task<T> PostData<T>(RouterType route, IReadOnlyDictionary<string, string> pdic, string? token = null)
        where T : RequestResult, new()
    {
        var headers = new Dictionary<string, string>
        {
            ["Content-Type"] = "application/x-www-form-urlencoded; charset=UTF-8",
        };
        if (token is not null)
            headers["Authorization"] = $"Bearer {token}";
        var url = UrlGenerate(await GameEntry.FindServerOrNowhere(), route);
        var reply = await Host.Web.PostAsync(url, Form(pdic), headers, TimeoutSeconds);
        return reply.Text == "" ? new T() : JsonSerializer.Deserialize<T>(reply.Text) ?? new T();
    }

    public Task<PublicConfigResponse> GetPublicConfig() =>
        PostData<PublicConfigResponse>(RouterType.publicConfig, new Dictionary<string, string>(), token: "");

    private string UrlGenerate(ServerSettings settings, RouterType route)
    {
        _publicParams["appid"] = settings.AppId;
        return $"{settings.WebAddress}{Routes.Paths[route]}?{SignQuery(_publicParams, settings.Key)}";
    }

    /// <summary>Each call has a nonce and a time of its own.</summary>
    private static string SignQuery(Dictionary<string, string> parameters, string key)
    {
        parameters["nonce_str"] = RandomStr();
        parameters["nonce_time"] = $"{DateTimeOffset.UtcNow.ToUnixTimeSeconds()}";
        return SignedQuery.Create(parameters, key);
    }

    private static string RandomStr() => RandomNumberGenerator.GetString(Letters, 6);

    private static string Form(IReadOnlyDictionary<string, string> parameters) =>
        parameters.Count == 0
            ? "1"
            : string.Join('&', parameters.Select(parameter =>
                $"{Uri.EscapeDataString(parameter.Key)}={Uri.EscapeDataString(parameter.Value)}"));
}
