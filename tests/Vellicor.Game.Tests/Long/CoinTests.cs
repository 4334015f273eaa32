namespace Vellicor.Game.Tests;

/// <summary>Play coins are a second income, about as large as the first: so what they buy is a choice.</summary>
public class CoinTests
{
    const int Month = 30;

    [Fact, Trait("Length", "Long")]
    public void A_months_coins_buy_about_what_a_month_of_playing_earns()
    {
        const float visit = 15f;
        var adept = new SkilledPlayer();
        Dictionary<eAssetType, long> earned = [];
        List<long> coins = [];
        using var player = new DailyPlayer(seed: 3)
        {
            Errands = play =>
            {
                IncomeCounter.StartCounting(play.World, earned);
                adept.UseAllFeatures(play);
                coins.Add(FullPurse.CountReal(play));
            },
        };
        for (int day = 0; day <= Month; day++)
        {
            player.Play(visit);
            player.CloseAndReturn(hours: 24f - visit / 60f);
        }
        long first = coins[0], ofMonth = coins[^1] - first, jewels = earned[eAssetType.Jewel];
        // Of two packs the second one counts twice.
        float bought = ofMonth * 1.5f * 5200 / Price(Global.JEWEL3);
        TestContext.Current.TestOutputHelper?.WriteLine($"A month earns {string.Join(", ", earned.Select(asset => $"{asset.Value} {asset.Key}"))}; its {ofMonth} coins buy {bought:0} jewels, the first day's {first} a pack for {Global.Products.Min(product => product.Coins)}.");
        Assert.InRange(bought, jewels * 0.7f, jewels * 1.5f);
        Assert.Equal(1, first / Global.Products.Min(product => product.Coins));    // one small thing
    }

    static int Price(string id) => Global.Products.First(product => product.ID == id).Coins;
}
