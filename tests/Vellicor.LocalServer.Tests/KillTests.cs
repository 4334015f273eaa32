namespace Vellicor.LocalServer.Tests;

/// <summary>Servers that are killed at any moment. Everything that they have answered must still be there after the next start.</summary>
public class KillTests
{
    /// <summary>In each run, the server is killed after at most this many steps, at some moment of the next tenth of a second.</summary>
    const int MaxSteps = 6;
    const int MaxMilliseconds = 100;

    /// <summary>Saves, victories in matches and purchases count. The server is killed at some moment while it works on one of them.</summary>
    [Fact]
    public Task A_server_that_is_killed_again_and_again_keeps_everything_that_it_has_confirmed() => KillAgainAndAgain(times: 3);

    [Fact, Trait("Length", "Long")]
    public Task A_server_that_is_killed_a_thousand_times_keeps_everything_that_it_has_confirmed() => KillAgainAndAgain(times: 1000);

    /// <summary>The game sends a request again when its answer was lost.</summary>
    [Fact]
    public async Task When_battles_are_requested_again_after_a_kill_they_have_the_same_opponents()
    {
        using var world = new TemporaryFolder();
        using ServerProcess server = await ServerProcess.StartAsync(world.Path);
        await JoinGuild(server);
        string[] lostAnswers = await RequestBattles(server);

        using ServerProcess nextServer = await server.KillAndStartAgain();
        string[] answers = await RequestBattles(nextServer);

        Assert.Equal(lostAnswers, answers);
    }

    [Fact]
    public async Task When_battles_are_requested_again_after_a_kill_they_cost_no_second_ticket()
    {
        using var world = new TemporaryFolder();
        using ServerProcess server = await ServerProcess.StartAsync(world.Path);
        await JoinGuild(server);
        Tickets ticketsBefore = await CountTickets(server);
        await RequestBattles(server);

        using ServerProcess nextServer = await server.KillAndStartAgain();
        await RequestBattles(nextServer);
        Tickets ticketsAfter = await CountTickets(nextServer);

        Assert.Equal(ticketsBefore.ForIslands - 1, ticketsAfter.ForIslands);
        Assert.Equal(ticketsBefore.ForGuildBattles - 1, ticketsAfter.ForGuildBattles);
    }

    /// <summary>The world lies in a file and in a journal, which contains the newest changes.</summary>
    [Theory]
    [InlineData("world.db", "deleted")]
    [InlineData("world.db", "emptied")]
    [InlineData("world.db-wal", "deleted")]
    public async Task A_killed_server_keeps_a_save_even_if_a_file_of_the_world_was_deleted_or_emptied_before(string file, string fate)
    {
        Assert.SkipWhen(OperatingSystem.IsWindows(), "Windows protects open files.");
        using var world = new TemporaryFolder();
        using ServerProcess server = await ServerProcess.StartAsync(world.Path);
        await SaveStage(server, 8);
        DeleteOrEmpty(Path.Combine(world.Path, file), fate);

        await SaveStage(server, 9);
        using ServerProcess nextServer = await server.KillAndStartAgain();

        Assert.Equal(9, await LoadStage(nextServer));
    }

    /// <summary>The journal contains the newest changes, until the next start moves them into the world's file.</summary>
    [Fact]
    public async Task If_the_journal_is_lost_after_a_kill_the_world_is_as_it_was_at_its_last_start()
    {
        const int stageAtLastStart = 8, laterStage = 9;
        using var world = new TemporaryFolder();
        await SaveStageAndKillServer(world, stageAtLastStart);
        await SaveStageAndKillServer(world, laterStage);

        File.Delete($"{world.Path}/world.db-wal");

        using ServerProcess nextServer = await ServerProcess.StartAsync(world.Path);
        Assert.Equal(stageAtLastStart, await LoadStage(nextServer));
    }

    readonly record struct Tickets(int ForIslands, int ForGuildBattles);

    static async Task<Tickets> CountTickets(ServerProcess server)
    {
        var request = new RequestCheckConnectClass { userNo = GameWithServer.PlayerNo };
        var heartbeat = await server.Forms.Get<CheckConnectClass>(Api.CheckConnect, request.ToJson());
        var guild = await server.Forms.Get<UserGuildInfoClass>(Api.RequestGuildInfo);
        return new Tickets(heartbeat.islandTicket, guild.battleTicketCount);
    }

    /// <summary>Lets a player with a usual record join a guild.</summary>
    static async Task JoinGuild(ServerProcess server)
    {
        await SaveStage(server, 500);
        GuildListInfoClass[] guilds = (await server.Forms.Get<GuildListDataClass>(Api.RequestGuildList)).guildList!;
        int openGuild = guilds.First(guild => !guild.guildManualJoin).no;
        await server.Forms.GetText(Api.RequestGuildJoin, new RequestGuildJoinClass { guildNo = openGuild }.ToJson());
    }

    /// <summary>Requests a match and a battle for an island and for the guild, always with the same keys.</summary>
    static async Task<string[]> RequestBattles(ServerProcess server) =>
    [
        (await server.Forms.SendWithKey("match", Api.SearchPvP)).Text,
        (await server.Forms.SendWithKey("island", Api.CheckIslandCanFightWithMonster, new RequestIslandInfo { level = 1 }.ToJson())).Text,
        (await server.Forms.SendWithKey("guild", Api.ConsumeGuildBattleTicket)).Text,
    ];

    static async Task SaveStageAndKillServer(TemporaryFolder world, int stage)
    {
        using ServerProcess server = await ServerProcess.StartAsync(world.Path);
        await SaveStage(server, stage);
        server.Kill();
    }

    static void DeleteOrEmpty(string file, string fate)
    {
        Assert.True(File.Exists(file));
        if (fate == "deleted")
            File.Delete(file);
        else
            File.WriteAllText(file, "");
    }

    static async Task SaveStage(ServerProcess server, int stage)
    {
        UserSaveDataOrgClass player = await server.Forms.Load();
        player.maxStageLevel = player.realMaxStageLevel = stage;
        Assert.Equal("OK", (await server.Forms.Save(player)).Text);
    }

    static async Task<int> LoadStage(ServerProcess server) => (await server.Forms.Load()).maxStageLevel;

    /// <summary>Saves, wins matches and buys until the server is killed, and starts it again.</summary>
    static async Task KillAgainAndAgain(int times)
    {
        using var folder = new TemporaryFolder();
        var random = new Random(5);
        int savedStage = 1, wins = 0, purchases = 0;
        for (int run = 0; run <= times; run++)
        {
            using ServerProcess server = await ServerProcess.StartAsync(folder.Path);
            FormClient forms = server.Forms;
            UserSaveDataOrgClass player = await forms.Load();
            savedStage = CheckNothingLost(savedStage, player.maxStageLevel);
            wins = CheckNothingLost(wins, (await forms.Get<MyPvPInfoClass>(Api.GetMyPvPInfo)).totalBattleWin);
            purchases = CheckNothingLost(purchases, (await forms.Get<RestorePurchaseClass>(Api.RequestRestorePurchase)).restorePurchaseList!.Length);

            await using var killTimer = new Timer(_ => server.Kill());
            int stepsLeft = random.Next(MaxSteps);
            try
            {
                while (true)
                {
                    player.maxStageLevel = savedStage + 1;
                    Assert.Equal("OK", (await forms.Save(player)).Text);
                    savedStage++;
                    CountStep();
                    await WinMatch(forms);
                    wins++;
                    CountStep();
                    await Buy(forms);
                    purchases++;
                    CountStep();
                }
            }
            catch (HttpRequestException)
            {
                // The server was killed.
            }

            void CountStep()
            {
                if (stepsLeft == 0)
                    killTimer.Change(dueTime: random.Next(MaxMilliseconds), Timeout.Infinite);
                stepsLeft--;
            }
        }
        Assert.True(savedStage + wins + purchases > times);
    }

    /// <summary>The last step before the kill may have happened or not, because its answer is missing. All others must have happened.</summary>
    /// <returns>The count that the server knows.</returns>
    static int CheckNothingLost(int answeredCount, int storedCount)
    {
        Assert.InRange(storedCount, answeredCount, answeredCount + 1);
        return storedCount;
    }

    static async Task WinMatch(FormClient forms)
    {
        int matchNo = (await forms.Get<SearchPvPResultClass>(Api.SearchPvP)).pvpNo;
        Assert.Equal("OK", await forms.GetText(Api.SendPvPWin, new RequestSendPvPWinClass { pvpNo = matchNo }.ToJson()));
    }

    static async Task Buy(FormClient forms)
    {
        string product = Global.ProductIds.First();
        int billingNo = (await forms.Get<BillingInfoClass>(Api.RequestBilling, new RequestBillingInfoClass { productID = product }.ToJson())).billingNo;
        var receipt = new RequestBillingClass { productID = product, billingNo = billingNo, transactionID = $"{billingNo}" };
        await forms.GetText(Api.VertifyBilling, receipt.ToJson());
    }
}
