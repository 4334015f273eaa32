namespace Vellicor.Game;

/// <summary>
/// A recipe that transfers the reinforce level of one item to another item of the same kind. The first item falls to level 0, but isn't used up.
/// </summary>
/// <param name="transferredPercent">How much of the level the other item gets, in percent.</param>
public sealed class LevelTransfer(int transferredPercent) : CubeRecipe
{
    /// <summary>The lowest reinforce level that an item needs to give its level away.</summary>
    public const int MinLevel = 10;

    const int SourceSlot = 0, TargetSlot = 1;

    public override string FirstSlotHint => "이전할 아이템을 선택해 주세요.";

    /// <summary>
    /// The price of transferring an item's reinforce level to another item. If only a part of the level is transferred, the price grows with this part. A
    /// transfer of the whole level has a fixed price, but also costs a ticket.
    /// </summary>
    public override long GetPrice(ItemInfo?[] placedItems)
    {
        const float levelFactor = 0.15f, exponent = 2.6f;
        const int priceUnit = 100;

        bool alsoCostsTicket = transferredPercent == 100;
        if (alsoCostsTicket)
            return BasePrice.Amount;

        int level = GetTransferredLevel(placedItems[SourceSlot]);
        long priceForLevel = priceUnit * Util.ToLong(MathF.Pow(level * levelFactor, exponent));
        return Math.Max(BasePrice.Amount, priceForLevel);
    }

    /// <summary>The items that the player can put into a slot. The target must have a lower level than the transfer would give it.</summary>
    public override List<ItemInfo> GetCandidates(int slot, ItemInfo?[] placedItems)
    {
        ItemInfo? source = placedItems[SourceSlot];
        ItemInfo? target = placedItems[TargetSlot];
        if (slot == SourceSlot)
            return FindGearOfQualityS(MinLevel, except: target, ofSameKindAs: null);
        if (source is null)
            return [];

        int newLevel = GetTransferredLevel(source);
        return FindGearOfQualityS(minLevel: 0, except: source, ofSameKindAs: source).FindAll(item => item.reinforceLevel < newLevel);
    }

    /// <summary>Finds items of quality S in the bag for one of the recipe's slots.</summary>
    /// <param name="ofSameKindAs">Only items of the same kind as this one are found. If null, items of all kinds.</param>
    static List<ItemInfo> FindGearOfQualityS(int minLevel, ItemInfo? except, ItemInfo? ofSameKindAs) =>
        Bag.GetConvertItemList(excludeItems: [except], sourceItem: ofSameKindAs, reinforceLevel: minLevel);

    public override ItemInfo? GetResult(ItemInfo?[] placedItems)
    {
        ItemInfo? result = placedItems[TargetSlot]?.Copy();
        if (result is not null)
            result.reinforceLevel = GetTransferredLevel(placedItems[SourceSlot]);
        return result;
    }

    public override string GetLossWarning(ItemInfo[] placedItems)
    {
        ItemInfo source = placedItems[SourceSlot];
        bool isPrecious = source.GetLossText().Length > 0;
        return isPrecious ? Locale.Text("{0}의 강화 레벨이 사라집니다.", source.GetItemNameBBCode(needShort: false)) : "";
    }

    public override ItemInfo MakeResult(ItemInfo[] placedItems)
    {
        ItemInfo source = placedItems[SourceSlot];
        ItemInfo target = placedItems[TargetSlot];
        target.reinforceLevel = GetTransferredLevel(source);
        source.reinforceLevel = 0;
        source.ComputeStatLines();
        target.ComputeStatLines();
        return target;
    }

    /// <summary>The reinforce level that the target gets from an item, rounded up.</summary>
    int GetTransferredLevel(ItemInfo? source)
    {
        if (source is null)
            return 0;
        return Util.DivideRoundingUp(source.reinforceLevel * transferredPercent, 100);
    }
}
