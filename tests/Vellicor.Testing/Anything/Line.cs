using Roveru77;
using Vellicor.Game;
using Vellicor.Protocol;

namespace Vellicor.Testing;

public enum eLine
{
    Well,
    /// <summary>Every answer takes some seconds.</summary>
    Slow,
    /// <summary>The server does what it is asked, and its answers get lost.</summary>
    Lost,
    /// <summary>The same, but the game notices it at once.</summary>
    Cut,
    Refused,
    /// <summary>Nobody is there.</summary>
    Away,
}

/// <summary>The way to the server, with its good and bad days.</summary>
public sealed class Line(World world, IWeb server) : IWeb
{
    static readonly TimeSpan delay = TimeSpan.FromSeconds(4.0);

    /// <summary>No server refuses a ticket that comes back.</summary>
    static readonly KeyValuePair<string, string> returnedTicket = KeyValuePair.Create("Mode", $"{(int)eServerAPIType.IncreaseIslandTicket}".ToZip());

    public eLine State { get; set; }

    public WebCall Get(Uri address) => Send(() => server.Get(address), canBeRefused: true);

    public WebCall Post(Uri address, IReadOnlyList<KeyValuePair<string, string>> form, string? key) =>
        Send(() => server.Post(address, form, key), canBeRefused: !form.Contains(returnedTicket));

    WebCall Send(Func<WebCall> ask, bool canBeRefused)
    {
        if (State == eLine.Well || State == eLine.Refused && !canBeRefused)
            return ask();
        var call = new WebCall();
        if (State == eLine.Refused)
            Fail(call, "409");
        else if (State == eLine.Away)
            Fail(call, "Connection refused");
        else if (ask() is var answer && State == eLine.Slow)
            Deliver(call, answer, world.ElapsedTime + delay);
        else if (State == eLine.Cut)
            Fail(call, "The answer broke off.", isLost: true);
        return call;
    }

    void Fail(WebCall call, string error, bool isLost = false) => world.RunInNextFrame(() => call.Complete(error, "", isLost));

    void Deliver(WebCall call, WebCall answer, TimeSpan time)
    {
        if (world.ElapsedTime < time)
            world.RunInNextFrame(() => Deliver(call, answer, time));
        else
            call.Complete(answer.Error, answer.ResponseText);
    }
}
