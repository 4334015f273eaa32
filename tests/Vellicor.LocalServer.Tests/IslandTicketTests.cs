namespace Vellicor.LocalServer.Tests;

/// <summary>The tickets with which the player fights for islands, and with which he leaves a season. Some are free, and he can buy more.</summary>
public class IslandTicketTests
{
    const int FreeBattleTickets = CommonDefinition.ISLAND_TICKET_COUNT_PER_DAY;

    /// <summary>What a player can do on the islands that costs a ticket.</summary>
    public enum Deed { FightMonsters, FightPlayer, LeaveSeason }

    [Fact]
    public async Task Without_a_ticket_no_battle_for_an_island_begins()
    {
        await using GameWithServer game = await GameWithServer.StartWithPlayerAsync(highestStage: 500);

        for (int ticket = 0; ticket < FreeBattleTickets; ticket++)
            await game.FightIslandMonsters();

        await game.ExpectRefusal(Api.CheckIslandCanFightWithMonster, new RequestIslandInfo { level = 1 });
    }

    [Theory]
    //          deed                free tickets
    [InlineData(Deed.FightMonsters, FreeBattleTickets)]
    [InlineData(Deed.FightPlayer,   FreeBattleTickets)]
    [InlineData(Deed.LeaveSeason,   1)]
    public async Task On_the_islands_free_tickets_are_used_before_bought_ones(Deed deed, int freeTickets)
    {
        await using GameWithServer game = await GameWithServer.StartWithPlayerAsync(highestStage: 500);
        await BuyTicket(game, deed);

        for (int ticket = 0; ticket < freeTickets; ticket++)
            Assert.Equal("free", await UseTicket(game, deed));

        Assert.Equal("bought", await UseTicket(game, deed));
    }

    [Fact]
    public async Task Island_tickets_that_are_bought_during_the_game_are_added_to_those_in_the_save()
    {
        await using GameWithServer game = await GameWithServer.StartWithPlayerAsync(highestStage: 500);
        await SaveWithBoughtBattleTickets(game, tickets: 2);
        await game.Load();

        await BuyTicket(game, Deed.FightMonsters);

        Assert.Equal(2 + 1, await CountBoughtTicketsByUsingThem(game));
    }

    /// <summary>The game tells the server of each purchase. This message got lost.</summary>
    [Fact]
    public async Task A_bought_island_ticket_of_which_the_server_has_never_heard_is_found_in_the_save()
    {
        await using GameWithServer game = await GameWithServer.StartWithPlayerAsync(highestStage: 500);

        await SaveWithBoughtBattleTickets(game, tickets: 1);

        Assert.Equal(1, await CountBoughtTicketsByUsingThem(game));
    }

    /// <summary>The game saves as soon as a battle begins. Without such a save, the player hasn't seen anything of the battle.</summary>
    [Fact]
    public async Task An_island_battle_that_was_never_saved_is_undone_and_its_ticket_comes_back_once()
    {
        await using GameWithServer game = await GameWithServer.StartWithPlayerAsync(highestStage: 500);

        await game.FightIslandMonsters();
        await game.RestartWithoutSaving();
        await game.RestartWithoutSaving();

        Assert.Equal(FreeBattleTickets, await GetBattleTickets(game));
        await game.ExpectRefusal(Api.RequestIslandDomination, new RequestIslandInfo { level = 1 });    // That battle can't be won any more.
    }

    /// <summary>The server has begun the battle, but the game doesn't know that. Its next save tells the server which request has got no answer.</summary>
    [Fact]
    public async Task An_island_ticket_comes_back_if_the_game_got_no_answer_to_its_request()
    {
        await using GameWithServer game = await GameWithServer.StartWithPlayerAsync(highestStage: 500);
        UserSaveDataOrgClass player = await game.Load();

        string requestWithoutAnswer = await FightMonstersWithoutAnswer(game);
        await game.Forms.Save(player, goods: new() { doubts = [requestWithoutAnswer] });
        await game.Load();    // at the next start

        Assert.Equal(FreeBattleTickets, await GetBattleTickets(game));
    }

    [Fact]
    public async Task The_ticket_for_an_island_is_used_up_when_its_battle_was_saved()
    {
        await using GameWithServer game = await GameWithServer.StartWithPlayerAsync(highestStage: 500);
        UserSaveDataOrgClass player = await game.Load();

        await game.FightIslandMonsters();
        await game.Save(player);
        await game.Load();    // at the next start

        Assert.Equal(FreeBattleTickets - 1, await GetBattleTickets(game));
        await game.ReportVictoryOverMonsters();    // The battle can still be won.
    }

    [Fact]
    public async Task The_ticket_for_an_island_is_used_up_when_its_battle_was_won_even_without_a_save()
    {
        await using GameWithServer game = await GameWithServer.StartWithPlayerAsync(highestStage: 500);

        await game.TakeIsland();
        await game.RestartWithoutSaving();

        Assert.Equal(FreeBattleTickets - 1, await GetBattleTickets(game));
    }

    [Fact]
    public async Task An_island_ticket_that_comes_back_on_the_next_day_is_added_to_those_of_that_day()
    {
        await using GameWithServer game = await GameWithServer.StartWithPlayerAsync(highestStage: 500);

        await game.FightIslandMonsters();
        game.Clock.Now += TimeSpan.FromDays(1);
        await game.GetNews();    // From now on, the player has the tickets of the new day.
        await game.Send(Api.IncreaseIslandTicket, new RequestIncreaseIslandTicket { increaseCount = 1 });    // The battle didn't take place.

        Assert.Equal(FreeBattleTickets + 1, await GetBattleTickets(game));
    }

    [Fact]
    public async Task The_ticket_of_an_unsaved_island_battle_also_comes_back_in_the_next_season()
    {
        await using GameWithServer game = await GameWithServer.StartWithPlayerAsync(highestStage: 500);

        await game.FightIslandHolder();
        game.Clock.BeginNextSeason();
        await game.RestartWithoutSaving();

        Assert.Equal(FreeBattleTickets + 1, await GetBattleTickets(game));
    }

    [Fact]
    public async Task An_island_battle_cant_be_won_after_its_ticket_came_back()
    {
        await using GameWithServer game = await GameWithServer.StartWithPlayerAsync(highestStage: 500);

        IslandRequestedBattleVsPlayerClass battle = await game.FightIslandHolder();
        await game.RestartWithoutSaving();

        await game.ExpectRefusal(Api.SendIslandBattleWin, new SendIslandBattleWin { logNo = battle.battleLogNo });
    }

    /// <summary>The save was written before he left, so it still has both bought tickets.</summary>
    [Theory]
    [InlineData("on the same day")]
    [InlineData("in the next season")]
    public async Task A_bought_ticket_for_leaving_the_islands_stays_used_up_even_without_a_save(string playerComesBack)
    {
        await using GameWithServer game = await GameWithServer.StartWithPlayerAsync(highestStage: 500);
        UserSaveDataOrgClass player = await game.Load();
        await UseFreeTicketForLeaving(game);
        await game.JoinIslands();
        await SaveWithTicketsForLeaving(game, player, tickets: 2, participates: true);

        await game.LeaveIslands();
        if (playerComesBack == "in the next season")
            game.Clock.BeginNextSeason();
        await game.RestartWithoutSaving();
        player = await game.RestartWithoutSaving();

        Assert.Equal(2 - 1, player.islandParticipantTicketPurchase);
        Assert.False(player.participateIsland);
    }

    [Theory]
    [InlineData("after he has left")]
    [InlineData("after he has joined again")]
    public async Task A_bought_ticket_for_leaving_the_islands_is_subtracted_once_if_the_game_saves(string when)
    {
        bool hasJoinedAgain = when == "after he has joined again";
        await using GameWithServer game = await GameWithServer.StartWithPlayerAsync(highestStage: 500);
        UserSaveDataOrgClass player = await game.Load();
        await UseFreeTicketForLeaving(game);
        await game.JoinIslands();
        await SaveWithTicketsForLeaving(game, player, tickets: 2, participates: true);

        await game.LeaveIslands();
        if (hasJoinedAgain)
            await game.JoinIslands();
        await SaveWithTicketsForLeaving(game, player, tickets: 1, participates: hasJoinedAgain);
        game.Clock.BeginNextSeason();
        player = await game.Load();

        Assert.Equal(1, player.islandParticipantTicketPurchase);
    }

    static async Task<int> GetBattleTickets(GameWithServer game) => (await game.GetNews()).islandTicket;

    static Task BuyTicket(GameWithServer game, Deed deed) => game.Send(Api.IncreaseIslandTicket, new RequestIncreaseIslandTicket
    {
        ticketType = deed == Deed.LeaveSeason ? eIslandTicketType.Participant : eIslandTicketType.Battle,
        purchased = true,
        increaseCount = 1,
    });

    /// <returns>Whether it was a "free" or a "bought" ticket.</returns>
    static async Task<string> UseTicket(GameWithServer game, Deed deed)
    {
        if (deed == Deed.LeaveSeason)
            await game.JoinIslands();
        bool wasBought = deed switch
        {
            Deed.FightMonsters => await game.FightIslandMonsters(),
            Deed.FightPlayer => (await game.FightIslandHolder()).usedPurchasedTicket,
            _ => await game.LeaveIslands(),
        };
        return wasBought ? "bought" : "free";
    }

    /// <summary>Begins a battle for an island. The server's answer gets lost.</summary>
    /// <returns>The key by which the server knows the request.</returns>
    static async Task<string> FightMonstersWithoutAnswer(GameWithServer game)
    {
        const string key = "request for a battle";
        await game.Forms.SendWithKey(key, Api.CheckIslandCanFightWithMonster, new RequestIslandInfo { level = 1 }.ToJson());
        return key;
    }

    /// <summary>Fights for islands until no ticket is left.</summary>
    /// <returns>How many of the tickets were bought.</returns>
    static async Task<int> CountBoughtTicketsByUsingThem(GameWithServer game)
    {
        int boughtTickets = 0;
        while (await game.Request(Api.CheckIslandCanFightWithMonster, new RequestIslandInfo { level = 1 }) is (eServerResult.OK, var battle))
            if (((IslandRequestedBattleInfoClass)battle).usedPurchasedTicket)
                boughtTickets++;
        return boughtTickets;
    }

    static async Task UseFreeTicketForLeaving(GameWithServer game)
    {
        await game.JoinIslands();
        Assert.False(await game.LeaveIslands());
    }

    static async Task SaveWithBoughtBattleTickets(GameWithServer game, int tickets)
    {
        UserSaveDataOrgClass player = await game.Load();
        player.islandTicketPurchase = tickets;
        await game.Save(player);
    }

    /// <param name="participates">Whether the player takes part in the present season of the islands.</param>
    static Task SaveWithTicketsForLeaving(GameWithServer game, UserSaveDataOrgClass player, int tickets, bool participates)
    {
        player.islandParticipantTicketPurchase = tickets;
        player.participateIsland = participates;
        return game.Save(player);
    }
}
