namespace Vellicor.Game.Tests;

/// <summary>Tells the game that the player has a million play coins, or another number. The server keeps counting the real ones.</summary>
sealed class FullPurse(IWeb server, string coins = "1000000") : IWeb
{
    const string CoinsPage = "/Coins.htm?user=";

    /// <summary>The end of the address with which a test requests the real number of coins.</summary>
    const string RealMark = "&real";

    /// <summary>Gives the player the coins until the game is started again.</summary>
    public static void Give(Headless play)
    {
        play.World.SetService<IWeb>(new FullPurse(play.World.GetService<IWeb>()));
        IAPManager.Instance.Service.UpdateBalance();
        play.StepUntil(() => IAPManager.Instance.CanPay(eRealStoreItemID.Jewel6), seconds: 60f);
    }

    /// <summary>Returns the number of coins that the server counts. It is negative after the player has spent more than he really had.</summary>
    public static long CountReal(Headless play)
    {
        var address = new Uri($"{DataManager.GameServerAddress}{CoinsPage}{DataManager.GetUserNo()}{RealMark}");
        WebCall call = play.World.GetService<IWeb>().Get(address);
        play.StepUntil(() => call.IsDone, seconds: 1f);
        return long.Parse(call.ResponseText);
    }

    public WebCall Get(Uri address)
    {
        bool isFaked = address.PathAndQuery.Contains(CoinsPage, StringComparison.Ordinal) && !address.Query.EndsWith(RealMark, StringComparison.Ordinal);
        if (!isFaked)
            return server.Get(address);
        var call = new WebCall();
        World.Current.RunInNextFrame(() => call.Complete(error: null, coins));
        return call;
    }

    public WebCall Post(Uri address, IReadOnlyList<KeyValuePair<string, string>> form, string? key) => server.Post(address, form, key);
}
