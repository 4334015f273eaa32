using static Roveru77.eServerAPIType;
using static Vellicor.Protocol.eGuildBattleType;

namespace Vellicor.Game.Tests;

/// <summary>The tabs of the guild's home: where their buttons lead, and how the player gets to a battle.</summary>
public sealed class GuildHomeTests : GuildWindowPlay
{
    /// <summary>The buttons of the tabs. If several buttons have the same icon, the number says which of them it is.</summary>
    static readonly (eGuildMenu Tab, string Icon, int Number, eWindowType Window)[] buttons =
    [
        (eGuildMenu.Main,     "hero",         0, eWindowType.ChangeRepresentationHero),
        (eGuildMenu.Main,     "book",         0, eWindowType.GuildNews),
        (eGuildMenu.Main,     "search",       0, eWindowType.GuildList),
        (eGuildMenu.Info,     "settings",     0, eWindowType.GuildManage),
        (eGuildMenu.Info,     "book",         0, eWindowType.GuildNews),
        (eGuildMenu.Info,     "gift",         0, eWindowType.GuildGift),
        (eGuildMenu.Info,     "question",     0, eWindowType.SimpleOK),
        (eGuildMenu.Research, "book",         0, eWindowType.GuildNews),
        (eGuildMenu.Research, "ranking",      0, eWindowType.GuildResearchRanking),
        (eGuildMenu.Battle,   "ticket reset", 0, eWindowType.GuildBattleActivityLog),
        (eGuildMenu.Battle,   "book",         0, eWindowType.GuildBattleLog),
        (eGuildMenu.Battle,   "gift",         0, eWindowType.GuildBattleReward),
        (eGuildMenu.Battle,   "ranking",      0, eWindowType.GuildRanking),
        (eGuildMenu.Battle,   "flag",         0, eWindowType.GuildBattleFormation),
        (eGuildMenu.Battle,   "question",     0, eWindowType.GuildBattleHelp),
        (eGuildMenu.Battle,   "question",     1, eWindowType.SimpleOK),
        (eGuildMenu.Battle,   "question",     2, eWindowType.SimpleOK),
        (eGuildMenu.Battle,   "team",         0, eWindowType.GuildBattleFormation),
        (eGuildMenu.Battle,   "team",         1, eWindowType.GuildEliteBattleSquad),
    ];

    [Fact]
    public void Each_button_opens_its_window_which_looks_the_same_every_time()
    {
        JoinGuild(memberCount: 5, squad: [77, 101, 102, 103]);
        Answer(RequestGuildArmy, new GuildArmyInfoClass());
        GuildBattleRewardAsset[] tiers = [.. Enumerable.Range(1, 3).Select(tier => new GuildBattleRewardAsset { tier = tier, asset = [eAssetType.Jewel], amount = [5] })];
        var rewards = new GuildBattleRewardRanking { rewardItem = tiers };
        Answer(GetGuildBattleRewardInfo, new GuildBattleRewardInfoClass { rankingList = [rewards, rewards, rewards] });
        Assert.All(buttons, button =>
        {
            int textCount = OpenAndCountTexts(button.Tab, button.Icon, button.Number);
            Assert.Equal(button.Window, ShownWindow);
            Assert.Equal(textCount, OpenAndCountTexts(button.Tab, button.Icon, button.Number));
        });

        int OpenAndCountTexts(eGuildMenu tab, string icon, int number)
        {
            EnterHome(tab);
            FindHomeButtons(icon)[number].Button.Click();
            play.Step(0.1f);
            CheckThatNoRowCoversAnother();
            return WindowText.Split('\n').Length;
        }
    }

    /// <summary>The member Mirael is online. Three members fight the elite battles with the master, and so stand in a gold ring.</summary>
    [Fact]
    public void The_yard_shows_the_present_members_with_the_heroes_that_represent_them()
    {
        JoinGuild(memberCount: 5, squad: [DataManager.GetUserNo(), 101, 102, 103]);
        Guild.guildInfo.guildName = "LanternOak";
        foreach (GuildUserInfo absentMember in Guild.GetGuildMemberList())
            absentMember.lastSaveTime = Util.GetAddDayTime(-1);
        GuildUserInfo member = Guild.GetGuildMemberList()[1];
        eUnitID ownHero = DataManager.Instance.userData.GetHeadHeroID();
        eUnitID otherHero = ownHero == eUnitID.GrandKnight ? eUnitID.Marksman : eUnitID.GrandKnight;
        member.userNickName = "Mirael";
        member.representationHeroID = otherHero;
        member.lastSaveTime = Util.Now();
        EnterHome(eGuildMenu.Main);
        Assert.Contains("LanternOak", HomeTexts);
        Assert.Contains("Mirael", HomeTexts);
        Assert.Equal((5, 3, 1), (CountFigures(), CountSprites("ground ring"), CountSprites("round")));
        MapFigure[] figures = [.. WorldMapGuild.Instance.Object.GetComponentsInChildren<MapFigure>()];
        Assert.Contains($"/{ownHero}/", figures[0].ClipName, StringComparison.Ordinal);
        Assert.Contains($"/{otherHero}/", figures[1].ClipName, StringComparison.Ordinal);

        JoinGuild(memberCount: 1);
        play.Step(1f);
        Assert.Equal(1, CountFigures());
        Assert.DoesNotContain("Mirael", HomeTexts);

        WorldMapGuild.Instance.Object.GetComponentsInChildren<GuildYardFigure>().First().OnClick_Figure();
        Assert.True(ShellPlay.Windows.IsTopWindow(eWindowType.PlayerProfile));

        static int CountFigures() => WorldMapGuild.Instance.Object.GetComponentsInChildren<MapFigure>().Count(figure => figure.Object.IsActive);

        static int CountSprites(string name) => WorldMapGuild.Instance.Object.GetComponentsInChildren<GuildYard>().Single().Object
            .GetComponentsInChildren<Sprite>().Count(sprite => sprite.SpriteName == name && sprite.Object.IsActive);
    }

    [Fact]
    public void The_masters_message_shows_one_line_until_it_is_touched()
    {
        JoinGuild(memberCount: 5);
        Guild.guildInfo.guildMessage = string.Join(' ', Enumerable.Repeat("Lantern", 50));
        EnterHome(eGuildMenu.Main);
        GuildMessage message = WorldMapGuild.Instance.Object.GetComponentsInChildren<GuildMessage>().Single();
        float heightOfOneLine = GetHeight();
        message.Object.GetRequiredComponent<Button>().Click();
        Assert.InRange(message.Object.GetComponentsInChildren<Label>().Single().TextSize.Y, heightOfOneLine, GetHeight());

        ReceiveMessage("Hello!");
        Assert.InRange(GetHeight(), heightOfOneLine, 1.2f * heightOfOneLine);
        ReceiveMessage("");
        Assert.False(message.Object.IsActive);

        float GetHeight() => message.Object.GetCanvasBounds().Height;

        void ReceiveMessage(string text)
        {
            AnswerGuild(new UserGuildInfo { guildNo = 7, guildMessage = text, guildMemerList = [new() { userNo = 77 }] });
            play.Step(1f);
        }
    }

    [Fact]
    public void The_chat_of_the_home_is_filled_at_once_and_shows_no_messages_of_another_guild()
    {
        JoinGuild(memberCount: 5);
        int requestCount = CountRequests(RequestGuildInfo);
        EnterHome(eGuildMenu.Main);
        Assert.Equal((requestCount + 1, 1), (CountRequests(RequestGuildInfo), CountRequests(RequestGuildChatList)));
        Answer(RequestGuildChatList, new ChatListClass { chatList = [new() { chatNo = 1, userNo = 101, userNickname = "Mirael", message = "Hello!" }] });
        Assert.Contains("Mirael: Hello!", HomeTexts);

        // What the player sees doesn't count as new. Another tab hides the next message.
        Assert.Equal(1, GetLastReadNo());
        EnterHome(eGuildMenu.Info);
        GuildChatManager.Instance.RequestNewMessages();
        Answer(RequestGuildChatList, new ChatListClass { chatList = [new() { chatNo = 2, userNo = 101 }] });
        Assert.Equal(1, GetLastReadNo());

        AnswerGuild(guildNo: 8, members: [77]);
        EnterHome(eGuildMenu.Main);
        Assert.DoesNotContain("Mirael: Hello!", HomeTexts);

        int GetLastReadNo() => play.World.Settings.GetInt("20LastGuildMessageNo");
    }

    [Fact]
    public void The_player_gets_back_to_the_map_by_a_button_and_when_the_guild_expels_him()
    {
        JoinGuild(memberCount: 5);
        EnterHome(eGuildMenu.Main);
        FindHomeButtons("map").Single().Button.Click();
        Assert.False(WorldMapGuild.Instance.IsShown());

        EnterHome(eGuildMenu.Main);
        AnswerGuild(new UserGuildInfo());
        play.Step(1f);
        Assert.False(WorldMapGuild.Instance.IsShown());

        // A player who has left the guild sees the map as soon as he closes the window.
        JoinGuild(memberCount: 5);
        EnterHome(eGuildMenu.Info);
        FindHomeButtons("settings").Single().Button.Click();
        Guild.Leave();
        ShellPlay.Windows.CloseWindow();
        Assert.False(WorldMapGuild.Instance.IsShown());
    }

    [Fact]
    public void The_info_tab_ticks_a_level_that_the_guild_reaches_while_the_tab_is_open()
    {
        JoinGuild(memberCount: 5);
        Guild.guildInfo.guildName = "LanternOak";
        EnterHome(eGuildMenu.Info);
        Assert.Contains("LanternOak", HomeTexts);
        Assert.Equal(1, CountTicks());
        string firstReward = WorldMapGuild.Instance.Object.GetComponentsInChildren<GuildLevelRow>().First().Object.GetComponentsInChildren<Label>().Last().Text;
        Assert.Equal("스테이지 실버 획득 10% 증가", firstReward);
        Assert.Distinct(WorldMapGuild.Instance.Object.GetComponentsInChildren<GuildLevelRow>().Select(row => row.Object.LocalPosition));
        AnswerGuild(new UserGuildInfo { guildNo = 7, guildExperience = 917 });
        play.Step(1f);
        Assert.Equal(3, CountTicks());

        static int CountTicks() =>
            WorldMapGuild.Instance.Object.GetComponentsInChildren<Sprite>().Count(sprite => sprite.Object.IsActive && sprite.SpriteName == "check");
    }

    /// <summary>If the server doesn't answer, the next save tells it which hero was chosen.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_chosen_hero_represents_the_player_at_once(bool isAnswered)
    {
        List<Hero> heroes = DataManager.Instance.userData.heroData.GetHeroList();
        heroes.ForEach(hero => hero.purchased = true);
        var formation = new Formation();
        formation.PlaceStrongestHeroes();
        formation.Apply();
        JoinGuild(memberCount: 5);
        EnterHome(eGuildMenu.Main);
        eUnitID previousHero = DataManager.Instance.userData.GetHeadHeroID();
        FindHomeButtons("hero").Single().Button.Click();

        KitButton[] cards = [.. GetWindow<ChangeRepresentationHero>().Object.GetComponentsInChildren<KitButton>()
            .Where(button => button.HasCaption(Captions.Choose))];
        cards.First(card => !card.IsChosen).Button.Click();
        if (isAnswered)
            Answer(RequestChangeRepresentationHero, "OK");
        else
            Fail(RequestChangeRepresentationHero);

        eUnitID hero = DataManager.Instance.userData.GetHeadHeroID();
        Assert.NotEqual(previousHero, hero);
        Assert.Equal(hero, Guild.GetGuildMember(DataManager.GetUserNo())!.representationHeroID);
        Assert.False(ShellPlay.Windows.IsAnyWindowOpen());
        Assert.Contains($"/{hero}/", WorldMapGuild.Instance.Object.GetComponentsInChildren<MapFigure>().First().ClipName, StringComparison.Ordinal);
        if (!isAnswered)
            Assert.True(WaitForMessage("다음 저장 때 서버에 전송됩니다."));
    }

    /// <summary>The player has the user number 77, and isn't the master.</summary>
    /// <param name="squad">The elite squad that the master has chosen.</param>
    /// <param name="window">The window that a touch opens.</param>
    /// <param name="refusal">What a toast says if no window opens.</param>
    [Theory]
    [InlineData(RepresentativeHero, 5, 1, new int[0], eWindowType.GuildBattleSearch, null)]
    [InlineData(RepresentativeHero, 5, 0, new int[0], eWindowType.None, "길드 전투 참여 티켓이 없습니다.")]
    [InlineData(RepresentativeHero, 4, 1, new int[0], eWindowType.None, "길드원 {0}명 이상이 필요합니다.")]
    [InlineData(Elite, 5, 1, new[] { 101, 102, 103, 77 }, eWindowType.SearchGuildBattleProgress, null)]
    [InlineData(Elite, 5, 1, new[] { 101, 102, 103, 104 }, eWindowType.GuildEliteBattleSquad, null)]
    public void The_button_for_a_battle_leads_to_the_next_step_or_says_why_there_is_no_battle(
        eGuildBattleType type, int memberCount, int tickets, int[] squad, eWindowType window, string? refusal)
    {
        JoinGuild(memberCount, isMaster: false, tickets: tickets, squad: squad);
        Answer(RequestGuildArmy, new GuildArmyInfoClass());
        EnterHome(eGuildMenu.Battle);
        WorldMapGuild.Instance.Object.GetComponentsInChildren<GuildBattleCard>().ElementAt((int)type - 1).OnClick_Search();
        Assert.Equal(window, ShownWindow);
        if (refusal is not null)
            Assert.True(WaitForMessage(refusal, GuildFormation.MinMembers));
        if (window == eWindowType.GuildEliteBattleSquad)
            Assert.Equal(squad.Length, GetWindow<GuildEliteBattleSquad>().Object.GetComponentsInChildren<PersonRow>().Count());
    }

    [Fact]
    public void The_ranks_can_be_refreshed_every_five_seconds_while_there_is_a_connection()
    {
        JoinGuild(memberCount: 5);
        Answer(RequestGuildCurrentBattleInfo, new GuildCurrentBattleInfoClass());
        EnterHome(eGuildMenu.Battle);
        Answer(RequestGuildCurrentBattleInfo, new GuildCurrentBattleInfoClass());
        KitButton[] refreshButtons = FindHomeButtons("refresh");
        int requestCount = CountRequests(RequestGuildCurrentBattleInfo);
        refreshButtons[0].Button.Click();
        Assert.Equal(requestCount + 1, CountRequests(RequestGuildCurrentBattleInfo));
        Assert.All(refreshButtons, button => Assert.False(button.IsEnabled));
        play.Step(5.1f);
        Assert.All(refreshButtons, button => Assert.True(button.IsEnabled));

        play.Server.Machine.IsOnline = false;
        refreshButtons[0].Button.Click();
        Assert.Equal(requestCount + 1, CountRequests(RequestGuildCurrentBattleInfo));
    }

    [Fact]
    public void Without_a_connection_the_buttons_that_need_one_say_so()
    {
        JoinGuild(memberCount: 5, tickets: 1);
        play.Server.Machine.IsOnline = false;
        EnterHome(eGuildMenu.Main);
        Check(WorldMapGuild.Instance.Object.GetComponentsInChildren<GuildYardFigure>().First().OnClick_Figure);
        EnterHome(eGuildMenu.Battle);
        GuildBattleCard card = WorldMapGuild.Instance.Object.GetComponentsInChildren<GuildBattleCard>().First();
        Check(card.OnClick_Refresh);
        Check(card.OnClick_Search);

        void Check(Action touch)
        {
            Label toast = Toast.Instance.Object.GetComponentsInChildren<Label>().First();
            for (float elapsed = 0f; toast.Object.IsActive && elapsed < 10f; elapsed++)
                play.Step(1f);
            touch();
            play.Step(0.1f);
            Assert.Equal((true, Locale.Text(Messages.CheckConnection)), (toast.Object.IsActive, toast.Text));
        }
    }

    [Fact]
    public void Every_member_gets_five_new_tickets_at_midnight_also_while_the_tab_is_open()
    {
        JoinGuild(memberCount: 5, tickets: 3);
        EnterHome(eGuildMenu.Battle);
        SceneObject tickets = WorldMapGuild.Instance.Object.GetComponentsInChildren<TicketCounter>().First().Object;
        Assert.Contains("3/5", HomeTexts);
        Assert.Equal(0.5f, tickets.GetComponentsInChildren<ProgressBar>().Single().Value, 0.01f);    // it is noon
        tickets.GetRequiredComponent<Button>().Click();
        Assert.True(WaitForMessage("티켓은 매일 모든 길드원들에게 {0}장씩 생성됩니다.", 5));

        int requestCount = CountRequests(RequestGuildInfo);
        BeginNextDay();
        play.Step(2f);
        Assert.Equal(requestCount + 1, CountRequests(RequestGuildInfo));
    }

    [Theory]
    [InlineData(RepresentativeHero, "길드 대표 영웅전은")]
    [InlineData(Elite, "길드 마스터가 길드 마스터 포함")]
    public void Each_kind_of_battle_has_its_own_explanation(eGuildBattleType type, string start)
    {
        JoinGuild(memberCount: 5);
        EnterHome(eGuildMenu.Battle);
        FindHomeButtons("question")[(int)type].Button.Click();
        Assert.Contains(WindowText.Split('\n'), text => text.StartsWith(start, StringComparison.Ordinal));
    }

    [Fact]
    public void The_formation_appears_as_soon_as_the_members_heroes_are_loaded()
    {
        JoinGuild(memberCount: 5);
        ShellPlay.Windows.Show(play, eWindowType.GuildBattleFormation);
        SceneObject window = GetWindow<GuildBattleFormation>().Object;
        Fail(RequestGuildArmy);
        Captions.FindVisibleButton(window, Captions.Retry).Button.Click();
        var otherMember = new SaveDataClass { _userSaveData = new UserSaveDataClass { no = 101 }.ToJson() };
        Answer(RequestGuildArmy, new GuildArmyInfoClass { ally = [otherMember] });
        Assert.Equal(2, window.GetComponentsInChildren<GuildBattleMemberRow>().Count());
        Assert.True(Captions.FindButton(window, Captions.SetFormationAutomatically).CanClick);
    }

    [Fact]
    public void The_help_about_battles_has_three_pages()
    {
        ShellPlay.Windows.Show(play, eWindowType.GuildBattleHelp);
        HashSet<string> pages = [WindowText];
        KitButton nextButton = GetWindow<GuildBattleHelp>().Object.GetComponentsInChildren<Pager>().Single().Object.GetComponentsInChildren<KitButton>().Last();
        while (nextButton.IsEnabled && pages.Count < 10)
        {
            nextButton.Button.Click();
            pages.Add(WindowText);
        }
        Assert.Equal(3, pages.Count);
    }
}
