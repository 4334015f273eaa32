namespace Vellicor.Game.Tests;

/// <summary>No request gets through.</summary>
sealed class DeadLine : IWeb
{
    public WebCall Get(Uri address) => Post(address, []);

    public WebCall Post(Uri address, IReadOnlyList<KeyValuePair<string, string>> form)
    {
        var call = new WebCall();
        call.End("The line is dead.", "");
        return call;
    }
}
