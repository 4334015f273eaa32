namespace Vellicor.Game.Tests;

public sealed class TimeTests : IDisposable
{
    readonly World world = new();

    public TimeTests()
    {
        GameOption.SetOptionValue(eOptionType.GameLanguage, 1);
        SetTime("2024-03-05 09:00:00");
    }

    public void Dispose() => world.Dispose();

    static void SetTime(string time) => TimeManager.serverTime = time.ToDateTime();

    [Theory]
    [InlineData(3f, 28_800)]           // frames far longer than the game makes up for
    [InlineData(1f / 60f, 5_184_000)]
    public void A_day_of_frames_is_a_day(float frame, int frames)
    {
        for (int i = 0; i < frames; i++)
            world.Step(frame);
        Assert.Equal(86_400.0, TimeManager.TimeSinceAnswer.TotalSeconds, tolerance: 0.01);
    }

    [Fact]
    public void Fractions_of_a_second_are_dropped()
    {
        world.Step(0.999f);
        Assert.Equal("2024-03-05 09:00:00", Util.Now());
        world.Step(0.002f);
        Assert.Equal("2024-03-05 09:00:01", Util.Now());
    }

    [Theory]
    [InlineData("2024-01-02 00:10:00", "2024-01-01 23:50:00", 1_200, 20, 0, 0)]
    [InlineData("2024-01-01 23:50:00", "2024-01-02 00:10:00", -1_200, -20, 0, 0)]
    [InlineData("2024-01-03 01:00:59", "2024-01-01 00:00:00", 176_459, 2_940, 49, 2)]
    [InlineData("", "2024-01-01 23:50:00", 0, 0, 0, 0)]
    [InlineData("2024-01-01 23:50:00", null, 0, 0, 0, 0)]
    [InlineData("tomorrow", "2024-01-01 23:50:00", 0, 0, 0, 0)]
    public void Differences_are_whole_units_of_the_time_between(string current, string? past, long seconds, int minutes, int hours, int days) =>
        Assert.Equal((seconds, minutes, hours, days),
            (Util.GetDiffSec(current, past), Util.GetDiffMin(current, past), Util.GetDiffHour(current, past), Util.GetDiffDay(current, past)));

    [Fact]
    public void Times_are_shifted_across_days()
    {
        Assert.Equal(["2024-03-06 00:00:00", "2024-02-28 00:00:00", "2024-03-05 7:00:00", "2024-03-05 08:58:20", "2024-03-06 01:00:00"],
            [Util.GetStartOfDay(1), Util.GetStartOfDay(-6), Util.GetTodayAt(7), Util.GetAddTime(-100), Util.GetAddHourTime(Util.Now(), 16)]);
    }

    [Theory]
    //          seconds   Text       Type2      Type3      short  short 2
    [InlineData(90_061,   "1일 1시간", "1일 1시간", "1일 1시간", "1일",  "1d")]
    [InlineData(180_000,  "2일",      "2일 2시간", "2일 2시간", "2일",  "2d")]
    [InlineData(7_265,    "2시간",     "2시간 1분",  "2시간 1분",  "2시간",  "2h")]
    [InlineData(65,       "1분 5초",  "1분 5초",  "1분",     "1분",  "1m")]
    [InlineData(125,      "2분",     "2분 5초",  "2분",     "2분",  "2m")]
    [InlineData(45,       "45초",    "45초",    "45초",    "45초", "45s")]
    [InlineData(31_535_999, "364일", "364일 23시간", "364일 23시간", "364일", "364d")]
    [InlineData(0,        "-",       "-",       "-",       "-",    "")]
    [InlineData(-90_061,  "-",       "-",       "-",       "-",    "")]
    public void Durations_read(long seconds, string text, string type2, string type3, string brief, string brief2) =>
        Assert.Equal([text, type2, type3, brief, brief2],
            [Util.GetDurationText(seconds), Util.GetDurationInTwoUnits(seconds), Util.GetDurationWithoutTrailingSeconds(seconds),
            Util.GetDurationInLargestUnit(seconds), Util.GetDurationWithUnitLetter(seconds)]);

    [Theory]
    [InlineData(180_000, "50h")]
    [InlineData(3_599, "59m")]
    [InlineData(59, "59s")]
    public void Waiting_times_are_never_longer_than_hours(long seconds, string text) => Assert.Equal(text, Util.GetDurationInHoursWithUnitLetter(seconds));

    [Theory]
    [InlineData("2024-03-05 08:39:01", "온라인", true)]
    [InlineData("2024-03-05 08:39:00", "21분 전", false)]
    [InlineData("2024-03-05 07:00:00", "2시간 전", false)]
    [InlineData("2024-02-01 07:00:00", "7일 전", false)]
    [InlineData("2024-03-06 07:00:00", "온라인", true)]
    [InlineData("", "온라인", true)]
    public void Others_were_here(string time, string text, bool online) =>
        Assert.Equal((text, online), (Util.GetOnlineStatus(time), Util.IsOnline(time)));
}
