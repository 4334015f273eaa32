using System.Net;

namespace Vellicor.Engine;

/// <summary>A request on its way. It ends in a frame of its world, exactly once.</summary>
public sealed class WebCall
{
    public bool IsDone { get; private set; }
    /// <summary>The request went out, but no answer came back: what it asked for may have been done.</summary>
    public bool IsAnswerLost { get; private set; }
    /// <summary>Why there is no answer, or null. A server that fails or refuses says it by its number alone: "409".</summary>
    public string? Error { get; private set; }
    /// <summary>The answer's text, also when it tells of a failure.</summary>
    public string ResponseText { get; private set; } = "";

    internal CancellationTokenSource Cancelling { get; } = new();

    /// <summary>Gives up waiting; an answer that comes later is dropped.</summary>
    public void Cancel() => Complete("cancelled", "");

    public void Complete(string? error, string text, bool isLost = false)
    {
        if (IsDone)
            return;
        (IsDone, Error, ResponseText, IsAnswerLost) = (true, error, text, isLost);
        Cancelling.Cancel();
    }
}

public interface IWeb
{
    /// <summary>The header that carries a request's key.</summary>
    const string KeyHeader = "Idempotency-Key";

    WebCall Get(Uri address);

    /// <param name="key">By it a server knows the same request again. Null for one that may be repeated as often as one likes.</param>
    WebCall Post(Uri address, IReadOnlyList<KeyValuePair<string, string>> form, string? key);
}

/// <summary>The real web. Answers are read on other threads and handed over at the start of a frame.</summary>
public sealed class Web(World world, HttpMessageHandler? handler = null) : IWeb, IDisposable
{
    /// <summary>Longer answers are refused before memory is taken for them.</summary>
    const long LongestAnswer = 64 << 20;

    readonly HttpClient client = new(handler ?? new SocketsHttpHandler { Proxy = new SystemProxy() }) { Timeout = Timeout.InfiniteTimeSpan, MaxResponseContentBufferSize = LongestAnswer };
    int open;

    /// <summary>Number of requests without an answer yet.</summary>
    public int OpenRequestCount => open;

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
        Interlocked.Increment(ref open);
        _ = Exchange(request, call);
        return call;
    }

    async Task Exchange(HttpRequestMessage request, WebCall call)
    {
        string? error = null;
        string text = "";
        bool isLost = false;
        try
        {
            using HttpResponseMessage answer = await client.SendAsync(request, call.Cancelling.Token).ConfigureAwait(false);
            text = await answer.Content.ReadAsStringAsync(call.Cancelling.Token).ConfigureAwait(false);
            if (!answer.IsSuccessStatusCode)
                error = $"{(int)answer.StatusCode}";
        }
        catch (Exception failure) when (failure is HttpRequestException or OperationCanceledException or ObjectDisposedException or InvalidOperationException)
        {
            error = failure.Message;
            isLost = failure is HttpRequestException { HttpRequestError: HttpRequestError.ResponseEnded or HttpRequestError.Unknown };
        }
        finally
        {
            request.Dispose();
        }
        world.RunInNextFrame(() =>
        {
            Interlocked.Decrement(ref open);
            call.Complete(error, text, isLost);
        });
    }
}

/// <summary>The system's proxy. It neither reaches a server on this machine nor has to know of it.</summary>
sealed class SystemProxy : IWebProxy
{
    public ICredentials? Credentials { get => HttpClient.DefaultProxy.Credentials; set => HttpClient.DefaultProxy.Credentials = value; }
    public Uri? GetProxy(Uri destination) => HttpClient.DefaultProxy.GetProxy(destination);
    public bool IsBypassed(Uri host) => host.IsLoopback || HttpClient.DefaultProxy.IsBypassed(host);
}
