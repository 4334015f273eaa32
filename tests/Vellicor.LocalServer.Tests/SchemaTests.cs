namespace Vellicor.LocalServer.Tests;

public class SchemaTests
{
    /// <summary>Three hundred coins at first and thirty a day; a pack for five hundred was bought by the prices of those days. Six days in a row.</summary>
    [Fact]
    public async Task A_world_from_before_keeps_what_was_paid_and_what_is_left()
    {
        const int stepsWithoutPrices = 3;
        string folder = Directory.CreateTempSubdirectory("vellicor").FullName;
        using (var world = new Database(Path.Combine(folder, "world.db")))
        {
            Schema.Upgrade(world, stepsWithoutPrices);
            world.Execute("INSERT INTO account (user_no, main, server, slot, nickname, created) VALUES (1, 20, 0, 0, 'Hero1', '2026-02-12 12:00:00')");
            world.Execute("INSERT INTO purchase (user_no, product, bought_at, state) VALUES (1, 'jewel5', '2026-03-01 12:00:00', 'delivered')");
            world.Execute("INSERT INTO state VALUES (1, 'Daily', $1)", $$"""{"attendedOn":{{new DateTime(2026, 3, 3).ToDayNumber()}},"attendanceCount":6}""");
        }
        await using (AtHome home = await AtHome.StartAsync(folder))
        {
            Assert.Equal(7, ((CheckAttendanceResult)await home.Get(eServerAPIType.CheckAttendance)).attendanceCount);
            using var browser = new HttpClient();
            Assert.Equal($"{300 + 20 * 30 - 500}", await browser.GetStringAsync($"{home.Address}/20/Coins.htm?user=1", TestContext.Current.CancellationToken));
        }
        Directory.Delete(folder, recursive: true);
    }
}
