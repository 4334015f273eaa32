/*
 * Finds out whether a very long run gets slower or piles up memory and components. The run is
 * entered once, when the test object is created, and all three hours belong to it. PlayHour times
 * sixty minutes through MeasureMinute and then counts what is in use, and the test compares the
 * third hour with the first.
 */
using System.Diagnostics;

namespace Vellicor.Game.Tests;

[Collection(nameof(RunsAlone))]
public sealed class InfinityHoursTests : IDisposable
{
    readonly Headless play = InfinityDungeonTests.Enter(strength: 2_000_000_000);

    public void Dispose() => play.Dispose();

    /// <summary>The heroes are revived each second, so that the run doesn't end.</summary>
    [Fact, Trait("Length", "Long")]
    public void After_three_hours_a_run_is_as_fast_as_before_and_needs_no_more_memory()
    {
        Costs firstHour = PlayHour();

        PlayHour();
        Costs thirdHour = PlayHour();

        Assert.Equal(eGameType.InfinityDungeon, GameManager.Instance.GetCurrentGameType());
        Assert.InRange(thirdHour.UsedBytes, 0, firstHour.UsedBytes * 1.1);
        Assert.InRange(thirdHour.Components, 0, firstHour.Components * 1.1);
        // Real time depends on the computer's load, so it may double, while memory and components
        // may grow by a tenth.
        Assert.InRange(thirdHour.SecondsOfFastestMinute, 0.0, firstHour.SecondsOfFastestMinute * 2.0);
    }

    /// <summary>What an hour of play has cost the computer.</summary>
    sealed record Costs(double SecondsOfFastestMinute, long UsedBytes, int Components);

    Costs PlayHour()
    {
        // Other programs can make some minutes slower, but not all of them.
        double secondsOfFastestMinute = Enumerable.Range(0, 60).Min(_ => MeasureMinute());
        // Garbage that is merely waiting for collection must not count as used.
        long usedBytes = GC.GetTotalMemory(forceFullCollection: true);
        int components = play.World.Root.GetComponentsInChildren<Component>().Count();
        return new Costs(secondsOfFastestMinute, usedBytes, components);
    }

    static double MeasureMinute()
    {
        var watch = Stopwatch.StartNew();
        for (int second = 0; second < 60; second++)
        {
            Wait(seconds: 1f);
            // Reviving comes first, so that the heroes who had fallen are healed too.
            UnitManager.Instance.ReviveHeroes();
            UnitManager.Instance.HealLivingHeroes();
        }
        return watch.Elapsed.TotalSeconds;
    }
}
