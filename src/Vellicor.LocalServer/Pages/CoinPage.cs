using Microsoft.AspNetCore.Http;

namespace Vellicor.LocalServer;

/// <summary>
/// The coins with which a player at home pays in the store: some at first, a few more each day, less what the books say was bought. Nobody
/// has to keep a balance, so none can be lost.
/// </summary>
sealed class CoinPage(Realm realm)
{
    const long First = 50, Daily = 30;

    public async Task<IResult> Get(int main, int user) =>
        await realm.Do(() => Count(main, user)).ConfigureAwait(false) is { } coins ? Results.Text($"{coins}") : Results.NotFound();

    long? Count(int main, int user)
    {
        if (Account.GetAll(realm.Database, main).Find(account => account.UserNo == user) is not { } account)
            return null;
        long days = Math.Max(0, (realm.Clock.Now.Date - account.Created.ToDateTime().Date).Days);
        return First + Daily * days - StoreModes.Paid(realm.Database, user);
    }
}
