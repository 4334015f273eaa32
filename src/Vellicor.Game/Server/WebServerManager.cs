using System.Collections;

namespace Vellicor.Game;

/// <summary>Looks now and then whether the game server answers, and moves to another one when it doesn't.</summary>
public sealed class WebServerManager : SingletonMono_Destroyable<WebServerManager>
{
    const float ShortestCheckTime = 30f;
    /// <summary>Seconds that a server has to show a sign of life.</summary>
    const float TimeLimit = 3f;

    /// <summary>Of the main server 1. The others follow, and any of them answers for its machine.</summary>
    const int FirstPort = 10080;

    float checkTime = ShortestCheckTime, waitForCheckDelay;

    public void Init() => StartRoutine(coCheckWebServer());

    public void SetCheckTime(float checkTime) => this.checkTime = MathF.Max(checkTime, ShortestCheckTime);

    public void SetWaitCheckDelay(float waitForCheckDelay) => this.waitForCheckDelay = waitForCheckDelay;

    /// <summary>The game server of this main server on another machine.</summary>
    public static string GetServerURL(string ip) => $"{ip}:{FirstPort - 1 + DataManager.GetMainServer()}";

    IEnumerator coCheckWebServer()
    {
        float sumTime = 0f;
        while (true)
        {
            yield return null;
            if (waitForCheckDelay > 0f)
                waitForCheckDelay -= FrameTime;
            else if (sumTime < checkTime)
                sumTime += FrameTime;
            else
            {
                sumTime = 0f;
                yield return coCheck();
            }
        }
    }

    IEnumerator coCheck()
    {
        WebCall ping = Get($"{DataManager.DEFAULT_SERVER_URL}/Ping.htm");
        yield return coWait([ping]);
        if (ping.Error is not null)
            yield return coMove();
    }

    /// <summary>Asks for the other servers, tries them all at once and takes one that answers.</summary>
    IEnumerator coMove()
    {
        WebCall list = Get($"{DataManager.GetLoadServerURL()}?mode=GetServerListInfo");
        yield return coWait([list]);
        if (list.Error is not null)
            yield break;
        string[] others = [.. list.ResponseText.Split('|').Where(IsOther)];
        WebCall[] pings = [.. others.Select(ip => Get($"{ip}:{FirstPort}/Ping.htm"))];
        yield return coWait(pings);
        string[] living = [.. others.Where((_, i) => pings[i].Error is null)];
        if (living.Length > 0)
            DataManager.SetServerURL(GetServerURL(living[World.VisualRandom.Range(0, living.Length)]), forceChange: true, changeByAuto: true);
    }

    static bool IsOther(string ip) =>
        DataManager.CanMoveTo(ip) && ServerAddress.TryRead(ip) is { } other && other.Host != ServerAddress.TryRead(DataManager.DEFAULT_SERVER_URL)?.Host;

    WebCall Get(string address)
    {
        if (ServerAddress.TryRead(address) is { } page)
            return World.GetService<IWeb>().Get(page);
        var failed = new WebCall();
        failed.Complete("This is no address.", "");
        return failed;
    }

    IEnumerator coWait(WebCall[] calls)
    {
        for (float waited = 0f; waited < TimeLimit && !Array.TrueForAll(calls, call => call.IsDone); waited += CappedFrameTime)
            yield return null;
        foreach (WebCall call in calls)
            call.Cancel();
    }
}
