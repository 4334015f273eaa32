/*
 * Exercises the members that the server simulates for a player's guild, seen only through the
 * answers that the game gets. A test starts its own game, founds a guild or begins with one, moves
 * `game.Clock` forward, and then compares what different requests tell about the same moment. Time
 * passes for the guild only through that clock, so the order of clock steps and requests decides
 * what a test proves. The helpers at the end watch the guild over time or turn answers into simple
 * values, and some of them move the clock as well.
 */
namespace Vellicor.LocalServer.Tests;

/// <summary>What the members of a guild do for it, and how the player sees them.</summary>
public class GuildMemberTests
{
    [Fact]
    public async Task Members_earn_nothing_for_a_guild_before_they_join_it()
    {
        await using GameWithServer game = await StartWithGuildFoundedInTheMorning();

        // The result has to contain everyone who appears in the log: the lookup below throws for a
        // member whom no look has shown.
        Dictionary<int, DateTime> joiningTimes = await WatchGuildUntilNextDay(game);
        GuildExperienceLogClass[] log = await GetExperienceLog(game);

        // `Assert.All` passes on an empty array, so without this line a guild that does nothing
        // would satisfy the test.
        Assert.NotEmpty(log);
        Assert.All(log, entry => Assert.True(entry.logTime!.ToDateTime() >= joiningTimes[entry.userNo], $"{entry.userNo} at {entry.logTime}"));
    }

    [Fact]
    public async Task However_often_the_player_looks_at_his_guild_all_that_its_members_do_happens_once()
    {
        await using GameWithServer game = await StartWithGuildFoundedInTheMorning();

        await WatchGuildUntilNextDay(game);

        // A member may appear often in the log, but not twice with the same kind of entry at the
        // same time.
        Assert.Distinct((await GetExperienceLog(game)).Select(entry => (entry.userNo, entry.guildExpLogType, entry.logTime)));
        Assert.Distinct((await game.GetGuildBattleLog(eBattleLogType.Attack)).Select(battle => (battle.attacker!.userNo, battle.date)));
        // Here the time alone is the key, so two defences at one moment fail the test, whoever
        // attacked.
        Assert.Distinct((await game.GetGuildBattleLog(eBattleLogType.Defence)).Select(battle => battle.date));
    }

    [Fact]
    public async Task The_experience_log_begins_with_what_happened_last()
    {
        await using GameWithServer game = await GameWithServer.StartWithGuildAsync();
        var research = new RequestGuildResearchLevelUpClass { researchType = eResearchType.User, needResearchHour = 5 };

        await game.Send(Api.RequestGuildResearchLevelUp, research);    // It ends while others fight and do research.
        // The day passes in one step, so the end of the five-hour research lies far back in the
        // span that the log covers.
        game.Clock.Now += TimeSpan.FromDays(1);
        GuildExperienceLogClass[] log = await GetExperienceLog(game);

        // Makes sure that the player's own entry is among those whose order is checked next.
        Assert.Contains(log, entry => entry.userNo == GameWithServer.PlayerNo && entry.guildExpLogType == eGuildExperienceLogType.ResearchCompleted);
        // `OrderByDescending` is stable: entries with equal times keep their places and cannot
        // make the comparison fail.
        Assert.Equal(log.OrderByDescending(entry => entry.logTime), log);
    }

    [Fact]
    public async Task However_often_the_player_comes_on_a_day_his_guild_gets_experience_for_it_once()
    {
        await using GameWithServer game = await GameWithServer.StartWithGuildAsync();

        await game.GetGuild();
        // Both visits must fall on the same day, so the game has to start before 22:00.
        game.Clock.Now += TimeSpan.FromHours(2);
        await game.GetGuild();

        IEnumerable<GuildExperienceLogClass> entriesOfPlayer = (await GetExperienceLog(game)).Where(entry => entry.userNo == GameWithServer.PlayerNo);
        // Fails if there is no such entry as well as if there are two.
        Assert.Single(entriesOfPlayer, entry => entry.guildExpLogType == eGuildExperienceLogType.MemberAttendance);
    }

    /// <summary>The founder shall find somebody to talk with.</summary>
    [Fact]
    public async Task The_first_members_of_a_new_guild_are_online_and_speak_the_founders_language()
    {
        await using GameWithServer game = await GameWithServer.StartWithPlayerAsync(highestStage: 500);
        await game.CreateGuild();

        for (int newMember = 1; newMember <= 3; newMember++)
        {
            GuildUserInfo member = await WaitForNewMember(game);

            // The clock has stood still since the look that found the member, so the times can be
            // compared exactly.
            Assert.Equal(game.Clock.Now.DateTime, member.lastSaveTime!.ToDateTime());
            Assert.Equal("kr", member.location);
        }
    }

    [Fact]
    public async Task In_the_attendance_list_those_are_present_who_have_been_online_today()
    {
        await using GameWithServer game = await GameWithServer.StartWithGuildAsync();
        await game.WaitUntilGuildIsFull();
        game.Clock.WaitForHour(20);

        int[] presentMembers = await GetPresentMembers(game);

        GuildUserInfo[] allMembers = await game.GetGuildMembers();
        DateTime today = game.Clock.Now.Date.AddHours(1);    // Whoever was last online in the first hour had come on the evening before.
        int[] membersSeenToday = [.. allMembers.Where(member => member.lastSaveTime!.ToDateTime() > today).Select(member => member.userNo)];
        // If everybody had been online today, a list that simply names all members would pass too.
        Assert.True(membersSeenToday.Length < allMembers.Length);
        Assert.Equal(membersSeenToday.Order(), presentMembers.Order());
    }

    [Fact]
    public async Task Each_battle_that_a_member_has_fought_today_has_cost_him_a_ticket()
    {
        await using GameWithServer game = await GameWithServer.StartWithGuildAsync();
        await game.WaitUntilGuildIsFull();
        game.Clock.WaitForHour(0);    // Whoever has joined on the last day may have fought for others on it.
        game.Clock.WaitForHour(15);
        // The player is taken out, so only simulated members are asked about.
        int[] members = [.. (await game.GetGuildMemberNumbers()).Where(userNo => userNo != GameWithServer.PlayerNo)];

        // The clock does not move between this request and the next, so battles and tickets
        // describe the same moment.
        GuildBattleLogInfoClass[] battlesOfToday = await GetBattlesOfToday(game);
        var activity = await game.Get<GuildBattleActivityLogDataClass>(
            Api.RequestGuildBattleActivityLog, new RequestGuildBattleActivityLogClass { guildMemberNo = members });

        // Without any battle, the check below would merely find that nobody has used a ticket.
        Assert.NotEmpty(battlesOfToday);
        Assert.All(activity.logList!, member =>
        {
            // A member with two battles today must have two tickets less than the daily number,
            // and one without battles must have all of them.
            int battles = battlesOfToday.Count(battle => battle.attacker!.userNo == member.userNo);
            Assert.Equal(CommonDefinition.GUILD_BATTLE_COUNT_PER_DAY - battles, member.ticket);
        });
    }

    [Fact]
    public async Task When_the_player_gets_much_further_the_members_of_his_guild_keep_up_with_him()
    {
        await using GameWithServer game = await GameWithServer.StartWithGuildAsync(highestStage: 500);

        await game.SaveWithTeam(highestStage: 5000, battlePower: 1_000_000);

        // The range is 2500 to 10000, so a member who has stayed near stage 500 fails. The player
        // is in the list too, and fits with his 5000.
        Assert.All(await game.GetGuildMembers(), member => Assert.InRange(member.realMaxClearStage, 5000 / 2, 5000 * 2));
    }

    [Fact]
    public async Task When_the_player_leaves_his_guild_its_members_keep_their_records()
    {
        await using GameWithServer game = await GameWithServer.StartWithGuildAsync(highestStage: 500);
        await game.SaveWithTeam(highestStage: 5000, battlePower: 1_000_000);
        // Read after the save, so that the record to be kept is the one that belongs to the
        // player's progress to stage 5000.
        GuildUserInfo member = (await game.GetGuildMembers()).First(member => member.userNo != GameWithServer.PlayerNo);

        await game.LeaveGuild();
        UserData formerFellow = await game.GetProfile(member.userNo);

        Assert.Equal(member.realMaxClearStage, formerFellow.userSaveData.realMaxStageLevel);
    }

    /// <summary>The player's own team shows how much power is needed at a stage, and the power of simulated players follows from that.</summary>
    [Fact]
    public async Task No_guild_member_grows_weaker_when_the_player_gets_far_with_a_weak_team()
    {
        const float rounding = 0.97f;    // The power of citizens is rounded.
        await using GameWithServer game = await GameWithServer.StartWithGuildAsync();
        await game.WaitUntilGuildIsFull();
        Dictionary<int, long> strengthsBefore = await GetStrengthOfMembers(game);

        await game.SaveWithTeam(highestStage: 5000, battlePower: 1000);
        // The stage is now a hundred times higher with the same battle power, which makes the
        // player's team look even weaker for its stage.
        await game.SaveWithTeam(highestStage: 500_000, battlePower: 1000);
        Dictionary<int, long> strengths = await GetStrengthOfMembers(game);

        // A member with a strength of 1000 may drop to about 970, and there is no upper limit.
        // Whoever was in the guild before must still be there, or the lookup throws.
        Assert.All(strengthsBefore, before => Assert.InRange(strengths[before.Key], (long)(rounding * before.Value), long.MaxValue));
    }

    [Fact]
    public async Task The_guild_sees_the_players_chosen_hero_even_before_the_game_saves()
    {
        await using GameWithServer game = await GameWithServer.StartWithPlayerAsync(highestStage: 500);
        await game.CreateGuild();
        // Shows that the hero at the end comes from the request and was not there from the
        // beginning.
        Assert.Equal(eUnitID.GrandKnight, await GetHeroOfPlayer(game));

        await game.Send(Api.RequestChangeRepresentationHero, new RequestChangeRepresentationHeroClass { heroUnitID = eUnitID.Lord });

        Assert.Equal(eUnitID.Lord, await GetHeroOfPlayer(game));
    }

    [Fact]
    public async Task If_a_save_contains_a_newer_choice_the_guild_sees_the_hero_of_the_save()
    {
        await using GameWithServer game = await GameWithServer.StartWithPlayerAsync(highestStage: 500);
        await game.CreateGuild();
        await game.Send(Api.RequestChangeRepresentationHero, new RequestChangeRepresentationHeroClass { heroUnitID = eUnitID.Lord });

        // Loaded after the request, then changed in one field only. The hero at the start, the
        // requested one and the saved one all differ, so the result shows which choice has won.
        UserSaveDataOrgClass player = await game.Load();
        player.representationHeroID = (int)eUnitID.Champion;
        await game.Save(player);

        Assert.Equal(eUnitID.Champion, await GetHeroOfPlayer(game));
    }

    /// <summary>In the morning, many simulated players come online for the first time on the day, and do something for their guild.</summary>
    static async Task<GameWithServer> StartWithGuildFoundedInTheMorning()
    {
        GameWithServer game = await GameWithServer.StartWithPlayerAsync(highestStage: 500);
        // The clock has to move before the guild is founded, so that the morning's activity
        // happens with the guild in place. The caller disposes of the returned game.
        game.Clock.WaitForHour(8);
        await game.CreateGuild();
        return game;
    }

    /// <summary>Looks at the player's guild every twenty minutes, until noon of the next day.</summary>
    /// <returns>The earliest time at which each member can have joined it: either during a look, or at the beginning of an hour before it.</returns>
    static async Task<Dictionary<int, DateTime>> WatchGuildUntilNextDay(GameWithServer game)
    {
        DateTime lastLook = game.Clock.Now.DateTime;
        // Beginning at 8:00, this gives 28 hours and 84 looks, the last one at noon.
        DateTime end = lastLook.Date.AddDays(1).AddHours(12);
        var joiningTimes = new Dictionary<int, DateTime> { [GameWithServer.PlayerNo] = lastLook };
        while (lastLook < end)
        {
            game.Clock.Now += TimeSpan.FromMinutes(20);
            DateTime now = game.Clock.Now.DateTime;
            // Comparing the hours alone is enough because a step is shorter than an hour.
            bool hasHourBegun = now.Hour != lastLook.Hour;
            // `TryAdd` keeps the time of the first sighting. Somebody first seen at 9:00 gets
            // 8:40, the look before, since he may have joined when the hour began; somebody first
            // seen at 9:20 gets 9:20.
            foreach (int member in await game.GetGuildMemberNumbers())
                joiningTimes.TryAdd(member, hasHourBegun ? lastLook : now);
            lastLook = now;
        }
        return joiningTimes;
    }

    /// <summary>
    /// Moves the clock minute by minute and leaves it at the minute in which the guild has grown.
    /// It takes the last entry of the list as the new member, so it relies on newcomers being added
    /// at the end.
    /// </summary>
    static async Task<GuildUserInfo> WaitForNewMember(GameWithServer game)
    {
        int membersBefore = (await game.GetGuildMembers()).Length;
        for (int minute = 0; minute < 20; minute++)
        {
            game.Clock.Now += TimeSpan.FromMinutes(1);
            GuildUserInfo[] members = await game.GetGuildMembers();
            if (members.Length > membersBefore)
                return members[^1];
        }
        throw new TimeoutException("Nobody has joined the guild within 20 minutes.");
    }

    static async Task<GuildExperienceLogClass[]> GetExperienceLog(GameWithServer game) =>
        (await game.Get<GuildExperienceLogDataClass>(Api.RequestGuildExperienceLog, "{}")).logList!;

    /// <summary>
    /// Writes the guild's number into the shared `DataManager.Instance`, where it stays after the
    /// call. This has to happen before the attendance request.
    /// </summary>
    static async Task<int[]> GetPresentMembers(GameWithServer game)
    {
        // The game sends the number of the guild with this request, in the field that otherwise contains the player's number.
        DataManager.Instance.userData.userGuildData.guildInfo.guildNo = (await game.GetGuild()).guildNo;
        var info = await game.Get<GuildAttendanceInfoClass>(Api.RequestGuildAttendanceInfo);
        return [.. info.attendance!.Where(member => member.isAttendance).Select(member => member.userNo)];
    }

    /// <summary>The battles that members have fought for the guild since midnight.</summary>
    static async Task<GuildBattleLogInfoClass[]> GetBattlesOfToday(GameWithServer game)
    {
        GuildBattleLogInfoClass[] battles = await game.GetGuildBattleLog(eBattleLogType.Attack);
        // The last entry is the oldest one. If it is from before midnight, the log reaches back
        // over the whole day and no battle of today is cut off. The caller therefore needs a log
        // that still holds a battle from an earlier day; an empty one throws here.
        bool isWholeDayInLog = battles[^1].date!.ToDateTime() < game.Clock.Now.Date;
        Assert.True(isWholeDayInLog, "There have been more battles than the log can contain.");
        return [.. battles.Where(battle => battle.date!.ToDateTime() >= game.Clock.Now.Date)];
    }

    /// <summary>
    /// Keyed by user number, so that a member can be found again in a later result whatever the
    /// order of the teams.
    /// </summary>
    static async Task<Dictionary<int, long>> GetStrengthOfMembers(GameWithServer game) =>
        (await game.GetGuildTeams()).Select(save => new UserData(save)).ToDictionary(member => member.GetUserNo(), GameWithServer.GetStrength);

    /// <summary>
    /// Relies on the player being the first in the member list.
    /// </summary>
    static async Task<eUnitID> GetHeroOfPlayer(GameWithServer game) => (await game.GetGuildMembers())[0].representationHeroID;
}
