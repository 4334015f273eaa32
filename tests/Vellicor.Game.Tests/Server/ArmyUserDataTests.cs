namespace Vellicor.Game.Tests;

/// <summary>The other players who are shown on the world map. Once a day, the player can replace them by others.</summary>
public sealed class ArmyUserDataTests : IDisposable
{
    readonly World world = new();

    public ArmyUserDataTests() => TimeManager.serverTime = new DateTime(2026, 1, 2, 12, 0, 0);

    public void Dispose() => world.Dispose();

    [Theory]
    //          time since last change  shown wait  elapsed percent
    [InlineData("00:00:00",             "23h",      0)]     // A whole day is written as 23 hours.
    [InlineData("12:00:00",             "12h",      50)]
    [InlineData("23:30:00",             "30m",      97)]
    [InlineData("23:59:59",             "1s",       99)]
    public void Less_than_a_day_after_the_last_change_the_player_reads_how_long_he_must_wait(string timeSinceChange, string shownWait, int elapsedPercent)
    {
        ArmyUserDataClass players = LoadPlayers(TimeSpan.Parse(timeSinceChange));

        Assert.False(players.CanReplacePlayers());
        Assert.Equal(shownWait, players.GetRemainingTimeText());
        Assert.Equal(elapsedPercent, (int)(100f * players.GetElapsedRatio()));
    }

    [Fact]
    public void After_a_day_other_players_can_be_replaced()
    {
        ArmyUserDataClass players = LoadPlayers(ago: TimeSpan.FromDays(1));

        Assert.True(players.CanReplacePlayers());
    }

    [Fact]
    public void Players_who_were_never_loaded_can_be_replaced_at_once()
    {
        var players = new ArmyUserDataClass();

        Assert.True(players.CanReplacePlayers());
    }

    /// <summary>The clock ran ahead when the players were loaded.</summary>
    [Fact]
    public void A_change_in_the_future_counts_as_if_it_had_just_been_made()
    {
        ArmyUserDataClass players = LoadPlayers(ago: TimeSpan.FromHours(-1));

        Assert.False(players.CanReplacePlayers());
        Assert.Equal(0f, players.GetElapsedRatio());
    }

    static ArmyUserDataClass LoadPlayers(TimeSpan ago) => new() { loadedStageUserDataTime = (TimeManager.serverTime - ago).ToStringTime() };
}
