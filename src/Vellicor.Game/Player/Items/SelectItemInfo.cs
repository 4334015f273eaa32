namespace Vellicor.Game;

/// <summary>An item that a hero should wear, and the slot for it.</summary>
public sealed record SelectItemInfo(ItemInfo item, eEquipSlotType slot);
