using Vellicor.Game;
using Vellicor.Protocol;

namespace Vellicor.Testing;

/// <summary>A game without a window, played as fast as the machine goes. An error in its log fails the test.</summary>
public sealed class Headless : IDisposable
{
    public required World World { get; init; }

    /// <summary>A new player on the first day, with everything started that needs no screen.</summary>
    /// <param name="mainServer">Many prices and drops depend on it.</param>
    public static Headless NewPlayer(ulong seed, int mainServer = 20)
    {
        var world = new World(typeof(DataManager).Assembly) { Chance = new Chance(seed), LooksChance = new Chance(~seed) };
        world.Provide<ILog>(new StrictLog());
        world.Provide<IWeb>(new NoWeb());
        world.Provide(new ServerAddress("http://localhost"));
        world.Settings.SetInt("MainServer", mainServer);
        GameOption.Init();
        TimeManager.serverTime = new DateTime(2026, 1, 5, 9, 0, 0);
        DataManager.SetMainServer();
        ItemData.Instance.Init();

        DataManager data = DataManager.Instance;
        data.userData = new UserData { initLoadUserDataResult = eLoadingDataResult.Done };
        data.userData.userSaveData.no = 1;
        data.commonData = new CommonData();
        data.InitPrefabOption();
        InventoryManager.Instance.Init();
        StorageManager.Instance.Init();
        GameManager.inited = true;
        return new Headless { World = world };
    }

    /// <summary>Each frame is one fixed step.</summary>
    public void Step(float seconds)
    {
        for (double left = seconds; left > 0.0; left -= World.FixedStep)
            World.Step(World.FixedStep);
    }

    /// <param name="seconds">After so long it fails.</param>
    public void StepUntil(Func<bool> condition, float seconds)
    {
        for (double left = seconds; !condition(); left -= World.FixedStep)
        {
            if (left <= 0.0)
                throw new TimeoutException($"It hasn't come to pass within {seconds} played seconds.");
            World.Step(World.FixedStep);
        }
    }

    public void Dispose() => World.Dispose();

    sealed class StrictLog : ILog
    {
        public void Write(LogLevel level, string text)
        {
            if (level == LogLevel.Error)
                throw new InvalidOperationException($"The game logged an error: {text}");
        }
    }

    /// <summary>Nobody answers.</summary>
    sealed class NoWeb : IWeb
    {
        public WebCall Get(Uri address) => Post(address, []);

        public WebCall Post(Uri address, IReadOnlyList<KeyValuePair<string, string>> form)
        {
            var call = new WebCall();
            call.End("There is no server.", "");
            return call;
        }
    }
}
