namespace Vellicor.Testing;

/// <summary>A world without a server: it records all requests, and the test answers them.</summary>
public sealed class ServerPlay : iWWWResult, IDisposable
{
    /// <summary>The simulated seconds of one step.</summary>
    const float StepTime = 0.1f;

    /// <summary>Simulated seconds that the game gets to read an answer and to show what follows from it.</summary>
    const float ReadingTime = 0.5f;

    /// <summary>The folder of the settings file, or null if the settings are only kept in memory.</summary>
    readonly string? folder;

    /// <param name="hasSettingsFile">Whether the game writes its settings to the disk, where <see cref="ReadSettingsFile"/> finds them.</param>
    public ServerPlay(bool hasSettingsFile = false)
    {
        folder = hasSettingsFile ? Directory.CreateTempSubdirectory("vellicor").FullName : null;
        World = new World(typeof(WWWManager).Assembly) { Settings = new Settings(SettingsFile) };
        World.SetService<IWeb>(new RequestRecorder(Requests));
        World.SetService<IMachine>(Machine);
        World.SetService(new ServerAddress("https://load.test"));
        World.Settings.SetInt("MainServer", 20);
        DataManager.SetMainServer();
        ItemData.Instance.Init();
        DataManager.SetServer(1);
        DataManager.SetSlot(2);
        DataManager.SwitchServer("https://game.test", replacesEarlierAddress: false, hasServerFailed: false);
        DataManager.Instance.userData = new UserData();
        DataManager.Instance.userData.userSaveData.no = 77;
        DataManager.Instance.userData.userGuildData.guildInfo.guildNo = 500;
    }

    /// <param name="Page">The address to which the request was sent.</param>
    /// <param name="Call">The call that is completed with the answer.</param>
    public sealed record SentRequest(Uri Page, IReadOnlyList<KeyValuePair<string, string>> Form, string? Key, WebCall Call)
    {
        /// <summary>The record that the game has sent, as JSON.</summary>
        public string Data => Form.Single(part => part.Key == "Data").Value.ToUnZip();

        public bool IsFor(eServerAPIType mode) => Form.Contains(new("Mode", $"{(int)mode}".ToZip()));
    }

    string? SettingsFile => folder is null ? null : Path.Combine(folder, "settings.json");

    public World World { get; }
    public HeadlessDesktop Machine { get; } = new() { Id = "me" };

    /// <summary>All requests that were sent, the oldest first.</summary>
    public List<SentRequest> Requests { get; } = [];

    /// <summary>What the game has told the senders of <see cref="SendRequest"/>, the oldest result first.</summary>
    public List<(eServerAPIType Mode, eServerResult Result, object Data)> Results { get; } = [];

    public int CountRequests(eServerAPIType mode) => Requests.Count(request => request.IsFor(mode));

    public void OnResult(eServerAPIType apiType, eServerResult result, object data) => Results.Add((apiType, result, data));

    /// <summary>Sends a request. Its result gets into <see cref="Results"/>.</summary>
    public void SendRequest(eServerAPIType mode, string? data = null)
    {
        if (data is null)
            WWWManager.Instance.CallServerAPI(this, mode);
        else
            WWWManager.Instance.CallServerAPI(this, mode, data);
    }

    /// <param name="request">The index of the answered request. A negative value means the last one.</param>
    public void Answer(string text, string? error = null, int request = -1)
    {
        SentRequest answeredRequest = request < 0 ? Requests[^1] : Requests[request];
        answeredRequest.Call.Complete(error, text);
        Step(ReadingTime);
    }

    /// <summary>Answers the last request of a kind.</summary>
    public void Answer(eServerAPIType mode, string text, string? error = null) => Answer(text, error, Requests.IndexOf(FindLastRequest(mode)));

    /// <summary>Answers the last request of a kind with a record, which the game reads in its next frames.</summary>
    public void SendAnswer(eServerAPIType mode, object record) => FindLastRequest(mode).Call.Complete(error: null, Json.Write(record).ToZip());

    SentRequest FindLastRequest(eServerAPIType mode) => Requests.FindLast(request => request.IsFor(mode)) ?? throw CreateMissingRequestException(mode);

    InvalidOperationException CreateMissingRequestException(eServerAPIType mode)
    {
        IEnumerable<eServerAPIType> sentModes = Enum.GetValues<eServerAPIType>().Where(sentMode => CountRequests(sentMode) > 0);
        return new InvalidOperationException($"The game hasn't sent {mode}. It has sent: {string.Join(", ", sentModes)}");
    }

    /// <summary>Answers the last request of a kind with a record.</summary>
    public void Answer(eServerAPIType mode, object record) => Answer(mode, Json.Write(record).ToZip());

    /// <summary>Lets the last request of a kind fail, as if the connection were lost before its answer.</summary>
    public void LoseAnswer(eServerAPIType mode) => Answer(mode, "", error: "gone");

    public void Step(float seconds)
    {
        for (float elapsed = 0f; elapsed < seconds; elapsed += StepTime)
            World.Step(StepTime);
    }

    /// <summary>The settings that are on the disk now.</summary>
    public string ReadSettingsFile() => File.ReadAllText(SettingsFile!);

    /// <summary>Whether one of the settings contains a text, such as the key of a request. The settings may still be in memory only.</summary>
    public bool HasSettingWith(string text) => World.Settings.Keys.Any(key => World.Settings.GetText(key).Contains(text, StringComparison.Ordinal));

    public void Dispose()
    {
        World.Dispose();
        if (folder is not null)
            Directory.Delete(folder, recursive: true);
    }

    sealed class RequestRecorder(List<SentRequest> requests) : IWeb
    {
        /// <summary>Records a request without a form. The regular requests for the number of coins are never answered, and not recorded.</summary>
        public WebCall Get(Uri address)
        {
            bool isForCoins = address.AbsolutePath.EndsWith("/Coins.htm", StringComparison.Ordinal);
            return isForCoins ? new WebCall() : Post(address, [], key: null);
        }

        public WebCall Post(Uri address, IReadOnlyList<KeyValuePair<string, string>> form, string? key)
        {
            var request = new SentRequest(address, form, key, new WebCall());
            requests.Add(request);
            return request.Call;
        }
    }
}
