namespace Vellicor.LocalServer.Tests;

/// <summary>Servers that are killed at any moment. Everything that they have answered must still be there after the next start.</summary>
public class KillTests
{
    /// <summary>In each run, the server is killed after at most this many steps, at some moment of the next tenth of a second.</summary>
    const int MaxSteps = 6;
    const int MaxMilliseconds = 100;

    [Fact]
    public Task A_killed_server_keeps_what_it_has_answered() => KillAgainAndAgain(times: 3);

    [Fact, Trait("Length", "Long")]
    public Task A_thousand_kills_lose_nothing() => KillAgainAndAgain(times: 1000);

    /// <summary>
    /// The answers got lost, and the game sends its requests again after the server was killed. It gets the same opponents, and each ticket is paid only once.
    /// </summary>
    [Fact]
    public async Task A_killed_server_recognises_repeated_requests()
    {
        using var folder = new TemporaryFolder();
        string[] firstAnswers;
        int userNo;
        using (ServerProcess server = await ServerProcess.StartAsync(folder.Path))
        {
            FormClient forms = server.Forms;
            UserSaveDataOrgClass player = await forms.Load();
            userNo = player.no;
            player.realMaxStageLevel = 500;
            await forms.Save(player);
            GuildListInfoClass[] guilds = (await forms.Get<GuildListDataClass>(Api.RequestGuildList)).guildList!;
            int openGuild = guilds.First(guild => !guild.guildManualJoin).no;
            await forms.GetText(Api.RequestGuildJoin, new RequestGuildJoinClass { guildNo = openGuild }.ToJson());
            firstAnswers = await StartBattles(forms);
            await CheckTickets(forms);
        }
        using (ServerProcess server = await ServerProcess.StartAsync(folder.Path))
        {
            FormClient forms = server.Forms;
            Assert.Equal(firstAnswers, await StartBattles(forms));
            await CheckTickets(forms);
        }

        // One of three island tickets and one of five guild battle tickets is used.
        async Task CheckTickets(FormClient forms)
        {
            var heartbeat = await forms.Get<CheckConnectClass>(Api.CheckConnect, new RequestCheckConnectClass { userNo = userNo }.ToJson());
            var guild = await forms.Get<UserGuildInfoClass>(Api.RequestGuildInfo);
            Assert.Equal((2, 4), (heartbeat.islandTicket, guild.battleTicketCount));
        }
    }

    /// <summary>Starts a battle of each kind, always with the same keys.</summary>
    static async Task<string[]> StartBattles(FormClient forms) =>
    [
        (await forms.SendWithKey("match", Api.SearchPvP)).Text,
        (await forms.SendWithKey("island", Api.CheckIslandCanFightWithMonster, new RequestIslandInfo { level = 1 }.ToJson())).Text,
        (await forms.SendWithKey("guild", Api.ConsumeGuildBattleTicket)).Text,
    ];

    /// <summary>Somebody has deleted or emptied a file of the world during play, and then the power fails.</summary>
    [Theory]
    [InlineData("world.db", false)]
    [InlineData("world.db-wal", false)]
    [InlineData("world.db", true)]
    public async Task A_killed_server_keeps_its_answers_even_if_a_file_was_deleted_or_emptied(string lostFile, bool isOnlyEmptied)
    {
        Assert.SkipWhen(OperatingSystem.IsWindows(), "Windows protects open files.");
        using var folder = new TemporaryFolder();
        foreach (int loadedStage in (int[])[1, 9])
        {
            using ServerProcess server = await ServerProcess.StartAsync(folder.Path);
            FormClient forms = server.Forms;
            UserSaveDataOrgClass player = await forms.Load();
            Assert.Equal(loadedStage, player.maxStageLevel);
            string file = Path.Combine(folder.Path, lostFile);
            if (isOnlyEmptied)
                File.WriteAllText(file, "");
            else
                File.Delete(file);
            player.maxStageLevel = 9;
            await forms.Save(player);
        }
    }

    /// <summary>The power fails three times. After the second time, the journal with the newest changes is lost, so the save of that run is lost with it.</summary>
    [Fact]
    public async Task Without_its_journal_a_world_is_as_at_the_last_start()
    {
        using var folder = new TemporaryFolder();
        foreach (int loadedStage in (int[])[1, 2, 2])
        {
            using (ServerProcess server = await ServerProcess.StartAsync(folder.Path))
            {
                FormClient forms = server.Forms;
                UserSaveDataOrgClass player = await forms.Load();
                Assert.Equal(loadedStage, player.maxStageLevel);
                player.maxStageLevel++;
                await forms.Save(player);
            }
            if (loadedStage == 2)
                File.Delete($"{folder.Path}/world.db-wal");
        }
    }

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
