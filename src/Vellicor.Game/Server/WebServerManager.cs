using System.Collections;

namespace Vellicor.Game;

/// <summary>Checks regularly whether the game server answers, and switches to another one when it doesn't.</summary>
public sealed class WebServerManager : SingletonComponent<WebServerManager>
{
    /// <summary>The shortest time between two checks, in seconds.</summary>
    const float MinCheckInterval = 30f;

    /// <summary>Seconds after which a server without an answer counts as down.</summary>
    const float TimeLimit = 3f;

    /// <summary>The port of main server 1. The other main servers of a machine have the ports that follow.</summary>
    const int FirstPort = 10080;

    /// <summary>Seconds between two checks.</summary>
    float checkInterval = MinCheckInterval;

    /// <summary>Seconds that are left of a pause in the regular checks. 0 or less if there is no pause.</summary>
    float remainingPause;

    public void Init() => StartRoutine(coCheckServerRegularly());

    /// <param name="seconds">The time between two checks. It is at least <see cref="MinCheckInterval"/>.</param>
    public void SetCheckInterval(float seconds) => checkInterval = MathF.Max(seconds, MinCheckInterval);

    /// <param name="seconds">The time for which the server isn't checked.</param>
    public void PauseChecks(float seconds) => remainingPause = seconds;

    /// <summary>Adds the port of the player's main server to the address of the machine.</summary>
    public static string GetServerURL(string ip)
    {
        int port = FirstPort + DataManager.GetMainServer() - 1;
        return $"{ip}:{port}";
    }

    IEnumerator coCheckServerRegularly()
    {
        float secondsSinceCheck = 0f;
        while (true)
        {
            yield return null;
            bool isPaused = remainingPause > 0f;
            bool isDue = secondsSinceCheck >= checkInterval;
            if (isPaused)
            {
                remainingPause -= FrameTime;
            }
            else if (isDue)
            {
                secondsSinceCheck = 0f;
                yield return coCheckServer();
            }
            else
            {
                secondsSinceCheck += FrameTime;
            }
        }
    }

    /// <summary>Switches to another server if the current one doesn't answer.</summary>
    IEnumerator coCheckServer()
    {
        WebCall ping = StartRequest($"{DataManager.GameServerAddress}/Ping.htm");
        yield return coWaitForAll([ping]);
        if (ping.Error is not null)
            yield return coSwitchToReachableServer();
    }

    /// <summary>Loads the list of game servers, pings those on other machines than the current one, and switches to one that answers.</summary>
    IEnumerator coSwitchToReachableServer()
    {
        WebCall serverList = StartRequest($"{DataManager.GetLoadServerURL()}?mode=GetServerListInfo");
        yield return coWaitForAll([serverList]);
        if (serverList.Error is not null)
            yield break;

        string[] otherMachines = [.. serverList.ResponseText.Split('|').Where(IsOtherMachine)];
        WebCall[] pings = [.. otherMachines.Select(ip => StartRequest($"{ip}:{FirstPort}/Ping.htm"))];
        yield return coWaitForAll(pings);

        var reachableMachines = new List<string>();
        for (int i = 0; i < otherMachines.Length; i++)
            if (pings[i].Error is null)
                reachableMachines.Add(otherMachines[i]);
        if (reachableMachines.Count == 0)
            yield break;
        string newMachine = reachableMachines[World.VisualRandom.Range(0, reachableMachines.Count)];
        DataManager.SwitchServer(GetServerURL(newMachine), replacesEarlierAddress: true, hasServerFailed: true);
    }

    /// <summary>Whether the game may switch to this address, and it isn't the machine of the current server.</summary>
    static bool IsOtherMachine(string ip)
    {
        string? currentHost = ServerAddress.Parse(DataManager.GameServerAddress)?.Host;
        return DataManager.CanMoveTo(ip) && ServerAddress.Parse(ip) is { } address && address.Host != currentHost;
    }

    /// <summary>Starts a request. An invalid address gives a request that has already failed.</summary>
    WebCall StartRequest(string address)
    {
        if (ServerAddress.Parse(address) is { } page)
            return World.GetService<IWeb>().Get(page);
        var failed = new WebCall();
        failed.Complete("This is no address.", "");
        return failed;
    }

    /// <summary>Waits until all requests are done, and cancels those that aren't within the time limit.</summary>
    IEnumerator coWaitForAll(WebCall[] calls)
    {
        for (float elapsed = 0f; elapsed < TimeLimit && !Array.TrueForAll(calls, call => call.IsDone); elapsed += CappedFrameTime)
            yield return null;
        foreach (WebCall call in calls)
            call.Cancel();
    }
}
