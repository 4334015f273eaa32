namespace Vellicor.Game;

/// <summary>
/// A row of the shop for materials. The player sets how many packs a touch on the button buys; the game remembers this for each server, material and quality.
/// </summary>
public sealed class ItemShopRow : Component
{
    public const float Height = 120f, Pitch = 128f;

    /// <summary>The largest number of packs that one touch can buy.</summary>
    const int MaxPacks = 100;

    /// <summary>How many purchases with jewels the player has to confirm. After these, the shop no longer asks.</summary>
    const int JewelPurchasesWithQuestion = 3;

    const string JewelPurchaseCountKey = "GetJewelItem";

    ItemSlot ownedItemSlot = null!;    // assigned by Build
    Stepper packStepper = null!;
    PriceButton purchaseButton = null!;
    ItemInfo item = null!;

    /// <summary>The packs that the player needs to reach <see cref="levelToReach"/>. 0 if he needs none, or has bought them.</summary>
    int missingPacks;

    /// <summary>The reinforce level for which the player needs the packs, or 0 if they are only for a single attempt.</summary>
    int levelToReach;

    /// <summary>Says what the player must do before he can use the material. Null if he can use it now.</summary>
    string? requirement;

    /// <summary>
    /// The setting that remembers how many packs the player has chosen. It contains this number minus 1, so that 0, the default, means one pack.
    /// </summary>
    string PacksKey => $"{DataManager.GetMainServer()}{DataManager.GetServer()}{DataManager.GetUserID()}{item.itemID}{(int)item.itemQuality}";

    /// <summary>The number of packs that the player has chosen last for this material and quality.</summary>
    int SavedPackCount
    {
        get => World.Settings.GetInt(PacksKey) + 1;
        set => World.Settings.SetInt(PacksKey, value - 1);
    }

    /// <summary>How many purchases the player has made with jewels.</summary>
    int JewelPurchaseCount
    {
        get => World.Settings.GetInt(JewelPurchaseCountKey);
        set => World.Settings.SetInt(JewelPurchaseCountKey, value);
    }

    eAssetType Asset => item.GetNeedAssetForPurchase();

    int PieceCount => item.GetAmountForPurchase() * packStepper.Value;

    long Price => (long)item.GetPriceForPurchase() * packStepper.Value;

    /// <param name="isHighlighted">Whether the player has opened the shop for this material.</param>
    /// <param name="missingPacks">The packs that the player still needs, or 0.</param>
    /// <param name="levelToReach">The reinforce level for which he needs them, or 0 if they are only for a single attempt.</param>
    internal static ItemShopRow Build(SceneObject list, float width, ItemInfo item, bool isHighlighted, int missingPacks, int levelToReach)
    {
        ListRow row = Kit.Row(list, width, Height);
        row.IsChosen = isHighlighted;
        ItemShopRow offer = row.Object.AddComponent<ItemShopRow>();
        offer.item = item;
        offer.missingPacks = missingPacks;
        offer.levelToReach = levelToReach;
        offer.requirement = GoodsRequirement.GetText(eAssetType.Item, item.itemID);
        offer.AddParts(row);
        offer.ChoosePacks();
        offer.UpdatePrice();
        return offer;
    }

    void AddParts(ListRow row)
    {
        const float stepperWidth = 300f;
        const long never = long.MaxValue;
        ownedItemSlot = row.AddItemSlot();
        ownedItemSlot.ShowOwnedCount(item);
        row.AddTitle(item.GetItemNameBBCode(needShort: false));
        SceneObject stepperContainer = row.AddRoomBelowTexts(Stepper.Height);
        var stepperBox = new Rect(0f, 0f, stepperWidth, Stepper.Height);
        packStepper = Kit.Stepper(stepperContainer, stepperBox, name: "", GetAmountText, OnChangedPacks);
        if (requirement is not null)
        {
            packStepper.Object.SetActive(false);
            Kit.Label(stepperContainer, stepperBox, requirement, Theme.Hint, fit: TextFit.WrapAndShrink);
        }
        purchaseButton = row.AddPriceButton("구입", Asset, price: 0, OnClick_Purchase);
        purchaseButton.AbbreviateFrom = never;
    }

    /// <summary>How many pieces the chosen packs contain. If they are those that the player needs to reach a level, names this level, too.</summary>
    string GetAmountText(int packCount)
    {
        string amount = $"×{(packCount * item.GetAmountForPurchase()).ToNumberFormat()}";
        bool sufficesForLevel = levelToReach > 0 && packCount == missingPacks;
        return sufficesForLevel ? $"{amount}\r\n[sub]{Locale.Text("+{0} 강화용", levelToReach)}[/sub]" : amount;
    }

    /// <summary>Sets the number of packs that the player needs now. If he needs no certain number, it is the one that he chose last time.</summary>
    void ChoosePacks()
    {
        bool needsPacks = missingPacks > 0;
        packStepper.SetValueAndLimits(needsPacks ? missingPacks : SavedPackCount, min: 1, MaxPacks);
    }

    public void OnClick_Purchase()
    {
        SoundManager.PlayButtonClick();
        if (requirement is not null)
        {
            Toast.ShowTranslated(requirement);
            return;
        }
        bool canPay = Payment.RequireAffordable(caller: null, Asset, Price, offersShop: false);
        if (!canPay || !InventoryManager.Instance.RequireRoom(item, PieceCount))
            return;

        bool mustConfirm = Asset == eAssetType.Jewel && JewelPurchaseCount < JewelPurchasesWithQuestion;
        if (mustConfirm)
            AskBeforePurchase();
        else
            BuyPacks();
    }

    void AskBeforePurchase()
    {
        string offeredItems = Phrase.ItemCount(item.GetItemName(needShort: false), PieceCount.ToNumberFormat());
        Payment.AskToBuy(caller: null, eAssetType.Jewel, Price,
            title: "아이템 구입", message: "{0}을 구입할까요?", ok: "구입", giveGoods: BuyPacks, isPaidOnDelivery: true, valueInMessage: offeredItems);
    }

    void BuyPacks()
    {
        if (!InventoryManager.Instance.RequireRoom(item, PieceCount))
            return;
        if (!Payment.TryBuy(caller: null, Asset, Price, () => InventoryManager.Instance.AddItem(item, PieceCount), offersShop: false))
            return;

        if (Asset == eAssetType.Jewel)
            JewelPurchaseCount++;
        missingPacks = 0;
        packStepper.SetValueAndLimits(packStepper.Value, min: 1, MaxPacks);    // updates the text, which no longer names a level
        Toast.Show("아이템을 구매했습니다.");
        ownedItemSlot.PlayArrival(purchaseButton.Object);
    }

    void OnChangedPacks()
    {
        SavedPackCount = packStepper.Value;
        UpdatePrice();
    }

    void UpdatePrice() => purchaseButton.ShowPrice(Asset, Price, isOffered: requirement is null);
}
