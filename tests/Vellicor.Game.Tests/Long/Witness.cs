/*
 * Hands each request on to the wrapped server unchanged, and sets Saved from Regular.Record just
 * before forwarding a post that saves user data.
 */
using Roveru77;

namespace Vellicor.Game.Tests;

/// <summary>Knows what the last save held.</summary>
sealed class Witness(IWeb server) : IWeb
{
    public string[] Saved { get; private set; } = [];

    public WebCall Get(Uri address) => server.Get(address);

    public WebCall Post(Uri address, IReadOnlyList<KeyValuePair<string, string>> form, string? key)
    {
        // The pair matches only as a whole, so the mode's number is passed through ToZip before
        // the comparison.
        if (form.Contains(new("Mode", $"{(int)eServerAPIType.SaveUserData}".ToZip())))
            Saved = Regular.Record;
        return server.Post(address, form, key);
    }
}
