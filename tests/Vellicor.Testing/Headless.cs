using System.Reflection;
using Roveru77;
using Vellicor.Game;
using Vellicor.LocalServer;
using Vellicor.Protocol;

namespace Vellicor.Testing;

/// <summary>A game without a window, played as fast as the machine goes. An error in its log fails the test.</summary>
public sealed partial class Headless : IDisposable
{
    static readonly DateTime firstDay = new(2026, 1, 5, 9, 0, 0, DateTimeKind.Utc);

    readonly long seed;

    LocalGameServer? server;
    string? folder;

    Headless(ulong seed, Settings? settings = null, params IEnumerable<Assembly> rooms)
    {
        this.seed = (long)seed;
        World = new World([typeof(DataManager).Assembly, .. rooms]) { Random = new RandomSource(seed), VisualRandom = new RandomSource(~seed), Settings = settings ?? new Settings() };
        World.SetService<ILog>(new StrictLog());
    }

    public World World { get; }

    /// <summary>A new player on the first day. There is no server.</summary>
    /// <param name="mainServer">Many prices and drops depend on it.</param>
    public static Headless NewPlayer(ulong seed, int mainServer = 20)
    {
        var play = new Headless(seed);
        StartPlayer(mainServer);
        return play;
    }

    /// <summary>Gives the current world that player, with everything started that needs no screen. The gallery's scenes begin so.</summary>
    public static void StartPlayer(int mainServer = 20)
    {
        ChooseServer(mainServer);
        World.Current.SetService<IWeb>(new NoServer());
        World.Current.SetService(new ServerAddress("http://localhost"));
        DataManager data = DataManager.Instance;
        data.userData = new UserData { initLoadUserDataResult = eLoadingDataResult.Done };
        data.userData.userSaveData.no = 1;
        data.commonData = new CommonData();
        StartManagers();
    }

    /// <summary>The same, with a server of its own from which the player is loaded.</summary>
    public static Headless AtHome(ulong seed, int mainServer = 20)
    {
        var play = new Headless(seed);
        ChooseServer(mainServer);
        play.folder = Directory.CreateTempSubdirectory("vellicor").FullName;
        play.server = LocalGameServer.StartAsync(play.folder, new PlayedTime(play.World, firstDay), "KR", seed: play.seed).GetAwaiter().GetResult();
        play.World.SetService<IWeb>(new PromptWeb(play.World));
        play.World.SetService(new ServerAddress(play.server.Address));
        DataManager.SetServerURL(play.Ask<string>(eServerAPIType.GetMainServerURL), forceChange: false, changeByAuto: false);
        play.LoadPlayer();
        return play;
    }

    /// <summary>Loads the player from the server, as a new run of the game does.</summary>
    public void LoadPlayer()
    {
        GameManager.inited = false;
        DataManager.Instance.Init();
        StepUntil(() => DataManager.Instance.userData.initLoadUserDataResult != eLoadingDataResult.Loading, seconds: 1f);
        StartManagers();
    }

    /// <summary>What the server answers to the game.</summary>
    public T Ask<T>(eServerAPIType mode, string? data = null)
    {
        var answer = new Answer();
        WWWManager.Instance.CallServerAPI(answer, mode, data);
        StepUntil(() => answer.Data is not null, seconds: 1f);
        return (T)answer.Data!;
    }

    /// <summary>Each frame is one fixed step.</summary>
    public void Step(float seconds)
    {
        for (double left = seconds; left > 0.0; left -= World.FixedStepTime)
            World.Step(World.FixedStepTime);
    }

    /// <param name="seconds">After so long it fails.</param>
    public void StepUntil(Func<bool> condition, float seconds)
    {
        for (double left = seconds; !condition(); left -= World.FixedStepTime)
        {
            if (left <= 0.0)
                throw new TimeoutException($"It hasn't come to pass within {seconds} played seconds.");
            World.Step(World.FixedStepTime);
        }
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
        DataManager.Instance.InitPrefabOption();
        InventoryManager.Instance.Init();
        StorageManager.Instance.Init();
        GameManager.inited = true;
    }

    sealed class StrictLog : ILog
    {
        public void Write(LogLevel level, string text)
        {
            if (level == LogLevel.Error)
                throw new InvalidOperationException($"The game logged an error: {text}");
        }
    }

    sealed class Answer : iWWWResult
    {
        public object? Data { get; private set; }
        public void OnResult(eServerAPIType apiType, eServerResult result, object data) => Data = data;
    }

    /// <summary>The server's clock runs with the game's.</summary>
    sealed class PlayedTime(World world, DateTime start) : TimeProvider
    {
        public override DateTimeOffset GetUtcNow() => new DateTimeOffset(start) + world.ElapsedTime;
        public override TimeZoneInfo LocalTimeZone => TimeZoneInfo.Utc;
    }

    /// <summary>Every answer is there in the next frame, however fast the frames go.</summary>
    sealed class PromptWeb(World world) : IWeb, IDisposable
    {
        readonly HttpClient client = new();

        public WebCall Get(Uri address) => Send(new HttpRequestMessage(HttpMethod.Get, address));

        public WebCall Post(Uri address, IReadOnlyList<KeyValuePair<string, string>> form, string? key)
        {
            var request = new HttpRequestMessage(HttpMethod.Post, address) { Content = new FormUrlEncodedContent(form) };
            if (key is not null)
                request.Headers.Add(IWeb.KeyHeader, key);
            return Send(request);
        }

        public void Dispose() => client.Dispose();

        WebCall Send(HttpRequestMessage request)
        {
            using HttpResponseMessage answer = client.Send(request);
            using var reader = new StreamReader(answer.Content.ReadAsStream());
            string text = reader.ReadToEnd();
            string? error = answer.IsSuccessStatusCode ? null : $"{(int)answer.StatusCode}";
            var call = new WebCall();
            world.RunInNextFrame(() => call.Complete(error, text));
            return call;
        }
    }
}
