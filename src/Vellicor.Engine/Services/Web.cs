using System.Net;

namespace Vellicor.Engine;

/// <summary>Sends HTTP requests over the network. Answers arrive on other threads and are handed over at the start of a frame.</summary>
public sealed class Web : IWeb, IDisposable
{
    /// <summary>The longest answer that is accepted, in bytes. Otherwise a server could fill the memory.</summary>
    const long MaxAnswerLength = 64 << 20;

    readonly World world;
    readonly HttpClient client;
    int openRequestCount;

    /// <param name="handler">Sends the requests in place of the network. Null for the network itself.</param>
    public Web(World world, HttpMessageHandler? handler = null)
    {
        this.world = world;
        client = new HttpClient(handler ?? new SocketsHttpHandler { Proxy = new SystemProxy() })
        {
            // This time-out isn't needed, because the game cancels slow requests itself. It measures their time in its own frames, so that time in
            // which the computer sleeps doesn't count.
            Timeout = Timeout.InfiniteTimeSpan,
            MaxResponseContentBufferSize = MaxAnswerLength,
        };
    }

    public int OpenRequestCount => openRequestCount;

    public WebCall Get(Uri address) => Send(new HttpRequestMessage(HttpMethod.Get, address));

    public WebCall Post(Uri address, IReadOnlyList<KeyValuePair<string, string>> form, string? key)
    {
        var request = new HttpRequestMessage(HttpMethod.Post, address) { Content = new FormUrlEncodedContent(form) };
        if (key is not null)
            request.Headers.Add(IWeb.KeyHeader, key);
        return Send(request);
    }

    public void Dispose() => client.Dispose();

    WebCall Send(HttpRequestMessage request)
    {
        var call = new WebCall();
        Interlocked.Increment(ref openRequestCount);
        _ = SendAsync(request, call);
        return call;
    }

    async Task SendAsync(HttpRequestMessage request, WebCall call)
    {
        string? error = null;
        string responseText = "";
        bool isLost = false;
        try
        {
            using HttpResponseMessage response = await client.SendAsync(request, call.TransferCancellation.Token).ConfigureAwait(false);
            responseText = await response.Content.ReadAsStringAsync(call.TransferCancellation.Token).ConfigureAwait(false);
            if (!response.IsSuccessStatusCode)
                error = $"{(int)response.StatusCode}";
        }
        catch (Exception exception) when (exception is HttpRequestException or OperationCanceledException or ObjectDisposedException or InvalidOperationException)
        {
            error = exception.Message;
            isLost = exception is HttpRequestException { HttpRequestError: HttpRequestError.ResponseEnded or HttpRequestError.Unknown };
        }
        finally
        {
            request.Dispose();
        }

        world.RunInNextFrame(() =>
        {
            Interlocked.Decrement(ref openRequestCount);
            call.Complete(error, responseText, isLost);
        });
    }
}

/// <summary>The proxy that the system is set to, except for servers on this computer. A proxy can't reach these.</summary>
sealed class SystemProxy : IWebProxy
{
    public ICredentials? Credentials
    {
        get => HttpClient.DefaultProxy.Credentials;
        set => HttpClient.DefaultProxy.Credentials = value;
    }

    public Uri? GetProxy(Uri destination) => HttpClient.DefaultProxy.GetProxy(destination);

    public bool IsBypassed(Uri host) => host.IsLoopback || HttpClient.DefaultProxy.IsBypassed(host);
}
