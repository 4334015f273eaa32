using System.Reflection;
using System.Runtime.CompilerServices;
using Vellicor.LocalServer;

namespace Vellicor.Testing;

/// <summary>A game without a window, which runs as fast as the computer can. If the game logs an error, the test fails.</summary>
public sealed partial class Headless : IDisposable
{
    /// <summary>The time at which each new game begins.</summary>
    static readonly DateTime firstDay = new(2026, 1, 5, 9, 0, 0, DateTimeKind.Utc);

    readonly long seed;

    /// <summary>The game's own server; null for games without one.</summary>
    LocalGameServer? server;

    /// <summary>The folder with the server's data. It is deleted together with the game.</summary>
    string? folder;

    /// <param name="additionalAssemblies">Assemblies that register further windows, battles or tabs.</param>
    Headless(ulong seed, Settings? settings = null, params IEnumerable<Assembly> additionalAssemblies)
    {
        this.seed = (long)seed;
        World = new World([typeof(DataManager).Assembly, .. additionalAssemblies])
        {
            Random = new RandomSource(seed),
            VisualRandom = new RandomSource(~seed),
            Settings = settings ?? new Settings(),
        };
        World.SetService<ILog>(new StrictLog());
    }

    public World World { get; }

    /// <summary>Creates a game with a new player and without a server. The title screen is skipped.</summary>
    /// <param name="mainServer">The main server on which the player plays. Many prices and rules depend on it.</param>
    public static Headless NewPlayer(ulong seed, int mainServer = 20)
    {
        var game = new Headless(seed);
        StartPlayer(mainServer);
        return game;
    }

    /// <summary>Creates a new player in the current world, and initialises everything that needs no screen. The scenes of the gallery use this too.</summary>
    public static void StartPlayer(int mainServer = 20)
    {
        ChooseServer(mainServer);
        World.Current.SetService<IWeb>(new NoServer());
        World.Current.SetService(new ServerAddress("http://localhost"));
        DataManager data = DataManager.Instance;
        data.userData = new UserData { loadingState = eLoadingDataResult.Done };
        data.userData.userSaveData.no = 1;
        data.commonData = new CommonData();
        StartManagers();
    }

    /// <summary>Creates a game with a new player and with a server of its own, from which the player is loaded. The title screen is skipped.</summary>
    public static Headless NewPlayerWithServer(ulong seed, int mainServer = 20)
    {
        var game = new Headless(seed);
        ChooseServer(mainServer);
        game.folder = Directory.CreateTempSubdirectory("vellicor").FullName;
        game.server = LocalGameServer.StartAsync(game.folder, new PlayedTime(game.World, firstDay), "KR", seed: game.seed).GetAwaiter().GetResult();
        game.World.SetService<IWeb>(new ImmediateWeb(game));
        game.World.SetService(new ServerAddress(LocalGameServer.Address));
        DataManager.SwitchServer(game.Request<string>(eServerAPIType.GetMainServerURL), replacesEarlierAddress: false, hasServerFailed: false);
        game.LoadPlayer();
        return game;
    }

    /// <summary>Loads the player from the server, as each start of the game does.</summary>
    public void LoadPlayer()
    {
        GameManager.HasGameBegun = false;
        DataManager.Instance.Init();
        StepUntil(() => DataManager.Instance.userData.loadingState != eLoadingDataResult.Loading, seconds: 1f);
        StartManagers();
    }

    /// <summary>Sends a request to the server and returns the answer.</summary>
    public T Request<T>(eServerAPIType mode, string? data = null)
    {
        var answer = new Answer();
        WWWManager.Instance.CallServerAPI(answer, mode, data);
        StepUntil(() => answer.Data is not null, seconds: 10f);
        return (T)answer.Data!;
    }

    /// <inheritdoc cref="PlayersWords.Wait"/>
    public void Step(float seconds)
    {
        World.MakeCurrent();
        PlayersWords.Wait(seconds);
    }

    /// <inheritdoc cref="PlayersWords.WaitUntil"/>
    public void StepUntil(Func<bool> condition, float seconds, [CallerArgumentExpression(nameof(condition))] string description = "")
    {
        World.MakeCurrent();
        PlayersWords.WaitUntil(condition, seconds, description);
    }

    public void Dispose()
    {
        World.Dispose();
        server?.StopAsync().GetAwaiter().GetResult();
        if (folder is not null)
            Directory.Delete(folder, recursive: true);
    }

    static void ChooseServer(int mainServer)
    {
        World.Current.Settings.SetInt("MainServer", mainServer);
        GameOption.Init();
        TimeManager.serverTime = firstDay;
        DataManager.SetMainServer();
        ItemData.Instance.Init();
    }

    static void StartManagers()
    {
        DataManager.Instance.LoadItemOptions();
        InventoryManager.Instance.Init();
        StorageManager.Instance.Init();
        GameManager.HasGameBegun = true;
    }

    /// <summary>Fails the test when the game logs an error.</summary>
    sealed class StrictLog : ILog
    {
        public void Write(LogLevel level, string text)
        {
            if (level == LogLevel.Error)
                throw new InvalidOperationException($"The game logged an error: {text}");
        }
    }

    /// <summary>Receives the answer to a request.</summary>
    sealed class Answer : iWWWResult
    {
        public object? Data { get; private set; }

        public void OnResult(eServerAPIType apiType, eServerResult result, object data) => Data = data;
    }

    /// <summary>A clock for the server that shows the played time.</summary>
    sealed class PlayedTime(World world, DateTime start) : TimeProvider
    {
        public override DateTimeOffset GetUtcNow() => new DateTimeOffset(start) + world.ElapsedTime;
        public override TimeZoneInfo LocalTimeZone => TimeZoneInfo.Utc;
    }

    /// <summary>Sends requests to the game's server and waits for its answers, so that each arrives in the next frame, however fast the game runs.</summary>
    sealed class ImmediateWeb(Headless game) : IWeb
    {
        public WebCall Get(Uri address) => Post(address, form: [], key: null);

        public WebCall Post(Uri address, IReadOnlyList<KeyValuePair<string, string>> form, string? key)
        {
            var answered = new TaskCompletionSource<ServerAnswer>();
            game.server!.Answer(new ServerRequest(address, form, key), answered.SetResult);
            ServerAnswer answer = answered.Task.GetAwaiter().GetResult();
            var call = new WebCall();
            game.World.RunInNextFrame(() => call.Complete(answer.Error, answer.Text));
            return call;
        }
    }
}
