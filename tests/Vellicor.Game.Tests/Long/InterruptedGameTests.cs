namespace Vellicor.Game.Tests;

/// <summary>When the computer loses its power or the connection is bad, the player loses nothing and gets nothing twice.</summary>
public class InterruptedGameTests
{
    const float MinutesPerVisit = 8f;

    [Fact]
    public void A_killed_game_loses_less_than_two_minutes()
    {
        using var player = new DailyPlayer(seed: 5);
        player.Play(MinutesPerVisit);
        DateTime endTime = Util.GetNowDateTime();
        player.KillAndRestart();
        DateTime lastSaveTime = DataManager.Instance.userData.GetLastSaveTimeAtStart().ToDateTime();
        Assert.InRange((endTime - lastSaveTime).TotalSeconds, 0.0, 120.0);
    }

    /// <summary>The game must also save while it is paused, because the player can raise heroes then.</summary>
    [Fact]
    public void A_game_that_is_killed_in_a_pause_loses_no_more()
    {
        Headless game = Headless.NewGame(seed: 5);
        game.TouchToStart();
        game.PlayUntil(() => DataManager.Instance.userData.mailData.mailList.Count > 0, seconds: 60f);
        // New mails are saved at once. The test must begin after that save.
        game.Step(10f);
        UIManager.Instance.SetPause(true);
        DataManager.Instance.userData.GetHeadHero().DoLevelUp(7);
        game.Step(120f);
        game = game.StartAgain(hoursLater: 0f);
        game.TouchToStart();
        Assert.Equal(8, DataManager.Instance.userData.GetHeadHero().level);
        game.Dispose();
    }

    [Fact]
    public void A_bad_connection_costs_nothing()
    {
        long jewels = PlayAndCountJewels(isConnectionBad: false);
        Assert.InRange(jewels, 300, long.MaxValue);
        Assert.Equal(jewels, PlayAndCountJewels(isConnectionBad: true));
    }

    /// <summary>Plays twice. Only the first visit can have a bad connection.</summary>
    static long PlayAndCountJewels(bool isConnectionBad)
    {
        using var player = new DailyPlayer(seed: 5);
        IWeb server = World.Current.GetService<IWeb>();
        if (isConnectionBad)
            World.Current.SetService<IWeb>(new BadConnection(server));
        player.Play(MinutesPerVisit);
        World.Current.SetService(server);
        player.CloseAndReturn(hours: 1f);
        player.Play(MinutesPerVisit);
        return CountOwned(eAssetType.Jewel);
    }

    /// <summary>Of every six requests, the second doesn't reach the server, and the answer to the fourth is lost.</summary>
    sealed class BadConnection(IWeb server) : IWeb
    {
        const int Period = 6;

        int requestCount;

        public WebCall Get(Uri address) => server.Get(address);

        public WebCall Post(Uri address, IReadOnlyList<KeyValuePair<string, string>> form, string? key)
        {
            int indexInPeriod = requestCount % Period;
            requestCount++;
            bool isRequestLost = indexInPeriod == 1;
            bool isAnswerLost = indexInPeriod == 3;
            WebCall? answer = isRequestLost ? null : server.Post(address, form, key);
            if (answer is not null && !isAnswerLost)
                return answer;

            var failedCall = new WebCall();
            failedCall.Complete("The line is dead.", "");
            return failedCall;
        }
    }
}
