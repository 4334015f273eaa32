/*
 * Checks who holds the places on the islands: how fast simulated players fill them, how strong
 * they are next to the player, and when they are chosen anew. Each test starts its own server,
 * changes the save or moves the test clock, and then asks the server again to see the effect. The
 * comparisons of strength rely on lists that begin with the strongest holder: the top of the
 * hardest island and the end of the easiest one give the two extremes.
 */
namespace Vellicor.LocalServer.Tests;

/// <summary>The simulated players who hold places on the islands. They are chosen anew for each season, which lasts a week.</summary>
public class IslandHolderTests
{
    /// <summary>
    /// Islands are numbered from 1, so their count is also the number of the last and hardest one.
    /// </summary>
    const int HardestIsland = Islands.IslandCount;

    [Fact]
    public async Task The_places_on_the_islands_fill_up_within_the_first_two_days_of_a_season()
    {
        await using GameWithServer game = await GameWithServer.StartWithPlayerAsync(highestStage: 500);

        // The days are counted from the very start of a season, when few places are taken.
        game.Clock.BeginNextSeason();
        int holdersAtFirst = await CountHolders();
        game.Clock.Now += TimeSpan.FromDays(1);
        int holdersAfterDay = await CountHolders();
        game.Clock.Now += TimeSpan.FromDays(1);
        int holdersAfterTwoDays = await CountHolders();
        game.Clock.Now += TimeSpan.FromDays(1);
        int holdersAfterThreeDays = await CountHolders();

        // With 40 holders after a day, between 1 and 10 may be there at first. The lower bound
        // also rules out empty islands.
        Assert.InRange(holdersAtFirst, 1, holdersAfterDay / 4);
        // With 90 holders after two days, 30 to 60 must have come during the first, so the places
        // fill gradually.
        Assert.InRange(holdersAfterDay, holdersAfterTwoDays / 3, holdersAfterTwoDays * 2 / 3);
        Assert.Equal(holdersAfterTwoDays, holdersAfterThreeDays);

        async Task<int> CountHolders() => (await game.GetIslands()).islandList!.Sum(island => island!.currentUserCount);
    }

    /// <summary>The player shall get a place there without defeating anybody.</summary>
    [Fact]
    public async Task On_the_four_easiest_islands_one_place_always_stays_free()
    {
        await using GameWithServer game = await GameWithServer.StartWithPlayerAsync(highestStage: 500);

        game.Clock.Now += TimeSpan.FromDays(4);    // All other places are taken.

        int[] freePlaces = [.. (await game.GetIslands()).islandList!.Select(island => island!.maximumUserCount - island.currentUserCount)];
        // The comparison depends on the order of the list, easiest island first, and also fails if
        // there aren't exactly six islands.
        Assert.Equal([1, 1, 1, 1, 0, 0], freePlaces);
    }

    [Fact]
    public async Task Opponents_on_the_islands_are_half_to_one_and_a_half_times_as_strong_as_the_player()
    {
        await using GameWithServer game = await GameWithServer.StartAsync();
        long playerStrength = await game.SaveWithTeam(highestStage: 500, battlePower: 100_000);
        // By now the places are filled, so both ends of the range of strength are present.
        game.Clock.Now += TimeSpan.FromDays(2);

        int strongestHolder = (await game.GetIslandHolders(HardestIsland))[0].userNo;
        int weakestHolder = await FindWeakestHolder(game);

        // Without the cast, the division of whole numbers would cut 1.3 down to 1.
        Assert.InRange((float)await GetStrength(game, strongestHolder) / playerStrength, 1.1f, 1.4f);
        Assert.InRange((float)await GetStrength(game, weakestHolder) / playerStrength, 0.5f, 0.8f);
    }

    [Fact]
    public async Task A_player_who_grows_stronger_before_he_joins_the_islands_meets_stronger_opponents()
    {
        await using GameWithServer game = await GameWithServer.StartAsync();
        await game.SaveWithTeam(highestStage: 500, battlePower: 100_000);
        // This look happens before the player joins, so it mustn't settle who his opponents are.
        int[] holdersBefore = await GetStrongestHolders(game);

        long playerStrength = await game.SaveWithTeam(highestStage: 500, battlePower: 400_000);

        int[] holders = await GetStrongestHolders(game);
        Assert.NotEqual(holdersBefore, holders);
        // The ratio uses the strength from the second save. Holders who still fitted the first one
        // would be far too weak.
        Assert.InRange((float)await GetStrength(game, holders[0]) / playerStrength, 1.1f, 1.4f);
    }

    [Fact]
    public async Task Once_the_player_has_joined_the_islands_his_opponents_there_dont_change()
    {
        await using GameWithServer game = await GameWithServer.StartAsync();
        await game.SaveWithTeam(highestStage: 500, battlePower: 100_000);
        // Joining is what fixes the opponents, so it has to come before the first look and before
        // the player grows.
        await game.JoinIslands();
        int[] holdersBefore = await GetStrongestHolders(game);
        long strengthBefore = await GetStrength(game, holdersBefore[0]);

        await game.SaveWithTeam(highestStage: 2000, battlePower: 3_000_000);

        // Numbers and order must both stay the same. The next check is needed too, since the same
        // holders could have grown.
        Assert.Equal(holdersBefore, await GetStrongestHolders(game));
        Assert.Equal(strengthBefore, await GetStrength(game, holdersBefore[0]));
    }

    [Fact]
    public async Task An_opponent_who_has_lost_his_island_to_a_stronger_one_grows_with_the_player_again()
    {
        await using GameWithServer game = await GameWithServer.StartAsync();
        await game.SaveWithTeam(highestStage: 500, battlePower: 100_000);
        int[] holdersBefore = await GetStrongestHolders(game);
        long strengthBefore = await GetStrength(game, holdersBefore[0]);

        await game.SaveWithTeam(highestStage: 500, battlePower: 1_600_000);
        // Except leaves those who were on the hardest island before and no longer are. If nobody
        // was displaced, First throws and the test fails.
        int formerHolder = holdersBefore.Except(await GetStrongestHolders(game)).First();

        Assert.True(await GetStrength(game, formerHolder) > 2 * strengthBefore);
    }

    /// <summary>The player comes back two weeks after the end of the season. Until then, nobody has looked at the islands.</summary>
    [Theory]
    //          heroes  holds until end
    [InlineData(9,      true)]
    [InlineData(0,      false)]
    public async Task An_island_is_only_held_until_the_end_of_the_season_if_strong_heroes_defend_it(int heroes, bool holdsUntilEnd)
    {
        await using GameWithServer game = await GameWithServer.StartWithIslandAsync(defenders: heroes);

        game.Clock.BeginNextSeason();
        // The clock now stands where the new season begins, which is also the end of the old one.
        DateTime endOfSeason = game.Clock.Now.DateTime;
        game.Clock.Now += TimeSpan.FromDays(14);
        DateTime endOfPossession = (await game.GetIslands()).myIslandInfo!.finishedDominationTime.ToDateTime();

        // With nine heroes both times must be equal, with none they must differ.
        Assert.Equal(holdsUntilEnd, endOfPossession == endOfSeason);
        // For the undefended island, the check above would also accept a time after the season.
        // This one rules out a loss during the two weeks of absence.
        Assert.True(endOfPossession <= endOfSeason);
    }

    /// <summary>The player has no guild, whose members would do it otherwise.</summary>
    [Fact]
    public async Task When_the_player_has_lost_his_island_somebody_comforts_him_in_the_chat()
    {
        await using GameWithServer game = await GameWithServer.StartWithIslandAsync(defenders: 0);

        await game.WaitUntilIslandIsLost();
        game.Clock.Now += TimeSpan.FromMinutes(5);

        // Exactly one line may match, so silence fails as well as comfort that is repeated.
        Assert.Single(await game.GetChat("KR"), line => GameWithServer.IsSaidOn("your island", line));
    }

    [Fact]
    public async Task Simulated_players_on_the_islands_also_have_a_team_for_matches()
    {
        await using GameWithServer game = await GameWithServer.StartWithPlayerAsync(highestStage: 500);
        int holderNo = (await game.GetIslandHolders(island: 1))[0].userNo;

        var request = new RequestUserInfoClass { userNo = holderNo, userInfoType = eUserInfoType.Island };
        HeroData heroes = new UserData(await game.Get<SaveDataClass>(Api.GetUserInfo, request)).heroData;

        Assert.NotEmpty(heroes.GetAllocatedHeroList(Formation.Island));
        // The same save must contain both teams, since a holder can also be met outside the
        // islands.
        Assert.NotEmpty(heroes.GetAllocatedHeroList(Formation.InUse));
    }

    static async Task<int[]> GetStrongestHolders(GameWithServer game) => [.. (await game.GetIslandHolders(HardestIsland)).Select(holder => holder.userNo)];

    static async Task<long> GetStrength(GameWithServer game, int userNo) => GameWithServer.GetStrength(await game.GetProfile(userNo));

    /// <summary>The last simulated player in the list of the easiest island. The list has several pages.</summary>
    static async Task<int> FindWeakestHolder(GameWithServer game)
    {
        int weakestHolder = 0;
        // The number of pages isn't known beforehand, so the loop runs until it meets an empty
        // page.
        for (int page = 1; ; page++)
        {
            var request = new RequestIslandInfo { level = 1, page = page };
            IslandUserInfo[] holders = (await game.Get<IslandDetailInfoClass>(Api.GetIslandDetailInfo, request)).userList!;
            if (holders.Length == 0)
                return weakestHolder;
            // Each page overwrites the result of the one before. With pages of 10, 10 and 3
            // holders, the third on page 3 remains when page 4 turns out empty. If page 1 is empty
            // already, the result is 0.
            weakestHolder = holders[^1].userNo;
        }
    }
}
