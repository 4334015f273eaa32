namespace Vellicor.Testing;

public enum eLine
{
    Well,
    /// <summary>Every answer takes some seconds.</summary>
    Slow,
    /// <summary>The server does what it is asked, and its answers get lost.</summary>
    Lost,
    Refused,
    /// <summary>Nobody is there.</summary>
    Away,
}

/// <summary>The way to the server, with its good and bad days.</summary>
sealed class Line(World world, IWeb server) : IWeb
{
    static readonly TimeSpan delay = TimeSpan.FromSeconds(4.0);

    public eLine State { get; set; }

    public WebCall Get(Uri address) => Send(() => server.Get(address));

    public WebCall Post(Uri address, IReadOnlyList<KeyValuePair<string, string>> form, string? key) => Send(() => server.Post(address, form, key));

    WebCall Send(Func<WebCall> ask)
    {
        if (State == eLine.Well)
            return ask();
        var call = new WebCall();
        if (State is eLine.Refused or eLine.Away)
        {
            string error = State == eLine.Refused ? "409 Conflict" : "Connection refused";
            world.Post(() => call.End(error, ""));
            return call;
        }
        WebCall answer = ask();
        if (State == eLine.Slow)
            Deliver(call, answer, world.RunTime + delay);
        return call;
    }

    void Deliver(WebCall call, WebCall answer, TimeSpan time)
    {
        if (world.RunTime < time)
            world.Post(() => Deliver(call, answer, time));
        else
            call.End(answer.Error, answer.Text);
    }
}
