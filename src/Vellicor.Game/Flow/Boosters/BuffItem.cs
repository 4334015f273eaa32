namespace Vellicor.Game;

/// <summary>A booster of the main screen. It is seen while it has time left; the player may switch it off meanwhile.</summary>
public sealed class BuffItem : Component, iMessageBox
{
    const float Size = 56f, IconSize = 38f, UsualSpeed = 1.5f, DoubleSpeed = 2.5f, TripleSpeed = 4f;

    KitButton frame = null!;    // bound by Build
    Label remainTime = null!;
    eBuffMenuType buffMenuType;
    bool enableBuff, is3xSpeed;

    public eBuffMenuType Type => buffMenuType;
    public bool IsEnable() => enableBuff;
    public bool Is3xSpeed() => is3xSpeed;

    internal static BuffItem Build(SceneObject bar, eBuffMenuType type)
    {
        KitButton frame = Kit.SquareButton(bar, new Rect(0f, 0f, Size, Size), "", clicked: null);
        BuffItem item = frame.Object.AddComponent<BuffItem>();
        (item.frame, item.buffMenuType) = (frame, type);
        frame.Clicked = item.OnClick_Item;
        frame.Icon!.Object.LocalPosition = new((Size - IconSize) / 2f, 3f, 0f);
        item.remainTime = Kit.Label(frame.Content, new Rect(2f, Size - 19f, Size - 4f, 17f), "", Theme.Small, TextAlign.Centre);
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
    /// A game starts with all boosters that have time left. Only those that spend or take apart what the player keeps stay off once he has
    /// switched them off.
    /// </summary>
    public void Begin()
    {
        bool isRunning = HasTimeLeft();
        Object.SetActive(isRunning);
        SetEnable(isRunning && !(OffKey is { } key && World.Settings.GetInt(key) != 0), showMessage: false);
        if (isRunning)
            UpdateTimeInfo();
    }

    /// <summary>Shows the icon and switches the booster on, or ends both.</summary>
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
            Toast.Show(enable ? Booster.On : Booster.Off);
        if (OffKey is { } key && (enable || showMessage))
            World.Settings.SetInt(key, enable ? 0 : 1);
    }

    /// <summary>Turns the speed booster into the triple or the double kind; the game's speed follows at once.</summary>
    public void Set3XSpeed(bool is3xSpeed)
    {
        this.is3xSpeed = is3xSpeed;
        SetEnable(enableBuff, showMessage: false);
    }

    /// <summary>Shows what is left. Triple speed turns into double speed while that has time; whatever has none ends.</summary>
    public void UpdateTimeInfo()
    {
        if (is3xSpeed && !HasTimeLeft())
            Set3XSpeed(false);
        if (HasTimeLeft())
        {
            remainTime.Text = Booster.GetRemainTime(Save, true);
            ApplyGameSpeed();    // the artifact for it comes, grows and goes while the booster runs
        }
        else
        {
            SetActive(false);
            BuffManager.Instance.Reposition();
        }
    }

    void ApplyGameSpeed()
    {
        if (buffMenuType == eBuffMenuType.Speed)
            GameManager.Instance.SetGameSpeed(enableBuff ? FastSpeed() : UsualSpeed);
    }

    float FastSpeed()
    {
        float speed = is3xSpeed ? TripleSpeed : DoubleSpeed;
        return speed + speed * DataManager.Instance.userData.userArtifactData.GetAbilityValue(eArtifactAbilityType.GameSpeedUpDurationIncrease);
    }

    void ShowIcon()
    {
        frame.Kind = enableBuff ? "button HUD on" : "button HUD";
        frame.Icon!.SetPicture(buffMenuType == eBuffMenuType.Speed ? Util.GetAtlas(eAtlasType.UIIcon) : Kit.Icons, Booster.Icon);
    }

    string? OffKey => buffMenuType switch
    {
        eBuffMenuType.AutoLevelUp => Util.GetOwnKey("LevelUpOff"),
        eBuffMenuType.AutoExtract => Util.GetOwnKey("DismantlingOff"),
        _ => null,
    };

    Booster Booster => Booster.Get(buffMenuType, is3xSpeed);

    static UserSaveData Save => DataManager.Instance.userData.userSaveData;
}
