namespace Vellicor.Game.Tests;

/// <summary>
/// Days of a player's life, with a server of one's own. Whatever the game logs as an error ends the test, and each return
/// checks that the save came back whole.
/// </summary>
[Collection(nameof(RunsAlone))]
public class DailyPlayerTests
{
    [Fact, Trait("Length", "Long")]
    public void A_month_goes_well_in_steady_memory()
    {
        const int days = 30, usualDay = 5;
        const long growth = 4 << 20;
        using var player = new DailyPlayer(seed: 7);
        long usual = 0;
        for (int day = 1; day <= days; day++)
        {
            PlayDay(player, minutes: 40f, hoursAlone: 1);
            if (day == usualDay)
                usual = GC.GetTotalMemory(forceFullCollection: true);
        }
        Assert.InRange(GC.GetTotalMemory(forceFullCollection: true), 0, usual + growth);
        Assert.InRange(player.Rebirths, days / 2, int.MaxValue);

        // One long visit takes no more either.
        long before = GC.GetTotalMemory(forceFullCollection: true);
        player.LetGameRun(hours: 12);
        Assert.InRange(GC.GetTotalMemory(forceFullCollection: true), 0, before + growth);
    }

    /// <summary>A visit in the morning, and one over midnight.</summary>
    internal static void PlayDay(DailyPlayer player, float minutes, float hoursAlone)
    {
        DateTime midnight = Util.NowOnTime(1).ToDateTime();
        player.Play(minutes);
        player.LetGameRun(hoursAlone);
        player.CloseAndReturn((float)(midnight - Util.GetNowDateTime()).TotalHours - minutes / 120f);
        Assert.True(Util.GetNowDateTime() < midnight);
        player.Play(minutes);
        Assert.True(Util.GetNowDateTime() > midnight);
        Assert.Equal(midnight.ToStringTime(), DataManager.Instance.userData.dailyQuestData.dailyQuestInfo.questDate);
        player.CloseAndReturn(hours: 8f);
    }
}
