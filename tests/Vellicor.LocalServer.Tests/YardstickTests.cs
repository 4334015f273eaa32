namespace Vellicor.LocalServer.Tests;

/// <summary>How strong a team usually is at a stage, measured by the player's own history.</summary>
public class YardstickTests
{
    /// <summary>The player had a power of 1000 at stage 100, and of 100,000 at stage 1000. Beyond that, the way leads to 500 million at stage 1,000,000.</summary>
    [Theory]
    [InlineData(50, 500f)]
    [InlineData(100, 1000f)]
    [InlineData(316, 10_000f)]
    [InlineData(1000, 100_000f)]
    [InlineData(31_623, 7_071_000f)]
    [InlineData(1_000_000, 500_000_000f)]
    public void Power_grows_evenly_between_the_measured_stages(int stage, float expectedPower)
    {
        var yardstick = new Yardstick { marks = [new() { stage = 100, power = 1000 }, new() { stage = 1000, power = 100_000 }] };
        Assert.InRange(yardstick.EstimatePower(stage), expectedPower * 0.99f, expectedPower * 1.01f);
    }

    /// <summary>Beyond the last measured stage, ten times the stage needs 5 to 100 times the power.</summary>
    [Theory]
    [InlineData(1000, 10, 1000f)]
    [InlineData(1000, 400_000_000, 2_004_700_000f)]
    [InlineData(1_000_000, 1_000_000_000, 5_011_900_000f)]
    public void The_estimated_power_rises_neither_too_fast_nor_too_slowly(int measuredStage, long measuredPower, float powerAtTenfoldStage)
    {
        var yardstick = new Yardstick { marks = [new() { stage = measuredStage, power = measuredPower }] };
        Assert.InRange(yardstick.EstimatePower(10 * measuredStage), powerAtTenfoldStage * 0.99f, powerAtTenfoldStage * 1.01f);
    }

    /// <summary>A new measurement begins when the stage is about 1.4 times as high. The power must neither fall with the stage nor leap.</summary>
    [Fact]
    public async Task Measurements_of_a_player_fit_together()
    {
        await using GameWithServer game = await GameWithServer.StartAsync();
        Yardstick newPlayer = Yardstick.LoadOrMeasure(game.CreateContext());
        long power = newPlayer.CurrentPower;
        Assert.Equal((power, 10), (newPlayer.BestPower, Assert.Single(newPlayer.marks).stage));
        Assert.InRange(power, 50, 1000);

        var yardstick = new Yardstick { marks = [new() { stage = 50, power = 1 }, new() { stage = 100, power = 3 * power }] };
        yardstick.Update(highestStage: 110, new UserData());
        Assert.Equal([(50, 3 * power / 4), (110, 3 * power)], yardstick.marks.Select(mark => (mark.stage, mark.power)), IsAboutEqual);
        yardstick.Update(highestStage: 150, new UserData());
        Assert.Equal((150, 3 * power, power), (yardstick.marks[^1].stage, yardstick.BestPower, yardstick.CurrentPower));
        Assert.Equal(3, yardstick.marks.Count);

        // At most, the power grows with the square of the stage.
        static bool IsAboutEqual((int Stage, long Power) expected, (int Stage, long Power) actual) =>
            expected.Stage == actual.Stage && actual.Power > expected.Power / 2 && actual.Power <= expected.Power;
    }
}
