namespace Vellicor.LocalServer.Tests;

/// <summary>The islands, whose places the player can win and lose.</summary>
public class IslandTests
{
    [Fact]
    public async Task A_place_is_won_by_a_battle_and_can_be_lost()
    {
        await using GameWithServer game = await GameWithServer.StartWithPlayerAsync(highestStage: 500);
        var island = new RequestIslandInfo { level = 2 };
        await game.ExpectRefusal(Api.RequestIslandDomination, island);    // there was no battle
        await game.Send(Api.CheckIslandCanFightWithMonster, island);
        Assert.True((await game.Get<IslandDominationResultClass>(Api.RequestIslandDomination, island)).appliedFreeShield);
        Assert.Equal([false, true, false, false, false, false], (await game.GetIslands()).islandList!.Select(info => info!.isMine));

        game.Clock.Now += TimeSpan.FromDays(4);
        bool isLost = (await game.GetIslands()).myIslandInfo!.finishedDominationTime.Length > 0;
        await game.GetIslands();    // brings no second attack at the same time
        IslandBattleLogInfoClass[] attacks = await GetAttacks(game);
        Assert.Distinct(attacks.Select(attack => attack.date));
        Assert.Equal(isLost, attacks[0].result == eBattleResult.Lose);
        // The free shield has protected the place for half a day.
        Assert.All(attacks, attack => Assert.True(attack.date!.ToDateTime() > new DateTime(2026, 3, 5)));
    }

    /// <summary>There are three free tickets a day. The server doesn't know a bought one, because the request that told of it got lost, but the save does.</summary>
    [Fact]
    public async Task Each_battle_costs_a_ticket()
    {
        await using GameWithServer game = await GameWithServer.StartWithPlayerAsync(highestStage: 500);
        UserSaveDataOrgClass player = await game.Load();
        var island = new RequestIslandInfo { level = 3 };
        for (int ticket = 0; ticket < 3; ticket++)
            await game.Send(Api.CheckIslandCanFightWithMonster, island);
        await game.ExpectRefusal(Api.CheckIslandCanFightWithMonster, island);

        player.islandTicketPurchase = 1;
        await game.Save(player);
        await game.Send(Api.CheckIslandCanFightWithMonster, island);
        await game.ExpectRefusal(Api.CheckIslandCanFightWithMonster, island);
    }

    /// <summary>The save contains two bought tickets of each kind. The player buys two more during the game, and a free one is given back.</summary>
    /// <param name="mode">What the player does with the tickets: fights against monsters or against another player, or leaves the season.</param>
    /// <param name="freeTickets">How many free tickets there are for a day of battles, or for leaving a season.</param>
    [Theory]
    [InlineData(Api.CheckIslandCanFightWithMonster, 3)]
    [InlineData(Api.RequestIslandCanFightWithPlayer, 3)]
    [InlineData(Api.DoIslandParticipant, 1)]
    public async Task Free_tickets_are_used_before_bought_ones(Api mode, int freeTickets)
    {
        eIslandTicketType type = mode == Api.DoIslandParticipant ? eIslandTicketType.Participant : eIslandTicketType.Battle;
        await using GameWithServer game = await GameWithServer.StartWithPlayerAsync(highestStage: 500);
        UserSaveDataOrgClass player = await game.Load();
        player.islandTicketPurchase = 2;
        player.islandParticipantTicketPurchase = 2;
        await game.Save(player);
        await game.Load();
        await game.Send(Api.IncreaseIslandTicket, new RequestIncreaseIslandTicket { ticketType = type, purchased = true, increaseCount = 2 });
        await game.Send(Api.IncreaseIslandTicket, new RequestIncreaseIslandTicket { ticketType = type, purchased = false, increaseCount = 1 });

        List<bool> areBought = [];
        for (int ticket = 0; ticket < freeTickets + 5; ticket++)
            areBought.Add(await UseTicket());
        Assert.Equal([.. Enumerable.Repeat(false, freeTickets + 1), .. Enumerable.Repeat(true, 4)], areBought);
        await Assert.ThrowsAnyAsync<Exception>(UseTicket);

        async Task<bool> UseTicket()
        {
            if (mode == Api.CheckIslandCanFightWithMonster)
                return (await game.Get<IslandRequestedBattleInfoClass>(mode, new RequestIslandInfo { level = 1 })).usedPurchasedTicket;
            if (mode == Api.RequestIslandCanFightWithPlayer)
                return (await FightHolder(game, islandLevel: 1)).usedPurchasedTicket;
            await game.Send(mode);    // joins
            return (await game.Get<IslandParticipantResult>(mode)).usedPurchasedTicket;
        }
    }

    /// <summary>The game saves as soon as a battle starts. If no save knows the battle, the game has ended before it, or hasn't got the server's answer.</summary>
    /// <param name="end">What happens after the request for the battle.</param>
    [Theory]
    [InlineData("game closed", 3)]
    [InlineData("answer lost", 3)]
    [InlineData("battle saved", 2)]
    [InlineData("battle won", 2)]
    public async Task A_ticket_comes_back_if_its_battle_did_not_take_place(string end, int ticketsLeft)
    {
        var island = new RequestIslandInfo { level = 1 };
        await using GameWithServer game = await GameWithServer.StartWithPlayerAsync(highestStage: 500);
        UserSaveDataOrgClass player = await game.Load();
        await game.Forms.SendWithKey("battle", Api.CheckIslandCanFightWithMonster, island.ToJson());
        if (end == "answer lost")
            await game.Forms.Save(player, goods: new() { doubts = ["battle"] });
        else if (end == "battle saved")
            await game.Forms.Save(player, goods: new() { doubts = ["something else"] });
        else if (end == "battle won")
            await game.Send(Api.RequestIslandDomination, island);

        for (int start = 0; start < 2; start++)
        {
            await game.Load();
            Assert.Equal(ticketsLeft, (await GetNews(game)).islandTicket);
        }
        if (ticketsLeft == 3)
            await game.ExpectRefusal(Api.RequestIslandDomination, island);
        else
            await game.Send(Api.RequestIslandDomination, island);
    }

    /// <summary>Two days after a season has begun, the places are taken. The player takes one of them, and gives it up again.</summary>
    [Fact]
    public async Task Everybody_who_holds_a_place_is_in_the_islands_list_once()
    {
        const int islandLevel = 2;
        await using GameWithServer game = await GameWithServer.StartWithPlayerAsync(highestStage: 500);
        game.Clock.Now += TimeSpan.FromDays(2);
        HashSet<int> shieldedHolders = [];
        List<int> holders = await GetHolders();
        Assert.Equal(39, holders.Count);    // one of 40 places stays free
        Assert.InRange(shieldedHolders.Count, 1, 10);
        await game.ExpectRefusal(Api.RequestIslandCanFightWithPlayer, new RequestIslandCanFightWithPlayer { islandLevel = islandLevel, userNo = shieldedHolders.First() });
        IslandRequestedBattleVsPlayerClass battle = await FightHolder(game, islandLevel);
        holders.Remove(new UserData(battle.opponent!).GetUserNo());
        var victory = new SendIslandBattleWin { logNo = battle.battleLogNo };
        await game.Send(Api.SendIslandBattleWin, victory);
        Assert.Equal([1, .. holders], await GetHolders());

        // From the first battle on, the holders stay the same, even if the player grows stronger.
        await game.SaveWithTeam(highestStage: 2000, battlePower: 3_000_000);
        await game.Send(Api.DoIslandParticipant);
        await game.Send(Api.DoIslandParticipant);
        await game.Send(Api.SendIslandBattleWin, victory);    // a repeated report brings no second place
        Assert.Equal(holders, await GetHolders());
        Assert.DoesNotContain((await game.GetIslands()).islandList!, island => island!.isMine);
        Assert.False((await GetNews(game)).participateIsland);

        async Task<List<int>> GetHolders()
        {
            List<int> holders = [];
            for (int page = 1; ; page++)
            {
                var island = await game.Get<IslandDetailInfoClass>(Api.GetIslandDetailInfo, new RequestIslandInfo { level = islandLevel, page = page });
                holders.AddRange(island.userList!.Select(holder => holder.userNo));
                shieldedHolders.UnionWith(island.userList!.Where(holder => holder.finishedShieldTime.Length > 0).Select(holder => holder.userNo));
                if (island.userList!.Length == 0)
                {
                    Assert.Equal((40, holders.Count, holders.Contains(1)), (island.maximumUserCount, island.currentUserCount, island.isMine));
                    return holders;
                }
            }
        }
    }

    /// <summary>The player has strong guards and holds an island until the end of the season, or has none and loses it before.</summary>
    [Theory]
    [InlineData(9)]
    [InlineData(0)]
    public async Task A_new_season_begins_without_the_old_ones_islands(int guardCount)
    {
        const string seasonEnd = "2026-03-09 00:00:00";
        bool holdsIsland = guardCount > 0;
        var island = new RequestIslandInfo { level = 1 };
        await using GameWithServer game = await GameWithServer.StartAsync();
        await game.SaveWithTeam(highestStage: 500, battlePower: 100_000, guardCount);
        await game.Send(Api.DoIslandParticipant);
        await game.Send(Api.CheckIslandCanFightWithMonster, island);
        await game.Send(Api.RequestIslandDomination, island);
        game.Clock.Now = new(2026, 3, 8, 23, 0, 0, TimeSpan.Zero);
        CheckConnectClass news = await GetNews(game);
        Assert.Equal((true, holdsIsland), (news.participateIsland, news.myIslandLostLogNo == 0));

        game.Clock.Now += TimeSpan.FromHours(2);
        news = await GetNews(game);
        Assert.Equal((false, 0), (news.participateIsland, news.myIslandLostLogNo));
        MyIslandInfoClass ownIsland = (await game.GetIslands()).myIslandInfo!;
        Assert.Equal((false, 1, holdsIsland), (ownIsland.hasDomination, ownIsland.islandLevel, ownIsland.finishedDominationTime == seasonEnd));
    }

    /// <summary>The player leaves the season with one of two bought tickets. If the game ends before its next save, the last save still contains both.</summary>
    /// <param name="savedAs">Whether the next save knows that the player has left, or that he has joined again since. Without such a save, it is "not saved".</param>
    /// <param name="daysUntilStart">After how many days the game is started again. A new season begins every week.</param>
    [Theory]
    [InlineData("not saved", 0)]
    [InlineData("not saved", 7)]
    [InlineData("left", 0)]
    [InlineData("joined again", 7)]
    public async Task A_bought_ticket_for_leaving_a_season_is_used_up_even_without_a_save(string savedAs, int daysUntilStart)
    {
        await using GameWithServer game = await GameWithServer.StartWithPlayerAsync(highestStage: 500);
        UserSaveDataOrgClass player = await game.Load();
        await game.Send(Api.DoIslandParticipant);
        await game.Send(Api.DoIslandParticipant);    // leaves with the free ticket
        await game.Send(Api.DoIslandParticipant);
        (player.participateIsland, player.islandParticipantTicketPurchase) = (true, 2);
        await game.Save(player);
        await game.Send(Api.DoIslandParticipant);
        if (savedAs == "joined again")
            await game.Send(Api.DoIslandParticipant);
        if (savedAs != "not saved")
        {
            (player.participateIsland, player.islandParticipantTicketPurchase) = (savedAs == "joined again", 1);
            await game.Save(player);
        }

        game.Clock.Now += TimeSpan.FromDays(daysUntilStart);
        for (int start = 0; start < 2; start++)
        {
            player = await game.Load();
            Assert.Equal((false, 1), (player.participateIsland, player.islandParticipantTicketPurchase));
        }
    }

    /// <summary>An island pays for each hour since the last one that was paid. The player takes an island at noon, and the game ends before its next save.</summary>
    /// <param name="lastPaidHour">The end of the last paid hour in the save.</param>
    [Theory]
    [InlineData("2026-03-01 10:00:00", "2026-03-04 12:00:00")]
    [InlineData("2026-03-04 14:00:00", "2026-03-04 14:00:00")]
    public async Task An_island_pays_from_the_hour_in_which_the_player_has_taken_it(string lastPaidHour, string expectedHour)
    {
        var island = new RequestIslandInfo { level = 1 };
        await using GameWithServer game = await GameWithServer.StartWithPlayerAsync(highestStage: 500);
        UserSaveDataOrgClass player = await game.Load();
        player.islandLastGetItemTime = lastPaidHour;
        await game.Save(player);
        Assert.Equal(lastPaidHour, (await game.Load()).islandLastGetItemTime);
        await game.Send(Api.CheckIslandCanFightWithMonster, island);
        await game.Send(Api.RequestIslandDomination, island);
        Assert.Equal(expectedHour, (await game.Load()).islandLastGetItemTime);
    }

    /// <summary>A battle that began before midnight doesn't take place, so its ticket is given back on the next day.</summary>
    [Fact]
    public async Task A_returned_ticket_is_added_to_those_of_the_new_day()
    {
        await using GameWithServer game = await GameWithServer.StartWithPlayerAsync(highestStage: 500);
        int ticketsPerDay = await GetTickets();
        await game.Send(Api.CheckIslandCanFightWithMonster, new RequestIslandInfo { level = 2 });
        game.Clock.Now += TimeSpan.FromDays(1);
        Assert.Equal(ticketsPerDay, await GetTickets());
        await game.Send(Api.IncreaseIslandTicket, new RequestIncreaseIslandTicket { increaseCount = 1 });
        Assert.Equal(ticketsPerDay + 1, await GetTickets());

        // The game was closed before a battle against another player could begin. When it is started again, a new season has begun.
        IslandRequestedBattleVsPlayerClass battle = await FightHolder(game, islandLevel: 1);
        game.Clock.Now += TimeSpan.FromDays(7);
        await game.Load();
        Assert.Equal(ticketsPerDay + 1, await GetTickets());
        battle = await FightHolder(game, islandLevel: 1);
        await game.Load();
        await game.ExpectRefusal(Api.SendIslandBattleWin, new SendIslandBattleWin { logNo = battle.battleLogNo });

        async Task<int> GetTickets() => (await GetNews(game)).islandTicket;
    }

    /// <summary>
    /// Only heroes that don't fight elsewhere can defend an island. Their opponents are about as strong as they are, until they are really good. Then they hold
    /// the place for days, even if the player's best team grows much stronger meanwhile.
    /// </summary>
    /// <param name="minRatio">The power of an opponent on the easiest island, compared with the player's guards.</param>
    /// <param name="holdsIsland">Whether the player still has the place after three days. Null if that is a matter of luck.</param>
    [Theory]
    [InlineData(0, 10f, 100_000f, false)]
    [InlineData(1, 0.55f, 1.35f, null)]
    [InlineData(9, 0.05f, 0.5f, true)]
    public async Task Islands_fit_the_team_that_fights_there(int guardCount, float minRatio, float maxRatio, bool? holdsIsland)
    {
        const int islandLevel = 1;
        await using GameWithServer game = await GameWithServer.StartAsync();
        await game.SaveWithTeam(highestStage: 500, battlePower: 100_000, guardCount);
        float playerPower = GetIslandPower(await game.LoadSave());
        await game.Send(Api.DoIslandParticipant);
        IslandRequestedBattleVsPlayerClass battle = await FightHolder(game, islandLevel);
        Assert.InRange(GetIslandPower(battle.opponent!) / playerPower, minRatio, maxRatio);

        await game.Send(Api.SendIslandBattleWin, new SendIslandBattleWin { logNo = battle.battleLogNo });
        await game.SaveWithTeam(highestStage: 2000, battlePower: 3_000_000, guardCount);
        game.Clock.Now += TimeSpan.FromDays(3);
        bool stillHoldsIsland = (await game.GetIslands()).myIslandInfo!.hasDomination;
        Assert.Equal(holdsIsland ?? stillHoldsIsland, stillHoldsIsland);

        static long GetIslandPower(SaveDataClass save) =>
            Strength.GetStrength(new UserData(save).heroData.GetAllocatedHeroList(Formation.Island), eUserInfoType.Island);
    }

    /// <summary>The members of a guild are about as strong as the player, so they would be found first as opponents.</summary>
    [Fact]
    public async Task Members_of_the_same_guild_never_fight_each_other()
    {
        await using GameWithServer game = await GameWithServer.StartAsync();
        await game.SaveWithTeam(highestStage: 500, battlePower: 100_000, guardCount: 9);
        await game.JoinOpenGuild();
        int[] members = [.. (await game.GetGuildMembers()).Select(member => member.userNo)];
        var island = new RequestIslandInfo { level = 1 };
        await game.Send(Api.CheckIslandCanFightWithMonster, island);
        await game.Send(Api.RequestIslandDomination, island);
        game.Clock.Now += TimeSpan.FromDays(4.4);
        await game.GetIslands();

        IslandBattleLogInfoClass[] attacks = await GetAttacks(game);
        Assert.InRange(attacks.Length, 12, 24);
        CheckPausesDiffer([.. attacks.Select(attack => attack.date!.ToDateTime())]);
        var defences = await game.Get<BattleLogDataClass>(Api.BattleLogList, new RequestBattleLogClass { logType = eBattleLogType.Defence });
        List<int> opponents = [.. attacks.Select(attack => attack.userNo), .. defences.battleLogList!.Select(battle => battle.userNo)];
        for (int floor = 1; floor <= 20; floor++)
        {
            var request = new RequestBasementDungeonEnemy { myRealMaxClearStage = 500, stage = floor };
            var enemy = new UserData((await game.Get<SearchPvPResultClass>(Api.RequestBasementDungeonEnemy, request)).opponent!);
            Assert.InRange(enemy.userSaveData.realMaxStageLevel, 450, 550);
            opponents.Add(enemy.GetUserNo());
        }
        Assert.Empty(opponents.Intersect(members));
    }

    /// <summary>Attacks don't come at regular times. At most two pauses may be equal by chance.</summary>
    static void CheckPausesDiffer(DateTime[] timesFromLatest)
    {
        int differentPauses = timesFromLatest.Zip(timesFromLatest.Skip(1), (later, earlier) => later - earlier).Distinct().Count();
        Assert.InRange(differentPauses, timesFromLatest.Length - 2, timesFromLatest.Length);
    }

    [Fact]
    public async Task Holders_of_islands_can_also_fight_in_matches()
    {
        await using GameWithServer game = await GameWithServer.StartWithPlayerAsync(highestStage: 500);
        int holderNo = (await game.GetIslandHolders(1))[0].userNo;
        var request = new RequestUserInfoClass { userNo = holderNo, userInfoType = eUserInfoType.Island };
        var holder = new UserData(await game.Get<SaveDataClass>(Api.GetUserInfo, request));
        Assert.NotEmpty(holder.heroData.GetAllocatedHeroList(Formation.Island));
        Assert.NotEmpty(holder.heroData.GetAllocatedHeroList(Formation.InUse));
    }

    /// <summary>Starts a battle against the first citizen on an island who has no shield.</summary>
    static async Task<IslandRequestedBattleVsPlayerClass> FightHolder(GameWithServer game, int islandLevel)
    {
        int holder = (await game.GetIslandHolders(islandLevel)).First(holder => holder.userNo != 1 && holder.finishedShieldTime.Length == 0).userNo;
        return await game.Get<IslandRequestedBattleVsPlayerClass>(Api.RequestIslandCanFightWithPlayer,
            new RequestIslandCanFightWithPlayer { islandLevel = islandLevel, userNo = holder });
    }

    /// <summary>What the server tells the game every few seconds.</summary>
    static Task<CheckConnectClass> GetNews(GameWithServer game) => game.Get<CheckConnectClass>(Api.CheckConnect, new RequestCheckConnectClass { userNo = 1 });

    static async Task<IslandBattleLogInfoClass[]> GetAttacks(GameWithServer game) =>
        (await game.Get<IslandBattleLogDataClass>(Api.IslandBattleLogList)).battleLogList!;
}
