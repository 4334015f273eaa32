/*
 * Lets guilds do research for hours, days or weeks, and checks who can begin it, who pays for it
 * and what it brings. Tests with a running game send requests, move the clock and compare the
 * research, points or mails before and after. The test of the lead needs no server: it builds a
 * guild by hand and calls the calculation directly. The test of the weekly reward plays two copies
 * of one stored world, which differ only in whether the player does research.
 */
namespace Vellicor.LocalServer.Tests;

/// <summary>
/// The research of a guild. Members do some of it, which takes hours. For the rest, the master pays with the guild's points. Each research makes all members
/// stronger.
/// </summary>
public class GuildResearchTests
{
    /// <summary>
    /// Serves both for the request and for the hours expected afterwards, so the two can't drift
    /// apart.
    /// </summary>
    const int HoursOfFirstResearch = 5;

    [Fact]
    public async Task A_member_can_only_do_one_research_at_a_time()
    {
        await using GameWithServer game = await GameWithServer.StartWithGuildAsync();

        eResultLevelUpResult first = await StartResearch(game);
        // The clock hasn't moved since the first request, so the research of five hours is still
        // going on.
        eResultLevelUpResult second = await StartResearch(game);
        await game.Send(Api.RequestGuildResearchAbort, new RequestGuildResearchAbortClass());
        eResultLevelUpResult afterFirstWasAborted = await StartResearch(game);

        Assert.Equal(eResultLevelUpResult.Ok, first);
        Assert.Equal(eResultLevelUpResult.Error, second);
        Assert.Equal(eResultLevelUpResult.Ok, afterFirstWasAborted);
    }

    [Fact]
    public async Task Members_begin_a_research_only_when_the_one_before_it_has_reached_level_3()
    {
        await using GameWithServer game = await GameWithServer.StartWithGuildAsync();

        for (int day = 0; day < 10; day++)
        {
            game.Clock.Now += TimeSpan.FromDays(1);
            UserGuildResearchUserInfoClass[] researches = (await GetResearch(game)).userResearchList!;

            // Pairs each research with the one after it: A, B and C become (A, B) and (B, C). The
            // check relies on the server listing them in the order in which they follow each
            // other.
            foreach (var (previous, research) in researches.Zip(researches.Skip(1)))
                if (Util.GetResearchLevel(previous.exp) < 3)
                    Assert.False(HasBegun(research), $"Research {research.index} has begun too early.");
        }
    }

    [Fact]
    public async Task In_the_afternoon_several_members_are_doing_research()
    {
        await using GameWithServer game = await GameWithServer.StartWithGuildAsync();
        await game.WaitUntilGuildIsFull();
        // The guild is filled first, because waiting for that moves the clock and would lead away
        // from the afternoon.
        game.Clock.WaitForHour(15);

        UserGuildResearchUserLogInfoClass[] tasks = [.. (await GetResearch(game)).userResearchList!.SelectMany(research => research.logList!)];

        Assert.True(tasks.Length > 1, $"{tasks.Length} members do research.");
        // The log of a research is expected to name only tasks that are still going on, so the
        // present time must lie between start and finish.
        Assert.All(tasks, task => Assert.InRange(game.Clock.Now.DateTime, task.startResearchTime!.ToDateTime(), task.finishResearchTime!.ToDateTime()));
    }

    [Fact]
    public async Task Only_the_player_spends_the_points_of_a_guild_that_he_leads()
    {
        await using GameWithServer game = await GameWithServer.StartWithGuildAsync();
        int pointsBefore = (await game.GetGuild()).guildPoint;

        game.Clock.Now += TimeSpan.FromDays(14);

        // The points must have grown: only then did the guild have something that a simulated
        // member could have spent.
        Assert.True((await game.GetGuild()).guildPoint > pointsBefore);
        Assert.Equal(0, await GetLevelsBoughtByMaster(game));
    }

    [Fact]
    public async Task In_a_guild_that_the_player_has_joined_the_master_spends_the_points_on_research()
    {
        await using GameWithServer game = await GameWithServer.StartWithPlayerAsync(highestStage: 500);
        await game.JoinOpenGuild();
        // The guild existed before the player joined, and its master may have bought levels
        // already. Only the increase counts.
        int levelsBefore = await GetLevelsBoughtByMaster(game);

        game.Clock.Now += TimeSpan.FromDays(14);
        UserGuildInfo guild = await game.GetGuild();

        Assert.True(await GetLevelsBoughtByMaster(game) > levelsBefore);
        // If the guild has earned 10,000 experience, fewer than 5,000 points may be left, so the
        // master must have spent more than half.
        Assert.True(guild.guildPoint < guild.guildExperience / 2, $"{guild.guildPoint} points are left.");    // Both are earned together.
    }

    [Fact]
    public async Task A_player_who_comes_back_to_his_guild_finds_his_own_research_there()
    {
        await using GameWithServer game = await GameWithServer.StartWithGuildAsync();
        int guildNo = (await game.GetGuild()).guildNo;
        await StartResearch(game);
        // A day is more than the five hours of the research, so it is finished before the player
        // leaves.
        game.Clock.Now += TimeSpan.FromDays(1);
        await game.GetGuild();

        await game.LeaveGuild();
        game.Clock.Now += TimeSpan.FromDays(20);
        await game.JoinGuild(guildNo);

        GuildUserInfo player = (await game.GetGuildMembers()).Single(member => member.userNo == GameWithServer.PlayerNo);
        // The total is exactly that of his one research: the twenty days of absence have neither
        // erased it nor added to it.
        Assert.Equal(HoursOfFirstResearch, player.totalResearchTime);
    }

    [Fact]
    public async Task While_the_player_is_away_his_former_guild_keeps_the_levels_of_its_research()
    {
        await using GameWithServer game = await GameWithServer.StartWithPlayerAsync(highestStage: 500);
        int guildNo = await game.JoinOpenGuild();
        int levelsBefore = await GetLevelsBoughtByMaster(game);

        await game.LeaveGuild();
        game.Clock.Now += TimeSpan.FromDays(20);
        await game.JoinGuild(guildNo);

        // With no levels at the beginning, the next check would hold for any result. More levels
        // are fine there, since the master may have gone on buying.
        Assert.True(levelsBefore > 0);
        Assert.True(await GetLevelsBoughtByMaster(game) >= levelsBefore);
    }

    /// <summary>The lead decides how much larger than usual the player's weekly reward is.</summary>
    [Theory]
    //          hours  lead
    [InlineData(0,     0f)]      // less than anybody else
    [InlineData(4,     0.5f)]    // more than two of the four others
    [InlineData(9,     1f)]      // more than all others
    public void The_lead_in_research_is_the_fraction_of_other_members_who_have_done_less(int hoursOfPlayer, float lead)
    {
        int[] hoursOfOthers = [1, 3, 5, 7];

        Guild guild = CreateGuildWithResearch(hoursOfPlayer, hoursOfOthers);

        // The player isn't counted among the others: with 4 hours he is ahead of those with 1 and
        // 3, which makes 2 of 4, not of 5.
        Assert.Equal(lead, GuildRequests.GetResearchLead(CreateContextOfPlayer(), guild));
    }

    /// <summary>The same world is played twice for a week.</summary>
    [Fact]
    public async Task The_weekly_reward_is_larger_for_a_member_who_does_research()
    {
        using TemporaryFolder idleWorld = new(), busyWorld = new();
        // The game is closed at the end of this statement, before the files are copied. Both
        // worlds therefore begin with the same stored guild.
        await using (GameWithServer game = await GameWithServer.StartWithPlayerAsync(highestStage: 500, idleWorld.Path))
            await game.CreateGuild();
        CopyWorld(idleWorld, busyWorld);

        long rewardWithoutResearch = await GetRewardOfWeek(idleWorld, doesResearch: false);
        long rewardWithResearch = await GetRewardOfWeek(busyWorld, doesResearch: true);

        Assert.True(rewardWithResearch > rewardWithoutResearch);
    }

    /// <summary>
    /// Tries to begin a research that the player does himself. The server's result is returned
    /// unchecked, because some tests expect it to be a refusal.
    /// </summary>
    static async Task<eResultLevelUpResult> StartResearch(GameWithServer game)
    {
        var research = new RequestGuildResearchLevelUpClass { researchType = eResearchType.User, needResearchHour = HoursOfFirstResearch };
        return (await game.Get<GuildResearchLevelUpResultClass>(Api.RequestGuildResearchLevelUp, research)).result;
    }

    /// <summary>
    /// A research without experience also counts as begun if its log has an entry.
    /// </summary>
    static bool HasBegun(UserGuildResearchUserInfoClass research) => research.exp > 0 || research.logList!.Length > 0;

    static Task<UserGuildResearchInfoClass> GetResearch(GameWithServer game) => game.Get<UserGuildResearchInfoClass>(Api.RequestGuildResearchInfo, "{}");

    /// <summary>The sum of the levels for which masters have paid with the guild's points.</summary>
    static async Task<int> GetLevelsBoughtByMaster(GameWithServer game) => (await GetResearch(game)).masterResearchList!.Sum(research => research.level);

    /// <summary>A guild whose members have done research for so many hours.</summary>
    static Guild CreateGuildWithResearch(int hoursOfPlayer, int[] hoursOfOthers)
    {
        var guild = new Guild();
        // The player comes first and so gets user number 1, the one that CreateContextOfPlayer
        // uses. The others follow from 2. Members and hours belong together by this number.
        foreach (int hours in (int[])[hoursOfPlayer, .. hoursOfOthers])
        {
            int userNo = guild.members.Count + 1;
            guild.members.Add(userNo);
            guild.hours.Add(new MemberResearchHours { userNo = userNo, hours = hours });
        }
        return guild;
    }

    /// <summary>The context of a request that the player has sent. His user number is 1.</summary>
    static RequestContext CreateContextOfPlayer()
    {
        var request = new ServerRequest(new Uri(LocalGameServer.Address), Form: [], IdempotencyKey: null);
        // There is no realm in this context, so it only suits code that gets by with the account
        // and the request.
        return new RequestContext(realm: null!, MainServers.Recommended, request) { Account = Account.None with { UserNo = 1 } };
    }

    static void CopyWorld(TemporaryFolder source, TemporaryFolder target)
    {
        // Copies only the files directly in the folder. The target must not contain any of them
        // yet, since File.Copy doesn't overwrite.
        foreach (string file in Directory.GetFiles(source.Path))
            File.Copy(file, Path.Combine(target.Path, Path.GetFileName(file)));
    }

    static async Task<long> GetRewardOfWeek(TemporaryFolder world, bool doesResearch)
    {
        // Six hours are longer than one research, so the last one is over at each look and the
        // next can begin. A week has 28 looks, which allow up to 140 hours of research.
        const int hoursBetweenLooks = 6;
        await using GameWithServer game = await GameWithServer.StartAsync(world.Path);
        for (int hours = 0; hours < 24 * 7; hours += hoursBetweenLooks)
        {
            // The guild is looked at equally often in both worlds, so that research remains the
            // only difference.
            await game.GetGuild();
            if (doesResearch)
                await StartResearch(game);
            game.Clock.Now += TimeSpan.FromHours(hoursBetweenLooks);
        }
        return (await game.GetMails()).Where(GameWithServer.IsGuildReward).Sum(mail => mail.assetList![0].amount);
    }
}
