/*
 * Checks that the server creates an account at the first load, keeps what is saved, refuses what
 * it can't accept and survives a full disk, a cut connection or a restart. A test saves in one of
 * two ways: game.Save sends the object that it is given, while Api.SaveUserData takes the player
 * from DataManager.Instance, where LoadIntoGame must have put him before. The stage usually serves
 * as a mark: each save gets its own number, and LoadStage then tells which save the server has
 * kept. Tests with a restart open the same TemporaryFolder with two games, one after the other.
 */
using System.Net;

namespace Vellicor.LocalServer.Tests;

/// <summary>The saves of an account, which the server keeps.</summary>
public class SaveTests
{
    [Fact]
    public async Task A_new_player_is_called_Hero1_and_lives_in_the_country_of_his_machine()
    {
        await using GameWithServer game = await GameWithServer.StartAsync();

        UserSaveDataOrgClass player = await game.Load();

        Assert.Equal("Hero1", player.nickName);
        Assert.Equal("kr", player.location);
    }

    [Fact]
    public async Task A_new_player_who_closes_the_game_before_its_first_save_keeps_his_account()
    {
        await using GameWithServer game = await GameWithServer.StartAsync();

        UserSaveDataOrgClass firstStart = await game.Load();
        // Nothing was saved in between, so the number and the name can only be the same if the
        // first load has already stored the account.
        UserSaveDataOrgClass nextStart = await game.Load();

        Assert.Equal(firstStart.no, nextStart.no);
        Assert.Equal(firstStart.nickName, nextStart.nickName);
    }

    [Fact]
    public async Task The_title_screen_learns_whether_the_player_has_an_account_on_a_main_server()
    {
        await using GameWithServer game = await GameWithServer.StartAsync();

        // This must come before the load, and it also shows that asking for the list doesn't
        // create an account.
        int accountsBeforeFirstStart = await CountListedAccounts(game);
        await game.Load();    // The first time, this creates the account.
        int accountsAfterFirstStart = await CountListedAccounts(game);

        Assert.Equal(0, accountsBeforeFirstStart);
        Assert.Equal(1, accountsAfterFirstStart);
    }

    [Fact]
    public async Task The_game_gets_the_time_from_the_server()
    {
        await using GameWithServer game = await GameWithServer.StartAsync();

        string timeForTitleScreen = await game.Get<string>(Api.GetInitServerTime);
        string timeDuringPlay = await game.Get<string>(Api.GetServerTime);

        // The expected text is made after both requests, so the test relies on a clock that stands
        // still meanwhile.
        string now = game.Clock.Now.DateTime.ToStringTime();
        Assert.Equal(now, timeForTitleScreen);
        Assert.Equal(now, timeDuringPlay);
    }

    /// <summary>The game rewards the player for the time since his last save.</summary>
    [Fact]
    public async Task A_loaded_save_tells_when_it_was_made()
    {
        await using GameWithServer game = await GameWithServer.StartAsync();
        UserSaveDataOrgClass player = await game.Load();
        // The clock is moved before and after the save, so that three times differ: if the account
        // is created at 0:00, the save is made at 2:00 and loaded at 4:00. Only 2:00 passes.
        game.Clock.Now += TimeSpan.FromHours(2);

        await game.Save(player);
        string timeOfSave = game.Clock.Now.DateTime.ToStringTime();
        game.Clock.Now += TimeSpan.FromHours(2);

        Assert.Equal(timeOfSave, (await game.Load()).lastSaveTime);
    }

    [Fact]
    public async Task The_list_of_accounts_shows_the_name_with_which_the_player_has_last_saved()
    {
        await using GameWithServer game = await GameWithServer.StartAsync();
        UserSaveDataOrgClass player = await game.Load();

        player.nickName = "Mirael";
        await game.Save(player);

        var accounts = await game.Get<ServerAccountListClass>(Api.GetServerAccountList);
        Assert.Equal("Mirael", Assert.Single(accounts.list!).nickname);
    }

    [Fact]
    public async Task The_game_can_load_what_it_has_saved()
    {
        await using GameWithServer game = await GameWithServer.StartAsync();
        UserData savedPlayer = await LoadIntoGame(game);

        // These changes go to the object that DataManager.Instance holds, which is why the request
        // below needs no data.
        savedPlayer.userSaveData.nickName = "Mirael";
        savedPlayer.heroData.GetHeroList()[0].level = 33;
        await game.Send(Api.SaveUserData);
        UserData loadedPlayer = await LoadIntoGame(game);

        // If both were the same object, the values below would be right even if the server had
        // stored nothing.
        Assert.NotSame(savedPlayer, loadedPlayer);
        Assert.Equal("Mirael", loadedPlayer.userSaveData.nickName);
        Assert.Equal(33, loadedPlayer.heroData.GetHeroList()[0].level);
    }

    /// <summary>A game that knows that its account was deleted doesn't save any more. So this one never got the answer to the deletion.</summary>
    [Fact]
    public async Task If_the_player_goes_on_with_a_deleted_account_his_next_save_restores_it()
    {
        await using GameWithServer game = await GameWithServer.StartAsync();
        UserSaveDataOrgClass player = await game.Load();
        await game.Send(Api.DeleteAccount);
        // Without this check, the 1 below could also mean that the account had never been deleted.
        Assert.Equal(0, await CountListedAccounts(game));

        player.maxStageLevel = 40;
        await game.Save(player);

        Assert.Equal(1, await CountListedAccounts(game));
        Assert.Equal(40, await game.LoadStage());
    }

    [Fact]
    public async Task The_save_of_another_player_is_refused()
    {
        await using GameWithServer game = await GameWithServer.StartAsync();
        await game.SaveStage(40);
        UserSaveDataOrgClass otherPlayer = await game.Load();
        // This is the player's own save with another number. The stage of 50 would show up in the
        // last check if the server stored it anyway.
        otherPlayer.no = GameWithServer.PlayerNo + 1;
        otherPlayer.maxStageLevel = 50;

        ServerAnswer answer = await game.Save(otherPlayer);

        Assert.Equal(HttpStatusCode.Conflict, answer.Status);
        Assert.Equal(40, await game.LoadStage());
    }

    /// <summary>
    /// The rows come ever closer to a real save: no text, text that isn't JSON, JSON without any
    /// part, and JSON with one part. Each must be refused without touching the stage of 40 saved
    /// before.
    /// </summary>
    [Theory]
    [InlineData("")]
    [InlineData("hello")]
    [InlineData("{}")]
    [InlineData("""{"_userSaveData":"{}"}""")]    // only the first part of a save
    public async Task A_damaged_save_is_refused(string damagedSave)
    {
        await using GameWithServer game = await GameWithServer.StartAsync();
        await game.SaveStage(40);

        ServerAnswer answer = await SendAsSave(game, damagedSave);

        Assert.Equal(HttpStatusCode.BadRequest, answer.Status);
        Assert.Equal(40, await game.LoadStage());
    }

    /// <summary>When the answer to a save takes long, the game sends the next one without waiting for it.</summary>
    [Fact]
    public async Task When_saves_follow_each_other_quickly_the_last_one_counts()
    {
        await using GameWithServer game = await GameWithServer.StartAsync();
        UserSaveDataOrgClass player = await game.Load();

        // The stages are sent in the order 1 to 20. If the server let an earlier save finish last,
        // a lower stage such as 19 would remain.
        ServerAnswer[] answers = await Task.WhenAll(SendSavesAtOnce(game, player, lastStage: 20));

        Assert.All(answers, answer => Assert.Equal("OK", answer.Text));
        Assert.Equal(20, await game.LoadStage());
    }

    [Fact]
    public async Task When_the_game_is_closed_its_last_saves_are_stored_before_the_server_stops()
    {
        // Declared before both games, the folder is disposed after them, so the second game still
        // finds the world of the first.
        using var world = new TemporaryFolder();
        Task<ServerAnswer>[] answers;
        // The game is disposed at the end of this statement, while saves may still be under way.
        // The tasks are declared outside so that they can be checked afterwards.
        await using (GameWithServer game = await GameWithServer.StartAsync(world.Path))
            answers = SendSavesAtOnce(game, await game.Load(), lastStage: 20);

        await using GameWithServer nextGame = await GameWithServer.StartAsync(world.Path);

        // The tasks aren't awaited here: one that is still running or has failed counts as a lost
        // save.
        Assert.All(answers, answer => Assert.True(answer.IsCompletedSuccessfully));
        Assert.Equal(20, await nextGame.LoadStage());
    }

    [Fact]
    public async Task A_save_is_kept_even_if_the_connection_is_cut_before_its_answer()
    {
        await using GameWithServer game = await GameWithServer.StartAsync();
        UserData player = await LoadIntoGame(game);
        player.userSaveData.maxStageLevel = 7;

        game.Connection.State = eServerState.ConnectionCut;
        var (result, _) = await game.Request(Api.SaveUserData);
        // The connection must work again before the stage is loaded, since that needs an answer
        // from the server.
        game.Connection.State = eServerState.Normal;

        Assert.Equal(eServerResult.ERROR, result);
        Assert.Equal(7, await game.LoadStage());
    }

    [Fact]
    public async Task A_save_that_finds_no_room_on_the_disk_changes_nothing()
    {
        await using GameWithServer game = await GameWithServer.StartAsync();
        await game.SaveStage(5);

        // The limit comes after the save of stage 5, so that there is an earlier state to which
        // the world can be compared.
        game.LimitWorldSize(pages: 1);
        ServerAnswer answer = await SendLargeSave(game, stage: 6);

        Assert.Equal(HttpStatusCode.InsufficientStorage, answer.Status);
        Assert.Equal(5, await game.LoadStage());
        // The ranking is checked as well as the save, because a failed save must not leave its
        // stage in either of them.
        Assert.Equal(5, await GetStageInRanking(game));
    }

    [Fact]
    public async Task As_soon_as_there_is_room_on_the_disk_the_player_can_save_again()
    {
        await using GameWithServer game = await GameWithServer.StartAsync();
        game.LimitWorldSize(pages: 1);
        ServerAnswer answerOfFullDisk = await SendLargeSave(game, stage: 6);

        // The same server goes on without a restart and gets the same save again, so the room on
        // the disk is the only difference.
        game.LimitWorldSize(pages: 1_000_000);
        ServerAnswer answerWithRoom = await SendLargeSave(game, stage: 6);

        Assert.Equal(HttpStatusCode.InsufficientStorage, answerOfFullDisk.Status);
        Assert.Equal(HttpStatusCode.OK, answerWithRoom.Status);
        Assert.Equal(6, await game.LoadStage());
    }

    [Fact]
    public async Task If_the_newest_save_is_damaged_on_the_disk_the_game_loads_the_one_before()
    {
        using var world = new TemporaryFolder();
        await using (GameWithServer game = await GameWithServer.StartAsync(world.Path))
            for (int stage = 1; stage <= 3; stage++)
                await game.SaveStage(stage);

        // The file is changed directly, so this must happen after the first game has stopped and
        // before the next one opens the world. Of the saves with stages 1, 2 and 3, it spoils 3,
        // and 2 is left as the newest readable one.
        DamageNewestSave(world);
        await using GameWithServer nextGame = await GameWithServer.StartAsync(world.Path);

        Assert.Equal(2, await nextGame.LoadStage());
    }

    /// <summary>The number of accounts that the player has on the recommended main server. It is the last number in the list for the title screen.</summary>
    static async Task<int> CountListedAccounts(GameWithServer game) => int.Parse((await game.Get<string>(Api.GetServerList)).Split(',')[^1]);

    /// <summary>Loads the player's save into the game, as at its start.</summary>
    static async Task<UserData> LoadIntoGame(GameWithServer game)
    {
        SaveDataClass save = await game.LoadSave();
        game.EnterWorld();
        var player = new UserData();
        // A save that can't be read fails here, before a test goes on with a player who is only
        // partly filled.
        Assert.True(SaveData.TryRead(player, save));
        return DataManager.Instance.userData = player;
    }

    /// <summary>Sends a save for each stage up to the last one, without waiting for the answers.</summary>
    static Task<ServerAnswer>[] SendSavesAtOnce(GameWithServer game, UserSaveDataOrgClass player, int lastStage) =>
    [
        .. Enumerable.Range(1, lastStage).Select(stage =>
        {
            // All saves share this one object, so each carries its own stage only if Save has read
            // the object before it returns its task. The array is filled at once, which starts all
            // the saves in the order of their stages.
            player.maxStageLevel = stage;
            return game.Save(player);
        }),
    ];

    /// <summary>Sends a text in place of the player's save.</summary>
    static Task<ServerAnswer> SendAsSave(GameWithServer game, string text) => game.Forms.Send(
        ("Mode", $"{(int)Api.SaveUserData}"), ("Server", "0"), ("Slot", "0"), ("UserNo", $"{GameWithServer.PlayerNo}"), ("Data", text));

    /// <summary>Sends a save for which the world's file must grow.</summary>
    static async Task<ServerAnswer> SendLargeSave(GameWithServer game, int stage)
    {
        UserSaveDataOrgClass player = await game.Load();
        player.maxStageLevel = player.realMaxStageLevel = stage;
        // The long name is what makes the save large. The load above must still succeed while the
        // file can't grow.
        player.nickName = new string('m', 100_000);
        return await game.Save(player);
    }

    static async Task<int> GetStageInRanking(GameWithServer game) =>
        (await game.Get<RankingDataClass>(Api.StageClearRankingList, new RequestRankingClass())).myRanking!.rating;

    /// <summary>Cuts off the end of the newest save, as a failing disk does.</summary>
    static void DamageNewestSave(TemporaryFolder world)
    {
        using var database = new Database(Path.Combine(world.Path, "world.db"));
        // The highest id marks the newest save. If there were none, max(id) would be NULL and no
        // row would match, so the check for one changed row also proves that something was
        // damaged.
        Assert.Equal(1, database.Execute("UPDATE save SET body = substr(body, 1, 100) WHERE id = (SELECT max(id) FROM save)"));
    }
}
