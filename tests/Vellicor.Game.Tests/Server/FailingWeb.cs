using Vellicor.Testing;

namespace Vellicor.Game.Tests;

/// <summary>Some requests don't get through, all others reach the server.</summary>
/// <param name="breaks">Asked with a request's number, from 0 on.</param>
/// <param name="mode">The only kind that is counted. Null for all.</param>
sealed class FailingWeb(IWeb server, Predicate<int> breaks, eServerAPIType? mode = null) : IWeb
{
    readonly NoServer nobody = new();

    public int RequestCount { get; private set; }

    public WebCall Get(Uri address) => (mode is null && breaks(RequestCount++) ? nobody : server).Get(address);

    public WebCall Post(Uri address, IReadOnlyList<KeyValuePair<string, string>> form, string? key) =>
        ((mode is null || form.Contains(new("Mode", $"{(int)mode}".ToZip()))) && breaks(RequestCount++) ? nobody : server).Post(address, form, key);
}
