namespace Vellicor.Game;

/// <summary>A slot for a potion. A touch on the empty slot lets the player choose a potion, and a touch on a filled one shows the potion's tooltip.</summary>
public sealed class PotionSlot : Component
{
    public const float Size = 80f;
    const float RemoveButtonSize = 34f, PlusSize = 36f;

    // Build sets these fields.
    PotionSlots slots = null!;
    ItemCell cell = null!;
    Sprite plusIcon = null!;
    KitButton removeButton = null!;

    bool isLocked;

    /// <summary>The potion in the slot, which is the same object as in the storage. Null if the slot is empty.</summary>
    public ItemInfo? ChosenPotion { get; private set; }

    public void SetPotion(ItemInfo potion)
    {
        ChosenPotion = potion;
        UpdatePotionAndButtons();
    }

    public void SetEmpty()
    {
        ChosenPotion = null;
        UpdatePotionAndButtons();
    }

    /// <summary>Locks the slot while a run is about to start, so that its potion can't be changed any more.</summary>
    public void SetLocked(bool isLocked)
    {
        this.isLocked = isLocked;
        UpdatePotionAndButtons();
    }

    internal static PotionSlot Build(SceneObject root, float x, float y, PotionSlots slots)
    {
        ItemCell cell = Kit.Cell(root, x, y, Size, hasQualityFrame: true);
        PotionSlot slot = cell.Object.AddComponent<PotionSlot>();
        cell.SetTouchHandler(slot.OnClick_Slot);
        slot.cell = cell;
        slot.slots = slots;

        const float plusPosition = (Size - PlusSize) / 2f;
        slot.plusIcon = Kit.Icon(cell.Object, new Rect(plusPosition, plusPosition, PlusSize, PlusSize), "plus");
        var removeButtonBox = new Rect(Size - RemoveButtonSize, 0f, RemoveButtonSize, RemoveButtonSize);
        slot.removeButton = Kit.SquareButton(cell.Object, removeButtonBox, "close", slot.OnClick_Remove, "button close");
        slot.UpdatePotionAndButtons();
        return slot;
    }

    void UpdatePotionAndButtons()
    {
        cell.Show(ChosenPotion is null ? null : ChosenPotion.GetCellContent() with { Count = "" });
        plusIcon.Object.SetActive(ChosenPotion is null && !isLocked);
        removeButton.Object.SetActive(ChosenPotion is not null && !isLocked);
    }

    void OnClick_Slot()
    {
        if (isLocked)
            return;
        SoundManager.PlayButtonClick();
        if (ChosenPotion is null)
            slots.ShowPotionChoice(this);
        else
            ToolTip.Instance.Show(ChosenPotion, Object, ePosDirection.Auto);
    }

    void OnClick_Remove()
    {
        SoundManager.PlayButtonClick();
        SetEmpty();
    }
}
