namespace Vellicor.Game.Tests;

/// <summary>
/// A month of a simulated player with a local server. An error in the game's log ends the test, and each return to the game checks that everything was
/// saved.
/// </summary>
[Collection(nameof(RunsAlone))]
public class DailyPlayerTests
{
    [Fact, Trait("Length", "Long")]
    public void A_month_goes_well_in_steady_memory()
    {
        const int days = 30;
        const int firstMeasuredDay = 5;
        const long maxMemoryGrowth = 4 << 20;
        using var player = new DailyPlayer(seed: 7);
        long usualMemory = 0;
        for (int day = 1; day <= days; day++)
        {
            PlayDay(player, minutes: 40f, hoursAlone: 1);
            if (day == firstMeasuredDay)
                usualMemory = GC.GetTotalMemory(forceFullCollection: true);
        }
        Assert.InRange(GC.GetTotalMemory(forceFullCollection: true), 0, usualMemory + maxMemoryGrowth);
        Assert.InRange(player.Rebirths, days / 2, int.MaxValue);

        // A single long visit mustn't need more memory, either.
        long memoryBefore = GC.GetTotalMemory(forceFullCollection: true);
        player.LetGameRun(hours: 12);
        Assert.InRange(GC.GetTotalMemory(forceFullCollection: true), 0, memoryBefore + maxMemoryGrowth);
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
