namespace Vellicor.LocalServer.Tests;

public class KillTests
{
    [Fact]
    public Task A_killed_server_keeps_the_last_confirmed_save() => Kill(times: 3);

    [Fact, Trait("Length", "Long")]
    public Task A_thousand_kills_lose_nothing() => Kill(times: 1000);

    static async Task Kill(int times)
    {
        string folder = Directory.CreateTempSubdirectory("vellicor").FullName;
        var moment = new Random(5);
        int confirmed = 1;
        for (int i = 0; i <= times; i++)
        {
            using SeparateServer server = await SeparateServer.StartAsync(folder);
            using var forms = new Forms($"{server.Address}/20/Roveru77.aspx");
            UserSaveDataOrgClass player = await forms.Load();
            Assert.InRange(player.maxStageLevel, confirmed, confirmed + 1);    // one more may have arrived unanswered
            confirmed = player.maxStageLevel;
            await using var end = new Timer(_ => server.Kill(), state: null, dueTime: moment.Next(60), Timeout.Infinite);
            try
            {
                while (true)
                {
                    player.maxStageLevel = confirmed + 1;
                    Assert.Equal("OK", (await forms.Save(player)).Text);
                    confirmed++;
                }
            }
            catch (HttpRequestException)
            {
                // The server is gone.
            }
        }
        Directory.Delete(folder, recursive: true);
    }
}
