namespace Vellicor.Game;

/// <summary>When a full bag is worth clearing.</summary>
public sealed partial class InventoryManager
{
    /// <summary>There is more to take apart than the next finds bring. For what somebody shall wear, each place counts.</summary>
    public bool IsClearingDue => IsFullInventory() && GetSellItemList().Count + KeptInVain.Count >= MinToClear;

    /// <summary>Of what fills the bag in vain the lowest grade, when the player's options choose too little.</summary>
    public ItemInfo? FindKeptInVain() => IsClearingDue && GetSellItemList().Count < MinToClear ? KeptInVain.MinBy(item => item.itemQuality) : null;

    static int MinToClear => Player.mailData.Waiting.Any(Advisor.Instance.Wants) ? 1 : Columns;

    /// <summary>Simple gear and runes that nobody in the party shall wear, and that only simple options keep. Whoever has chosen kind by kind wants them.</summary>
    List<ItemInfo> KeptInVain => !Util.IsUseSimpleItemSellSettings() ? []
        : Items.FindAll(item => item.IsEquipmentItem() && item.itemQuality < eItemQuality.A && MayBeSold(item)).FindAll(Advisor.Instance.IsSpare)
            .Except(GetSellItemList()).ToList();
}
