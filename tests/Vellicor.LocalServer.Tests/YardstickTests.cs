namespace Vellicor.LocalServer.Tests;

/// <summary>
/// How strong a team usually is at a stage. The server measures it by the player's own team at each stage that he reaches, and estimates the rest. The strength of
/// all simulated players follows from it.
/// </summary>
public class YardstickTests
{
    /// <summary>The server remembers how strong the player's team was at some stages, and makes others who have come as far about as strong.</summary>
    [Fact]
    public void At_a_measured_stage_the_usual_power_is_that_of_the_players_team_there()
    {
        Yardstick yardstick = Measure((Stage: 100, Power: 1000), (Stage: 1000, Power: 100_000));

        AssertAbout(1000f, yardstick.EstimatePower(100));
        AssertAbout(100_000f, yardstick.EstimatePower(1000));
    }

    /// <summary>Whenever the stage doubles, the power of the teams that are usual there grows by the same factor.</summary>
    [Fact]
    public void Between_two_measured_stages_the_usual_power_grows_evenly()
    {
        Yardstick yardstick = Measure((Stage: 100, Power: 1000), (Stage: 1000, Power: 100_000));

        float firstFactor = yardstick.EstimatePower(200) / yardstick.EstimatePower(100);
        float secondFactor = yardstick.EstimatePower(400) / yardstick.EstimatePower(200);
        float thirdFactor = yardstick.EstimatePower(800) / yardstick.EstimatePower(400);

        AssertAbout(firstFactor, secondFactor);
        AssertAbout(firstFactor, thirdFactor);
    }

    /// <summary>The server estimates how strong teams are at stages where it hasn't measured the player's own.</summary>
    [Fact]
    public void At_half_of_the_first_measured_stage_half_of_the_power_is_usual()
    {
        Yardstick yardstick = Measure((Stage: 100, Power: 1000));

        AssertAbout(500f, yardstick.EstimatePower(50));
    }

    /// <summary>The server estimates how strong teams are beyond the player's highest stage. Wherever he is, the estimates lead to this one.</summary>
    [Fact]
    public void At_stage_one_million_a_power_of_500_million_is_usual()
    {
        Yardstick yardstick = Measure((Stage: 1000, Power: 100_000));

        AssertAbout(500_000_000f, yardstick.EstimatePower(1_000_000));
    }

    /// <summary>Simulated players just ahead of a player with an unusual team must be stronger than he, but not hopelessly strong.</summary>
    [Theory]
    //          stage      power          factor
    [InlineData(1000,      10,            100f)]    // a very weak team
    [InlineData(1000,      400_000_000,   5f)]      // a very strong one
    [InlineData(1_000_000, 1_000_000_000, 5f)]
    public void At_ten_times_the_players_stage_5_to_100_times_his_power_is_usual(int stage, long power, float factor)
    {
        Yardstick yardstick = Measure((stage, power));

        AssertAbout(factor, yardstick.EstimatePower(10 * stage) / power);
    }

    /// <summary>The strength of others follows from that of his team.</summary>
    [Fact]
    public async Task A_new_player_is_measured_at_once()
    {
        await using GameWithServer game = await GameWithServer.StartAsync();

        Yardstick yardstick = Yardstick.LoadOrMeasure(game.CreateContext());

        Assert.Single(yardstick.marks);
        Assert.Equal(yardstick.CurrentPower, yardstick.BestPower);
        Assert.True(yardstick.CurrentPower > 0);
    }

    /// <summary>The team at the start is weaker than the measured one.</summary>
    [Fact]
    public async Task When_the_player_has_a_weaker_team_at_a_higher_stage_the_usual_power_doesnt_fall()
    {
        await using GameWithServer game = await GameWithServer.StartAsync();
        Yardstick yardstick = Measure((Stage: 100, Power: 1_000_000));

        yardstick.Update(highestStage: 150, new UserData());

        Assert.True(yardstick.CurrentPower < 1_000_000);
        Assert.Equal(1_000_000, yardstick.BestPower);
        AssertAbout(1_000_000f, yardstick.EstimatePower(150));
    }

    /// <summary>Simulated players at lower stages must not be far too weak for a player who has come so far.</summary>
    [Fact]
    public async Task Great_progress_at_a_stage_also_raises_the_usual_power_at_lower_ones()
    {
        await using GameWithServer game = await GameWithServer.StartAsync();
        Yardstick yardstick = Measure((Stage: 50, Power: 1), (Stage: 100, Power: 1_000_000));

        yardstick.Update(highestStage: 100, new UserData());

        AssertAbout(1_000_000f / 4f, yardstick.EstimatePower(50));    // At most, the power grows with the square of the stage.
    }

    /// <summary>The server remembers how strong the player's team was at some stages. Until then, the latest measurement is updated.</summary>
    [Fact]
    public async Task A_new_measurement_begins_only_when_the_player_has_got_clearly_further()
    {
        await using GameWithServer game = await GameWithServer.StartAsync();
        Yardstick yardstick = Measure((Stage: 100, Power: 1000));

        yardstick.Update(highestStage: 110, new UserData());
        int measurementsAfterTenStages = yardstick.marks.Count;
        yardstick.Update(highestStage: 150, new UserData());

        Assert.Equal(1, measurementsAfterTenStages);
        Assert.Equal(2, yardstick.marks.Count);
        Assert.Equal([110, 150], yardstick.marks.Select(measurement => measurement.stage));
    }

    static Yardstick Measure(params (int Stage, long Power)[] measurements) =>
        new() { marks = [.. measurements.Select(measured => new PowerAtStage { stage = measured.Stage, power = measured.Power })] };

    static void AssertAbout(float expected, float actual) => Assert.InRange(actual, 0.99f * expected, 1.01f * expected);
}
