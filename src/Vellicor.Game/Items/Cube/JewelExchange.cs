namespace Vellicor.Game;

/// <summary>Turns several socket jewels of a quality into a random jewel of quality S, which gets a third of their reinforce levels.</summary>
public sealed class JewelExchange(eItemQuality quality) : CubeRecipe
{
    /// <summary>The new jewel gets the sum of the used jewels' reinforce levels, divided by this number.</summary>
    const int LevelDivisor = 3;

    /// <summary>The highest reinforce level that the new jewel can have.</summary>
    const int MaxLevel = 60;

    public override bool CanAutoSelect => true;

    /// <summary>The price after the reduction by the level of the player's guild.</summary>
    public override long GetPrice(ItemInfo?[] placedItems)
    {
        float reduction = DataManager.Instance.userData.userGuildData.guildInfo.GetConvertJewelNeedGoldAmountDecrease();
        return BasePrice.Amount - Util.ToLong(BasePrice.Amount * reduction);
    }

    /// <summary>The jewels that can be used up. The least reinforced ones come first, because players give these away most easily.</summary>
    public override List<ItemInfo> GetCandidates(int slot, ItemInfo?[] placedItems)
    {
        List<ItemInfo> jewels = Bag.GetItemsForCubeSlot([.. placedItems.OfType<ItemInfo>()], eItemType.Jewel, eItemID.None, quality, reinforceLevel: 0);
        return [.. jewels.OrderBy(jewel => jewel.reinforceLevel)];
    }

    public override CellContent? GetUnknownResultPicture(ItemInfo?[] placedItems)
    {
        if (placedItems.Contains(null))
            return UnknownResultPicture;

        int level = GetResultLevel(placedItems!);
        return level > 0 ? UnknownResultPicture!.Value with { UpperLeftText = $"+{level}" } : UnknownResultPicture;
    }

    static int GetResultLevel(ItemInfo[] jewels) => Math.Min(jewels.Sum(jewel => jewel.reinforceLevel) / LevelDivisor, MaxLevel);

    static ItemInfo CreateRandomJewel() => ItemData.Instance.GetRandomJewel(eItemQuality.S)!;

    public override ItemInfo MakeResult(ItemInfo[] placedItems)
    {
        int level = GetResultLevel(placedItems);
        foreach (ItemInfo jewel in placedItems)
            Bag.ConsumeFromStack(jewel, 1);

        ItemInfo newJewel = CreateRandomJewel();
        newJewel.reinforceLevel = level;
        Bag.AddItem(newJewel, 1);
        return newJewel;
    }
}
