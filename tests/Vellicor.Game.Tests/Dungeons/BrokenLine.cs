using Roveru77;

namespace Vellicor.Game.Tests;

/// <summary>Requests of one kind fail, from a certain one on; all others reach the server.</summary>
sealed class BrokenLine(IWeb server, eServerAPIType lost, int answered = 0) : IWeb
{
    int asked;

    public WebCall Get(Uri address) => server.Get(address);

    public WebCall Post(Uri address, IReadOnlyList<KeyValuePair<string, string>> form, string? key)
    {
        if (!form.Contains(new("Mode", $"{(int)lost}".ToZip())) || asked++ < answered)
            return server.Post(address, form, key);
        var call = new WebCall();
        call.End("The line is dead.", "");
        return call;
    }
}
