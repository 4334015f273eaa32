/*
 * Lets the simulated game run for minutes without input and checks what has changed by itself:
 * assets, daily quests and requests to the server. The constructor prepares a game that has begun,
 * answers two requests and forgets what was asked so far. WatchGame then passes the time, mostly
 * by updating the player's record alone, and a test compares the state or counts the requests. The
 * test of cleared stages needs no time and changes the record directly.
 */
using static Roveru77.eServerAPIType;

namespace Vellicor.Game.Tests;

/// <summary>What goes on by itself while the player looks at the game.</summary>
public sealed class PassingTimeTests : IDisposable
{
    readonly ServerPlay play = new();

    static DataManager Data => DataManager.Instance;
    static UserData Player => Data.userData;

    public PassingTimeTests()
    {
        Data.Init();
        GameManager.HasGameBegun = true;
        play.Answer(GetPvPInfo, "{}".ToZip());    // Neither matches nor guild battles have a season yet.
        play.Answer(GetGuildBattleInfo, "{}".ToZip());
        // CountRequests then sees only what a test itself has caused.
        play.Requests.Clear();
    }

    public void Dispose() => play.Dispose();

    [Fact]
    public void Automatic_quests_bring_silver_and_miners_bring_gold()
    {
        Own(eAssetType.Silver, 0);
        Own(eAssetType.Gold, 0);
        QuestInfo quest = Player.questData.questList[0];
        quest.isOpen = true;
        quest.isAuto = true;
        Player.worldMapMinerData.minerList.ForEach(miner => miner.Hire());
        Player.worldMapMinerData.FillBasketAndStartMining();

        WatchGame(seconds: 200);

        Assert.True(CountOwned(eAssetType.Silver) > 0);
        Assert.True(CountOwned(eAssetType.Gold) > 0);
    }

    [Fact]
    public void A_new_day_brings_new_daily_quests()
    {
        // Two whole days back is another day at whatever hour the test runs.
        Player.dailyQuestData.dailyQuestInfo.questDate = Util.GetAddTime(-2 * Util.DaySeconds);
        bool wasOld = Player.dailyQuestData.dailyQuestInfo.HasDayChanged();

        WatchGame(seconds: 60);

        Assert.True(wasOld);
        Assert.False(Player.dailyQuestData.dailyQuestInfo.HasDayChanged());
    }

    /// <summary>The slowest request, for the islands, comes every three minutes.</summary>
    [Theory]
    [InlineData(RequestGuildInfo)]
    [InlineData(GetIslandInfo)]
    [InlineData(GetPvPInfo)]
    [InlineData(GetGuildBattleInfo)]
    public void The_game_regularly_asks_for_news_of_the_guild_and_of_seasons(eServerAPIType request)
    {
        // 200 seconds are a little more than the 180 after which the slowest request is due.
        WatchGame(seconds: 200);

        Assert.True(play.CountRequests(request) > 0);
    }

    [Theory]
    //          stage  messages
    [InlineData(159,   0)]
    [InlineData(160,   1)]
    [InlineData(161,   0)]
    public void Others_read_of_every_20th_stage_that_the_player_clears_for_the_first_time(int stage, int messages)
    {
        Player.SetClearedStageLevel(stage);
        // Stage 160 is 8 * 20 and is cleared twice here, yet one message is expected.
        Player.SetClearedStageLevel(stage);    // the second time

        Assert.Equal(messages, play.CountRequests(SendEventInfo));
    }

    /// <summary>Lets time pass for the player's record, and then some frames for the rest of the game.</summary>
    void WatchGame(int seconds)
    {
        const int lastFrames = 60;
        // The world takes no step in this loop, so whatever needs frames happens only in the last
        // 60.
        for (float elapsed = 0f; elapsed < seconds; elapsed += play.World.FixedStepTime)
            UpdateRecord();
        for (int frame = 0; frame < lastFrames; frame++)
        {
            play.Step(play.World.FixedStepTime);
            UpdateRecord();
        }
    }

    static void UpdateRecord()
    {
        Data.BattleUpdate();
        Data.UpdateEvenDuringPause();
    }
}
