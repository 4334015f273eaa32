/*
 * Sells one potion pack as a row in a list. Build fills in the name, pack size and price once,
 * while OnFrame keeps the owned count current by comparing storage versions. A touch on the button
 * checks for room first and turns to payment only afterwards.
 */
namespace Vellicor.Game;

/// <summary>A potion that the alchemist sells.</summary>
public sealed class AlchemistCampPotionItem : Component, iMessageBox
{
    Label stock = null!;    // bound by Build
    ItemInfo item = null!;
    eAssetType pays;
    /// <summary>
    /// Differs from any storage version of 0 or more, so that the first frame writes the count.
    /// </summary>
    int shownVersion = -1;

    public static AlchemistCampPotionItem Build(SceneObject parent, float width, ItemInfo potion)
    {
        ListRow row = Kit.Row(parent, width);
        AlchemistCampPotionItem offer = row.Object.AddComponent<AlchemistCampPotionItem>();
        offer.item = potion;
        offer.pays = potion.GetNeedAssetForPurchase();
        ItemCell cell = row.AddCell();
        cell.Show(potion.ToCell() with { Count = $"x{potion.GetAmountForPurchase()}" });
        cell.Explain(potion);
        row.AddTitle(potion.GetItemNameBBCode(needShort: false));
        offer.stock = row.AddLine();
        // The price of 0 is replaced at once by ShowPrice.
        row.AddPriceButton("구입", offer.pays, 0, offer.OnClick_Purchase).ShowPrice(offer.pays, potion.GetPriceForPurchase());
        return offer;
    }

    protected override void OnFrame()
    {
        StorageManager storage = StorageManager.Instance;
        if (shownVersion == storage.Version)
            return;
        shownVersion = storage.Version;
        stock.Text = Phrase.NameAndValue(Locale.Text("보유량"), storage.GetItemCount(item).ToNumberFormat());
    }

    void OnClick_Purchase()
    {
        SoundManager.PlayButtonClick();
        int count = item.GetAmountForPurchase();
        // The potions are added by the callback handed to TryBuy, and the success message appears
        // only if TryBuy returns true.
        if (!StorageManager.Instance.HasRoom(item, count))
            Toast.Show(eToastMessage.FullStorage);
        else if (Payment.TryBuy(this, pays, item.GetPriceForPurchase(), () => StorageManager.Instance.AddItem(item, count), showPlusIcon: false))
            Toast.Show("아이템을 구매했습니다.");
    }
}
