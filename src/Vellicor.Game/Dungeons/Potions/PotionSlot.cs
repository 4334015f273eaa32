namespace Vellicor.Game;

/// <summary>A slot for a potion. A touch on the empty slot lets the player choose a potion, and a touch on a filled one shows the potion's tooltip.</summary>
public sealed class PotionSlot : Component
{
    public const float Size = 80f;
    const float RemoveButtonSize = 34f, PlusSize = 36f;

    // Build sets these.
    PotionSlots parent = null!;
    ItemCell cell = null!;
    Sprite plus = null!;
    KitButton removeButton = null!;

    ItemInfo? item;
    bool isDisable;

    /// <summary>The potion in the slot, which is the same object as in the storage. Null if the slot is empty.</summary>
    public ItemInfo? GetItem() => item;

    public void Init(ItemInfo item)
    {
        this.item = item;
        UpdateInfo();
    }

    public void SetEmpty()
    {
        item = null;
        UpdateInfo();
    }

    /// <summary>Sets whether the potion can't be changed, because a run is about to start.</summary>
    public void SetDisable(bool isDisable)
    {
        this.isDisable = isDisable;
        UpdateInfo();
    }

    internal static PotionSlot Build(SceneObject root, float x, float y, PotionSlots parent)
    {
        ItemCell cell = Kit.Cell(root, x, y, Size, hasGradeFrame: true);
        PotionSlot slot = cell.Object.AddComponent<PotionSlot>();
        cell.SetTouchHandler(slot.OnClick_ItemInfo);
        slot.cell = cell;
        slot.parent = parent;

        const float plusPosition = (Size - PlusSize) / 2f;
        slot.plus = Kit.Icon(cell.Object, new Rect(plusPosition, plusPosition, PlusSize, PlusSize), "plus");
        var removeButtonBox = new Rect(Size - RemoveButtonSize, 0f, RemoveButtonSize, RemoveButtonSize);
        slot.removeButton = Kit.SquareButton(cell.Object, removeButtonBox, "close", slot.OnClick_Remove, "button close");
        slot.UpdateInfo();
        return slot;
    }

    void UpdateInfo()
    {
        cell.Show(item is null ? null : item.GetCellContent() with { Count = "" });
        plus.Object.SetActive(item is null && !isDisable);
        removeButton.Object.SetActive(item is not null && !isDisable);
    }

    void OnClick_ItemInfo()
    {
        if (isDisable)
            return;
        SoundManager.PlayButtonClick();
        if (item is null)
            parent.ShowPotionChoice(this);
        else
            ToolTip.Instance.Show(item, Object, ePosDirection.Auto);
    }

    void OnClick_Remove()
    {
        SoundManager.PlayButtonClick();
        SetEmpty();
    }
}
