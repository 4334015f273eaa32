using static Vellicor.Protocol.eAssetType;
using static Vellicor.Protocol.ePvPType;

namespace Vellicor.Game.Tests;

/// <summary>Tests what the buttons of the battle menu and of its list of matches do, and what they say when they can't do it.</summary>
public sealed class PvPButtonTests : IDisposable
{
    readonly ShellPlay play = new();

    static DataManager Data => DataManager.Instance;

    static SceneObject Menu => PvPUI.Instance.Object;

    static IEnumerable<PvPRow> Leagues => Menu.GetComponentsInChildren<PvPRow>().Where(league => league.Object.IsActive);

    /// <summary>The window over all others, or None.</summary>
    static eWindowType OpenWindow => ShownWindow;

    public void Dispose() => play.Dispose();

    /// <summary>Rankings and logs come from the server. Everything else is also there without a connection.</summary>
    [Fact]
    public void Each_tool_of_the_battle_menu_opens_its_window()
    {
        (string Icon, eWindowType Window, bool NeedsServer)[] tools =
        [
            ("book",    eWindowType.BattleLog,     true),
            ("gift",    eWindowType.PvPReward,     false),
            ("ranking", eWindowType.Ranking,       true),
            ("hero",    eWindowType.PlayerProfile, false),
            ("target",  eWindowType.Training,      false),
        ];
        OpenMatches(highestStage: 30);
        foreach (bool isOnline in (ReadOnlySpan<bool>)[true, false])
        {
            play.Server.Machine.IsOnline = isOnline;
            foreach (var (icon, window, needsServer) in tools)
            {
                play.Touch(Captions.FindIconButton(Menu, icon).Object);
                bool opensWindow = isOnline || !needsServer;
                Assert.Equal(opensWindow ? window : eWindowType.None, OpenWindow);
                CloseWindows();
            }
        }
        Assert.Equal(Toast.GetMessage(eToastMessage.NeedToConnect), ShownMessage);
    }

    /// <summary>The levels of a raid cover the tabs until the back key closes them. Guild battles have tools of their own.</summary>
    [Fact]
    public void The_battle_menu_opens_with_the_tab_that_was_used_last()
    {
        OpenMatches(highestStage: 1000);
        PvPUI.Instance.ShowTab(ePvPMenu.Raid);
        ShowLevelsOfRaid();
        DeviceManager.Instance.HandleBackKey();
        CheckTabsAreShown();
        Assert.Equal((eMainMenu.PvP, eWindowType.None), (MainMenu.Instance.GetCurrentMenu(), OpenWindow));
        ShowLevelsOfRaid();
        PvPUI.Instance.ShowTab(ePvPMenu.Raid);
        CheckTabsAreShown();

        Data.userData.userGuildData.UpdateGuildInfo(new UserGuildInfo { guildNo = 7 });
        foreach (ePvPMenu tab in (ReadOnlySpan<ePvPMenu>)[ePvPMenu.Raid, ePvPMenu.GuildBattle, ePvPMenu.PvP])
        {
            PvPUI.Instance.ShowTab(tab);
            OpenTab(eMainMenu.Hero);
            OpenTab(eMainMenu.PvP);
            Assert.Equal(((int)tab, tab != ePvPMenu.GuildBattle), (Menu.GetComponentsInChildren<TabControl>().First().GetActiveIndex(), AreToolsShown()));
        }

        static void ShowLevelsOfRaid()
        {
            PvPUI.Instance.ShowSelectDungeonLevel(Data.userData.dungeonData.GetRaidList()[0]);
            Assert.Equal((true, false, false), (PvPUI.Instance.selectDungeonLevel.Object.IsActive, AreToolsShown(), AreRaidsShown()));
        }

        static void CheckTabsAreShown() =>
            Assert.Equal((false, true, true), (PvPUI.Instance.selectDungeonLevel.Object.IsActive, AreToolsShown(), AreRaidsShown()));

        static bool AreToolsShown() => Menu.GetComponentsInChildren<KitButton>().Any(button => button.Object.IsActive && button.Icon?.SpriteName == "target");

        static bool AreRaidsShown() => Menu.GetComponentsInChildren<RaidMenu>().Single().Object.IsActive;
    }

    /// <summary>The arrow of the mission that asks for a match points at the match, or from another tab at that of the matches.</summary>
    [Fact]
    public void The_arrow_of_a_mission_leads_to_the_match()
    {
        MissionProgress.StartMission(eMissionID.BeginnerPvP);
        OpenMatches(highestStage: 30);
        play.Step(0.1f);
        Assert.True(SelectArrow.Instance.IsPointingAt(Leagues.Single(league => league.PvPType == BeginnerDaily).SearchButton));

        SceneObject tabOfMatches = Menu.GetComponentsInChildren<TabControl>().First().GetTabObject((int)ePvPMenu.PvP);
        PvPUI.Instance.ShowTab(ePvPMenu.Raid);
        play.Step(0.1f);
        Assert.True(SelectArrow.Instance.IsPointingAt(tabOfMatches));
        PvPUI.Instance.ShowSelectDungeonLevel(Data.userData.dungeonData.GetRaidList()[0]);
        SelectArrow.Instance.Hide();
        DeviceManager.Instance.HandleBackKey();
        play.Step(0.1f);
        Assert.True(SelectArrow.Instance.IsPointingAt(tabOfMatches));
    }

    /// <summary>The player can only buy dungeon tickets, and only those that are missing.</summary>
    [Theory]
    [InlineData(ePvPMenu.Dungeon, DungeonTicket, 1, true)]
    [InlineData(ePvPMenu.Dungeon, DungeonTicket, 9, false)]
    [InlineData(ePvPMenu.PvP, PvPTicket, 1, false)]
    public void The_tickets_of_a_tab_are_those_that_its_battles_cost(ePvPMenu tab, eAssetType ticket, int amount, bool canBuyTickets)
    {
        OpenMatches(highestStage: 30);
        play.GiveAsset(ticket, amount - Data.GetAssetAmount(ticket));
        PvPUI.Instance.ShowTab(tab);
        TicketCounter counter = Menu.GetComponentsInChildren<TicketCounter>().Single(counter => counter.Object.IsActive);
        Assert.Equal(Util.GetAssetSprite(ticket), counter.Icon.SpriteName);
        Assert.StartsWith($"{amount}/", counter.Object.GetComponentsInChildren<Label>().First().Text);
        Assert.Equal(canBuyTickets, Menu.GetComponentsInChildren<KitButton>().Any(button => button.Object.IsActive && button.Icon?.SpriteName == "plus"));

        play.Touch(counter.Object);
        string tooltip = string.Concat(ToolTip.Instance.Object.GetComponentsInChildren<Label>().Select(label => label.Text));
        Assert.Contains(Util.GetAssetName(ticket), tooltip, StringComparison.Ordinal);
        Assert.Contains($"{amount}/", tooltip, StringComparison.Ordinal);

        // A new ticket comes while the tab is open.
        play.GiveAsset(ticket, 1);
        play.RunBattle(0.7f);
        Assert.StartsWith($"{amount + 1}/", counter.Object.GetComponentsInChildren<Label>().First().Text);
    }

    /// <param name="missing">What the player lacks for a match.</param>
    /// <param name="window">The window that opens instead of a search.</param>
    /// <param name="toast">The Korean text of the toast that appears instead, or after the window was closed.</param>
    [Theory]
    [InlineData("stage", eWindowType.None, "{0} 스테이지를 클리어해야 합니다.")]
    [InlineData("connection", eWindowType.None, Messages.CheckConnection)]
    [InlineData("nickname", eWindowType.SettingUserInfo, "PvP 참여가 가능합니다.")]
    [InlineData("ticket", eWindowType.NotEnoughAssetConfirm, null)]
    public void A_search_that_cant_start_says_what_is_missing(string missing, eWindowType window, string? toast)
    {
        OpenMatches(highestStage: 999);
        play.Server.Machine.IsOnline = missing != "connection";
        Data.userData.userSaveData.settingNickname = missing != "nickname";
        play.GiveAsset(PvPTicket, (missing == "ticket" ? 0 : 1) - Data.GetAssetAmount(PvPTicket));
        PvPRow league = Leagues.Single(league => league.PvPType == (missing == "stage" ? IntermediateDaily : Normal));
        league.SearchButton.GetRequiredComponent<Button>().Click();
        play.Step(0.2f);
        Assert.Equal(window, OpenWindow);
        ShellPlay.Windows.CloseWindow(eWindowResult.Confirm);
        play.Step(0.2f);
        if (toast is not null)
            Assert.Equal(Locale.Text(toast, "1,000"), ShownMessage);
        Assert.False(LoadingManager.Instance.Object.ActiveSelf);
    }

    /// <summary>The first touch comes without a connection. After the last one, the server doesn't answer.</summary>
    [Fact]
    public void Ranks_can_be_refreshed_again_some_seconds_after_an_answer()
    {
        const int rank = 12;
        OpenMatches(highestStage: 30);
        string unknownTime = Phrase.NameAndValue(Locale.Text("남은 시간"), "-");
        Assert.Equal(Leagues.Count() - 1, Leagues.Count(HasUnknownTime));    // normal matches have no seasons
        string[] seasonEnds = [.. Enumerable.Repeat(Util.GetAddDayTime(1), 7)];
        play.Server.Answer(eServerAPIType.GetPvPInfo, Json.Write(new PvPInfoClass { seasonFinishDate = seasonEnds }).ToZip());
        OpenMatches(highestStage: 30);
        Assert.DoesNotContain(Leagues, HasUnknownTime);
        int seasonRequests = play.Server.CountRequests(eServerAPIType.GetPvPInfo);
        KitButton refreshButton = Captions.FindIconButton(Leagues.First().Object, "refresh");
        play.Server.Machine.IsOnline = false;
        play.Touch(refreshButton.Object);
        Assert.Equal((Toast.GetMessage(eToastMessage.NeedToConnect), true), (ShownMessage, refreshButton.IsEnabled));

        play.Server.Machine.IsOnline = true;
        play.Touch(refreshButton.Object);
        Assert.Equal((seasonRequests + 1, false), (play.Server.CountRequests(eServerAPIType.GetPvPInfo), refreshButton.IsEnabled));
        play.Server.Answer(eServerAPIType.GetRefreshMyPvPInfo, Json.Write(new MyPvPInfoClass { ranking = [.. Enumerable.Repeat(rank, 9)] }).ToZip());
        Assert.All(Leagues, league => Assert.Contains(
            league.Object.GetComponentsInChildren<Label>(), label => label.Text.Contains(Phrase.Rank(rank), StringComparison.Ordinal)));
        play.Step(4f);
        Assert.False(refreshButton.IsEnabled);
        play.Step(2f);
        Assert.True(refreshButton.IsEnabled);

        play.Touch(refreshButton.Object);
        play.Server.Answer(eServerAPIType.GetRefreshMyPvPInfo, "", error: "gone");
        Assert.Equal(Toast.GetMessage(eToastMessage.OccurError), ShownMessage);
        play.Step(6f);
        Assert.True(refreshButton.IsEnabled);

        bool HasUnknownTime(PvPRow league) =>
            league.Object.GetComponentsInChildren<Label>().Any(label => label.Text.EndsWith(unknownTime, StringComparison.Ordinal));
    }

    /// <summary>While the player has all tickets that he can have, no new ones come. So a red dot leads to the daily league in which he can fight.</summary>
    [Theory]
    [InlineData(true, new[] { BeginnerDaily })]
    [InlineData(false, new ePvPType[0])]
    public void A_mark_reminds_the_player_to_use_a_ticket(bool hasAllTickets, ePvPType[] markedLeagues)
    {
        MissionManager.Instance.SkipAllMissions();
        int maxTickets = Data.userData.userSaveData.GetMaxTicketCount(PvPTicket);
        play.GiveAsset(DungeonTicket, -Data.GetAssetAmount(DungeonTicket));
        play.GiveAsset(PvPTicket, maxTickets - (hasAllTickets ? 0 : 1) - Data.GetAssetAmount(PvPTicket));
        OpenMatches(highestStage: 30);
        play.Step(1f);
        Assert.Equal(hasAllTickets, PvPUI.Instance.HasMark());
        Assert.Equal(markedLeagues, Leagues.Where(league => league.SearchButton.ShowsMark()).Select(league => league.PvPType));
    }

    /// <summary>The explanation of each league names its reward or its duration, and the stages that decide who can take part.</summary>
    [Fact]
    public void Each_league_explains_its_rules()
    {
        (ePvPType League, string[] Numbers)[] rules =
        [
            (Normal,            ["20,000"]),
            (Season,            ["7"]),
            (BeginnerDaily,     ["1,000", "24"]),
            (IntermediateDaily, ["1,000", "5,000", "24"]),
            (ExpertDaily,       ["5,000", "20,000", "24"]),
            (MasterDaily,       ["20,000", "100,000", "24"]),
            (ProDaily,          ["100,000", "24"]),
        ];
        OpenMatches(highestStage: 30);
        foreach (var (league, numbers) in rules)
        {
            Captions.FindIconButton(Leagues.Single(row => row.PvPType == league).Object, "question").Button.Click();
            string text = string.Concat(Window.GetComponentsInChildren<Label>().Select(label => label.Text));
            Assert.Equal(numbers, System.Text.RegularExpressions.Regex.Matches(text, @"\d[\d,]*").Select(number => number.Value));
            CloseWindows();
        }
    }

    /// <summary>An option hides the leader of the season while the player can't show respect. On all other days, a touch opens the leader's profile.</summary>
    [Theory]
    //          option  hasShownRespect  isLeaderShown
    [InlineData(0,      true,            true)]
    [InlineData(1,      true,            false)]
    [InlineData(1,      false,           true)]
    public void The_leader_of_the_season_can_be_hidden_after_the_days_respect(int option, bool hasShownRespect, bool isLeaderShown)
    {
        MissionManager.Instance.SkipAllMissions();
        GameOption.SetOptionValue(eOptionType.SeasonBestUserDisplay, option);
        Data.userData.userSaveData.respectTime = hasShownRespect ? Util.Now() : "";
        OpenMatches(highestStage: 30);
        play.Server.Answer(eServerAPIType.RequestSeasonBestUser, Json.Write(new SeasonBestUserClass { userNo = 5, nickname = "Mirael" }).ToZip());
        SceneObject leader = Menu.GetComponentsInChildren<SeasonBestRow>().Single().Object;
        Assert.Equal(isLeaderShown, leader.IsActive);
        if (!isLeaderShown)
            return;
        play.Touch(leader);
        Assert.Equal(eWindowType.PlayerProfile, OpenWindow);

        Data.userData.userSaveData.respectTime = Util.Now();
        PvPUI.Instance.ShowTab(ePvPMenu.PvP);
        Assert.Equal(option == 0, leader.IsActive);
    }

    /// <summary>The game asks for the new rank in any case, because the server may have counted the victory although its answer got lost.</summary>
    [Theory]
    [InlineData(eServerAPIType.SendPvPWin, eServerAPIType.GetMyPvPInfo)]
    [InlineData(eServerAPIType.SendGuildBattleWin, eServerAPIType.RequestGuildCurrentBattleInfo)]
    public void After_a_reported_victory_the_new_rank_is_requested(eServerAPIType report, eServerAPIType rankRequest)
    {
        foreach (eServerResult result in (ReadOnlySpan<eServerResult>)[eServerResult.OK, eServerResult.ERROR])
        {
            int requestCount = play.Server.CountRequests(rankRequest);
            GameManager.Instance.OnResult(report, result, "");
            play.Step(0.2f);
            Assert.Equal(requestCount + 1, play.Server.CountRequests(rankRequest));
            Assert.Equal(result != eServerResult.OK, ShownMessage == Locale.Text("승리를 서버에 기록하지 못했습니다."));
        }
    }

    [Fact]
    public void The_name_beside_a_guild_battle_opens_the_opposing_guild()
    {
        const int guildNo = 9;
        const int guildMark = 1;
        OpponentInfoUI.Instance.ShowGuild(guildNo, guildMark, "IvyGate");
        Assert.Contains(OpponentInfoUI.Instance.Object.GetComponentsInChildren<Sprite>(), sprite => sprite.SpriteName == Util.GetGuildIcon(guildMark));
        play.Touch(OpponentInfoUI.Instance.Object.GetComponentsInChildren<KitButton>().Single().Object);
        Assert.Equal(eWindowType.GuildDetailInfo, OpenWindow);
        ServerPlay.SentRequest request = play.Server.Requests.Last(request => request.IsFor(eServerAPIType.RequestGuildDetailInfo));
        Assert.Contains($"\"guildNo\":{guildNo}", request.Data);
    }

    static void OpenMatches(int highestStage)
    {
        Data.userData.SetClearedStageLevel(highestStage);
        OpenTab(eMainMenu.PvP);
        PvPUI.Instance.ShowTab(ePvPMenu.PvP);
    }
}
