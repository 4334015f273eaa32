namespace Vellicor.Game;

/// <summary>What the machine, the texts, the sounds, the account's settings and the server's watchdog do when the game starts.</summary>
static class StartUpOfCore
{
    [StartUp(StartStep.Scene, order: 20)]  static void Options() => GameOption.Init();
    [StartUp(StartStep.Scene, order: 30)]  static void Texts() => Locale.Instance.Init();
    [StartUp(StartStep.Scene, order: 40)]  static void Sounds() => SoundManager.Instance.Init();
    [StartUp(StartStep.Game, order: 50)]   static void FrameRate() => DeviceManager.Instance.SetFrameRate();
    [StartUp(StartStep.Game, order: 60)]   static void PowerSaving() => SystemUtil.Instance.Init();
    [StartUp(StartStep.Battle, order: 10)] static void Machine() => DeviceManager.Instance.InitOption();
    [StartUp(StartStep.Battle, order: 20)] static void Account() => DataManager.Instance.InitPrefabOption();
    [StartUp(StartStep.Battle, order: 30)] static void Watchdog() => WebServerManager.Instance.Init();
}
