namespace Vellicor.Game;

// What some requests do at their end besides telling the caller.
public sealed partial class WWWManager
{
    internal static void EndSave(WWWManager manager, ServerCall call, eServerResult result, object data)
    {
        // Only the latest save is answered.
        if (result == eServerResult.OK)
            manager.ConfirmedSave = manager.LastSave;
        call.Caller.OnResult(call.ApiType, result, data);
    }

    internal static void EndPvPWin(WWWManager manager, ServerCall call, eServerResult result, object data) =>
        manager.EndWin(call, result, data, "LastSendPvPNo", () => Json.Read<RequestSendPvPWinClass>(call.Data!).pvpNo);

    internal static void EndGuildBattleWin(WWWManager manager, ServerCall call, eServerResult result, object data) =>
        manager.EndWin(call, result, data, "LastSendGuildBattleNo", () => Json.Read<RequestSendGuildBattleWinClass>(call.Data!).pvpNo);

    /// <summary>A lost report of a won match goes out once more, and its number is kept so that it stays at that. Then the caller is told.</summary>
    void EndWin(ServerCall call, eServerResult result, object data, string key, Func<int> match)
    {
        if (result == eServerResult.OK || World.Settings.GetInt(key) == match() || !CheckConnect(this, call.ApiType))
        {
            call.Caller.OnResult(call.ApiType, result, data);
            return;
        }
        World.Settings.SetInt(key, match());
        Start(new ServerCall(call.Mode, call.Caller, call.Data, call.Key));
    }
}
