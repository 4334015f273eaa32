namespace Vellicor.Game;

/// <summary>A material for sale, in packs. How many packs a touch buys is remembered.</summary>
public sealed class ItemShopItem : Component
{
    public const float Height = 120f, Pitch = 128f;
    const int MaxPacks = 100;

    /// <summary>So many purchases with jewels are asked about.</summary>
    const int QuestionsForJewels = 3;

    const string JewelKey = "GetJewelItem";

    ItemSlot cell = null!;    // bound by Build
    Stepper packs = null!;
    PriceButton button = null!;
    ItemInfo item = null!;

    /// <summary>One for each account, item and grade.</summary>
    string Key => $"{DataManager.GetMainServer()}{DataManager.GetServer()}{DataManager.GetUserID()}{item.itemID}{(int)item.itemQuality}";

    int Amount => item.GetAmountForPurchase() * packs.Value;
    long Price => (long)item.GetPriceForPurchase() * packs.Value;

    /// <param name="isWanted">The shop was opened for it.</param>
    /// <param name="missing">Packs that a deed lacks. It offers as many as last time, unless that is less, or too dear.</param>
    internal static ItemShopItem Build(SceneObject list, float width, ItemInfo item, bool isWanted, int missing)
    {
        Panel panel = Kit.Panel(list, "offer", new Rect(0f, 0f, width, Height));
        panel.CanBeCulled = true;
        ItemShopItem row = panel.Object.AddComponent<ItemShopItem>();
        row.item = item;
        Kit.NineSlice(panel.Object, new Rect(0f, 0f, width, Height), isWanted ? "row chosen" : "row");
        row.cell = Kit.ItemSlot(panel.Object, 12f, 20f, 80f, hasGradeFrame: true);
        row.cell.ShowOwnedCount(item);
        Kit.Label(panel.Object, new Rect(106f, 8f, 290f, 28f), item.GetItemNameBBCode(needShort: false), Theme.RowTitle with { Size = 20f });
        row.packs = Kit.Stepper(panel.Object, new Rect(104f, 40f, 300f, 0f), "", packs => $"x{packs * item.GetAmountForPurchase()}", row.OnChangedPacks);
        row.button = Kit.PriceButton(panel.Object, new Rect(width - 168f, 18f, 156f, 84f), "구입", item.GetNeedAssetForPurchase(), 0, row.OnClick_Purchase);
        row.button.AbbreviateFrom = long.MaxValue;
        row.packs.SetWithoutNotifying(row.World.Settings.GetInt(row.Key) + 1, least: 1, MaxPacks);
        if (missing > row.packs.Value || missing > 0 && !DataManager.Instance.IsEnoughAsset(item.GetNeedAssetForPurchase(), row.Price))
            row.packs.SetWithoutNotifying(missing, least: 1, MaxPacks);
        row.UpdatePrice();
        return row;
    }

    public void OnClick_Purchase()
    {
        SoundManager.PlayButtonClick();
        eAssetType asset = item.GetNeedAssetForPurchase();
        if (!Payment.CheckAffordable(caller: null, asset, Price, showPlusIcon: false) || !HasRoom())
            return;
        if (asset == eAssetType.Jewel && World.Settings.GetInt(JewelKey) < QuestionsForJewels)
            Payment.AskToBuy(caller: null, eAssetType.Jewel, Price, "아이템 구입", "{0}을 구입할까요?", "구입", DoPurchase, paysLater: true,
                value: Phrase.ItemCount(item.GetItemName(needShort: false), Amount.ToNumberFormat()));
        else
            DoPurchase();
    }

    bool HasRoom() => MaterialSource.HasRoom(item, Amount);

    void DoPurchase()
    {
        eAssetType asset = item.GetNeedAssetForPurchase();
        int amount = Amount;
        if (!HasRoom() || !Payment.TryBuy(caller: null, asset, Price, () => InventoryManager.Instance.AddItem(item, amount), showPlusIcon: false))
            return;
        if (asset == eAssetType.Jewel)
            World.Settings.SetInt(JewelKey, World.Settings.GetInt(JewelKey) + 1);
        Toast.Show("아이템을 구매했습니다.");
        cell.PlayArrival(button.Object);
    }

    void OnChangedPacks()
    {
        World.Settings.SetInt(Key, packs.Value - 1);
        UpdatePrice();
    }

    void UpdatePrice() => button.ShowPrice(item.GetNeedAssetForPurchase(), Price);
}
