namespace Vellicor.Game;

/// <summary>A row of the alchemist's shop: a pack of potions, how many of them the player has, and a button that buys the pack.</summary>
public sealed class AlchemistPotionRow : Component, iWindowListener
{
    Label ownedCountLabel = null!;    // assigned by Build
    ItemInfo potion = null!;

    /// <summary>
    /// The version number of the storage when the window last counted how many of these potions the player owns. Each change of the storage increases this
    /// number.
    /// </summary>
    int shownVersion = -1;

    public static AlchemistPotionRow Build(SceneObject parent, float width, ItemInfo potion)
    {
        ListRow row = Kit.Row(parent, width);
        AlchemistPotionRow potionRow = row.Object.AddComponent<AlchemistPotionRow>();
        potionRow.potion = potion;

        ItemCell cell = row.AddCell();
        cell.Show(potion.GetCellContent() with { Count = $"×{potion.GetAmountForPurchase()}" });
        cell.ShowTooltipOnTouch(potion);
        row.AddTitle(potion.GetItemNameBBCode(needShort: false));
        potionRow.ownedCountLabel = row.AddLine();

        eAssetType asset = potion.GetNeedAssetForPurchase();
        PriceButton button = row.AddPriceButton("구입", asset, price: 0, potionRow.OnClick_Purchase);
        button.ShowPrice(asset, potion.GetPriceForPurchase());
        return potionRow;
    }

    protected override void OnFrame()
    {
        StorageManager storage = StorageManager.Instance;
        if (shownVersion == storage.Version)
            return;

        shownVersion = storage.Version;
        ownedCountLabel.Text = Phrase.NameAndValue(Locale.Text("보유량"), storage.GetItemCount(potion).ToNumberFormat());
    }

    void OnClick_Purchase()
    {
        SoundManager.PlayButtonClick();
        StorageManager storage = StorageManager.Instance;
        int count = potion.GetAmountForPurchase();
        if (!storage.RequireRoom(potion, count))
            return;

        bool isBought = Payment.TryBuy(this, potion.GetNeedAssetForPurchase(), potion.GetPriceForPurchase(), () => storage.AddItem(potion, count), offersShop: false);
        if (isBought)
            Toast.Show("아이템을 구매했습니다.");
    }
}
