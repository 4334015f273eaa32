namespace Vellicor.Desktop;

public class BattleBenchmarkTests
{
    /// <summary>A busy machine must not fail, a rule that got ten times slower must.</summary>
    [Fact, Trait("Length", "Long")]
    public void Battles_run_much_faster_than_real_time() => Assert.InRange(BattleBenchmark.MeasureSpeed(), 500.0, double.MaxValue);
}
