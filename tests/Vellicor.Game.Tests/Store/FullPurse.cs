using Vellicor.Testing;

namespace Vellicor.Game.Tests;

/// <summary>The player finds as many play coins as can be needed. The server's books go on as they are.</summary>
sealed class FullPurse(IWeb server) : IWeb
{
    const string Page = "/Coins.htm?user=";

    /// <summary>For this run of the game.</summary>
    public static void Give(Headless play)
    {
        play.World.SetService<IWeb>(new FullPurse(play.World.GetService<IWeb>()));
        IAPManager.Instance.Service.UpdateInfoText();
        play.StepUntil(() => IAPManager.Instance.CanPay(eRealStoreItemID.Jewel6), seconds: 60f);
    }

    /// <summary>What is left by the server's books: less than nothing once coins from here have been spent.</summary>
    public static long CountReal(Headless play)
    {
        WebCall call = play.World.GetService<IWeb>().Get(new Uri($"{DataManager.DEFAULT_SERVER_URL}{Page}{DataManager.GetUserNo()}&real"));
        play.StepUntil(() => call.IsDone, seconds: 1f);
        return long.Parse(call.ResponseText);
    }

    public WebCall Get(Uri address)
    {
        if (!address.PathAndQuery.Contains(Page, StringComparison.Ordinal) || address.Query.EndsWith("&real", StringComparison.Ordinal))
            return server.Get(address);
        var call = new WebCall();
        World.Current.RunInNextFrame(() => call.Complete(error: null, "1000000"));
        return call;
    }

    public WebCall Post(Uri address, IReadOnlyList<KeyValuePair<string, string>> form, string? key) => server.Post(address, form, key);
}
