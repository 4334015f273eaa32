namespace Vellicor.Game;

/// <summary>Handles the end of saves and of won matches, before their callers are told.</summary>
public sealed partial class WWWManager
{
    internal static void FinishSave(WWWManager manager, ServerCall call, eServerResult result, object data)
    {
        // The newest save is the one that was confirmed: it has stopped the requests of all earlier ones, so only its own answer can arrive.
        if (result == eServerResult.OK)
            manager.ConfirmedSaveNumber = manager.LastSaveNumber;
        call.Caller.OnResult(call.ApiType, result, data);
    }

    internal static void FinishPvPWin(WWWManager manager, ServerCall call, eServerResult result, object data) =>
        manager.FinishWin(call, result, data, "LastSendPvPNo", () => Json.Read<RequestSendPvPWinClass>(call.Data!).pvpNo);

    internal static void FinishGuildBattleWin(WWWManager manager, ServerCall call, eServerResult result, object data) =>
        manager.FinishWin(call, result, data, "LastSendGuildBattleNo", () => Json.Read<RequestSendGuildBattleWinClass>(call.Data!).pvpNo);

    /// <summary>
    /// Handles the end of the request that reports a won match to the server. If the report has failed for the first time, it is sent once more.
    /// Otherwise the caller gets the result.
    /// </summary>
    /// <param name="latestRepeatedMatchKey">The setting that remembers for which match a report was last repeated.</param>
    void FinishWin(ServerCall call, eServerResult result, object data, string latestRepeatedMatchKey, Func<int> readMatchNo)
    {
        bool hasFailed = result != eServerResult.OK;
        bool canRepeat = hasFailed && !WasReportRepeated(latestRepeatedMatchKey, readMatchNo) && RequireConnection(this, call.ApiType);
        if (!canRepeat)
        {
            call.Caller.OnResult(call.ApiType, result, data);
            return;
        }

        World.Settings.SetInt(latestRepeatedMatchKey, readMatchNo());
        StartCall(new ServerCall(call.Mode, call.Caller, call.Data, call.Key));
    }

    bool WasReportRepeated(string latestRepeatedMatchKey, Func<int> readMatchNo) => World.Settings.GetInt(latestRepeatedMatchKey) == readMatchNo();
}
