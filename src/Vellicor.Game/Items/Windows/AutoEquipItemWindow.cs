namespace Vellicor.Game;

/// <summary>What would serve a hero better than what it wears. The player may take pieces off before all are put on.</summary>
public sealed class AutoEquipItemWindow : Component, iShow<List<SelectItemInfo>>
{
    const int Slots = (int)eEquipSlotType.Max, Columns = 5;

    readonly ItemSlot[] itemSlot = new ItemSlot[Slots];
    KitButton okButton = null!;    // bound by Build

    [Window(eMessageBoxType.AutoEquipItem)]
    public static SceneObject Build() => Kit.Window<AutoEquipItemWindow>("자동 장착", (window, body) =>
    {
        const float size = 88f, pitch = 104f;
        body.TranslatedLabel("* 영웅을 더 강하게 해 주는 아이템으로 교체됩니다.");
        Rect box = body.TakeHeight(2f * pitch);
        float left = box.X + (box.Width - (Columns - 1) * pitch - size) / 2f;
        for (int i = 0; i < Slots; i++)
            window.itemSlot[i] = Kit.ItemSlot(body.Object, left + i % Columns * pitch, box.Y + i / Columns * pitch, size, window.Remove, hasGradeFrame: true);
        body.Button("취소", MessageBoxManager.Instance.OnClick_Cancel);
        body.MainButton("장착", window.OnClick_Equip, button => window.okButton = button);
    }, WindowSize.Small with { Width = 648f });

    public void Show(List<SelectItemInfo> itemList)
    {
        for (int slot = 0; slot < Slots; slot++)
            itemSlot[slot].SetItem(itemList.Find(proposed => (int)proposed.toEquipSlotType == slot)?.item);
        okButton.IsEnabled = itemList.Count > 0;
        if (MissionManager.Instance.GetCurrentMissionID() == eMissionID.AutoEquipItem)
            SelectArrow.Instance.DoShow(okButton.Object);
    }

    public void OnClick_Equip()
    {
        SoundManager.PlayButtonClick();
        List<SelectItemInfo> items = [];
        for (int slot = 0; slot < Slots; slot++)
            if (itemSlot[slot].GetItem() is { } item)
                items.Add(new(item, (eEquipSlotType)slot));
        if (!Ownership.CheckStillOwned([.. items.Select(proposed => proposed.item)]))
        {
            this.CloseContainingWindow(eMessageBoxResult.Cancel);
            return;
        }
        CharacterInventoryUI.Instance.characterInfoItem.SetAutoEquipItem(items);
        this.CloseContainingWindow(eMessageBoxResult.Confirm);
        if (!MissionManager.Instance.CompleteIfCurrent(eMissionID.AutoEquipItem))
            Toast.Show("아이템을 장착 했습니다.");
    }

    /// <summary>A touch keeps the piece in the bag.</summary>
    void Remove(ItemInfo item)
    {
        Array.Find(itemSlot, cell => cell.GetItem() == item)!.SetEmpty();
        okButton.IsEnabled = Array.Exists(itemSlot, cell => !cell.IsEmpty());
    }
}
