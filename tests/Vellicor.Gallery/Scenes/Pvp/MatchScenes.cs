namespace Vellicor.Gallery;

/// <summary>Matches against other players, from the tab to the result.</summary>
static class MatchScenes
{
    static DataManager Data => DataManager.Instance;

    [Scene("battle menu, PvP")]
    static void MatchesOfBeginner(SceneObject canvas) => OpenMatches(highestStage: 60);

    /// <summary>The first row shows who leads in the current season.</summary>
    [Scene("battle menu, PvP of an expert")]
    static void MatchesOfExpert(SceneObject canvas)
    {
        OpenMatches(highestStage: 5200);
        SeasonBestRow firstRow = PvPUI.Instance.Object.GetComponentsInChildren<SeasonBestRow>().First();
        var leader = new SeasonBestUserClass { userNo = 20_003_999, nickname = "Morgenröte", portrait = 12 };
        firstRow.OnResult(eServerAPIType.RequestSeasonBestUser, eServerResult.OK, leader);
    }

    [Scene("battle in a match")]
    static void RunningMatch(SceneObject canvas) => StartMatch(seconds: 4f);

    [Scene("battle in a match, won")]
    static void WonMatch(SceneObject canvas)
    {
        StartMatch(seconds: 3f);
        GameManager.Instance.FinishBattle(eBattleResult.Win);
        Fight.Run(1f);
    }

    /// <summary>The rewards at the end of a season. They are the same in all leagues.</summary>
    [Scene("window PvP rewards")]
    static void SeasonRewards(SceneObject canvas)
    {
        const int leagueCount = 7;
        ExampleGame.Start();
        (int Jewels, int HonourPoints)[] rewards =
            [(1000, 100), (700, 80), (500, 60), (350, 50), (250, 40), (180, 30), (120, 25), (80, 20), (50, 15), (30, 10)];
        PvPRewardAsset[] tiers = [.. rewards.Select((reward, index) => new PvPRewardAsset
        {
            tier = index + 1,
            asset = [eAssetType.Jewel, eAssetType.HonorPoint],
            amount = [reward.Jewels, reward.HonourPoints],
        })];
        var league = new PvPRewardRanking { rewardItem = tiers };
        Data.commonData.pvpRewardInfo.rankingList = [.. Enumerable.Repeat(league, leagueCount)];
        WindowManager.Instance.Show(null, eWindowType.PvPReward);
    }

    /// <summary>Opens the tab with the matches, for a player with a rank in two leagues.</summary>
    /// <param name="highestStage">The highest stage that the player has cleared. It decides which leagues the player can join.</param>
    static void OpenMatches(int highestStage)
    {
        Fight.StartOnLadder(stage: 60, heroLevel: 300, seconds: 1f);
        Data.userData.SetClearedStageLevel(highestStage);
        UserSaveData save = Data.userData.userSaveData;
        Array.Fill(save.myPvPInfo.ranking, 9999);
        save.SetRanking(ePvPType.Normal, 312);
        save.SetRankGrade(ePvPType.Normal, eRankGrade.Gold1);
        save.SetRanking(ePvPType.Season, 21);
        save.SetRankGrade(ePvPType.Season, eRankGrade.Diamond);

        // The first season ends in three days, and the six daily ones in half a day.
        DateTime now = Util.GetNowDateTime();
        string longSeasonEnd = now.AddHours(75.5).ToStringTime();
        string dailySeasonEnd = now.AddHours(14.6).ToStringTime();
        Data.commonData.pvpInfo.seasonFinishDate = [longSeasonEnd, .. Enumerable.Repeat(dailySeasonEnd, 6)];

        MainMenu.Instance.ShowMenu(eMainMenu.PvP, reload: false);
        PvPUI.Instance.ShowTab(ePvPMenu.PvP);
    }

    /// <summary>Starts a match against a party like the player's own, and plays it for some seconds.</summary>
    static void StartMatch(float seconds)
    {
        Fight.StartOnLadder(stage: 60, heroLevel: 300, seconds: 1f, heroCount: 6);
        SaveDataClass opponent = Json.Read<SaveDataClass>(new SaveData().ToJson());
        GameManager.Instance.StartPvP(ePvPType.Normal, new SearchPvPResultClass { pvpNo = 1, opponent = opponent });
        Data.otherUserData!.userSaveData.nickName = "Wintermond";
        Data.otherUserData.userSaveData.portraitIndex = 7;
        Fight.Run(seconds);
    }
}
