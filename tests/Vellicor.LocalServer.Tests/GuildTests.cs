/*
 * Follows guilds while simulated players and the player himself found, join, leave and lead them,
 * and checks what the server then says about members, applicants, mails and waiting times. A test
 * starts its own game, sends a request, usually moves the clock by hours or days, and reads the
 * guild again. For the rules that last thirty days, two helpers look at the guild once a day and
 * collect everybody they see. They also make sure that others did come, since an absence proves
 * nothing in a guild where nothing happens.
 */
namespace Vellicor.LocalServer.Tests;

/// <summary>Who joins and leaves guilds, and how the player finds one.</summary>
public class GuildTests
{
    /// <summary>The title of the mail with jewels that each member gets once a week.</summary>
    const string GuildGift = "길드 선물";

    [Fact]
    public async Task A_new_guild_has_enough_members_for_a_battle_after_an_hour_and_is_full_after_a_week()
    {
        await using GameWithServer game = await GameWithServer.StartWithPlayerAsync(highestStage: 500);

        await game.CreateGuild();
        int membersAtFirst = (await game.GetGuildMembers()).Length;
        game.Clock.Now += TimeSpan.FromHours(1);
        int membersAfterHour = (await game.GetGuildMembers()).Length;
        // The week begins after the first hour, so the last count is taken 7 days and 1 hour after
        // the founding.
        game.Clock.Now += TimeSpan.FromDays(7);
        int membersAfterWeek = (await game.GetGuildMembers()).Length;

        Assert.Equal(1, membersAtFirst);
        // The lower limit is the number of members that a battle needs. The upper one shows that
        // the guild doesn't fill up at once.
        Assert.InRange(membersAfterHour, GuildFormation.MinMembers, 10);
        Assert.Equal(CommonDefinition.MAXIMUM_GUILD_MEMBER_COUNT, membersAfterWeek);
    }

    [Fact]
    public async Task Whoever_has_a_guild_cant_found_another_one()
    {
        await using GameWithServer game = await GameWithServer.StartWithPlayerAsync(highestStage: 500);

        await game.CreateGuild("Night Owls");

        // Another name is used, so the refusal can't be due to a name that is already taken.
        await game.ExpectRefusal(Api.CreateGuild, new RequestCreateGuildClass { guildName = "Early Birds" });
    }

    [Fact]
    public async Task The_weekly_gift_of_the_guild_comes_when_somebody_else_has_joined_it()
    {
        await using GameWithServer game = await GameWithServer.StartWithPlayerAsync(highestStage: 500);

        await game.CreateGuild();
        // At this moment the founder is still alone, so there is nobody yet whose joining could
        // bring the gift.
        MailInfoClass[] mailsBefore = await game.GetMails();
        game.Clock.Now += TimeSpan.FromHours(1);
        MailInfoClass[] mails = await game.GetMails();

        Assert.DoesNotContain(mailsBefore, mail => mail.title == GuildGift);
        // Single also makes sure that the gift comes only once, however many have joined within
        // the hour.
        MailInfoClass gift = Assert.Single(mails, mail => mail.title == GuildGift);
        Assert.Equal(eAssetType.Jewel, gift.assetList![0].assetType);
    }

    /// <summary>A guild that simulated players have founded gets a new member on some evenings.</summary>
    [Fact]
    public async Task A_guild_that_the_player_has_joined_gets_at_most_one_new_member_a_day()
    {
        await using GameWithServer game = await GameWithServer.StartWithPlayerAsync(highestStage: 500);
        // The smallest guild has the most room, so a lack of free places is least likely to keep
        // new members away during the six days.
        await game.JoinGuild((await FindSmallestOpenGuild(game)).no);

        List<int> newMembersOfDays = [];
        while (newMembersOfDays.Count < 6)
        {
            int membersBefore = (await game.GetGuildMembers()).Length;
            game.Clock.Now += TimeSpan.FromDays(1);
            // Each entry is the difference between two counts a day apart: 12, 13 and 13 members
            // give 1 and 0.
            newMembersOfDays.Add((await game.GetGuildMembers()).Length - membersBefore);
        }

        Assert.All(newMembersOfDays, newMembers => Assert.InRange(newMembers, 0, 1));
        // Both kinds of day must occur. A guild that never grows would pass the check of the
        // range, and so would one that grows daily.
        Assert.Contains(0, newMembersOfDays);
        Assert.Contains(1, newMembersOfDays);
    }

    [Fact]
    public async Task An_expelled_member_doesnt_come_back_for_thirty_days()
    {
        await using GameWithServer game = await GameWithServer.StartWithGuildAsync();
        // The founder stands first in the list, so the last member is somebody else.
        int expelledMember = (await game.GetGuildMemberNumbers())[^1];

        await game.ExpelMember(expelledMember);

        Assert.DoesNotContain(expelledMember, await FindAllMembersOfNextThirtyDays(game));
    }

    [Fact]
    public async Task A_rejected_applicant_doesnt_apply_again_for_thirty_days()
    {
        await using GameWithServer game = await GameWithServer.StartWithGuildAsync(needsApproval: true);
        // In a guild that needs approval, others wait as applicants instead of becoming members.
        // The index throws if nobody has applied.
        int rejectedApplicant = (await GetApplicants(game))[^1].userNo;

        await Decide(game, rejectedApplicant, accept: false);

        // The applicants are collected from right after the rejection, so this also proves that he
        // has left the list.
        Assert.DoesNotContain(rejectedApplicant, await FindAllApplicantsOfNextThirtyDays(game));
    }

    [Fact]
    public async Task Only_those_apply_to_a_guild_who_have_cleared_the_stage_that_members_need()
    {
        // The player has come less far than in the other tests. If applicants were chosen only by
        // their likeness to him, the limit could easily be missed.
        await using GameWithServer game = await GameWithServer.StartWithGuildAsync(highestStage: 140, needsApproval: true);

        GuildUserInfo[] applicants = await GetApplicants(game);

        Assert.NotEmpty(applicants);
        Assert.All(applicants, applicant => Assert.True(applicant.realMaxClearStage >= CommonDefinition.CAN_JOIN_GUILD_CLEAR_STAGE));
    }

    [Fact]
    public async Task An_accepted_applicant_has_the_same_record_as_before()
    {
        await using GameWithServer game = await GameWithServer.StartWithGuildAsync(highestStage: 140, needsApproval: true);
        // The applicant is kept as he was before the decision, to be compared with the member of
        // the same number.
        GuildUserInfo applicant = (await GetApplicants(game))[0];

        await Decide(game, applicant.userNo, accept: true);

        GuildUserInfo member = (await game.GetGuildMembers()).Single(member => member.userNo == applicant.userNo);
        Assert.Equal(applicant.realMaxClearStage, member.realMaxClearStage);
    }

    [Fact]
    public async Task If_the_player_lets_everybody_join_at_once_all_applicants_become_members()
    {
        await using GameWithServer game = await GameWithServer.StartWithGuildAsync(needsApproval: true);
        GuildUserInfo[] applicants = await GetApplicants(game);

        // Only the way of joining is changed. The clock stands still, so the members afterwards
        // are exactly the player and those who had applied.
        await game.Send(Api.ChangeGuild, new RequestChangeGuildClass { joinManual = false });

        Assert.NotEmpty(applicants);
        // The player himself stands first and is left out. The comparison includes the order:
        // applicants become members in the order in which they were listed.
        Assert.Equal(applicants.Select(applicant => applicant.userNo), (await game.GetGuildMemberNumbers())[1..]);
    }

    [Fact]
    public async Task If_the_player_hands_his_guild_over_the_new_master_accepts_all_applicants()
    {
        await using GameWithServer game = await GameWithServer.StartWithGuildAsync(needsApproval: true);
        GuildUserInfo[] applicants = await GetApplicants(game);
        int newMaster = applicants[0].userNo;
        // Only a member can take over the guild, so the chosen applicant is accepted first.
        await Decide(game, newMaster, accept: true);

        await game.Send(Api.RequestSetGuildMaster, new RequestSetGuildMaster { userNo = newMaster });

        // Both sides are sorted, because the order of the members isn't what matters here. The new
        // master is already among the applicants, and the player stays in the guild as a member.
        Assert.Equal(applicants.Select(applicant => applicant.userNo).Append(GameWithServer.PlayerNo).Order(), (await game.GetGuildMemberNumbers()).Order());
    }

    [Fact]
    public async Task A_guild_in_which_the_player_lets_everybody_join_at_once_fills_up_with_others()
    {
        await using GameWithServer game = await GameWithServer.StartWithGuildAsync(needsApproval: true);

        await game.Send(Api.ChangeGuild, new RequestChangeGuildClass { joinManual = false });
        // A day more than the week in which a guild that was open from the beginning fills up.
        game.Clock.Now += TimeSpan.FromDays(8);

        Assert.Equal(CommonDefinition.MAXIMUM_GUILD_MEMBER_COUNT, (await game.GetGuildMembers()).Length);
    }

    /// <summary>A search also finds guilds that nobody can join.</summary>
    [Fact]
    public async Task A_full_guild_is_found_by_its_name()
    {
        await using GameWithServer game = await GameWithServer.StartWithPlayerAsync(highestStage: 500);
        await game.CreateGuild("Night Owls");
        // The guild must be full before the search, or the test would only show that open guilds
        // are found.
        await game.WaitUntilGuildIsFull();

        GuildListInfoClass[] foundGuilds = await game.GetGuildList(search: "Night Owls");

        GuildListInfoClass guild = Assert.Single(foundGuilds);
        Assert.Equal("Night Owls", guild.guildName);
        Assert.Equal(CommonDefinition.MAXIMUM_GUILD_MEMBER_COUNT, guild.guildMemberCount);
    }

    [Fact]
    public async Task Guilds_introduce_themselves_in_the_players_language_and_in_different_words()
    {
        await using GameWithServer game = await GameWithServer.StartWithPlayerAsync(highestStage: 500);

        string[] introductions = [.. (await game.GetGuildList()).Select(guild => guild.welcomeText!)];

        Assert.All(introductions, text => Assert.Matches(@"\p{IsHangulSyllables}", text));    // The player is Korean.
        // Some texts may be repeated, but of 20 guilds at least 11 must have different ones. An
        // empty list fails here too, as 0 isn't greater than 0.
        Assert.True(introductions.Distinct().Count() > introductions.Length / 2);
    }

    [Fact]
    public async Task The_list_begins_with_guilds_whose_members_have_come_about_as_far_as_the_player()
    {
        await using GameWithServer game = await GameWithServer.StartWithPlayerAsync(highestStage: 5000);

        GuildListInfoClass firstGuild = (await game.GetGuildList())[0];
        GuildDetailInfoClass details = await GetDetails(game, firstGuild);

        // The stages may differ from the player's by a factor of three: from 1666, as the division
        // drops the fraction, to 15000.
        Assert.All(details.memberList!, member => Assert.InRange(member.realMaxClearStage, 5000 / 3, 5000 * 3));
    }

    [Fact]
    public async Task The_details_of_a_guild_name_as_many_members_as_the_list_of_guilds()
    {
        await using GameWithServer game = await GameWithServer.StartWithPlayerAsync(highestStage: 500);

        // The first three guilds are enough as a sample. The range throws if the list is shorter.
        foreach (GuildListInfoClass guild in (await game.GetGuildList())[..3])
        {
            GuildDetailInfoClass details = await GetDetails(game, guild);

            Assert.Equal(guild.guildMemberCount, details.memberList!.Length);
        }
    }

    /// <summary>The game shows how long the player still has to wait, and counts from a time that the server names.</summary>
    [Fact]
    public async Task Whoever_leaves_a_guild_has_to_wait_some_hours_until_he_can_join_the_next_one()
    {
        await using GameWithServer game = await GameWithServer.StartWithPlayerAsync(highestStage: 500);
        await game.JoinOpenGuild();
        game.Clock.Now += TimeSpan.FromDays(1);
        // The time is noted before leaving and stays the same during the request, so it can be
        // compared exactly.
        DateTime leavingTime = game.Clock.Now.DateTime;

        await game.LeaveGuild();
        game.Clock.Now += TimeSpan.FromHours(1);

        // An hour later, the server must still name the moment of leaving. If it named the present
        // time instead, the wait would never end.
        Assert.Equal(leavingTime, await GetStartOfWait(game));
        // One hour is less than the wait, which also applies to founding a guild, not only to
        // joining one.
        await game.ExpectRefusal(Api.CreateGuild, new RequestCreateGuildClass { guildName = "Night Owls" });
    }

    [Fact]
    public async Task Whoever_has_never_been_in_a_guild_can_join_one_at_once()
    {
        await using GameWithServer game = await GameWithServer.StartWithPlayerAsync(highestStage: 500);

        // The server names a time even for a player without a guild. It must lie so far back that
        // the wait is over once its hours are added.
        DateTime endOfWait = (await GetStartOfWait(game)).AddHours(CommonDefinition.GUILD_REJOIN_DELAY_HOUR);

        Assert.True(endOfWait < game.Clock.Now.DateTime);
        // The server itself must agree with what the game would calculate from that time.
        await game.JoinOpenGuild();
    }

    /// <summary>The player must be able to come back.</summary>
    [Fact]
    public async Task When_the_player_has_left_a_full_guild_his_place_stays_free()
    {
        await using GameWithServer game = await GameWithServer.StartWithGuildAsync();
        // Only in a full guild can somebody else take the player's place, so this is needed for
        // the test to mean anything.
        await game.WaitUntilGuildIsFull();
        int guildNo = (await game.GetGuild()).guildNo;

        await game.LeaveGuild();
        game.Clock.Now += TimeSpan.FromDays(20);
        await LookAtRanking(game);    // The server calculates what has happened in all guilds.
        await game.JoinGuild(guildNo);

        // Confirms that the player is a member again, and not just that his request was answered.
        Assert.Equal(guildNo, (await game.GetGuild()).guildNo);
    }

    [Fact]
    public async Task While_the_player_is_away_his_former_guild_goes_on_earning_experience()
    {
        await using GameWithServer game = await GameWithServer.StartWithGuildAsync();
        // A guild that is still growing would earn more from day to day, and one day would be a
        // poor measure for the others.
        await game.WaitUntilGuildIsFull();
        UserGuildInfo guildBefore = await game.GetGuild();
        game.Clock.Now += TimeSpan.FromDays(1);
        // The experience of one day with the player in the guild is the measure for the time
        // without him.
        long experienceOfDay = (await game.GetGuild()).guildExperience - guildBefore.guildExperience;

        await game.LeaveGuild();
        game.Clock.Now += TimeSpan.FromDays(20);
        await game.JoinGuild(guildBefore.guildNo);
        // Counts from the same moment as the first day, so it covers 21 days, one of them before
        // he left.
        long experienceWhileAway = (await game.GetGuild()).guildExperience - guildBefore.guildExperience;

        // The limit is about half of what 21 equal days would bring. If a day brings 1,000, more
        // than 10,000 are needed, which the first day alone can't explain.
        Assert.True(experienceWhileAway > 10 * experienceOfDay);
    }

    static async Task<GuildUserInfo[]> GetApplicants(GameWithServer game) =>
        (await game.Get<GuildRequestJoinListClass>(Api.RequestGuildRequestJoinList, "{}")).userList!;

    /// <summary>The master of a guild accepts or rejects somebody who wants to join it.</summary>
    static async Task Decide(GameWithServer game, int applicant, bool accept)
    {
        var decision = new RequestGuildRequestJoinDecisionClass { userNo = applicant, accept = accept };
        var answer = await game.Get<RequestGuildRequestJoinDecisionResultClass>(Api.RequestGuildRequestJoinDecision, decision);
        // The answer is checked here, so no test goes on with a decision that the server didn't
        // carry out.
        Assert.Equal(accept ? eRequestGuildRequestJoinDecisionResult.SuccessAccept : eRequestGuildRequestJoinDecisionResult.SuccessDenial, answer.result);
    }

    static async Task<HashSet<int>> FindAllMembersOfNextThirtyDays(GameWithServer game)
    {
        HashSet<int> members = [];
        for (int day = 0; day < 30; day++)
        {
            // The members are read before the clock moves, so the first look comes right away and
            // the last after 29 days. The set also keeps those who have left again in the
            // meantime.
            members.UnionWith(await game.GetGuildMemberNumbers());
            game.Clock.Now += TimeSpan.FromDays(1);
        }
        // If the guild had never filled up, the absence of the expelled member would prove
        // nothing.
        Assert.True(members.Count >= CommonDefinition.MAXIMUM_GUILD_MEMBER_COUNT, "Nobody else has taken the free places.");
        return members;
    }

    static async Task<HashSet<int>> FindAllApplicantsOfNextThirtyDays(GameWithServer game)
    {
        HashSet<int> applicants = [];
        for (int day = 0; day < 30; day++)
        {
            // The applicants are only read, not accepted or rejected, so nothing that happens here
            // influences who applies later.
            applicants.UnionWith((await GetApplicants(game)).Select(applicant => applicant.userNo));
            game.Clock.Now += TimeSpan.FromDays(1);
        }
        // Makes sure that anybody applied at all. In an empty list, the rejected applicant would
        // be missing for the wrong reason.
        Assert.NotEmpty(applicants);
        return applicants;
    }

    /// <summary>
    /// Chooses among guilds that need no approval, so the player can join at once. If there were
    /// none, MinBy would return null and the caller would fail when it reads the number.
    /// </summary>
    static async Task<GuildListInfoClass> FindSmallestOpenGuild(GameWithServer game) =>
        (await game.GetGuildList()).Where(guild => !guild.guildManualJoin).MinBy(guild => guild.guildMemberCount)!;

    /// <summary>
    /// The list calls the number of a guild "no" and the request calls it "guildNo"; both mean the
    /// same guild.
    /// </summary>
    static Task<GuildDetailInfoClass> GetDetails(GameWithServer game, GuildListInfoClass guild) =>
        game.Get<GuildDetailInfoClass>(Api.RequestGuildDetailInfo, new RequestGuildDetailInfoClass { guildNo = guild.no });

    /// <summary>
    /// The answer is dropped, because only the effect of the request on the server matters.
    /// </summary>
    static Task LookAtRanking(GameWithServer game) =>
        game.Send(Api.GuildRankingList, new RequestGuildRankingClass { battleType = eGuildBattleType.GuildExperience });

    /// <summary>The time from which the game counts the hours until the player can join a guild.</summary>
    static async Task<DateTime> GetStartOfWait(GameWithServer game) => (await game.GetGuild()).joinOrCreateTime!.ToDateTime();
}
