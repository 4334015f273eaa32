namespace Vellicor.Game;

/// <summary>A cell that shows one of the game's items, or none. A touch shows the item's tooltip unless the cell has another purpose.</summary>
public sealed partial class ItemSlot : Component
{
    ItemCell cell = null!;    // assigned by Build
    Action<ItemInfo>? onTouched;
    float size;
    ItemInfo? item;

    /// <summary>Called for a touch while the cell is empty.</summary>
    public Action? EmptyTouched { private get; set; }

    /// <summary>Shows a red dot on the cell for as long as something useful can be done there.</summary>
    public void MarkWhile(Func<bool> isUseful) => Mark.Add(Object, size, isUseful);

    public ItemInfo? GetItem() => item;

    public bool IsEmpty() => item is null;

    public void SetItem(ItemInfo? item)
    {
        this.item = item;
        showsOwnedCount = false;
        countAnimation?.Stop();
        UpdateCell();
    }

    public void SetEmpty() => SetItem(null);

    /// <summary>Shows the item anew, after its level, count, lock or socket has changed.</summary>
    public void UpdateCell() => cell.Show(item?.GetCellContent());

    internal static ItemSlot Build(SceneObject parent, float x, float y, float size, Action<ItemInfo>? onTouched, bool hasQualityFrame)
    {
        ItemCell cell = Kit.Cell(parent, x, y, size, onClicked: null, hasQualityFrame);
        ItemSlot slot = cell.Object.AddComponent<ItemSlot>();
        slot.cell = cell;
        slot.onTouched = onTouched;
        slot.size = size;
        cell.SetTouchHandler(slot.OnClick_Cell);
        return slot;
    }

    void OnClick_Cell()
    {
        if (item is null)
        {
            EmptyTouched?.Invoke();
            return;
        }
        SoundManager.PlayButtonClick();
        if (onTouched is not null)
            onTouched(item);
        else
            ToolTip.Instance.Show(item, Object, ePosDirection.Auto);
    }
}

public static partial class Kit
{
    /// <param name="onTouched">Called with the touched item; null to show its tooltip.</param>
    public static ItemSlot ItemSlot(SceneObject parent, float x, float y, float size, Action<ItemInfo>? onTouched = null, bool hasQualityFrame = false) =>
        Game.ItemSlot.Build(parent, x, y, size, onTouched, hasQualityFrame);

    /// <summary>The picture, texts and badges with which a cell shows an item.</summary>
    public static CellContent GetCellContent(this ItemInfo item) => new(item.GetAtlas(), item.GetSprite(), item.GetQualityLetter())
    {
        Count = item.HasStatLines() ? "" : item.count.ToNumberFormat(),
        UpperLeftText = GetReinforceText(item),
        IsLocked = item.itemLock,
        HasSocket = item.HasSocket(),
        JewelPicture = item.HasSocketItem() ? item.GetSocketItemSprite() : "",
        JewelLevelText = item.HasSocketItem() ? GetReinforceText(item.socketItem!) : "",
    };

    /// <summary>The item's quality as a letter: C, B, A or S.</summary>
    public static char GetQualityLetter(this ItemInfo item)
    {
        string qualityName = item.itemQuality.ToString();
        return qualityName[0];
    }

    static string GetReinforceText(ItemInfo item) => item.reinforceLevel > 0 ? $"+{item.reinforceLevel}" : "";
}
