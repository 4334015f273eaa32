namespace Vellicor.Game;

/// <summary>Applies the options for frame rate and frame counter.</summary>
public sealed partial class DeviceManager : SingletonComponent<DeviceManager>
{
    /// <summary>
    /// The fixed steps and the highest number of drawn frames per second, for each value of the option GameFPS. 0 frames means as many as the screen can show.
    /// With fewer than 30 steps, the heroes would lose more battles at triple speed.
    /// </summary>
    static readonly (float Steps, int MaxFrames)[] rates = [(30f, 30), (30f, 0), (60f, 0)];

    FPSDisplay frameCounter = null!;    // assigned by Build

    static SceneObject Build()
    {
        var root = new SceneObject(nameof(DeviceManager), CanvasLayer.Get(eCanvasLayer.PowerSaving));
        DeviceManager manager = root.AddComponent<DeviceManager>();
        manager.frameCounter = FPSDisplay.Build(root);
        new SceneObject("touch", CanvasLayer.Get(eCanvasLayer.Battlefield)) { DrawOrder = -1 }.AddComponent<FieldTouch>();
        return root;
    }

    public void ApplyOptions()
    {
        ApplyFrameRateOption();
        ShowOrHideFrameCounter();
    }

    public void ApplyFrameRateOption()
    {
        int choice = GameOption.GetOptionValue(eOptionType.GameFPS);
        bool isValid = choice >= 0 && choice < rates.Length;
        SetRate(isValid ? rates[choice] : rates[0]);
    }

    /// <summary>Shows the frame counter if the player has chosen so and the screen has room for it.</summary>
    public void ShowOrHideFrameCounter()
    {
        bool isWanted = GameOption.GetOptionValue(eOptionType.ShowFPS).ToBool();
        bool isEquipmentShown = GameManager.HasGameBegun && HeroEquipmentUI.Instance.IsShown();
        frameCounter.ShowOrHide(isWanted && !PowerSavingManager.Instance.IsPowerSavingMode() && !isEquipmentShown);
    }

    internal void SetRate((float Steps, int MaxFrames) rate)
    {
        World.FixedStepTime = 1f / rate.Steps;
        World.GetService<IWindow>().MaxFrameRate = rate.MaxFrames;
        frameCounter.ResetAverage();
    }
}
