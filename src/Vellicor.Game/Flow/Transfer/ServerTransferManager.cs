namespace Vellicor.Game;

/// <summary>The button on the main screen that shows when the old main server closes, and opens the window to move the account.</summary>
public sealed class ServerTransferManager : SingletonComponent<ServerTransferManager>, iWindowListener
{
    const float Size = 56f;

    Label label = null!;    // assigned by Build

    /// <summary>Whether the player was told that the old main server is closed.</summary>
    bool wasPlayerTold;

    static SceneObject Build()
    {
        const float labelTop = Size - 19f, labelHeight = 17f, labelMargin = 2f;
        var buttonBox = new Rect(656f, 392f, Size, Size);
        KitButton button = Kit.SquareButton(CanvasLayer.Get(eCanvasLayer.Main), buttonBox, "castle", onClicked: null);
        ServerTransferManager manager = button.Object.AddComponent<ServerTransferManager>();
        button.Clicked = manager.OnClick_ServerTransfer;
        var labelBox = new Rect(labelMargin, labelTop, Size - 2f * labelMargin, labelHeight);
        manager.label = Kit.Label(button.Face, labelBox, "", Theme.Small, TextAlign.Centre);
        return button.Object;
    }

    [StartUp(StartStep.Game, StartOrder.ServerTransfer)]
    static void StartUp()
    {
        if (Util.IsClosedMainServer(DataManager.GetMainServer()))
            Instance.ShowRemainTime();
    }

    /// <summary>Seconds until the old main servers close. The result is 0 if they won't close, and negative if they are already closed.</summary>
    public long GetRemainSec() => Util.GetDiffSec(StartManager.Instance.oldServerCloseDate, Util.Now());

    public string GetRemainTime() => Util.GetDurationWithoutTrailingSeconds(GetRemainSec());

    public void OnClick_ServerTransfer()
    {
        SoundManager.PlayButtonClick();
        WindowManager.Instance.Show(this, eWindowType.ServerTransfer);
    }

    protected override void OnFrame()
    {
        const int framesBetweenUpdates = 60;
        if (wasPlayerTold || !World.EveryFrames(framesBetweenUpdates))
            return;
        ShowRemainTime();
        bool isServerClosed = GetRemainSec() < 0;
        if (!isServerClosed)
            return;
        wasPlayerTold = true;
        PowerSavingManager.Instance.StopPowerSaving();
        SystemPopupManager.Instance.ShowPopup(new SystemNotice(eSystemPopupType.NeedToReLogin));
    }

    void ShowRemainTime() => label.Text = Util.GetDurationInLargestUnit(GetRemainSec());
}
