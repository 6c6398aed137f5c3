using System.Net;

namespace Hexbond.Game.Tests.Online.Web;

/// <summary>Stands in for the network: keeps the last request and gives the answer that the test has set.</summary>
internal sealed class ScriptedWeb : HttpMessageHandler
{
    public HttpStatusCode Status { get; set; } = HttpStatusCode.OK;

    /// <summary>Null for a server that can't be reached.</summary>
    public string? Answer { get; set; } = "";

    public Uri Address { get; private set; } = new("http://none");
    public string Body { get; private set; } = "";
    public string? Authorization { get; private set; }
    public string? ContentType { get; private set; }

    protected override async Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken stop)
    {
        Assert.Equal(HttpMethod.Post, request.Method);
        Address = request.RequestUri!;
        Body = await request.Content!.ReadAsStringAsync(stop);
        Authorization = request.Headers.Authorization?.ToString();
        ContentType = request.Content.Headers.ContentType?.ToString();
        if (Answer is null)
            throw new HttpRequestException("unreachable");
        return new(Status) { Content = new StringContent(Answer) };
    }
}
