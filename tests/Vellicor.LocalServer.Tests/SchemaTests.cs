namespace Vellicor.LocalServer.Tests;

/// <summary>The database of a world that an older version of the game has created is brought up to date at the next start.</summary>
public class SchemaTests
{
    [Fact]
    public async Task In_the_world_of_an_old_version_the_days_in_a_row_on_which_the_player_came_go_on()
    {
        using var world = new TemporaryFolder();
        CreateWorldOfFirstVersion(world, daysInRow: 6);

        await using GameWithServer game = await GameWithServer.StartAsync(world.Path);
        var today = await game.Get<CheckAttendanceResult>(Api.CheckAttendance);

        Assert.Equal(7, today.attendanceCount);
    }

    /// <summary>In the first version, a player had 300 coins at first and got 30 each day, as today. A package cost 500 coins.</summary>
    [Fact]
    public async Task In_the_world_of_an_old_version_the_player_keeps_his_coins()
    {
        const int firstCoins = 300, coinsPerDay = 30, days = 20, packagePrice = 500;
        using var world = new TemporaryFolder();
        CreateWorldOfFirstVersion(world, days, boughtPackage: "jewel5");

        await using GameWithServer game = await GameWithServer.StartAsync(world.Path);

        Assert.Equal($"{firstCoins + days * coinsPerDay - packagePrice}", await game.GetCoins());
    }

    /// <summary>Creates a world with one account as the first version did. The player came yesterday for the last time.</summary>
    /// <param name="days">How old the account is.</param>
    /// <param name="daysInRow">On how many days in a row the player came.</param>
    static void CreateWorldOfFirstVersion(TemporaryFolder world, int days = 20, int daysInRow = 6, string? boughtPackage = null)
    {
        const int stepsOfFirstVersion = 3;
        DateTime now = new ManualClock().Now.DateTime;
        string created = now.AddDays(-days).ToStringTime();
        int yesterday = now.ToDayNumber() - 1;
        using var database = new Database(Path.Combine(world.Path, "world.db"));
        Schema.Upgrade(database, stepsOfFirstVersion);
        database.Execute("INSERT INTO account (user_no, main, server, slot, nickname, created) VALUES (1, 20, 0, 0, 'Hero1', $1)", created);
        database.Execute("INSERT INTO state VALUES (1, 'Daily', $1)", $$"""{"attendedOn":{{yesterday}},"attendanceCount":{{daysInRow}}}""");
        if (boughtPackage is not null)
            database.Execute("INSERT INTO purchase (user_no, product, bought_at, state) VALUES (1, $1, '2026-03-01 12:00:00', 'delivered')", boughtPackage);
    }
}
