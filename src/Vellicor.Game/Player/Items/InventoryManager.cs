namespace Vellicor.Game;

/// <summary>The player's bag. It contains all items but potions and the materials of the world map, which are in the storage.</summary>
public sealed partial class InventoryManager : ItemContainer<InventoryManager>
{
    const int DEFAULT_ROW_COUNT = 4;

    public override List<ItemInfo> GetItems() => Player.userInventoryData.GetItemList();
    public override int GetTotalRowCount() => DEFAULT_ROW_COUNT + Player.GetExpandedInventoryRowCount();

    /// <summary>Whether the bag contains an item that the hero should put on now.</summary>
    public bool ExistAutoEquipItem(Hero character) => Advisor.Instance.ShouldEquipBetterGear(character);

    /// <summary>The items of the bag that the hero should put on now, each with its slot.</summary>
    public List<SelectItemInfo> GetEquipAbleItemInfoList(Hero character) => Advisor.Instance.GetBetterGear(character);

    protected override int MaxRows => CommonDefinition.MAX_INVENTORY_ROW_COUNT;
    protected override int NextRowPrice => Player.GetAmountForExpandInventorySlot();
    protected override (string, string) ExpansionTexts => ("인벤토리 슬롯 확장", "인벤토리 슬롯을 {0}칸 확장할까요?");
    protected override void IncreaseRowCount() => Player.IncreaseInventoryRowCount();
    protected override eToastMessage FullMessage => eToastMessage.FullInventory;
}
