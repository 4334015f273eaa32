namespace Vellicor.LocalServer.Tests;

public class SchemaTests
{
    /// <summary>
    /// An account of the first version had 300 coins at first, and gets 30 with each day. Its package cost 500 coins at that time. The player was here on six
    /// days in a row.
    /// </summary>
    [Fact]
    public async Task A_world_of_an_old_version_keeps_coins_and_attendance()
    {
        const int stepsOfFirstVersion = 3;
        int lastAttendance = new DateTime(2026, 3, 3).ToDayNumber();
        using var folder = new TemporaryFolder();
        using (var database = new Database(Path.Combine(folder.Path, "world.db")))
        {
            Schema.Upgrade(database, stepsOfFirstVersion);
            database.Execute("INSERT INTO account (user_no, main, server, slot, nickname, created) VALUES (1, 20, 0, 0, 'Hero1', '2026-02-12 12:00:00')");
            database.Execute("INSERT INTO purchase (user_no, product, bought_at, state) VALUES (1, 'jewel5', '2026-03-01 12:00:00', 'delivered')");
            database.Execute("INSERT INTO state VALUES (1, 'Daily', $1)", $$"""{"attendedOn":{{lastAttendance}},"attendanceCount":6}""");
        }

        await using GameWithServer game = await GameWithServer.StartAsync(folder.Path);
        Assert.Equal(7, (await game.Get<CheckAttendanceResult>(Api.CheckAttendance)).attendanceCount);
        Assert.Equal($"{300 + 20 * 30 - 500}", await game.GetCoins());
    }
}
