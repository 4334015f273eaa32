namespace Vellicor.Game;

/// <summary>An item that is proposed for a place among what a hero wears.</summary>
public sealed record SelectItemInfo(ItemInfo item, eEquipSlotType toEquipSlotType);
