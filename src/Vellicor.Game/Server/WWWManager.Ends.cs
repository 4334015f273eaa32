namespace Vellicor.Game;

/// <summary>Handles the results of saves and of reports about won matches. All other results go directly to the callers.</summary>
public sealed partial class WWWManager
{
    internal static void FinishSave(WWWManager manager, ServerCall call, eServerResult result, object data)
    {
        // An OK always confirms the newest save, because each new save has stopped the request of the one before.
        if (result == eServerResult.OK)
            manager.ConfirmedSaveNumber = manager.LastSaveNumber;
        call.Caller.OnResult(call.ApiType, result, data);
    }

    internal static void FinishPvPWin(WWWManager manager, ServerCall call, eServerResult result, object data) =>
        manager.FinishWinReport(call, result, data, "LastSendPvPNo", Json.Read<RequestSendPvPWinClass>(call.Data!).pvpNo);

    internal static void FinishGuildBattleWin(WWWManager manager, ServerCall call, eServerResult result, object data) =>
        manager.FinishWinReport(call, result, data, "LastSendGuildBattleNo", Json.Read<RequestSendGuildBattleWinClass>(call.Data!).pvpNo);

    /// <summary>
    /// Handles the end of the request that reports a won match to the server. If the report has failed for the first time and the server can be reached, it is
    /// sent once more. Otherwise the caller gets the result.
    /// </summary>
    /// <param name="keyOfLastRepeatedMatch">The key of the setting with the number of the match whose report was last repeated.</param>
    void FinishWinReport(ServerCall call, eServerResult result, object data, string keyOfLastRepeatedMatch, int matchNo)
    {
        bool hasFailed = result != eServerResult.OK;
        bool wasRepeated = World.Settings.GetInt(keyOfLastRepeatedMatch) == matchNo;
        bool shouldRepeat = hasFailed && !wasRepeated && HasConnectionOrShowsToast();
        if (shouldRepeat)
        {
            World.Settings.SetInt(keyOfLastRepeatedMatch, matchNo);
            SendAgain(call);
        }
        else
        {
            call.Caller.OnResult(call.ApiType, result, data);
        }
    }
}
