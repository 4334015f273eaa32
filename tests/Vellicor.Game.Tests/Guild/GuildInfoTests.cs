/*
 * Plays through the windows about guilds against a server whose replies the tests write
 * themselves. A typical test puts the player at the head of a guild, opens a window or tab, which
 * sends a request, then answers or loses that request and reads the texts, rows or request counts
 * that result. The order matters: the guild's data and the season are set before the window opens,
 * and an answer comes after the step that asks for it. The helpers at the end bundle such steps
 * for the experience log, the rewards and the lists of choices. The texts of the experience log
 * are also checked directly, without a window.
 */
using static Roveru77.eServerAPIType;
using static Vellicor.Game.Tests.GuildTexts;
using static Vellicor.Protocol.eGuildBattleType;
using static Vellicor.Protocol.eGuildExperienceLogType;

namespace Vellicor.Game.Tests;

/// <summary>The windows that describe the player's guild and others, and those with rankings and rewards.</summary>
public sealed class GuildInfoTests : GuildWindowPlay
{
    /// <summary>
    /// The detail window takes 7 for the player's own guild and shows it from Guild.guildInfo
    /// without an answer. For 8 it has to wait for RequestGuildDetailInfo.
    /// </summary>
    const int OwnGuild = 7, OtherGuild = 8;

    /// <summary>The people that the open tab lists.</summary>
    static IEnumerable<PersonRow> ShownPeople => Window.GetComponentsInChildren<PersonRow>().Where(row => row.Object.IsActive);

    [Fact]
    public void While_another_guild_is_being_loaded_its_window_shows_nothing_of_the_own_one()
    {
        // The own guild is opened first so that there is something that could be left over. The
        // check of its name before the second opening proves that it really was on show.
        LeadGuild();
        Guild.guildInfo.guildName = "LanternOak";
        OpenWindow(eWindowType.GuildDetailInfo, OwnGuild);
        Assert.Contains("LanternOak", LoadedTexts);

        OpenWindow(eWindowType.GuildDetailInfo, OtherGuild);

        // Single fails for no text as well as for two, so the title has to stay while the rest has
        // to go.
        string onlyText = Assert.Single(LoadedTexts);
        Assert.Equal(Locale.Text(GuildInfo), onlyText);    // the window's title
        Assert.True(IsWindowLoading);
    }

    [Fact]
    public void Another_guild_is_shown_as_soon_as_the_server_has_described_it()
    {
        OpenWindow(eWindowType.GuildDetailInfo, OtherGuild);

        // LeadGuild isn't called here: what the window shows of the other guild comes from this
        // answer alone.
        Answer(RequestGuildDetailInfo, new GuildDetailInfoClass { guildName = "StormyAnvils", memberList = [new() { userNickName = "Sorrel" }, new() { userNickName = "Hazel" }] });

        Assert.Contains("StormyAnvils", LoadedTexts);
        Assert.Contains("Sorrel", LoadedTexts);
        Assert.Contains("Hazel", LoadedTexts);
        Assert.False(IsWindowLoading);
    }

    [Fact]
    public void A_late_answer_about_another_guild_doesnt_change_the_window_of_the_own_one()
    {
        LeadGuild();
        Guild.guildInfo.guildName = "LanternOak";
        OpenWindow(eWindowType.GuildDetailInfo, OtherGuild);
        // The request for guild 8 is still open when the window turns to guild 7, so the answer
        // below meets a window that has moved on. It has to be dropped, not drawn over the own
        // guild.
        OpenWindow(eWindowType.GuildDetailInfo, OwnGuild);

        Answer(RequestGuildDetailInfo, new GuildDetailInfoClass { guildName = "StormyAnvils" });

        Assert.Contains("LanternOak", LoadedTexts);
        Assert.DoesNotContain("StormyAnvils", LoadedTexts);
    }

    [Fact]
    public void A_guild_that_couldnt_be_loaded_is_requested_again_by_a_button()
    {
        OpenWindow(eWindowType.GuildDetailInfo, OtherGuild);
        LoseAnswer(RequestGuildDetailInfo);

        // The lost answer has used up the first request. The answer that follows belongs to the
        // one that this button sends.
        Touch(Captions.Retry);
        Answer(RequestGuildDetailInfo, new GuildDetailInfoClass { guildName = "StormyAnvils" });

        Assert.Contains("StormyAnvils", LoadedTexts);
    }

    [Fact]
    public void The_list_of_another_guilds_members_says_how_far_they_have_come()
    {
        OpenWindow(eWindowType.GuildDetailInfo, OtherGuild);
        Answer(RequestGuildDetailInfo, new GuildDetailInfoClass { memberList = [new() { userNo = 201, userNickName = "Sorrel", realMaxClearStage = 500 }] });

        TouchTab(ListOfMembersTab);

        // The expected text is put together from the localised caption and the value, so the check
        // holds in whatever language the tests run.
        Assert.Contains(Phrase.NameAndValue(Locale.Text(ClearedStage), "500"), Window.Find<PersonRow>("Sorrel").Read(), StringComparison.Ordinal);
    }

    [Fact]
    public void The_player_knows_his_own_stage_so_the_list_of_members_doesnt_say_it()
    {
        LeadGuild(memberCount: 1);
        // With a member count of 1 the player is the only member, so the list has a single row.
        // The 300 is there to be searched for: it mustn't appear anywhere in the window's text, so
        // nothing else on show may contain these digits.
        Guild.GetGuildMember(DataManager.GetUserNo())!.realMaxClearStage = 300;

        OpenWindow(eWindowType.GuildDetailInfo, OwnGuild);
        TouchTab(ListOfMembersTab);

        Assert.DoesNotContain("300", WindowText, StringComparison.Ordinal);
    }

    [Theory]
    //          tab                rows
    [InlineData(HomeOfGuildTab,    15)]    // what the levels bring
    [InlineData(ListOfMembersTab,  2)]
    [InlineData(MasterResearchTab, 3)]
    [InlineData(MemberResearchTab, 1)]
    public void Each_tab_lists_what_the_server_has_sent_about_another_guild(string tab, int rowCount)
    {
        OpenWindow(eWindowType.GuildDetailInfo, OtherGuild);
        // The three lists have different lengths, 2, 3 and 1, so a tab that showed the list of
        // another would fail. The 15 rows of the first tab aren't among them: this answer sets
        // nothing about levels.
        Answer(RequestGuildDetailInfo, new GuildDetailInfoClass
        {
            memberList = [new(), new()],
            masterResearchList = [new(), new(), new()],
            userResearchList = [new()],
        });

        TouchTab(tab);

        // Adds up the active rows of the lists in the whole window, not just those of the open
        // tab. Rows of another tab that stayed active would make the sum too high.
        Assert.Equal(rowCount, Window.GetComponentsInChildren<ListPanel>().Sum(list => list.Content.Children.Count(row => row.IsActive)));
        CheckThatNoRowCoversAnother();
    }

    [Fact]
    public void The_other_tabs_take_the_place_of_the_guilds_yard()
    {
        OpenWindow(eWindowType.GuildDetailInfo, OtherGuild);
        Answer(RequestGuildDetailInfo, new GuildDetailInfoClass());
        GuildYard yard = Window.GetComponentsInChildren<GuildYard>().Single();
        // Read before the touch, which changes it. The yard itself is kept in a variable so that
        // the same object can be asked again afterwards.
        bool isShownAtFirst = yard.Object.IsActive;

        TouchTab(ListOfMembersTab);

        Assert.True(isShownAtFirst);
        Assert.False(yard.Object.IsActive);
    }

    [Fact]
    public void The_news_of_the_guild_begin_with_its_name_and_its_way_to_the_next_level()
    {
        LeadGuild();
        Guild.guildInfo.guildName = "LanternOak";
        Guild.guildInfo.guildExperience = 105;    // of the 210 that the first level asks for

        OpenWindow(eWindowType.GuildNews);

        Assert.Contains("LanternOak", LoadedTexts);
        // The text joins the 105 set above, the 210 of the first level and their share, 105 / 210
        // = 50%. If the first level asks for another amount, the last two numbers change.
        Assert.Contains("105/210(50%)", LoadedTexts);
    }

    [Fact]
    public void The_guilds_ranks_are_unknown_until_the_server_has_sent_them()
    {
        LeadGuild();
        OpenWindow(eWindowType.GuildNews);
        string unknownRank = Phrase.NameAndValue(Locale.Text(CurrentRank), "-");
        // Has to be noted before the answer arrives, because the answer replaces the dash.
        bool isUnknownAtFirst = LoadedTexts.Contains(unknownRank);

        // All four rankings are filled, so no dash may remain. The one rating that isn't zero,
        // 1234, is looked for with its thousands separator.
        Answer(RequestGuildCurrentBattleInfo, new GuildCurrentBattleInfoClass { rankRanking = [1, 2, 3, 4], rankRating = [0, 1234, 0, 0] });

        Assert.True(isUnknownAtFirst);
        Assert.DoesNotContain(unknownRank, LoadedTexts);
        Assert.Contains("1,234", LoadedTexts);
    }

    [Fact]
    public void Ranks_that_couldnt_be_loaded_are_requested_when_the_player_returns_to_their_tab()
    {
        LeadGuild();
        OpenWindow(eWindowType.GuildNews);
        LoseAnswer(RequestGuildCurrentBattleInfo);
        // Counted after the loss, so that the test depends only on the one request that the return
        // to the tab adds, not on how many the opening has sent.
        int earlierRequests = CountRequests(RequestGuildCurrentBattleInfo);

        TouchTab(AttendanceTab);
        TouchTab(BattlesTab);

        // The player is also told of the failure. Unlike the tabs with a retry button, this one
        // loads again merely by being left and opened once more.
        Assert.True(WaitForMessage(Messages.Error));
        Assert.Equal(earlierRequests + 1, CountRequests(RequestGuildCurrentBattleInfo));
    }

    /// <summary>The tick of somebody who wasn't here is nearly transparent.</summary>
    [Fact]
    public void A_tick_shows_which_members_were_here_today()
    {
        LeadGuild();
        OpenWindow(eWindowType.GuildNews);

        TouchTab(AttendanceTab);
        // Olgan isn't in the answer at all, which has to count the same as being absent.
        Answer(RequestGuildAttendanceInfo, new GuildAttendanceInfoClass { attendance = [new() { userNo = Mirael, isAttendance = true }] });

        Assert.Equal(1f, GetTickOpacity("Mirael"));
        // A range instead of an exact value leaves the design free to choose how faint the tick
        // is. Both bounds are included, so an invisible tick passes too.
        Assert.InRange(GetTickOpacity("Olgan"), 0f, 0.2f);
        Assert.False(IsWindowLoading);
        CheckThatNoRowCoversAnother();

        static float GetTickOpacity(string member) =>
            Window.Find<PersonRow>(member).Object.GetComponentsInChildren<Sprite>().Single(sprite => sprite.SpriteName == "check").Color.A;
    }

    [Theory]
    [InlineData(AttendanceTab, RequestGuildAttendanceInfo)]
    [InlineData(ExperienceTab, RequestGuildExperienceLog)]
    [InlineData(RewardsTab,    GetGuildBattleRewardInfo)]
    public void A_tab_that_couldnt_be_loaded_is_requested_again_by_a_button(string tab, eServerAPIType request)
    {
        LeadGuild();
        OpenWindow(eWindowType.GuildNews);
        TouchTab(tab);
        // The request has to be the one that the tab sends, which is why the cases name them in
        // pairs.
        LoseAnswer(request);
        int earlierRequests = CountRequests(request);

        Touch(Captions.Retry);

        Assert.Equal(earlierRequests + 1, CountRequests(request));
    }

    [Fact]
    public void A_late_answer_fills_the_tab_for_which_it_was_requested()
    {
        LeadGuild(memberCount: 5);
        OpenWindow(eWindowType.GuildNews);
        TouchTab(AttendanceTab);

        TouchTab(ExperienceTab);
        // The answer comes while the experience tab is open, whose own request is still
        // unanswered. People counted now could only have come from the wrong tab's answer.
        Answer(RequestGuildAttendanceInfo, new GuildAttendanceInfoClass());
        int peopleInOtherTab = ShownPeople.Count();
        TouchTab(AttendanceTab);

        Assert.Equal(0, peopleInOtherTab);
        // The answer listed nobody, yet five rows appear: they come from the guild's members, and
        // the answer only says who was here.
        Assert.Equal(5, ShownPeople.Count());
        // Still one request, since the answer that came while the tab was hidden is kept and
        // coming back doesn't ask again.
        Assert.Equal(1, CountRequests(RequestGuildAttendanceInfo));
    }

    [Fact]
    public void Each_time_the_window_opens_its_tabs_are_loaded_again_without_old_rows()
    {
        LeadGuild(memberCount: 5);
        OpenWindow(eWindowType.GuildNews);
        TouchTab(AttendanceTab);
        Answer(RequestGuildAttendanceInfo, new GuildAttendanceInfoClass());
        CloseWindows();

        OpenWindow(eWindowType.GuildNews);
        TouchTab(AttendanceTab);
        Answer(RequestGuildAttendanceInfo, new GuildAttendanceInfoClass());

        // Rows left from the first opening would make this 10. The two requests show that
        // attendance is loaded anew per opening, unlike the rewards, which are kept.
        Assert.Equal(5, ShownPeople.Count());
        Assert.Equal(2, CountRequests(RequestGuildAttendanceInfo));
    }

    [Fact]
    public void A_guild_that_has_no_experience_yet_says_so()
    {
        // Without arguments the server answers with an empty log. The text is expected for that
        // answer, not for one that is still awaited.
        OpenExperience();

        Assert.Contains(Locale.Text(GuildHasNoExperienceYet), LoadedTexts);
    }

    [Fact]
    public void What_has_brought_the_guild_experience_is_listed_one_below_the_other()
    {
        // Two events are needed for the check that rows don't cover each other. They differ only
        // in the member, so both names must appear for both rows to be there.
        OpenExperience(
            new GuildExperienceLogClass { userNo = Mirael, nickname = "Mirael", guildExpLogType = MemberAttendance, logTime = Util.Now() },
            new GuildExperienceLogClass { userNo = Olgan, nickname = "Olgan", guildExpLogType = MemberAttendance, logTime = Util.Now() });

        Assert.Contains("Mirael", WindowText, StringComparison.Ordinal);
        Assert.Contains("Olgan", WindowText, StringComparison.Ordinal);
        Assert.False(IsWindowLoading);
        CheckThatNoRowCoversAnother();
    }

    [Fact]
    public void A_touch_on_what_a_member_has_done_for_the_guild_opens_the_members_profile()
    {
        OpenExperience(new GuildExperienceLogClass { userNo = Mirael, nickname = "Mirael", guildExpLogType = MemberAttendance, logTime = Util.Now() });

        Touch(Window.Find<ListRow>("Mirael"));

        Assert.Equal(eWindowType.PlayerProfile, ShownWindow);
    }

    [Theory]
    //          event                 experience
    [InlineData(MemberAttendance,     5)]
    [InlineData(MemberGuildBattleWin, 2)]
    [InlineData(ResearchCompleted,    2)]
    public void For_what_a_member_does_the_log_names_the_member_and_the_experience_of_the_guild(eGuildExperienceLogType logType, int experience)
    {
        // The entry carries no amount, so the experience at the end of the text follows from the
        // kind of event alone, such as +5 for attendance.
        string text = GuildExpLogRow.GetText(new() { guildExpLogType = logType, nickname = "Mirael" });

        Assert.Contains(" Mirael", text, StringComparison.Ordinal);
        Assert.EndsWith($" +{experience}", text, StringComparison.Ordinal);
    }

    [Theory]
    //          event               members  experience
    [InlineData(MemberAttendance5,  5,       20)]
    [InlineData(MemberAttendance10, 10,      30)]
    [InlineData(MemberAttendance20, 20,      50)]
    public void When_many_members_were_here_on_a_day_the_log_says_how_many_and_what_it_has_brought(eGuildExperienceLogType logType, int members, int experience)
    {
        // No nickname is given, since the event concerns many members. Both numbers follow from
        // the kind of event, for example 5 members and +20.
        string text = GuildExpLogRow.GetText(new() { guildExpLogType = logType });

        // The space before the number keeps a longer one from passing: " 5" isn't found in " 15",
        // nor in " +50", where a plus sign follows the space.
        Assert.Contains($" {members}", text, StringComparison.Ordinal);
        Assert.EndsWith($" +{experience}", text, StringComparison.Ordinal);
    }

    [Fact]
    public void An_event_that_only_a_newer_version_of_the_game_knows_has_no_text()
    {
        // C# lets a number without a named value be cast to an enum, so the test can send such an
        // event. The nickname is filled in so that the empty text can't be put down to a missing
        // name.
        const eGuildExperienceLogType unknownEvent = (eGuildExperienceLogType)6;

        string text = GuildExpLogRow.GetText(new() { guildExpLogType = unknownEvent, nickname = "Mirael" });

        Assert.Equal("", text);
    }

    [Theory]
    //          battle           points  jewels
    [InlineData(Elite,           "200",  20)]
    [InlineData(GuildExperience, "300",  30)]
    public void The_rewards_of_a_season_are_those_of_the_chosen_battle(eGuildBattleType battle, string points, int jewels)
    {
        OpenRewards((RepresentativeHero, Points: 100, Jewels: 10), (Elite, Points: 200, Jewels: 20), (GuildExperience, Points: 300, Jewels: 30));

        // The list starts with the representatives' battle, so its name is the caption to touch.
        // Their 10 jewels must be gone afterwards, not merely joined by the new ones.
        Choose(Util.GetGuildBattleName(battle), inPlaceOf: Util.GetGuildBattleName(RepresentativeHero));

        Assert.Contains(points, WindowText, StringComparison.Ordinal);
        Assert.Contains(Phrase.Amount(eAssetType.Jewel, jewels), LoadedTexts);
        Assert.DoesNotContain(Phrase.Amount(eAssetType.Jewel, 10), LoadedTexts);
        Assert.False(IsWindowLoading);
    }

    [Fact]
    public void Each_time_the_rewards_are_opened_they_begin_with_those_for_the_representatives()
    {
        OpenRewards((RepresentativeHero, Points: 100, Jewels: 10), (Elite, Points: 200, Jewels: 20), (GuildExperience, Points: 300, Jewels: 30));
        Choose(Util.GetGuildBattleName(Elite), inPlaceOf: Util.GetGuildBattleName(RepresentativeHero));
        CloseWindows();

        OpenWindow(eWindowType.GuildNews);
        // No answer is given this time: the rewards from the first visit are still there, but the
        // choice of battle isn't. The ranking window does the opposite and remembers the choice.
        TouchTab(RewardsTab);

        Assert.Contains(Phrase.Amount(eAssetType.Jewel, 10), LoadedTexts);
    }

    [Fact]
    public void Rewards_that_the_server_has_sent_arent_requested_again()
    {
        OpenRewards((RepresentativeHero, Points: 100, Jewels: 10));
        CloseWindows();

        OpenWindow(eWindowType.GuildNews);
        TouchTab(RewardsTab);

        // Counts across both openings, so the one request is that of the first visit.
        Assert.Equal(1, CountRequests(GetGuildBattleRewardInfo));
    }

    [Fact]
    public void The_ranking_opens_with_the_kind_of_battle_that_the_player_has_looked_at_last()
    {
        OpenWindow(eWindowType.GuildRanking);
        // Normal is expected as the first choice here and in the next test, so the remembered kind
        // mustn't carry over from one test to another.
        Choose(Util.GetGuildBattleName(Elite), inPlaceOf: Util.GetGuildBattleName(Normal));
        CloseWindows();

        OpenWindow(eWindowType.GuildRanking);

        Assert.Contains(Util.GetGuildBattleName(Elite), LoadedTexts);
    }

    [Fact]
    public void A_ranking_goes_back_five_seasons()
    {
        // Comes before the window opens, since the choices are counted back from the running
        // season: 10 gives 9, 8, 7, 6 and 5 below the current one.
        BeginSeason(10);
        OpenWindow(eWindowType.GuildRanking);
        Choose(Util.GetGuildBattleName(Elite), inPlaceOf: Util.GetGuildBattleName(Normal));

        string[] choices = OpenChoices(CurrentSeason);

        string season = Locale.Text(Season);
        Assert.Equal([Locale.Text(CurrentSeason), $"{season} 9", $"{season} 8", $"{season} 7", $"{season} 6", $"{season} 5"], choices);
    }

    [Fact]
    public void In_the_ranking_the_players_guild_stands_highlighted_above_the_others()
    {
        LeadGuild();
        Guild.guildInfo.guildName = "LanternOak";
        OpenWindow(eWindowType.GuildRanking);

        GuildRankingInfoClass[] bestGuilds = [new() { guildNo = 8, guildName = "StormyAnvils", ranking = 1 }, new() { guildNo = 9, guildName = "Night Owls", ranking = 2 }];
        // The own guild is 30th and not among the best, so it comes in a field of its own. The
        // answer gives it no name; the row takes that from Guild.guildInfo.
        Answer(GuildRankingList, new GuildRankingDataClass { myGuildRanking = new() { guildNo = OwnGuild, ranking = 30 }, rankingList = bestGuilds });

        // The order is compared too: the own guild stands first despite its rank of 30.
        Assert.Equal(["LanternOak", "StormyAnvils", "Night Owls"], ShownPeople.Select(ReadGuildName));
        Assert.Equal(["LanternOak"], ShownPeople.Where(IsHighlighted).Select(ReadGuildName));
        CheckThatNoRowCoversAnother();
    }

    [Fact]
    public void The_tickets_of_the_members_are_listed_without_those_of_an_earlier_visit()
    {
        LeadGuild();

        for (int visit = 1; visit <= 2; visit++)
        {
            // Closing at the start of a round rather than at its end leaves the second visit's
            // window open for the checks. In the first round there is no window to close.
            CloseWindows();
            OpenWindow(eWindowType.GuildBattleActivityLog);
            Answer(RequestGuildBattleActivityLog, new GuildBattleActivityLogDataClass { logList = [new() { userNo = Mirael, ticket = 4 }, new() { userNo = Olgan, ticket = 5 }] });
        }

        // Two rows, not the four that both visits together would give.
        Assert.Equal(2, ShownPeople.Count());
        CheckThatNoRowCoversAnother();
    }

    /// <summary>The name in a row of the ranking, which stands behind the rank.</summary>
    static string ReadGuildName(PersonRow row) => row.Object.GetVisibleTexts().ElementAt(1);

    /// <summary>
    /// The highlight is read from the state of the row's button, not from a colour.
    /// </summary>
    static bool IsHighlighted(PersonRow row) => row.Object.GetRequiredComponent<KitButton>().IsChosen;

    /// <summary>Lets the server say that this season of each kind of battle is running.</summary>
    static void BeginSeason(int number)
    {
        // One number per kind of battle, all the same, so the season doesn't depend on which kind
        // is chosen.
        var seasons = new GuildBattleInfoClass { seasonCount = [number, number, number] };
        // Hands the result straight to its receiver instead of answering a request, so no window
        // has to have asked for it.
        DataManager.Instance.commonData.guildBattleInfo.OnResult(GetGuildBattleInfo, eServerResult.OK, seasons);
    }

    /// <summary>Opens the tab that says what has brought the guild experience.</summary>
    void OpenExperience(params GuildExperienceLogClass[] events)
    {
        LeadGuild();
        OpenWindow(eWindowType.GuildNews);
        // Opening the tab sends the request that is answered next, so these two steps can't be
        // swapped.
        TouchTab(ExperienceTab);
        Answer(RequestGuildExperienceLog, new GuildExperienceLogDataClass { logList = events });
    }

    /// <summary>Opens the tab with the rewards, which the server sends. Each kind of battle has a single one, for the first rank.</summary>
    void OpenRewards(params (eGuildBattleType Battle, int Points, int Jewels)[] rewards)
    {
        LeadGuild();
        OpenWindow(eWindowType.GuildNews);
        TouchTab(RewardsTab);
        // Battle isn't sent along: the place in the list decides which battle a reward belongs to.
        // Callers therefore have to keep the order RepresentativeHero, Elite, GuildExperience. The
        // asset and amount arrays belong together by index.
        GuildBattleRewardRanking[] rankings = [.. rewards.Select(reward => new GuildBattleRewardRanking
        {
            rewardItem = [new() { tier = 1, guildPointAmount = reward.Points, asset = [eAssetType.Jewel], amount = [reward.Jewels] }],
        })];
        Answer(GetGuildBattleRewardInfo, new GuildBattleRewardInfoClass { rankingList = rankings });
    }

    /// <summary>Opens a list of choices by the one that is chosen now.</summary>
    /// <returns>All choices.</returns>
    static string[] OpenChoices(string chosenNow)
    {
        // The touch goes to the text on show, so the caller has to know the present choice. The
        // list stays open afterwards, and Choose relies on that.
        Touch(chosenNow);
        return [.. OpenList.GetVisibleTexts()];
    }

    static void Choose(string choice, string inPlaceOf)
    {
        OpenChoices(inPlaceOf);
        // Searches only in the open list, as the same name may also stand in the window below.
        // Single fails if the choice is missing or appears twice. The touch goes to the label's
        // parent, which is the entry itself.
        Touch(OpenList.GetComponentsInChildren<Label>().Single(label => label.Text == choice).Object.Parent!);
    }

    /// <summary>The open list of choices, which lies over all windows.</summary>
    static SceneObject OpenList => CanvasLayer.Get(eCanvasLayer.Hints).Children.Single(child => child.Name == "drop-down");
}
