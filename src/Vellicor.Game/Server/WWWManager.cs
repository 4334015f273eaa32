using System.Collections;
using System.Text.Json;

namespace Vellicor.Game;

/// <summary>Sends all requests to the game server, and tells each caller how its request ended.</summary>
public sealed partial class WWWManager : SingletonComponent<WWWManager>, iWWWResult
{
    public const int CAFE_SERVER_VERSION = 1;

    /// <summary>
    /// Seconds that a running save still has for its answer when the next save waits for it. This is less than the time after which the player may quit without
    /// saving.
    /// </summary>
    const float TimeLimitBeforeNextSave = 8f;

    /// <summary>Seconds until a request whose answer was lost is sent again. The wait doubles with each repetition.</summary>
    const float RepeatDelay = 1f;

    /// <summary>Seconds after which a request for goods or a paid service is sent again if the server hasn't answered it.</summary>
    const float OpenClaimsInterval = 30f;

    /// <summary>The largest number of characters that are logged as the reason of a failure. Some servers answer with a whole web page.</summary>
    const int MaxLoggedLength = 200;

    readonly FormCache formCache = new();
    readonly UncertainDeeds uncertainDeeds = new();

    readonly Dictionary<RequestGroup, ServerCall> latestCalls = [];
    long totalSentBytes, totalReceivedBytes;

    /// <summary>Counts the requests that have changed the player's state on the server, so that an older answer about this state is recognised.</summary>
    int stateVersion;

    public Claims Claims { get; } = new();

    /// <summary>The number of the newest save that was sent to the server. In each run of the game, the first save has the number 1.</summary>
    public int LastSaveNumber { get; private set; }

    public int ConfirmedSaveNumber { get; private set; }

    /// <summary>
    /// The keys of all requests that pay, give or start something and whose result no save may contain yet, or null if there are none. The server may have done
    /// them without the game knowing it, or has opened a battle that hasn't begun.
    /// </summary>
    internal string[]? UnfinishedKeys => uncertainDeeds.UnfinishedKeys;

    public void CallServerAPI(iWWWResult caller, eServerAPIType apiType) => CallServerAPI(caller, apiType, jsonData: null);

    /// <summary>
    /// Sends a request to the server. Some kinds of request need data, and others have none. If the caller gets this wrong, or if the data can't be
    /// read, nothing is sent, and the error is only logged.
    /// </summary>
    /// <param name="jsonData">The request's record as JSON, or null for a kind of request that needs none.</param>
    public void CallServerAPI(iWWWResult caller, eServerAPIType apiType, string? jsonData)
    {
        if (!HasConnectionOrShowsToast())
        {
            caller.OnResult(apiType, eServerResult.ERROR, "");
            return;
        }

        try
        {
            ServerCallKind? kind = ServerCallKinds.Find(apiType, jsonData);
            if (kind is null)
            {
                string withOrWithout = jsonData is null ? "without" : "with";
                Log.Error($"{apiType} isn't called {withOrWithout} data. It wasn't sent.");
                return;
            }
            string? repetitionKey = GetRepetitionKey(kind, jsonData);
            StartCall(new ServerCall(kind, caller, jsonData, repetitionKey));
        }
        catch (JsonException unreadable) when (jsonData is not null)
        {
            Log.Error($"{apiType} was called with data that can't be read. It wasn't sent. {unreadable.Message}");
        }
    }

    /// <summary>
    /// Sends a request again and again until the server has answered it, if necessary even after the next start of the game. The answer isn't passed on.
    /// </summary>
    public void SendUntilAnswered(eServerAPIType apiType, string jsonData)
    {
        Claims.AddClaim(apiType, jsonData);
        SendOpenClaims();
    }

    /// <summary>
    /// Shortens the time limit of the running save to <see cref="TimeLimitBeforeNextSave"/>, because the next save waits for it. That one contains everything
    /// that the running one does.
    /// </summary>
    internal void HurryRunningSave()
    {
        if (latestCalls.GetValueOrDefault(RequestGroup.Save) is { } runningSave)
            runningSave.RemainingTime = Math.Min(runningSave.RemainingTime, TimeLimitBeforeNextSave);
    }

    /// <summary>
    /// Whether the answer to this request was lost, so that the server may have done and charged it. Whoever sends the same request again gets the lost answer.
    /// </summary>
    public bool WasAnswerLost(eServerAPIType apiType, string? jsonData = null) => uncertainDeeds.Contains(apiType, jsonData);

    /// <summary>
    /// Forgets that the answers to some requests were lost. When the player makes such a request again, it counts as a new one and not as a repetition.
    /// </summary>
    /// <param name="isForgotten">Returns whether a request with this kind and data is forgotten.</param>
    internal void ForgetUncertain(Func<eServerAPIType, string?, bool> isForgotten) => uncertainDeeds.Forget(isForgotten);

    /// <summary>
    /// Called when a battle begins. If the server has opened it, the next save says that it has taken place. Before that, closing the game costs nothing.
    /// </summary>
    internal void NoteBattleBegins() => uncertainDeeds.NoteBattleBegins();

    /// <summary>Ignores the answers to requests that the manager itself has sent again.</summary>
    public void OnResult(eServerAPIType apiType, eServerResult result, object data) { }

    public string GetTotalSentBytes() => totalSentBytes.ToByteFormat();
    public string GetTotalReceivedBytes() => totalReceivedBytes.ToByteFormat();
    public string GetTotalBytes() => (totalSentBytes + totalReceivedBytes).ToByteFormat();

    /// <summary>The key by which the server recognises a repeated request, or null for requests that may be repeated freely.</summary>
    string? GetRepetitionKey(ServerCallKind kind, string? data)
    {
        if (kind.IsClaim)
            return Claims.GetOrAddKey(kind.ApiType, data);

        return kind.IsDeed ? uncertainDeeds.GetKey(kind.ApiType, data) : null;
    }

    [StartUp(StartStep.Game, StartOrder.LostGoods)]
    static void StartUp() => Instance.StartRoutine(Instance.coSendOpenClaims());

    /// <summary>
    /// Sends the requests for goods and paid services again that the server hadn't answered when the game last ended. This waits until the player's save and
    /// guild are loaded, because the answers may change them.
    /// </summary>
    IEnumerator coSendOpenClaims()
    {
        yield return Wait.Until(() => GameManager.HasFirstBattleBegun);
        SendOpenClaims();
    }

    /// <summary>Sends all requests for goods and paid services again that the server hasn't answered.</summary>
    internal void SendOpenClaims()
    {
        foreach (Claim claim in Claims.Open.ToArray())
            if (ServerCallKinds.Find(claim.apiType, claim.data) is { IsClaim: true } kind)
                StartCall(new ServerCall(kind, this, claim.data, claim.key));
    }

    void SendOpenClaimsLater()
    {
        CancelDelayedCalls(SendOpenClaims);
        CallAfter(OpenClaimsInterval, SendOpenClaims);
    }

    /// <summary>
    /// Whether the server can be reached. If not, a toast tells the player so. While the game is starting, the answer is always true, and requests fail by
    /// themselves.
    /// </summary>
    bool HasConnectionOrShowsToast()
    {
        bool isStarting = !GameManager.HasGameBegun;
        if (isStarting || ServerAddress.IsReachable(DataManager.URL))
            return true;

        Toast.Show(eToastMessage.NeedToConnect);
        return false;
    }

    void StartCall(ServerCall call)
    {
        RequestGroup group = call.Kind.ExclusiveGroup;
        if (group != RequestGroup.None)
        {
            ServerCall? olderCall = latestCalls.GetValueOrDefault(group);
            olderCall?.Routine?.Stop();
            latestCalls[group] = call;
        }
        if (group == RequestGroup.Save)
            LastSaveNumber++;
        call.Routine = StartRoutine(coRequest(call));
    }

    /// <summary>Sends an ended request once more. The server has the whole time limit again to answer it.</summary>
    void SendAgain(ServerCall call) => StartCall(new ServerCall(call.Kind, call.Caller, call.Data, call.Key));

    /// <summary>Posts the request, repeats it while its answers get lost, and ends it with an answer or after the time limit.</summary>
    IEnumerator coRequest(ServerCall call)
    {
        WebCall request = PostForm(call);
        // The server changes the player's state at an unknown moment before its answer arrives. So the state counts as changed now, and again when the answer
        // comes.
        if (call.Kind.ChangesState)
            stateVersion++;
        int requestedVersion = stateVersion;

        float secondsSinceLoss = 0f;
        float repeatDelay = RepeatDelay;
        do
        {
            yield return null;
            call.RemainingTime -= CappedFrameTime;
            if (!ShouldRepeat(call, request))
                continue;
            secondsSinceLoss += CappedFrameTime;
            if (secondsSinceLoss < repeatDelay)
                continue;
            request = PostForm(call);
            secondsSinceLoss = 0f;
            repeatDelay *= 2f;
        }
        while ((!request.IsDone || ShouldRepeat(call, request)) && call.RemainingTime > 0f);
        request.Cancel();    // does nothing to a request that is done

        RequestGroup group = call.Kind.ExclusiveGroup;
        if (latestCalls.GetValueOrDefault(group) == call)
            latestCalls.Remove(group);

        bool isOutdated = call.Kind.ReadsState && requestedVersion != stateVersion;
        if (isOutdated && string.IsNullOrEmpty(request.Error))
            SendAgain(call);
        else
            FinishCall(call, request);
    }

    /// <summary>
    /// Whether a request should be sent again because its answer was lost. This is only safe if the request has a key, by which the server recognises it.
    /// Requests that the manager has started itself are repeated by <see cref="SendOpenClaims"/>.
    /// </summary>
    bool ShouldRepeat(ServerCall call, WebCall request) => call.Key is not null && request.IsAnswerLost && call.Caller != this;

    void FinishCall(ServerCall call, WebCall endedRequest)
    {
        var (result, answer) = ReadAnswer(call, endedRequest);
        if (call.Kind.ChangesState && result == eServerResult.OK)
            stateVersion++;

        if (call.Kind.IsClaim)
            (result, answer) = FinishClaim(call, result, answer);
        else if (call.Kind.IsDeed)
            uncertainDeeds.Finish(call, IsAnswered(result, answer), hasOpenedBattle: call.Kind.OpensBattle && result == eServerResult.OK);
        call.Kind.Finish(this, call, result, answer);
    }

    /// <summary>Whether the server has done or refused what was requested. Otherwise nobody knows whether it was done.</summary>
    static bool IsAnswered(eServerResult result, object answer) => result == eServerResult.OK || answer is Refused;

    /// <summary>
    /// Gives the player the goods for which the request was sent, or takes the price of a paid service. If the server hasn't answered, the request is sent
    /// again later.
    /// </summary>
    /// <returns>What the caller is told. If the request was sent twice and is answered twice, this is the first answer.</returns>
    (eServerResult Result, object Answer) FinishClaim(ServerCall call, eServerResult result, object answer)
    {
        if (Claims.IsSettled(call, out object? grantedAnswer))
            return grantedAnswer is null ? (result, answer) : (eServerResult.OK, grantedAnswer);

        if (result == eServerResult.OK)
            Claims.Grant(call, answer);
        else if (answer is Refused)
            Claims.Refuse(call);
        else
            SendOpenClaimsLater();
        return (result, answer);
    }

    /// <summary>Reads the answer to a request. After a failure, the returned object says what the server has answered.</summary>
    (eServerResult Result, object Answer) ReadAnswer(ServerCall call, WebCall endedRequest)
    {
        if (!string.IsNullOrEmpty(endedRequest.Error))
            return ReadFailure(call, endedRequest);

        totalReceivedBytes += endedRequest.ResponseText.Length;
        try
        {
            return (eServerResult.OK, call.Kind.Read(endedRequest.ResponseText));
        }
        catch (Exception unreadable) when (unreadable is FormatException or JsonException)
        {
            Log.Warning($"{call.ApiType} has an answer that can't be read: {unreadable.Message}");
            return (eServerResult.ERROR, endedRequest.ResponseText);
        }
    }

    static (eServerResult Result, object Reason) ReadFailure(ServerCall call, WebCall endedRequest)
    {
        const string conflict = "409";
        const string notFound = "404";
        const string insufficientStorage = "507";

        string answer = endedRequest.ResponseText;
        string loggedReason = answer.Length <= MaxLoggedLength ? answer : answer[..MaxLoggedLength];
        Log.Warning($"{call.ApiType} failed: {endedRequest.Error} {loggedReason}");
        if (endedRequest.Error == conflict)
            return (eServerResult.ERROR, new Refused(answer));
        if (endedRequest.Error == insufficientStorage)
            return (eServerResult.ERROR, new DiskFailure(answer));

        bool isSaveMissing = call.ApiType == eServerAPIType.SaveUserData && endedRequest.Error == notFound;
        return (isSaveMissing ? eServerResult.NotFound : eServerResult.ERROR, answer);
    }

    WebCall PostForm(ServerCall call)
    {
        Uri? page = ServerAddress.Parse(call.Kind.Page());
        if (page is null)
        {
            var failedRequest = new WebCall();
            failedRequest.Complete("There is no server to ask.", responseText: "");
            return failedRequest;
        }

        WWWForm form = GetForm(call);
        totalSentBytes += form.Length;
        return World.GetService<IWeb>().Post(page, form.Fields, call.Key);
    }

    WWWForm GetForm(ServerCall call)
    {
        if (call.Kind.CanCacheForm && formCache.Find(call.ApiType, call.Data) is { } cachedForm)
            return cachedForm;

        var form = new WWWForm();
        foreach (FormField field in call.Kind.Fields)
        {
            string value = field.Value(call);
            form.AddField(field.Name, call.Kind.IsPacked ? value.ToZip() : value);
        }
        if (call.Kind.CanCacheForm)
            formCache.Add(call.ApiType, call.Data, form);
        return form;
    }
}
