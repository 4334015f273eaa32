using System.Numerics;

namespace Vellicor.Game;

/// <summary>
/// The icon of a booster on the main screen. It is visible while the booster has time left, and the player can switch the booster off and on.
/// </summary>
public sealed class BoosterIcon : Component, iWindowListener
{
    const float Size = 56f, IconSize = 38f;

    /// <summary>How much faster battles are than real time: without a booster, and with the boosters for double and triple speed.</summary>
    const float UsualSpeed = 1.5f, DoubleSpeed = 2.5f, TripleSpeed = 4f;

    KitButton iconButton = null!;    // assigned by Build
    Label timeLabel = null!;
    eBuffMenuType buffMenuType;
    bool isEnabled, is3xSpeed;

    public bool IsEnabled() => isEnabled;
    public bool Is3xSpeed() => is3xSpeed;

    internal static BoosterIcon Build(SceneObject bar, eBuffMenuType type)
    {
        const float iconTop = 3f, timeTop = Size - 19f, timeHeight = 17f, timeOverhang = 1f;
        KitButton iconButton = Kit.SquareButton(bar, new Rect(0f, 0f, Size, Size), "", onClicked: null);
        BoosterIcon icon = iconButton.Object.AddComponent<BoosterIcon>();
        icon.iconButton = iconButton;
        icon.buffMenuType = type;
        iconButton.Clicked = icon.OnClick_Icon;
        iconButton.Icon!.Object.LocalPosition = new Vector3((Size - IconSize) / 2f, iconTop, 0f);
        var timeBox = new Rect(-timeOverhang, timeTop, Size + 2f * timeOverhang, timeHeight);
        icon.timeLabel = Kit.Label(iconButton.Face, timeBox, "", Theme.Small, TextAlign.Centre);
        icon.ShowIcon();
        icon.Object.SetActive(false);
        return icon;
    }

    public string GetBuffName() => Locale.Text(Booster.Name);

    public string GetRemainTime()
    {
        const bool isShort = false;
        return Booster.GetTimeText(PlayerRecord, isShort);
    }

    public bool HasTimeLeft() => Booster.HasTimeLeft(PlayerRecord);

    public void OnClick_Icon()
    {
        if (HeroEquipmentUI.Instance.IsShown())
            return;
        SoundManager.PlayButtonClick();
        WindowManager.Instance.Show(this, eWindowType.BuffItemControl, this);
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
        SetEnabled(isRunning && !isSwitchedOff, byPlayer: false);
        if (isRunning)
            UpdateRemainingTime();
    }

    /// <summary>Shows the icon and switches the booster on, or hides it and switches the booster off.</summary>
    public void SetActive(bool active)
    {
        Object.SetActive(active);
        SetEnabled(active, byPlayer: false);
    }

    /// <summary>Switches the booster on or off.</summary>
    /// <param name="byPlayer">Whether the player does this. Then a message confirms it.</param>
    public void SetEnabled(bool isOn, bool byPlayer)
    {
        isEnabled = isOn;
        ShowIcon();
        ApplyGameSpeed();
        if (byPlayer)
            Toast.Show(isOn ? Booster.SwitchedOnMessage : Booster.SwitchedOffMessage);

        // If the game itself switches the booster off, for example because its time is over, the setting stays as it is. So the booster runs again when the
        // player buys new time.
        bool mustRemember = isOn || byPlayer;
        bool isOff = !isOn;
        if (OffKey is not null && mustRemember)
            World.Settings.SetInt(OffKey, isOff ? 1 : 0);
    }

    /// <summary>Changes the speed booster to triple or double speed.</summary>
    public void Set3XSpeed(bool is3xSpeed)
    {
        this.is3xSpeed = is3xSpeed;
        SetEnabled(isEnabled, byPlayer: false);
    }

    /// <summary>
    /// Shows the remaining time, and switches the booster off when its time has ended. At the end of triple speed, double speed follows if the player has time
    /// left for it.
    /// </summary>
    public void UpdateRemainingTime()
    {
        bool hasTripleSpeedEnded = is3xSpeed && !HasTimeLeft();
        if (hasTripleSpeedEnded)
            ChangeToDoubleSpeed();

        bool hasBoosterEnded = !HasTimeLeft();
        if (hasBoosterEnded)
        {
            SetActive(false);
            BuffManager.Instance.Reposition();
            return;
        }
        const bool isShort = true;
        timeLabel.Text = Booster.GetTimeText(PlayerRecord, isShort);
        ApplyGameSpeed();    // an artifact that raises the speed may have changed
    }

    void ChangeToDoubleSpeed() => Set3XSpeed(is3xSpeed: false);

    void ApplyGameSpeed()
    {
        if (buffMenuType == eBuffMenuType.Speed)
            GameManager.Instance.SetGameSpeed(isEnabled ? GetBoostedSpeed() : UsualSpeed);
    }

    float GetBoostedSpeed()
    {
        float speed = is3xSpeed ? TripleSpeed : DoubleSpeed;
        return speed + speed * DataManager.Instance.userData.userArtifactData.GetAbilityValue(eArtifactAbilityType.GameSpeedUpDurationIncrease);
    }

    void ShowIcon()
    {
        iconButton.BackgroundName = isEnabled ? "button HUD on" : "button HUD";
        iconButton.Icon!.SetPicture(buffMenuType == eBuffMenuType.Speed ? Util.GetAtlas(eAtlasType.UIIcon) : Kit.Icons, Booster.Icon);
    }

    /// <summary>
    /// The key of the setting that stores whether the player has switched the booster off. Null for boosters that are always on at the start of the game.
    /// </summary>
    string? OffKey => buffMenuType switch
    {
        eBuffMenuType.AutoLevelUp => Util.GetOwnKey("LevelUpOff"),
        eBuffMenuType.AutoExtract => Util.GetOwnKey("DismantlingOff"),
        _ => null,
    };

    Booster Booster => Booster.Get(buffMenuType, is3xSpeed);

    static UserSaveData PlayerRecord => DataManager.Instance.userData.userSaveData;
}
