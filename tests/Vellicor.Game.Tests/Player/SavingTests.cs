using static Roveru77.eServerAPIType;
using static Vellicor.Protocol.eServerResult;

namespace Vellicor.Game.Tests;

public sealed class SavingTests : IDisposable
{
    readonly ServerPlay play = new();

    static DataManager data => DataManager.Instance;

    public SavingTests()
    {
        ItemData.Instance.Init();
        data.Init();
    }

    public void Dispose() => play.Dispose();

    /// <summary>Answers the oldest request of its mode that is still open.</summary>
    void Answer(eServerAPIType mode, string text, string? error = null)
    {
        int request = play.Requests.FindIndex(request => !request.Call.IsDone && request.Form[0].Value.ToUnZip() == $"{(int)mode}");
        Assert.True(request >= 0, $"Nobody asked for {mode}.");
        play.Answer(text, error, request);
    }

    int Sent(eServerAPIType mode) => play.Requests.Count(request => request.Form[0].Value.ToUnZip() == $"{(int)mode}");

    void Start(SaveDataClass save)
    {
        Answer(LoadUserData, save.ToJson().ToZip());
        GameManager.inited = true;
    }

    static void Ask() => data.ForceSaveData(passCheckPause: true, needToShowResult: true, forceSaveToServer: true);

    [Theory]
    [InlineData("{}", "[]", eLoadingDataResult.Done)]
    [InlineData("", "", eLoadingDataResult.Done)]                    // a new account
    [InlineData(null, null, eLoadingDataResult.Done)]
    [InlineData("", "[]", eLoadingDataResult.Error)]                 // the record is lost, the rest isn't
    [InlineData("{\"no\":5", "[]", eLoadingDataResult.Error)]
    [InlineData("{}", "[{\"i1\":{\"a\":[1,", eLoadingDataResult.Error)]
    [InlineData("{}", "{}", eLoadingDataResult.Error)]
    public void A_save_that_could_not_be_read_is_never_replaced(string? record, string? inventory, eLoadingDataResult result)
    {
        Start(new SaveDataClass { _userSaveData = record, _userCharacterData = inventory is { Length: > 0 } ? "[]" : null, _userInventoryData = inventory });
        Assert.Equal(result, data.userData.initLoadUserDataResult);
        Ask();
        Assert.Equal(result == eLoadingDataResult.Done ? 1 : 0, Sent(JustCheckConnect));
        Assert.Equal(result == eLoadingDataResult.Done ? NONE : ERROR, data.savedDataResult);
    }

    /// <summary>Else whoever waits for the end of a save, with the screen locked, waits as long as the line is silent.</summary>
    [Fact]
    public void Between_two_saves_that_nobody_answers_there_is_a_pause()
    {
        Start(new SaveDataClass { _userSaveData = "{}" });
        data.SaveNow();
        int seconds = 0;
        for (int second = 0; second < 300; second++)
        {
            play.Step(1f);
            seconds += data.userData.IsFinishedSave() ? 1 : 0;
        }
        Assert.InRange(Sent(SaveUserData), 2, 4);
        Assert.InRange(seconds, 60, 150);
    }

    [Fact]
    public void Only_what_the_sent_envelope_held_is_done_with()
    {
        Start(new SaveDataClass { _userSaveData = """{"newStageClearCount":3}""" });
        Ask();
        Answer(JustCheckConnect, "OK");
        data.userData.userSaveData.newStageClearCount += 2;
        Assert.False(data.userData.IsFinishedSave());
        Answer(SaveUserData, "OK");
        Assert.True(data.userData.IsFinishedSave());
        Assert.Equal((2, OK), (data.userData.userSaveData.newStageClearCount, data.savedDataResult));

        Ask();
        Answer(JustCheckConnect, "", "offline");
        Answer(SaveUserData, "", "offline");
        Assert.Equal((2, ERROR, true), (data.userData.userSaveData.newStageClearCount, data.savedDataResult, data.userData.IsFinishedSave()));
    }

    /// <summary>Whoever forces a save and waits must not take the answer to an older state for theirs.</summary>
    [Fact]
    public void An_older_save_does_not_answer_for_a_newer_one()
    {
        Start(new SaveDataClass());
        Ask();
        Answer(JustCheckConnect, "OK");
        Ask();
        Answer(SaveUserData, "OK");
        Assert.Equal((NONE, false), (data.savedDataResult, data.userData.IsFinishedSave()));
        Answer(JustCheckConnect, "OK");
        Answer(SaveUserData, "OK");
        Assert.Equal((OK, true), (data.savedDataResult, data.userData.IsFinishedSave()));
    }

    /// <summary>A ticket comes back while the game is being left: its own save has to wait, and nobody must be told that the last one failed.</summary>
    [Fact]
    public void A_save_that_a_pause_puts_off_says_nothing_of_the_one_on_its_way()
    {
        Start(new SaveDataClass());
        Ask();
        GameManager.Instance.SetPause(ePauseReason.Quitting, pause: true);
        data.ForceSaveData(passCheckPause: false, needToShowResult: false, forceSaveToServer: false);
        Assert.Equal(NONE, data.savedDataResult);
        Answer(JustCheckConnect, "OK");
        Answer(SaveUserData, "OK");
        Assert.Equal(OK, data.savedDataResult);
    }

    [Fact]
    public void A_record_that_is_being_loaded_anew_is_not_sent_for_the_old_one()
    {
        Start(new SaveDataClass());
        Ask();
        data.Init();
        Answer(JustCheckConnect, "OK");
        Assert.Equal(0, Sent(SaveUserData));
    }

    [Fact]
    public void Saves_come_less_and_less_often_until_something_matters()
    {
        Start(new SaveDataClass());
        Assert.Equal([30, 35, 40], Gaps(3));
        Ask();
        End();
        Assert.Equal([30, 35], Gaps(2));
    }

    /// <summary>Seconds from one save to the next.</summary>
    List<int> Gaps(int count)
    {
        List<int> gaps = [];
        for (int saves = Sent(JustCheckConnect), steps = 1; gaps.Count < count; steps++)
        {
            data.BattleUpdate();
            if (Sent(JustCheckConnect) == saves)
                continue;
            gaps.Add((int)MathF.Round(steps * play.World.DeltaTime));
            (saves, steps) = (Sent(JustCheckConnect), 0);
            End();    // the next one waits for it
        }
        return gaps;
    }

    void End()
    {
        Answer(JustCheckConnect, "OK");
        Answer(SaveUserData, "OK");
    }
}
