namespace Vellicor.LocalServer.Tests;

/// <summary>How strong others are whom the player meets. They must suit him from his first hour on, also when a rebirth has taken his levels away.</summary>
public sealed class StrengthTests : IAsyncLifetime
{
    /// <summary>A moment of a player's first month.</summary>
    /// <param name="Hours">The time since his first start.</param>
    /// <param name="Power">The battle power of his team. A rebirth lowers it.</param>
    sealed record Moment(double Hours, int HighestStage, long Power);

    /// <summary>The first hour comes from a game that was really played. Then the player grows steadily for a month.</summary>
    static readonly Moment[] firstMonth =
    [
        new(0.1,        9,       190),
        new(0.2,       20,     2_100),
        new(0.5,       36,     2_400),
        new(5,         36,     1_600),    // after a rebirth
        new(24,       150,    12_000),
        new(25,       150,     5_000),    // after a rebirth
        new(24 * 7,  1100,   200_000),
        new(170,     1100,    40_000),    // after a rebirth
        new(200,     1300,   250_000),
        new(24 * 30, 6000, 2_000_000),
    ];

    GameWithServer game = null!;
    DateTimeOffset firstStart;

    /// <summary>The strength of the player's present team, and that of the best one that he has ever had.</summary>
    long playerStrength, bestPlayerStrength;

    public async ValueTask InitializeAsync()
    {
        game = await GameWithServer.StartAsync();
        firstStart = game.Clock.Now;
    }

    public ValueTask DisposeAsync() => game.DisposeAsync();

    /// <summary>The first month is played in moments from the first minutes to the thirtieth day.</summary>
    [Fact]
    public async Task In_the_first_month_opponents_in_matches_are_about_as_strong_as_the_player()
    {
        foreach (Moment moment in firstMonth)
        {
            await PlayUntil(moment);

            long opponent = await WinMatch();

            Assert.InRange((float)opponent / playerStrength, 0.75f, 1.5f);
        }
    }

    /// <summary>After a rebirth, his best team so far counts.</summary>
    [Fact]
    public async Task In_the_first_month_guild_members_are_always_about_as_strong_as_the_player()
    {
        await PlayUntil(firstMonth[0]);
        await game.CreateGuild();

        foreach (Moment moment in firstMonth[1..])
        {
            await PlayUntil(moment);

            long[] members = await GetStrengthsOfGuild();

            Assert.All(members, member => Assert.InRange((float)member / bestPlayerStrength, 0.55f, 1.55f));
        }
    }

    [Fact]
    public async Task In_the_first_month_opposing_guilds_are_a_little_weaker_or_as_strong()
    {
        await PlayUntil(firstMonth[0]);
        await game.CreateGuild();

        foreach (Moment moment in firstMonth[1..])
        {
            await PlayUntil(moment);

            SearchGuildBattleResultClass battle = await game.SearchGuildBattle(eGuildBattleType.RepresentativeHero);

            float ownSide = GetStrengthOfSide([playerStrength, .. await GetStrengthsOfGuild()]);
            float otherSide = GetStrengthOfSide([.. battle.opponent!.Select(GameWithServer.GetStrength)]);
            Assert.InRange(otherSide / ownSide, 0.75f, 1.05f);
        }
    }

    /// <summary>The people on the stage map accompany the player into dungeons. After a rebirth, his best team so far counts.</summary>
    [Fact]
    public async Task In_the_first_month_nobody_on_the_stage_map_is_much_weaker_than_the_player()
    {
        foreach (Moment moment in firstMonth)
        {
            await PlayUntil(moment);

            long[] companions = await GetStrengthsOnStageMap();

            Assert.All(companions, companion => Assert.True(companion > bestPlayerStrength / 5));
        }
    }

    /// <summary>Beginners meet simulated players on the stage map who have come to stage 200.</summary>
    [Fact]
    public async Task From_stage_200_on_nobody_on_the_stage_map_is_much_stronger_than_the_player()
    {
        foreach (Moment moment in firstMonth.Where(moment => moment.HighestStage >= 200))
        {
            await PlayUntil(moment);

            long[] companions = await GetStrengthsOnStageMap();

            Assert.All(companions, companion => Assert.True(companion < 2.5f * bestPlayerStrength));
        }
    }

    /// <summary>The strength of all simulated players follows from how strong the player's team was at each stage.</summary>
    [Fact]
    public async Task In_the_first_month_the_strongest_simulated_player_never_changes_suddenly()
    {
        await PlayUntil(firstMonth[0]);

        foreach (Moment moment in firstMonth[1..])
        {
            long strengthBefore = await GetStrengthOfStrongestCitizen();
            await PlayUntil(moment);

            Assert.InRange((float)await GetStrengthOfStrongestCitizen() / strengthBefore, 0.7f, 1.5f);
        }
    }

    [Fact]
    public async Task After_four_defeats_the_next_opponent_is_less_than_half_as_strong_as_the_player()
    {
        await PlayUntil(new Moment(Hours: 1, HighestStage: 60, Power: 10_000));

        for (int match = 0; match < 4; match++)
            await LoseMatch();

        Assert.InRange(await WinMatch(), playerStrength / 4, playerStrength / 2);
    }

    [Fact]
    public async Task Victories_after_some_defeats_bring_stronger_opponents_little_by_little()
    {
        await PlayUntil(new Moment(Hours: 1, HighestStage: 60, Power: 10_000));
        for (int match = 0; match < 4; match++)
            await LoseMatch();
        long firstOpponent = await WinMatch();

        long opponent = 0;
        for (int match = 0; match < 8; match++)
            opponent = await WinMatch();

        Assert.InRange((float)opponent / firstOpponent, 1.2f, 1.9f);
    }

    /// <summary>Lets the player develop until a moment, and saves him.</summary>
    async Task PlayUntil(Moment moment)
    {
        game.Clock.Now = firstStart.AddHours(moment.Hours);
        playerStrength = await game.SaveWithTeam(moment.HighestStage, moment.Power);
        bestPlayerStrength = Math.Max(bestPlayerStrength, playerStrength);
    }

    /// <returns>The strength of the opponent.</returns>
    async Task<long> WinMatch()
    {
        SearchPvPResultClass match = await game.SearchMatch(ePvPType.Normal);
        await game.ReportWin(match.pvpNo);
        return GameWithServer.GetStrength(match.opponent!);
    }

    async Task LoseMatch()
    {
        await game.SearchMatch(ePvPType.Normal);
        game.Clock.Now += TimeSpan.FromSeconds(5);    // Without a reported victory, the match counts as lost.
    }

    /// <summary>The strengths of all members of the guild but the player.</summary>
    async Task<long[]> GetStrengthsOfGuild() => [.. (await game.GetGuildTeams()).Select(GameWithServer.GetStrength)];

    /// <summary>The strength of several teams that fight together. A few strong teams win against many weak ones with the same sum.</summary>
    static float GetStrengthOfSide(long[] teams) => teams.Sum() / MathF.Sqrt(teams.Length);

    /// <summary>The strength of every fourth simulated player on a new stage map.</summary>
    async Task<long[]> GetStrengthsOnStageMap()
    {
        ArmyUserInfoClass[] citizens = (await game.Get<ArmyUserDataClass>(Api.RequestResetOtherStageUser)).armyUserList!;
        int[] chosenCitizens = [.. citizens.Where((_, index) => index % 4 == 0).Select(citizen => citizen.userNo)];
        var request = new RequestWorldMapBattleFriendListClass { userNoList = chosenCitizens };
        SaveDataClass[] teams = (await game.Get<WorldMapBattleFriendListClass>(Api.RequestWorldMapBattleFriendList, request)).userSaveDataList!;
        return [.. teams.Select(GameWithServer.GetStrength)];
    }

    async Task<long> GetStrengthOfStrongestCitizen() => GameWithServer.GetStrength(await game.GetProfile(game.Citizens.GetUserNo(Citizens.Count - 1)));
}
