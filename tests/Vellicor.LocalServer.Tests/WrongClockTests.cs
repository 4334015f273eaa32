namespace Vellicor.LocalServer.Tests;

/// <summary>The clock of the machine was wrong while the game was played.</summary>
public sealed class WrongClockTests : IDisposable
{
    readonly TemporaryFolder folder = new();

    public void Dispose() => folder.Dispose();

    /// <summary>The player is here on three days in a row. Then the game is started once with a wrong date.</summary>
    /// <param name="canGetReward">Whether the player gets a reward on the wrong date.</param>
    /// <param name="daysInRow">How many days in a row it counts as on the wrong date.</param>
    [Theory]
    [InlineData(20, true, 1)]
    [InlineData(1, true, 4)]    // so the player has the reward of the fourth day already
    [InlineData(-1, false, 2)]
    public async Task Days_in_a_row_go_on_when_the_clock_is_right_again(int clockErrorInDays, bool canGetReward, int daysInRow)
    {
        for (int day = 0; day < 3; day++)
            Assert.Equal((true, day + 1), await Attend(day));
        Assert.Equal((canGetReward, daysInRow), await Attend(2 + clockErrorInDays));

        Assert.Equal((false, 3), await Attend(2));
        bool hasRewardOfFourthDay = clockErrorInDays == 1;
        Assert.Equal((!hasRewardOfFourthDay, 4), await Attend(3));
        Assert.Equal((true, 5), await Attend(4));

        async Task<(bool CanGetReward, int DaysInRow)> Attend(int day)
        {
            await using GameWithServer game = await GameWithServer.StartWithPlayerAsync(highestStage: 500, folder.Path, TimeSpan.FromDays(day));
            var attendance = await game.Get<CheckAttendanceResult>(Api.CheckAttendance);
            if (attendance.canGetReward)
                await game.Send(Api.SetGetAttendanceReward, Json.Write(attendance));
            return (attendance.canGetReward, attendance.attendanceCount);
        }
    }

    /// <summary>The clock was two months ahead. Everything that was done then counts as done at the next start.</summary>
    [Fact]
    public async Task Nothing_waits_until_the_wrong_date()
    {
        var research = new RequestGuildResearchLevelUpClass { researchType = eResearchType.User, needResearchHour = 5 };
        await using (GameWithServer game = await GameWithServer.StartWithPlayerAsync(highestStage: 500, folder.Path, clockError: TimeSpan.FromDays(60)))
        {
            await game.Send(Api.RequestCheckCanGetGift);
            await game.GetStageMap();
            await game.CreateGuild();
            await game.Send(Api.RequestGuildResearchLevelUp, research);
            await game.GetMails();
            await game.Save(await game.Load());
        }

        await using GameWithServer later = await GameWithServer.StartAsync(folder.Path);
        string mapTime = (await later.GetStageMap()).loadedStageUserDataTime;
        // A copy with a later date would be taken for the newest.
        string copy = Assert.Single(Directory.GetFiles(Path.Combine(folder.Path, "copies")));
        Assert.Equal("world-2026-03-04.db", Path.GetFileName(copy));
        await later.ExpectRefusal(Api.RequestCheckCanGetGift);
        Assert.Equal(6, await later.GetSeason(ePvPType.Season));    // the first season of a world has this number

        later.Clock.Now += TimeSpan.FromHours(5);
        await later.Send(Api.RequestCheckCanGetGift);
        Assert.NotEmpty(await later.GetMails());    // no save contains them yet, so they come again
        Assert.InRange((await later.GetGuildMembers()).Length, 2, 20);
        // The first research is finished, so the next one can start.
        Assert.Equal(eResultLevelUpResult.Ok, (await later.Get<GuildResearchLevelUpResultClass>(Api.RequestGuildResearchLevelUp, research)).result);

        later.Clock.Now += TimeSpan.FromDays(1);
        Assert.NotEqual(mapTime, (await later.GetStageMap()).loadedStageUserDataTime);
    }

    /// <summary>The clock was two hours ahead, as on a machine with two operating systems.</summary>
    [Fact]
    public async Task Expelled_members_stay_away()
    {
        int[] expelledMembers;
        await using (GameWithServer game = await GameWithServer.StartWithPlayerAsync(highestStage: 500, folder.Path, clockError: TimeSpan.FromHours(2)))
        {
            await game.CreateGuild();
            game.Clock.Now += TimeSpan.FromHours(1);
            expelledMembers = [.. (await game.GetGuildMemberNumbers()).Where(userNo => userNo != 1)];
            foreach (int userNo in expelledMembers)
                await game.ExpelMember(userNo);
        }

        await using GameWithServer later = await GameWithServer.StartAsync(folder.Path, clockError: TimeSpan.FromHours(1));
        await later.Load();
        later.Clock.Now += TimeSpan.FromDays(8);
        int[] members = await later.GetGuildMemberNumbers();
        Assert.InRange(members.Length, 10, 20);
        Assert.Empty(members.Intersect(expelledMembers));
    }

    /// <summary>A machine with an empty battery starts in a year long ago. After a while, it gets the right time from the network.</summary>
    [Fact]
    public async Task A_machine_without_a_battery_does_not_change_the_worlds_time()
    {
        await using (GameWithServer game = await GameWithServer.StartWithPlayerAsync(highestStage: 500, folder.Path))
            Assert.Equal(("2026-03-04", 6), await GetDateAndSeason(game));
        await using (GameWithServer game = await GameWithServer.StartAsync(folder.Path, clockError: TimeSpan.FromDays(-3000)))
        {
            Assert.Equal(("2026-03-04", 6), await GetDateAndSeason(game));
            game.Clock.Now += TimeSpan.FromDays(3000 + 7);
            Assert.Equal(("2026-03-11", 7), await GetDateAndSeason(game));
        }
        await using (GameWithServer game = await GameWithServer.StartAsync(folder.Path, clockError: TimeSpan.FromDays(8)))
            Assert.Equal(("2026-03-12", 7), await GetDateAndSeason(game));

        static async Task<(string, int)> GetDateAndSeason(GameWithServer game)
        {
            string time = await game.Get<string>(Api.GetServerTime);
            return (time[..10], await game.GetSeason(ePvPType.Season));
        }
    }

    /// <summary>The game's rules need the time for everything that ends after a while. They use that of the world, not that of the machine.</summary>
    [Fact]
    public void The_rules_use_the_worlds_clock()
    {
        using var world = new World();
        var clock = new ManualClock();
        using var realm = new Realm(folder.Path, clock, "KR", beginAnew: false, seed: 1);
        foreach (string expectedTime in (string[])["2026-03-04 12:00:00", "2026-03-05 12:00:00"])
        {
            Assert.Equal(expectedTime, realm.Run(Util.Now));
            clock.Now += TimeSpan.FromDays(1);
        }
    }
}
