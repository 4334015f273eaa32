using System.Diagnostics;
using Vellicor.Testing;

namespace Vellicor.Game.Tests;

[Collection(nameof(RunsAlone))]
public class InfinityHoursTests
{
    /// <summary>The heroes are revived each second, so that the run doesn't end.</summary>
    [Fact, Trait("Length", "Long")]
    public void After_three_hours_a_run_is_as_fast_as_before_and_needs_no_more_memory()
    {
        const int hours = 3, secondsPerHour = 3600;
        using Headless play = InfinityDungeonTests.Enter(strength: 2_000_000_000);
        List<(double Seconds, long Bytes, int Components)> measurements = [];
        for (int hour = 0; hour < hours; hour++)
        {
            var watch = Stopwatch.StartNew();
            for (int second = 0; second < secondsPerHour; second++)
            {
                play.Step(1f);
                UnitManager.Instance.ReviveHeroes();
                UnitManager.Instance.HealLivingHeroes();
            }
            double elapsedSeconds = watch.Elapsed.TotalSeconds;
            long usedBytes = GC.GetTotalMemory(forceFullCollection: true);
            int componentCount = play.World.Root.GetComponentsInChildren<Component>().Count();
            measurements.Add((elapsedSeconds, usedBytes, componentCount));
        }

        Assert.Equal(eGameType.InfinityDungeon, GameManager.Instance.GetCurrentGameType());
        var firstHour = measurements[0];
        var lastHour = measurements[^1];
        Assert.InRange(lastHour.Bytes, 0, firstHour.Bytes * 1.1);
        Assert.InRange(lastHour.Components, 0, firstHour.Components * 1.1);
        Assert.InRange(lastHour.Seconds, 0.0, firstHour.Seconds * 2.0);
    }
}
