using System.Net;

namespace Vellicor.LocalServer;

/// <summary>A request of the game, with all that a server on another machine would get.</summary>
/// <param name="Form">The fields of the posted form. Empty if nothing was posted.</param>
/// <param name="IdempotencyKey">
/// Identifies the request. When the game repeats it, the key is the same, so that nothing is done twice. Null for requests that may be repeated without harm.
/// </param>
public sealed record ServerRequest(Uri Address, IReadOnlyList<KeyValuePair<string, string>> Form, string? IdempotencyKey)
{
    /// <summary>The value of a form field, or null if the form doesn't contain it.</summary>
    public string? GetField(string name)
    {
        foreach (var (fieldName, value) in Form)
            if (fieldName == name)
                return value;
        return null;
    }
}

/// <summary>The server's answer to a request. Every failure has an HTTP status, because the game often reads nothing else.</summary>
/// <param name="Text">What was requested, or the reason of the failure.</param>
public readonly record struct ServerAnswer(HttpStatusCode Status, string Text)
{
    public string? Error => Status == HttpStatusCode.OK ? null : $"{(int)Status}";
}
