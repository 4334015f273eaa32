namespace Vellicor.Game;

/// <summary>The back key closes what lies in front. When nothing is left to close, it asks whether to end the game.</summary>
public sealed partial class DeviceManager : iMessageBox
{
    /// <summary>The key is deaf for so long after it was used.</summary>
    const float BackDelay = 0.5f;

    readonly Queue<eMainManu> backMenuQueue = [];
    float deafTime;

    /// <summary>A screen was opened from this tab: the back key returns there.</summary>
    public void AddBackMenuQueue(eMainManu menu) => backMenuQueue.Enqueue(menu);

    public void ClearBackMenuQueue() => backMenuQueue.Clear();

    public void CloseActivePopup()
    {
        MessageBoxManager windows = MessageBoxManager.Instance;
        if (windows.IsShowMessageBox(eMessageBoxType.SyncToServer))
            return;
        HideHints();
        if (deafTime > 0f)
            return;
        deafTime = BackDelay;
        if (windows.IsActiveMessageBox())
            CloseWindow(windows);
        else if (UIManager.Instance.GetCurrentActivePopupType() != eActivePopupType.Popup)
            CloseScreen();
    }

    public void OnResult(eMessageBoxType messageBoxType, eMessageBoxResult result, SceneObject window)
    {
        if (messageBoxType == eMessageBoxType.SimpleConfirm && result == eMessageBoxResult.Confirm)
            GameManager.Instance.Quit();
    }

    static void CloseWindow(MessageBoxManager windows)
    {
        if (windows.IsShowMessageBox(eMessageBoxType.WorldMapDungeon))
            return;
        if (windows.GetCurrentMessageBoxObject()?.Get<ShowUserInfo>() is { } player && player.IsShowCharacterInfo())
        {
            player.CloseCharacterInfo();
            return;
        }
        SoundManager.PlayButtonClick();
        windows.CloseMessageBox();
    }

    void CloseScreen()
    {
        SoundManager.PlayButtonClick();
        if (!(GameManager.inited ? CloseGameScreen() : CloseTitleScreen()))
            MessageBoxManager.Instance.Show(this, eMessageBoxType.SimpleConfirm, Locale.Text("게임을 종료할까요?"));
    }

    /// <summary>Closes the first of these that is open, and tells whether one was.</summary>
    bool CloseGameScreen() =>
        Close(InventoryUI.Instance.IsShowDetailItemInfo(), InventoryUI.Instance.CloseDetailItemInfo)
        || Close(CharacterInventoryUI.Instance.IsShow(), CharacterInventoryUI.Instance.Hide)
        || Close(HeroUI.Instance.IsShowTeamManagementUI(), HeroUI.Instance.HideTeamManagementUI)
        || Close(WorldMap.Instance.IsShowStorage(), WorldMap.Instance.HideStorage)
        || Close(WorldMap.Instance.IsShowMine(), WorldMap.Instance.HideMine)
        || Close(WorldMapGuild.Instance.IsShow(), WorldMapGuild.Instance.Hide)
        || Close(backMenuQueue.Count > 0, () => MainMenu.Instance.ShowMenuByBackKey(backMenuQueue.Dequeue(), reload: true))
        || Close(UIManager.Instance.IsShowPvPInfo(), UIManager.Instance.ExitPvPInfo)
        || Close(UIManager.Instance.IsShowDungeonResult(), UIManager.Instance.ExitDungeonResult)
        || Close(SystemUtil.Instance.IsPowerSavingMode(), SystemUtil.Instance.DeactivePowerSavingMode)
        || Close(ChatManager.Instance.IsShow(), () => ChatManager.Instance.SetShow(show: false, -1));

    static bool CloseTitleScreen() => Close(StartManager.Instance.CheckBackToMainServer(), StartManager.Instance.ShowSelectMainServerList);

    static bool Close(bool isOpen, Action close)
    {
        if (isOpen)
            close();
        return isOpen;
    }
}
