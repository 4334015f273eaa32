namespace Vellicor.Game.Tests;

/// <summary>A server that handles one request after the other, each in up to 1.5 seconds. One of ten answers is lost.</summary>
sealed class SlowServer(World world, IWeb server, Random random) : IWeb
{
    /// <summary>Seconds that the server needs at most for one request.</summary>
    const double MaxTimePerRequest = 1.5;

    /// <summary>On average, one of ten answers is lost.</summary>
    const int LossInterval = 10;

    /// <summary>The time at which the server will have handled all requests so far.</summary>
    TimeSpan finishTime;

    public WebCall Get(Uri address) => Send(() => server.Get(address));

    public WebCall Post(Uri address, IReadOnlyList<KeyValuePair<string, string>> form, string? key) => Send(() => server.Post(address, form, key));

    WebCall Send(Func<WebCall> sendToServer)
    {
        var call = new WebCall();
        double startSeconds = Math.Max(finishTime.TotalSeconds, world.ElapsedTime.TotalSeconds);
        finishTime = TimeSpan.FromSeconds(startSeconds + MaxTimePerRequest * random.NextDouble());
        bool isAnswerLost = random.Next(LossInterval) == 0;
        RunAt(finishTime, () =>
        {
            WebCall answer = sendToServer();
            if (isAnswerLost)
                call.Complete("The line is dead.", "", isLost: true);
            else
                ForwardWhenDone(answer, call);
        });
        return call;
    }

    void RunAt(TimeSpan time, Action action) => world.RunInNextFrame(() =>
    {
        if (world.ElapsedTime < time)
            RunAt(time, action);
        else
            action();
    });

    /// <summary>Completes the game's call as soon as the server has answered.</summary>
    void ForwardWhenDone(WebCall answer, WebCall call) => world.RunInNextFrame(() =>
    {
        if (answer.IsDone)
            call.Complete(answer.Error, answer.ResponseText);
        else
            ForwardWhenDone(answer, call);
    });
}
