namespace Vellicor.Game.Tests;

/// <summary>
/// A month of a simulated player with a local server. An error in the game's log ends the test, and each return to the game checks that everything was
/// saved.
/// </summary>
[Collection(nameof(RunsAlone))]
public class DailyPlayerTests
{
    const long FourMegabytes = 4 << 20;

    static long UsedMemory => GC.GetTotalMemory(forceFullCollection: true);

    [Fact, Trait("Length", "Long")]
    public void In_a_month_of_daily_visits_the_game_needs_hardly_more_memory_than_in_the_first_days()
    {
        using var player = new DailyPlayer(seed: 7);
        PlayDays(player, 5);
        long memoryAfterFirstDays = UsedMemory;

        PlayDays(player, 25);

        Assert.InRange(UsedMemory, 0, memoryAfterFirstDays + FourMegabytes);
        Assert.InRange(player.Rebirths, 15, int.MaxValue);    // He hasn't been stuck: every other day, he could begin the stages again with more power.
    }

    [Fact, Trait("Length", "Long")]
    public void In_twelve_hours_without_the_player_the_game_needs_hardly_more_memory()
    {
        using var player = new DailyPlayer(seed: 7);
        PlayDays(player, 5);
        long memoryBefore = UsedMemory;

        player.LetGameRun(hours: 12);

        Assert.InRange(UsedMemory, 0, memoryBefore + FourMegabytes);
    }

    static void PlayDays(DailyPlayer player, int days)
    {
        for (int day = 0; day < days; day++)
            PlayDay(player, minutes: 40f, hoursAlone: 1);
    }

    /// <summary>Plays twice: in the morning, and around midnight. The second visit must bring the daily quest of the new day.</summary>
    /// <param name="minutes">The length of each visit.</param>
    /// <param name="hoursAlone">How long the game runs without the player after the first visit.</param>
    internal static void PlayDay(DailyPlayer player, float minutes, float hoursAlone)
    {
        DateTime midnight = Util.GetStartOfDay(1).ToDateTime();
        player.Play(minutes);
        player.LetGameRun(hoursAlone);
        // Half of the second visit lies before midnight.
        player.CloseAndReturn((float)(midnight - Util.GetNowDateTime()).TotalHours - minutes / 120f);
        Assert.True(Util.GetNowDateTime() < midnight);
        player.Play(minutes);
        Assert.True(Util.GetNowDateTime() > midnight);
        Assert.Equal(midnight.ToStringTime(), DataManager.Instance.userData.dailyQuestData.dailyQuestInfo.questDate);
        player.CloseAndReturn(hours: 8f);
    }
}
