/*
 * Runs a game server on a folder while its clock is wrong, stops it, starts it again on the same
 * folder with another time, and checks what has become of attendance, gifts, guilds, mails,
 * seasons and copies. The folder is all that links two starts, so the first game is disposed
 * before the next one opens it. Within one game, time passes only when a test moves the manual
 * clock. One test needs no server and checks directly that the rules follow that clock.
 */
namespace Vellicor.LocalServer.Tests;

/// <summary>The clock of the player's machine was wrong while he played. At the next start, it is right again.</summary>
public sealed class WrongClockTests : IDisposable
{
    /// <summary>
    /// Has to be long enough for a season to end within it, because the test about seasons asserts
    /// that the number has risen on the wrong date.
    /// </summary>
    static readonly TimeSpan twoMonthsAhead = TimeSpan.FromDays(60);

    /// <summary>
    /// Sent twice in one test, before and after the restart. Its five hours match the time by which
    /// that test moves the clock.
    /// </summary>
    static readonly RequestGuildResearchLevelUpClass fiveHoursOfResearch = new() { researchType = eResearchType.User, needResearchHour = 5 };

    /// <summary>
    /// xUnit creates a new instance of the class for each test case, so no case sees the world of
    /// another.
    /// </summary>
    readonly TemporaryFolder folder = new();

    public void Dispose() => folder.Dispose();

    /// <summary>The player comes every day. The rewards get better with each day in a row.</summary>
    /// <param name="clockError">How many days the clock is wrong at one start on the third day.</param>
    [Theory]
    [InlineData(20)]
    [InlineData(1)]
    [InlineData(-1)]
    public async Task The_players_days_in_a_row_go_on_when_the_clock_is_right_again(int clockError)
    {
        await Attend(day: 1);
        await Attend(day: 2);
        await Attend(day: 3);
        // With the three errors, this start falls on day 23, day 4 or day 2. With 1, the reward of
        // day 4 is already taken here, and the real day 4 must still count as the fourth.
        await Attend(day: 3 + clockError);

        CheckAttendanceResult fourthDay = await Attend(day: 4);
        CheckAttendanceResult fifthDay = await Attend(day: 5);

        Assert.Equal(4, fourthDay.attendanceCount);
        Assert.Equal(5, fifthDay.attendanceCount);
    }

    [Fact]
    public async Task Nobody_gets_the_attendance_reward_of_a_day_twice_because_his_clock_was_wrong()
    {
        await Attend(day: 1);

        CheckAttendanceResult tomorrow = await Attend(day: 2);
        CheckAttendanceResult today = await Attend(day: 1);
        // The reward of day 2 was taken while the clock was a day ahead, so it must be refused
        // when that day really comes.
        CheckAttendanceResult realTomorrow = await Attend(day: 2);

        Assert.True(tomorrow.canGetReward);
        Assert.False(today.canGetReward);
        Assert.False(realTomorrow.canGetReward);
    }

    [Fact]
    public async Task After_a_gift_on_a_wrong_date_the_next_one_comes_in_a_few_hours()
    {
        await using (GameWithServer game = await StartOnWrongDate())
            Assert.True(await game.TryClaimGift());

        await using GameWithServer nextGame = await StartOnRightDate();
        bool getsGiftAtOnce = await nextGame.TryClaimGift();
        // The first claim after the restart must fail and this one succeed, so the wait has to be
        // over within five hours of the right time, not sixty days later.
        nextGame.Clock.Now += TimeSpan.FromHours(5);
        bool getsGiftLater = await nextGame.TryClaimGift();

        Assert.False(getsGiftAtOnce);
        Assert.True(getsGiftLater);
    }

    [Fact]
    public async Task The_people_on_the_map_who_were_chosen_on_a_wrong_date_are_replaced_after_a_day()
    {
        await using (GameWithServer game = await StartOnWrongDate())
            await game.GetStageMap();

        await using GameWithServer nextGame = await StartOnRightDate();
        // Read after the restart, so the comparison below shows a replacement that happens on the
        // right date, 30 hours later, and not one made by the start itself.
        string timeOfChoice = (await nextGame.GetStageMap()).loadedStageUserDataTime;
        nextGame.Clock.Now += TimeSpan.FromHours(30);

        Assert.NotEqual(timeOfChoice, (await nextGame.GetStageMap()).loadedStageUserDataTime);
    }

    [Fact]
    public async Task A_guild_that_was_founded_on_a_wrong_date_soon_gets_members()
    {
        await using (GameWithServer game = await StartOnWrongDate())
            await game.CreateGuild();

        await using GameWithServer nextGame = await StartOnRightDate();
        nextGame.Clock.Now += TimeSpan.FromHours(5);

        Assert.True((await nextGame.GetGuildMembers()).Length > 1);
    }

    [Fact]
    public async Task Research_that_was_started_on_a_wrong_date_takes_no_longer_than_usual()
    {
        await using (GameWithServer game = await StartOnWrongDate())
        {
            await game.CreateGuild();
            await game.Send(Api.RequestGuildResearchLevelUp, fiveHoursOfResearch);
        }

        await using GameWithServer nextGame = await StartOnRightDate();
        // Exactly the length of the research. Counted from the wrong date, it would end only after
        // 60 days and 5 hours.
        nextGame.Clock.Now += TimeSpan.FromHours(5);
        var nextResearch = await nextGame.Get<GuildResearchLevelUpResultClass>(Api.RequestGuildResearchLevelUp, fiveHoursOfResearch);

        // An Ok for the same type of research is taken as the sign that the first one has ended.
        Assert.Equal(eResultLevelUpResult.Ok, nextResearch.result);
    }

    /// <summary>The game has never saved what the mails contained.</summary>
    [Fact]
    public async Task Mails_that_came_on_a_wrong_date_come_again_after_a_few_hours()
    {
        MailInfoClass[] mails;
        await using (GameWithServer game = await StartOnWrongDate())
            mails = await game.GetMails();

        await using GameWithServer nextGame = await StartOnRightDate();
        nextGame.Clock.Now += TimeSpan.FromHours(5);

        // Without mails on the wrong date, the check below wouldn't show that any came again.
        Assert.NotEmpty(mails);
        Assert.NotEmpty(await nextGame.GetMails());
    }

    /// <summary>Each day, the server copies the world. If the world gets damaged, the copy with the latest date takes its place.</summary>
    [Fact]
    public async Task A_copy_of_the_world_that_was_made_on_a_wrong_date_is_replaced_by_one_with_todays_date()
    {
        await using (GameWithServer game = await StartOnWrongDate())
            await game.SaveStage(1);

        await using GameWithServer nextGame = await StartOnRightDate();

        // Assert.Single fails unless exactly one copy is left, so the one with the date two months
        // ahead must be gone, not just joined by a second.
        string copy = Assert.Single(Directory.GetFiles(Path.Combine(folder.Path, "copies")));
        Assert.Equal($"world-{nextGame.Clock.Now:yyyy-MM-dd}.db", Path.GetFileName(copy));
    }

    [Fact]
    public async Task Seasons_that_would_have_ended_by_a_wrong_date_go_on()
    {
        int seasonBefore, seasonOnWrongDate;
        await using (GameWithServer game = await GameWithServer.StartWithPlayerAsync(highestStage: 500, folder.Path))
            seasonBefore = await game.GetSeason(ePvPType.Season);
        await using (GameWithServer game = await StartOnWrongDate())
            seasonOnWrongDate = await game.GetSeason(ePvPType.Season);

        await using GameWithServer nextGame = await StartOnRightDate();

        // Makes sure that a season really ended by the wrong date. Otherwise the next check would
        // pass even if nothing were set back.
        Assert.True(seasonOnWrongDate > seasonBefore);
        Assert.Equal(seasonBefore, await nextGame.GetSeason(ePvPType.Season));
    }

    /// <summary>The clock was two hours ahead, as on a machine with two operating systems.</summary>
    [Fact]
    public async Task Members_who_were_expelled_while_the_clock_was_ahead_dont_come_back_into_the_guild()
    {
        int[] expelledMembers;
        await using (GameWithServer game = await GameWithServer.StartWithPlayerAsync(highestStage: 500, folder.Path, clockError: TimeSpan.FromHours(2)))
        {
            await game.CreateGuild();
            game.Clock.Now += TimeSpan.FromHours(1);
            expelledMembers = await ExpelAllMembers(game);
        }

        // The right time has moved on by one hour since the first start. The members were expelled
        // at three hours by the wrong clock, which is still two hours ahead of this start.
        await using GameWithServer nextGame = await GameWithServer.StartAsync(folder.Path, clockError: TimeSpan.FromHours(1));
        await nextGame.Load();
        nextGame.Clock.Now += TimeSpan.FromDays(8);
        int[] newMembers = await nextGame.GetGuildMemberNumbers();

        // The guild must have filled up again, because an empty one would have nobody in common
        // with the expelled members either.
        Assert.True(newMembers.Length > 10);
        Assert.Empty(newMembers.Intersect(expelledMembers));
    }

    /// <summary>A machine with an empty battery starts in a year long ago.</summary>
    [Fact]
    public async Task On_a_machine_that_has_lost_the_time_the_world_keeps_the_date_of_the_last_start()
    {
        await using (GameWithServer game = await GameWithServer.StartWithPlayerAsync(highestStage: 500, folder.Path)) { }
        // The first game ran without a clock error and its clock wasn't moved, so a new
        // ManualClock shows the time of that start. This relies on every ManualClock beginning at
        // the same time.
        DateTimeOffset lastStart = new ManualClock().Now;

        await using GameWithServer nextGame = await GameWithServer.StartAsync(folder.Path, clockError: TimeSpan.FromDays(-3000));
        string dateWithEmptyBattery = await GetDate(nextGame);
        // Sets an absolute time, which replaces the error of 3000 days instead of adding to it.
        nextGame.Clock.Now = lastStart.AddDays(7);    // from the network
        string dateFromNetwork = await GetDate(nextGame);

        Assert.Equal($"{lastStart:yyyy-MM-dd}", dateWithEmptyBattery);
        Assert.Equal($"{lastStart.AddDays(7):yyyy-MM-dd}", dateFromNetwork);
    }

    /// <summary>The game's rules need the time for everything that ends after a while. On the server, that is the time of the world.</summary>
    [Fact]
    public void The_rules_use_the_worlds_clock()
    {
        using var world = new World();
        var clock = new ManualClock();
        using var realm = new Realm(folder.Path, clock, "KR", beginAnew: false, seed: 1);

        string timeOfRules = realm.Run(Util.Now);
        // The clock moves after the realm was built, so the second result shows that the rules
        // read the time anew on each run.
        clock.Now += TimeSpan.FromDays(1);
        string timeOfRulesNextDay = realm.Run(Util.Now);

        Assert.Equal(clock.Now.AddDays(-1).DateTime.ToStringTime(), timeOfRules);
        Assert.Equal(clock.Now.DateTime.ToStringTime(), timeOfRulesNextDay);
    }

    /// <summary>Starts the game on a day, by the clock of the machine, and takes the attendance reward if there is one.</summary>
    async Task<CheckAttendanceResult> Attend(int day)
    {
        // Day 1 is the clock without an error, day 4 is three days ahead. The game is disposed on
        // return, so each call is a complete start and stop.
        await using GameWithServer game = await GameWithServer.StartWithPlayerAsync(highestStage: 500, folder.Path, clockError: TimeSpan.FromDays(day - 1));
        var attendance = await game.Get<CheckAttendanceResult>(Api.CheckAttendance);
        if (attendance.canGetReward)
            await game.Send(Api.SetGetAttendanceReward, Json.Write(attendance));
        // This answer was read before the reward was taken, so canGetReward tells whether this
        // start had one to give.
        return attendance;
    }

    /// <summary>
    /// Opens the world that the earlier game left in the folder, with no clock error.
    /// </summary>
    Task<GameWithServer> StartOnRightDate() => GameWithServer.StartAsync(folder.Path);

    /// <summary>Starts the game while the clock is two months ahead.</summary>
    Task<GameWithServer> StartOnWrongDate() => GameWithServer.StartWithPlayerAsync(highestStage: 500, folder.Path, twoMonthsAhead);

    static async Task<int[]> ExpelAllMembers(GameWithServer game)
    {
        // The list is complete before the first expulsion, and leaves out the player himself.
        int[] members = [.. (await game.GetGuildMemberNumbers()).Where(userNo => userNo != GameWithServer.PlayerNo)];
        foreach (int userNo in members)
            await game.ExpelMember(userNo);
        // Fails here if the guild had no other members, since the caller's comparison would then
        // prove nothing.
        Assert.NotEmpty(members);
        return members;
    }

    /// <summary>
    /// Keeps the ten characters of a date such as 2000-01-31. A shorter answer would throw.
    /// </summary>
    static async Task<string> GetDate(GameWithServer game) => (await game.Get<string>(Api.GetServerTime))[..10];
}
