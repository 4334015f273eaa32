namespace Vellicor.Game;

/// <summary>
/// A row of the window that converts materials. It shows a material, the better material that the player gets for several pieces of it, and two buttons. One
/// converts once, and again and again while it is held down; the other converts as often as possible.
/// </summary>
public sealed class ConversionRow : Component
{
    public const float Height = 112f, Pitch = 120f;

    ItemSlot materialCell = null!, productCell = null!;    // assigned by Build
    PriceButton convertAllButton = null!;

    ItemInfo material = null!, product = null!;

    /// <summary>The version number of the bag when the price was updated last. Each change of the bag increases this number.</summary>
    int shownVersion = -1;

    static InventoryManager Bag => InventoryManager.Instance;

    /// <summary>Pieces of the material that one piece of the product takes.</summary>
    int NeededCount => material.GetMaterialCountForConversion();

    /// <summary>How many pieces of the product can be made out of the material that the player has.</summary>
    int PossibleCount => Bag.CountPossibleConversions(material);

    /// <param name="isHighlighted">Whether the player has opened the window for this material.</param>
    internal static ConversionRow Build(SceneObject list, float width, ItemInfo material, bool isHighlighted)
    {
        ListRow row = Kit.Row(list, width, Height);
        row.IsChosen = isHighlighted;
        ConversionRow conversion = row.Object.AddComponent<ConversionRow>();
        conversion.material = material;
        conversion.product = ItemData.Instance.GetItem(material.itemID, material.itemQuality + 1)!;

        conversion.materialCell = row.AddItemSlot(OpenShop);
        conversion.materialCell.ShowOwnedCount(material);
        AddArrow(row, $"×{conversion.NeededCount}");
        conversion.productCell = row.AddItemSlot(OpenShop);
        conversion.productCell.ShowOwnedCount(conversion.product);
        conversion.AddButtons(row);
        return conversion;
    }

    /// <summary>
    /// Adds the buttons that convert once or as often as possible. The price of the first one stays the same, the price of the second one depends on the bag's
    /// content.
    /// </summary>
    void AddButtons(ListRow row)
    {
        const float buttonWidth = 153f;
        PriceButton convertOneButton = row.AddPriceButton("변환", eAssetType.Gold, price: 0, onClicked: null, buttonWidth);
        convertOneButton.ShowPrice(eAssetType.Gold, material.GetGoldForConversion(), isReady: () => PossibleCount > 0);
        HeldRepeat.Add(convertOneButton.KitButton, () => TryConvert(1));
        convertAllButton = row.AddPriceButton("모두 변환", eAssetType.Gold, price: 0, OnClick_ConvertAll, buttonWidth);
        UpdateConvertAllPrice();
    }

    /// <summary>Adds an arrow from the material to its product, with the needed count above it.</summary>
    static void AddArrow(ListRow row, string neededCount)
    {
        const float width = 54f, textHeight = 30f, arrowSize = 32f;
        SceneObject container = row.AddEmptyPart(width, textHeight + arrowSize);
        Kit.Label(container, new Rect(0f, 0f, width, textHeight), neededCount, Theme.Value, TextAlign.Centre);
        Kit.Icon(container, new Rect(0f, textHeight, width, arrowSize), "right");
    }

    protected override void OnFrame()
    {
        if (shownVersion != Bag.Version)
            UpdateConvertAllPrice();
    }

    void UpdateConvertAllPrice()
    {
        shownVersion = Bag.Version;
        long price = (long)PossibleCount * material.GetGoldForConversion();
        convertAllButton.ShowPrice(eAssetType.Gold, price, isReady: () => PossibleCount > 0);
    }

    /// <summary>Converts material into some pieces of the product. If gold, material or room is missing, nothing changes and the player is told why.</summary>
    /// <returns>Whether the pieces were made.</returns>
    bool TryConvert(int count)
    {
        bool isPossible = count > 0 && count <= PossibleCount;
        if (!isPossible)
        {
            bool isMaterialMissing = Bag.GetItemCount(material) < NeededCount;
            Toast.Show(isMaterialMissing ? "재료가 부족합니다." : "잠금이 설정된 아이템입니다.");
            return false;
        }

        int usedCount = count * NeededCount;
        int slotsFreedByMaterial = Bag.CountFreedSlots(material, usedCount);
        if (!Bag.RequireRoom(product, count, slotsFreedByMaterial))
            return false;

        long gold = (long)count * material.GetGoldForConversion();
        if (!DataManager.Instance.IsEnoughAsset(eAssetType.Gold, gold))
        {
            Toast.Show("필요한 재화가 부족합니다.");
            return false;
        }

        Payment.TryPay(caller: null, eAssetType.Gold, gold);
        Bag.ConsumeItem(material, usedCount);
        Bag.AddItem(product, count);
        productCell.PlayArrival(materialCell.Object);
        return true;
    }

    void OnClick_ConvertAll()
    {
        SoundManager.PlayButtonClick();
        TryConvert(PossibleCount);
    }

    static void OpenShop(ItemInfo item)
    {
        SoundManager.PlayButtonClick();
        WindowManager.Instance.Show(caller: null, eWindowType.ItemShop, item);
    }
}
