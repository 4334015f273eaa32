using System.Collections;
using System.Text.Json;

namespace Vellicor.Game;

/// <summary>Asks the server, for everyone: takes the call, posts the mode's form and tells the caller how it ended.</summary>
public sealed partial class WWWManager : SingletonMono<WWWManager>, iWWWResult
{
    public const int CAFE_SERVER_VERSION = 1;

    /// <summary>Seconds after which an answer is no longer waited for.</summary>
    const float TimeLimit = 30f;

    /// <summary>Seconds from the first lost answer to the next try. Each further one is waited for twice as long.</summary>
    const float RepeatDelay = 1f;

    /// <summary>Seconds until what the server may have granted is asked for again.</summary>
    const float ClaimDelay = 30f;

    readonly FormCache forms = new();
    readonly OpenDeeds openDeeds = new();
    readonly ServerCall?[] latest = new ServerCall?[Enum.GetValues<Latest>().Length];
    long totalSentByte, totalReceivedByte;
    int changes;

    public Claims Claims { get; } = new();

    /// <summary>Number of the last save that was sent in this run.</summary>
    public int LastSave { get; private set; }

    /// <summary>Number of the last one that the server has confirmed.</summary>
    public int ConfirmedSave { get; private set; }

    public void CallServerAPI(iWWWResult caller, eServerAPIType apiType) => CallServerAPI(caller, apiType, jsonData: null);

    /// <summary>What isn't asked for in this way, or with data that can't be read, is only logged: nobody is asked, and nobody told.</summary>
    /// <param name="jsonData">Null for a mode that is called without any.</param>
    public void CallServerAPI(iWWWResult caller, eServerAPIType apiType, string? jsonData)
    {
        if (!CheckConnect(caller, apiType))
            return;
        try
        {
            if (ServerModes.Find(apiType, jsonData) is { } mode)
                Start(new ServerCall(mode, caller, jsonData, KeyOf(mode, jsonData)));
            else
                Log.Error($"{apiType} isn't called {(jsonData is null ? "without" : "with")} data. It wasn't sent.");
        }
        catch (JsonException unreadable) when (jsonData is not null)
        {
            Log.Error($"{apiType} was called with data that can't be read. It wasn't sent. {unreadable.Message}");
        }
    }

    /// <summary>The server must hear this sometime, be it after the next start. Nobody waits for the answer.</summary>
    public void Send(eServerAPIType apiType, string jsonData)
    {
        Claims.AddClaim(apiType, jsonData);
        ClaimAgain();
    }

    /// <summary>This was asked for, and may have been done and paid: the answer was lost. Whoever asks again gets it.</summary>
    public bool IsInDoubt(eServerAPIType apiType, string? jsonData = null) => openDeeds.Has(apiType, jsonData);

    /// <summary>Something has put an end to what these may have done. The next one is no repetition.</summary>
    internal void EndDoubts(Func<eServerAPIType, string?, bool> which) => openDeeds.Forget(which);

    /// <summary>Keys of all that is in doubt, or under way.</summary>
    internal string[]? Unanswered => openDeeds.Unanswered;

    /// <summary>The manager calls for itself when it sends a lost report or claim again; nobody waits for that answer.</summary>
    public void OnResult(eServerAPIType apiType, eServerResult result, object data) { }

    public string GetTotalSentByte() => totalSentByte.GetByteUnit();
    public string GetTotalReceivedByte() => totalReceivedByte.GetByteUnit();
    public string GetTotalByte() => (totalSentByte + totalReceivedByte).GetByteUnit();

    string? KeyOf(ServerMode mode, string? data) =>
        mode.Grant is not null ? Claims.GetOrAddKey(mode.ApiType, data) : mode.IsDeed ? openDeeds.GetKey(mode.ApiType, data) : null;

    [StartUp(StartStep.Game, StartOrder.LostGoods)]
    static void StartUp() => Instance.StartRoutine(Instance.coClaimAgain());

    /// <summary>Goods need a player and a guild: both are known once the first battle has begun.</summary>
    IEnumerator coClaimAgain()
    {
        yield return Wait.Until(() => GameManager.allInited);
        ClaimAgain();
    }

    internal void ClaimAgain()
    {
        foreach (Claim claim in Claims.Open.ToArray())
            if (ServerModes.Find(claim.apiType, claim.data) is { Grant: not null } mode)
                Start(new ServerCall(mode, this, claim.data, claim.key));
    }

    /// <summary>Refuses a call at once when the player is offline. While the game starts, each request finds out for itself.</summary>
    bool CheckConnect(iWWWResult caller, eServerAPIType apiType)
    {
        if (!GameManager.inited || ServerAddress.IsReachable(DataManager.URL))
            return true;
        Toast.Show(eToastMessage.NeedToConnect);
        caller.OnResult(apiType, eServerResult.ERROR, "");
        return false;
    }

    void Start(ServerCall call)
    {
        if (call.Mode.Latest != Latest.No)
        {
            ref ServerCall? held = ref latest[(int)call.Mode.Latest];
            held?.Routine?.Stop();
            held = call;
        }
        if (call.Mode.Latest == Latest.Save)
            LastSave++;
        call.Routine = StartRoutine(coRequest(call));
    }

    IEnumerator coRequest(ServerCall call)
    {
        WebCall request = GetWWW(call);
        if (call.Mode.IsChange)
            changes++;    // at its end once more: nobody knows when the server has heard of it
        int known = changes;
        float waited = 0f, silence = 0f, delay = RepeatDelay;
        do
        {
            yield return null;
            waited += CappedFrameTime;
            if (MustRepeat(call, request) && (silence += CappedFrameTime) >= delay)
                (request, silence, delay) = (GetWWW(call), 0f, delay * 2f);
        }
        while ((!request.IsDone || MustRepeat(call, request)) && waited < TimeLimit);
        request.Cancel();    // unless it is done
        ref ServerCall? held = ref latest[(int)call.Mode.Latest];
        if (held == call)
            held = null;
        if (call.Mode.IsNews && known != changes && string.IsNullOrEmpty(request.Error))
            Start(new ServerCall(call.Mode, call.Caller, call.Data, call.Key));
        else
            FinishCall(call, request);
    }

    /// <summary>What the manager asks for by itself has a next try anyway.</summary>
    bool MustRepeat(ServerCall call, WebCall request) => call.Key is not null && request.IsAnswerLost && call.Caller != this;

    void FinishCall(ServerCall call, WebCall request)
    {
        var (result, answer) = Read(call, request);
        if (call.Mode.IsChange && result == eServerResult.OK)
            changes++;
        if (call.Mode.Grant is not null)
        {
            if (!Claims.TryFinish(call, ref result, ref answer))
                ClaimLater();
        }
        else if (call.Key is not null)
            openDeeds.Finish(call, isAnswered: result == eServerResult.OK || answer is Refused);
        call.Mode.Finish(this, call, result, answer);
    }

    void ClaimLater()
    {
        CancelDelayedCalls(ClaimAgain);
        CallAfter(ClaimDelay, ClaimAgain);
    }

    (eServerResult, object) Read(ServerCall call, WebCall request)
    {
        if (!string.IsNullOrEmpty(request.Error))
        {
            Log.Warning($"{call.ApiType} failed: {request.Error}");
            object why = request.Error == "409" ? new Refused(request.ResponseText) : request.ResponseText;
            return (call.ApiType == eServerAPIType.SaveUserData && request.Error == "404" ? eServerResult.NotFound : eServerResult.ERROR, why);
        }
        totalReceivedByte += request.ResponseText.Length;
        try
        {
            return (eServerResult.OK, call.Mode.Read(request.ResponseText));
        }
        catch (Exception unreadable) when (unreadable is FormatException or JsonException)
        {
            Log.Warning($"{call.ApiType} has an answer that can't be read: {unreadable.Message}");
            return (eServerResult.ERROR, request.ResponseText);
        }
    }

    WebCall GetWWW(ServerCall call)
    {
        if (ServerAddress.TryRead(call.Mode.Page()) is { } page)
        {
            WWWForm form = GetForm(call);
            totalSentByte += form.Length;
            return World.GetService<IWeb>().Post(page, form.Fields, call.Key);
        }
        var failed = new WebCall();
        failed.Complete("There is no server to ask.", "");
        return failed;
    }

    WWWForm GetForm(ServerCall call)
    {
        if (call.Mode.KeepsForm && forms.Find(call.ApiType, call.Data) is { } known)
            return known;
        var form = new WWWForm();
        foreach (FormField field in call.Mode.Fields)
            form.AddField(field.Name, call.Mode.IsPacked ? field.Value(call).ToZip() : field.Value(call));
        if (call.Mode.KeepsForm)
            forms.Add(call.ApiType, call.Data, form);
        return form;
    }
}
