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
}
