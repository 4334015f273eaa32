namespace Vellicor.Desktop;

public class BattleBenchmarkTests
{
    /// <summary>
    /// The goal of the benchmark is higher. This one must also be reached on a busy computer, but not if a rule has become ten times slower.
    /// </summary>
    [Fact, Trait("Length", "Long")]
    public void Battles_run_much_faster_than_real_time() => Assert.InRange(BattleBenchmark.MeasureSpeed(), 500.0, double.MaxValue);
}
