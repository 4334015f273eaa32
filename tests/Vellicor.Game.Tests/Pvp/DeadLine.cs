/*
 * Ends each call with an error text before returning it, so that its caller meets the failure at
 * once.
 */
namespace Vellicor.Game.Tests;

/// <summary>No request gets through.</summary>
sealed class DeadLine : IWeb
{
    public WebCall Get(Uri address) => Post(address, [], key: null);

    public WebCall Post(Uri address, IReadOnlyList<KeyValuePair<string, string>> form, string? key)
    {
        var call = new WebCall();
        call.End("The line is dead.", "");
        return call;
    }
}
