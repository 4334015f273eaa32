namespace Vellicor.Game.Tests;

/// <summary>What goes on by itself while the player looks at the game.</summary>
public sealed class PassingTimeTests : IDisposable
{
    readonly ServerPlay play = new();

    static DataManager Data => DataManager.Instance;
    static UserData Player => Data.userData;

    public void Dispose() => play.Dispose();

    /// <summary>The slowest of these things, the request for the islands' season, takes three minutes.</summary>
    [Fact]
    public void Quests_miners_and_seasons_need_nothing_but_time()
    {
        const int playedSeconds = 200, framesBetweenChecks = 60;

        Data.Init();
        GameManager.HasGameBegun = true;
        Data.UpdateAsset(eAssetType.Silver, -Data.GetAssetAmount(eAssetType.Silver));
        QuestInfo quest = Player.questData.questList[0];
        (quest.isOpen, quest.isAuto) = (true, true);
        Player.worldMapMinerData.minerList.ForEach(miner => miner.Hire());
        Player.worldMapMinerData.FillBasketAndStartMining();
        Player.dailyQuestData.dailyQuestInfo.questDate = Util.GetAddTime(-2 * Util.DaySeconds);
        foreach (eServerAPIType seasons in (eServerAPIType[])[eServerAPIType.GetPvPInfo, eServerAPIType.GetGuildBattleInfo])
            play.Answer(seasons, "{}".ToZip());    // Neither kind of battle has a season yet.
        play.Requests.Clear();
        for (float elapsed = 0f; elapsed < playedSeconds; elapsed += play.World.FixedStepTime)
            UpdateRecord();
        for (int frame = 0; frame < framesBetweenChecks; frame++)
        {
            play.Step(play.World.FixedStepTime);
            UpdateRecord();
        }

        Assert.Equal((true, true), (HasAny(eAssetType.Silver), HasAny(eAssetType.Gold)));
        Assert.False(Player.dailyQuestData.dailyQuestInfo.HasDayChanged());
        eServerAPIType[] regularRequests =
            [eServerAPIType.RequestGuildInfo, eServerAPIType.GetIslandInfo, eServerAPIType.GetPvPInfo, eServerAPIType.GetGuildBattleInfo];
        Assert.All(regularRequests, request => Assert.True(play.CountRequests(request) > 0, $"The game doesn't send {request}."));

        static void UpdateRecord()
        {
            Data.BattleUpdate();
            Data.UpdateEvenDuringPause();
        }

        static bool HasAny(eAssetType asset) => Data.GetAssetAmount(asset) > 0;
    }

    /// <summary>Others read of every 20th stage that the player clears for the first time.</summary>
    [Theory]
    [InlineData(159, 0)]
    [InlineData(160, 1)]
    [InlineData(161, 0)]
    public void Some_new_stages_are_news_for_others(int stage, int expectedMessages)
    {
        GameManager.HasGameBegun = true;
        Player.SetClearedStageLevel(stage);
        Player.SetClearedStageLevel(stage);
        Assert.Equal(expectedMessages, play.CountRequests(eServerAPIType.SendEventInfo));
    }
}
