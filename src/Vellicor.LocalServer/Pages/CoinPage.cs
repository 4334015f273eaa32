using System.Web;

namespace Vellicor.LocalServer;

/// <summary>
/// Tells how many coins an account has. Coins are the play money with which somebody who plays alone pays in the store. The balance isn't stored:
/// it follows from the age of the account and its purchases.
/// </summary>
sealed class CoinPage(Realm realm)
{
    const long StartCoins = 50;

    /// <summary>The coins that an account gets with each new day.</summary>
    const long CoinsPerDay = 30;

    /// <summary>
    /// The number of coins that an account has, or null if there is no such account. The address of the request contains the account's number.
    /// </summary>
    public string? Answer(ServerRequest request, int mainServer)
    {
        int userNo = int.Parse(HttpUtility.ParseQueryString(request.Address.Query)["user"] ?? "");
        Account? account = Account.GetAll(realm.Database, mainServer).Find(account => account.UserNo == userNo);
        if (account is null)
            return null;

        DateTime firstDay = account.Created.ToDateTime().Date;
        long days = Math.Max(0, (realm.Clock.Now.Date - firstDay).Days);
        long coins = StartCoins + CoinsPerDay * days - StoreRequests.GetSpentCoins(realm.Database, userNo);
        return $"{coins}";
    }
}
