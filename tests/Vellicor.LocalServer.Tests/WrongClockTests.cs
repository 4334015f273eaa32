namespace Vellicor.LocalServer.Tests;

/// <summary>The machine's clock was wrong for one run.</summary>
public sealed class WrongClockTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("vellicor").FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    /// <summary>Three days in a row, and a start that seemed to be weeks later, or a day later or earlier.</summary>
    [Theory]
    [InlineData(20, true, 1)]
    [InlineData(1, true, 4)]    // so the fourth day's reward was taken on the third
    [InlineData(-1, false, 2)]
    public async Task Days_in_a_row_go_on_when_the_clock_is_right_again(int daysAhead, bool canGetReward, int count)
    {
        for (int day = 0; day < 3; day++)
            Assert.Equal((true, day + 1), await Come(TimeSpan.FromDays(day)));
        Assert.Equal((canGetReward, count), await Come(TimeSpan.FromDays(2 + daysAhead)));
        Assert.Equal((false, 3), await Come(TimeSpan.FromDays(2)));
        Assert.Equal((daysAhead != 1, 4), await Come(TimeSpan.FromDays(3)));
        Assert.Equal((true, 5), await Come(TimeSpan.FromDays(4)));

        async Task<(bool, int)> Come(TimeSpan time)
        {
            await using AtHome home = await AtHome.StartWithPlayerAsync(record: 500, folder, time);
            var day = (CheckAttendanceResult)await home.Get(eServerAPIType.CheckAttendance);
            if (day.canGetReward)
                await home.Get(eServerAPIType.SetGetAttendanceReward, Json.Write(day));
            return (day.canGetReward, day.attendanceCount);
        }
    }

    [Fact]
    public async Task What_was_done_in_days_to_come_counts_as_done_now()
    {
        string research = new RequestGuildResearchLevelUpClass { researchType = eResearchType.User, needResearchHour = 5 }.ToJson();
        await using (AtHome ahead = await AtHome.StartWithPlayerAsync(record: 500, folder, TimeSpan.FromDays(60)))
        {
            await ahead.Get(eServerAPIType.RequestCheckCanGetGift);
            await ahead.Get(eServerAPIType.RequestOtherStageUser);
            await ahead.Get(eServerAPIType.CreateGuild, new RequestCreateGuildClass { guildName = "우리길드" }.ToJson());
            await ahead.Get(eServerAPIType.RequestGuildResearchLevelUp, research);
            await ahead.Mails();
            await ahead.Save(await ahead.Load());
        }
        await using AtHome home = await AtHome.StartAsync(folder);
        string people = await People(home);
        Assert.Equal("world-2026-03-04.db", Path.GetFileName(Assert.Single(Directory.GetFiles(Path.Combine(folder, "copies")))));    // a later one would be taken for the newest
        Assert.Equal(eServerResult.ERROR, (await home.Ask(eServerAPIType.RequestCheckCanGetGift)).Result);

        home.Time.Now += TimeSpan.FromHours(5);
        await home.Get(eServerAPIType.RequestCheckCanGetGift);
        Assert.NotEmpty(await home.Mails());    // they were handed out, and no save holds them
        var guild = (UserGuildInfo)await home.Get(eServerAPIType.RequestGuildInfo, "{}");
        Assert.InRange(guild.guildMemerList!.Length, 2, 20);
        Assert.Equal(eResultLevelUpResult.Ok, ((GuildResearchLevelUpResultClass)await home.Get(eServerAPIType.RequestGuildResearchLevelUp, research)).result);    // the first one is over

        home.Time.Now += TimeSpan.FromDays(1);
        Assert.NotEqual(people, await People(home));
    }

    /// <summary>The clock was two hours ahead, as on a machine with two systems.</summary>
    [Fact]
    public async Task Whom_the_master_sent_away_stays_away()
    {
        int[] sentAway;
        await using (AtHome ahead = await AtHome.StartWithPlayerAsync(record: 500, folder, TimeSpan.FromHours(2)))
        {
            await ahead.Get(eServerAPIType.CreateGuild, new RequestCreateGuildClass { guildName = "우리길드" }.ToJson());
            ahead.Time.Now += TimeSpan.FromHours(1);
            sentAway = [.. (await Members(ahead)).Where(no => no != 1)];
            foreach (int member in sentAway)
                await ahead.Get(eServerAPIType.RequestLeaveGuild, new RequestLeaveGuild { leaveGuildType = eLeaveGuildType.Banishment, userNo = member }.ToJson());
        }
        await using AtHome home = await AtHome.StartAsync(folder, ahead: TimeSpan.FromHours(1));
        await home.Load();
        home.Time.Now += TimeSpan.FromDays(8);
        int[] members = await Members(home);
        Assert.InRange(members.Length, 10, 20);
        Assert.Empty(members.Intersect(sentAway));
    }

    /// <summary>With an empty battery a machine begins in a year long ago, until the network tells it the time.</summary>
    [Fact]
    public async Task A_world_does_not_age_by_years_when_the_machine_had_forgotten_the_time()
    {
        await using (AtHome first = await AtHome.StartWithPlayerAsync(record: 500, folder))
            Assert.Equal(("2026-03-04", 6), await Today(first));
        await using (AtHome forgetful = await AtHome.StartAsync(folder, ahead: TimeSpan.FromDays(-3000)))
        {
            Assert.Equal(("2026-03-04", 6), await Today(forgetful));
            forgetful.Time.Now += TimeSpan.FromDays(3000 + 7);
            Assert.Equal(("2026-03-11", 7), await Today(forgetful));
        }
        await using AtHome home = await AtHome.StartAsync(folder, ahead: TimeSpan.FromDays(8));
        Assert.Equal(("2026-03-12", 7), await Today(home));

        static async Task<(string, int)> Today(AtHome home)
        {
            string time = (string)await home.Get(eServerAPIType.GetServerTime);
            return (time[..10], ((PvPInfoClass)await home.Get(eServerAPIType.GetPvPInfo)).seasonCount[(int)ePvPType.Season - 1]);
        }
    }

    /// <summary>They work out what has run out by now, and how long something takes.</summary>
    [Fact]
    public async Task The_rules_go_by_the_worlds_clock()
    {
        var time = new AtHome.Clock();
        using var realm = new Realm(folder, time, "KR", beginAnew: false, seed: 1);
        foreach (string now in (string[])["2026-03-04 12:00:00", "2026-03-05 12:00:00"])
        {
            Assert.Equal(now, await realm.Run(Util.Now));
            time.Now += TimeSpan.FromDays(1);
        }
    }

    static async Task<int[]> Members(AtHome home) =>
        [.. ((UserGuildInfo)await home.Get(eServerAPIType.RequestGuildInfo, "{}")).guildMemerList!.Select(member => member.userNo)];

    static async Task<string> People(AtHome home) =>
        Json.Write(((ArmyUserDataClass)await home.Get(eServerAPIType.RequestOtherStageUser)).loadedStageUserDataTime);
}
