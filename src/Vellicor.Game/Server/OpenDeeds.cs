using Roveru77;

namespace Vellicor.Game;

/// <summary>
/// Requests that may have been done although nobody knows it, with the keys under which they were sent. Whoever asks for the same again means the
/// same: the key goes out once more, and the server gives the answer that was lost.
/// </summary>
sealed class OpenDeeds
{
    readonly Dictionary<(eServerAPIType, string?), string> keys = [];

    /// <summary>The key of a new request.</summary>
    public string Take(eServerAPIType apiType, string? data) => keys.Remove((apiType, data), out string? key) ? key : Guid.NewGuid().ToString("N");

    public void Keep(ServerCall call) => keys[(call.ApiType, call.Data)] = call.Key!;

    public bool Has(eServerAPIType apiType, string? data) => keys.ContainsKey((apiType, data));
}
