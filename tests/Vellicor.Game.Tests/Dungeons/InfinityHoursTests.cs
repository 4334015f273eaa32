using System.Diagnostics;
using Vellicor.Testing;

namespace Vellicor.Game.Tests;

[Collection(nameof(RunsAlone))]
public class InfinityHoursTests
{
    /// <summary>The heroes get up again for each floor, so that the run doesn't end.</summary>
    [Fact, Trait("Length", "Long")]
    public void Three_hours_keep_their_speed_and_memory()
    {
        using Headless play = InfinityDungeonTests.Enter(strength: 2_000_000_000);
        List<(double Seconds, long Bytes, int Parts)> hours = [];
        for (int hour = 0; hour < 3; hour++)
        {
            var watch = Stopwatch.StartNew();
            for (int second = 0; second < 3600; second++)
            {
                play.Step(1f);
                UnitManager.Instance.ReviveHero();
                UnitManager.Instance.DoHealAliveHero();
            }
            hours.Add((watch.Elapsed.TotalSeconds, GC.GetTotalMemory(forceFullCollection: true), play.World.Root.GetComponentsInChildren<Component>().Count()));
        }
        Assert.Equal(eGameType.InfinityDungeon, GameManager.Instance.GetCurrentGameType());
        Assert.InRange(hours[2].Bytes, 0, hours[0].Bytes * 1.1);
        Assert.InRange(hours[2].Parts, 0, hours[0].Parts * 1.1);
        Assert.InRange(hours[2].Seconds, 0.0, hours[0].Seconds * 2.0);
    }
}
