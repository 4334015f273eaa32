using System.Collections;

namespace Vellicor.Game;

/// <summary>The window in which the player moves his account from an old main server to the new one.</summary>
public sealed class ServerTransfer : Component, iShow, iWindowListener, iWWWResult, iProgress
{
    /// <summary>The windows that this one opens: the question whether the player is sure, and the message that the account has moved.</summary>
    const eWindowType QuestionBeforeTransfer = eWindowType.SimpleConfirm, MessageAfterTransfer = eWindowType.SimpleOK;

    MessageText message = null!;    // assigned by Build
    KitButton transferButton = null!;

    [Window(eWindowType.ServerTransfer)]
    public static SceneObject Build() => Kit.Window<ServerTransfer>("서버 이전", (window, body) =>
    {
        window.message = body.Message(220f);
        window.transferButton = body.MainButton("", window.OnClick_ServerTransfer);
    });

    /// <summary>Whether the server is moving the account. The player can't cancel this.</summary>
    public bool IsBusy { get; private set; }

    /// <summary>The main server to which the account can move.</summary>
    static int TargetServer => Util.GetSuccessorServer(DataManager.GetMainServer());

    public void Show()
    {
        string currentServer = Util.GetMainServerName(DataManager.GetMainServer());
        string newServer = Util.GetMainServerName(TargetServer);
        string remainingTime = Phrase.NameAndValue(Locale.Text("자동 서버 이전 남은 시간"), ServerTransferManager.Instance.GetRemainTime());
        string[] lines =
        [
            $"* {remainingTime}",
            Locale.Text("서버를 이전할까요?"),
            $"({currentServer} → {newServer})",
            "",
            $"* {Locale.Text("서버 이전 시")}",
            $"- {Locale.Text("길드 자동 탈퇴")}",
            $"- {Locale.Text("현재 서버 계정 복구 불가")}",
        ];
        message.Text = string.Join("\r\n", lines);
        transferButton.Caption!.Text = Locale.Text("{0} 서버로 이전", newServer);
        transferButton.IsEnabled = Util.IsClosedMainServer(DataManager.GetMainServer());
    }

    public void OnClick_ServerTransfer()
    {
        SoundManager.PlayButtonClick();
        transferButton.IsEnabled = false;
        WindowManager.Instance.Show(this, QuestionBeforeTransfer, Locale.Text("정말로 서버 이전을 할까요?"));
    }

    public void OnResult(eWindowType windowType, eWindowResult result, SceneObject window)
    {
        if (windowType == MessageAfterTransfer)
            Quitting.Instance.EndProgram();
        else if (result == eWindowResult.Confirm)
            StartRoutine(coTransfer());
        else
            transferButton.IsEnabled = true;
    }

    public void OnNoAnswer(eWindowType windowType) => OnResult(windowType, eWindowResult.Close, Object);

    public void OnResult(eServerAPIType apiType, eServerResult result, object data)
    {
        if (result != eServerResult.OK)
        {
            SavingPause.EndAfterFailure();
            Fail();
            return;
        }
        LoadingManager.Instance.SetShowIndicator(show: false, this);
        StartManager.Instance.RememberMove(TargetServer, DataManager.Instance.userData.GetNickName());
        WindowManager.Instance.Show(this, MessageAfterTransfer, Locale.Text("이전이 완료되었습니다.\r\n다시 접속해주세요."));
    }

    /// <summary>Saves the game and then requests the move, since the server moves the latest save.</summary>
    IEnumerator coTransfer()
    {
        IsBusy = true;
        LoadingManager.Instance.SetShowIndicator(show: true, this);
        DataManager data = DataManager.Instance;
        data.SaveNow();    // sets lastSaveResult to NONE until the server has answered
        yield return Wait.Until(IsSaveAnswered);
        if (data.lastSaveResult != eServerResult.OK)
        {
            Fail();
            yield break;
        }

        SavingPause.BeginUntilRestart();
        WWWManager.Instance.CallServerAPI(this, eServerAPIType.ServerTransfer);
    }

    static bool IsSaveAnswered() => DataManager.Instance.lastSaveResult != eServerResult.NONE;

    void Fail()
    {
        IsBusy = false;
        LoadingManager.Instance.SetShowIndicator(show: false, this);
        Toast.Show(eToastMessage.OccurError);
        transferButton.IsEnabled = true;
    }
}
