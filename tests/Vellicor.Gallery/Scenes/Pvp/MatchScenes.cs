using static Vellicor.Protocol.eAssetType;

namespace Vellicor.Gallery;

/// <summary>Matches against other players, from the tab to the result.</summary>
static class MatchScenes
{
    static DataManager Data => DataManager.Instance;

    [Scene("battle menu, PvP")]
    static void Tab(SceneObject canvas) => Open(record: 60);

    [Scene("battle menu, PvP of an expert")]
    static void Experienced(SceneObject canvas)
    {
        Open(record: 5200);
        SeasonPvPBest best = PvPUI.Instance.Object.GetComponentsInChildren<SeasonPvPBest>().First();
        best.OnResult(eServerAPIType.RequestSeasonBestUser, eServerResult.OK, new SeasonBestUserClass { userNo = 20_003_999, nickname = "Morgenröte", portrait = 12 });
    }

    [Scene("battle in a match")]
    static void Match(SceneObject canvas) => Enter(seconds: 4f);

    [Scene("battle in a match, won")]
    static void Won(SceneObject canvas)
    {
        Enter(seconds: 3f);
        GameManager.Instance.FinishBattle(eBattleResult.Win);
        Fight.Run(1f);
    }

    [Scene("window PvP rewards")]
    static void Rewards(SceneObject canvas)
    {
        Play.Start();
        int[] jewels = [1000, 700, 500, 350, 250, 180, 120, 80, 50, 30], honour = [100, 80, 60, 50, 40, 30, 25, 20, 15, 10];
        PvPRewardAsset[] tiers = [.. Enumerable.Range(0, 10)
            .Select(i => new PvPRewardAsset { tier = i + 1, asset = [Jewel, HonorPoint], amount = [jewels[i], honour[i]] })];
        Data.commonData.pvpRewardInfo.rankingList = [.. Enumerable.Repeat(new PvPRewardRanking { rewardItem = tiers }, 7)];
        MessageBoxManager.Instance.Show(null, eMessageBoxType.PvPReward);
    }

    static void Open(int record)
    {
        Fight.OnLadder(stage: 60, level: 300, seconds: 1f);
        Data.userData.SetClearedStageLevel(record);
        UserSaveData save = Data.userData.userSaveData;
        Array.Fill(save.myPvPInfo.ranking, 9999);
        save.SetRanking(ePvPType.Normal, 312);
        save.SetRankGrade(ePvPType.Normal, eRankGrade.Gold1);
        save.SetRanking(ePvPType.Season, 21);
        save.SetRankGrade(ePvPType.Season, eRankGrade.Diamond);
        DateTime now = Util.GetNowDateTime();
        Data.commonData.pvpInfo.seasonFinishDate = [.. Enumerable.Range(0, 7).Select(i => now.AddHours(i == 0 ? 75.5 : 14.6).ToStringTime())];
        MainMenu.Instance.ShowMenu(eMainManu.PvP, reload: false);
        PvPUI.Instance.ShowTab(ePvPMenu.PvP);
    }

    /// <summary>Somebody else with a party like the player's own.</summary>
    static void Enter(float seconds)
    {
        Fight.OnLadder(stage: 60, level: 300, seconds: 1f, heroes: 6);
        SaveDataClass opponent = Json.Read<SaveDataClass>(new SaveData().ToJson());
        GameManager.Instance.StartPvP(ePvPType.Normal, new SearchPvPResultClass { pvpNo = 1, opponent = opponent });
        (Data.otherUserData!.userSaveData.nickName, Data.otherUserData.userSaveData.portraitIndex) = ("Wintermond", 7);
        Fight.Run(seconds);
    }
}
