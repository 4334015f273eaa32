namespace Vellicor.LocalServer;

/// <summary>Passes the game's requests to the built-in server, without any network. The answers arrive at the start of a frame.</summary>
public sealed class LocalWeb(World world, LocalGameServer server) : IWeb
{
    /// <summary>Number of requests that have not ended yet.</summary>
    public int OpenRequestCount { get; private set; }

    public WebCall Get(Uri address) => Send(new ServerRequest(address, Form: [], IdempotencyKey: null));

    public WebCall Post(Uri address, IReadOnlyList<KeyValuePair<string, string>> form, string? key) => Send(new ServerRequest(address, form, key));

    WebCall Send(ServerRequest request)
    {
        var call = new WebCall();
        OpenRequestCount++;
        server.Answer(request, answer => world.RunInNextFrame(() =>
        {
            OpenRequestCount--;
            call.Complete(answer.Error, answer.Text);
        }));
        return call;
    }
}
