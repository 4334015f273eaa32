namespace Vellicor.LocalServer.Tests;

/// <summary>Who holds the places on the islands during a season, and how strong these citizens are.</summary>
public class IslandHolderTests
{
    const int HardestIsland = 6;

    /// <summary>The places fill up within two days. On the first four islands, one always stays free for the player.</summary>
    [Fact]
    public async Task Islands_fill_up_at_the_start_of_a_season()
    {
        (int Hour, int[] Holders)[] steps =
        [
            ( 0, [ 4,  3,  2,  1, 1, 0]),
            (24, [24, 19, 14,  9, 5, 2]),
            (48, [49, 39, 29, 19, 10, 5]),
            (72, [49, 39, 29, 19, 10, 5]),
        ];
        await using GameWithServer game = await GameWithServer.StartWithPlayerAsync(highestStage: 500);
        DateTimeOffset seasonStart = new(2026, 3, 9, 0, 0, 0, TimeSpan.Zero);
        foreach (var (hour, holders) in steps)
        {
            game.Clock.Now = seasonStart.AddHours(hour);
            Assert.Equal(holders, (await game.GetIslands()).islandList!.Select(island => island!.currentUserCount));
        }
    }

    /// <summary>
    /// Holders are 0.6 to 1.3 times as strong as the player. They are chosen anew for a player who has grown stronger, but only until he joins the season.
    /// </summary>
    [Fact]
    public async Task Holders_fit_the_player_who_joins_the_season()
    {
        await using GameWithServer game = await GameWithServer.StartAsync();
        long weakStrength = await game.SaveWithTeam(highestStage: 500, battlePower: 100_000);
        int[] firstHolders = await GetStrongestHolders();
        await CheckHoldersFit(weakStrength);
        game.Clock.Now += TimeSpan.FromDays(1);
        Assert.Equal(firstHolders, await GetStrongestHolders());

        long strength = await game.SaveWithTeam(highestStage: 500, battlePower: 400_000);
        await game.Send(Api.DoIslandParticipant);
        await game.SaveWithTeam(highestStage: 500, battlePower: 1_600_000);
        await CheckHoldersFit(strength);
        // Those who hold no place any more grow with the player, as other citizens do.
        int formerHolder = firstHolders.Except(await GetStrongestHolders()).First();
        Assert.InRange(await GetStrengthOf(formerHolder), 2 * weakStrength, long.MaxValue);

        async Task<int[]> GetStrongestHolders() => [.. (await game.GetIslandHolders(HardestIsland)).Select(holder => holder.userNo)];

        async Task<long> GetStrengthOf(int userNo) => GameWithServer.GetStrength(await game.GetProfile(userNo));

        async Task CheckHoldersFit(long playerStrength)
        {
            int[] holders = await GetStrongestHolders();
            Assert.InRange((float)await GetStrengthOf(holders[0]) / playerStrength, 1.15f, 1.35f);
            var lastPage = new RequestIslandInfo { level = 1, page = 5 };
            int weakestHolder = (await game.Get<IslandDetailInfoClass>(Api.GetIslandDetailInfo, lastPage)).userList![^1].userNo;
            Assert.InRange((float)await GetStrengthOf(weakestHolder) / playerStrength, 0.55f, 0.75f);
        }
    }

    /// <summary>The player takes an island on a Wednesday and comes back after three weeks. Strong guards hold it until the end of the season.</summary>
    [Theory]
    [InlineData(9, true)]
    [InlineData(0, false)]
    public async Task An_island_is_attacked_until_the_end_of_its_season(int guardCount, bool holdsUntilEnd)
    {
        const string seasonEnd = "2026-03-09 00:00:00";
        var island = new RequestIslandInfo { level = 1 };
        await using GameWithServer game = await GameWithServer.StartAsync();
        await game.SaveWithTeam(highestStage: 500, battlePower: 100_000, guardCount);
        await game.Send(Api.CheckIslandCanFightWithMonster, island);
        await game.Send(Api.RequestIslandDomination, island);
        game.Clock.Now += TimeSpan.FromDays(21);
        string end = (await game.GetIslands()).myIslandInfo!.finishedDominationTime;
        Assert.Equal(holdsUntilEnd ? 0 : -1, Math.Sign(string.CompareOrdinal(end, seasonEnd)));
    }

    /// <summary>The player has no guild, so everybody in the community may talk about him.</summary>
    [Fact]
    public async Task Somebody_comforts_a_player_who_has_lost_an_island()
    {
        var island = new RequestIslandInfo { level = 1 };
        string[] comfort = [.. Phrasebook.GetForCountry("KR")["your island"].Select(dialogue => dialogue[0].Text.Replace("{name}", "Hero1"))];
        await using GameWithServer game = await GameWithServer.StartAsync();
        await game.SaveWithTeam(highestStage: 500, battlePower: 100_000);
        await game.Send(Api.CheckIslandCanFightWithMonster, island);
        await game.Send(Api.RequestIslandDomination, island);
        while ((await game.GetIslands()).myIslandInfo!.hasDomination)
            game.Clock.Now += TimeSpan.FromHours(1);
        game.Clock.Now += TimeSpan.FromMinutes(5);
        Assert.Single(await game.GetChat("KR"), line => comfort.Contains(line.message));
    }
}
