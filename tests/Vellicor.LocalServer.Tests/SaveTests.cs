using System.Net;

namespace Vellicor.LocalServer.Tests;

/// <summary>What the server does with saves. What it does with the file in which they lie is tested in <see cref="WorldFileTests"/>.</summary>
public class SaveTests
{
    [Fact]
    public async Task A_new_player_can_save_and_load()
    {
        await using GameWithServer game = await GameWithServer.StartAsync();
        Assert.Equal("20,1,1,0", await game.Get<string>(Api.GetServerList));
        Assert.Equal("2026-03-04 12:00:00", await game.Get<string>(Api.GetInitServerTime));
        Assert.Equal("2026-03-04 12:00:00", await game.Get<string>(Api.GetServerTime));
        UserSaveDataOrgClass player = await game.Load();
        Assert.Equal((1, 20, "Hero1", "kr"), (player.no, player.server, player.nickName, player.location));
        Assert.Equal("Hero1", (await game.Load()).nickName);    // the game was closed before its first save

        player.nickName = "길동";
        game.Clock.Now += TimeSpan.FromHours(2);
        Assert.Equal(new ServerAnswer(HttpStatusCode.OK, "OK"), await game.Save(player));
        player = await game.Load();
        Assert.Equal(("길동", "2026-03-04 14:00:00"), (player.nickName, player.lastSaveTime));
        var accounts = await game.Get<ServerAccountListClass>(Api.GetServerAccountList);
        Assert.Equal("길동", Assert.Single(accounts.list!).nickname);
        Assert.Equal("20,1,1,1", await game.Get<string>(Api.GetServerList));
    }

    [Fact]
    public async Task The_game_can_load_what_it_has_saved()
    {
        await using GameWithServer game = await GameWithServer.StartAsync();
        var savedPlayer = new UserData();
        Assert.True(SaveData.TryRead(savedPlayer, await game.LoadSave()));
        DataManager.Instance.userData = savedPlayer;
        savedPlayer.userSaveData.nickName = "길동";
        savedPlayer.heroData.GetHeroList()[0].level = 33;
        await game.Send(Api.SaveUserData);

        var loadedPlayer = new UserData();
        Assert.True(SaveData.TryRead(loadedPlayer, await game.LoadSave()));
        Assert.Equal(("길동", 33), (loadedPlayer.userSaveData.nickName, loadedPlayer.heroData.GetHeroList()[0].level));
    }

    /// <summary>The game stops saving when it knows that the account was deleted. So the answer to the deletion got lost.</summary>
    [Fact]
    public async Task A_save_restores_a_deleted_account()
    {
        await using GameWithServer game = await GameWithServer.StartAsync();
        UserSaveDataOrgClass player = await game.Load();
        await game.Send(Api.DeleteAccount);
        Assert.Empty((await game.Get<ServerAccountListClass>(Api.GetServerAccountList)).list!);

        player.maxStageLevel = 40;
        Assert.Equal(HttpStatusCode.OK, (await game.Save(player)).Status);
        Assert.Equal(40, (await game.Load()).maxStageLevel);
    }

    [Fact]
    public async Task A_foreign_or_damaged_save_replaces_nothing()
    {
        await using GameWithServer game = await GameWithServer.StartAsync();
        UserSaveDataOrgClass player = await game.Load();
        player.maxStageLevel = 40;
        await game.Save(player);

        player.no = 2;
        Assert.Equal(HttpStatusCode.Conflict, (await game.Save(player)).Status);
        foreach (string data in new[] { "", "hello", "{}", """{"_userSaveData":"{}"}""" })
        {
            var (status, _) = await game.Forms.Send(("Mode", "6"), ("Server", "0"), ("Slot", "0"), ("UserNo", "1"), ("Data", data));
            Assert.Equal(HttpStatusCode.BadRequest, status);
        }
        Assert.Equal(40, (await game.Load()).maxStageLevel);
    }

    /// <summary>When the answer to a save takes long, the game sends the next one without it.</summary>
    [Fact]
    public async Task An_older_save_does_not_replace_a_newer_one()
    {
        const int lastStage = 20;
        await using GameWithServer game = await GameWithServer.StartAsync();
        UserSaveDataOrgClass player = await game.Load();
        var answers = new List<Task<ServerAnswer>>();
        for (int stage = 1; stage <= lastStage; stage++)
        {
            player.maxStageLevel = stage;
            answers.Add(game.Save(player));
        }
        Assert.All(await Task.WhenAll(answers), answer => Assert.Equal("OK", answer.Text));
        Assert.Equal(lastStage, (await game.Load()).maxStageLevel);
    }

    /// <summary>The game asks the server to stop while it still works on some saves.</summary>
    [Fact]
    public async Task The_last_saves_are_stored_before_the_server_stops()
    {
        const int lastStage = 20;
        using var folder = new TemporaryFolder();
        var answers = new List<Task<ServerAnswer>>();
        await using (GameWithServer game = await GameWithServer.StartAsync(folder.Path))
        {
            UserSaveDataOrgClass player = await game.Load();
            for (int stage = 1; stage <= lastStage; stage++)
            {
                player.maxStageLevel = stage;
                answers.Add(game.Save(player));
            }
        }
        Assert.All(answers, answer => Assert.True(answer.IsCompletedSuccessfully));
        await using (GameWithServer game = await GameWithServer.StartAsync(folder.Path))
            Assert.Equal(lastStage, (await game.Load()).maxStageLevel);
    }

    [Fact]
    public async Task A_save_is_kept_even_if_its_answer_is_lost()
    {
        await using GameWithServer game = await GameWithServer.StartAsync();
        await game.Load();
        UserSaveDataOrgClass player = DataManager.Instance.userData.userSaveData;
        player.no = 1;
        player.maxStageLevel = 7;
        game.Connection.State = eServerState.ConnectionCut;
        Assert.Equal(eServerResult.ERROR, (await game.Request(Api.SaveUserData)).Result);
        game.Connection.State = eServerState.Normal;
        Assert.Equal(7, (await game.Load()).maxStageLevel);
    }

    [Fact]
    public async Task A_save_that_finds_no_room_on_the_disk_replaces_nothing()
    {
        await using GameWithServer game = await GameWithServer.StartAsync();
        UserSaveDataOrgClass player = await game.Load();
        player.maxStageLevel = player.realMaxStageLevel = 5;
        await game.Save(player);

        game.LimitWorldSize(pages: 1);    // The file is larger already. It keeps its size, but can't grow any more.
        player.maxStageLevel = player.realMaxStageLevel = 6;
        player.nickName = new string('m', 100_000);
        Assert.Equal(HttpStatusCode.InsufficientStorage, (await game.Save(player)).Status);
        Assert.Equal(5, (await game.Load()).maxStageLevel);
        Assert.Equal(5, (await game.Get<RankingDataClass>(Api.StageClearRankingList, new RequestRankingClass())).myRanking!.rating);

        game.LimitWorldSize(pages: 1_000_000);
        Assert.Equal(HttpStatusCode.OK, (await game.Save(player)).Status);
        Assert.Equal(6, (await game.Load()).maxStageLevel);
    }

    [Fact]
    public async Task A_damaged_save_is_replaced_by_the_one_before()
    {
        using var folder = new TemporaryFolder();
        await using (GameWithServer game = await GameWithServer.StartAsync(folder.Path))
        {
            UserSaveDataOrgClass player = await game.Load();
            for (int stage = 1; stage <= 3; stage++)
            {
                player.maxStageLevel = stage;
                await game.Save(player);
            }
        }
        using (var database = new Database(Path.Combine(folder.Path, "world.db")))
            Assert.Equal(1, database.Execute("UPDATE save SET body = substr(body, 1, 100) WHERE id = (SELECT max(id) FROM save)"));

        await using (GameWithServer game = await GameWithServer.StartAsync(folder.Path))
            Assert.Equal(2, (await game.Load()).maxStageLevel);
    }
}
