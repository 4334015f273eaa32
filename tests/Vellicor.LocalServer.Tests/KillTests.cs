using System.Net;

namespace Vellicor.LocalServer.Tests;

/// <summary>Whatever the server has answered holds, at whatever moment it is killed; the step on its way may have happened, once.</summary>
public class KillTests
{
    /// <summary>After so many answers at the latest the end comes within a tenth of a second.</summary>
    const int MostSteps = 6;

    [Fact]
    public Task A_killed_server_keeps_what_it_has_answered() => Kill(times: 3);

    [Fact, Trait("Length", "Long")]
    public Task A_thousand_kills_lose_nothing() => Kill(times: 1000);

    /// <summary>The answers were lost, and then the server, while the game runs on: each ticket is paid once, and the same opponent waits.</summary>
    [Fact]
    public async Task A_killed_server_knows_what_it_was_asked_for()
    {
        (eServerAPIType Mode, string Data)[] deeds =
        [
            (eServerAPIType.SearchPvP, "{}"),
            (eServerAPIType.CheckIslandCanFightWithMonster, new RequestIslandInfo { level = 1 }.ToJson()),
            (eServerAPIType.ConsumeGuildBattleTicket, "{}"),
        ];
        string folder = Directory.CreateTempSubdirectory("vellicor").FullName;
        string[] answers = [];
        int playerNo = 0;
        for (int run = 0; run < 2; run++)
        {
            using SeparateServer server = await SeparateServer.StartAsync(folder);
            using var forms = new Forms($"{server.Address}/20/Roveru77.aspx");
            if (run == 0)
            {
                UserSaveDataOrgClass player = await forms.Load();
                playerNo = player.no;
                player.realMaxStageLevel = 500;
                await forms.Save(player);
                int open = (await Ask<GuildListDataClass>(forms, eServerAPIType.RequestGuildList)).guildList!.First(guild => !guild.guildManualJoin).no;
                await Ask(forms, eServerAPIType.RequestGuildJoin, new RequestGuildJoinClass { guildNo = open }.ToJson());
            }
            List<string> given = [];
            foreach (var (mode, data) in deeds)
                given.Add((await forms.Repeat($"key of {mode}", ("Mode", $"{(int)mode}"), ("Server", "0"), ("Slot", "0"), ("UserNo", "0"), ("Data", data))).Text);
            if (run == 1)
                Assert.Equal(answers, given);
            answers = [.. given];
            int islandTickets = (await Ask<CheckConnectClass>(forms, eServerAPIType.CheckConnect, new RequestCheckConnectClass { userNo = playerNo }.ToJson())).islandTicket;
            Assert.Equal((2, 4), (islandTickets, (await Ask<UserGuildInfoClass>(forms, eServerAPIType.RequestGuildInfo)).battleTicketCount));
        }
        Directory.Delete(folder, recursive: true);
    }

    /// <summary>Somebody tidies up while the game runs, and then the power fails.</summary>
    [Theory]
    [InlineData("world.db")]
    [InlineData("world.db-wal")]
    public async Task A_killed_server_keeps_what_it_has_answered_since_a_file_was_deleted(string file)
    {
        Assert.SkipWhen(OperatingSystem.IsWindows(), "Windows deletes no open file.");
        string folder = Directory.CreateTempSubdirectory("vellicor").FullName;
        for (int run = 0; run < 2; run++)
        {
            using SeparateServer server = await SeparateServer.StartAsync(folder);
            using var forms = new Forms($"{server.Address}/20/Roveru77.aspx");
            UserSaveDataOrgClass player = await forms.Load();
            Assert.Equal(run == 0 ? 1 : 9, player.maxStageLevel);
            File.Delete(Path.Combine(folder, file));
            player.maxStageLevel = 9;
            await forms.Save(player);
        }
        Directory.Delete(folder, recursive: true);
    }

    /// <summary>The power fails each time, and at last the newest changes are lost. Who began to play today isn't a beginner again.</summary>
    [Fact]
    public async Task A_killed_server_that_lost_its_journal_is_back_at_the_last_start()
    {
        string folder = Directory.CreateTempSubdirectory("vellicor").FullName;
        foreach (int stage in new[] { 1, 2, 2 })
        {
            using (SeparateServer server = await SeparateServer.StartAsync(folder))
            {
                using var forms = new Forms($"{server.Address}/20/Roveru77.aspx");
                UserSaveDataOrgClass player = await forms.Load();
                Assert.Equal(stage, player.maxStageLevel);
                player.maxStageLevel++;
                await forms.Save(player);
            }
            if (stage == 2)
                File.Delete($"{folder}/world.db-wal");
        }
        Directory.Delete(folder, recursive: true);
    }

    static async Task Kill(int times)
    {
        string folder = Directory.CreateTempSubdirectory("vellicor").FullName;
        var moment = new Random(5);
        int saved = 1, won = 0, bought = 0;
        for (int i = 0; i <= times; i++)
        {
            using SeparateServer server = await SeparateServer.StartAsync(folder);
            using var forms = new Forms($"{server.Address}/20/Roveru77.aspx");
            UserSaveDataOrgClass player = await forms.Load();
            saved = Next(saved, player.maxStageLevel);
            won = Next(won, (await Ask<MyPvPInfoClass>(forms, eServerAPIType.GetMyPvPInfo)).totalBattleWin);
            bought = Next(bought, (await Ask<RestorePurchaseClass>(forms, eServerAPIType.RequestRestorePurchase)).restorePurchaseList!.Length);
            await using var end = new Timer(_ => server.Kill());
            int steps = moment.Next(MostSteps);
            try
            {
                while (true)
                {
                    player.maxStageLevel = saved + 1;
                    Assert.Equal("OK", (await forms.Save(player)).Text);
                    saved++;
                    CountStep();
                    int match = (await Ask<SearchPvPResultClass>(forms, eServerAPIType.SearchPvP)).pvpNo;
                    Assert.Equal("OK", await Ask(forms, eServerAPIType.SendPvPWin, new RequestSendPvPWinClass { pvpNo = match }.ToJson()));
                    won++;
                    CountStep();
                    string product = Global.ProductIds.First();
                    int billing = (await Ask<BillingInfoClass>(forms, eServerAPIType.RequestBilling, new RequestBillingInfoClass { productID = product }.ToJson())).billingNo;
                    await Ask(forms, eServerAPIType.VertifyBilling,
                        new RequestBillingClass { productID = product, billingNo = billing, transactionID = $"{billing}" }.ToJson());
                    bought++;
                    CountStep();
                }
            }
            catch (HttpRequestException)
            {
                // The server is gone.
            }

            void CountStep()
            {
                if (steps-- == 0)
                    end.Change(dueTime: moment.Next(100), Timeout.Infinite);
            }
        }
        Assert.True(saved + won + bought > times);
        Directory.Delete(folder, recursive: true);
    }

    static int Next(int answered, int found)
    {
        Assert.InRange(found, answered, answered + 1);
        return found;
    }

    static async Task<T> Ask<T>(Forms forms, eServerAPIType mode, string data = "{}") where T : notnull => Json.Read<T>((await Ask(forms, mode, data)).ToUnZip());

    static async Task<string> Ask(Forms forms, eServerAPIType mode, string data = "{}")
    {
        var (status, text) = await forms.Post(("Mode", $"{(int)mode}"), ("Server", "0"), ("Slot", "0"), ("UserNo", "0"), ("Data", data));
        Assert.Equal(HttpStatusCode.OK, status);
        return text;
    }
}
