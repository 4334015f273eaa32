namespace Vellicor.Game;

/// <summary>Applies the options that concern the machine.</summary>
public sealed partial class DeviceManager : SingletonMono_Destroyable<DeviceManager>
{
    /// <summary>
    /// Steps and pictures a second for each choice of the option; 0 pictures is the screen's own rate. Fewer steps would save nothing, and
    /// at triple speed heroes lose battles by them.
    /// </summary>
    static readonly (float Steps, int Pictures)[] rates = [(30f, 30), (30f, 0), (60f, 0)];

    FPSDisplay fps = null!;    // bound by Build

    static SceneObject Build()
    {
        var root = new SceneObject(nameof(DeviceManager), CanvasLayer.Get(eCanvasLayer.PowerSaving));
        DeviceManager manager = root.AddComponent<DeviceManager>();
        manager.fps = FPSDisplay.Build(root);
        new SceneObject("touch", CanvasLayer.Get(eCanvasLayer.Battlefield)) { DrawOrder = -1 }.AddComponent<FieldTouch>();
        return root;
    }

    public void InitOption()
    {
        SetFrameRate();
        SetShowFPS();
    }

    public void SetFrameRate()
    {
        int choice = GameOption.GetOptionValue(eOptionType.GameFPS);
        SetRate(rates[(uint)choice < (uint)rates.Length ? choice : 0]);
    }

    /// <summary>The screen on which heroes are dressed has no room for the counter.</summary>
    public void SetShowFPS() => fps.SetShow(GameOption.GetOptionValue(eOptionType.ShowFPS).ToBool() && !SystemUtil.Instance.IsPowerSavingMode()
        && !(GameManager.inited && CharacterInventoryUI.Instance.IsShow()));

    internal void SetRate((float Steps, int Pictures) rate)
    {
        World.FixedStepTime = 1f / rate.Steps;
        World.GetService<IWindow>().MaxFrameRate = rate.Pictures;
        fps.ResetFPS();
    }
}
