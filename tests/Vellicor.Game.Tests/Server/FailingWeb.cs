namespace Vellicor.Game.Tests;

/// <summary>A connection in which some requests fail. All others reach the server.</summary>
/// <param name="breaks">Returns whether a request fails. It gets the request's index, which begins at 0.</param>
/// <param name="mode">The only kind of request that is counted and can fail. Null for all kinds.</param>
sealed class FailingWeb(IWeb server, Predicate<int> breaks, eServerAPIType? mode = null) : IWeb
{
    readonly NoServer unreachableServer = new();

    public int RequestCount { get; private set; }

    public WebCall Get(Uri address)
    {
        bool fails = mode is null && FailsNext();
        return fails ? unreachableServer.Get(address) : server.Get(address);
    }

    public WebCall Post(Uri address, IReadOnlyList<KeyValuePair<string, string>> form, string? key)
    {
        bool isCounted = mode is null || form.Contains(new("Mode", $"{(int)mode}".ToZip()));
        bool fails = isCounted && FailsNext();
        return fails ? unreachableServer.Post(address, form, key) : server.Post(address, form, key);
    }

    /// <summary>Counts a request, and returns whether it fails.</summary>
    bool FailsNext()
    {
        int index = RequestCount;
        RequestCount++;
        return breaks(index);
    }
}
