/*
 * Builds a shop row in which the player picks a number of packs and buys them with one touch.
 * Build binds the fields that the other members read, so it has to run first. A change of the
 * stepper goes to OnChangedPacks, which stores the number and refreshes the price. A touch on the
 * button goes to OnClick_Purchase, which checks funds and room, then runs DoPurchase directly or
 * by way of a question.
 */
namespace Vellicor.Game;

/// <summary>A material for sale, in packs. How many packs a touch buys is remembered.</summary>
public sealed class ItemShopItem : Component
{
    public const float Height = 120f, Pitch = 128f;
    const int MaxPacks = 100;

    /// <summary>So many purchases with jewels are asked about.</summary>
    const int QuestionsForJewels = 3;

    /// <summary>
    /// Contains no account or item, unlike Key, so purchases of different materials add to the same
    /// count.
    /// </summary>
    const string JewelKey = "GetJewelItem";

    ItemSlot cell = null!;    // bound by Build
    Stepper packs = null!;
    PriceButton button = null!;
    ItemInfo item = null!;

    /// <summary>One for each account, item and grade.</summary>
    string Key => $"{DataManager.GetMainServer()}{DataManager.GetServer()}{DataManager.GetUserID()}{item.itemID}{(int)item.itemQuality}";

    int Amount => item.GetAmountForPurchase() * packs.Value;
    /// <summary>
    /// Widened before the multiplication, so that the product is computed as a long and can't
    /// overflow an int.
    /// </summary>
    long Price => (long)item.GetPriceForPurchase() * packs.Value;

    /// <param name="isWanted">The shop was opened for it.</param>
    /// <param name="missing">Packs that a deed lacks. It offers as many as last time, unless that is less, or too dear.</param>
    internal static ItemShopItem Build(SceneObject list, float width, ItemInfo item, bool isWanted, int missing)
    {
        const float stepperWidth = 300f;
        ListRow row = Kit.Row(list, width, Height);
        row.IsChosen = isWanted;
        ItemShopItem offer = row.Object.AddComponent<ItemShopItem>();
        offer.item = item;
        offer.cell = row.AddItemSlot();
        offer.cell.ShowOwnedCount(item);
        row.AddTitle(item.GetItemNameBBCode(needShort: false));
        SceneObject stepperPlace = row.AddPlaceBelowTexts(Stepper.Height);
        offer.packs = Kit.Stepper(stepperPlace, new Rect(0f, 0f, stepperWidth, Stepper.Height), name: "", packs => $"x{packs * item.GetAmountForPurchase()}", offer.OnChangedPacks);
        offer.button = row.AddPriceButton("구입", item.GetNeedAssetForPurchase(), price: 0, offer.OnClick_Purchase);
        offer.button.AbbreviateFrom = long.MaxValue;
        // The setting holds packs minus 1, so 0 means one pack. Key reads the item, which must be
        // set by now.
        offer.packs.SetWithoutNotifying(offer.World.Settings.GetInt(offer.Key) + 1, min: 1, MaxPacks);
        bool isTooDear = !DataManager.Instance.IsEnoughAsset(item.GetNeedAssetForPurchase(), offer.Price);
        // With 5 packs remembered, 8 missing gives 8. 3 missing leaves 5, or gives 3 if 5 are too
        // dear.
        if (missing > offer.packs.Value || missing > 0 && isTooDear)
            offer.packs.SetWithoutNotifying(missing, min: 1, MaxPacks);
        offer.UpdatePrice();
        return offer;
    }

    public void OnClick_Purchase()
    {
        SoundManager.PlayButtonClick();
        eAssetType asset = item.GetNeedAssetForPurchase();
        if (!Payment.CheckAffordable(caller: null, asset, Price, showPlusIcon: false) || !HasRoom())
            return;
        // Counts 0, 1 and 2 lead to the question; from 3 on, the purchase starts at once.
        if (asset == eAssetType.Jewel && World.Settings.GetInt(JewelKey) < QuestionsForJewels)
            Payment.AskToBuy(caller: null, eAssetType.Jewel, Price, "아이템 구입", "{0}을 구입할까요?", "구입", DoPurchase, paysLater: true,
                value: Phrase.ItemCount(item.GetItemName(needShort: false), Amount.ToNumberFormat()));
        else
            DoPurchase();
    }

    bool HasRoom() => MaterialSource.RequireRoom(item, Amount);

    void DoPurchase()
    {
        eAssetType asset = item.GetNeedAssetForPurchase();
        // Fixed before the payment, so that the callback adds this amount whatever the stepper
        // shows by then.
        int amount = Amount;
        // Room is checked again because the question may have come in between.
        if (!HasRoom() || !Payment.TryBuy(caller: null, asset, Price, () => InventoryManager.Instance.AddItem(item, amount), showPlusIcon: false))
            return;
        // Reached only after a successful purchase, so refused or failed ones don't use up a
        // question.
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
