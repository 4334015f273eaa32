using Microsoft.AspNetCore.Http;

namespace Vellicor.LocalServer;

/// <summary>
/// Tells how many coins an account has. Coins are the play money with which somebody who plays alone pays in the store. The balance isn't stored:
/// it follows from the age of the account and its purchases.
/// </summary>
sealed class CoinPage(Realm realm)
{
    /// <summary>The coins of a new account.</summary>
    const long StartCoins = 50;

    /// <summary>The coins that an account gets with each new day.</summary>
    const long CoinsPerDay = 30;

    /// <param name="user">The number of the account; a field of the address.</param>
    public async Task<IResult> Get(int mainServer, int user)
    {
        long? coins = await realm.Run(() => GetCoins(mainServer, user)).ConfigureAwait(false);
        return coins is null ? Results.NotFound() : Results.Text($"{coins}");
    }

    /// <summary>The balance of an account, or null if there is no such account.</summary>
    long? GetCoins(int mainServer, int userNo)
    {
        Account? account = Account.GetAll(realm.Database, mainServer).Find(account => account.UserNo == userNo);
        if (account is null)
            return null;

        DateTime firstDay = account.Created.ToDateTime().Date;
        long days = Math.Max(0, (realm.Clock.Now.Date - firstDay).Days);
        return StartCoins + CoinsPerDay * days - StoreModes.GetSpentCoins(realm.Database, userNo);
    }
}
