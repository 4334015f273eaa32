/*
 * Builds one list row that turns several pieces of a material into the same item one quality
 * higher, for gold. Build fills the row and ties both buttons to Convert, which makes every check
 * before it changes gold or bag. OnFrame watches the bag's version and has UpdateCount renew the
 * price for converting all, since that price depends on the bag's content.
 */
namespace Vellicor.Game;

/// <summary>A material, what ten of it give, and the buttons for one of those and for all. The first one goes on while it is held.</summary>
public sealed class ConvertItem : Component
{
    public const float Height = 112f, Pitch = 120f;

    ItemSlot baseItem = null!, upperItem = null!;    // bound by Build
    PriceButton allButton = null!;
    ItemInfo material = null!, product = null!;
    /// <summary>
    /// Bag version for which the price on allButton was last worked out; OnFrame compares it with
    /// the current one.
    /// </summary>
    int shownVersion = -1;

    static InventoryManager bag => InventoryManager.Instance;

    int Need => material.GetMaterialAmountForConvert();

    /// <summary>Out of what isn't locked.</summary>
    int Possible => bag.GetCubeMaterialItemList([], material.itemType, material.itemID, material.itemQuality, reinforceLevel: 0).Sum(stack => stack.count) / Need;

    /// <param name="isWanted">The window was opened for it.</param>
    internal static ConvertItem Build(SceneObject list, float width, ItemInfo material, bool isWanted)
    {
        const float buttonWidth = 153f;
        ListRow row = Kit.Row(list, width, Height);
        row.IsChosen = isWanted;
        ConvertItem conversion = row.Object.AddComponent<ConvertItem>();
        conversion.material = material;
        // The material must exist in the next quality, because the result is used without a null
        // check.
        conversion.product = ItemData.Instance.GetItem(material.itemID, material.itemQuality + 1)!;
        conversion.baseItem = row.AddItemSlot(Buy);
        conversion.baseItem.ShowOwnedCount(material);
        AddArrow(row, $"x{conversion.Need}");
        conversion.upperItem = row.AddItemSlot(Buy);
        conversion.upperItem.ShowOwnedCount(conversion.product);
        PriceButton convertOneButton = row.AddPriceButton("변환", eAssetType.Gold, price: 0, clicked: null, buttonWidth);
        // The price of a single conversion doesn't depend on the bag, so it is set once; only the
        // readiness is asked again through the lambda.
        convertOneButton.ShowPrice(eAssetType.Gold, material.GetGoldAmountForConvert(), isReady: () => conversion.Possible > 0);
        HeldRepeat.Add(convertOneButton.Button, () => conversion.Convert(1));
        conversion.allButton = row.AddPriceButton("모두 변환", eAssetType.Gold, price: 0, conversion.OnClick_ConvertAll, buttonWidth);
        // Needs allButton and material, so it comes after both are assigned.
        conversion.UpdateCount();
        return conversion;
    }

    /// <summary>An arrow from the material to its product, with the number that is needed above it.</summary>
    static void AddArrow(ListRow row, string need)
    {
        const float width = 54f, textHeight = 30f, arrowSize = 32f;
        SceneObject place = row.AddPlace(width, textHeight + arrowSize);
        Kit.Label(place, new Rect(0f, 0f, width, textHeight), need, Theme.Value, TextAlign.Centre);
        Kit.Icon(place, new Rect(0f, textHeight, width, arrowSize), "right");
    }

    protected override void OnFrame()
    {
        if (shownVersion != bag.Version)
            UpdateCount();
    }

    public void UpdateCount()
    {
        shownVersion = bag.Version;
        allButton.ShowPrice(eAssetType.Gold, (long)Possible * material.GetGoldAmountForConvert(), isReady: () => Possible > 0);
    }

    /// <summary>The price goes and all comes in one step; without room for the whole, nothing does.</summary>
    bool Convert(int count)
    {
        // Possible adds up the unlocked stacks before dividing: with a need of 10, stacks of 6 and
        // 7 allow one conversion. A count of 0 comes from the button for all when nothing can be
        // converted, and is refused here with a reason.
        if (Possible < count || count == 0)
            return Refuse(bag.GetItemCount(material) < Need ? "재료가 부족합니다." : "잠금이 설정된 아이템입니다.");
        // Slots that the used material will leave empty count as room, although nothing has been
        // consumed yet.
        if (!bag.HasRoom(product, count, bag.CountFreedSlots(material, count * Need)))
        {
            Toast.Show(eToastMessage.FullInventory);
            return false;
        }
        // The cast comes before the multiplication, so that a large count can't overflow an int.
        long gold = (long)count * material.GetGoldAmountForConvert();
        if (!DataManager.Instance.IsEnoughAsset(eAssetType.Gold, gold))
            return Refuse("필요한 재화가 부족합니다.");
        // Changes begin only here, below all refusals, so a refused conversion costs nothing.
        Payment.TryTakePrice(caller: null, eAssetType.Gold, gold);
        bag.ConsumeItem(material, count * Need);
        bag.AddItem(product, count);
        upperItem.PlayArrival(baseItem.Object);
        return true;
    }

    static bool Refuse(string why)
    {
        Toast.Show(why);
        return false;
    }

    void OnClick_ConvertAll()
    {
        SoundManager.PlayButtonClick();
        Convert(Possible);
    }

    static void Buy(ItemInfo item)
    {
        SoundManager.PlayButtonClick();
        MessageBoxManager.Instance.Show(null, eMessageBoxType.ItemShop, item);
    }
}
