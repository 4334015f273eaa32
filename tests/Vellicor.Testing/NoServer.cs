namespace Vellicor.Testing;

/// <summary>Lets every request fail, as without a connection to the server.</summary>
public sealed class NoServer : IWeb
{
    public WebCall Get(Uri address) => Post(address, [], key: null);

    public WebCall Post(Uri address, IReadOnlyList<KeyValuePair<string, string>> form, string? key)
    {
        var call = new WebCall();
        call.Complete("There is no server.", "");
        return call;
    }
}
