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
        Assert.True(WaitForToast("길드 가입이 완료되었습니다."));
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
        Assert.Equal(2, CountRequests(RequestGuildDetailInfo));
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
    }

    /// <param name="type">The kind of a log entry. A newer server may send kinds that this version of the game doesn't know.</param>
    [Theory]
    [InlineData(eGuildExperienceLogType.MemberAttendance, true)]
    [InlineData((eGuildExperienceLogType)6, false)]
    public void The_log_of_experience_has_no_text_for_unknown_entries(eGuildExperienceLogType type, bool hasText)
    {
        string text = GuildExpLogRow.GetText(new() { guildExpLogType = type, nickname = "Mirael" });
        Assert.Equal(hasText, text.Contains("Mirael", StringComparison.Ordinal));
    }
}
