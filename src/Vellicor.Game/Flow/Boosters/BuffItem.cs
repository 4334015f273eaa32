namespace Vellicor.Game;

/// <summary>
/// The icon of a booster on the main screen. It is visible while the booster has time left, and the player can switch the booster off and on.
/// </summary>
public sealed class BuffItem : Component, iMessageBox
{
    const float Size = 56f, IconSize = 38f;

    /// <summary>How much faster battles are than real time: without a booster, and with the boosters for double and triple speed.</summary>
    const float UsualSpeed = 1.5f, DoubleSpeed = 2.5f, TripleSpeed = 4f;

    KitButton iconButton = null!;    // assigned by Build
    Label remainTime = null!;
    eBuffMenuType buffMenuType;
    bool enableBuff, is3xSpeed;

    public eBuffMenuType Type => buffMenuType;
    public bool IsEnable() => enableBuff;
    public bool Is3xSpeed() => is3xSpeed;

    internal static BuffItem Build(SceneObject bar, eBuffMenuType type)
    {
        const float iconTop = 3f, timeTop = Size - 19f, timeHeight = 17f, timeMargin = 2f;
        KitButton frame = Kit.SquareButton(bar, new Rect(0f, 0f, Size, Size), "", clicked: null);
        BuffItem item = frame.Object.AddComponent<BuffItem>();
        item.iconButton = frame;
        item.buffMenuType = type;
        frame.Clicked = item.OnClick_Item;
        frame.Icon!.Object.LocalPosition = new((Size - IconSize) / 2f, iconTop, 0f);
        var timeBox = new Rect(timeMargin, timeTop, Size - 2f * timeMargin, timeHeight);
        item.remainTime = Kit.Label(frame.Face, timeBox, "", Theme.Small, TextAlign.Centre);
        item.ShowIcon();
        item.Object.SetActive(false);
        return item;
    }

    public string GetBuffName() => Locale.Text(Booster.Name);

    public string GetRemainTime() => Booster.GetRemainTime(Save, false);

    public bool HasTimeLeft() => Booster.IsRemain(Save);

    public void OnClick_Item()
    {
        if (CharacterInventoryUI.Instance.IsShow())
            return;
        SoundManager.PlayButtonClick();
        MessageBoxManager.Instance.Show(this, eMessageBoxType.BuffItemControl, this);
    }

    /// <summary>
    /// Switches the booster on at the start of the game if it has time left. Boosters that spend silver or dismantle items stay off if the player has
    /// switched them off before.
    /// </summary>
    public void Init()
    {
        bool isRunning = HasTimeLeft();
        Object.SetActive(isRunning);
        bool isSwitchedOff = OffKey is not null && World.Settings.GetInt(OffKey) != 0;
        SetEnable(isRunning && !isSwitchedOff, showMessage: false);
        if (isRunning)
            UpdateTimeInfo();
    }

    /// <summary>Shows the icon and switches the booster on, or hides it and switches the booster off.</summary>
    public void SetActive(bool active)
    {
        Object.SetActive(active);
        SetEnable(active, showMessage: false);
    }

    public void SetEnable(bool enable, bool showMessage)
    {
        enableBuff = enable;
        ShowIcon();
        ApplyGameSpeed();
        if (showMessage)
            Toast.Show(enable ? Booster.SwitchedOnMessage : Booster.SwitchedOffMessage);

        // If a booster is switched off without a message, its time has ended. This isn't stored, because the player may buy new time.
        bool isSwitchedOffByPlayer = !enable && showMessage;
        bool mustStoreState = enable || isSwitchedOffByPlayer;
        if (OffKey is not null && mustStoreState)
            World.Settings.SetInt(OffKey, enable ? 0 : 1);
    }

    /// <summary>Changes the speed booster to triple or double speed.</summary>
    public void Set3XSpeed(bool is3xSpeed)
    {
        this.is3xSpeed = is3xSpeed;
        SetEnable(enableBuff, showMessage: false);
    }

    /// <summary>
    /// Shows the remaining time, and switches the booster off when its time has ended. At the end of triple speed, double speed follows if the player has time
    /// left for it.
    /// </summary>
    public void UpdateTimeInfo()
    {
        bool hasTripleSpeedEnded = is3xSpeed && !HasTimeLeft();
        if (hasTripleSpeedEnded)
            Set3XSpeed(is3xSpeed: false);

        if (!HasTimeLeft())
        {
            SetActive(false);
            BuffManager.Instance.Reposition();
            return;
        }
        const bool isShort = true;
        remainTime.Text = Booster.GetRemainTime(Save, isShort);
        ApplyGameSpeed();    // an artifact that raises the speed may have changed
    }

    void ApplyGameSpeed()
    {
        if (buffMenuType == eBuffMenuType.Speed)
            GameManager.Instance.SetGameSpeed(enableBuff ? GetBoostedSpeed() : UsualSpeed);
    }

    float GetBoostedSpeed()
    {
        float speed = is3xSpeed ? TripleSpeed : DoubleSpeed;
        return speed + speed * DataManager.Instance.userData.userArtifactData.GetAbilityValue(eArtifactAbilityType.GameSpeedUpDurationIncrease);
    }

    void ShowIcon()
    {
        iconButton.BackgroundName = enableBuff ? "button HUD on" : "button HUD";
        iconButton.Icon!.SetPicture(buffMenuType == eBuffMenuType.Speed ? Util.GetAtlas(eAtlasType.UIIcon) : Kit.Icons, Booster.Icon);
    }

    /// <summary>The key of the setting that stores whether the player has switched the booster off. Null for boosters that are always on at the start of the game.</summary>
    string? OffKey => buffMenuType switch
    {
        eBuffMenuType.AutoLevelUp => Util.GetOwnKey("LevelUpOff"),
        eBuffMenuType.AutoExtract => Util.GetOwnKey("DismantlingOff"),
        _ => null,
    };

    Booster Booster => Booster.Get(buffMenuType, is3xSpeed);

    static UserSaveData Save => DataManager.Instance.userData.userSaveData;
}
