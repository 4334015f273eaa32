namespace Vellicor.Game;

/// <summary>What the machine, the texts, the sounds, the account's settings and the server's watchdog do when the game starts.</summary>
static class StartUpOfCore
{
    [StartUp(StartStep.Scene, StartTurn.Options)]    static void Options() => GameOption.Init();
    [StartUp(StartStep.Scene, StartTurn.Texts)]      static void Texts() => Locale.Instance.Init();
    [StartUp(StartStep.Scene, StartTurn.Sounds)]     static void Sounds() => SoundManager.Instance.Init();
    [StartUp(StartStep.World, StartTurn.Account)]    static void Account() => DataManager.Instance.InitPrefabOption();
    [StartUp(StartStep.Game, StartTurn.FrameRate)]   static void FrameRate() => DeviceManager.Instance.SetFrameRate();
    [StartUp(StartStep.Game, StartTurn.PowerSaving)] static void PowerSaving() => SystemUtil.Instance.Init();
    [StartUp(StartStep.Battle, StartTurn.Machine)]   static void Machine() => DeviceManager.Instance.InitOption();
    [StartUp(StartStep.Battle, StartTurn.Watchdog)]  static void Watchdog() => WebServerManager.Instance.Init();
}
