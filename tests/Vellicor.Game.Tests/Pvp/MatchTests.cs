using Vellicor.Testing;
using static Vellicor.Protocol.eAssetType;

namespace Vellicor.Game.Tests;

/// <summary>Matches from the search to the ladder, by touches, with the game's own server.</summary>
public class MatchTests
{
    static DataManager Data => DataManager.Instance;
    static GameManager Game => GameManager.Instance;
    static UserSaveData Save => Data.userData.userSaveData;

    /// <summary>What the player reads.</summary>
    static eBattleResult Banner =>
        DungeonInfoUI.Instance.Object.GetComponentsInChildren<Label>().Any(label => label.Text == Locale.Text("승리")) ? eBattleResult.Win : eBattleResult.Lose;

    /// <param name="tickets">More than come back by themselves.</param>
    static Headless Begin(int record, int tickets)
    {
        Headless play = Headless.NewGame(seed: 11);
        play.TouchToStart();
        play.PlayUntil(() => MessageBoxManager.Instance.IsShowMessageBox(eMessageBoxType.AttendanceReward), seconds: 5f);
        MessageBoxManager.Instance.CloseMessageBox(eMessageBoxResult.Close);
        MissionManager.Instance.PassAllMission();
        foreach (UserCharacterInfo hero in Data.userData.userCharacterData.GetCharacterList())
            hero.SetLevel(Math.Min(record, CommonDefinition.MAX_BASE_SILVER_LEVEL_UP));
        Data.userData.SetClearedStageLevel(record);
        Save.settingNickname = true;
        Data.UpdateAsset(PvPTicket, tickets - Data.GetAssetAmount(PvPTicket));
        return play;
    }

    static void Search(Headless play, ePvPType kind)
    {
        MainMenu.Instance.ShowMenu(eMainManu.PvP, reload: false);
        PvPUI.Instance.ShowTab(ePvPMenu.PvP);
        play.Step(0.5f);
        PvPItem row = PvPUI.Instance.Object.GetComponentsInChildren<PvPItem>().First(item => item.PvPType == kind);
        row.SearchButton.GetRequiredComponent<Button>().Click();
        play.StepUntil(() => Game.GetCurrentGameType() == eGameType.PvP && !Game.IsPause(), seconds: 5f);
    }

    /// <summary>One of the ten is given up, so that there is a defeat in any case.</summary>
    [Theory]
    [InlineData(30, ePvPType.BeginnerDaily)]
    [InlineData(500, ePvPType.BeginnerDaily)]
    [InlineData(5000, ePvPType.ExpertDaily)]
    public void Game_and_server_agree_on_ten_matches(int record, ePvPType daily)
    {
        const int matches = 10, tickets = 15;
        ePvPType[] kinds = [daily, ePvPType.Normal, ePvPType.Season];
        Headless play = Begin(record, tickets);
        List<(ePvPType, eBattleResult)> fought = [];
        for (int i = 0; i < matches; i++)
        {
            Search(play, kinds[i % 3]);
            if (i == 4)
                Game.GiveUp();
            play.StepUntil(DungeonInfoUI.Instance.IsShow, seconds: 300f);
            fought.Insert(0, (kinds[i % 3], Banner));
            play.StepUntil(() => Game.GetCurrentGameType() == eGameType.Stage, seconds: 8f);
        }
        play.Step(1f);
        Check(play);
        play.CloseWindow();
        using Headless again = play.StartAgain(hoursLater: 0f);
        again.TouchToStart();
        Check(again);

        void Check(Headless play)
        {
            int won = fought.Count(match => match.Item2 == eBattleResult.Win);
            string standing = Json.Write(Save.myPvPInfo);
            Assert.Equal((won, matches - won, tickets - matches),
                (Save.myPvPInfo.totalBattleWin, Save.myPvPInfo.totalBattleLose, Data.GetAssetAmount(PvPTicket)));
            Assert.Equal(won, Data.userData.archivementData.GetAccumulateCount(eArchivementID.NormalPvPWin));
            Assert.Equal(Json.Write(play.Request<MyPvPInfoClass>(eServerAPIType.GetRefreshMyPvPInfo)), standing);
            var log = play.Request<BattleLogDataClass>(eServerAPIType.BattleLogList, new RequestBattleLogClass { logType = eBattleLogType.Attack }.ToJson());
            Assert.Equal(fought, log.battleLogList!.Select(match => (match.pvpType, match.result)));
        }
    }

    /// <summary>The power fails in the middle of the fight or while the banner is shown, or the player closes the window there.</summary>
    [Theory]
    [InlineData("cut off", 0, 1, 0)]
    [InlineData("closed", 0, 1, 0)]
    [InlineData("won", 1, 0, 20_000)]
    public void A_match_counts_once_however_the_game_ends(string end, int won, int lost, int gold)
    {
        Headless play = Begin(record: 300, tickets: 5);
        long before = Data.GetAssetAmount(Gold);
        Search(play, ePvPType.Normal);
        play.Step(4f);
        if (end == "won")
            Game.FinishBattle(eBattleResult.Win);
        play.Step(0.5f);
        if (end == "closed")
            play.CloseWindow();
        using Headless again = play.StartAgain(hoursLater: 0f);
        again.TouchToStart();
        for (int i = 0; i < 2; i++)
        {
            var standing = again.Request<MyPvPInfoClass>(eServerAPIType.GetMyPvPInfo);
            Assert.Equal((won, lost), (standing.totalBattleWin, standing.totalBattleLose));
        }
        Assert.Equal((4, before + gold), (Data.GetAssetAmount(PvPTicket), Data.GetAssetAmount(Gold)));
    }

    [Fact]
    public void A_test_match_counts_for_nothing()
    {
        using Headless play = Begin(record: 300, tickets: 5);
        Data.SetOtherUserData(play.Request<SaveDataClass>(eServerAPIType.GetUserInfo, new RequestUserInfoClass { userNo = 20_001_500 }.ToJson()));
        long gold = Data.GetAssetAmount(Gold);
        Game.StartTestMatch();
        play.StepUntil(() => Game.GetCurrentGameType() == eGameType.TestMatch && !Game.IsPause(), seconds: 5f);
        Game.FinishBattle(eBattleResult.Win);
        play.StepUntil(() => Game.GetCurrentGameType() == eGameType.Stage, seconds: 8f);
        var standing = play.Request<MyPvPInfoClass>(eServerAPIType.GetMyPvPInfo);
        Assert.Equal((0, 0, 5, gold, 0), (standing.totalBattleWin, standing.totalBattleLose, Data.GetAssetAmount(PvPTicket), Data.GetAssetAmount(Gold),
            Data.userData.archivementData.GetAccumulateCount(eArchivementID.NormalPvPWin)));
    }
}
