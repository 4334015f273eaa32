using System.Numerics;

namespace Vellicor.Game;

/// <summary>
/// Power saving: a dark cover hides the game, and few frames are drawn. Battles, saves and timers go on. On battery, power saving starts automatically after
/// some time without a touch.
/// </summary>
public sealed class PowerSavingManager : SingletonComponent<PowerSavingManager>
{
    /// <summary>Seconds without a touch after which power saving starts, for each value of the option <see cref="eOptionType.HibernationDelay"/>.</summary>
    static readonly int[] delays = [30, 60, 180];

    /// <summary>Fixed steps and drawn frames per second while power saving is on.</summary>
    static readonly (float Steps, int MaxFrames) savingRate = (30f, 18);

    /// <summary>The dark cover over the whole screen, with the window in its middle.</summary>
    SceneObject cover = null!;    // assigned by Build
    Sprite darkness = null!;
    Slider brightnessSlider = null!;

    /// <summary>Whether <see cref="Init"/> has been called. Power saving doesn't start automatically before that.</summary>
    bool isStarted;

    /// <summary>Seconds since the last touch.</summary>
    float idleSeconds;

    /// <summary>How much of the time until power saving starts has elapsed, from 0 to 1.</summary>
    public float Progress => idleSeconds / GetPowerSavingDelay();

    static SceneObject Build()
    {
        var root = new SceneObject(nameof(PowerSavingManager), CanvasLayer.Get(eCanvasLayer.PowerSaving));
        PowerSavingManager powerSaving = root.AddComponent<PowerSavingManager>();
        var wholeCanvas = new Rect(0f, 0f, Canvas.Width, Canvas.Height);
        Panel cover = Kit.Panel(root, "cover", wholeCanvas);
        cover.BlocksTouches = true;
        cover.Object.AddComponent<Button>().Clicked = powerSaving.StopPowerSaving;
        Sprite darkness = Kit.Picture(cover.Object, wholeCanvas, Kit.Atlas, "white");
        powerSaving.cover = cover.Object;
        powerSaving.darkness = darkness;
        powerSaving.BuildWindow(cover.Object);
        cover.Object.SetActive(false);
        return root;
    }

    /// <summary>Builds the window in the middle of the dark cover, with a slider for the brightness and a button that ends power saving.</summary>
    void BuildWindow(SceneObject cover)
    {
        const float rowWidth = 480f;
        const float rowLeft = (Canvas.Width - rowWidth) / 2f;
        const float windowTop = 424f;
        const float windowHeight = 456f;
        const float padding = 40f;
        static Rect GetRow(float top, float height) => new(rowLeft, top, rowWidth, height);

        Kit.NineSlice(cover, new Rect(rowLeft - padding, windowTop, rowWidth + 2f * padding, windowHeight), "window");
        Kit.TranslatedLabel(cover, GetRow(460f, height: 48f), "최대 절전 모드 실행 중", Theme.WindowTitle, TextAlign.Centre);
        Kit.TranslatedLabel(cover, GetRow(520f, height: 64f), "화면을 터치하면 최대 절전 모드가 중지됩니다.", Theme.Body, TextAlign.Centre, TextFit.Wrap);
        Kit.TranslatedLabel(cover, GetRow(640f, height: 32f), "화면 밝기", Theme.ValueName, TextAlign.Centre);
        brightnessSlider = Kit.Slider(cover, GetRow(676f, height: 56f), OnBrightnessChanged);
        Kit.Button(cover, GetRow(772f, height: 72f), "최대 절전 모드 중지", StopPowerSaving);
    }

    public void Init()
    {
        idleSeconds = 0f;
        isStarted = true;
    }

    public bool IsPowerSavingMode() => cover.ActiveSelf;

    public void StartPowerSaving()
    {
        if (IsPowerSavingMode() || SystemPopupManager.IsShown())
            return;
        idleSeconds = 0f;
        cover.SetActive(true);
        brightnessSlider.Value = GameOption.GetOptionSliderValue(eOptionType.HibernationScreenBright);
        UpdateDarkness();
        DeviceManager.Instance.SetRate(savingRate);
        DeviceManager.Instance.ShowOrHideFrameCounter();
    }

    public void StopPowerSaving()
    {
        if (!IsPowerSavingMode())
            return;
        idleSeconds = 0f;
        cover.SetActive(false);
        DeviceManager.Instance.ApplyOptions();
    }

    [BackKey(eBackKeyOrder.PowerSaving)]
    static bool EndByBackKey() => BackKeyAttribute.CloseIfOpen(Instance.IsPowerSavingMode(), Instance.StopPowerSaving);

    protected override void OnFixedStep()
    {
        if (!isStarted || !GameManager.HasGameBegun || SystemPopupManager.IsShown() || Raid.Instance.IsRaidRunning())
            return;
        if (WindowManager.Instance.IsAnyWindowOpen())
            StopPowerSaving();
        else if (!IsPowerSavingMode() && GameOption.GetOptionValue(eOptionType.HibernationEnable).ToBool())
            CountIdleTime();
    }

    /// <summary>Starts power saving once nobody has used the game for long enough. On mains power the time doesn't count.</summary>
    void CountIdleTime()
    {
        bool isUsed = World.Pointer.IsDown || World.Pointer.Movement != Vector2.Zero || UIManager.Instance.IsPlayerActive;
        if (isUsed || !World.GetService<IMachine>().IsOnBattery)
            idleSeconds = 0f;
        else if (idleSeconds >= GetPowerSavingDelay())
            StartPowerSaving();
        else
            idleSeconds += World.DeltaTime;
    }

    /// <summary>Seconds without a touch after which power saving starts.</summary>
    static int GetPowerSavingDelay()
    {
        int choice = GameOption.GetOptionValue(eOptionType.HibernationDelay);
        bool isValid = choice >= 0 && choice < delays.Length;
        return isValid ? delays[choice] : delays[^1];
    }

    void OnBrightnessChanged(float value)
    {
        GameOption.SetOptionValue(eOptionType.HibernationScreenBright, value);
        UpdateDarkness();
    }

    /// <summary>Sets how dark the screen is while power saving is on. The player chooses this with the brightness slider.</summary>
    void UpdateDarkness() => darkness.Color = Color.Black.WithOpacity(1f - brightnessSlider.Value);
}
