namespace Vellicor.Desktop;

public class BattleBenchmarkTests
{
    /// <summary>
    /// Fails if battles have become many times slower. The benchmark itself demands more, but tests must also pass on a busy computer.
    /// </summary>
    [Fact, Trait("Length", "Long")]
    public void Battles_run_much_faster_than_real_time() => Assert.InRange(BattleBenchmark.MeasureSpeed(), 500.0, double.MaxValue);
}
