/*
 * Connects the core services to the start sequence. StartUp.Run finds these methods by their
 * attribute and sorts those of a step by StartOrder, so their position in this class doesn't
 * matter. Each must stay static, without parameters or result, to fit the Action delegate.
 */
namespace Vellicor.Game;

/// <summary>Prepares the classes in the folder <c>Core</c> when the game starts: options, texts, sounds and the device.</summary>
static class StartUpOfCore
{
    [StartUp(StartStep.Scene, StartOrder.Options)]    static void Options() => GameOption.Init();
    [StartUp(StartStep.Scene, StartOrder.Texts)]      static void Texts() => Locale.Instance.Init();
    [StartUp(StartStep.Scene, StartOrder.Sounds)]     static void Sounds() => SoundManager.Instance.Init();
    [StartUp(StartStep.World, StartOrder.Account)]    static void Account() => DataManager.Instance.LoadItemOptions();
    [StartUp(StartStep.Game, StartOrder.FrameRate)]   static void FrameRate() => DeviceManager.Instance.ApplyFrameRateOption();
    [StartUp(StartStep.Game, StartOrder.PowerSaving)] static void PowerSaving() => PowerSavingManager.Instance.Init();
    /// <summary>
    /// StartGame has already applied these options once, right after the Scene step.
    /// </summary>
    [StartUp(StartStep.Battle, StartOrder.Machine)]   static void Machine() => DeviceManager.Instance.ApplyOptions();
    [StartUp(StartStep.Battle, StartOrder.Watchdog)]  static void Watchdog() => WebServerManager.Instance.Init();
}
