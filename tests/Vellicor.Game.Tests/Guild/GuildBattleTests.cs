using static Vellicor.Protocol.eGuildBattleType;

namespace Vellicor.Game.Tests;

/// <summary>What the game makes of the server's answers about guild battles.</summary>
public sealed class GuildBattleTests : IDisposable
{
    readonly ShellPlay play = new();

    static UserGuildData Guild => DataManager.Instance.userData.userGuildData;
    static GuildBattleInfo Seasons => DataManager.Instance.commonData.guildBattleInfo;
    static bool IsLoadingShown => LoadingManager.Instance.Object.ActiveSelf;
    static bool IsErrorShown => Toast.Instance.Object.GetComponentsInChildren<Label>().Any(label => label.Text == Locale.Text(Messages.Error));

    public void Dispose() => play.Dispose();

    /// <param name="acceptedSteps">How many steps of the search succeed before the server refuses the next one.</param>
    [Theory]
    [InlineData(0, "길드 배틀 티켓이 없습니다.")]
    [InlineData(1, "점수가 너무 높거나 낮아 상대 길드를 찾을 수 없습니다.")]
    [InlineData(2, "길드 배틀 티켓이 없습니다.")]
    public void A_refused_search_says_why_and_costs_no_ticket(int acceptedSteps, string reason)
    {
        SearchGuildBattleProgress window = StartSearch(tickets: 3);
        Assert.Contains(window.Object.GetComponentsInChildren<Label>(), label => label.Text.StartsWith("대전할 길드를 검색 중", StringComparison.Ordinal));
        (eServerAPIType Mode, object Answer)[] steps =
        [
            (eServerAPIType.CheckDoGuildBattle, "OK"),
            (eServerAPIType.SearchGuildBattle, new SearchGuildBattleResultClass()),
            (eServerAPIType.ConsumeGuildBattleTicket, "OK"),
        ];
        foreach (var (mode, answer) in steps.Take(acceptedSteps))
            window.OnResult(mode, eServerResult.OK, answer);

        KitButton confirmButton = Captions.FindButton(window.Object, Captions.OK);
        Assert.False(confirmButton.Object.IsActive);

        // During the search, neither the back key nor a touch on other players' news closes the window.
        ShellPlay.Windows.CloseWindow();
        Toast.Instance.OnClick_News();
        Assert.True(ShellPlay.Windows.IsTopWindow(eWindowType.SearchGuildBattleProgress));

        int requestCount = play.Server.CountRequests(eServerAPIType.RequestGuildInfo);
        window.OnResult(steps[acceptedSteps].Mode, eServerResult.ERROR, new Refused(""));
        Assert.Equal(requestCount + 1, play.Server.CountRequests(eServerAPIType.RequestGuildInfo));    // the guild may have expelled the player
        Assert.Contains(Locale.Text(reason), window.Object.GetVisibleTexts());
        Assert.True(confirmButton.Object.IsActive);
        Assert.Equal(3, Guild.guildInfo.battleTicketCount);
        Assert.Equal(eGameType.Stage, GameManager.Instance.GetCurrentGameType());
        ShellPlay.Windows.CloseWindow();
        Assert.False(ShellPlay.Windows.IsAnyWindowOpen());
    }

    /// <param name="ticketsInNews">The tickets in news of the guild that arrive just before the server confirms that it has taken one.</param>
    [Theory]
    [InlineData(3)]
    [InlineData(2)]
    public void A_battle_costs_one_ticket_even_if_news_have_already_subtracted_it(int ticketsInNews)
    {
        SearchGuildBattleProgress window = StartSearch(tickets: 3);
        window.OnResult(eServerAPIType.CheckDoGuildBattle, eServerResult.OK, "OK");
        window.OnResult(eServerAPIType.SearchGuildBattle, eServerResult.OK, new SearchGuildBattleResultClass());
        Guild.OnResult(eServerAPIType.RequestGuildInfo, eServerResult.OK, new UserGuildInfo { guildNo = 5, battleTicketCount = ticketsInNews });
        window.OnResult(eServerAPIType.ConsumeGuildBattleTicket, eServerResult.OK, "OK");
        Assert.Equal(2, Guild.guildInfo.battleTicketCount);
        Assert.False(ShellPlay.Windows.IsAnyWindowOpen());
    }

    /// <summary>The server may have taken a ticket, so that the battle for it begins before any other.</summary>
    [Fact]
    public void When_the_answer_about_a_ticket_was_lost_the_same_battle_begins_without_a_new_search()
    {
        SearchGuildBattleProgress window = StartSearch(tickets: 3);
        window.OnResult(eServerAPIType.CheckDoGuildBattle, eServerResult.OK, "OK");
        window.OnResult(eServerAPIType.SearchGuildBattle, eServerResult.OK, new SearchGuildBattleResultClass { guildNo = 12 });
        play.Server.Answer(eServerAPIType.ConsumeGuildBattleTicket, "<html>");
        CloseWindows();

        int searchCount = play.Server.CountRequests(eServerAPIType.CheckDoGuildBattle);
        int guildCount = play.Server.CountRequests(eServerAPIType.RequestGuildInfo);
        StartSearch(tickets: 3);
        play.Server.Answer(eServerAPIType.ConsumeGuildBattleTicket, "OK");
        Assert.Equal(12, GameManager.Instance.guildMatch!.SearchResult.guildNo);
        Assert.Equal(searchCount, play.Server.CountRequests(eServerAPIType.CheckDoGuildBattle));
        Assert.Equal(guildCount + 1, play.Server.CountRequests(eServerAPIType.RequestGuildInfo));    // only the server knows how many tickets are left
    }

    /// <param name="formation">The user numbers of the other guild's formation. It has six members, with the numbers 1 to 6.</param>
    /// <param name="fighters">Those who fight against the player, with 0 for an empty position.</param>
    [Theory]
    [InlineData(RepresentativeHero, new[] { 6, 0, 5, 4, 0, 3, 2 }, new[] { 6, 0, 5, 4, 0, 3, 2 })]
    [InlineData(RepresentativeHero, new[] { 6, 0, 5, 4, 0, 3, 99 }, new[] { 1, 2, 3, 4, 5, 6 })]    // four members are too few
    [InlineData(RepresentativeHero, null, new[] { 1, 2, 3, 4, 5, 6 })]
    [InlineData(Elite, new[] { 6, 0, 5, 4, 0, 3, 2 }, new[] { 1, 2, 3, 4, 5, 6 })]
    public void The_other_guild_fights_in_its_formation_if_enough_members_are_in_it(eGuildBattleType type, int[]? formation, int[] fighters)
    {
        var opponent = new SearchGuildBattleResultClass
        {
            opponent = [.. Enumerable.Range(1, 6).Select(no => new SaveDataClass { _userSaveData = new UserSaveDataClass { no = no }.ToJson() })],
            opponentPosition = formation is null ? null : new() { positionList = formation },
        };
        var match = new GuildMatch(type, opponent, eGuildBattleScreen.GuildHome);
        Assert.Equal(fighters, match.GetEnemyList().Select(enemy => enemy?.GetUserNo() ?? 0));
    }

    [Fact]
    public void A_battle_names_the_opponent_shows_the_own_hero_and_leads_back_to_its_tab()
    {
        UserData player = DataManager.Instance.userData;
        player.SetHighestStageEver(eStageMode.Forest, 5000);
        GameManager.Instance.InitBG();
        OpenBattlePage(tickets: 3);
        var army = new GuildArmyInfoClass { position = new() { positionList = [DataManager.GetUserNo()] } };
        Guild.army.OnResult(eServerAPIType.RequestGuildArmy, eServerResult.OK, army);
        Hero ownHero = player.GetHeadHero();
        HeroUI.Instance.SelectHero(player.heroData.GetAllHeroList().First(hero => hero != ownHero), opensPageIfSelected: false);
        SaveDataClass enemy = Json.Read<SaveDataClass>(new SaveData().ToJson());
        var opponent = new SearchGuildBattleResultClass { guildNo = 12, guildName = "StormyAnvils", opponent = [enemy] };
        float usualSize = UIManager.Instance.GetMainCamera().OrthographicSize;
        GameManager.Instance.StartGuildBattle(new GuildMatch(RepresentativeHero, opponent, eGuildBattleScreen.BattleMenu));
        play.Step(4f);
        Assert.True(UIManager.Instance.GetMainCamera().OrthographicSize > usualSize);    // so that forty heroes have room
        Assert.Contains("StormyAnvils", OpponentInfoUI.Instance.Object.GetVisibleTexts());
        Assert.Equal(Locale.Text("Guild Battle"), UIManager.Instance.StageLabel.Text);
        Assert.True(Captions.FindIconButton(BattleHints.Instance.Object, "heart").Object.IsActive);    // all heroes have more stamina
        Assert.Same(ownHero, HeroUI.Instance.GetSelectedHero());
        Assert.Equal([ownHero], DPSManager.Instance.GetRanking(eMeter.Guild).Select(row => row.Key));

        PvPUI.Instance.ShowTab(ePvPMenu.Dungeon);
        GameManager.Instance.FinishBattle(eBattleResult.Lose);
        Assert.Empty(UnitManager.Instance.GetEnemyList());
        play.Step(10f);
        Assert.Equal(eMainMenu.PvP, MainMenu.Instance.GetCurrentMenu());
        Assert.Contains(PvPUI.Instance.Object.GetComponentsInChildren<GuildBattleCard>(), card => card.Object.IsActive);
    }

    [Fact]
    public void A_player_who_searches_waits_for_the_members_heroes_and_is_told_when_they_cant_be_loaded()
    {
        KitButton searchButton = OpenBattlePage(tickets: 3)[0];

        // The game has requested the heroes by itself. If that fails, the player isn't bothered.
        FailAll(eServerAPIType.RequestGuildArmy);
        Assert.False(IsErrorShown);
        Assert.False(IsLoadingShown);

        int requestCount = play.Server.CountRequests(eServerAPIType.RequestGuildArmy);
        searchButton.Button.Click();
        searchButton.Button.Click();
        Assert.Equal(requestCount + 1, play.Server.CountRequests(eServerAPIType.RequestGuildArmy));
        Assert.True(IsLoadingShown);

        FailAll(eServerAPIType.RequestGuildArmy);
        Assert.True(IsErrorShown);
        Assert.False(IsLoadingShown);

        searchButton.Button.Click();
        AnswerAll(eServerAPIType.RequestGuildArmy, new GuildArmyInfoClass());
        play.Step(1f);
        Assert.True(searchButton.IsEnabled);
        Assert.False(IsLoadingShown);

        // The members' heroes become stronger, so they are loaded again every minute.
        requestCount = play.Server.CountRequests(eServerAPIType.RequestGuildArmy);
        for (int second = 0; second < 60; second++)
            play.World.Step(1f);
        Assert.Equal(requestCount + 1, play.Server.CountRequests(eServerAPIType.RequestGuildArmy));
    }

    [Fact]
    public void The_guilds_ranks_are_requested_anew_when_a_season_ends()
    {
        OpenBattlePage(tickets: 3);
        int requestCount = play.Server.CountRequests(eServerAPIType.RequestGuildCurrentBattleInfo);
        foreach (var (season, newRequests) in (ReadOnlySpan<(int, int)>)[(6, 0), (6, 0), (7, 1), (7, 1)])
        {
            var seasons = new GuildBattleInfoClass { seasonCount = [season, 6, 6] };
            Seasons.OnResult(eServerAPIType.GetGuildBattleInfo, eServerResult.OK, seasons);
            Assert.Equal(requestCount + newRequests, play.Server.CountRequests(eServerAPIType.RequestGuildCurrentBattleInfo));
        }
    }

    [Fact]
    public void The_seasons_are_requested_every_half_minute()
    {
        Assert.Equal(1, CountRequests());
        Update(seconds: 31f);
        Assert.Equal(1, CountRequests());    // the first request isn't answered yet
        play.Server.Answer(eServerAPIType.GetGuildBattleInfo, Json.Write(new GuildBattleInfoClass { seasonCount = [6, 7, 8] }).ToZip());
        Assert.Equal([0, 6, 7, 8], new[] { Normal, RepresentativeHero, Elite, GuildExperience }.Select(Seasons.GetSeasonNumber));
        Update(seconds: 25f);
        Assert.Equal(1, CountRequests());
        Update(seconds: 10f);
        Assert.Equal(2, CountRequests());

        int CountRequests() => play.Server.CountRequests(eServerAPIType.GetGuildBattleInfo);

        void Update(float seconds)
        {
            for (float elapsed = 0f; elapsed < seconds; elapsed += play.World.DeltaTime)
                Seasons.Update();
        }
    }

    /// <summary>The tickets expire at midnight, so that red dots remind the player as long as all five of them are left.</summary>
    [Theory]
    [InlineData(5, 5, true, true)]
    [InlineData(4, 5, true, false)]
    [InlineData(5, 4, true, false)]
    [InlineData(5, 5, false, false)]
    public void A_red_dot_reminds_the_player_of_the_days_battles(int tickets, int memberCount, bool hasFinishedMissions, bool isReminded)
    {
        if (hasFinishedMissions)
            MissionManager.Instance.SkipAllMissions();
        else
            MissionManager.Instance.UpdateCurrentMission();
        GuildUserInfo[] members = [.. Enumerable.Range(1, memberCount).Select(no => new GuildUserInfo { userNo = no })];
        Guild.UpdateGuildInfo(new UserGuildInfo { guildNo = 7, battleTicketCount = tickets, guildMemerList = members });
        Assert.Equal(isReminded, GuildBattleBoard.ShouldFight);
    }

    [Fact]
    public void Each_kind_of_battle_says_when_its_season_ends()
    {
        OpenBattlePage(tickets: 3);
        string[] ends = [.. Enumerable.Range(1, 3).Select(days => Util.GetAddTime(days * Util.DaySeconds + 90 * 60))];
        var seasons = new GuildBattleInfoClass { seasonCount = [6, 6, 6], seasonFinishDate = ends };
        Seasons.OnResult(eServerAPIType.GetGuildBattleInfo, eServerResult.OK, seasons);
        play.Step(1f);
        GuildBattleCard[] cards = [.. PvPUI.Instance.Object.GetComponentsInChildren<GuildBattleCard>()];
        for (int i = 0; i < cards.Length; i++)
        {
            string remainingTime = $"남은 시간: {i + 1}일 1시간";
            Assert.Contains(cards[i].Object.GetComponentsInChildren<Label>(), label => label.Text.StartsWith(remainingTime, StringComparison.Ordinal));
        }
    }

    [Fact]
    public void A_late_answer_about_the_old_guild_doesnt_bring_its_members_into_the_new_one()
    {
        OpenBattlePage(tickets: 3);
        Guild.UpdateGuildInfo(new UserGuildInfo { guildNo = 8 });
        ServerPlay.SentRequest oldRequest = play.Server.Requests.First(request => request.IsFor(eServerAPIType.RequestGuildArmy));
        oldRequest.Call.Complete(error: null, Json.Write(new GuildArmyInfoClass()).ToZip());
        play.Step(0.2f);
        Assert.Null(Guild.army.Teams);
    }

    [Fact]
    public void The_player_is_told_when_the_second_of_two_formations_couldnt_be_saved()
    {
        Guild.army.SaveAttackFormation([1]);
        Guild.army.SaveAttackFormation([2]);
        ServerPlay.SentRequest[] saves = [.. play.Server.Requests.Where(request => request.IsFor(eServerAPIType.SaveGuildBattlePosition))];
        saves[0].Call.Complete(error: null, "OK");
        play.Step(0.2f);
        saves[1].Call.Complete("gone", "");
        play.Step(0.2f);
        Assert.True(IsErrorShown);
    }

    [Fact]
    public void Ranks_that_couldnt_be_loaded_are_requested_again_each_time_the_page_is_opened()
    {
        OpenBattlePage(tickets: 3);
        for (int visit = 1; visit <= 20; visit++)
        {
            Assert.Equal(visit, play.Server.CountRequests(eServerAPIType.RequestGuildCurrentBattleInfo));
            Assert.Equal(3, CountCardsWithRank("-"));
            FailAll(eServerAPIType.RequestGuildCurrentBattleInfo);
            PvPUI.Instance.ShowTab(ePvPMenu.GuildBattle);
        }

        // A guild that hasn't fought yet has another text than one whose rank is unknown.
        int[] noRanks = [.. Enumerable.Repeat(CommonDefinition.NOT_RANKED, 4)];
        AnswerAll(eServerAPIType.RequestGuildCurrentBattleInfo, new GuildCurrentBattleInfoClass { rankRanking = noRanks });
        play.Step(1f);
        Assert.Equal(3, CountCardsWithRank(Locale.Text("미참여")));

        static int CountCardsWithRank(string rank)
        {
            string start = Phrase.NameAndValue(Locale.Text("현재 길드 순위"), rank);
            return PvPUI.Instance.Object.GetComponentsInChildren<GuildBattleCard>()
                .Count(card => card.Object.GetComponentsInChildren<Label>().Any(label => label.Text.StartsWith(start, StringComparison.Ordinal)));
        }
    }

    [Fact]
    public void The_master_can_choose_the_elite_squad_without_a_ticket_and_close_the_window_before_the_answer()
    {
        KitButton eliteSearchButton = OpenBattlePage(tickets: 0)[1];
        AnswerAll(eServerAPIType.RequestGuildArmy, new GuildArmyInfoClass());
        eliteSearchButton.Button.Click();
        var window = Window.GetRequiredComponent<GuildEliteBattleSelectMember>();
        foreach (Toggle toggle in window.Object.GetComponentsInChildren<Toggle>().Take(3))
            toggle.IsOn = true;
        window.ConfirmChosenMembers();
        FailAll(eServerAPIType.RequestSetGuildBattleEliteSquad);
        Assert.True(IsErrorShown);
        window.ConfirmChosenMembers();
        CloseWindows();

        CompleteAll(eServerAPIType.RequestSetGuildBattleEliteSquad, error: null, "OK");
        Assert.Equal(4, Guild.guildInfo.eliteSquad?.Length);
        Assert.False(ShellPlay.Windows.IsAnyWindowOpen());
    }

    [Fact]
    public void About_one_in_three_visits_of_the_battle_page_requests_the_ranks()
    {
        OpenBattlePage(tickets: 3);
        int firstRequests = play.Server.CountRequests(eServerAPIType.RequestGuildCurrentBattleInfo);
        Assert.Equal(1, firstRequests);    // joining the guild has already sent this one

        for (int visit = 0; visit < 60; visit++)
        {
            PvPUI.Instance.ShowTab(ePvPMenu.GuildBattle);
            int runningRequests = play.Server.Requests.Count(request => request.IsFor(eServerAPIType.RequestGuildCurrentBattleInfo) && !request.Call.IsDone);
            Assert.InRange(runningRequests, 0, 1);
            AnswerAll(eServerAPIType.RequestGuildCurrentBattleInfo, new GuildCurrentBattleInfoClass());
        }
        Assert.InRange(play.Server.CountRequests(eServerAPIType.RequestGuildCurrentBattleInfo) - firstRequests, 8, 32);
    }

    static SearchGuildBattleProgress StartSearch(int tickets)
    {
        Guild.UpdateGuildInfo(new UserGuildInfo { guildNo = 5, battleTicketCount = tickets });
        ShellPlay.Windows.Show(null, eWindowType.SearchGuildBattleProgress, RepresentativeHero, eGuildBattleScreen.BattleMenu);
        return Window.GetRequiredComponent<SearchGuildBattleProgress>();
    }

    /// <summary>Makes the player the master of a guild with five members, and opens the page for guild battles in the battle menu.</summary>
    /// <returns>The buttons that search for an opponent: the one for representative heroes, and the one for the elite.</returns>
    static KitButton[] OpenBattlePage(int tickets)
    {
        int playerNo = DataManager.GetUserNo();
        Guild.UpdateGuildInfo(new UserGuildInfo
        {
            guildNo = 7,
            guildMasterNo = playerNo,
            battleTicketCount = tickets,
            guildMemerList = [new() { userNo = playerNo }, .. Enumerable.Range(78, 4).Select(no => new GuildUserInfo { userNo = no })],
        });
        OpenTab(eMainMenu.PvP);
        PvPUI.Instance.ShowTab(ePvPMenu.GuildBattle);
        return [.. PvPUI.Instance.Object.GetComponentsInChildren<KitButton>().Where(button => button.Object.IsActive && button.HasCaption(Captions.Search))];
    }

    void AnswerAll<T>(eServerAPIType mode, T answer) => CompleteAll(mode, error: null, Json.Write(answer).ToZip());

    void FailAll(eServerAPIType mode) => CompleteAll(mode, error: "gone", "");

    void CompleteAll(eServerAPIType mode, string? error, string text)
    {
        foreach (ServerPlay.SentRequest request in play.Server.Requests.Where(request => request.IsFor(mode)))
            request.Call.Complete(error, text);
        play.Step(0.2f);
    }
}
