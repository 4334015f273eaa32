/*
 * Sets a fixed time and English as the language before each test, so that the expected dates and
 * unit letters are known. The first tests step a world and check how far the clock has moved. The
 * others hand texts or numbers of seconds to Util and compare what it returns; those that depend
 * on the present time rely on the clock standing at 9 o'clock. Clock and language are static, so
 * the constructor has to set them anew each time.
 */
namespace Vellicor.Game.Tests;

/// <summary>Tests the game's clock, and how it calculates and writes times and durations.</summary>
public sealed class TimeTests : IDisposable
{
    /// <summary>
    /// They are constants because the arguments of InlineData have to be.
    /// </summary>
    const int Minute = 60, Hour = 60 * Minute, Day = 24 * Hour, English = 2;

    readonly World world = new();

    /// <summary>Sets the clock to March 5, 2024, at 9 o'clock.</summary>
    public TimeTests()
    {
        GameOption.SetOptionValue(eOptionType.GameLanguage, English);
        TimeManager.serverTime = "2024-03-05 09:00:00".ToDateTime();
    }

    public void Dispose() => world.Dispose();

    /// <summary>In slow frames, battles fall behind, but the clock doesn't.</summary>
    [Theory]
    //          seconds in a frame
    [InlineData(3f)]
    [InlineData(1f / 60f)]
    public void The_clock_is_right_after_a_day_however_long_the_frames_are(float frameTime)
    {
        // 1f / 60f is slightly more than a sixtieth, so the quotient lies just below 5,184,000.
        // Without rounding, the cast would drop a frame.
        int framesInDay = (int)MathF.Round(Day / frameTime);

        for (int frame = 0; frame < framesInDay; frame++)
            world.Step(frameTime);

        // The short frames add up to about 86,400.0045 seconds, which the tolerance allows. A sum
        // kept in a float would miss it by far: near 86,400, floats are 1/128 second apart, so
        // each sixtieth would be added as 2/128.
        Assert.Equal(Day, TimeManager.TimeSinceAnswer.TotalSeconds, tolerance: 0.01);
    }

    [Fact]
    public void The_clock_shows_a_second_only_when_it_is_over()
    {
        // The two steps reach 0.999 and 1.001 seconds. Rounding instead of cutting off would show
        // the new second too early.
        world.Step(0.999f);
        string timeShortlyBefore = Util.Now();
        world.Step(0.002f);

        Assert.Equal("2024-03-05 09:00:00", timeShortlyBefore);
        Assert.Equal("2024-03-05 09:00:01", Util.Now());
    }

    [Theory]
    //          later                  earlier                seconds              minutes  hours  days
    [InlineData("2024-01-02 00:10:00", "2024-01-01 23:50:00", 20 * Minute,         20,      0,     0)]    // less than a day, although the dates differ
    [InlineData("2024-01-01 23:50:00", "2024-01-02 00:10:00", -20 * Minute,        -20,     0,     0)]
    [InlineData("2024-01-03 01:00:59", "2024-01-01 00:00:00", 2 * Day + Hour + 59, 49 * 60, 49,    2)]
    public void The_difference_between_two_times_is_counted_in_whole_units(string later, string earlier, long seconds, int minutes, int hours, int days)
    {
        Assert.Equal(seconds, Util.GetDiffSec(later, earlier));
        // Larger units are cut off towards zero. The 59 seconds of the last case add no minute,
        // and −20 minutes are 0 hours, not −1.
        Assert.Equal(minutes, Util.GetDiffMin(later, earlier));
        Assert.Equal(hours, Util.GetDiffHour(later, earlier));
        Assert.Equal(days, Util.GetDiffDay(later, earlier));
    }

    [Theory]
    [InlineData("",                    "2024-01-01 23:50:00")]
    [InlineData("2024-01-01 23:50:00", null)]
    [InlineData("tomorrow",            "2024-01-01 23:50:00")]
    public void Between_a_time_and_none_there_is_no_difference(string later, string? earlier)
    {
        // A text that is empty, missing or no time gives 0 instead of an exception, so the result
        // alone doesn't tell this case from two equal times.
        Assert.Equal(0, Util.GetDiffSec(later, earlier));
        Assert.Equal(0, Util.GetDiffDay(later, earlier));
    }

    [Fact]
    public void Times_can_be_calculated_beyond_the_end_of_a_day_or_a_month()
    {
        Assert.Equal("2024-03-06 00:00:00", Util.GetStartOfDay(daysFromToday: 1));
        // 2024 is a leap year: five days back is February 29, six days back is February 28.
        Assert.Equal("2024-02-28 00:00:00", Util.GetStartOfDay(daysFromToday: -6));
        // The hour has no leading zero here, unlike in the other results, so comparing these texts
        // letter by letter wouldn't put them in order of time.
        Assert.Equal("2024-03-05 7:00:00", Util.GetTodayAt(hour: 7));
        Assert.Equal("2024-03-05 08:58:20", Util.GetAddTime(-100));
        // 9 + 16 = 25 o'clock, which is 1 o'clock on the next day.
        Assert.Equal("2024-03-06 01:00:00", Util.GetAddHourTime(Util.Now(), plusHour: 16));
    }

    /// <summary>The letters stand for days, hours, minutes and seconds. "1d" alone could be nearly two days, "5d" is exact enough.</summary>
    [Theory]
    [InlineData(Day + Hour,         "1d 1h")]
    [InlineData(2 * Day + 2 * Hour, "2d")]
    [InlineData(2 * Hour + Minute,  "2h")]
    [InlineData(Minute + 5,         "1m 5s")]
    [InlineData(45,                 "45s")]
    [InlineData(365 * Day - 1,      "364d")]
    public void A_duration_has_a_second_unit_only_behind_a_single_day_hour_or_minute(long seconds, string text) =>
        Assert.Equal(text, Util.GetDurationText(seconds));

    /// <summary>
    /// Unlike GetDurationText, which writes "2d" and "2h" for the first two cases, this keeps the
    /// second unit behind larger numbers too.
    /// </summary>
    [Theory]
    [InlineData(2 * Day + 2 * Hour, "2d 2h")]
    [InlineData(2 * Hour + Minute,  "2h 1m")]
    [InlineData(2 * Minute + 5,     "2m 5s")]
    [InlineData(45,                 "45s")]
    public void An_exact_duration_has_two_units(long seconds, string text) => Assert.Equal(text, Util.GetDurationInTwoUnits(seconds));

    /// <summary>
    /// Differs from the two exact units only in the third case, where the 5 seconds are dropped.
    /// </summary>
    [Theory]
    [InlineData(2 * Day + 2 * Hour, "2d 2h")]
    [InlineData(2 * Hour + Minute,  "2h 1m")]
    [InlineData(2 * Minute + 5,     "2m")]
    [InlineData(45,                 "45s")]
    public void A_duration_can_leave_out_the_seconds_behind_minutes(long seconds, string text) =>
        Assert.Equal(text, Util.GetDurationWithoutTrailingSeconds(seconds));

    [Theory]
    [InlineData(Day + Hour, "1d")]
    [InlineData(Minute + 5, "1m")]
    [InlineData(45,         "45s")]
    public void A_short_duration_has_one_unit(long seconds, string text)
    {
        // Both methods agree while time remains. They differ once it is over, when the first gives
        // a dash and the second an empty text.
        Assert.Equal(text, Util.GetDurationInLargestUnit(seconds));
        Assert.Equal(text, Util.GetDurationWithUnitLetter(seconds));
    }

    /// <summary>
    /// Exactly 0 seconds already counts as over.
    /// </summary>
    [Theory]
    [InlineData(0)]
    [InlineData(-Day)]
    public void Instead_of_a_duration_that_is_over_the_player_reads_a_dash(long seconds)
    {
        Assert.Equal("-", Util.GetDurationText(seconds));
        Assert.Equal("-", Util.GetDurationInTwoUnits(seconds));
        Assert.Equal("-", Util.GetDurationWithoutTrailingSeconds(seconds));
        Assert.Equal("-", Util.GetDurationInLargestUnit(seconds));
        Assert.Empty(Util.GetDurationWithUnitLetter(seconds));    // stands on badges, which disappear then
    }

    /// <summary>
    /// Two days and two hours become 2 · 24 + 2 = 50 hours. The rest is cut off, not rounded: 3,599
    /// seconds are 59 minutes, not an hour.
    /// </summary>
    [Theory]
    [InlineData(2 * Day + 2 * Hour, "50h")]
    [InlineData(Hour - 1,           "59m")]
    [InlineData(59,                 "59s")]
    public void Waiting_times_on_the_map_are_written_in_hours_even_if_they_take_days(long seconds, string text) =>
        Assert.Equal(text, Util.GetDurationInHoursWithUnitLetter(seconds));

    /// <summary>It is 9 o'clock on March 5. The server hears from each player every few minutes.</summary>
    [Theory]
    //          last heard of          status
    [InlineData("2024-03-05 08:39:01", "Online")]       // not yet 21 minutes ago
    [InlineData("2024-03-05 08:39:00", "21m ago")]
    [InlineData("2024-03-05 07:00:00", "2h ago")]
    [InlineData("2024-02-01 07:00:00", "7d ago")]       // is the longest time
    [InlineData("2024-03-06 07:00:00", "Online")]       // The clocks differ.
    [InlineData("",                    "Online")]
    public void The_status_of_another_player_says_when_he_was_last_online(string lastHeardOf, string status)
    {
        Assert.Equal(status, Util.GetOnlineStatus(lastHeardOf));
        // Both methods have to draw the line at the same second. Otherwise a player could count as
        // online beside a text that says how long he has been away.
        Assert.Equal(status == "Online", Util.IsOnline(lastHeardOf));
    }
}
