namespace Vellicor.Game;

/// <summary>A material, what ten of it give, and the buttons for one of those and for all. Held, the first goes on faster and faster.</summary>
public sealed class ConvertItem : Component, iMessageBox
{
    public const float Height = 112f, Pitch = 120f;
    const float FirstDelay = 2f / 3f, LeastDelay = 0.05f, CellSize = 76f;

    ItemSlot baseItem = null!, upperItem = null!;    // bound by Build
    PriceButton convertButton = null!, allButton = null!;
    ItemInfo material = null!, product = null!;
    Action changed = null!;
    float heldTime, sinceLast;

    static InventoryManager bag => InventoryManager.Instance;

    int Need => material.GetMaterialAmountForConvert();
    int Possible => bag.GetItemCount(material) / Need;

    /// <param name="isWanted">The window was opened for it.</param>
    /// <param name="changed">Other rows may use the same gold.</param>
    internal static ConvertItem Build(SceneObject list, float width, ItemInfo material, bool isWanted, Action changed)
    {
        Panel panel = Kit.Panel(list, "material", new Rect(0f, 0f, width, Height));
        panel.HoldsAll = true;
        ConvertItem row = panel.Object.Add<ConvertItem>();
        (row.material, row.changed) = (material, changed);
        row.product = ItemData.Instance.GetItem(material.itemID, material.itemQuality + 1)!;
        Kit.Plate(panel.Object, new Rect(0f, 0f, width, Height), isWanted ? "row chosen" : "row");
        row.baseItem = Kit.ItemSlot(panel.Object, 12f, 18f, CellSize, row.Buy, hasGradeFrame: true);
        Kit.Raw(panel.Object, new Rect(92f, 20f, 54f, 28f), $"x{row.Need}", Look.Value, TextAlign.Centre);
        Kit.Icon(panel.Object, new Rect(102f, 52f, 32f, 32f), "right");
        row.upperItem = Kit.ItemSlot(panel.Object, 150f, 18f, CellSize, row.Buy, hasGradeFrame: true);
        row.convertButton = Kit.PriceButton(panel.Object, new Rect(244f, 14f, 156f, 84f), "변환", eAssetType.Gold, material.GetGoldAmountForConvert(), row.OnClick_Convert);
        row.allButton = Kit.PriceButton(panel.Object, new Rect(412f, 14f, 160f, 84f), "모두 변환", eAssetType.Gold, 0, row.OnClick_ConvertAll);
        row.UpdateCount();
        return row;
    }

    public void UpdateCount()
    {
        foreach (var (cell, item) in (ReadOnlySpan<(ItemSlot, ItemInfo)>)[(baseItem, material), (upperItem, product)])
        {
            item.SetItemCount(bag.GetItemCount(item));
            cell.SetItem(item);
        }
        int possible = Possible;
        convertButton.Offer(eAssetType.Gold, material.GetGoldAmountForConvert(), isReady: () => Possible > 0);
        allButton.Offer(eAssetType.Gold, (long)possible * material.GetGoldAmountForConvert(), isOffered: possible > 0);
    }

    /// <summary>Back from the shop.</summary>
    public void OnResult(eMessageBoxType messageBoxType, eMessageBoxResult result, SceneObject window) => changed();

    protected override void OnFixedStep()
    {
        if (!convertButton.Button.Button.IsHeld)
        {
            heldTime = sinceLast = 0f;
            return;
        }
        heldTime += World.DeltaTime;
        sinceLast += World.DeltaTime;
        if (sinceLast < Math.Max(FirstDelay - 0.5f * Math.Max(heldTime - FirstDelay, 0f), LeastDelay) || Possible == 0)
            return;
        sinceLast = 0f;
        Convert(1);
    }

    /// <summary>The price goes and all comes in one step; without room for the whole, nothing does.</summary>
    bool Convert(int count)
    {
        if (Possible < count || count == 0)
            return Refuse("재료가 부족합니다.");
        if (!bag.HasRoom(product, count))
        {
            Toast.Tell(eToastMessage.FullInventory);
            return false;
        }
        long gold = (long)count * material.GetGoldAmountForConvert();
        if (!DataManager.Instance.IsEnoughAsset(eAssetType.Gold, gold))
            return Refuse("필요한 재화가 부족합니다.");
        Payment.Take(this, eAssetType.Gold, gold);
        bag.ConsumeItem(material, count * Need);
        bag.AddItem(product, count);
        changed();
        return true;
    }

    static bool Refuse(string why)
    {
        Toast.Tell(why);
        return false;
    }

    void OnClick_Convert()
    {
        SoundManager.PlayButtonClick();
        if (heldTime < FirstDelay)
            Convert(1);
    }

    void OnClick_ConvertAll()
    {
        SoundManager.PlayButtonClick();
        Convert(Possible);
    }

    void Buy(ItemInfo item)
    {
        SoundManager.PlayButtonClick();
        MessageBoxManager.Instance.Show(this, eMessageBoxType.ItemShop, item);
    }
}
