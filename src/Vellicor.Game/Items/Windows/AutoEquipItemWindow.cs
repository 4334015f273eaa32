namespace Vellicor.Game;

/// <summary>The window that proposes better equipment for a hero. The player can reject single items before the hero puts on the others.</summary>
public sealed class AutoEquipItemWindow : Component, iShow<List<SelectItemInfo>>
{
    const int SlotCount = (int)eEquipSlotType.Max, Columns = 5, Rows = 2;

    /// <summary>The proposed items, one cell for each of the hero's equipment slots. Cells without a proposal are empty.</summary>
    readonly ItemSlot[] itemSlots = new ItemSlot[SlotCount];

    KitButton okButton = null!;    // assigned by Build

    [Window(eWindowType.AutoEquipItem)]
    public static SceneObject Build() => Kit.Window<AutoEquipItemWindow>("자동 장착", (window, body) =>
    {
        body.TranslatedLabel("* 영웅을 더 강하게 해 주는 아이템으로 교체됩니다.");
        window.BuildSlots(body);
        body.Button("취소", WindowManager.Instance.OnClick_Cancel);
        window.okButton = body.MainButton("장착", window.OnClick_Equip);
    }, WindowSize.Small with { Width = 648f });

    void BuildSlots(Body body)
    {
        const float size = 88f, pitch = 104f;
        Rect box = body.ReserveBox(Rows * pitch);
        float rowWidth = (Columns - 1) * pitch + size;
        float left = box.X + (box.Width - rowWidth) / 2f;
        for (int i = 0; i < SlotCount; i++)
        {
            int column = i % Columns;
            int row = i / Columns;
            itemSlots[i] = Kit.ItemSlot(body.Object, left + column * pitch, box.Y + row * pitch, size, RejectItem, hasQualityFrame: true);
        }
    }

    public void Show(List<SelectItemInfo> proposals)
    {
        for (int slot = 0; slot < SlotCount; slot++)
        {
            SelectItemInfo? proposalForSlot = proposals.Find(proposal => (int)proposal.slot == slot);
            itemSlots[slot].SetItem(proposalForSlot?.item);
        }
        okButton.IsEnabled = proposals.Count > 0;
        if (MissionManager.Instance.GetCurrentMissionID() == eMissionID.AutoEquipItem)
            SelectArrow.Instance.PointTo(okButton.Object);
    }

    /// <summary>Lets the hero put on the items that the player hasn't rejected.</summary>
    public void OnClick_Equip()
    {
        SoundManager.PlayButtonClick();
        List<SelectItemInfo> acceptedItems = [];
        for (int slot = 0; slot < SlotCount; slot++)
            if (itemSlots[slot].GetItem() is { } item)
                acceptedItems.Add(new SelectItemInfo(item, (eEquipSlotType)slot));

        if (!Ownership.RequireStillOwned([.. acceptedItems.Select(accepted => accepted.item)]))
        {
            this.CloseContainingWindow(eWindowResult.Cancel);
            return;
        }

        HeroEquipmentUI.Instance.gearPanel.EquipItems(acceptedItems);
        this.CloseContainingWindow(eWindowResult.Confirm);
        bool hasCompletedMission = MissionManager.Instance.CompleteIfCurrent(eMissionID.AutoEquipItem);
        if (!hasCompletedMission)
            Toast.Show("아이템을 장착했습니다.");
    }

    /// <summary>Called when the player touches a proposed item. The item stays in the bag.</summary>
    void RejectItem(ItemInfo item)
    {
        Array.Find(itemSlots, cell => cell.GetItem() == item)!.SetEmpty();
        okButton.IsEnabled = Array.Exists(itemSlots, cell => !cell.IsEmpty());
    }
}
