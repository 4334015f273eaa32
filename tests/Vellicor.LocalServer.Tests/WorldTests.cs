namespace Vellicor.LocalServer.Tests;

/// <summary>The citizens of a world as the player finds them.</summary>
public class WorldTests
{
    /// <summary>The second start comes 16 days later than the first one, but both look at the same moment.</summary>
    [Fact]
    public async Task A_world_is_the_same_after_a_restart()
    {
        using var folder = new TemporaryFolder();
        string[] firstAnswers = await GetAnswers(daysUntilStart: 0);
        Assert.Equal(firstAnswers, await GetAnswers(daysUntilStart: 16.375));

        async Task<string[]> GetAnswers(double daysUntilStart)
        {
            await using GameWithServer game = await GameWithServer.StartWithPlayerAsync(highestStage: 500, folder.Path, TimeSpan.FromDays(daysUntilStart));
            game.Clock.Now = new(2026, 3, 20, 21, 0, 0, TimeSpan.Zero);
            return
            [
                Json.Write(await game.Get<object>(Api.StageClearRankingList, "{}")),
                Json.Write(await game.Get<object>(Api.RequestGuildList, "{}")),
                Json.Write(await game.Get<object>(Api.RequestChatList, "{}")),
                Json.Write(await game.Get<object>(Api.GetEventList)),
            ];
        }
    }

    /// <summary>The first stages lie close together on the map. Citizens as weak as a beginner would all stand in one place.</summary>
    [Fact]
    public async Task A_beginner_meets_citizens_on_the_way_ahead()
    {
        await using GameWithServer game = await GameWithServer.StartAsync();
        await game.Load();
        int[] stages = [.. (await game.GetStageMap()).armyUserList!.Select(citizen => citizen.stage)];
        Assert.InRange(stages.Max() - stages.Min(), 100, 300);
    }

    /// <summary>
    /// A citizen leaves gold on the map for each tenth of the highest stage that he clears. The player opens the game for the second time after some hours. On
    /// the next day he meets others.
    /// </summary>
    /// <param name="expectedGifts">The number of gifts that the player finds. The 20 citizens on the map leave one each.</param>
    [Theory]
    [InlineData(0.1, 0)]
    [InlineData(3, 20)]
    [InlineData(25, 20)]
    [InlineData(100_000, 20)]
    [InlineData(-100, 0)]    // the clock was ahead at the first time
    public async Task Citizens_leave_gifts_on_the_map_while_the_game_is_closed(double hoursUntilSecondStart, int expectedGifts)
    {
        using var folder = new TemporaryFolder();
        TimeSpan clockError = TimeSpan.FromHours(Math.Max(0.0, -hoursUntilSecondStart));
        await using (GameWithServer game = await GameWithServer.StartWithPlayerAsync(highestStage: 500, folder.Path, clockError))
            Assert.All((await game.GetStageMap()).armyUserList!, citizen => Assert.Equal(0, citizen.clearedStageCount));

        await using GameWithServer later = await GameWithServer.StartAsync(folder.Path, clockError: TimeSpan.FromHours(Math.Max(0.0, hoursUntilSecondStart)));
        Assert.Equal(expectedGifts, await CountGifts());

        // What the game has reported counts on from there.
        ArmyUserInfoClass[] citizens = (await later.GetStageMap()).armyUserList!;
        await later.Send(Api.RequestOtherStageUserClearStageUpdate, new RequestArmyUserClearedStageDataClass
        {
            otherUsers = [.. citizens.Select(citizen => new RequestArmyUserClearedStageInfoClass { userNo = citizen.userNo, clearedStage = 0 })],
        });
        Assert.Equal(0, await CountGifts());
        later.Clock.Now += TimeSpan.FromHours(3);
        Assert.Equal(20, await CountGifts());

        async Task<int> CountGifts() =>
            (await later.GetStageMap()).armyUserList!.Count(citizen => citizen.clearedStageCount >= MathF.Ceiling(citizen.realMaxStage * 0.1f));
    }
}
