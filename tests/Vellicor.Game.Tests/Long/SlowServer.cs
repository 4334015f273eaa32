namespace Vellicor.Game.Tests;

/// <summary>A server that does one thing after the other and takes its time. Of ten answers one gets lost.</summary>
sealed class SlowServer(World world, IWeb server, Random chance) : IWeb
{
    const double LongestTime = 1.5;

    /// <summary>By then it has done all that it was asked for.</summary>
    TimeSpan free;

    public WebCall Get(Uri address) => Send(() => server.Get(address));

    public WebCall Post(Uri address, IReadOnlyList<KeyValuePair<string, string>> form, string? key) => Send(() => server.Post(address, form, key));

    WebCall Send(Func<WebCall> ask)
    {
        var call = new WebCall();
        free = TimeSpan.FromSeconds(Math.Max(free.TotalSeconds, world.ElapsedTime.TotalSeconds) + LongestTime * chance.NextDouble());
        bool isLost = chance.Next(10) == 0;
        When(free, () =>
        {
            WebCall answer = ask();
            if (isLost)
                call.Complete("The line is dead.", "", isLost: true);
            else
                Deliver(call, answer);
        });
        return call;
    }

    void When(TimeSpan time, Action then) => world.RunInNextFrame(() =>
    {
        if (world.ElapsedTime < time)
            When(time, then);
        else
            then();
    });

    void Deliver(WebCall call, WebCall answer) => world.RunInNextFrame(() =>
    {
        if (answer.IsDone)
            call.Complete(answer.Error, answer.ResponseText);
        else
            Deliver(call, answer);
    });
}
