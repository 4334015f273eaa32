using static Vellicor.Protocol.eAssetType;

namespace Vellicor.Game.Tests;

/// <summary>Plays matches against other players, from the search for an opponent until the party is back on its stages. The game's own server counts them.</summary>
public class MatchTests
{
    static DataManager Data => DataManager.Instance;

    static GameManager Game => GameManager.Instance;

    static MyPvPInfoClass Standing => Data.userData.userSaveData.myPvPInfo;

    static long CountedVictories => Data.userData.achievementData.GetAccumulateCount(eAchievementID.NormalPvPWin);

    /// <summary>The player fights in three leagues in turn, and gives one match up, so that there is a defeat in any case.</summary>
    [Theory]
    [InlineData(30, ePvPType.BeginnerDaily)]
    [InlineData(500, ePvPType.BeginnerDaily)]
    [InlineData(5000, ePvPType.ExpertDaily)]
    public void Game_and_server_agree_on_the_results_of_ten_matches(int highestStage, ePvPType dailyLeague)
    {
        const int matchCount = 10;
        const int ticketCount = 15;    // more than come back by themselves
        const int abandonedMatch = 4;

        ePvPType[] leagues = [dailyLeague, ePvPType.Normal, ePvPType.Season];
        Headless play = StartGame(highestStage, ticketCount);

        // The newest match is the first, as in the server's log.
        List<(ePvPType League, eBattleResult Result)> matches = [];
        for (int i = 0; i < matchCount; i++)
        {
            ePvPType league = leagues[i % leagues.Length];
            StartMatch(play, league);
            if (i == abandonedMatch)
                Game.GiveUp();
            play.StepUntil(BattleResultBanner.Instance.IsShown, seconds: 300f);
            matches.Insert(0, (league, GetShownResult()));
            play.StepUntil(() => Game.GetCurrentGameType() == eGameType.Stage, seconds: 8f);
        }
        play.Step(1f);
        CheckResults(play);

        play.CloseWindow();
        using Headless nextRun = play.StartAgain(hoursLater: 0f);
        nextRun.TouchToStart();
        CheckResults(nextRun);

        void CheckResults(Headless play)
        {
            int victories = matches.Count(match => match.Result == eBattleResult.Win);
            string standing = Json.Write(Standing);
            Assert.Equal((victories, matchCount - victories), (Standing.totalBattleWin, Standing.totalBattleLose));
            Assert.Equal(ticketCount - matchCount, Data.GetAssetAmount(PvPTicket));
            Assert.Equal(victories, CountedVictories);
            Assert.Equal(Json.Write(play.Request<MyPvPInfoClass>(eServerAPIType.GetRefreshMyPvPInfo)), standing);

            string logRequest = new RequestBattleLogClass { logType = eBattleLogType.Attack }.ToJson();
            var log = play.Request<BattleLogDataClass>(eServerAPIType.BattleLogList, logRequest);
            Assert.Equal(matches, log.battleLogList!.Select(match => (match.pvpType, match.result)));
        }
    }

    /// <summary>The power fails during the match, the player closes the window during the match, or the power fails while the game shows the result.</summary>
    [Theory]
    [InlineData("killed", ePvPType.Normal, 0, 1, 0)]
    [InlineData("closed", ePvPType.Normal, 0, 1, 0)]
    [InlineData("won", ePvPType.Normal, 1, 0, 20_000)]
    [InlineData("lost", ePvPType.BeginnerDaily, 0, 1, 0)]
    public void A_match_counts_once_however_the_game_ends(string end, ePvPType league, int expectedVictories, int expectedDefeats, int expectedGold)
    {
        Headless play = StartGame(highestStage: 50, tickets: 5);
        // The game saves when the welcome gift comes. During the match, this could hide that the game doesn't save the match itself.
        play.StepUntil(() => Data.userData.mailData.mailList.Exists(mail => mail.title == "선물"), seconds: 30f);
        long previousGold = Data.GetAssetAmount(Gold);
        StartMatch(play, league);
        Assert.Equal(Locale.Text("PvP"), UIManager.Instance.StageLabel.Text);
        play.Step(4f);
        if (end is "won" or "lost")
        {
            MissionInfo mission = StartMissionOfBeginners();
            Game.FinishBattle(end == "won" ? eBattleResult.Win : eBattleResult.Lose);
            Assert.Equal(league == ePvPType.BeginnerDaily, mission.completed);
            play.Step(0.5f);
            Assert.False(Game.IsBattleModeRunning);
            Assert.Equal((expectedVictories, expectedDefeats), (Standing.totalBattleWin, Standing.totalBattleLose));
            int shownRewards = BattleResultBanner.Instance.Object.GetComponentsInChildren<RewardCell>().Count(reward => reward.Object.IsActive);
            Assert.Equal(expectedVictories, shownRewards);
        }
        else
            play.Step(0.5f);
        if (end == "closed")
            play.CloseWindow();

        using Headless nextRun = play.StartAgain(hoursLater: 0f);
        nextRun.TouchToStart();
        for (int i = 0; i < 2; i++)
        {
            var standing = nextRun.Request<MyPvPInfoClass>(eServerAPIType.GetMyPvPInfo);
            Assert.Equal((expectedVictories, expectedDefeats), (standing.totalBattleWin, standing.totalBattleLose));
        }
        Assert.Equal((4, previousGold + expectedGold), (Data.GetAssetAmount(PvPTicket), Data.GetAssetAmount(Gold)));
    }

    /// <summary>Starts the mission that asks for a match in the beginners' league, whatever its result.</summary>
    static MissionInfo StartMissionOfBeginners()
    {
        MissionInfo mission = Data.userData.missionData.missionList.Find(mission => mission.missionID == eMissionID.BeginnerPvP)!;
        (mission.completed, mission.getReward) = (false, false);
        MissionManager.Instance.UpdateCurrentMission();
        return mission;
    }

    [Fact]
    public void A_test_match_costs_no_ticket_pays_nothing_and_isnt_counted()
    {
        const int opponent = 20_001_500;

        using Headless play = StartGame(highestStage: 300, tickets: 5);
        Data.SetOtherUserData(play.Request<SaveDataClass>(eServerAPIType.GetUserInfo, new RequestUserInfoClass { userNo = opponent }.ToJson()));
        long previousGold = Data.GetAssetAmount(Gold);
        Game.StartPracticeMatch();
        play.StepUntil(() => Game.GetCurrentGameType() == eGameType.TestMatch && !Game.IsPause(), seconds: 5f);
        Game.FinishBattle(eBattleResult.Win);
        Assert.False(Game.IsBattleModeRunning);
        play.StepUntil(() => Game.GetCurrentGameType() == eGameType.Stage, seconds: 8f);

        var standing = play.Request<MyPvPInfoClass>(eServerAPIType.GetMyPvPInfo);
        Assert.Equal((0, 0), (standing.totalBattleWin, standing.totalBattleLose));
        Assert.Equal((5, previousGold), (Data.GetAssetAmount(PvPTicket), Data.GetAssetAmount(Gold)));
        Assert.Equal(0, CountedVictories);
    }

    /// <summary>Starts a new game with a player whose heroes are as strong as usual on their highest stage.</summary>
    static Headless StartGame(int highestStage, int tickets)
    {
        Headless play = Headless.NewGame(seed: 11);
        play.TouchToStart();
        play.PlayUntil(() => WindowManager.Instance.IsTopWindow(eWindowType.AttendanceReward), seconds: 5f);
        WindowManager.Instance.CloseWindow(eWindowResult.Close);
        MissionManager.Instance.SkipAllMissions();
        foreach (Hero hero in Data.userData.heroData.GetHeroList())
            hero.SetLevel(Math.Min(highestStage, CommonDefinition.MAX_BASE_SILVER_LEVEL_UP));
        Data.userData.SetClearedStageLevel(highestStage);
        Data.userData.userSaveData.settingNickname = true;
        Data.UpdateAsset(PvPTicket, tickets - Data.GetAssetAmount(PvPTicket));
        return play;
    }

    static void StartMatch(Headless play, ePvPType league)
    {
        OpenTab(eMainMenu.PvP);
        PvPUI.Instance.ShowTab(ePvPMenu.PvP);
        play.Step(0.5f);
        PvPRow row = PvPUI.Instance.Object.GetComponentsInChildren<PvPRow>().First(pvpRow => pvpRow.PvPType == league);
        row.SearchButton.GetRequiredComponent<Button>().Click();
        play.StepUntil(() => Game.GetCurrentGameType() == eGameType.PvP && !Game.IsPause(), seconds: 5f);
    }

    /// <summary>Reads the result from the banner that the player sees after a match.</summary>
    static eBattleResult GetShownResult()
    {
        IEnumerable<Label> bannerTexts = BattleResultBanner.Instance.Object.GetComponentsInChildren<Label>();
        return bannerTexts.Any(label => label.Text == Locale.Text(Messages.Victory)) ? eBattleResult.Win : eBattleResult.Lose;
    }
}
