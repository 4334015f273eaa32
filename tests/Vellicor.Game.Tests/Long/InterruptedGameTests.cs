namespace Vellicor.Game.Tests;

/// <summary>When the computer loses its power or the connection is bad, the player loses nothing and gets nothing twice.</summary>
public class InterruptedGameTests
{
    /// <summary>The game ends without a last save then, and saves regularly before.</summary>
    [Fact]
    public void A_power_cut_costs_less_than_two_minutes_of_play()
    {
        Headless game = Headless.NewGame(seed: 5);
        game.TouchToStart();
        Wait(seconds: 180f);
        DateTime timeOfPowerCut = Util.GetNowDateTime();

        using Headless gameAfterPowerCut = game.StartAgain(hoursLater: 1f);
        gameAfterPowerCut.TouchToStart();

        DateTime timeOfLoadedSave = DataManager.Instance.userData.GetLastSaveTimeAtStart().ToDateTime();
        Assert.InRange((timeOfPowerCut - timeOfLoadedSave).TotalMinutes, 0.0, 2.0);
    }

    /// <summary>The game also saves while it is paused.</summary>
    [Fact]
    public void A_hero_who_was_trained_during_a_pause_keeps_his_levels_in_a_power_cut_two_minutes_later()
    {
        Headless game = Headless.NewGame(seed: 5);
        game.TouchToStart();
        WaitUntilFirstMailIsSaved(game);
        UIManager.Instance.SetPause(true);
        DataManager.Instance.userData.GetHeadHero().DoLevelUp(7);
        int level = DataManager.Instance.userData.GetHeadHero().level;

        Wait(seconds: 120f);
        using Headless gameAfterPowerCut = game.StartAgain(hoursLater: 0f);
        gameAfterPowerCut.TouchToStart();

        Assert.Equal(1 + 7, level);
        Assert.Equal(level, DataManager.Instance.userData.GetHeadHero().level);
    }

    /// <summary>Some requests don't reach the server, and some of its answers are lost. The game repeats them.</summary>
    [Fact]
    public void A_beginner_with_a_bad_connection_earns_as_many_jewels_as_with_a_good_one()
    {
        long jewelsWithGoodConnection = DoMissionsAndCountJewels(isConnectionBad: false);
        long jewelsWithBadConnection = DoMissionsAndCountJewels(isConnectionBad: true);

        Assert.True(jewelsWithGoodConnection > 0);
        Assert.Equal(jewelsWithGoodConnection, jewelsWithBadConnection);
    }

    /// <summary>New mails are saved at once. What happens afterwards waits for the next regular save.</summary>
    static void WaitUntilFirstMailIsSaved(Headless game)
    {
        game.PlayUntil(() => DataManager.Instance.userData.mailData.mailList.Count > 0, seconds: 60f);
        Wait(seconds: 10f);
    }

    /// <summary>Does all of the beginner's missions, and comes back an hour later. By then, the connection is good.</summary>
    static long DoMissionsAndCountJewels(bool isConnectionBad)
    {
        const float secondsUntilNextMails = 20f;

        Headless game = Headless.NewGame(seed: 5);
        game.TouchToStart();
        using var player = new DailyPlayer(game);
        IWeb server = game.World.GetService<IWeb>();
        if (isConnectionBad)
            game.World.SetService<IWeb>(new BadConnection(server));
        DoAllMissions(new Newcomer(game));
        game.World.SetService(server);
        player.CloseAndReturn(hours: 1f);
        Wait(secondsUntilNextMails);

        IEnumerable<AssetInfoClass> mailedAssets = DataManager.Instance.userData.mailData.mailList.SelectMany(mail => mail.assetList);
        return CountOwned(eAssetType.Jewel) + mailedAssets.Where(asset => asset.assetType == eAssetType.Jewel).Sum(asset => asset.amount);
    }

    static void DoAllMissions(Newcomer player)
    {
        const float quarterOfAnHour = 900f;
        while (!MissionManager.Instance.AreAllMissionsDone())
        {
            Assert.True(player.ElapsedSeconds < quarterOfAnHour, "The player is stuck.");
            player.DoNextStep();
        }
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
