namespace Vellicor.LocalServer.Tests;

/// <summary>Guilds over days and weeks: who joins and leaves them, and what their members do.</summary>
public class GuildTests
{
    static async Task<GuildUserInfo[]> GetApplicants(GameWithServer game) =>
        (await game.Get<GuildRequestJoinListClass>(Api.RequestGuildRequestJoinList, "{}")).userList!;

    static async Task Decide(GameWithServer game, int applicant, bool accept)
    {
        var decision = new RequestGuildRequestJoinDecisionClass { userNo = applicant, accept = accept };
        var answer = await game.Get<RequestGuildRequestJoinDecisionResultClass>(Api.RequestGuildRequestJoinDecision, decision);
        Assert.Equal(accept ? eRequestGuildRequestJoinDecisionResult.SuccessAccept : eRequestGuildRequestJoinDecisionResult.SuccessDenial, answer.result);
    }

    [Fact]
    public async Task A_new_guild_fills_up_within_a_week()
    {
        await using GameWithServer game = await GameWithServer.StartWithPlayerAsync(highestStage: 500);
        await game.CreateGuild();
        await game.ExpectRefusal(Api.CreateGuild, new RequestCreateGuildClass { guildName = "두번째" });
        (TimeSpan Wait, int Members)[] steps =
        [
            (TimeSpan.Zero, 1), (TimeSpan.FromHours(1), 5), (TimeSpan.FromHours(23), 13), (TimeSpan.FromDays(6), 20),
        ];
        foreach (var (wait, members) in steps)
        {
            game.Clock.Now += wait;
            Assert.Equal(members, (await game.GetGuildMembers()).Length);
            bool hasGift = (await game.GetMails()).Any(mail => mail.title == "길드 선물" && mail.assetList![0].amount == 50);
            Assert.Equal(members > 1, hasGift);    // somebody has to send it
        }
        UserGuildInfo guild = await game.GetGuild();
        Assert.Equal(1, guild.guildMemerList![0].userNo);
        Assert.InRange(guild.guildExperience, 300, 3000);

        // Nobody but the founder spends the guild's points.
        game.Clock.Now += TimeSpan.FromDays(14);
        Assert.InRange((await game.GetGuild()).guildPoint, guild.guildPoint + 1, int.MaxValue);
        Assert.All((await GetResearch(game)).masterResearchList!, research => Assert.Equal(0, research.level));
    }

    /// <summary>A guild that citizens have founded gets one new member on some evenings.</summary>
    [Fact]
    public async Task A_joined_guild_grows_slowly()
    {
        const int days = 6;
        await using GameWithServer game = await GameWithServer.StartWithPlayerAsync(highestStage: 500);
        GuildListInfoClass smallestGuild = (await game.GetGuildList()).Where(guild => !guild.guildManualJoin).MinBy(guild => guild.guildMemberCount)!;
        await game.JoinGuild(smallestGuild.no);
        int firstMemberCount = (await game.GetGuildMembers()).Length, memberCount = firstMemberCount;
        for (int day = 0; day < days; day++)
        {
            game.Clock.Now += TimeSpan.FromDays(1);
            int newMemberCount = (await game.GetGuildMembers()).Length;
            Assert.InRange(newMemberCount - memberCount, 0, 1);
            memberCount = newMemberCount;
        }
        Assert.InRange(memberCount - firstMemberCount, 1, days - 1);
    }

    /// <summary>Other citizens take the free places.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public async Task Expelled_members_and_rejected_applicants_stay_away_for_thirty_days(bool isApplicant)
    {
        await using GameWithServer game = await GameWithServer.StartWithGuildAsync(needsApproval: isApplicant);
        int unwanted;
        if (isApplicant)
        {
            unwanted = (await GetApplicants(game))[^1].userNo;
            await Decide(game, unwanted, accept: false);
        }
        else
        {
            unwanted = (await game.GetGuildMembers())[^1].userNo;
            await game.ExpelMember(unwanted);
        }
        for (int day = 0; day < 30; day++)
        {
            GuildUserInfo[] people = [.. await game.GetGuildMembers(), .. isApplicant ? await GetApplicants(game) : []];
            Assert.DoesNotContain(people, person => person.userNo == unwanted);
            Assert.InRange(people.Length, 5, 20);
            game.Clock.Now += TimeSpan.FromDays(1);
        }
    }

    /// <summary>The records of applicants are raised to the stage from which on the game lets players join a guild.</summary>
    [Fact]
    public async Task Applicants_have_the_same_record_as_members_later()
    {
        await using GameWithServer game = await GameWithServer.StartWithGuildAsync(needsApproval: true, highestStage: 140);
        GuildUserInfo[] applicants = await GetApplicants(game);
        Assert.All(applicants, applicant => Assert.InRange(applicant.realMaxClearStage, CommonDefinition.CAN_JOIN_GUILD_CLEAR_STAGE, 1000));
        await Decide(game, applicants[0].userNo, accept: true);
        GuildUserInfo member = (await game.GetGuildMembers()).Single(member => member.userNo == applicants[0].userNo);
        Assert.Equal(applicants[0].realMaxClearStage, member.realMaxClearStage);
    }

    /// <param name="hasNewMaster">Whether another master decides from now on. Otherwise, the player lets everybody join at once.</param>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public async Task Applicants_are_accepted_when_the_player_does_not_decide_any_more(bool hasNewMaster)
    {
        await using GameWithServer game = await GameWithServer.StartWithGuildAsync(needsApproval: true);
        int[] applicants = [.. (await GetApplicants(game)).Select(applicant => applicant.userNo)];
        await Decide(game, applicants[0], accept: true);
        if (hasNewMaster)
            await game.Send(Api.RequestSetGuildMaster, new RequestSetGuildMaster { userNo = applicants[0] });
        else
            await game.Send(Api.ChangeGuild, new RequestChangeGuildClass { joinManual = false });
        Assert.Equal(1 + applicants.Length, (await game.GetGuildMembers()).Length);

        game.Clock.Now += TimeSpan.FromDays(8);
        int[] members = [.. (await game.GetGuildMembers()).Select(member => member.userNo)];
        Assert.Equal(CommonDefinition.MAXIMUM_GUILD_MEMBER_COUNT, members.Length);
        Assert.All(applicants, applicant => Assert.Contains(applicant, members));
    }

    /// <summary>Attendance, battles, tickets and chat agree with the list of members.</summary>
    [Fact]
    public async Task A_week_in_a_guild_fits_together()
    {
        const int days = 7;
        await using GameWithServer game = await GameWithServer.StartWithGuildAsync();
        game.Clock.Now = new(game.Clock.Now.Date.AddHours(20), TimeSpan.Zero);
        List<ChatInfo> chat = [];
        HashSet<int> membersUntilYesterday = [];
        for (int day = 0; day < days; day++)
        {
            game.Clock.Now += TimeSpan.FromDays(1);
            UserGuildInfo guild = await game.GetGuild();
            GuildUserInfo[] citizens = [.. guild.guildMemerList!.Where(member => member.userNo != 1)];
            await CheckAttendance(game, citizens);
            await CheckTickets(game, membersUntilYesterday);
            membersUntilYesterday.UnionWith(citizens.Select(member => member.userNo));
            chat.AddRange(await game.GetGuildChat(guild.guildNo, chat.LastOrDefault()?.chatNo ?? 0));
        }
        Assert.InRange(chat.Count, days * 8, days * 30);
        Assert.All(chat, line => Assert.Contains(line.userNo, membersUntilYesterday));
        // Nothing is said twice on a day. In the chat, a day begins at four.
        Assert.All(chat.GroupBy(line => (line.message, line.date!.ToDateTime().AddHours(-4).Date)), sameLines => Assert.Single(sameLines));
    }

    /// <summary>Members count as present if they were seen today. Somebody who was seen in the first hour can have come yesterday.</summary>
    static async Task CheckAttendance(GameWithServer game, GuildUserInfo[] citizens)
    {
        // The game sends the number of the guild with this request, in the field that otherwise contains the player's number.
        DataManager.Instance.userData.userGuildData.guildInfo.guildNo = (await game.GetGuild()).guildNo;
        DateTime firstHourEnd = game.Clock.Now.Date.AddHours(1);
        var info = await game.Get<GuildAttendanceInfoClass>(Api.RequestGuildAttendanceInfo);
        Dictionary<int, bool> isPresent = info.attendance!.ToDictionary(member => member.userNo, member => member.isAttendance);
        Assert.True(isPresent[1]);
        Assert.All(citizens, member => Assert.Equal(isPresent[member.userNo], member.lastSaveTime!.ToDateTime() > firstHourEnd));
    }

    /// <summary>Members have used as many tickets as they have battles in today's log.</summary>
    static async Task CheckTickets(GameWithServer game, IEnumerable<int> members)
    {
        DateTime today = game.Clock.Now.Date;
        GuildBattleLogInfoClass[] battles = await game.GetGuildBattleLog(eBattleLogType.Attack);
        bool isWholeDayInLog = battles[^1].date!.ToDateTime() < today;
        if (!isWholeDayInLog)
            return;
        var request = new RequestGuildBattleActivityLogClass { guildMemberNo = [.. members] };
        var activity = await game.Get<GuildBattleActivityLogDataClass>(Api.RequestGuildBattleActivityLog, request);
        Assert.All(activity.logList!, member => Assert.Equal(
            CommonDefinition.GUILD_BATTLE_COUNT_PER_DAY - member.ticket,
            battles.Count(battle => battle.attacker!.userNo == member.userNo && battle.date!.ToDateTime() > today)));
    }

    [Fact]
    public async Task Records_of_members_rise_with_the_player_and_stay_when_the_player_leaves()
    {
        await using GameWithServer game = await GameWithServer.StartWithGuildAsync();
        await game.SaveWithTeam(highestStage: 5000, battlePower: 1_000_000);
        GuildUserInfo[] citizens = [.. (await game.GetGuildMembers()).Where(member => member.userNo != 1)];
        Assert.All(citizens, member => Assert.InRange(member.realMaxClearStage, 3000, 20_000));
        await game.LeaveGuild();
        UserData formerMember = await game.GetProfile(citizens[0].userNo);
        Assert.Equal(citizens[0].realMaxClearStage, formerMember.userSaveData.realMaxStageLevel);
    }

    /// <summary>
    /// The power of citizens is measured by the player. A player who gets ahead with a weak team shows that little power is needed there, but that must not
    /// make members weaker.
    /// </summary>
    [Fact]
    public async Task No_member_grows_weaker()
    {
        const float rounding = 0.97f;
        await using GameWithServer game = await GameWithServer.StartWithGuildAsync();
        game.Clock.Now += TimeSpan.FromDays(8);
        Dictionary<int, long> strengthsBefore = await GetStrengths();
        for (int highestStage = 5000; highestStage <= 500_000; highestStage *= 10)
            await game.SaveWithTeam(highestStage, battlePower: 1000);
        Dictionary<int, long> strengths = await GetStrengths();
        Assert.All(strengthsBefore, member => Assert.InRange(strengths[member.Key], (long)(rounding * member.Value), long.MaxValue));

        async Task<Dictionary<int, long>> GetStrengths() =>
            (await game.GetGuildTeams()).Select(save => new UserData(save)).ToDictionary(member => member.userSaveData.no, GameWithServer.GetStrength);
    }

    /// <summary>A search also finds guilds that nobody can join.</summary>
    [Fact]
    public async Task A_full_guild_is_found_by_its_name()
    {
        await using GameWithServer game = await GameWithServer.StartWithPlayerAsync(highestStage: 500);
        await game.CreateGuild("Night Owls");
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
        Assert.All(introductions, text => Assert.Matches(@"\p{IsHangulSyllables}", text));
        Assert.InRange(introductions.Distinct().Count(), introductions.Length / 2, 20);
    }

    /// <summary>The player has cleared 5000 stages, so the members of the first guilds have cleared about as many.</summary>
    [Fact]
    public async Task The_list_begins_with_guilds_whose_members_are_like_the_player()
    {
        await using GameWithServer game = await GameWithServer.StartWithPlayerAsync(highestStage: 5000);
        foreach (GuildListInfoClass guild in (await game.GetGuildList())[..3])
        {
            var details = await game.Get<GuildDetailInfoClass>(Api.RequestGuildDetailInfo, new RequestGuildDetailInfoClass { guildNo = guild.no });
            Assert.Equal(guild.guildMemberCount, details.memberList!.Length);
            Assert.All(details.memberList, member => Assert.InRange(member.realMaxClearStage, 2000, 12_000));

            // Each member has worked for 0.5 to 10.5 hours a day, and the guild was founded 3 to 10 days ago.
            Assert.All(details.memberList, member => Assert.InRange(member.totalResearchTime, 1, 105));
        }
    }

    /// <summary>The game shows when the player can join the next guild: some hours after leaving the last one. Somebody who was never in a guild needn't wait.</summary>
    [Fact]
    public async Task The_time_until_the_next_guild_counts_from_leaving_the_last_one()
    {
        await using GameWithServer game = await GameWithServer.StartWithPlayerAsync(highestStage: 500);
        DateTime firstDay = game.Clock.Now.DateTime;
        Assert.Equal(firstDay.AddDays(-1), await GetStartOfDelay());
        await game.JoinOpenGuild();
        Assert.Equal(firstDay, await GetStartOfDelay());
        game.Clock.Now += TimeSpan.FromDays(1);
        await game.LeaveGuild();
        game.Clock.Now += TimeSpan.FromHours(1);
        Assert.Equal(firstDay.AddDays(1), await GetStartOfDelay());

        async Task<DateTime> GetStartOfDelay() => (await game.GetGuild()).joinOrCreateTime!.ToDateTime();
    }

    /// <summary>Members welcome whoever joins them. But the founder was there before them.</summary>
    [Fact]
    public async Task Nobody_welcomes_the_founder_of_a_guild()
    {
        const int guildCount = 12, looksPerGuild = 9;
        await using GameWithServer game = await GameWithServer.StartWithPlayerAsync(highestStage: 500);
        List<string> chat = [];
        for (int i = 0; i < guildCount; i++)
        {
            await game.CreateGuild($"우리길드{i}");
            for (int look = 0; look < looksPerGuild; look++)
            {
                game.Clock.Now += TimeSpan.FromSeconds(20);
                UserGuildInfo guild = await game.GetGuild();
                chat.AddRange((await game.GetGuildChat(guild.guildNo)).Select(line => line.message!));
            }
            await game.LeaveGuild();
            game.Clock.Now += TimeSpan.FromHours(11);
        }
        Assert.NotEmpty(chat);
        Assert.DoesNotContain(chat, line => line.Contains("어서 오세요! 우리 길드", StringComparison.Ordinal));
    }

    /// <summary>The research of the player ends while citizens join, fight and do research.</summary>
    [Fact]
    public async Task The_experience_log_is_ordered_by_time()
    {
        await using GameWithServer game = await GameWithServer.StartWithGuildAsync();
        await StartResearch(game);
        game.Clock.Now += TimeSpan.FromDays(1);
        await game.GetGuild();
        GuildExperienceLogClass[] log = (await game.Get<GuildExperienceLogDataClass>(Api.RequestGuildExperienceLog, "{}")).logList!;
        Assert.Contains(log[1..], entry => (entry.userNo, entry.guildExpLogType) == (1, eGuildExperienceLogType.ResearchCompleted));
        Assert.Equal(log.OrderByDescending(entry => entry.logTime), log);

        // The player counts as present once a day.
        Assert.Single(log, entry => (entry.userNo, entry.guildExpLogType) == (1, eGuildExperienceLogType.MemberAttendance)
            && entry.logTime!.ToDateTime().Date == game.Clock.Now.Date);
    }

    [Fact]
    public async Task A_member_can_only_do_one_research_at_a_time()
    {
        var research = new RequestGuildResearchLevelUpClass { researchType = eResearchType.User, needResearchHour = 5 };
        await using GameWithServer game = await GameWithServer.StartWithGuildAsync();
        Assert.Equal(eResultLevelUpResult.Ok, await Start());
        Assert.Equal(eResultLevelUpResult.Error, await Start());
        await game.Send(Api.RequestGuildResearchAbort, new RequestGuildResearchAbortClass());
        Assert.Equal(eResultLevelUpResult.Ok, await Start());

        async Task<eResultLevelUpResult> Start() => (await game.Get<GuildResearchLevelUpResultClass>(Api.RequestGuildResearchLevelUp, research)).result;
    }

    /// <summary>Each research can only start when the one before has at least level 3.</summary>
    [Fact]
    public async Task Members_do_research_in_the_right_order()
    {
        const int hours = 24, neededLevel = 3;
        await using GameWithServer game = await GameWithServer.StartWithGuildAsync();
        game.Clock.Now += TimeSpan.FromDays(1);
        int runningResearchCount = 0;
        for (int hour = 0; hour < hours; hour++)
        {
            game.Clock.Now += TimeSpan.FromHours(1);
            UserGuildResearchUserInfoClass[] researches = (await GetResearch(game)).userResearchList!;
            foreach (var (before, research) in researches.Zip(researches.Skip(1)))
            {
                bool isOpen = Util.GetResearchLevel(before.exp) >= neededLevel;
                bool isUntouched = research.exp == 0 && research.logList!.Length == 0;
                Assert.True(isOpen || isUntouched);
            }
            Assert.All(researches.SelectMany(research => research.logList!), entry =>
                Assert.InRange(game.Clock.Now.DateTime, entry.startResearchTime!.ToDateTime(), entry.finishResearchTime!.ToDateTime()));
            runningResearchCount += researches.Sum(research => research.logList!.Length);
        }
        Assert.InRange(runningResearchCount, hours, hours * 10);
    }

    /// <summary>A master who is a citizen spends the guild's points.</summary>
    [Fact]
    public async Task The_master_of_a_joined_guild_continues_its_research()
    {
        await using GameWithServer game = await GameWithServer.StartWithPlayerAsync(highestStage: 500);
        await game.JoinOpenGuild();
        int levelsBefore = await GetLevels();
        game.Clock.Now += TimeSpan.FromDays(14);
        Assert.InRange(await GetLevels(), levelsBefore + 2, levelsBefore + 20);
        Assert.InRange((await game.GetGuild()).guildPoint, 0, 3000);

        async Task<int> GetLevels() => (await GetResearch(game)).masterResearchList!.Sum(research => research.level);
    }

    /// <summary>The guild lives on without the player, and one place in it stays free.</summary>
    [Fact]
    public async Task A_member_who_comes_back_finds_the_own_work_there()
    {
        const int researchHours = 5;
        await using GameWithServer game = await GameWithServer.StartWithPlayerAsync(highestStage: 500);
        await game.JoinOpenGuild();
        await StartResearch(game);
        for (int month = 0; month < 3; month++)
        {
            game.Clock.Now += TimeSpan.FromDays(29);
            await game.GetGuild();
        }
        UserGuildInfo guildBefore = await game.GetGuild();
        Assert.Equal(CommonDefinition.MAXIMUM_GUILD_MEMBER_COUNT, guildBefore.guildMemerList!.Length);

        await game.LeaveGuild();
        game.Clock.Now += TimeSpan.FromDays(20);
        await game.Send(Api.GuildRankingList, new RequestGuildRankingClass { battleType = eGuildBattleType.GuildExperience });
        await game.JoinGuild(guildBefore.guildNo);
        UserGuildInfo guild = await game.GetGuild();
        Assert.Equal(guildBefore.guildNo, guild.guildNo);
        Assert.Equal(researchHours, guild.guildMemerList!.Single(member => member.userNo == 1).totalResearchTime);
        Assert.All(guild.masterResearchLevel!.Zip(guildBefore.masterResearchLevel!), level => Assert.InRange(level.First, level.Second, 50));
        Assert.InRange(guild.guildExperience, guildBefore.guildExperience + 1000, int.MaxValue);
    }

    /// <summary>The same world is played twice for a week, with and without research of the player.</summary>
    [Fact]
    public async Task The_weekly_reward_is_larger_for_a_member_who_does_research()
    {
        using TemporaryFolder idleWorld = new(), busyWorld = new();
        await using (GameWithServer game = await GameWithServer.StartWithPlayerAsync(highestStage: 500, idleWorld.Path))
            await game.CreateGuild();
        foreach (string file in Directory.GetFiles(idleWorld.Path))
            File.Copy(file, Path.Combine(busyWorld.Path, Path.GetFileName(file)));

        long idleReward = await GetRewardOfWeek(idleWorld.Path, doesResearch: false);
        long busyReward = await GetRewardOfWeek(busyWorld.Path, doesResearch: true);
        Assert.InRange(busyReward, idleReward + 1, idleReward * 2);
    }

    static async Task<long> GetRewardOfWeek(string folder, bool doesResearch)
    {
        const int hoursBetweenLooks = 6;
        await using GameWithServer game = await GameWithServer.StartAsync(folder);
        for (int hours = 0; hours < 24 * 7; hours += hoursBetweenLooks)
        {
            await game.GetGuild();
            if (doesResearch)
                await StartResearch(game);
            game.Clock.Now += TimeSpan.FromHours(hoursBetweenLooks);
        }
        return (await game.GetMails()).Where(GameWithServer.IsGuildReward).Sum(mail => mail.assetList![0].amount);
    }

    static Task StartResearch(GameWithServer game) =>
        game.Send(Api.RequestGuildResearchLevelUp, new RequestGuildResearchLevelUpClass { researchType = eResearchType.User, needResearchHour = 5 });

    static Task<UserGuildResearchInfoClass> GetResearch(GameWithServer game) => game.Get<UserGuildResearchInfoClass>(Api.RequestGuildResearchInfo, "{}");
}
