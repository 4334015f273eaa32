namespace Vellicor.Game;

/// <summary>Some socket jewels become one of the best grade, which keeps a third of their reinforce levels.</summary>
public sealed class JewelDraw(eItemQuality quality) : MagicCubeInfo
{
    const int MaxLevel = 60;

    public override bool CanAutoSelect => true;

    /// <summary>Guilds of some level get it cheaper.</summary>
    public override long GetPrice(ItemInfo?[] placed) =>
        BasePrice.Amount - Util.ToLong(BasePrice.Amount * DataManager.Instance.userData.userGuildData.guildInfo.GetConvertJewelNeedGoldAmountDecrease());

    /// <summary>The weakest first: those are what a player gives away.</summary>
    public override List<ItemInfo> GetCandidates(int slot, ItemInfo?[] placed) =>
        [.. Bag.GetCubeMaterialItemList([.. placed.OfType<ItemInfo>()], eItemType.Jewel, eItemID.None, quality, reinforceLevel: 0)
            .OrderBy(jewel => jewel.reinforceLevel)];

    public override CellContent? GetUnknownResultPicture(ItemInfo?[] placed) =>
        !placed.Contains(null) && LevelOf(placed!) is > 0 and var level ? UnknownResultPicture!.Value with { Reinforce = $"+{level}" } : UnknownResultPicture;

    static int LevelOf(ItemInfo[] placed) => Math.Min(placed.Sum(jewel => jewel.reinforceLevel) / 3, MaxLevel);

    public override ItemInfo MakeResult(ItemInfo[] placed)
    {
        int level = LevelOf(placed);
        foreach (ItemInfo jewel in placed)
            Bag.ConsumeSameItem(jewel, 1);
        ItemInfo drawn = ItemData.Instance.GetRandomJewel(eItemQuality.S)!;
        drawn.reinforceLevel = level;
        Bag.AddItem(drawn, 1);
        return drawn;
    }
}
