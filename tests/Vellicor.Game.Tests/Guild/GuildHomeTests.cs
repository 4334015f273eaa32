/*
 * Plays the guild's home, its tabs and the windows behind them, against a server whose answers
 * each test decides. A test first puts the player into a guild, as its master with LeadGuild or
 * LeadGuildWithBattles or as an ordinary member with JoinGuildWithBattles. It then enters a tab,
 * touches something, and checks the shown window, the texts, the figures or the number of
 * requests. The guild's data is shared through DataManager, so a test can change it directly, but
 * does so before EnterHome, which shows it. What arrives later tests whether the open tab keeps
 * up.
 */
using static Roveru77.eServerAPIType;
using static Vellicor.Game.Tests.GuildTexts;
using static Vellicor.Protocol.eGuildBattleType;

namespace Vellicor.Game.Tests;

/// <summary>The tabs of the guild's home: where their buttons lead, and how the player gets to a battle.</summary>
public sealed class GuildHomeTests : GuildWindowPlay
{
    /// <summary>
    /// Figures that exist but are inactive can't be seen in the yard, so they don't count.
    /// </summary>
    static IEnumerable<MapFigure> FiguresInYard => Home.GetComponentsInChildren<MapFigure>().Where(figure => figure.Object.IsActive);

    /// <summary>The heroes in the yard. The picture of each one is named after it.</summary>
    static IEnumerable<string> HeroesInYard => FiguresInYard.Select(figure => figure.ClipName.Split('/')[1]);

    /// <summary>
    /// Counts anew at each use, so a test can compare the ticks before and after some news.
    /// </summary>
    static int CountTicks => Home.GetComponentsInChildren<Sprite>().Count(sprite => sprite.Object.IsActive && sprite.SpriteName == "check");

    static UserData Player => DataManager.Instance.userData;

    /// <summary>The newest message of the guild that the player has seen. Later ones count as new.</summary>
    int LastSeenMessage => play.World.Settings.GetInt("20LastGuildMessageNo");

    [Theory]
    //          tab                  icon            window
    [InlineData(eGuildMenu.Main,     "hero",         eWindowType.ChangeRepresentationHero)]
    [InlineData(eGuildMenu.Main,     "book",         eWindowType.GuildNews)]
    [InlineData(eGuildMenu.Main,     "search",       eWindowType.GuildList)]
    [InlineData(eGuildMenu.Info,     "settings",     eWindowType.GuildManage)]
    [InlineData(eGuildMenu.Info,     "book",         eWindowType.GuildNews)]
    [InlineData(eGuildMenu.Info,     "gift",         eWindowType.GuildGift)]
    [InlineData(eGuildMenu.Info,     "question",     eWindowType.SimpleOK)]
    [InlineData(eGuildMenu.Research, "book",         eWindowType.GuildNews)]
    [InlineData(eGuildMenu.Research, "ranking",      eWindowType.GuildResearchRanking)]
    [InlineData(eGuildMenu.Battle,   "ticket reset", eWindowType.GuildBattleActivityLog)]
    [InlineData(eGuildMenu.Battle,   "book",         eWindowType.GuildBattleLog)]
    [InlineData(eGuildMenu.Battle,   "gift",         eWindowType.GuildBattleReward)]
    [InlineData(eGuildMenu.Battle,   "ranking",      eWindowType.GuildRanking)]
    [InlineData(eGuildMenu.Battle,   "flag",         eWindowType.GuildBattleFormation)]
    public void Each_button_of_the_home_opens_its_window_which_looks_the_same_every_time(eGuildMenu tab, string icon, eWindowType window)
    {
        LeadGuildWithBattles();

        EnterHome(tab);
        Home.Touch(icon);
        // Copied before the window opens a second time, since LoadedTexts then speaks of the new
        // one. A window that added its rows again in place of replacing them would show more texts
        // the second time.
        string[] textsAtFirst = [.. LoadedTexts];
        EnterHome(tab);
        Home.Touch(icon);

        Assert.Equal(window, ShownWindow);
        Assert.Equal(textsAtFirst, LoadedTexts);
        CheckThatNoRowCoversAnother();
    }

    [Theory]
    [InlineData(RepresentativeHero, eWindowType.GuildBattleFormation)]
    [InlineData(Elite,              eWindowType.GuildEliteBattleSquad)]
    public void Each_kind_of_battle_has_a_button_that_shows_who_fights_for_the_guild(eGuildBattleType battle, eWindowType window)
    {
        // Sets up a squad of four, without which the master's button for the elite would lead to
        // the choice of members and not to the squad.
        LeadGuildWithBattles();
        EnterHome(eGuildMenu.Battle);

        FindCard(battle).Touch("team");

        Assert.Equal(window, ShownWindow);
    }

    /// <summary>Each kind of battle has a question mark, too.</summary>
    [Fact]
    public void The_question_mark_beside_the_tickets_opens_the_help_about_all_battles()
    {
        LeadGuild();
        EnterHome(eGuildMenu.Battle);

        // The tickets' question mark comes before those of the battles, so the first one is meant.
        // Buttons of hidden tabs have to be skipped, because the tab with the guild's information
        // has a question mark as well.
        Touch(Home.GetComponentsInChildren<KitButton>().First(button => button.Object.IsActive && button.Icon?.SpriteName == "question"));

        Assert.Equal(eWindowType.GuildBattleHelp, ShownWindow);
    }

    /// <summary>The master's guild has no squad for the elite battles yet.</summary>
    [Fact]
    public void While_nobody_is_chosen_for_the_elite_the_button_of_its_team_leads_the_master_to_the_choice()
    {
        LeadGuildWithBattles();
        // Takes away the squad that LeadGuildWithBattles has just set up. With it, the same button
        // opens GuildEliteBattleSquad.
        DataManager.Instance.userData.userGuildData.guildInfo.eliteSquad = [];
        EnterHome(eGuildMenu.Battle);

        FindCard(Elite).Touch("team");

        Assert.Equal(eWindowType.GuildEliteBattleSelectMember, ShownWindow);
    }

    [Theory]
    [InlineData(RepresentativeHero, RepresentativesFight)]
    [InlineData(Elite,              SquadFights)]
    public void Each_kind_of_battle_has_its_own_explanation(eGuildBattleType battle, string explanation)
    {
        LeadGuild();
        EnterHome(eGuildMenu.Battle);

        FindCard(battle).Touch("question");

        Assert.Contains(explanation, WindowText, StringComparison.Ordinal);
    }

    [Fact]
    public void Each_member_stands_in_the_yard_as_the_hero_who_represents_him()
    {
        LeadGuild(memberCount: 2);
        // Set before the home opens, so that the yard is filled with it. The name of the enum
        // value is also the name in the picture's path, which HeroesInYard reads.
        Guild.GetGuildMember(Mirael)!.representationHeroID = eUnitID.Marksman;

        EnterHome(eGuildMenu.Main);

        Assert.Equal(2, HeroesInYard.Count());
        Assert.Contains($"{Player.GetHeadHeroID()}", HeroesInYard);
        Assert.Contains("Marksman", HeroesInYard);
        Assert.Contains("Mirael", HomeTexts);
    }

    [Fact]
    public void A_green_dot_marks_the_members_who_are_online()
    {
        LeadGuild();
        // Whether a member is online follows from the time of his last save: Mirael's is now,
        // Olgan's was a day ago.
        Guild.GetGuildMember(Mirael)!.lastSaveTime = Util.Now();
        Guild.GetGuildMember(Olgan)!.lastSaveTime = Util.GetAddDayTime(-1);

        EnterHome(eGuildMenu.Main);

        Assert.True(HasGreenDot("Mirael"));
        Assert.False(HasGreenDot("Olgan"));

        // Finds the label that shows exactly this name and looks for the dot under the label's
        // parent, so another member's dot can't be taken for his. Single fails if the name is
        // shown twice.
        static bool HasGreenDot(string member) =>
            Home.GetComponentsInChildren<Label>().Single(label => label.Text == member).Object.Parent!.ShowsSprite("round");
    }

    [Fact]
    public void Those_whom_the_master_has_chosen_for_the_elite_stand_in_a_gold_ring()
    {
        // The fifth member isn't in the squad. If everybody but the master got a ring, there would
        // be four, not the three expected.
        LeadGuild(memberCount: 5, squad: [DataManager.GetUserNo(), Mirael, Olgan, Tessa]);

        EnterHome(eGuildMenu.Main);

        int rings = Home.GetComponentsInChildren<Sprite>().Count(sprite => sprite.SpriteName == "ground ring" && sprite.Object.IsActive);
        Assert.Equal(3, rings);    // The master has none.
    }

    [Fact]
    public void Members_who_leave_disappear_from_the_yard_while_the_player_looks_at_it()
    {
        LeadGuild(memberCount: 5);
        EnterHome(eGuildMenu.Main);

        // The same guild, now with the player alone. The home isn't entered again, so the open
        // yard itself has to take the others away.
        LeadGuild(memberCount: 1);
        Wait(seconds: 1f);

        Assert.Single(FiguresInYard);
        Assert.DoesNotContain("Mirael", HomeTexts);
    }

    [Fact]
    public void A_touch_on_a_member_in_the_yard_opens_the_profile()
    {
        LeadGuild(memberCount: 2);
        EnterHome(eGuildMenu.Main);

        Touch(FiguresInYard.Last());

        Assert.Equal(eWindowType.PlayerProfile, ShownWindow);
    }

    [Fact]
    public void A_long_message_of_the_master_shows_one_line_until_it_is_touched()
    {
        // Fifty words of seven letters with spaces between them make 399 characters, too many for
        // one line.
        GuildMessage message = ShowMessageOfMaster(string.Join(' ', Enumerable.Repeat("Lantern", 50)));
        float heightAtFirst = message.Object.GetCanvasBounds().Height;

        Touch(message);

        float heightOfText = message.Object.GetComponentsInChildren<Label>().Single().TextSize.Y;
        // Checks the test's own premise: the text needs at least two lines, or there would be
        // nothing to unfold.
        Assert.True(heightOfText >= 2f * heightAtFirst);
        Assert.True(message.Object.GetCanvasBounds().Height >= heightOfText);    // All of it is shown now.
    }

    [Fact]
    public void When_a_short_message_follows_a_long_one_its_strip_becomes_as_small_as_before()
    {
        GuildMessage message = ShowMessageOfMaster(string.Join(' ', Enumerable.Repeat("Lantern", 50)));
        float heightOfOneLine = message.Object.GetCanvasBounds().Height;
        Touch(message);

        // Arrives while the strip is unfolded. The guild keeps its number 7, so only the message
        // changes.
        ReceiveNews(new UserGuildInfo { guildNo = 7, guildMessage = "Hello!", guildMemerList = [new() { userNo = Mirael }] });
        Wait(seconds: 1f);

        // A fifth of a line is allowed as a difference, so a strip that was still two lines high
        // would fail.
        Assert.Equal(heightOfOneLine, message.Object.GetCanvasBounds().Height, tolerance: 0.2f * heightOfOneLine);
    }

    [Fact]
    public void Without_a_message_of_the_master_nothing_covers_the_yard()
    {
        GuildMessage message = ShowMessageOfMaster("");

        Assert.False(message.Object.IsActive);
    }

    [Fact]
    public void The_home_asks_for_the_guilds_latest_messages_as_soon_as_it_opens()
    {
        LeadGuild();

        EnterHome(eGuildMenu.Main);
        // AnswerChat makes no request for message 1, so this answers the one that the home has
        // made by itself. The text could not appear without it.
        AnswerChat(messageNo: 1, "Hello!");

        Assert.Contains("Mirael: Hello!", HomeTexts);
    }

    [Fact]
    public void The_home_asks_for_news_of_the_guild_when_it_opens()
    {
        LeadGuild();
        // Joining the guild may have led to requests already, so only the difference counts.
        int earlierRequests = CountRequests(RequestGuildInfo);

        EnterHome(eGuildMenu.Main);

        Assert.Equal(earlierRequests + 1, CountRequests(RequestGuildInfo));
    }

    [Fact]
    public void A_message_that_the_player_sees_in_the_home_doesnt_count_as_new()
    {
        LeadGuild();
        EnterHome(eGuildMenu.Main);

        AnswerChat(messageNo: 1, "Hello!");

        Assert.Equal(1, LastSeenMessage);
    }

    [Fact]
    public void A_message_that_comes_while_the_player_looks_at_another_tab_counts_as_new()
    {
        LeadGuild();
        EnterHome(eGuildMenu.Main);
        AnswerChat(messageNo: 1, "Hello!");

        EnterHome(eGuildMenu.Info);
        // The number of the last seen message stays at 1, although message 2 has arrived: it moves
        // on only while the tab that shows the messages is open.
        AnswerChat(messageNo: 2, "Is anybody there?");

        Assert.Equal(1, LastSeenMessage);
    }

    [Fact]
    public void A_player_who_has_changed_the_guild_doesnt_see_the_messages_of_the_old_one()
    {
        LeadGuild();
        EnterHome(eGuildMenu.Main);
        AnswerChat(messageNo: 1, "Hello!");

        // Another guild number, with the player as the only member. The message of guild 7 has to
        // be gone although nobody has answered with a new list.
        ReceiveNews(guildNo: 8, members: [DataManager.GetUserNo()]);
        EnterHome(eGuildMenu.Main);

        Assert.DoesNotContain("Mirael: Hello!", HomeTexts);
    }

    [Fact]
    public void A_button_leads_from_the_home_back_to_the_map()
    {
        LeadGuild();
        EnterHome(eGuildMenu.Main);

        Home.Touch("map");

        Assert.False(WorldMapGuild.Instance.IsShown());
    }

    [Fact]
    public void A_player_whom_the_guild_has_expelled_sees_the_map_in_place_of_the_home()
    {
        LeadGuild();
        EnterHome(eGuildMenu.Main);

        // News without a guild number and without members means that the player belongs to no
        // guild.
        ReceiveNews(new UserGuildInfo());
        Wait(seconds: 1f);

        Assert.False(WorldMapGuild.Instance.IsShown());
    }

    [Fact]
    public void A_player_who_has_left_the_guild_sees_the_map_as_soon_as_he_closes_the_window()
    {
        LeadGuild();
        EnterHome(eGuildMenu.Info);
        Home.Touch("settings");

        // Leaves while the settings are still open over the home. No time passes between closing
        // them and the check, so the home has to go in the same step.
        Guild.Leave();
        ShellPlay.Windows.CloseWindow();

        Assert.False(WorldMapGuild.Instance.IsShown());
    }

    [Theory]
    [InlineData(eGuildMenu.Main)]
    [InlineData(eGuildMenu.Info)]
    public void The_home_names_the_players_guild(eGuildMenu tab)
    {
        LeadGuild();
        Guild.guildInfo.guildName = "LanternOak";

        EnterHome(tab);

        Assert.Contains("LanternOak", HomeTexts);
    }

    [Fact]
    public void The_home_shows_the_guilds_new_emblem_when_the_master_closes_the_settings()
    {
        const int newEmblem = 20;
        LeadGuild();
        EnterHome(eGuildMenu.Info);

        Home.Touch("settings");
        Window.GetComponentsInChildren<InputField>().First().Text = "Everyone is welcome!";
        Window.GetComponentsInChildren<IconPicker>().Single().SelectedNumber = newEmblem;
        Touch(Captions.ChangeSettings);
        // The server agrees while the settings are still open. After they close, the home has to
        // show the new emblem without being entered again.
        Answer(eServerAPIType.ChangeGuild, "OK");
        ShellPlay.Windows.CloseWindow();

        Assert.True(Home.ShowsSprite(Util.GetGuildIcon(newEmblem)));
    }

    [Fact]
    public void The_levels_of_a_guild_are_listed_with_what_they_bring()
    {
        const string moreSilverOnFirstLevel = "10%";
        LeadGuild();

        EnterHome(eGuildMenu.Info);

        Assert.Contains(moreSilverOnFirstLevel, Home.Find<GuildLevelRow>($"{Level} 1").Read(), StringComparison.Ordinal);
        Assert.Distinct(Home.GetComponentsInChildren<GuildLevelRow>().Select(row => row.Object.LocalPosition));    // No row covers another one.
    }

    [Fact]
    public void A_level_that_the_guild_reaches_while_the_player_looks_at_the_levels_gets_a_tick()
    {
        // Enough experience for two more levels at once. The guild begins with a tick at level 1,
        // and levels 2 and 3 get theirs together, which makes three.
        const int experienceOfLevel3 = 917;
        LeadGuild();
        EnterHome(eGuildMenu.Info);
        int ticksAtFirst = CountTicks;

        ReceiveNews(new UserGuildInfo { guildNo = 7, guildExperience = experienceOfLevel3 });
        Wait(seconds: 1f);

        Assert.Equal(1, ticksAtFirst);
        Assert.Equal(3, CountTicks);
    }

    [Fact]
    public void The_chosen_hero_represents_the_player_in_the_guild_at_once()
    {
        LeadGuild();
        EnterHome(eGuildMenu.Main);

        eUnitID hero = ChooseOtherRepresentative();
        // No wait follows, so the window has to close and the yard has to change as part of
        // handling the answer.
        Answer(RequestChangeRepresentationHero, "OK");

        Assert.Equal(eWindowType.None, ShownWindow);
        Assert.Contains($"{hero}", HeroesInYard);
        Assert.Equal(hero, Guild.GetGuildMember(DataManager.GetUserNo())!.representationHeroID);
    }

    [Fact]
    public void When_the_server_doesnt_hear_of_the_chosen_hero_it_gets_him_with_the_next_save()
    {
        LeadGuild();
        EnterHome(eGuildMenu.Main);

        eUnitID hero = ChooseOtherRepresentative();
        // The choice isn't taken back. It stays in the data that the next save sends, and the
        // window closes as it does after an OK.
        LoseAnswer(RequestChangeRepresentationHero);

        Assert.Equal((int)hero, Player.userSaveData.representationHeroID);
        Assert.Equal(eWindowType.None, ShownWindow);
        Assert.True(WaitForMessage(HeroIsSentWithNextSave));
    }

    /// <summary>
    /// Each row breaks just one of the two conditions: five members without a ticket, and a ticket
    /// with only four members.
    /// </summary>
    [Theory]
    //          members  tickets  message
    [InlineData(5,       0,       NoTicketForBattle)]
    [InlineData(4,       1,       MoreMembersAreNeeded)]
    public void A_guild_without_a_ticket_or_with_fewer_than_five_members_doesnt_fight_and_the_player_is_told_why(int memberCount, int tickets, string message)
    {
        JoinGuildWithBattles(memberCount, tickets);

        FindCard(RepresentativeHero).Touch(Captions.Search);

        Assert.Equal(eWindowType.None, ShownWindow);
        Assert.True(WaitForMessage(message, 5));
    }

    [Fact]
    public void Before_a_battle_of_the_representatives_the_player_arranges_the_formation()
    {
        // Five members, the default, and one ticket meet both conditions for a battle.
        JoinGuildWithBattles(tickets: 1);

        FindCard(RepresentativeHero).Touch(Captions.Search);

        Assert.Equal(eWindowType.GuildBattleSearch, ShownWindow);
    }

    [Fact]
    public void A_fighter_of_the_elite_searches_for_an_opponent_at_once()
    {
        // The player is the fourth of the squad, which makes the difference to the next test,
        // where Bram has his place.
        JoinGuildWithBattles(tickets: 1, squad: [Mirael, Olgan, Tessa, DataManager.GetUserNo()]);

        FindCard(Elite).Touch(Captions.Search);

        Assert.Equal(eWindowType.SearchGuildBattleProgress, ShownWindow);
    }

    [Fact]
    public void A_member_who_isnt_in_the_elite_squad_sees_who_is_in_place_of_a_battle()
    {
        JoinGuildWithBattles(tickets: 1, squad: [Mirael, Olgan, Tessa, Bram]);

        FindCard(Elite).Touch(Captions.Search);

        Assert.Equal(eWindowType.GuildEliteBattleSquad, ShownWindow);
        Assert.Equal(4, Window.GetComponentsInChildren<PersonRow>().Count());
    }

    [Fact]
    public void The_guilds_ranks_can_be_refreshed_every_five_seconds()
    {
        LeadGuildWithBattles();
        EnterHome(eGuildMenu.Battle);
        // Settles the request that entering the tab has made, so that the count below begins with
        // nothing under way.
        Answer(RequestGuildCurrentBattleInfo, new GuildCurrentBattleInfoClass());
        int earlierRequests = CountRequests(RequestGuildCurrentBattleInfo);

        FindCard(RepresentativeHero).Touch("refresh");
        int requests = CountRequests(RequestGuildCurrentBattleInfo) - earlierRequests;
        // Looks at the card of the other battle: one refresh makes the buttons of both kinds wait.
        // The 5.1 seconds end just after the pause.
        bool canRefreshAtOnce = FindCard(Elite).FindButton("refresh").IsEnabled;
        Wait(seconds: 5.1f);
        bool canRefreshLater = FindCard(Elite).FindButton("refresh").IsEnabled;

        Assert.Equal(1, requests);
        Assert.False(canRefreshAtOnce);
        Assert.True(canRefreshLater);
    }

    [Theory]
    [InlineData("refresh")]
    [InlineData(Captions.Search)]
    public void Without_a_connection_the_buttons_of_a_battle_say_so(string button)
    {
        LeadGuildWithBattles();
        EnterHome(eGuildMenu.Battle);
        int earlierRequests = CountRequests(RequestGuildCurrentBattleInfo);

        // Cut only after the tab has opened, so what fails is the touch and not the way into the
        // home. The game has to notice it before it sends anything, as the unchanged count shows.
        play.Server.Machine.IsOnline = false;
        FindCard(RepresentativeHero).Touch(button);

        Assert.True(WaitForMessage(Messages.CheckConnection));
        Assert.Equal(eWindowType.None, ShownWindow);
        Assert.Equal(earlierRequests, CountRequests(RequestGuildCurrentBattleInfo));
    }

    [Fact]
    public void Without_a_connection_a_touched_member_has_no_profile_and_the_player_is_told_why()
    {
        LeadGuild();
        EnterHome(eGuildMenu.Main);

        play.Server.Machine.IsOnline = false;
        Touch(FiguresInYard.Last());

        Assert.True(WaitForMessage(Messages.CheckConnection));
        Assert.Equal(eWindowType.None, ShownWindow);
    }

    [Fact]
    public void The_tickets_for_battles_are_shown_with_the_part_of_the_day_that_has_passed()
    {
        LeadGuild(tickets: 3);
        // Noon, so 12 of 24 hours have passed and the bar stands at 0.5.
        TimeManager.serverTime = TimeManager.serverTime.Date.AddHours(12);

        EnterHome(eGuildMenu.Battle);

        Assert.Contains("3/5", HomeTexts);
        Assert.Equal(0.5f, Home.GetComponentsInChildren<TicketCounter>().Single().Object.GetComponentsInChildren<ProgressBar>().Single().Value, tolerance: 0.01f);
    }

    [Fact]
    public void A_touch_on_the_tickets_says_that_each_member_gets_five_a_day()
    {
        LeadGuild(tickets: 3);
        EnterHome(eGuildMenu.Battle);

        Touch(Home.GetComponentsInChildren<TicketCounter>().Single());

        Assert.True(WaitForMessage(EachMemberGetsTickets, 5));
    }

    [Fact]
    public void At_midnight_the_open_tab_asks_for_the_new_tickets()
    {
        LeadGuild(tickets: 3);
        EnterHome(eGuildMenu.Battle);
        int earlierRequests = CountRequests(RequestGuildInfo);

        // The tab stays open over midnight. Exactly one more request is expected, so asking again
        // and again in the new day would fail, too.
        BeginNextDay();
        Wait(seconds: 2f);

        Assert.Equal(earlierRequests + 1, CountRequests(RequestGuildInfo));
    }

    [Fact]
    public void When_the_members_heroes_couldnt_be_loaded_a_button_loads_them_into_the_formation()
    {
        LeadGuild(memberCount: 2);
        OpenWindow(eWindowType.GuildBattleFormation);
        LoseAnswer(RequestGuildArmy);

        // The first request is lost, so the answer below can only belong to the one that this
        // button makes.
        Touch(Captions.Retry);
        ReceiveHeroesOf(Mirael);

        Assert.Equal(2, Window.GetComponentsInChildren<GuildBattleMemberRow>().Count());    // Mirael and the player
        Assert.True(Window.FindButton(Captions.SetFormationAutomatically).CanClick);
    }

    [Fact]
    public void The_help_about_battles_has_three_pages_through_which_a_button_leads()
    {
        OpenWindow(eWindowType.GuildBattleHelp);
        // Each text is read before the next touch, because the same window then shows another
        // page.
        string firstPage = WindowText;

        Touch(Captions.NextPage);
        string secondPage = WindowText;
        Touch(Captions.NextPage);
        string thirdPage = WindowText;

        Assert.Distinct([firstPage, secondPage, thirdPage]);
        // The button is disabled on the third page, which shows that no fourth one follows.
        Assert.False(Window.FindButton(Captions.NextPage).IsEnabled);
    }

    /// <summary>Makes the player the master of a guild whose members, rewards and battles the server has sent.</summary>
    void LeadGuildWithBattles()
    {
        // The player is in the squad himself, together with three others. One ticket is there, so
        // a battle isn't refused for lack of it.
        LeadGuild(tickets: 1, squad: [DataManager.GetUserNo(), Mirael, Olgan, Tessa]);
        Answer(RequestGuildArmy, new GuildArmyInfoClass());
        Answer(RequestGuildCurrentBattleInfo, new GuildCurrentBattleInfoClass());
        GuildBattleRewardAsset[] tiers = [.. Enumerable.Range(1, 3).Select(tier => new GuildBattleRewardAsset { tier = tier, asset = [eAssetType.Jewel], amount = [5] })];
        // The same object fills all three places of the ranking list, each with tiers 1 to 3 and
        // five jewels per tier.
        var rewards = new GuildBattleRewardRanking { rewardItem = tiers };
        Answer(GetGuildBattleRewardInfo, new GuildBattleRewardInfoClass { rankingList = [rewards, rewards, rewards] });
    }

    /// <summary>Lets the server send the heroes of the only other member.</summary>
    void ReceiveHeroesOf(int member)
    {
        // The member's data is JSON text inside the save, so it is converted first. Its number
        // says whose heroes they are.
        var save = new SaveDataClass { _userSaveData = new UserSaveDataClass { no = member }.ToJson() };
        Answer(RequestGuildArmy, new GuildArmyInfoClass { ally = [save] });
    }

    /// <summary>Makes the player an ordinary member of a guild, and opens its battles.</summary>
    void JoinGuildWithBattles(int memberCount = 5, int tickets = 0, int[]? squad = null)
    {
        // Without arguments the guild has enough members but neither a ticket nor a squad, so a
        // test that wants a battle has to pass them.
        JoinGuild(memberCount, isMaster: false, tickets: tickets, squad: squad ?? []);
        Answer(RequestGuildArmy, new GuildArmyInfoClass());
        EnterHome(eGuildMenu.Battle);
    }

    /// <summary>Enters the home of a guild whose master has written a message.</summary>
    static GuildMessage ShowMessageOfMaster(string text)
    {
        LeadGuild();
        // Set between the two calls: LeadGuild provides the guild whose message this is, and the
        // home shows it when it opens. An empty text is allowed and hides the strip.
        Guild.guildInfo.guildMessage = text;
        EnterHome(eGuildMenu.Main);
        return Home.GetComponentsInChildren<GuildMessage>().Single();
    }

    /// <summary>Lets Mirael write a message, which the game requests.</summary>
    void AnswerChat(int messageNo, string text)
    {
        // The home asks for messages when it opens, so number 1 answers that request. Later
        // numbers need a request of their own before there is anything to answer.
        if (messageNo > 1)
            GuildChatManager.Instance.RequestNewMessages();
        ChatInfo message = new() { chatNo = messageNo, userNo = Mirael, userNickname = nameof(Mirael), message = text };
        Answer(RequestGuildChatList, new ChatListClass { chatList = [message] });
    }

    /// <summary>Opens the choice of the hero who represents the player, and touches the first one who doesn't do that yet.</summary>
    static eUnitID ChooseOtherRepresentative()
    {
        // With all heroes owned, the choice offers others besides the present one.
        Player.heroData.GetHeroList().ForEach(hero => hero.purchased = true);
        var formation = new Formation();
        formation.PlaceStrongestHeroes();
        formation.Apply();
        // Read only after the new formation is in force, since that may change who represents the
        // player.
        eUnitID previousHero = Player.GetHeadHeroID();

        Home.Touch("hero");
        Touch(Window.GetComponentsInChildren<KitButton>().First(card => card.HasCaption(Captions.Choose) && !card.IsChosen));

        eUnitID hero = Player.GetHeadHeroID();
        // The choice already counts here, before the server has answered. The callers then decide
        // whether the answer arrives or is lost.
        Assert.NotEqual(previousHero, hero);
        return hero;
    }
}
