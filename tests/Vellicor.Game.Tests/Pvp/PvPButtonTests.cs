using System.Text.RegularExpressions;
using static Vellicor.Protocol.eAssetType;
using static Vellicor.Protocol.ePvPType;

namespace Vellicor.Game.Tests;

/// <summary>The buttons of the battle menu and of its list of matches: what they do, and what they say when they can't do it.</summary>
public sealed class PvPButtonTests : IDisposable
{
    const string ClearStageFirst = "{0} 스테이지를 클리어해야 합니다.";
    const string CanTakePart = "PvP 참여가 가능합니다.";
    const string VictoryNotCounted = "승리를 서버에 기록하지 못했습니다.";
    const string TimeLeft = "남은 시간";

    readonly ShellPlay play = new();

    static UserData Player => DataManager.Instance.userData;
    static SceneObject Menu => PvPUI.Instance.Object;
    static SceneObject LevelsOfRaid => PvPUI.Instance.selectDungeonLevel.Object;
    static TabControl Tabs => Menu.GetComponentsInChildren<TabControl>().First();
    static IEnumerable<PvPRow> Leagues => Menu.GetComponentsInChildren<PvPRow>().Where(league => league.Object.IsActive);

    public void Dispose() => play.Dispose();

    [Theory]
    //          icon       window
    [InlineData("book",    eWindowType.BattleLog)]
    [InlineData("gift",    eWindowType.PvPReward)]
    [InlineData("ranking", eWindowType.Ranking)]
    [InlineData("hero",    eWindowType.PlayerProfile)]
    [InlineData("target",  eWindowType.Training)]
    public void Each_tool_of_the_battle_menu_opens_its_window(string icon, eWindowType window)
    {
        OpenMatches();

        Menu.Touch(icon);

        Assert.Equal(window, ShownWindow);
    }

    [Theory]
    //          icon       window
    [InlineData("book",    eWindowType.None)]    // the log of battles
    [InlineData("ranking", eWindowType.None)]
    [InlineData("gift",    eWindowType.PvPReward)]
    [InlineData("hero",    eWindowType.PlayerProfile)]
    [InlineData("target",  eWindowType.Training)]
    public void Without_a_connection_only_rankings_and_logs_cant_be_opened(string icon, eWindowType window)
    {
        OpenMatches();
        play.Server.Machine.IsOnline = false;

        Menu.Touch(icon);

        Assert.Equal(window, ShownWindow);
        Assert.Equal(window == eWindowType.None ? Locale.Text(Messages.CheckConnection) : "", ShownMessage);
    }

    [Theory]
    [InlineData(ePvPMenu.PvP)]
    [InlineData(ePvPMenu.Raid)]
    [InlineData(ePvPMenu.GuildBattle)]
    public void The_battle_menu_opens_with_the_tab_that_was_used_last(ePvPMenu tab)
    {
        JoinGuild();
        OpenMatches();
        PvPUI.Instance.ShowTab(tab);

        OpenTab(eMainMenu.Hero);
        OpenTab(eMainMenu.PvP);

        Assert.Equal((int)tab, Tabs.GetActiveIndex());
    }

    [Theory]
    //          tab                   hasUsualTools
    [InlineData(ePvPMenu.PvP,         true)]
    [InlineData(ePvPMenu.Raid,        true)]
    [InlineData(ePvPMenu.GuildBattle, false)]
    public void Guild_battles_have_tools_of_their_own_in_place_of_the_usual_ones(ePvPMenu tab, bool hasUsualTools)
    {
        JoinGuild();
        OpenMatches();

        PvPUI.Instance.ShowTab(tab);

        Assert.Equal(hasUsualTools, Menu.ShowsSprite("target"));
    }

    [Theory]
    [InlineData("back key")]
    [InlineData("touch on the tab")]
    public void The_levels_of_a_raid_cover_the_tabs_until_the_player_goes_back(string wayBack)
    {
        OpenMatches(highestStage: 1000);
        PvPUI.Instance.ShowTab(ePvPMenu.Raid);
        PvPUI.Instance.ShowSelectDungeonLevel(Player.dungeonData.GetRaidList()[0]);
        bool areTabsCovered = LevelsOfRaid.IsActive && !Tabs.Object.IsActive;

        if (wayBack == "back key")
            DeviceManager.Instance.HandleBackKey();
        else
            PvPUI.Instance.ShowTab(ePvPMenu.Raid);

        Assert.True(areTabsCovered);
        Assert.False(LevelsOfRaid.IsActive);
        Assert.True(Tabs.Object.IsActive);
        Assert.True(Menu.GetComponentsInChildren<RaidMenu>().Single().Object.IsActive);
        Assert.Equal(eMainMenu.PvP, MainMenu.Instance.GetCurrentMenu());    // The back key hasn't gone further,
        Assert.Equal(eWindowType.None, ShownWindow);                        // nor asked whether to end the game.
    }

    [Fact]
    public void During_the_mission_for_a_match_the_arrow_points_at_the_league_in_which_the_player_can_fight()
    {
        MissionProgress.StartMission(eMissionID.BeginnerPvP);

        OpenMatches();
        Wait(seconds: 0.1f);

        Assert.True(SelectArrow.Instance.IsPointingAt(FindLeague(BeginnerDaily).SearchButton));
    }

    [Theory]
    [InlineData("the list of raids")]
    [InlineData("the levels of a raid, which were closed")]
    public void During_the_mission_for_a_match_the_arrow_leads_from_other_tabs_to_the_matches(string place)
    {
        MissionProgress.StartMission(eMissionID.BeginnerPvP);
        OpenMatches();

        PvPUI.Instance.ShowTab(ePvPMenu.Raid);
        if (place != "the list of raids")
        {
            PvPUI.Instance.ShowSelectDungeonLevel(Player.dungeonData.GetRaidList()[0]);
            SelectArrow.Instance.Hide();
            DeviceManager.Instance.HandleBackKey();
        }
        Wait(seconds: 0.1f);

        Assert.True(SelectArrow.Instance.IsPointingAt(Tabs.GetTabObject((int)ePvPMenu.PvP)));
    }

    [Theory]
    [InlineData(ePvPMenu.Dungeon, DungeonTicket)]
    [InlineData(ePvPMenu.PvP, PvPTicket)]
    public void Each_tab_counts_the_tickets_that_its_battles_cost(ePvPMenu tab, eAssetType ticket)
    {
        OpenMatches();
        Own(ticket, 1);
        PvPUI.Instance.ShowTab(tab);
        string textAtFirst = FindTicketCounter().Read();

        Own(ticket, 2);    // A new one comes while the tab is open.
        play.RunBattle(seconds: 0.7f);

        Assert.Equal(Util.GetAssetSprite(ticket), FindTicketCounter().Icon.SpriteName);
        Assert.StartsWith("1/", textAtFirst);
        Assert.StartsWith("2/", FindTicketCounter().Read());
    }

    [Theory]
    [InlineData(ePvPMenu.Dungeon, DungeonTicket)]
    [InlineData(ePvPMenu.PvP, PvPTicket)]
    public void A_touch_on_the_counter_explains_the_tickets(ePvPMenu tab, eAssetType ticket)
    {
        OpenMatches();
        Own(ticket, 1);
        PvPUI.Instance.ShowTab(tab);

        Touch(FindTicketCounter());

        Assert.Contains(Util.GetAssetName(ticket), ToolTip.Instance.Read());
        Assert.Contains("1/", ToolTip.Instance.Read());
    }

    [Theory]
    //          tab               ticket         amount  canBuy
    [InlineData(ePvPMenu.Dungeon, DungeonTicket, 1,      true)]
    [InlineData(ePvPMenu.Dungeon, DungeonTicket, 9,      false)]    // none is missing
    [InlineData(ePvPMenu.PvP,     PvPTicket,     1,      false)]
    public void Only_missing_tickets_for_dungeons_can_be_bought(ePvPMenu tab, eAssetType ticket, int amount, bool canBuy)
    {
        OpenMatches();
        Own(ticket, amount);

        PvPUI.Instance.ShowTab(tab);

        Assert.Equal(canBuy, Menu.ShowsSprite("plus"));
    }

    /// <summary>The highest stage decides in which league the player can fight.</summary>
    [Theory]
    //          missing       window                             message
    [InlineData("stage",      eWindowType.None,                  ClearStageFirst)]
    [InlineData("connection", eWindowType.None,                  Messages.CheckConnection)]
    [InlineData("nickname",   eWindowType.SettingUserInfo,       CanTakePart)]    // after the player has chosen one
    [InlineData("ticket",     eWindowType.NotEnoughAssetConfirm, "")]
    public void A_search_for_an_opponent_that_cant_start_says_what_is_missing(string missing, eWindowType window, string message)
    {
        OpenMatches(highestStage: 999);
        Player.userSaveData.settingNickname = missing != "nickname";
        Own(PvPTicket, missing == "ticket" ? 0 : 1);
        play.Server.Machine.IsOnline = missing != "connection";

        Touch(FindLeague(missing == "stage" ? IntermediateDaily : Normal).SearchButton);
        eWindowType shownWindow = ShownWindow;
        WindowManager.Instance.CloseWindow(eWindowResult.Confirm);
        Wait(seconds: 0.2f);

        Assert.Equal(window, shownWindow);
        Assert.Equal(message.Length == 0 ? "" : Locale.Text(message, "1,000"), ShownMessage);
        Assert.False(LoadingManager.Instance.Object.ActiveSelf);
    }

    [Fact]
    public void Until_the_server_has_sent_the_seasons_the_leagues_dont_know_how_long_theirs_lasts()
    {
        OpenMatches();
        int leaguesWithoutTime = Leagues.Count(HasUnknownTime);

        SendSeasons();
        OpenMatches();

        Assert.Equal(Leagues.Count() - 1, leaguesWithoutTime);    // Normal matches have no seasons.
        Assert.DoesNotContain(Leagues, HasUnknownTime);

        static bool HasUnknownTime(PvPRow league) => league.Read().Contains(Phrase.NameAndValue(Locale.Text(TimeLeft), "-"));
    }

    [Fact]
    public void A_button_beside_the_leagues_requests_the_players_ranks_and_the_seasons()
    {
        OpenMatches();
        SendSeasons();
        int previousRequests = play.Server.CountRequests(eServerAPIType.GetPvPInfo);

        Touch(FindRefreshButton());
        play.Server.Answer(eServerAPIType.GetRefreshMyPvPInfo, new MyPvPInfoClass { ranking = [.. Enumerable.Repeat(12, 9)] });

        Assert.All(Leagues, league => Assert.Contains(Phrase.Rank(12), league.Read()));
        Assert.Equal(previousRequests + 1, play.Server.CountRequests(eServerAPIType.GetPvPInfo));
    }

    [Theory]
    [InlineData("answers")]
    [InlineData("doesn't answer")]
    public void The_players_ranks_can_be_requested_again_after_some_seconds_also_if_the_server_hasnt_answered(string server)
    {
        OpenMatches();

        Touch(FindRefreshButton());
        if (server == "answers")
            play.Server.Answer(eServerAPIType.GetRefreshMyPvPInfo, new MyPvPInfoClass());
        else
            play.Server.LoseAnswer(eServerAPIType.GetRefreshMyPvPInfo);
        string message = ShownMessage;
        Wait(seconds: 4f);
        bool isEnabledTooEarly = FindRefreshButton().IsEnabled;
        Wait(seconds: 2f);

        Assert.Equal(server == "answers" ? "" : Locale.Text(Messages.Error), message);
        Assert.False(isEnabledTooEarly);
        Assert.True(FindRefreshButton().IsEnabled);
    }

    [Fact]
    public void Without_a_connection_a_message_says_so_and_the_players_ranks_can_be_requested_again_at_once()
    {
        OpenMatches();
        play.Server.Machine.IsOnline = false;

        Touch(FindRefreshButton());

        Assert.Equal(Locale.Text(Messages.CheckConnection), ShownMessage);
        Assert.True(FindRefreshButton().IsEnabled);
    }

    /// <summary>While the player has all tickets that he can have, no new ones come.</summary>
    [Theory]
    //          missingTickets  marked leagues
    [InlineData(0,              new[] { BeginnerDaily })]
    [InlineData(1,              new ePvPType[0])]
    public void A_red_dot_leads_to_the_daily_league_while_the_player_has_all_tickets_for_matches(int missingTickets, ePvPType[] markedLeagues)
    {
        MissionManager.Instance.SkipAllMissions();
        Own(DungeonTicket, 0);
        Own(PvPTicket, Player.userSaveData.GetMaxTicketCount(PvPTicket) - missingTickets);

        OpenMatches();
        Wait(seconds: 1f);

        Assert.Equal(markedLeagues, Leagues.Where(league => league.SearchButton.ShowsMark()).Select(league => league.PvPType));
        Assert.Equal(markedLeagues.Length > 0, PvPUI.Instance.HasMark());
    }

    /// <summary>Each explanation names the reward or the duration, and the stages that decide who can take part.</summary>
    [Theory]
    //          league             numbers
    [InlineData(Normal,            "20,000")]                // gold
    [InlineData(Season,            "7")]                     // days
    [InlineData(BeginnerDaily,     "1,000 24")]              // stage, hours
    [InlineData(IntermediateDaily, "1,000 5,000 24")]        // first stage, last stage, hours
    [InlineData(ExpertDaily,       "5,000 20,000 24")]
    [InlineData(MasterDaily,       "20,000 100,000 24")]
    [InlineData(ProDaily,          "100,000 24")]
    public void Each_league_explains_its_rules(ePvPType league, string numbers)
    {
        OpenMatches();

        FindLeague(league).Touch("question");

        Assert.Equal(numbers, string.Join(' ', Regex.Matches(WindowText, @"\d[\d,]*")));
    }

    /// <summary>On the other days, the player can still show respect to him.</summary>
    [Theory]
    //          isHidingAllowed  hasShownRespect  isLeaderShown
    [InlineData(false,           true,            true)]
    [InlineData(true,            true,            false)]
    [InlineData(true,            false,           true)]
    public void An_option_hides_the_leader_of_the_season_after_the_days_respect(bool isHidingAllowed, bool hasShownRespect, bool isLeaderShown)
    {
        GameOption.SetOptionValue(eOptionType.SeasonBestUserDisplay, isHidingAllowed ? 1 : 0);
        Player.userSaveData.respectTime = hasShownRespect ? Util.Now() : "";

        SceneObject leader = OpenMatchesWithLeader();

        Assert.Equal(isLeaderShown, leader.IsActive);
    }

    [Fact]
    public void A_touch_on_the_leader_of_the_season_opens_his_profile()
    {
        SceneObject leader = OpenMatchesWithLeader();

        Touch(leader);

        Assert.Equal(eWindowType.PlayerProfile, ShownWindow);
    }

    /// <summary>The server may have counted the victory although its answer got lost.</summary>
    [Theory]
    //          report                             request for the new rank
    [InlineData(eServerAPIType.SendPvPWin,         eServerAPIType.GetMyPvPInfo)]
    [InlineData(eServerAPIType.SendGuildBattleWin, eServerAPIType.RequestGuildCurrentBattleInfo)]
    public void After_a_victory_the_game_asks_for_the_new_rank_even_if_the_server_hasnt_confirmed_it(eServerAPIType report, eServerAPIType rankRequest)
    {
        int previousRequests = play.Server.CountRequests(rankRequest);

        GameManager.Instance.OnResult(report, eServerResult.OK, "");
        Wait(seconds: 0.2f);
        string messageAfterConfirmation = ShownMessage;
        int requestsAfterConfirmation = play.Server.CountRequests(rankRequest);
        GameManager.Instance.OnResult(report, eServerResult.ERROR, "");
        Wait(seconds: 0.2f);

        Assert.Equal(previousRequests + 1, requestsAfterConfirmation);
        Assert.Equal(previousRequests + 2, play.Server.CountRequests(rankRequest));
        Assert.Empty(messageAfterConfirmation);
        Assert.Equal(Locale.Text(VictoryNotCounted), ShownMessage);
    }

    [Fact]
    public void The_name_beside_a_guild_battle_opens_the_opposing_guild()
    {
        const int opposingGuild = 9, emblem = 1;
        OpponentInfoUI.Instance.ShowGuild(opposingGuild, emblem, "IvyGate");

        Touch(OpponentInfoUI.Instance.Object.GetComponentsInChildren<KitButton>().Single());

        Assert.True(OpponentInfoUI.Instance.Object.ShowsSprite(Util.GetGuildIcon(emblem)));
        Assert.Equal(eWindowType.GuildDetailInfo, ShownWindow);
        ServerPlay.SentRequest request = play.Server.Requests.Last(request => request.IsFor(eServerAPIType.RequestGuildDetailInfo));
        Assert.Contains($"\"guildNo\":{opposingGuild}", request.Data);
    }

    static void OpenMatches(int highestStage = 30)
    {
        Player.SetClearedStageLevel(highestStage);
        OpenTab(eMainMenu.PvP);
        PvPUI.Instance.ShowTab(ePvPMenu.PvP);
    }

    /// <summary>Opens the list of leagues, above which the server shows the leader of the season.</summary>
    SceneObject OpenMatchesWithLeader()
    {
        MissionManager.Instance.SkipAllMissions();
        OpenMatches();
        play.Server.Answer(eServerAPIType.RequestSeasonBestUser, new SeasonBestUserClass { userNo = 5, nickname = "Mirael" });
        return Menu.GetComponentsInChildren<SeasonBestRow>().Single().Object;
    }

    /// <summary>Answers for the server that the seasons of all leagues end tomorrow.</summary>
    void SendSeasons() =>
        play.Server.Answer(eServerAPIType.GetPvPInfo, new PvPInfoClass { seasonFinishDate = [.. Enumerable.Repeat(Util.GetAddDayTime(1), 7)] });

    static void JoinGuild() => Player.userGuildData.UpdateGuildInfo(new UserGuildInfo { guildNo = 7 });

    static PvPRow FindLeague(ePvPType type) => Leagues.Single(league => league.PvPType == type);

    static TicketCounter FindTicketCounter() => Menu.GetComponentsInChildren<TicketCounter>().Single(counter => counter.Object.IsActive);

    static KitButton FindRefreshButton() => Leagues.First().FindButton("refresh");
}
