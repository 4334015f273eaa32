using static Roveru77.eServerAPIType;
using static Vellicor.Protocol.eServerResult;

namespace Vellicor.Game.Tests;

/// <summary>Tests when the game saves the player, and what it does when the server answers late, with an error, or not at all.</summary>
public sealed class SavingTests : IDisposable
{
    const string GameIsSaved = "게임을 저장했습니다.";
    const string NotSaved = "게임을 저장하지 못했습니다.";
    const string NotSavedCheckDisk = "게임을 저장하지 못했습니다.\r\n디스크에 여유 공간이 있는지 확인하세요.";
    const string NotSavedCheckConnection = "게임을 저장하지 못했습니다.\r\n인터넷 연결을 확인하세요.";

    /// <summary>The address that the player has set. Without one, the game starts its own server.</summary>
    const string OwnServer = "", AnotherServer = "https://load.test";

    readonly ServerPlay play = new();

    static DataManager Data => DataManager.Instance;

    public SavingTests()
    {
        ItemData.Instance.Init();
        Data.Init();
    }

    public void Dispose() => play.Dispose();

    [Theory]
    //          record of the player  bag
    [InlineData("{}",                 "[]")]
    [InlineData("",                   "")]      // a new account
    [InlineData(null,                 null)]
    public void A_complete_save_is_loaded_and_the_next_one_may_replace_it(string? record, string? bag)
    {
        LoadPlayer(record, bag);

        StartSave();

        Assert.Equal(eLoadingDataResult.Done, Data.userData.loadingState);
        Assert.True(HasSaveBegun);
        Assert.True(IsSaveShownAsRunning);
    }

    /// <summary>Another save would overwrite the server's with what the game could read of it.</summary>
    [Theory]
    //          record of the player  bag
    [InlineData("",                   "[]")]                     // The record is missing.
    [InlineData("{\"no\":5",          "[]")]                     // It has no end.
    [InlineData("{}",                 "[{\"i1\":{\"a\":[1,")]    // The bag has no end.
    [InlineData("{}",                 "{}")]                     // The bag is no list.
    public void When_a_save_couldnt_be_loaded_the_game_never_saves(string record, string bag)
    {
        LoadPlayer(record, bag);

        StartSave();

        Assert.Equal(eLoadingDataResult.Error, Data.userData.loadingState);
        Assert.False(HasSaveBegun);
        Assert.False(IsSaveShownAsRunning);
        Assert.Equal(ERROR, Data.lastSaveResult);
    }

    /// <summary>The title screen shows the account's name before the player is loaded.</summary>
    [Fact]
    public void The_name_and_number_of_a_loaded_player_are_remembered_on_the_computer()
    {
        LoadPlayer(new SaveDataClass { _userSaveData = """{"no":5,"nickName":"Somebody"}""" });

        Assert.Equal("Somebody", Util.GetAccountNickname());
        Assert.Equal(5, play.World.Settings.GetInt(Util.GetUserNoKey()));
    }

    [Fact]
    public void After_loading_the_game_asks_for_guild_and_islands_because_they_arent_part_of_the_save()
    {
        play.Requests.RemoveAll(request => !request.IsFor(LoadUserData));

        LoadPlayer(new SaveDataClass { _userSaveData = "{}" });

        Assert.Equal(1, CountRequests(RequestGuildInfo));
        Assert.Equal(1, CountRequests(GetIslandInfo));
    }

    /// <summary>A time in the future was stored while the computer's clock was wrong.</summary>
    [Fact]
    public void A_loaded_time_in_the_future_becomes_the_present_time()
    {
        LoadPlayer(new SaveDataClass { _userSaveData = $$"""{"respectTime":"{{Util.GetAddDayTime(365)}}"}""" });

        Assert.Equal(Util.Now(), Data.userData.userSaveData.respectTime);
    }

    /// <summary>The next start of the game rewards the time since the last activity.</summary>
    [Fact]
    public void A_save_contains_the_time_of_the_last_activity()
    {
        LoadPlayer(new SaveDataClass());
        UnattendedTime.Instance.RecordActivity();

        StartSave();
        FinishSave();

        Assert.Equal(OK, Data.lastSaveResult);
        Assert.NotEqual("", Data.userData.userSaveData.lastWorkTime);
    }

    [Fact]
    public void An_emptied_mail_is_removed_when_a_save_is_confirmed()
    {
        LoadPlayer(new SaveDataClass());
        Util.SendMail("", Reward.Asset(eAssetType.Jewel, 1));
        Data.userData.mailData.MarkAsEmptied(Data.userData.mailData.mailList[0]);
        int mailsBeforeSave = Data.userData.mailData.mailList.Count;

        StartSave();
        FinishSave();

        Assert.Equal(1, mailsBeforeSave);
        Assert.Empty(Data.userData.mailData.mailList);
    }

    /// <summary>The report tells the server that a save already contains the price of the guild, so that it isn't taken again.</summary>
    [Fact]
    public void A_guild_that_the_player_has_paid_for_is_reported_until_a_save_is_confirmed()
    {
        LoadPlayer(new SaveDataClass());
        FoundGuild();
        string[]? reportBeforeSave = WWWManager.Instance.Claims.GrantedKeys;

        play.Requests.Clear();
        StartSave();
        FinishSave();

        Assert.NotNull(reportBeforeSave);
        Assert.Null(WWWManager.Instance.Claims.GrantedKeys);
    }

    /// <summary>Some actions lock the screen until the save has finished. Without pauses between the attempts, they would wait until the server answers.</summary>
    [Fact]
    public void When_the_server_doesnt_answer_the_game_pauses_for_about_half_a_minute_before_it_saves_again()
    {
        LoadPlayer(new SaveDataClass { _userSaveData = "{}" });
        Data.SaveNow();

        int secondsAfterFirstAttempt = WaitForFailureAndMeasurePause();
        int secondsAfterSecondAttempt = WaitForFailureAndMeasurePause();

        Assert.InRange(secondsAfterFirstAttempt, 20, 50);
        Assert.InRange(secondsAfterSecondAttempt, 20, 50);
    }

    /// <summary>The server adds the newly cleared stages to a total, and the game subtracts what the server has got.</summary>
    [Fact]
    public void Stages_that_are_cleared_while_a_save_is_on_its_way_are_counted_with_the_next_one()
    {
        LoadPlayer(new SaveDataClass { _userSaveData = """{"newStageClearCount":3}""" });
        StartSave();
        ConfirmConnection();

        Data.userData.userSaveData.newStageClearCount += 2;
        Answer(SaveUserData, "OK");

        Assert.Equal(OK, Data.lastSaveResult);
        Assert.Equal(2, Data.userData.userSaveData.newStageClearCount);
    }

    [Fact]
    public void After_a_failed_save_all_newly_cleared_stages_are_still_counted()
    {
        LoadPlayer(new SaveDataClass { _userSaveData = """{"newStageClearCount":3}""" });

        StartSave();
        Answer(JustCheckConnect, "", error: "offline");
        Answer(SaveUserData, "", error: "offline");

        Assert.Equal(ERROR, Data.lastSaveResult);
        Assert.True(Data.userData.IsFinishedSave());
        Assert.Equal(3, Data.userData.userSaveData.newStageClearCount);
    }

    /// <summary>Some actions wait until the present state is saved. The answer to an earlier save says nothing about that.</summary>
    [Fact]
    public void A_second_save_isnt_finished_by_the_answer_to_the_first()
    {
        LoadPlayer(new SaveDataClass());
        StartSave();
        ConfirmConnection();
        StartSave();

        Answer(SaveUserData, "OK");
        bool isFinishedAfterFirstAnswer = Data.userData.IsFinishedSave();
        FinishSave();

        Assert.False(isFinishedAfterFirstAnswer);
        Assert.True(Data.userData.IsFinishedSave());
        Assert.Equal(OK, Data.lastSaveResult);
    }

    /// <summary>With two uploads at once, the older record could reach the server last.</summary>
    [Fact]
    public void The_next_save_waits_for_the_end_of_the_last_one()
    {
        LoadPlayer(new SaveDataClass());
        StartSave();
        ConfirmConnection();
        StartSave();
        ConfirmConnection();
        int uploadsAtOnce = CountRequests(SaveUserData);

        Answer(SaveUserData, "OK");

        Assert.Equal(1, uploadsAtOnce);
        Assert.Equal(2, CountRequests(SaveUserData));
    }

    [Fact]
    public void A_failed_save_doesnt_matter_if_another_one_follows_and_succeeds()
    {
        LoadPlayer(new SaveDataClass());
        StartSave();
        ConfirmConnection();
        StartSave();
        ConfirmConnection();

        Answer(SaveUserData, "", error: "500");
        eServerResult resultAfterFailure = Data.lastSaveResult;
        Answer(SaveUserData, "OK");

        Assert.Equal(NONE, resultAfterFailure);    // The second save is running.
        Assert.Equal(OK, Data.lastSaveResult);
        Assert.Equal(Locale.Text(GameIsSaved), ShownMessage);
    }

    [Theory]
    //          started by the player  message
    [InlineData(true,                  GameIsSaved)]
    [InlineData(false,                 "")]
    public void Only_a_save_that_the_player_has_started_shows_that_it_is_running_and_that_it_has_succeeded(bool isStartedByPlayer, string message)
    {
        LoadPlayer(new SaveDataClass());

        Data.StartSave(evenDuringPause: true, showsResult: isStartedByPlayer, forceSaveToServer: true);
        bool isShownAsRunning = LoadingManager.Instance.Object.ActiveSelf;
        FinishSave();

        Assert.Equal(isStartedByPlayer, isShownAsRunning);
        Assert.False(LoadingManager.Instance.Object.ActiveSelf);
        Assert.Equal(Locale.Text(message), ShownMessage);
    }

    /// <summary>The player can only make room on the own disk, and only check the connection to another server.</summary>
    [Theory]
    //          server         error                 reason                            message
    [InlineData(OwnServer,     "507",                "database or disk is full",       NotSavedCheckDisk)]
    [InlineData(OwnServer,     "409",                "This save is another player's.", NotSaved)]
    [InlineData(OwnServer,     "cancelled",          "",                               NotSaved)]
    [InlineData(AnotherServer, "507",                "database or disk is full",       NotSaved)]
    [InlineData(AnotherServer, "Connection refused", "",                               NotSavedCheckConnection)]
    public void After_a_failed_save_the_message_tells_the_player_what_he_can_do_and_the_log_why(string server, string error, string reason, string message)
    {
        var log = new LogKeeper();
        play.World.SetService<ILog>(log);
        play.World.Settings.SetText("ServerAddress", server);
        LoadPlayer(new SaveDataClass());

        StartSave();
        ConfirmConnection();
        Answer(SaveUserData, reason, error);

        Assert.Equal(Locale.Text(message), ShownMessage);
        Assert.Contains(log.Lines, line => line.Contains(error, StringComparison.Ordinal) && line.Contains(reason, StringComparison.Ordinal));
    }

    /// <summary>The server would take a save that arrives after the deletion of the account as a sign that the account is still played.</summary>
    [Fact]
    public void A_save_that_still_checks_the_connection_is_dropped_when_the_player_deletes_the_account()
    {
        LoadPlayer(new SaveDataClass());
        StartSave();

        SavingPause.BeginUntilRestart();    // The player deletes the account.
        ConfirmConnection();

        Assert.Equal(0, CountRequests(SaveUserData));
        Assert.Equal(ERROR, Data.lastSaveResult);
        Assert.True(Data.userData.IsFinishedSave());
    }

    /// <inheritdoc cref="A_save_that_still_checks_the_connection_is_dropped_when_the_player_deletes_the_account"/>
    [Fact]
    public void A_save_that_waits_for_another_one_is_dropped_when_the_player_deletes_the_account()
    {
        LoadPlayer(new SaveDataClass());
        StartSave();
        ConfirmConnection();
        StartSave();

        SavingPause.BeginUntilRestart();    // The player deletes the account.
        ConfirmConnection();
        Answer(SaveUserData, "OK");

        Assert.Equal(1, CountRequests(SaveUserData));    // the one that was already on its way
        Assert.Equal(ERROR, Data.lastSaveResult);
        Assert.True(Data.userData.IsFinishedSave());
    }

    /// <summary>The bag contains something that can't be written.</summary>
    [Fact]
    public void An_unexpected_error_while_the_record_is_written_ends_the_save_with_a_message()
    {
        LoadPlayer(new SaveDataClass());
        play.World.ExceptionHandler = _ => { };
        InventoryManager.Instance.GetItems().Add(null!);

        StartSave();
        ConfirmConnection();

        Assert.Equal(ERROR, Data.lastSaveResult);
        Assert.True(Data.userData.IsFinishedSave());
        Assert.Equal(Locale.Text(NotSaved), ShownMessage);
    }

    [Fact]
    public void After_an_unexpected_error_the_game_can_be_saved_again()
    {
        LoadPlayer(new SaveDataClass());
        play.World.ExceptionHandler = _ => { };
        InventoryManager.Instance.GetItems().Add(null!);    // can't be written
        StartSave();
        ConfirmConnection();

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
        eServerResult resultOfRunningSave = Data.lastSaveResult;
        FinishSave();

        Assert.Equal(NONE, resultOfRunningSave);
        Assert.Equal(OK, Data.lastSaveResult);
    }

    [Fact]
    public void A_save_is_cancelled_when_the_player_is_loaded_again()
    {
        LoadPlayer(new SaveDataClass());
        StartSave();

        Data.Init();    // loads the player
        ConfirmConnection();

        Assert.Equal(0, CountRequests(SaveUserData));
    }

    [Fact]
    public void The_time_between_two_automatic_saves_grows_by_five_seconds_each_time()
    {
        LoadPlayer(new SaveDataClass());

        Assert.Equal([30, 35, 40], MeasureSaveIntervals(count: 3));
    }

    [Fact]
    public void After_an_important_save_the_time_between_automatic_saves_begins_anew()
    {
        LoadPlayer(new SaveDataClass());
        MeasureSaveIntervals(count: 3);

        StartSave();
        FinishSave();

        Assert.Equal([30, 35], MeasureSaveIntervals(count: 2));
    }

    [Fact]
    public void The_player_can_choose_that_the_game_is_saved_every_minute()
    {
        const int everyMinute = 1;
        LoadPlayer(new SaveDataClass());
        GameOption.SetOptionValue(eOptionType.AutoSaveDelay, everyMinute);
        Data.Init();    // at the next start of the game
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

    /// <summary>Waits until the running save has failed.</summary>
    /// <returns>The seconds until the next save begins.</returns>
    int WaitForFailureAndMeasurePause()
    {
        WaitUntil(() => Data.userData.IsFinishedSave(), seconds: 120f);
        int seconds = 0;
        while (Data.userData.IsFinishedSave())
        {
            Assert.True(seconds < 120, "The game doesn't try to save again.");
            Wait(seconds: 1f);
            seconds++;
        }
        return seconds;
    }

    /// <param name="record">The part of the save with the player's assets and times.</param>
    void LoadPlayer(string? record, string? bag)
    {
        string? heroes = string.IsNullOrEmpty(bag) ? null : "[]";
        LoadPlayer(new SaveDataClass { _userSaveData = record, _userCharacterData = heroes, _userInventoryData = bag });
    }

    /// <summary>Answers the game's first request with a save.</summary>
    void LoadPlayer(SaveDataClass save)
    {
        Answer(LoadUserData, save.ToJson().ToZip());
        GameManager.HasGameBegun = true;
    }

    static void StartSave() => Data.StartSave(evenDuringPause: true, showsResult: true, forceSaveToServer: true);

    /// <summary>Whether the game has checked the connection once, which is the first step of a save.</summary>
    bool HasSaveBegun => CountRequests(JustCheckConnect) == 1;

    static bool IsSaveShownAsRunning => LoadingManager.Instance.Object.ActiveSelf;

    /// <summary>Pays for a guild, and lets the server grant it.</summary>
    void FoundGuild()
    {
        Own(eAssetType.Jewel, CommonDefinition.GUILD_CREATE_AMOUNT);
        play.SendRequest(eServerAPIType.CreateGuild, new RequestCreateGuildClass { guildName = "LanternOak" }.ToJson());
        play.Answer(eServerAPIType.CreateGuild, "OK");
    }

    /// <summary>Answers the first request of a save, with which the game checks the connection. The second one uploads the save.</summary>
    void ConfirmConnection() => Answer(JustCheckConnect, "OK");

    /// <summary>Answers both requests of a save.</summary>
    void FinishSave()
    {
        ConfirmConnection();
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
