using static Roveru77.eServerAPIType;
using static Vellicor.LocalServer.Asker;

namespace Vellicor.LocalServer;

/// <summary>All that this server answers.</summary>
static class ModeTable
{
    static readonly Dictionary<eServerAPIType, Mode> modes = new Mode[]
    {
        // mode                   asker   answer
        new(CheckConnect,         Anyone, Record<RequestCheckConnectClass, CheckConnectClass>(StartModes.CheckConnect)),
        new(GetServerTime,        Anyone, StartModes.GetServerTime),
        new(LoadUserData,         Anyone, Saves.Load),
        new(SaveUserData,         Player, Saves.Keep),
        new(GetServerAccountList, Anyone, Record(StartModes.GetServerAccountList)),
        new(JustCheckConnect,     Player, Ok),
        new(DeleteAccount,        Player, StartModes.DeleteAccount),
    }.ToDictionary(mode => mode.ApiType);

    public static Mode Find(eServerAPIType apiType) =>
        modes.GetValueOrDefault(apiType) ?? throw new FormatException($"There is no mode {(int)apiType}.");

    static string Ok(Call call) => "OK";

    static Func<Call, string> Record<TAnswer>(Func<Call, TAnswer> answer) => call => Json.Write(answer(call)).ToZip();

    static Func<Call, string> Record<TRequest, TAnswer>(Func<Call, TRequest, TAnswer> answer) =>
        call => Json.Write(answer(call, call.Read<TRequest>())).ToZip();
}
