using static Vellicor.Protocol.eAssetType;

namespace Vellicor.Gallery;

/// <summary>Matches against other players, from the tab to the result.</summary>
static class MatchScenes
{
    static DataManager Data => DataManager.Instance;

    [Scene("battle menu, PvP")]
    static void Tab(SceneObject canvas) => OpenMatches(highestStage: 60);

    [Scene("battle menu, PvP of an expert")]
    static void Experienced(SceneObject canvas)
    {
        OpenMatches(highestStage: 5200);
        SeasonPvPBest best = PvPUI.Instance.Object.GetComponentsInChildren<SeasonPvPBest>().First();
        best.OnResult(eServerAPIType.RequestSeasonBestUser, eServerResult.OK, new SeasonBestUserClass { userNo = 20_003_999, nickname = "Morgenröte", portrait = 12 });
    }

    [Scene("battle in a match")]
    static void Match(SceneObject canvas) => StartMatch(seconds: 4f);

    [Scene("battle in a match, won")]
    static void Won(SceneObject canvas)
    {
        StartMatch(seconds: 3f);
        GameManager.Instance.FinishBattle(eBattleResult.Win);
        Fight.Run(1f);
    }

    [Scene("window PvP rewards")]
    static void Rewards(SceneObject canvas)
    {
        Play.Start();
        int[] jewels = [1000, 700, 500, 350, 250, 180, 120, 80, 50, 30];
        int[] honorPoints = [100, 80, 60, 50, 40, 30, 25, 20, 15, 10];
        PvPRewardAsset[] tiers = [.. Enumerable.Range(0, 10)
            .Select(i => new PvPRewardAsset { tier = i + 1, asset = [Jewel, HonorPoint], amount = [jewels[i], honorPoints[i]] })];
        Data.commonData.pvpRewardInfo.rankingList = [.. Enumerable.Repeat(new PvPRewardRanking { rewardItem = tiers }, 7)];
        MessageBoxManager.Instance.Show(null, eMessageBoxType.PvPReward);
    }

    /// <summary>Opens the tab with the matches, for a player with a rank in two leagues.</summary>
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

        MainMenu.Instance.ShowMenu(eMainManu.PvP, reload: false);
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
