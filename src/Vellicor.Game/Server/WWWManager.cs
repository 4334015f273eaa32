using System.Collections;
using System.Text.Json;
using Roveru77;

namespace Vellicor.Game;

/// <summary>Asks the server, for everyone: takes the call, posts the mode's form and tells the caller how it ended.</summary>
public sealed partial class WWWManager : SingletonMono<WWWManager>, iWWWResult
{
    public const int CAFE_SERVER_VERSION = 1;

    /// <summary>Seconds after which an answer is no longer waited for.</summary>
    const float TimeLimit = 30f;

    readonly FormCache forms = new();
    readonly ServerCall?[] latest = new ServerCall?[Enum.GetValues<Latest>().Length];

    /// <summary>Number of the last save that was sent in this run.</summary>
    public int LastSave { get; private set; }

    /// <summary>Number of the last one that the server has confirmed.</summary>
    public int ConfirmedSave { get; private set; }

    public void CallServerAPI(iWWWResult caller, eServerAPIType apiType) => Call(caller, apiType, Called.Plain, data: null);

    public void CallServerAPI(iWWWResult caller, eServerAPIType apiType, string jsonData) => Call(caller, apiType, Called.WithJson, jsonData);

    /// <summary>The manager calls for itself when it sends a lost report again; nobody waits for that answer.</summary>
    public void OnResult(eServerAPIType apiType, eServerResult result, object data) { }

    void Call(iWWWResult caller, eServerAPIType apiType, Called called, string? data)
    {
        ServerMode mode = ServerModes.Find(apiType, called) ?? throw new ArgumentException($"{apiType} isn't called {called}.");
        if (CheckConnect(caller, apiType))
            Start(new ServerCall(mode, caller, data));
    }

    /// <summary>Refuses a call at once when the player is offline. While the game starts, each request finds out for itself.</summary>
    bool CheckConnect(iWWWResult caller, eServerAPIType apiType)
    {
        if (!GameManager.inited || ServerAddress.IsReachable(DataManager.URL))
            return true;
        Toast.Tell(eToastMessage.NeedToConnect);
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
        call.Routine = Run(coRequest(call));
    }

    IEnumerator coRequest(ServerCall call)
    {
        WebCall request = GetWWW(GetForm(call), call.Mode.Page());
        float waited = 0f;
        do
        {
            yield return null;
            waited += FrameTime;
        }
        while (!request.IsDone && waited < TimeLimit);
        if (!request.IsDone)
            request.Cancel();
        ref ServerCall? held = ref latest[(int)call.Mode.Latest];
        if (held == call)
            held = null;
        End(call, request);
    }

    void End(ServerCall call, WebCall request)
    {
        if (!string.IsNullOrEmpty(request.Error))
        {
            Log.Warning($"{call.ApiType} failed: {request.Error}");
            object why = request.Error == "409 Conflict" ? new Refused(request.Text) : request.Text;
            call.Mode.End(this, call, call.ApiType == eServerAPIType.SaveUserData && request.Error == "404 Not Found" ? eServerResult.NotFound : eServerResult.ERROR, why);
            return;
        }
        object answer;
        eServerResult result = eServerResult.OK;
        try
        {
            answer = call.Mode.Read(request.Text);
        }
        catch (Exception unreadable) when (unreadable is FormatException or JsonException)
        {
            Log.Warning($"{call.ApiType} has an answer that can't be read: {unreadable.Message}");
            (answer, result) = (request.Text, eServerResult.ERROR);
        }
        call.Mode.End(this, call, result, answer);
    }

    WebCall GetWWW(WWWForm form, string url)
    {
        if (ServerAddress.TryRead(url) is { } page)
            return World.Service<IWeb>().Post(page, form.Fields);
        var failed = new WebCall();
        failed.End("There is no server to ask.", "");
        return failed;
    }

    WWWForm GetForm(ServerCall call)
    {
        bool isKept = call.Mode.Kept != Kept.Never;
        if (isKept && forms.Find(call.ApiType, call.Data) is { } known)
            return known;
        var form = new WWWForm();
        foreach (FormField field in call.Mode.Fields)
            form.AddField(field.Name, call.Mode.IsPacked ? field.Value(call).ToZip() : field.Value(call));
        if (isKept)
            forms.Add(call.ApiType, call.Data, form);
        return form;
    }
}
