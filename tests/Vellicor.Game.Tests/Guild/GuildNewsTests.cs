using static Roveru77.eServerAPIType;

namespace Vellicor.Game.Tests;

/// <summary>What the game makes of news about guilds that arrive late, in another order than requested, or not at all.</summary>
public sealed class GuildNewsTests : GuildWindowPlay
{
    [Fact]
    public void A_player_is_told_when_a_guild_accepts_the_application_later()
    {
        AnswerGuild(new UserGuildInfo());
        AnswerGuild(new UserGuildInfo { guildNo = 7 });
        Assert.True(WaitForMessage("길드 가입이 완료되었습니다."));
    }

    [Fact]
    public void News_from_before_the_last_save_dont_bring_back_the_players_old_name()
    {
        AnswerOldName();
        NicknameAndPortrait.Set("Mirael");
        AnswerOldName();
        Assert.Equal("Mirael", Guild.GetGuildMember(DataManager.GetUserNo())!.userNickName);

        static void AnswerOldName() =>
            AnswerGuild(new UserGuildInfo { guildNo = 7, guildMemerList = [new() { userNo = DataManager.GetUserNo(), userNickName = "Olgan" }] });
    }

    [Fact]
    public void The_members_heroes_are_requested_again_until_the_server_has_sent_them()
    {
        AnswerGuild(guildNo: 7);
        play.Server.Answer("", error: "offline");
        play.Step(1f);
        AnswerGuild(guildNo: 7);
        Assert.Equal(2, CountRequests(RequestGuildArmy));

        Guild.army.OnResult(RequestGuildArmy, eServerResult.OK, new GuildArmyInfoClass());
        AnswerGuild(guildNo: 7);
        Assert.Equal(2, CountRequests(RequestGuildArmy));
    }

    [Fact]
    public void The_members_heroes_are_requested_again_when_another_player_takes_the_place_of_a_member()
    {
        AnswerGuild(guildNo: 7, members: [77, 78]);
        Guild.army.OnResult(RequestGuildArmy, eServerResult.OK, new GuildArmyInfoClass());
        AnswerGuild(guildNo: 7, members: [78, 77]);
        Assert.Equal(1, CountRequests(RequestGuildArmy));

        AnswerGuild(guildNo: 7, members: [77, 79]);
        Assert.Equal(2, CountRequests(RequestGuildArmy));
    }

    /// <summary>When the game was ended between the payment and the delivery, the gift is delivered at the next start, before the guild is loaded.</summary>
    [Fact]
    public void A_gift_is_sent_when_the_members_of_its_guild_are_loaded()
    {
        GuildGiftOutbox.Instance.Send([new() { userNo = 78, amount = 5 }]);
        Assert.Equal(0, CountRequests(SendGuildGift));

        // Another account on the same machine is in another guild, and doesn't send the gift.
        DataManager.Instance.userData.userSaveData.no++;
        AnswerGuild(guildNo: 8, members: [79]);
        DataManager.Instance.userData.userSaveData.no--;

        AnswerGuild(guildNo: 7, members: [77, 78]);
        Assert.Equal(1, CountRequests(SendGuildGift));
        Fail(SendGuildGift);
        Assert.True(WaitForMessage("선물을 보내지 못했습니다. 곧 다시 보냅니다."));
    }

    [Fact]
    public void The_window_of_a_guild_never_shows_another_one()
    {
        Guild.UpdateGuildInfo(new UserGuildInfo { guildNo = 7, guildName = "Own", guildMemerList = [new() { userNo = 77, userNickName = "me" }] });
        ShellPlay.Windows.Show(play, eWindowType.GuildDetailInfo, 8);
        GuildDetailInfo window = GetWindow<GuildDetailInfo>();
        Fail(RequestGuildDetailInfo);
        window.ShowTab(1);
        Assert.Empty(window.Object.GetComponentsInChildren<PersonRow>());

        // The answer about the guild 8 arrives when the player already looks at the own guild.
        window.Show(8);
        window.Show(7);
        Answer(RequestGuildDetailInfo, new GuildDetailInfoClass { guildName = "Other", memberList = [new(), new()] });
        window.ShowTab(1);
        Assert.Single(window.Object.GetComponentsInChildren<PersonRow>());
        Assert.False(window.Object.GetComponentsInChildren<GuildYard>().Single().Object.IsActive);
        Assert.Equal(2, CountRequests(RequestGuildDetailInfo));
    }

    [Fact]
    public void Each_tab_about_another_guild_replaces_what_was_shown_of_the_own_one()
    {
        const int membersTab = 1;
        AnswerGuild(new UserGuildInfo { guildNo = 7, guildName = "LanternOak", guildMemerList = [new() { userNo = 77, realMaxClearStage = 300 }] });
        ShellPlay.Windows.Show(play, eWindowType.GuildDetailInfo, 7);
        GuildDetailInfo window = GetWindow<GuildDetailInfo>();
        window.ShowTab(membersTab);
        Assert.DoesNotContain("스테이지 클리어: 300", WindowText, StringComparison.Ordinal);    // the player knows the own stage
        window.Show(8);

        // Until there is an answer, the window only has its title, and dots that say that the game is waiting.
        Assert.Equal(["길드 정보"], WindowText.Split('\n').Where(text => text.Trim('.').Length > 0));

        Answer(RequestGuildDetailInfo, new GuildDetailInfoClass
        {
            guildName = "StormyAnvils",
            memberList = [new() { userNo = 201, realMaxClearStage = 500 }, new() { userNo = 202 }],
            masterResearchList = [new() { level = 3 }, new() { level = 1 }, new()],
            userResearchList = [new() { exp = 110 }, new()],
        });
        Assert.Contains("StormyAnvils", WindowText, StringComparison.Ordinal);
        Assert.DoesNotMatch(@"(?m)^\.+$", WindowText);
        Assert.Equal(2, window.Object.GetComponentsInChildren<GuildYardFigure>().Count(figure => figure.Object.IsActive));
        int[] rowCounts = [15, 2, 3, 2];
        for (int tab = 0; tab < rowCounts.Length; tab++)
        {
            window.ShowTab(tab);
            play.Step(0.1f);
            Assert.Equal(rowCounts[tab], window.Object.GetComponentsInChildren<ListPanel>().Sum(CountVisibleRows));
            CheckThatNoRowCoversAnother();
            Assert.Equal(tab == membersTab, WindowText.Contains("스테이지 클리어: 500", StringComparison.Ordinal));
        }

        static int CountVisibleRows(ListPanel list) => list.Content.Children.Count(row => row.IsActive);
    }

    [Fact]
    public void Late_answers_fill_their_own_tab_and_failed_ones_are_requested_again()
    {
        Guild.UpdateGuildInfo(new UserGuildInfo { guildNo = 7, guildMemerList = [new() { userNo = 77 }, new() { userNo = 78 }] });
        ShellPlay.Windows.Show(play, eWindowType.GuildNews);
        GuildNews window = GetWindow<GuildNews>();
        string unknownRank = Phrase.NameAndValue(Locale.Text("현재 길드 순위"), "-");
        Assert.Equal(4, window.Object.GetComponentsInChildren<Label>().Count(label => label.Text == unknownRank));

        const int attendanceTab = 1;
        window.ShowTab(attendanceTab);
        window.ShowTab(GuildNews.LogTab);
        window.OnResult(RequestGuildAttendanceInfo, eServerResult.OK, new GuildAttendanceInfoClass());
        window.OnResult(RequestGuildExperienceLog, eServerResult.ERROR, "");
        Assert.Equal(2, window.Object.GetComponentsInChildren<PersonRow>().Count());
        Assert.Equal(0, CountVisibleMembers());

        window.ShowTab(attendanceTab);
        Assert.Equal(2, CountVisibleMembers());
        window.ShowTab(GuildNews.LogTab);
        Assert.Equal(1, CountRequests(RequestGuildAttendanceInfo));
        Assert.Equal(2, CountRequests(RequestGuildExperienceLog));

        int CountVisibleMembers() => window.Object.GetComponentsInChildren<PersonRow>().Count(row => row.Object.IsActive);
    }

    [Fact]
    public void A_ranking_that_is_opened_for_a_kind_of_battle_names_it()
    {
        ShellPlay.Windows.Show(play, eWindowType.GuildRanking);
        GuildRanking window = GetWindow<GuildRanking>();
        window.ShowRanking(eGuildBattleType.Elite);
        Assert.Equal((int)eGuildBattleType.Elite, window.Object.GetComponentsInChildren<DropDown>().First().ChosenIndex);

        // The next time, the window opens with the kind of battle that was shown last.
        CloseWindows();
        ShellPlay.Windows.Show(play, eWindowType.GuildRanking);
        Assert.Equal((int)eGuildBattleType.Elite, window.Object.GetComponentsInChildren<DropDown>().First().ChosenIndex);
    }

    [Fact]
    public void A_ranking_goes_back_five_seasons()
    {
        var seasons = new GuildBattleInfoClass { seasonCount = [10, 10, 10] };
        DataManager.Instance.commonData.guildBattleInfo.OnResult(GetGuildBattleInfo, eServerResult.OK, seasons);
        ShellPlay.Windows.Show(play, eWindowType.GuildRanking);
        GuildRanking window = GetWindow<GuildRanking>();
        window.ShowRanking(eGuildBattleType.Elite);
        Answer(GuildRankingList, new GuildRankingDataClass { rankingList = [new() { guildNo = 8 }, new() { guildNo = 9 }] });
        CheckThatNoRowCoversAnother();
        DropDown seasonChoice = window.Object.GetComponentsInChildren<DropDown>().ElementAt(1);
        Assert.Equal(["현재 시즌", "시즌 9", "시즌 8", "시즌 7", "시즌 6", "시즌 5", ""], Enumerable.Range(0, 7).Select(GetSeason));

        string GetSeason(int index)
        {
            seasonChoice.ChosenIndex = index;
            return seasonChoice.Object.GetRequiredComponent<KitButton>().Caption!.Text;
        }
    }

    [Fact]
    public void The_members_tickets_are_listed_each_time_the_window_opens()
    {
        GuildBattleActivityLogInfoClass[] log = [new() { userNo = 77, ticket = 4 }, new() { userNo = 101, ticket = 5 }];
        JoinGuild(memberCount: 3);
        for (int visit = 0; visit < 2; visit++)
        {
            ShellPlay.Windows.Show(play, eWindowType.GuildBattleActivityLog);
            Answer(RequestGuildBattleActivityLog, new GuildBattleActivityLogDataClass { logList = log });
            Assert.Equal(2, GetWindow<GuildBattleActivityLog>().Object.GetComponentsInChildren<PersonRow>().Count());
            CheckThatNoRowCoversAnother();
            CloseWindows();
        }
    }

    /// <summary>Each answer and each change of the guild by the player itself begins the two minutes anew.</summary>
    [Fact]
    public void The_guild_is_requested_two_minutes_after_the_last_news()
    {
        AnswerGuild(guildNo: 7);
        int requestCount = CountRequests(RequestGuildInfo);
        Update(seconds: 100f);
        AnswerGuild(guildNo: 7);
        Update(seconds: 100f);
        Guild.UpdateGuildInfo(Guild.guildInfo);
        Update(seconds: 100f);
        Assert.Equal(requestCount, CountRequests(RequestGuildInfo));
        Update(seconds: 30f);
        Assert.Equal(requestCount + 1, CountRequests(RequestGuildInfo));

        void Update(float seconds)
        {
            for (float elapsed = 0f; elapsed < seconds; elapsed += play.World.DeltaTime)
                Guild.Update();
        }
    }

    /// <param name="type">The kind of a log entry. A newer server may send kinds that this version of the game doesn't know.</param>
    [Theory]
    [InlineData(eGuildExperienceLogType.MemberAttendance, "유저 Mirael 출석 길드 경험치 보상 +5")]
    [InlineData(eGuildExperienceLogType.MemberAttendance5, "길드원 출석 5명 길드 경험치 보상 +20")]
    [InlineData(eGuildExperienceLogType.MemberAttendance10, "길드원 출석 10명 길드 경험치 보상 +30")]
    [InlineData(eGuildExperienceLogType.MemberAttendance20, "길드원 출석 20명 길드 경험치 보상 +50")]
    [InlineData(eGuildExperienceLogType.MemberGuildBattleWin, "유저 Mirael 길드전 승리 경험치 보상 +2")]
    [InlineData(eGuildExperienceLogType.ResearchCompleted, "유저 Mirael 연구 완료 길드 경험치 보상 +2")]
    [InlineData((eGuildExperienceLogType)6, "")]
    public void The_log_says_who_has_brought_how_much_experience(eGuildExperienceLogType type, string text) =>
        Assert.Equal(text, GuildExpLogRow.GetText(new() { guildExpLogType = type, nickname = "Mirael" }));

    [Fact]
    public void Each_tab_about_the_guild_shows_what_the_server_has_answered()
    {
        JoinGuild(memberCount: 3);
        Guild.guildInfo.guildName = "LanternOak";
        Guild.guildInfo.guildExperience = 105;
        ShellPlay.Windows.Show(play, eWindowType.GuildNews);
        GuildNews window = GetWindow<GuildNews>();
        Assert.Contains("LanternOak", WindowText, StringComparison.Ordinal);
        Assert.Contains("105/210(50%)", WindowText, StringComparison.Ordinal);
        Fail(RequestGuildCurrentBattleInfo);
        Assert.True(WaitForMessage(Messages.Error));
        window.ShowTab(0);
        Answer(RequestGuildCurrentBattleInfo, new GuildCurrentBattleInfoClass { totalWin = 11, rankRating = [0, 1234, 0, 0] });
        Assert.Contains("1,234", WindowText, StringComparison.Ordinal);

        window.ShowTab(1);
        Fail(RequestGuildAttendanceInfo);
        Captions.FindVisibleButton(window.Object, Captions.Retry).Button.Click();
        Answer(RequestGuildAttendanceInfo, new GuildAttendanceInfoClass { attendance = [new() { userNo = 101, isAttendance = true }] });
        float[] tickOpacities = [.. window.Object.GetComponentsInChildren<Sprite>().Where(sprite => sprite.SpriteName == "check").Select(tick => tick.Color.A)];
        Assert.Equal([false, true, false], tickOpacities.Select(opacity => opacity == tickOpacities.Max()));
        CheckThatNoRowCoversAnother();
        Assert.DoesNotMatch(@"(?m)^\.+$", WindowText);    // the dots that say that the game is waiting

        window.ShowTab(GuildNews.LogTab);
        Fail(RequestGuildExperienceLog);
        Captions.FindVisibleButton(window.Object, Captions.Retry).Button.Click();
        Answer(RequestGuildExperienceLog, new GuildExperienceLogDataClass());
        Assert.Contains(Locale.Text("길드 경험치 로그가 없습니다."), WindowText, StringComparison.Ordinal);

        // The next time, everything is requested again. A touch on what a member has done opens the member's profile.
        CloseWindows();
        ShellPlay.Windows.Show(play, eWindowType.GuildNews);
        window.ShowTab(1);
        Answer(RequestGuildAttendanceInfo, new GuildAttendanceInfoClass());
        Assert.Equal(3, window.Object.GetComponentsInChildren<PersonRow>().Count());
        window.ShowTab(GuildNews.LogTab);
        GuildExperienceLogClass[] log =
        [
            new() { userNo = 101, nickname = "Mirael", guildExpLogType = eGuildExperienceLogType.MemberAttendance, logTime = Util.Now() },
            new() { guildExpLogType = eGuildExperienceLogType.MemberAttendance5, logTime = Util.Now() },
        ];
        Answer(RequestGuildExperienceLog, new GuildExperienceLogDataClass { logList = log });
        CheckThatNoRowCoversAnother();
        SceneObject row = window.Object.GetComponentsInChildren<ListRow>().First(row => row.Object.IsActive).Object;
        row.GetRequiredComponent<Button>().Click();
        Assert.True(ShellPlay.Windows.IsTopWindow(eWindowType.PlayerProfile));
    }

    /// <summary>The rewards of the three kinds of battles bring 100, 200 and 300 guild points.</summary>
    [Fact]
    public void The_table_of_rewards_shows_those_of_the_chosen_battle()
    {
        const int rewardTab = 3;
        eGuildBattleType[] battles = [eGuildBattleType.RepresentativeHero, eGuildBattleType.Elite, eGuildBattleType.GuildExperience];
        JoinGuild(memberCount: 3);
        ShellPlay.Windows.Show(play, eWindowType.GuildNews);
        GuildNews window = GetWindow<GuildNews>();
        window.ShowTab(rewardTab);
        Fail(GetGuildBattleRewardInfo);
        Captions.FindVisibleButton(window.Object, Captions.Retry).Button.Click();
        GuildBattleRewardRanking[] rewards = [.. battles.Select(battle => new GuildBattleRewardRanking
        {
            rewardItem = [new() { tier = 1, guildPointAmount = 100 * (int)battle, asset = [eAssetType.Jewel], amount = [10 * (int)battle] }],
        })];
        Answer(GetGuildBattleRewardInfo, new GuildBattleRewardInfoClass { rankingList = rewards });

        DropDown battleChoice = window.Object.GetComponentsInChildren<DropDown>().Single();
        for (int i = 0; i < battles.Length; i++)
        {
            battleChoice.ChosenIndex = i;
            battleChoice.Changed!(i);
            CheckRewards(battles[i]);
        }

        // The next time, the rewards are known, and the list begins with the first kind of battle again.
        CloseWindows();
        ShellPlay.Windows.Show(play, eWindowType.GuildNews);
        window.ShowTab(rewardTab);
        CheckRewards(battles[0]);

        void CheckRewards(eGuildBattleType battle)
        {
            play.Step(0.1f);
            string[] texts = WindowText.Split('\n');
            Assert.Contains(Util.GetGuildBattleName(battle), texts);
            Assert.Contains(Phrase.Amount(eAssetType.Jewel, 10 * (int)battle), texts);
            Assert.EndsWith($" {100 * (int)battle}점", Assert.Single(texts, text => text.EndsWith('점')), StringComparison.Ordinal);
        }
    }
}
