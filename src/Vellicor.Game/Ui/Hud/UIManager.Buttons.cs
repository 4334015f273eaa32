using Kind = Vellicor.Game.eWindowType;

namespace Vellicor.Game;

/// <summary>The click handlers of the buttons around the battle.</summary>
public sealed partial class UIManager
{
    /// <summary>Seconds after which the player can save the game again.</summary>
    const float SaveCooldown = 30f;

    float secondsSinceSave;

    public void OnClick_Setting() => Open(Kind.Setting);
    public void OnClick_Mail() => Open(Kind.MailBox, needsNetwork: true);
    public void OnClick_Achievement() => Open(Kind.Achievement);
    public void OnClick_GuildRanking() => Open(Kind.GuildRanking, needsNetwork: true);
    public void OnClick_ShowRanking() => Open(Kind.Ranking, needsNetwork: true);
    public void OnClick_ShowAllHero() => Open(Kind.HeroCatalogue);
    public void OnClick_ShowAllEquipment() => Open(Kind.AllEquipment);
    public void OnClick_ServerTransfer() => Open(Kind.ServerTransfer);

    public void OnClick_UserInfo() => HandleClick(() => WindowManager.Instance.Show(this, Kind.PlayerProfile, DataManager.GetUserNo()));

    public void OnClick_Guide()
    {
        if (GameManager.HasGameBegun)
            HandleClick(() => WindowManager.Instance.Show(this, Kind.TipDetailInfo, 0, eTipType.Normal));
    }

    public void OnClick_Community() => HandleClick(needsNetwork: true, action: () => ChatManager.Instance.ShowOrHide(show: true, -1));

    public void OnClick_Save()
    {
        bool isCoolingDown = secondsSinceSave < SaveCooldown;
        if (isCoolingDown)
            return;
        HandleClick(needsNetwork: true, action: () =>
        {
            DataManager.Instance.StartSave(evenDuringPause: true, showsResult: true, forceSaveToServer: true);
            RestartSaveCooldown();
        });
    }

    /// <summary>Starts the power saving mode. Unlike the other buttons, this one also works while the equipment screen is open.</summary>
    public void OnClick_PowerSaving()
    {
        SoundManager.PlayButtonClick();
        PowerSavingManager.Instance.StartPowerSaving();
    }

    void Open(eWindowType window, bool needsNetwork = false) =>
        HandleClick(needsNetwork: needsNetwork, action: () => WindowManager.Instance.Show(this, window));

    /// <summary>
    /// Plays the click sound and calls the action of a button. Does nothing while the equipment screen is open, because the buttons are visible
    /// then but must not work.
    /// </summary>
    /// <param name="needsNetwork">Whether the action needs the server. Without a connection a message is shown instead.</param>
    static void HandleClick(Action action, bool needsNetwork = false)
    {
        bool areButtonsDisabled = HeroEquipmentUI.Instance.IsShown();
        if (areButtonsDisabled)
            return;
        SoundManager.PlayButtonClick();
        if (needsNetwork && !ServerAddress.IsReachable(DataManager.URL))
            Toast.Show(eToastMessage.NeedToConnect);
        else
            action();
    }

    void RestartSaveCooldown()
    {
        secondsSinceSave = 0f;
        ShowSaveCooldown();
    }

    void UpdateSaveCooldown()
    {
        bool isCoolingDown = secondsSinceSave < SaveCooldown;
        if (!isCoolingDown)
            return;
        secondsSinceSave += World.DeltaTime;
        ShowSaveCooldown();
    }
}
