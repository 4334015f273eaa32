/*
 * Follows guilds over days and weeks and checks that what the server tells about them stays
 * consistent. Most tests begin with FoundAsync, where the player leads the guild, or with
 * JoinOpen, where somebody else does. They send requests through AtHome, set or advance
 * home.Time.Now, and compare the answers before and after. Requests for the guild also serve as
 * the player's visits, so some are sent only for their effect and their answers are dropped. Much
 * of the simulated life depends on luck, which is why many checks give a range and not an exact
 * number.
 */
namespace Vellicor.LocalServer.Tests;

/// <summary>A guild that the player leads, over weeks.</summary>
public class GuildLifeTests
{
    /// <summary>
    /// Starts a game and founds a guild with the player as master. With needsApproval, others can
    /// only apply and appear in Applicants; otherwise they become members by themselves. The hour
    /// at the end gives them time to come.
    /// </summary>
    static async Task<AtHome> FoundAsync(bool needsApproval = false, int record = 500)
    {
        AtHome home = await AtHome.StartWithPlayerAsync(record: record);
        await home.Get(eServerAPIType.CreateGuild, new RequestCreateGuildClass { guildName = "우리길드", joinManual = needsApproval }.ToJson());
        home.Time.Now += TimeSpan.FromHours(1);
        return home;
    }

    /// <summary>
    /// Asks for the guild and returns its members, the player included. Asking is also a visit, so
    /// some tests call it and ignore the result.
    /// </summary>
    static async Task<GuildUserInfo[]> Members(AtHome home) => ((UserGuildInfo)await home.Get(eServerAPIType.RequestGuildInfo, "{}")).guildMemerList!;

    /// <summary>
    /// Those who wait for the master's decision. The list is only of use in a guild that was
    /// founded with needsApproval.
    /// </summary>
    static async Task<GuildUserInfo[]> Applicants(AtHome home) =>
        ((GuildRequestJoinListClass)await home.Get(eServerAPIType.RequestGuildRequestJoinList, "{}")).userList!;

    /// <summary>Others take the place at once.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public async Task Whom_the_master_sends_away_stays_away_for_thirty_days(bool isApplicant)
    {
        // The same flag decides how the guild admits people, since there are applicants only where
        // the master must approve them.
        await using AtHome home = await FoundAsync(isApplicant);
        // The last in the list, because the player himself stands at the beginning.
        int unwanted = (isApplicant ? await Applicants(home) : await Members(home))[^1].userNo;
        // An applicant is turned away by a decision in which accept keeps its default of false; a
        // member is banished by the request for leaving, with his number in it.
        if (isApplicant)
            await home.Get(eServerAPIType.RequestGuildRequestJoinDecision, new RequestGuildRequestJoinDecisionClass { userNo = unwanted }.ToJson());
        else
            await home.Get(eServerAPIType.RequestLeaveGuild, new RequestLeaveGuild { leaveGuildType = eLeaveGuildType.Banishment, userNo = unwanted }.ToJson());
        // Looks at once and then after each day, up to 29 days later. The clock only moves after
        // the checks.
        for (int day = 0; day < 30; day++)
        {
            // Applicants are searched as well, because somebody who was sent away could also come
            // back by applying again.
            GuildUserInfo[] here = [.. await Members(home), .. isApplicant ? await Applicants(home) : []];
            Assert.DoesNotContain(here, member => member.userNo == unwanted);
            // The guild must neither run empty after the dismissal nor hold more people than fit.
            Assert.InRange(here.Length, 5, 20);
            home.Time.Now += TimeSpan.FromDays(1);
        }
    }

    /// <summary>List of members, attendance, tickets, battles and chat tell the same story.</summary>
    [Fact]
    public async Task A_week_in_a_guild_fits_together()
    {
        await using AtHome home = await FoundAsync();
        // Sets the hour to eight in the evening. As the clock then moves by whole days, each look
        // happens at the same hour, when much of the day's activity already lies behind.
        home.Time.Now = new(home.Time.Now.Date.AddHours(20), TimeSpan.Zero);
        // Collects the chat of the whole week. Its last line also tells the next request where to
        // go on.
        List<ChatInfo> talk = [];
        // Grows with each look: all members except the player who have been seen in the guild so
        // far.
        HashSet<int> before = [];
        for (int day = 0; day < 7; day++)
        {
            home.Time.Now += TimeSpan.FromDays(1);
            DateTime today = home.Time.Now.Date;
            var guild = (UserGuildInfo)await home.Get(eServerAPIType.RequestGuildInfo, "{}");
            // The player is left out, as he doesn't come and fight by himself like the simulated
            // members.
            GuildUserInfo[] others = [.. guild.guildMemerList!.Where(member => member.userNo != 1)];
            // Attendance by user number, to be held against the time of each member's last save.
            var came = ((GuildAttendanceInfoClass)await home.Get(eServerAPIType.RequestGuildAttendanceInfo)).attendance!.ToDictionary(member =>
                member.userNo, member => member.isAttendance);
            // A visit takes an hour: the last one of yesterday may have ended today.
            Assert.All(others, member => Assert.Equal(came[member.userNo], member.lastSaveTime!.ToDateTime() > today.AddHours(1)));

            var asked = new RequestGuildBattleActivityLogClass { guildMemberNo = [.. others.Select(member => member.userNo)] };
            var activity = (GuildBattleActivityLogDataClass)await home.Get(eServerAPIType.RequestGuildBattleActivityLog, asked.ToJson());
            var battles = ((GuildBattleLogDataClass)await home.Get(eServerAPIType.GuildBattleLogList, new RequestGuildBattleLogClass { logType = eBattleLogType.Attack }.ToJson())).battleLogList!;
            // The last entry is the oldest. If it is from before midnight, the log holds all of
            // today's battles and they can be counted. Five tickets less those left are the
            // battles fought: with 2 left there must be 3 in the log. Members who weren't seen on
            // an earlier day are left out.
            if (battles[^1].date!.ToDateTime() < today)    // else the log is too short
                Assert.All(activity.logList!.Where(member => before.Contains(member.userNo)), member =>
                    Assert.Equal(5 - member.ticket, battles.Count(battle => battle.attacker!.userNo == member.userNo && battle.date!.ToDateTime() > today)));
            // Added only after the check above, so that a newcomer's battles are first counted on
            // the next day.
            before.UnionWith(asked.guildMemberNo);

            // Asks only for lines after the last one heard, or for everything on the first day.
            // Otherwise lines would be collected twice and the check for repetitions would fail.
            var heard = new RequestGuildChatListClass { guildNo = guild.guildNo, lastChatNo = talk.LastOrDefault()?.chatNo ?? 0 };
            talk.AddRange(((ChatListClass)await home.Get(eServerAPIType.RequestGuildChatList, heard.ToJson())).chatList ?? []);
        }
        // From 56 to 210 lines in the week, so 8 to 30 a day on average.
        Assert.InRange(talk.Count, 7 * 8, 7 * 30);
        // Writers may have left since, so they are looked up among everybody seen in the week and
        // not among the present members.
        Assert.All(talk, line => Assert.Contains(line.userNo, before));
        // A day of talk begins at four.
        Assert.All(talk.GroupBy(line => (line.message, line.date!.ToDateTime().AddHours(-4).Date)), same => Assert.Single(same));
    }

    [Fact]
    public async Task Members_climb_with_the_player_and_stay_there_when_the_player_goes()
    {
        await using AtHome home = await FoundAsync();
        // From a record of 500 to ten times as much, which the others are expected to follow.
        await home.Grow(record: 5000, power: 1_000_000);
        GuildUserInfo[] others = [.. (await Members(home)).Where(member => member.userNo != 1)];
        // Read without moving the clock, so the members must have followed at once. The lower
        // limit is six times the player's former record.
        Assert.All(others, member => Assert.InRange(member.realMaxClearStage, 3000, 20_000));
        await home.Get(eServerAPIType.RequestLeaveGuild, new RequestLeaveGuild().ToJson());
        // Once the player has left, the member can't be read from the guild's list any more, so
        // his public profile is asked for instead.
        var profile = new UserData((SaveDataClass)await home.Get(eServerAPIType.GetUserInfo, new RequestUserInfoClass { userNo = others[0].userNo }.ToJson()));
        Assert.Equal(others[0].realMaxClearStage, profile.userSaveData.realMaxStageLevel);
    }

    /// <summary>A player who leaps ahead shows that little strength is needed there.</summary>
    [Fact]
    public async Task No_member_grows_weaker()
    {
        await using AtHome home = await FoundAsync();
        // Eight days let the guild fill up, so that many members are compared.
        home.Time.Now += TimeSpan.FromDays(8);
        Dictionary<int, long> before = await Strengths();
        // Three leaps, to 5000, 50,000 and 500,000, while the power stays at 1000. The record thus
        // runs far ahead of the strength behind it.
        for (int record = 5000; record <= 500_000; record *= 10)
            await home.Grow(record, power: 1000);
        Dictionary<int, long> after = await Strengths();
        // Up to three percent less is tolerated, and there is no upper limit. A member who has
        // disappeared fails the test as well, because his number is missing from the second
        // dictionary.
        Assert.All(before, member => Assert.InRange(after[member.Key], (long)(0.97f * member.Value), long.MaxValue));

        // The strength of each team in the guild's army, by user number. The number is read from
        // the save itself, so the order of the answer doesn't matter.
        async Task<Dictionary<int, long>> Strengths() => ((GuildArmyInfoClass)await home.Get(eServerAPIType.RequestGuildArmy, "{}")).ally!
            .Select(save => new UserData(save)).ToDictionary(member => member.userSaveData.no, AtHome.StrengthOf);
    }

    [Fact]
    public async Task Whoever_asks_to_join_has_come_far_enough_and_stands_there_as_a_member_too()
    {
        // The player's own record is low here, so that applicants close to it might fall below the
        // stage that is required for joining.
        await using AtHome home = await FoundAsync(needsApproval: true, record: 140);
        GuildUserInfo[] asking = await Applicants(home);
        Assert.All(asking, person => Assert.InRange(person.realMaxClearStage, CommonDefinition.CAN_JOIN_GUILD_CLEAR_STAGE, 1000));
        await home.Get(eServerAPIType.RequestGuildRequestJoinDecision, new RequestGuildRequestJoinDecisionClass { userNo = asking[0].userNo, accept = true }.ToJson());
        // The same person must show the same record in both lists. Single also demands that he is
        // in the guild exactly once.
        Assert.Equal(asking[0].realMaxClearStage, (await Members(home)).Single(member => member.userNo == asking[0].userNo).realMaxClearStage);
    }

    /// <summary>Nobody could decide about them any more, and their places in the guild stayed empty.</summary>
    /// <param name="isHandedOn">Another master decides now; else the player lets everybody in at once.</param>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public async Task Whoever_asks_to_join_is_let_in_when_the_player_decides_no_more(bool isHandedOn)
    {
        await using AtHome home = await FoundAsync(needsApproval: true);
        GuildUserInfo[] asking = await Applicants(home);
        // One applicant is admitted in the normal way first, because the guild can only be handed
        // on to a member.
        await home.Get(eServerAPIType.RequestGuildRequestJoinDecision, new RequestGuildRequestJoinDecisionClass { userNo = asking[0].userNo, accept = true }.ToJson());
        // Either way the player stops deciding: he gives the guild away, or he keeps it and
        // removes the need for approval.
        if (isHandedOn)
            await home.Get(eServerAPIType.RequestSetGuildMaster, new RequestSetGuildMaster { userNo = asking[0].userNo }.ToJson());
        else
            await home.Get(eServerAPIType.ChangeGuild, new RequestChangeGuildClass { joinManual = false }.ToJson());
        // No time has passed since then, so all applicants must have been admitted at once: six
        // who asked and the player make seven.
        Assert.Equal(1 + asking.Length, (await Members(home)).Length);
        home.Time.Now += TimeSpan.FromDays(8);
        int[] members = [.. (await Members(home)).Select(member => member.userNo)];
        Assert.Equal(CommonDefinition.MAXIMUM_GUILD_MEMBER_COUNT, members.Length);
        // A full guild alone would not be enough, as strangers could have taken the places.
        Assert.All(asking, person => Assert.Contains(person.userNo, members));
    }

    /// <summary>The list shows that nobody else can join it.</summary>
    [Fact]
    public async Task A_full_guild_is_found_by_its_name()
    {
        await using AtHome home = await FoundAsync();
        home.Time.Now += TimeSpan.FromDays(8);
        // A visit after the long wait, so that the guild is filled before the list is asked for.
        await Members(home);
        // The name is sent as plain text and not as JSON. Single makes sure that the search finds
        // this guild and no other.
        GuildListInfoClass found = Assert.Single(((GuildListDataClass)await home.Get(eServerAPIType.RequestGuildList, "우리길드")).guildList!);
        Assert.Equal(CommonDefinition.MAXIMUM_GUILD_MEMBER_COUNT, found.guildMemberCount);
    }

    [Fact]
    public async Task Guilds_speak_the_language_of_the_region_each_in_its_own_words()
    {
        await using AtHome home = await AtHome.StartWithPlayerAsync(record: 500);
        var list = (GuildListDataClass)await home.Get(eServerAPIType.RequestGuildList, "");
        // At least one Korean syllable must appear in each text.
        Assert.All(list.guildList!, guild => Assert.Matches(@"\p{IsHangulSyllables}", guild.welcomeText));
        // Some repetition is allowed: of 20 guilds, at least 10 must have a text of their own.
        Assert.InRange(list.guildList!.Select(guild => guild.welcomeText).Distinct().Count(), list.guildList!.Length / 2, 20);
    }

    /// <summary>They greet whoever joins them, not the founder whose guild they have joined.</summary>
    [Fact]
    public async Task Nobody_welcomes_the_founder_of_a_guild()
    {
        await using AtHome home = await AtHome.StartWithPlayerAsync(record: 500);
        List<string> talk = [];
        // Whether somebody writes a welcome in the first minutes depends on luck, so twelve guilds
        // are founded, each with a different name.
        for (int i = 0; i < 12; i++)
        {
            await home.Get(eServerAPIType.CreateGuild, new RequestCreateGuildClass { guildName = $"우리길드{i}" }.ToJson());
            // Nine steps of 20 seconds, three minutes in all. The player looks at the guild in
            // each of them, which gives others the occasion to join and to write.
            for (int part = 0; part < 9; part++)
            {
                home.Time.Now += TimeSpan.FromSeconds(20);
                var guild = (UserGuildInfo)await home.Get(eServerAPIType.RequestGuildInfo, "{}");
                // Reads the chat from its beginning each time, so lines may be collected more than
                // once. That does no harm, since the test only asks whether a certain line occurs.
                var heard = (ChatListClass)await home.Get(eServerAPIType.RequestGuildChatList, new RequestGuildChatListClass { guildNo = guild.guildNo }.ToJson());
                talk.AddRange((heard.chatList ?? []).Select(line => line.message!));
            }
            await home.Get(eServerAPIType.RequestLeaveGuild, new RequestLeaveGuild().ToJson());
            // Some hours have to pass after leaving before the next guild can be founded.
            home.Time.Now += TimeSpan.FromHours(11);
        }
        // Without any talk the next check would pass and prove nothing.
        Assert.NotEmpty(talk);
        // Looks for the words that greet somebody in "our guild", as members say them to a
        // newcomer.
        Assert.DoesNotContain(talk, line => line.Contains("어서 오세요! 우리 길드", StringComparison.Ordinal));
    }

    /// <summary>It was last in the week's experience, and in the elite's ranking no more, as soon as the player had joined it.</summary>
    [Theory]
    [InlineData(eGuildBattleType.RepresentativeHero)]
    [InlineData(eGuildBattleType.Elite)]
    [InlineData(eGuildBattleType.GuildExperience)]
    public async Task A_guild_stands_where_it_stood_when_the_player_joins_it(eGuildBattleType type)
    {
        await using AtHome home = await AtHome.StartWithPlayerAsync(record: 500);
        // Late enough for two earlier seasons to exist, as the ranking from two seasons ago is
        // compared too.
        home.Time.Now += TimeSpan.FromDays(16.5);
        // This array begins with type 1, hence the subtraction. The ranks in
        // GuildCurrentBattleInfoClass are indexed by the type itself.
        int season = ((GuildBattleInfoClass)await home.Get(eServerAPIType.GetGuildBattleInfo)).seasonCount[(int)type - 1];
        // Only guilds that admit people without approval, because the player has to be a member
        // right after asking.
        HashSet<int> open = [.. ((GuildListDataClass)await home.Get(eServerAPIType.RequestGuildList, "")).guildList!.Where(guild => !guild.guildManualJoin).Select(guild => guild.no)];
        // Both rankings are taken before the player joins, as the standard for the later ones.
        int[] now = await Ranking(season), before = await Ranking(season - 2);
        // The highest open guild in the present ranking. First throws if there is none, so the
        // test can't pass without a guild.
        int joined = now.First(open.Contains);
        await home.Get(eServerAPIType.RequestGuildJoin, new RequestGuildJoinClass { guildNo = joined }.ToJson());
        // A visit, so that the rankings below are read after the guild has been seen with the
        // player in it.
        await Members(home);
        foreach (var (shown, number) in new[] { (now, season), (before, season - 2) })
        {
            int place = Array.IndexOf(shown, joined);
            // A guild at index 12 may end up anywhere from 4 to 15. If it dropped out of the
            // ranking, IndexOf would give -1, which is below any lower limit here.
            Assert.InRange(Array.IndexOf(await Ranking(number), joined), Math.Max(0, place - 8), place + 3);    // now it is the first among equals
        }

        // Joins the first five pages into one list of guild numbers, so that the index is the
        // place, counted from 0.
        async Task<int[]> Ranking(int season)
        {
            List<int> guilds = [];
            for (int page = 0; page < 5; page++)
                guilds.AddRange(((GuildRankingDataClass)await home.Get(eServerAPIType.GuildRankingList,
                    new RequestGuildRankingClass { battleType = type, seasonCount = season, page = page }.ToJson())).rankingList!.Select(row => row.guildNo));
            return [.. guilds];
        }
    }

    /// <summary>Two seasons later the guild took no part any more, and no member was paid for it.</summary>
    [Fact]
    public async Task The_elite_squad_of_another_master_fights()
    {
        await using AtHome home = await AtHome.StartWithPlayerAsync(record: 500);
        // The guild has a simulated master, and the player does nothing for it afterwards. What
        // the elite achieves is the work of the others.
        await JoinOpen(home);
        home.Time.Now += TimeSpan.FromDays(9);
        var standing = (GuildCurrentBattleInfoClass)await home.Get(eServerAPIType.RequestGuildCurrentBattleInfo, "{}");
        Assert.InRange(standing.rankRanking[(int)eGuildBattleType.Elite], 1, 150);
        var log = (GuildBattleLogDataClass)await home.Get(eServerAPIType.GuildBattleLogList, new RequestGuildBattleLogClass { logType = eBattleLogType.Attack }.ToJson());
        // A rank alone could come from something else, so the log must also show a battle of the
        // elite.
        Assert.Contains(log.battleLogList!, battle => battle.battleType == eGuildBattleType.Elite);
    }

    /// <summary>The members fight on: ten seasons of three days have ended since the Monday of the founding, and four weeks.</summary>
    [Fact]
    public async Task Whoever_was_away_for_weeks_is_paid_for_every_season()
    {
        await using AtHome home = await FoundAsync();
        home.Time.Now += TimeSpan.FromHours(20);
        // The last visit before the absence. The following four weeks then pass in one step,
        // without a look in between.
        await Members(home);
        home.Time.Now += TimeSpan.FromDays(28);
        // One mail for each of the ten seasons and the four weeks, so 14. The title is that of the
        // reward for guild battles and separates them from other mail.
        Assert.Equal(10 + 4, (await home.Mails()).Count(mail => mail.title == "길드전 보상"));
    }

    /// <summary>The game saves as soon as a battle begins.</summary>
    [Theory]
    [InlineData(false, 5, 0)]
    [InlineData(true, 4, 1)]
    public async Task A_ticket_comes_back_when_the_game_ended_before_its_battle_began(bool hasBegun, int tickets, int lost)
    {
        await using AtHome home = await FoundAsync();
        // Loaded before the search, so that the second case has data to save once the ticket is
        // spent.
        UserSaveDataOrgClass player = await home.Load();
        await home.Get(eServerAPIType.SearchGuildBattle, new RequestSearchGuildBattleClass { battleType = eGuildBattleType.RepresentativeHero }.ToJson());
        await home.Get(eServerAPIType.ConsumeGuildBattleTicket);
        // A save after the ticket is the sign that the battle has begun. Without it the next load
        // must undo everything: 5 tickets and no loss. With it the ticket stays spent and the
        // battle counts as lost: 4 and 1.
        if (hasBegun)
            await home.Save(player);
        home.Time.Now += TimeSpan.FromMinutes(1);
        // Stands for the next start of the game, at which the server decides about the unfinished
        // battle.
        await home.Load();
        Assert.Equal(tickets, ((UserGuildInfo)await home.Get(eServerAPIType.RequestGuildInfo, "{}")).battleTicketCount);
        Assert.Equal(lost, ((GuildCurrentBattleInfoClass)await home.Get(eServerAPIType.RequestGuildCurrentBattleInfo, "{}")).totalLose);
    }

    /// <summary>From the early morning on there is time enough for another guild.</summary>
    [Fact]
    public async Task A_ticket_is_spent_for_the_day_in_whatever_guild()
    {
        await using AtHome home = await AtHome.StartWithPlayerAsync(record: 500);
        // From eight in the morning, eleven hours later is seven in the evening, still on the same
        // day. A later start would run into the next day, with new tickets.
        home.Time.Now = new(2026, 3, 5, 8, 0, 0, TimeSpan.Zero);
        await JoinOpen(home);
        await home.Get(eServerAPIType.ConsumeGuildBattleTicket);
        await home.Get(eServerAPIType.RequestLeaveGuild, new RequestLeaveGuild().ToJson());
        home.Time.Now += TimeSpan.FromHours(11);
        await JoinOpen(home);
        // Five tickets less the one that was spent in the first guild.
        Assert.Equal(4, ((UserGuildInfo)await home.Get(eServerAPIType.RequestGuildInfo, "{}")).battleTicketCount);
    }

    /// <summary>The only battle of a season counted as lost before the game ended, and no save tells of it.</summary>
    [Fact]
    public async Task Whoever_has_not_fought_takes_no_part_in_the_season()
    {
        await using AtHome home = await FoundAsync();
        home.Time.Now += TimeSpan.FromDays(2);
        var guild = (UserGuildInfo)await home.Get(eServerAPIType.RequestGuildInfo, "{}");
        int[] squad = [.. guild.guildMemerList!.Take(CommonDefinition.MAX_ELITE_MEMBER).Select(member => member.userNo)];
        // The squad has to be named before the search, as the battle below is one of the elite.
        await home.Get(eServerAPIType.RequestSetGuildBattleEliteSquad, new RequestSetGuildBattleEliteSquad { squad = squad }.ToJson());
        // Opens a battle of the player's own season as well, so that the test covers his ranking
        // and the guild's together.
        await home.Get(eServerAPIType.SearchPvP, new RequestSearchPvPClass { pvpType = ePvPType.Season }.ToJson());
        await home.Get(eServerAPIType.SearchGuildBattle, new RequestSearchGuildBattleClass { battleType = eGuildBattleType.Elite }.ToJson());
        await home.Get(eServerAPIType.ConsumeGuildBattleTicket);
        home.Time.Now += TimeSpan.FromMinutes(1);
        // For now both battles count, so both rankings must list their side. This shows that the
        // change below comes from the load.
        Assert.Equal((true, true), await TakesPart());
        // Nothing was saved in between, so this load takes both battles back, and with them the
        // only reason to be ranked.
        await home.Load();
        Assert.Equal((false, false), await TakesPart());

        // Tells whether the player is ranked in the season and whether his guild is ranked in the
        // elite, in this order.
        async Task<(bool, bool)> TakesPart()
        {
            var own = (MyPvPInfoClass)await home.Get(eServerAPIType.GetMyPvPInfo);
            var guild = (GuildCurrentBattleInfoClass)await home.Get(eServerAPIType.RequestGuildCurrentBattleInfo, "{}");
            return (own.ranking[(int)ePvPType.Season] != CommonDefinition.NOT_RANKED, guild.rankRanking[(int)eGuildBattleType.Elite] != CommonDefinition.NOT_RANKED);
        }
    }

    /// <summary>Attacks on the player and on the guild, by whom and how they ended.</summary>
    [Fact]
    public async Task A_log_tells_tomorrow_what_it_tells_today()
    {
        await using AtHome home = await FoundAsync();
        home.Time.Now += TimeSpan.FromDays(2);
        string[] today = await Defences(home);
        // Enough attacks for the comparison to mean something, and not implausibly many for two
        // days.
        Assert.InRange(today.Length, 15, 60);
        // If old results were worked out from the present strength, this growth would change them.
        await home.Grow(record: 5000, power: 1_000_000);
        home.Time.Now += TimeSpan.FromHours(5);
        // The five hours may have brought new attacks, so the later set may be larger. But each
        // entry from before must still be there with the same date, attacker and result.
        Assert.Superset(new HashSet<string>(today), new HashSet<string>(await Defences(home)));
    }

    /// <summary>
    /// Describes the attacks on the player first and those on the guild after them, as strings that
    /// can be compared by value.
    /// </summary>
    static async Task<string[]> Defences(AtHome home)
    {
        var own = (BattleLogDataClass)await home.Get(eServerAPIType.BattleLogList, new RequestBattleLogClass { logType = eBattleLogType.Defence }.ToJson());
        var guild = (GuildBattleLogDataClass)await home.Get(eServerAPIType.GuildBattleLogList,
            new RequestGuildBattleLogClass { logType = eBattleLogType.Defence }.ToJson());
        return [.. own.battleLogList!.Select(battle => $"{battle.date} {battle.userNo} {battle.result}"), .. guild.battleLogList!.Select(battle => $"{battle.date} {battle.attacker!.userNo} {battle.result}")];
    }

    /// <summary>The player's research ends while others come, fight and research.</summary>
    [Fact]
    public async Task What_earned_experience_is_listed_by_its_time()
    {
        await using AtHome home = await FoundAsync();
        // Five hours of research end well within the day that follows, so others have time to earn
        // something afterwards.
        await home.Get(eServerAPIType.RequestGuildResearchLevelUp, new RequestGuildResearchLevelUpClass { researchType = eResearchType.User, needResearchHour = 5 }.ToJson());
        home.Time.Now += TimeSpan.FromDays(1);
        GuildExperienceLogClass[] log = ((GuildExperienceLogDataClass)await home.Get(eServerAPIType.RequestGuildExperienceLog, "{}")).logList!;
        // The first entry is left out. The player's finished research has to stand further down,
        // because others have earned experience since; this shows that it was sorted in by its
        // time.
        Assert.Contains(log[1..], deed => (deed.userNo, deed.guildExpLogType) == (1, eGuildExperienceLogType.ResearchCompleted));
        // The newest comes first. OrderByDescending is stable, so entries of the same time keep
        // their order and can't make the comparison fail.
        Assert.Equal(log.OrderByDescending(deed => deed.logTime), log);
    }

    /// <summary>Each research waits until the one before it has come to its third level, at least.</summary>
    [Fact]
    public async Task Members_research_what_is_open_and_are_seen_at_it()
    {
        await using AtHome home = await FoundAsync();
        home.Time.Now += TimeSpan.FromDays(1);
        // Adds up, hour by hour, the entries in the logs of all researches.
        int busy = 0;
        for (int hour = 0; hour < 24; hour++)
        {
            home.Time.Now += TimeSpan.FromHours(1);
            var research = ((UserGuildResearchInfoClass)await home.Get(eServerAPIType.RequestGuildResearchInfo, "{}")).userResearchList!;
            // Pairs each research with the next one in the list. Either the first has reached
            // level 3, or the second must be untouched, with no experience and nobody at work on
            // it.
            Assert.All(research.Zip(research.Skip(1)),
                pair => Assert.True(Util.GetResearchLevel(pair.First.exp) >= 3 || (pair.Second.exp, pair.Second.logList!.Length) == (0, 0)));
            busy += research.Sum(entry => entry.logList!.Length);
        }
        // On average between 1 and 10 entries at each of the 24 looks.
        Assert.InRange(busy, 24, 24 * 10);
    }

    /// <summary>Only the master can spend the points. What is cheapest costs more with each level.</summary>
    [Fact]
    public async Task A_guild_that_the_player_joins_goes_on_with_its_research()
    {
        await using AtHome home = await AtHome.StartWithPlayerAsync(record: 500);
        // Here a simulated master spends the guild's points, and the player does not interfere.
        await JoinOpen(home);
        int before = await Levels();
        home.Time.Now += TimeSpan.FromDays(14);
        // The levels of all the master's researches together must rise by at least 2 in two weeks,
        // but by no more than 20.
        Assert.InRange(await Levels(), before + 2, before + 20);
        // Points that pile up beyond this would mean that the master no longer spends them.
        Assert.InRange(((UserGuildInfo)await home.Get(eServerAPIType.RequestGuildInfo, "{}")).guildPoint, 0, 3000);

        // The sum over all of the master's researches, so it doesn't matter which of them he has
        // chosen.
        async Task<int> Levels() => ((UserGuildResearchInfoClass)await home.Get(eServerAPIType.RequestGuildResearchInfo, "{}")).masterResearchList!.Sum(entry => entry.level);
    }

    /// <summary>Meanwhile the others live on, and his place in the full guild stays free.</summary>
    [Fact]
    public async Task Whoever_leaves_a_guild_and_comes_back_finds_his_work_there()
    {
        await using AtHome home = await AtHome.StartWithPlayerAsync(record: 500);
        await JoinOpen(home);
        // The five hours asked for here are the work that must be found again at the end.
        await home.Get(eServerAPIType.RequestGuildResearchLevelUp, new RequestGuildResearchLevelUpClass { researchType = eResearchType.User, needResearchHour = 5 }.ToJson());
        // Three times 29 days, 87 altogether, with a visit after each part.
        for (int month = 0; month < 3; month++)
        {
            home.Time.Now += TimeSpan.FromDays(29);
            await Members(home);
        }
        var guild = (UserGuildInfo)await home.Get(eServerAPIType.RequestGuildInfo, "{}");
        // The guild is full when the player leaves, so a stranger could take the place that he
        // needs for his return.
        Assert.Equal(CommonDefinition.MAXIMUM_GUILD_MEMBER_COUNT, guild.guildMemerList!.Length);
        await home.Get(eServerAPIType.RequestLeaveGuild, new RequestLeaveGuild().ToJson());
        home.Time.Now += TimeSpan.FromDays(20);
        // The answer isn't used. The request is there to have the guilds ranked by experience
        // while the player belongs to none of them.
        await home.Get(eServerAPIType.GuildRankingList, new RequestGuildRankingClass { battleType = eGuildBattleType.GuildExperience }.ToJson());
        // He asks for the same guild by its number. This can only succeed if his place was not
        // given away.
        await home.Get(eServerAPIType.RequestGuildJoin, new RequestGuildJoinClass { guildNo = guild.guildNo }.ToJson());
        var now = (UserGuildInfo)await home.Get(eServerAPIType.RequestGuildInfo, "{}");
        // Checks two things at once: it is the same guild, and the player's five hours of research
        // are still credited to him.
        Assert.Equal((guild.guildNo, 5), (now.guildNo, now.guildMemerList!.Single(member => member.userNo == 1).totalResearchTime));
        // Compares the researches pair by pair: none may have fallen below its level at the
        // farewell.
        Assert.All(now.masterResearchLevel!.Zip(guild.masterResearchLevel!), research => Assert.InRange(research.First, research.Second, 50));
        // At least 1000 more experience shows that the others went on while the player was away.
        Assert.InRange(now.guildExperience, guild.guildExperience + 1000, int.MaxValue);
    }

    /// <summary>The game saves the formation with every search. Its founder stays at home, and two come while the window is open.</summary>
    [Fact]
    public async Task Whoever_joins_later_stands_in_the_saved_formation_too()
    {
        await using AtHome home = await FoundAsync();
        int[] first = [.. (await Members(home)).Select(member => member.userNo)];
        // Three hours and three minutes, so just past a full hour, in which others may join.
        home.Time.Now += TimeSpan.FromHours(3.05);
        await Members(home);
        // Built from the older list, as if the window had been opened before the latest members
        // came. The founder's slot is sent as 0.
        await home.Get(eServerAPIType.SaveGuildBattlePosition, new GuildArmyPositionInfoClass { positionList = [0, .. first[1..]] }.ToJson());
        int[] saved = await Attack();
        // Those who were chosen keep exactly the slots in which they were saved.
        Assert.Equal(first[1..], saved[1..first.Length]);
        // What remains without the free slots and the first members are the two newcomers, who
        // were not in the request.
        Assert.Equal(2, saved.Except([0, .. first]).Count());
        home.Time.Now += TimeSpan.FromDays(8);
        int[] all = [.. (await Members(home)).Select(member => member.userNo)], standing = await Attack();
        // Even when the guild is full, only the founder is missing, because he was a member
        // already when he was left out.
        Assert.Equal(all.Except(first[..1]).Order(), standing.Where(no => no != 0).Order());

        async Task<int[]> Attack() => ((GuildArmyInfoClass)await home.Get(eServerAPIType.RequestGuildArmy, "{}")).position!.positionList!;
    }

    /// <summary>Of the last thirty attacks.</summary>
    [Theory]
    [InlineData(20, 12, 27)]
    [InlineData(5, 0, 2)]
    public async Task Good_defenders_hold_the_guild(int defenders, int fewest, int most)
    {
        await using AtHome home = await FoundAsync();
        home.Time.Now += TimeSpan.FromDays(8);
        // The weakest are chosen in both cases. With 20 that is the whole guild, with 5 only its
        // weakest quarter.
        int[] weakest = [.. (await Members(home)).OrderBy(member => member.realMaxClearStage).Take(defenders).Select(member => member.userNo)];
        await home.Get(eServerAPIType.SaveGuildDefaultBattlePosition, new GuildArmyPositionInfoClass { positionList = weakest }.ToJson());
        // Ten days of attacks on the new formation, so that the results in the log come from it.
        home.Time.Now += TimeSpan.FromDays(10);
        var log = (GuildBattleLogDataClass)await home.Get(eServerAPIType.GuildBattleLogList, new RequestGuildBattleLogClass { logType = eBattleLogType.Defence }.ToJson());
        // A win in this log is an attack that was fended off. The full guild must hold 12 to 27
        // times, the five at most twice.
        Assert.InRange(log.battleLogList!.Count(attack => attack.result == eBattleResult.Win), fewest, most);
    }

    /// <summary>Only the player fights for the elite of a guild that the player leads, with five tickets a day.</summary>
    [Fact]
    public async Task Whoever_wins_every_battle_of_the_elite_is_among_the_first()
    {
        await using AtHome home = await FoundAsync();
        for (int day = 0; day < 4; day++)
        {
            // The clock is set and not advanced, so the battles of each day take place at ten in
            // the evening, with a new set of tickets.
            home.Time.Now = new(2026, 3, 6 + day, 22, 0, 0, TimeSpan.Zero);
            // The squad is named once, on the first evening, and has to stay in place for the
            // other three.
            if (day == 0)
                await home.Get(eServerAPIType.RequestSetGuildBattleEliteSquad, new RequestSetGuildBattleEliteSquad { squad = [.. (await Members(home)).Take(4).Select(member => member.userNo)] }.ToJson());
            await WinAll(home, eGuildBattleType.Elite);
        }
        var standing = (GuildCurrentBattleInfoClass)await home.Get(eServerAPIType.RequestGuildCurrentBattleInfo, "{}");
        // The lower limit matters as well, as it makes sure that the rank is counted from 1.
        Assert.InRange(standing.rankRanking[(int)eGuildBattleType.Elite], 1, 5);
    }

    /// <summary>A battle takes five members, and in the first season nobody has won one for the guild before.</summary>
    [Fact]
    public async Task Another_master_names_a_squad_that_can_fight_and_praises_it_for_its_victories()
    {
        await using AtHome home = await AtHome.StartWithPlayerAsync(record: 500);
        home.Time.Now = new(2026, 3, 7, 12, 0, 0, TimeSpan.Zero);
        await home.Get(eServerAPIType.CreateGuild, new RequestCreateGuildClass { guildName = "Oak" }.ToJson());
        // A few minutes for others to join, since the guild needs another member to become its
        // master.
        home.Time.Now += TimeSpan.FromMinutes(3);
        await home.Get(eServerAPIType.RequestSetGuildMaster, new RequestSetGuildMaster { userNo = (await Members(home))[^1].userNo }.ToJson());
        List<(int, bool)> looks = [await Squad()];
        // The squad is looked at right after the handover and then 24, 120 and 126 hours after it.
        foreach (int hours in (int[])[24, 4 * 24, 6])
        {
            home.Time.Now += TimeSpan.FromHours(hours);
            looks.Add(await Squad());
        }
        // Each pair is the size of the squad and whether the praise has been heard. There is no
        // squad at first; it exists after a day, and the praise only comes with the last look,
        // once the season is over.
        Assert.Equal([(0, false), (4, false), (4, false), (4, true)], looks);    // he says so on his next visit

        // The phrase means "last season" and marks the line in which the master praises the squad.
        async Task<(int, bool)> Squad()
        {
            var guild = (UserGuildInfo)await home.Get(eServerAPIType.RequestGuildInfo, "{}");
            var talk = (ChatListClass)await home.Get(eServerAPIType.RequestGuildChatList, new RequestGuildChatListClass { guildNo = guild.guildNo }.ToJson());
            return (guild.eliteSquad!.Length, (talk.chatList ?? []).Any(line => line.message!.Contains("지난 시즌", StringComparison.Ordinal)));
        }
    }

    /// <summary>The player wins with every ticket, and then joins a guild whose master names the elite on the next day.</summary>
    [Fact]
    public async Task Victories_for_another_guild_lead_nobody_into_the_elite()
    {
        await using AtHome home = await FoundAsync(record: 100);
        for (int day = 0; day < 3; day++)
        {
            home.Time.Now = new(2026, 3, 6 + day, 22, 0, 0, TimeSpan.Zero);
            // The player wins with all his tickets on three evenings, so he would be an obvious
            // choice if victories for another guild counted.
            await WinAll(home, eGuildBattleType.RepresentativeHero);
        }
        await home.Get(eServerAPIType.RequestLeaveGuild, new RequestLeaveGuild().ToJson());
        // From ten in the evening to eleven the next morning, long enough to be allowed into
        // another guild.
        home.Time.Now += TimeSpan.FromHours(13);
        await JoinOpen(home);
        // One more day, in which the new master names his squad.
        home.Time.Now += TimeSpan.FromDays(1);
        Assert.DoesNotContain((await home.Load()).no, ((UserGuildInfo)await home.Get(eServerAPIType.RequestGuildInfo, "{}")).eliteSquad!);
    }

    /// <summary>The battles of a day.</summary>
    static async Task WinAll(AtHome home, eGuildBattleType type)
    {
        // Each round needs its own search, because the victory is reported under the number that
        // the search returns. The ticket is spent in between, as in a real battle. The caller must
        // have a full set of tickets for the day.
        for (int ticket = 0; ticket < CommonDefinition.GUILD_BATTLE_COUNT_PER_DAY; ticket++)
        {
            var found = (SearchGuildBattleResultClass)await home.Get(eServerAPIType.SearchGuildBattle, new RequestSearchGuildBattleClass { battleType = type }.ToJson());
            await home.Get(eServerAPIType.ConsumeGuildBattleTicket);
            await home.Get(eServerAPIType.SendGuildBattleWin, new RequestSendGuildBattleWinClass { pvpNo = found.pvpNo }.ToJson());
        }
    }

    /// <summary>A guild that asks nobody.</summary>
    static async Task JoinOpen(AtHome home)
    {
        // Takes the first guild in the list that admits people without approval. First throws if
        // there is none.
        int guild = ((GuildListDataClass)await home.Get(eServerAPIType.RequestGuildList, "")).guildList!.First(guild => !guild.guildManualJoin).no;
        await home.Get(eServerAPIType.RequestGuildJoin, new RequestGuildJoinClass { guildNo = guild }.ToJson());
    }
}
