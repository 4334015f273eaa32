using System.Diagnostics;

namespace Vellicor.Game.Tests;

[Collection(nameof(RunsAlone))]
public class InfinityHoursTests
{
    /// <summary>The heroes are revived each second, so that the run doesn't end.</summary>
    [Fact, Trait("Length", "Long")]
    public void After_three_hours_a_run_is_as_fast_as_before_and_needs_no_more_memory()
    {
        const int hours = 3, minutesPerHour = 60, secondsPerMinute = 60;
        using Headless play = InfinityDungeonTests.Enter(strength: 2_000_000_000);
        List<(double SecondsOfFastestMinute, long Bytes, int Components)> measurements = [];
        for (int hour = 0; hour < hours; hour++)
        {
            // Other programs can make some minutes slower, but not all of them.
            double secondsOfFastestMinute = double.MaxValue;
            for (int minute = 0; minute < minutesPerHour; minute++)
                secondsOfFastestMinute = Math.Min(secondsOfFastestMinute, MeasureMinute());
            long usedBytes = GC.GetTotalMemory(forceFullCollection: true);
            int componentCount = play.World.Root.GetComponentsInChildren<Component>().Count();
            measurements.Add((secondsOfFastestMinute, usedBytes, componentCount));
        }

        Assert.Equal(eGameType.InfinityDungeon, GameManager.Instance.GetCurrentGameType());
        var firstHour = measurements[0];
        var lastHour = measurements[^1];
        Assert.InRange(lastHour.Bytes, 0, firstHour.Bytes * 1.1);
        Assert.InRange(lastHour.Components, 0, firstHour.Components * 1.1);
        Assert.InRange(lastHour.SecondsOfFastestMinute, 0.0, firstHour.SecondsOfFastestMinute * 2.0);

        double MeasureMinute()
        {
            var watch = Stopwatch.StartNew();
            for (int second = 0; second < secondsPerMinute; second++)
            {
                play.Step(1f);
                UnitManager.Instance.ReviveHeroes();
                UnitManager.Instance.HealLivingHeroes();
            }
            return watch.Elapsed.TotalSeconds;
        }
    }
}
