using static Vellicor.Protocol.eAssetType;

namespace Vellicor.Game.Tests;

/// <summary>Matches against other players, from the search for an opponent until the party is back on its stages. The game's own server counts them.</summary>
public sealed class MatchTests : IDisposable
{
    const int Stranger = 20_001_500;

    Headless play = Headless.NewGame(seed: 11);

    static GameManager Game => GameManager.Instance;
    static UserData Player => DataManager.Instance.userData;

    /// <summary>The player's victories and defeats, as the game knows them.</summary>
    static MyPvPInfoClass Record => Player.userSaveData.myPvPInfo;

    static long VictoriesForAchievement => Player.achievementData.GetAccumulateCount(eAchievementID.NormalPvPWin);

    public void Dispose() => play.Dispose();

    /// <summary>In each of three leagues, the player wins a match and loses one. He gives another match up, and fights the last one to its end.</summary>
    [Theory]
    //          highest stage  daily league
    [InlineData(30,            ePvPType.BeginnerDaily)]
    [InlineData(5000,          ePvPType.ExpertDaily)]
    public void Game_and_server_agree_on_the_results_of_eight_matches_also_after_a_restart(int highestStage, ePvPType dailyLeague)
    {
        StartGame(highestStage, tickets: 8 + 5);

        var matches = PlayEightMatches([dailyLeague, ePvPType.Normal, ePvPType.Season]);
        Wait(seconds: 1f);
        AssertGameAndServerHaveCounted(matches, ticketsLeft: 5);
        play.CloseWindow();
        play = DungeonScenes.StartAgainAtOnce(play);

        AssertGameAndServerHaveCounted(matches, ticketsLeft: 5);
    }

    /// <summary>With "killed", the power fails during the match. With "closed", the player closes the window then.</summary>
    [Theory]
    //          end       victories  defeats  gold
    [InlineData("killed", 0,         1,       0)]
    [InlineData("closed", 0,         1,       0)]
    [InlineData("won",    1,         0,       20_000)]
    [InlineData("lost",   0,         1,       0)]
    public void However_a_match_ends_it_costs_a_ticket_and_counts_once_when_the_player_comes_back(string end, int victories, int defeats, int gold)
    {
        StartGame(highestStage: 50, tickets: 5);
        WaitForWelcomeGift();
        long previousGold = CountOwned(Gold);
        StartMatch(ePvPType.Normal);
        Wait(seconds: 4f);

        EndMatch(end);
        play = DungeonScenes.StartAgainAtOnce(play);
        play.Request<MyPvPInfoClass>(eServerAPIType.GetMyPvPInfo);    // The server counts a match without an end as lost, and must not do so again.

        var recordOfServer = play.Request<MyPvPInfoClass>(eServerAPIType.GetMyPvPInfo);
        Assert.Equal(victories, recordOfServer.totalBattleWin);
        Assert.Equal(defeats, recordOfServer.totalBattleLose);
        Assert.Equal(5 - 1, CountOwned(PvPTicket));
        Assert.Equal(previousGold + gold, CountOwned(Gold));
    }

    [Theory]
    //          result              rewards
    [InlineData(eBattleResult.Win,  1)]
    [InlineData(eBattleResult.Lose, 0)]
    public void After_a_match_the_player_sees_his_reward_and_the_match_is_counted_at_once(eBattleResult result, int rewards)
    {
        StartGame(highestStage: 50, tickets: 5);
        StartMatch(ePvPType.Normal);
        Wait(seconds: 4f);

        Game.FinishBattle(result);
        Wait(seconds: 1f);

        Assert.Equal(rewards, DungeonScenes.BattleResult.GetComponentsInChildren<RewardCell>().Count(reward => reward.Object.IsActive));
        Assert.Equal(result == eBattleResult.Win ? 1 : 0, Record.totalBattleWin);
        Assert.Equal(result == eBattleResult.Lose ? 1 : 0, Record.totalBattleLose);
        Assert.False(Game.IsBattleModeRunning);
    }

    [Theory]
    //          league                  isDone
    [InlineData(ePvPType.BeginnerDaily, true)]
    [InlineData(ePvPType.Normal,        false)]
    public void The_mission_for_a_match_in_the_beginners_league_is_done_even_after_a_defeat_but_not_in_another_league(ePvPType league, bool isDone)
    {
        StartGame(highestStage: 50, tickets: 5);
        StartMatch(league);
        MissionInfo mission = RepeatMission(eMissionID.BeginnerPvP);

        Game.FinishBattle(eBattleResult.Lose);

        Assert.Equal(isDone, mission.completed);
    }

    [Fact]
    public void During_a_match_the_top_of_the_screen_says_so()
    {
        StartGame(highestStage: 50, tickets: 5);

        StartMatch(ePvPType.Normal);

        Assert.Equal(Locale.Text("PvP"), UIManager.Instance.StageLabel.Text);
    }

    [Fact]
    public void A_test_match_costs_no_ticket_pays_nothing_and_isnt_counted()
    {
        StartGame(highestStage: 300, tickets: 5);
        long previousGold = CountOwned(Gold);

        StartTestMatch(Stranger);
        Game.FinishBattle(eBattleResult.Win);
        DungeonScenes.WaitForStageLadder(seconds: 8f);

        var recordOfServer = play.Request<MyPvPInfoClass>(eServerAPIType.GetMyPvPInfo);
        Assert.Equal(0, recordOfServer.totalBattleWin);
        Assert.Equal(0, recordOfServer.totalBattleLose);
        Assert.Equal(0, VictoriesForAchievement);
        Assert.Equal(5, CountOwned(PvPTicket));
        Assert.Equal(previousGold, CountOwned(Gold));
    }

    /// <summary>Starts the game for a player whose heroes are as strong as usual on their highest stage.</summary>
    void StartGame(int highestStage, int tickets)
    {
        play.TouchToStart();
        play.PlayUntil(() => ShownWindow == eWindowType.AttendanceReward, seconds: 5f);
        CloseWindows();
        MissionManager.Instance.SkipAllMissions();
        foreach (Hero hero in Player.heroData.GetHeroList())
            hero.SetLevel(Math.Min(highestStage, CommonDefinition.MAX_BASE_SILVER_LEVEL_UP));
        Player.SetClearedStageLevel(highestStage);
        Player.userSaveData.settingNickname = true;
        Own(PvPTicket, tickets);
    }

    /// <summary>The game saves when the gift comes. During a match, this could hide that the game doesn't save the match itself.</summary>
    static void WaitForWelcomeGift() => WaitUntil(() => Player.mailData.mailList.Exists(mail => mail.title == "선물"), seconds: 30f);

    static void StartMatch(ePvPType league)
    {
        OpenTab(eMainMenu.PvP);
        PvPUI.Instance.ShowTab(ePvPMenu.PvP);
        Wait(seconds: 0.5f);
        PvPRow row = PvPUI.Instance.Object.GetComponentsInChildren<PvPRow>().Single(row => row.Object.IsActive && row.PvPType == league);
        Touch(row.SearchButton);
        WaitUntil(() => Game.GetCurrentGameType() == eGameType.PvP && !Game.IsPause(), seconds: 5f);
    }

    void StartTestMatch(int opponent)
    {
        string request = new RequestUserInfoClass { userNo = opponent }.ToJson();
        DataManager.Instance.SetOtherUserData(play.Request<SaveDataClass>(eServerAPIType.GetUserInfo, request));
        Game.StartPracticeMatch();
        WaitUntil(() => Game.GetCurrentGameType() == eGameType.TestMatch && !Game.IsPause(), seconds: 5f);
    }

    void EndMatch(string end)
    {
        if (end is "won" or "lost")
            Game.FinishBattle(end == "won" ? eBattleResult.Win : eBattleResult.Lose);
        Wait(seconds: 0.5f);
        if (end == "closed")
            play.CloseWindow();
    }

    /// <returns>League and result of each match, as the player has seen it.</returns>
    static List<(ePvPType League, eBattleResult Result)> PlayEightMatches(ePvPType[] leagues)
    {
        List<(ePvPType, eBattleResult)> matches = [];
        foreach (ePvPType league in leagues)
        {
            PlayMatch(league, () => Defeat(UnitManager.Instance.GetEnemyList()));
            PlayMatch(league, () => Defeat(UnitManager.Instance.GetAllyList()));
        }
        PlayMatch(ePvPType.Normal, Game.GiveUp);
        PlayMatch(ePvPType.Normal, () => { });    // The teams fight until one of them has fallen.
        return matches;

        void PlayMatch(ePvPType league, Action decide)
        {
            StartMatch(league);
            decide();
            DungeonScenes.WaitForResult(seconds: 300f);
            bool isWon = DungeonScenes.BattleResult.GetVisibleTexts().Contains(Locale.Text(Messages.Victory));
            matches.Add((league, isWon ? eBattleResult.Win : eBattleResult.Lose));
            WaitUntil(() => DungeonScenes.IsOnStageLadder, seconds: 8f);
        }
    }

    static void Defeat(IEnumerable<Unit> team) => team.ToList().ForEach(unit => unit.DieAtOnce());

    /// <summary>Compares what the player has seen with what the game and the server have counted.</summary>
    void AssertGameAndServerHaveCounted(List<(ePvPType League, eBattleResult Result)> matches, int ticketsLeft)
    {
        Assert.Equal(ticketsLeft, CountOwned(PvPTicket));
        int victories = matches.Count(match => match.Result == eBattleResult.Win);
        Assert.Equal(victories, Record.totalBattleWin);
        Assert.Equal(matches.Count - victories, Record.totalBattleLose);
        Assert.Equal(victories, VictoriesForAchievement);

        string recordOfGame = Json.Write(Record);
        Assert.Equal(Json.Write(play.Request<MyPvPInfoClass>(eServerAPIType.GetRefreshMyPvPInfo)), recordOfGame);

        string request = new RequestBattleLogClass { logType = eBattleLogType.Attack }.ToJson();
        var log = play.Request<BattleLogDataClass>(eServerAPIType.BattleLogList, request);
        Assert.Equal(matches, log.battleLogList!.Reverse().Select(match => (match.pvpType, match.result)));    // The log begins with the newest one.
    }

    /// <summary>Lets a player who has done all missions do one of them again.</summary>
    static MissionInfo RepeatMission(eMissionID missionID)
    {
        MissionInfo mission = Player.missionData.missionList.Single(mission => mission.missionID == missionID);
        mission.completed = false;
        mission.getReward = false;
        MissionManager.Instance.UpdateCurrentMission();
        return mission;
    }
}
