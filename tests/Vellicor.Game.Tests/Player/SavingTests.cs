using static Roveru77.eServerAPIType;
using static Vellicor.Protocol.eServerResult;

namespace Vellicor.Game.Tests;

/// <summary>Tests when the game saves the player, and what it does when the server answers late, with an error, or not at all.</summary>
public sealed class SavingTests : IDisposable
{
    readonly ServerPlay play = new();

    static DataManager Data => DataManager.Instance;

    public SavingTests()
    {
        ItemData.Instance.Init();
        Data.Init();
    }

    public void Dispose() => play.Dispose();

    /// <summary>A new account has no save yet. But if only a part is missing or damaged, the server's save must not be overwritten with what is left.</summary>
    [Theory]
    [InlineData("{}", "[]", eLoadingDataResult.Done)]
    [InlineData("", "", eLoadingDataResult.Done)]
    [InlineData(null, null, eLoadingDataResult.Done)]
    [InlineData("", "[]", eLoadingDataResult.Error)]
    [InlineData("{\"no\":5", "[]", eLoadingDataResult.Error)]
    [InlineData("{}", "[{\"i1\":{\"a\":[1,", eLoadingDataResult.Error)]
    [InlineData("{}", "{}", eLoadingDataResult.Error)]
    public void A_save_that_couldnt_be_loaded_is_never_overwritten(string? userSaveData, string? inventoryData, eLoadingDataResult expectedResult)
    {
        bool hasInventory = !string.IsNullOrEmpty(inventoryData);
        LoadPlayer(new SaveDataClass
        {
            _userSaveData = userSaveData,
            _userCharacterData = hasInventory ? "[]" : null,
            _userInventoryData = inventoryData,
        });
        Assert.Equal(expectedResult, Data.userData.loadingState);

        StartSave();
        bool isSaved = expectedResult == eLoadingDataResult.Done;
        Assert.Equal(isSaved ? 1 : 0, CountRequests(JustCheckConnect));
        Assert.Equal(isSaved ? NONE : ERROR, Data.lastSaveResult);
        Assert.Equal(isSaved, LoadingManager.Instance.Object.ActiveSelf);
    }

    /// <summary>The title screen shows the account's name before the player is loaded. Guild and islands aren't part of the save.</summary>
    [Fact]
    public void A_loaded_player_is_remembered_by_name_and_the_game_asks_for_guild_and_islands()
    {
        play.Requests.RemoveAll(request => !request.IsFor(LoadUserData));
        LoadPlayer(new SaveDataClass { _userSaveData = $$"""{"no":5,"nickName":"Somebody","respectTime":"{{Util.GetAddDayTime(365)}}"}""" });
        Assert.Equal(("Somebody", 5), (Util.GetAccountNickname(), play.World.Settings.GetInt(Util.GetUserNoKey())));
        Assert.Equal((1, 1), (CountRequests(RequestGuildInfo), CountRequests(GetIslandInfo)));
        Assert.Equal(Util.Now(), Data.userData.userSaveData.respectTime);    // was stored while the computer's clock was wrong
    }

    /// <summary>
    /// The next start rewards the time since the last activity. What the server has granted is reported until a save is confirmed, and mails that the player has
    /// emptied stay in the open mailbox until then.
    /// </summary>
    [Fact]
    public void A_save_contains_the_last_activity_and_settles_what_was_granted_and_emptied()
    {
        LoadPlayer(new SaveDataClass());
        UnattendedTime.Instance.RecordActivity();
        Util.SendMail("", Reward.Asset(eAssetType.Jewel, 1));
        Data.userData.mailData.MarkAsEmptied(Data.userData.mailData.mailList[0]);
        Data.UpdateAsset(eAssetType.Jewel, CommonDefinition.GUILD_CREATE_AMOUNT);
        play.SendRequest(Roveru77.eServerAPIType.CreateGuild, new RequestCreateGuildClass { guildName = "LanternOak" }.ToJson());
        play.Answer(Roveru77.eServerAPIType.CreateGuild, "OK");
        Assert.NotNull(WWWManager.Instance.Claims.GrantedKeys);

        play.Requests.Clear();
        StartSave();
        FinishSave();
        Assert.Equal(OK, Data.lastSaveResult);
        Assert.NotEqual("", Data.userData.userSaveData.lastWorkTime);
        Assert.Empty(Data.userData.mailData.mailList);
        Assert.Null(WWWManager.Instance.Claims.GrantedKeys);
    }

    /// <summary>Some actions lock the screen until the save has finished. Without pauses between the attempts, they would wait until the server answers.</summary>
    [Fact]
    public void The_game_pauses_between_its_attempts_to_save_when_the_server_doesnt_answer()
    {
        const int playedSeconds = 300;

        LoadPlayer(new SaveDataClass { _userSaveData = "{}" });
        Data.SaveNow();
        int secondsWithoutSave = 0;
        for (int second = 0; second < playedSeconds; second++)
        {
            play.Step(1f);
            if (Data.userData.IsFinishedSave())
                secondsWithoutSave++;
        }
        Assert.InRange(CountRequests(SaveUserData), 2, 4);
        Assert.InRange(secondsWithoutSave, 60, 150);
    }

    /// <summary>The server adds this counter to a total, and the game subtracts what the server has got. Two stages are cleared while the save is on its way.</summary>
    [Fact]
    public void A_counter_keeps_what_was_added_after_the_save_was_sent()
    {
        LoadPlayer(new SaveDataClass { _userSaveData = """{"newStageClearCount":3}""" });
        StartSave();
        Answer(JustCheckConnect, "OK");
        Data.userData.userSaveData.newStageClearCount += 2;
        Assert.False(Data.userData.IsFinishedSave());
        Answer(SaveUserData, "OK");
        Assert.True(Data.userData.IsFinishedSave());
        Assert.Equal((2, OK), (Data.userData.userSaveData.newStageClearCount, Data.lastSaveResult));

        // A failed save changes nothing.
        StartSave();
        Answer(JustCheckConnect, "", "offline");
        Answer(SaveUserData, "", "offline");
        Assert.Equal((2, ERROR, true), (Data.userData.userSaveData.newStageClearCount, Data.lastSaveResult, Data.userData.IsFinishedSave()));
    }

    /// <summary>Some actions wait until the current state is saved. The answer to an earlier save says nothing about that.</summary>
    [Fact]
    public void A_second_save_isnt_finished_by_the_answer_to_the_first()
    {
        LoadPlayer(new SaveDataClass());
        StartSave();
        Answer(JustCheckConnect, "OK");
        StartSave();
        Answer(SaveUserData, "OK");
        Assert.Equal((NONE, false), (Data.lastSaveResult, Data.userData.IsFinishedSave()));
        FinishSave();
        Assert.Equal((OK, true), (Data.lastSaveResult, Data.userData.IsFinishedSave()));
    }

    /// <summary>With two uploads at once, the older record could reach the server last. The failure of a save doesn't matter if another one follows.</summary>
    [Fact]
    public void The_next_save_waits_for_the_end_of_the_last_one()
    {
        LoadPlayer(new SaveDataClass());
        for (int i = 0; i < 3; i++)
        {
            StartSave();
            Answer(JustCheckConnect, "OK");
        }
        Assert.Equal(1, CountRequests(SaveUserData));
        Answer(SaveUserData, "", "500");
        Assert.Equal((2, NONE), (CountRequests(SaveUserData), Data.lastSaveResult));
        Answer(SaveUserData, "OK");
        Assert.Equal((2, OK, true), (CountRequests(SaveUserData), Data.lastSaveResult, Data.userData.IsFinishedSave()));
        Assert.Equal(Locale.Text("게임을 저장했습니다."), ShownMessage);
    }

    [Theory]
    [InlineData(true, "게임을 저장했습니다.")]
    [InlineData(false, "")]
    public void Only_a_save_that_the_player_has_started_is_announced(bool isStartedByPlayer, string message)
    {
        LoadPlayer(new SaveDataClass());
        Data.StartSave(evenDuringPause: true, showsResult: isStartedByPlayer, forceSaveToServer: true);
        Assert.Equal(isStartedByPlayer, LoadingManager.Instance.Object.ActiveSelf);
        FinishSave();
        Assert.False(LoadingManager.Instance.Object.ActiveSelf);
        Assert.Equal(Locale.Text(message), ShownMessage);
    }

    /// <summary>The player can only make room on the own disk, and only check the connection to another server.</summary>
    [Theory]
    [InlineData("", "507", "database or disk is full", "게임을 저장하지 못했습니다.\r\n디스크에 여유 공간이 있는지 확인하세요.")]
    [InlineData("", "409", "This save is another player's.", "게임을 저장하지 못했습니다.")]
    [InlineData("", "cancelled", "", "게임을 저장하지 못했습니다.")]
    [InlineData("https://load.test", "507", "database or disk is full", "게임을 저장하지 못했습니다.")]
    [InlineData("https://load.test", "Connection refused", "", "게임을 저장하지 못했습니다.\r\n인터넷 연결을 확인하세요.")]
    public void A_failed_save_is_explained_to_the_player_and_in_the_log(string serverAddress, string error, string reason, string message)
    {
        var log = new LogKeeper();
        play.World.SetService<ILog>(log);
        play.World.Settings.SetText("ServerAddress", serverAddress);
        LoadPlayer(new SaveDataClass());
        StartSave();
        Answer(JustCheckConnect, "OK");
        Answer(SaveUserData, reason, error);
        Assert.Equal(Locale.Text(message), ShownMessage);
        Assert.Contains(log.Lines, line => line.Contains(error, StringComparison.Ordinal) && line.Contains(reason, StringComparison.Ordinal));
    }

    /// <summary>The server would take a save that arrives after the deletion of the account as a sign that the account is still played.</summary>
    /// <param name="isOtherSaveRunning">Whether the save still waits for the upload of another one, and not for its own check of the connection.</param>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_save_that_has_not_been_sent_is_dropped_when_the_player_deletes_the_account(bool isOtherSaveRunning)
    {
        LoadPlayer(new SaveDataClass());
        StartSave();
        if (isOtherSaveRunning)
        {
            Answer(JustCheckConnect, "OK");
            StartSave();
        }
        SavingPause.BeginUntilRestart();
        Answer(JustCheckConnect, "OK");
        if (isOtherSaveRunning)
            Answer(SaveUserData, "OK");
        Assert.Equal(isOtherSaveRunning ? 1 : 0, CountRequests(SaveUserData));
        Assert.Equal((ERROR, true), (Data.lastSaveResult, Data.userData.IsFinishedSave()));
    }

    /// <summary>The game goes on after an unexpected error. Here, the bag contains something that can't be written, until it is removed.</summary>
    [Fact]
    public void The_game_can_be_saved_again_after_an_error_while_its_record_was_written()
    {
        LoadPlayer(new SaveDataClass());
        play.World.ExceptionHandler = _ => { };
        InventoryManager.Instance.GetItems().Add(null!);
        StartSave();
        Answer(JustCheckConnect, "OK");
        Assert.Equal((ERROR, true), (Data.lastSaveResult, Data.userData.IsFinishedSave()));
        Assert.Equal(Locale.Text("게임을 저장하지 못했습니다."), ShownMessage);

        InventoryManager.Instance.GetItems().Clear();
        StartSave();
        FinishSave();
        Assert.Equal(OK, Data.lastSaveResult);
    }

    /// <summary>While the player quits the game, a new ticket arrives and asks for another save. That one has to wait, which must not look like a failure of the first.</summary>
    [Fact]
    public void A_save_that_is_postponed_doesnt_change_the_result_of_the_running_save()
    {
        LoadPlayer(new SaveDataClass());
        StartSave();
        GameManager.Instance.SetPause(ePauseReason.Quitting, pause: true);
        Data.StartSave(evenDuringPause: false, showsResult: false, forceSaveToServer: false);
        Assert.Equal(NONE, Data.lastSaveResult);
        FinishSave();
        Assert.Equal(OK, Data.lastSaveResult);
    }

    [Fact]
    public void A_save_is_cancelled_when_the_player_is_loaded_again()
    {
        LoadPlayer(new SaveDataClass());
        StartSave();
        Data.Init();
        Answer(JustCheckConnect, "OK");
        Assert.Equal(0, CountRequests(SaveUserData));
    }

    /// <summary>The time between two automatic saves grows by five seconds each time, until something important is saved at once.</summary>
    [Fact]
    public void Automatic_saves_become_less_frequent_until_an_important_save()
    {
        LoadPlayer(new SaveDataClass());
        Assert.Equal([30, 35, 40], MeasureSaveIntervals(count: 3));
        StartSave();
        FinishSave();
        Assert.Equal([30, 35], MeasureSaveIntervals(count: 2));

        GameOption.SetOptionValue(eOptionType.AutoSaveDelay, 1);    // every minute
        Data.Init();
        LoadPlayer(new SaveDataClass());
        StartSave();
        FinishSave();
        Assert.Equal([60], MeasureSaveIntervals(count: 1));
    }

    /// <summary>Plays until the game has saved some times by itself, and returns the seconds before each save.</summary>
    List<int> MeasureSaveIntervals(int count)
    {
        List<int> intervals = [];
        int previousSaves = CountRequests(JustCheckConnect);
        int steps = 0;
        while (intervals.Count < count)
        {
            steps++;
            Data.BattleUpdate();
            Data.UpdateEvenDuringPause();
            if (CountRequests(JustCheckConnect) == previousSaves)
                continue;

            intervals.Add((int)MathF.Round(steps * play.World.DeltaTime));
            previousSaves = CountRequests(JustCheckConnect);
            steps = 0;
            FinishSave();
        }
        return intervals;
    }

    /// <summary>Answers the game's first request with a save.</summary>
    void LoadPlayer(SaveDataClass save)
    {
        Answer(LoadUserData, save.ToJson().ToZip());
        GameManager.HasGameBegun = true;
    }

    static void StartSave() => Data.StartSave(evenDuringPause: true, showsResult: true, forceSaveToServer: true);

    /// <summary>Answers both requests of a save: the game checks the connection first.</summary>
    void FinishSave()
    {
        Answer(JustCheckConnect, "OK");
        Answer(SaveUserData, "OK");
    }

    /// <summary>Answers the oldest open request of a kind.</summary>
    void Answer(eServerAPIType mode, string text, string? error = null)
    {
        int request = play.Requests.FindIndex(request => !request.Call.IsDone && request.IsFor(mode));
        Assert.True(request >= 0, $"The game hasn't requested {mode}.");
        play.Answer(text, error, request);
    }

    int CountRequests(eServerAPIType mode) => play.CountRequests(mode);
}
