namespace Vellicor.Game;

/// <summary>A material, what ten of it give, and the buttons for one of those and for all. The first one goes on while it is held.</summary>
public sealed class ConvertItem : Component
{
    public const float Height = 112f, Pitch = 120f;
    const float CellSize = 76f;

    ItemSlot baseItem = null!, upperItem = null!;    // bound by Build
    PriceButton allButton = null!;
    ItemInfo material = null!, product = null!;
    int shownVersion = -1;

    static InventoryManager bag => InventoryManager.Instance;

    int Need => material.GetMaterialAmountForConvert();

    /// <summary>Out of what isn't locked.</summary>
    int Possible => bag.GetCubeMaterialItemList([], material.itemType, material.itemID, material.itemQuality, reinforceLevel: 0).Sum(stack => stack.count) / Need;

    /// <param name="isWanted">The window was opened for it.</param>
    internal static ConvertItem Build(SceneObject list, float width, ItemInfo material, bool isWanted)
    {
        Panel panel = Kit.Panel(list, "material", new Rect(0f, 0f, width, Height));
        panel.CanBeCulled = true;
        ConvertItem row = panel.Object.AddComponent<ConvertItem>();
        (row.material, row.product) = (material, ItemData.Instance.GetItem(material.itemID, material.itemQuality + 1)!);
        Kit.NineSlice(panel.Object, new Rect(0f, 0f, width, Height), isWanted ? "row chosen" : "row");
        row.baseItem = Kit.ItemSlot(panel.Object, 12f, 18f, CellSize, Buy, hasGradeFrame: true);
        row.baseItem.ShowOwnedCount(material);
        Kit.Label(panel.Object, new Rect(92f, 20f, 54f, 28f), $"x{row.Need}", Theme.Value, TextAlign.Centre);
        Kit.Icon(panel.Object, new Rect(102f, 52f, 32f, 32f), "right");
        row.upperItem = Kit.ItemSlot(panel.Object, 150f, 18f, CellSize, Buy, hasGradeFrame: true);
        row.upperItem.ShowOwnedCount(row.product);
        PriceButton one = Kit.PriceButton(panel.Object, new Rect(244f, 14f, 156f, 84f), "변환", eAssetType.Gold, 0, clicked: null);
        one.ShowPrice(eAssetType.Gold, material.GetGoldAmountForConvert(), isReady: () => row.Possible > 0);
        HeldRepeat.Add(one.Button, () => row.Convert(1));
        row.allButton = Kit.PriceButton(panel.Object, new Rect(412f, 14f, 160f, 84f), "모두 변환", eAssetType.Gold, 0, row.OnClick_ConvertAll);
        row.UpdateCount();
        return row;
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
        if (Possible < count || count == 0)
            return Refuse(bag.GetItemCount(material) < Need ? "재료가 부족합니다." : "잠금이 설정된 아이템입니다.");
        if (!bag.HasRoom(product, count, bag.CountFreedSlots(material, count * Need)))
        {
            Toast.Show(eToastMessage.FullInventory);
            return false;
        }
        long gold = (long)count * material.GetGoldAmountForConvert();
        if (!DataManager.Instance.IsEnoughAsset(eAssetType.Gold, gold))
            return Refuse("필요한 재화가 부족합니다.");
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
