using System.Text.Json;
using Hexbond.LocalServer.Accounts;
using Hexbond.Protocol.Web;
using Microsoft.AspNetCore.Http;

namespace Hexbond.LocalServer.Web;

/// <summary>
/// Signs players in and keeps their accounts. Status 200 and code 0 grant a call, anything else refuses it.
/// What a granted call has changed or told is on disk.
/// </summary>
internal sealed class WebApi
{
    private const string BearerPrefix = "Bearer ";

    private readonly UserStore _store;
    private readonly Dictionary<string, Func<HttpRequest, IFormCollection, RequestResult>> _routes;

    public WebApi(UserStore store, TimeProvider clock)
    {
        _store = store;
        var calls = new AccountCalls(store, clock);
        _routes = new()
        {
            [Routes.Paths[RouterType.userlogin]] = (_, form) => calls.SignInDevice(form),
            [Routes.Paths[RouterType.userRegister]] = (_, form) => calls.SignInNumber(form),
            [Routes.Paths[RouterType.userGuid]] = ForUser(calls.KeepGuideStep),
            [Routes.Paths[RouterType.signInInfo]] = ForUser(calls.TellSignIns),
            [Routes.Paths[RouterType.signIn]] = ForUser(calls.SignInToday),
            [Routes.Paths[RouterType.userInfo]] = ForUser(calls.TellInfo),
            [Routes.Paths[RouterType.autoSKill]] = ForUser(calls.KeepAutoSkill),
        };
    }

    public async Task AnswerAsync(HttpContext context)
    {
        RequestResult reply;
        try
        {
            reply = await CallAsync(context.Request);
            if (!await _store.SaveAsync())
                throw new Refusal(Refusal.NotSaved, "The server can't save.");
            (reply.code, reply.msg) = (0, "");
        }
        catch (Refusal refusal)
        {
            reply = new() { code = refusal.Code, msg = refusal.Message };
        }

        context.Response.ContentType = "application/json; charset=utf-8";
        await context.Response.Body.WriteAsync(JsonSerializer.SerializeToUtf8Bytes<object>(reply));
    }

    private async Task<RequestResult> CallAsync(HttpRequest request)
    {
        if (!HttpMethods.IsPost(request.Method) || !_routes.TryGetValue(request.Path, out var call))
            throw new Refusal(Refusal.UnknownRoute, "There is no such route.");
        if (request.Query["appid"] != _store.AppId || !SignedQuery.IsValid(request.QueryString.Value![1..], _store.Key))
            throw new Refusal(Refusal.BadSignature, "The signature is not valid.");
        try
        {
            return call(request, request.HasFormContentType ? await request.ReadFormAsync() : FormCollection.Empty);
        }
        catch (InvalidDataException exception)
        {
            throw new Refusal(Refusal.BadParameter, exception.Message);
        }
    }

    private Func<HttpRequest, IFormCollection, RequestResult> ForUser(
        Func<User, IFormCollection, RequestResult> call) =>
        (request, form) =>
        {
            var header = request.Headers.Authorization.ToString();
            var user = header.StartsWith(BearerPrefix, StringComparison.Ordinal)
                ? _store.FindByToken(header[BearerPrefix.Length..])
                : null;
            return call(user ?? throw new Refusal(Refusal.BadToken, "Please sign in again."), form);
        };
}
