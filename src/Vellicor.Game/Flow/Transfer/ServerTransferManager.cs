namespace Vellicor.Game;

/// <summary>The button on the main screen that shows when the old main server closes, and opens the window to move the account.</summary>
public sealed class ServerTransferManager : SingletonMono_Destroyable<ServerTransferManager>, iMessageBox
{
    const float Size = 56f;

    Label label = null!;    // bound by Build

    /// <summary>Whether the player was told that the server is closed.</summary>
    bool showNeedToReLogin;

    static SceneObject Build()
    {
        KitButton button = Kit.SquareButton(CanvasLayer.Get(eCanvasLayer.Main), new Rect(656f, 392f, Size, Size), "castle", clicked: null);
        ServerTransferManager manager = button.Object.AddComponent<ServerTransferManager>();
        button.Clicked = manager.OnClick_ServerTransfer;
        manager.label = Kit.Label(button.Content, new Rect(2f, Size - 19f, Size - 4f, 17f), "", Theme.Small, TextAlign.Centre);
        return button.Object;
    }

    [StartUp(StartStep.Game, StartOrder.ServerTransfer)]
    static void StartUp()
    {
        if (Util.IsNeedToMoveServer(DataManager.GetMainServer()))
            Instance.ShowRemainTime();
    }

    /// <summary>Seconds until the old main servers close. 0 when they don't close, negative when they are closed.</summary>
    public long GetRemainSec() => Util.GetDiffSec(StartManager.Instance.oldServerCloseDate, Util.Now());

    public string GetRemainTime() => Util.GetRemainTimeInfoTextType3(GetRemainSec());

    public void OnClick_ServerTransfer()
    {
        SoundManager.PlayButtonClick();
        MessageBoxManager.Instance.Show(this, eMessageBoxType.ServerTransfer);
    }

    protected override void OnFrame()
    {
        if (showNeedToReLogin || !World.EveryFrames(60))
            return;
        ShowRemainTime();
        if (GetRemainSec() >= 0)
            return;
        showNeedToReLogin = true;
        SystemUtil.Instance.DeactivePowerSavingMode();
        SystemPopupManager.Instance.Show(eSystemPopupType.NeedToReLogin, "", "", "", "", "");
    }

    void ShowRemainTime() => label.Text = Util.GetRemainTimeInfoShortText(GetRemainSec());
}
