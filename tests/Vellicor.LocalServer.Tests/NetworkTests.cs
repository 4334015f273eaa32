namespace Vellicor.LocalServer.Tests;

/// <summary>The game of a player who has set another server than the built-in one. The game reaches this server over a real network.</summary>
public sealed class NetworkTests : IDisposable
{
    readonly TemporaryFolder folder = new();

    public void Dispose() => folder.Dispose();

    /// <summary>The connection breaks after the server has created a match. The game sends the request again by itself, and gets the same match.</summary>
    [Fact]
    public async Task On_a_bad_line_no_match_is_created_twice()
    {
        using ServerProcess server = await ServerProcess.StartAsync(folder.Path, isLineBad: true);
        using Headless game = Headless.NewGameOnServer(server.Address);
        game.TouchToStart();
        int firstMatch = SearchMatch();
        int secondMatch = SearchMatch();
        Assert.Equal(firstMatch + 1, secondMatch);

        int SearchMatch()
        {
            string request = new RequestSearchPvPClass { pvpType = ePvPType.Normal }.ToJson();
            return game.Request<SearchPvPResultClass>(Api.SearchPvP, request).pvpNo;
        }
    }

    /// <summary>The server is killed while the player fights, and starts again some stages later.</summary>
    [Fact]
    public async Task A_game_goes_on_without_its_server_and_is_saved_when_it_is_back()
    {
        Settings settings;
        int reachedStage;
        int port;
        using (ServerProcess server = await ServerProcess.StartAsync(folder.Path))
        {
            port = new Uri(server.Address).Port;
            using Headless game = Headless.NewGameOnServer(server.Address);
            settings = game.World.Settings;
            game.TouchToStart();
            ClearStages(game, count: 3);
            Assert.Equal(eServerResult.OK, Save(game));
            server.Kill();
            ClearStages(game, count: 3);
            Assert.Equal(eServerResult.ERROR, Save(game));

            using ServerProcess restartedServer = await ServerProcess.StartAsync(folder.Path, port);
            game.World.MakeCurrent();
            reachedStage = DataManager.Instance.userData.userSaveData.maxStageLevel;
            game.CloseWindow();
        }

        using (ServerProcess server = await ServerProcess.StartAsync(folder.Path, port))
        {
            using Headless game = Headless.NewGameOnServer(server.Address, settings);
            game.TouchToStart();
            Assert.Equal(reachedStage, DataManager.Instance.userData.userSaveData.maxStageLevel);
        }
    }

    static void ClearStages(Headless game, int count)
    {
        int goal = GameManager.Instance.GetCurrentStage() + count;
        game.PlayUntil(() => GameManager.Instance.GetCurrentStage() >= goal, seconds: 300f);
    }

    static eServerResult Save(Headless game)
    {
        DataManager.Instance.SaveNow();
        game.StepUntil(() => DataManager.Instance.lastSaveResult != eServerResult.NONE, seconds: 60f);
        return DataManager.Instance.lastSaveResult;
    }
}
