namespace Vellicor.Game.Tests;

/// <summary>Buys for coins. Whatever is lost on the way, the player must pay once and get the goods once.</summary>
public abstract class PurchasePlay
{
    /// <summary>The price in coins and the number of jewels of <see cref="Pack"/>. Every second purchase gives twice as many.</summary>
    protected const int Price = 45, Jewels = 500;

    protected static UserData User => DataManager.Instance.userData;

    /// <summary>The pack of jewels that most tests buy.</summary>
    protected static StoreInfo Pack => FindOffer(eStoreItemID.CashToJewel1);

    protected static long MailedJewels => CountMailed(eAssetType.Jewel);

    protected static StoreInfo FindOffer(eStoreItemID id) => User.storeData.FindOffer(id)!;

    protected static long CountMailed(eAssetType type) =>
        User.mailData.mailList.SelectMany(mail => mail.assetList).Where(asset => asset.assetType == type).Sum(asset => asset.amount);

    /// <summary>Opens the question before a purchase and confirms it.</summary>
    internal static Purchase Buy(StoreInfo offer)
    {
        var purchase = new Purchase();
        WindowManager.Instance.Show(purchase, eWindowType.PurchaseConfirm, offer);
        Confirm();
        return purchase;
    }

    /// <summary>Touches the button of the question before a purchase.</summary>
    protected static void Confirm() => Window.GetRequiredComponent<PurchaseConfirm>().OnClick_Purchase();

    /// <summary>The number of coins that the window and the store show, as a part of a longer text.</summary>
    protected static string ReadCoins()
    {
        IAPManager.Instance.Service.UpdateBalance();
        Wait(seconds: 1f);
        return IAPManager.Instance.Service.BalanceText;
    }

    /// <summary>Notes how the question before a purchase has closed: with Confirm if the player has got the goods.</summary>
    internal sealed class Purchase : iWindowListener, iStoreResult
    {
        public List<eWindowResult> Results { get; } = [];

        public void OnResult(eRealStoreItemID itemID, eStorePurchaseResult result) { }

        public void OnResult(eWindowType windowType, eWindowResult result, SceneObject window) => Results.Add(result);
    }
}
