/*
 * Puts a recorder in place of the web of a fresh game world, so that a test decides when and how
 * each request ends. SendRequest goes through WWWManager to the recorder, which files the form
 * with an open call in Requests. Answer completes such a call and lets the world run on, and what
 * the game then reports to this object as the sender gathers in Results. The constructor has to
 * run first, since it gives the world its services, server addresses and player data.
 */
namespace Vellicor.Game.Tests;

/// <summary>A world whose server is this test: it sees every form and gives the answers.</summary>
sealed class ServerPlay : iWWWResult, IDisposable
{
    public ServerPlay()
    {
        World = new World(typeof(WWWManager).Assembly);
        // The recorder writes into the same list that tests read as Requests; property
        // initializers have already created it here.
        World.SetService<IWeb>(new Recorder(Requests));
        World.SetService<IMachine>(Machine);
        World.SetService(new ServerAddress("https://load.test"));
        World.Settings.SetInt("MainServer", 20);
        DataManager.SetMainServer();
        ItemData.Instance.Init();
        DataManager.SetServer(1);
        DataManager.SetSlot(2);
        DataManager.SetServerURL("https://game.test", forceChange: false, changeByAuto: false);
        DataManager.Instance.userData = new UserData();
        DataManager.Instance.userData.userSaveData.no = 77;
        DataManager.Instance.userData.userGuildData.guildInfo.guildNo = 500;
    }

    public sealed record SentRequest(Uri Page, IReadOnlyList<KeyValuePair<string, string>> Form, string? Key, WebCall Call)
    {
        /// <summary>
        /// The form carries the mode as a number packed by ToZip, so the wanted mode is packed
        /// likewise and compared as a whole pair. Requests made by Get have an empty form and match
        /// no mode.
        /// </summary>
        public bool IsFor(eServerAPIType mode) => Form.Contains(new("Mode", $"{(int)mode}".ToZip()));
    }

    public World World { get; }
    public HeadlessDesktop Machine { get; } = new() { Id = "me" };
    public List<SentRequest> Requests { get; } = [];
    public List<(eServerAPIType Mode, eServerResult Result, object Data)> Results { get; } = [];

    public int CountRequests(eServerAPIType mode) => Requests.Count(request => request.IsFor(mode));

    public void OnResult(eServerAPIType apiType, eServerResult result, object data) => Results.Add((apiType, result, data));

    public void SendRequest(eServerAPIType mode, string? data = null)
    {
        if (data is null)
            WWWManager.Instance.CallServerAPI(this, mode);
        else
            WWWManager.Instance.CallServerAPI(this, mode, data);
    }

    /// <summary>
    /// A negative index means the newest request. The step afterwards gives the game 0.1 seconds to
    /// handle the answer before the test looks at the outcome.
    /// </summary>
    public void Answer(string text, string? error = null, int request = -1)
    {
        Requests[request < 0 ? ^1 : request].Call.Complete(error, text);
        Step(0.1f);
    }

    /// <summary>To the last one who has asked for this; others may have asked for something else since.</summary>
    public void Answer(eServerAPIType mode, string text, string? error = null) => Answer(text, error, Requests.IndexOf(Requests.Last(request => request.IsFor(mode))));

    /// <summary>
    /// Time passes in slices of 0.1 seconds, rounded up: 0.25 seconds takes three slices, and zero
    /// takes none.
    /// </summary>
    public void Step(float seconds)
    {
        for (float lived = 0f; lived < seconds; lived += 0.1f)
            World.Step(0.1f);
    }

    public void Dispose() => World.Dispose();

    sealed class Recorder(List<SentRequest> requests) : IWeb
    {
        /// <summary>The coins are counted now and then; nobody answers, and nobody counts these requests.</summary>
        public WebCall Get(Uri address) =>
            address.AbsolutePath.EndsWith("/Coins.htm", StringComparison.Ordinal) ? new WebCall() : Post(address, [], key: null);

        public WebCall Post(Uri address, IReadOnlyList<KeyValuePair<string, string>> form, string? key)
        {
            // The call is returned unfinished, so the game keeps waiting until a test completes it
            // through Answer.
            requests.Add(new SentRequest(address, form, key, new WebCall()));
            return requests[^1].Call;
        }
    }
}
