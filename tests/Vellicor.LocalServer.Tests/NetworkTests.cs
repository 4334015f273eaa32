namespace Vellicor.LocalServer.Tests;

/// <summary>The game of a player who has set another server than the built-in one. The game reaches this server over a real network.</summary>
public sealed class NetworkTests : IDisposable
{
    readonly TemporaryFolder folder = new();

    static int HighestStage => DataManager.Instance.userData.userSaveData.maxStageLevel;

    public void Dispose() => folder.Dispose();

    /// <summary>The game sends a request again when it gets no answer. Matches are numbered.</summary>
    [Fact]
    public async Task If_the_answer_to_a_request_for_a_match_gets_lost_no_second_match_is_created()
    {
        using ServerProcess server = await ServerProcess.StartAsync(folder.Path, losesFirstAnswers: true);
        using Headless game = StartGame(server);

        int firstMatch = SearchMatch(game);
        int nextMatch = SearchMatch(game);

        Assert.Equal(firstMatch + 1, nextMatch);
    }

    [Fact]
    public async Task While_his_server_is_dead_the_player_can_go_on_but_not_save()
    {
        using ServerProcess server = await ServerProcess.StartAsync(folder.Path);
        using Headless game = StartGame(server);
        int stageBefore = HighestStage;

        server.Kill();
        ClearStages(game, count: 3);
        bool isSaved = TrySave(game);

        Assert.True(HighestStage > stageBefore);
        Assert.False(isSaved);
    }

    [Fact]
    public async Task What_the_player_has_done_without_his_server_is_saved_when_it_is_back()
    {
        using ServerProcess server = await ServerProcess.StartAsync(folder.Path);
        using Headless game = StartGame(server);
        server.Kill();
        ClearStages(game, count: 3);
        int reachedStage = HighestStage;

        using ServerProcess nextServer = await server.KillAndStartAgain(keepsAddress: true);
        Close(game);
        using Headless nextGame = StartGame(nextServer, game.World.Settings);

        Assert.Equal(reachedStage, HighestStage);
    }

    /// <param name="settings">The settings of an earlier game, so that its player goes on. By default, a new player begins.</param>
    static Headless StartGame(ServerProcess server, Settings? settings = null)
    {
        Headless game = Headless.NewGameOnServer(server.Address, settings);
        game.TouchToStart();
        return game;
    }

    static int SearchMatch(Headless game) =>
        game.Request<SearchPvPResultClass>(Api.SearchPvP, new RequestSearchPvPClass { pvpType = ePvPType.Normal }.ToJson()).pvpNo;

    static void ClearStages(Headless game, int count)
    {
        int goal = GameManager.Instance.GetCurrentStage() + count;
        game.PlayUntil(() => GameManager.Instance.GetCurrentStage() >= goal, seconds: 300f);
    }

    static bool TrySave(Headless game)
    {
        DataManager.Instance.SaveNow();
        game.StepUntil(() => DataManager.Instance.lastSaveResult != eServerResult.NONE, seconds: 60f);
        return DataManager.Instance.lastSaveResult == eServerResult.OK;
    }

    /// <summary>Closes the window of the game, which saves at its end.</summary>
    static void Close(Headless game)
    {
        game.World.MakeCurrent();    // The test may run on another thread since it has waited for the server.
        game.CloseWindow();
    }
}
