using static Vellicor.Protocol.eItemID;

namespace Vellicor.Game;

/// <summary>
/// What the player must have reached before he can use certain goods. Until then no shop sells them to him, and their rows say what is missing. He can already
/// make them at a workbench, which says it, too.
/// </summary>
static class GoodsRequirement
{
    /// <summary>Goods for gear that is reinforced already, and the reinforce level that such gear needs at least.</summary>
    static readonly (int ReinforceLevel, eItemID[] Goods)[] goodsForReinforcedGear =
    [
        (LevelTransfer.MinLevel, [ReinforceTransferTicket]),
        (ItemInfo.MaxLevelOfOrdinaryMaterials,
            [ReinforcedMetal, ReinforcedFabric, ReinforcedPanel, ReinforcedPowder, ReinforcedJewelPiece]),
        (ItemInfo.MaxLevelWithoutLateMaterials,
            [ReinforcedBlessingJewel, PurifiedCrystal, BrilliantIceCrystal, SmudgedCrystal, IceCrystal, MagicPowder, MagicStone]),
    ];

    static UserData Player => DataManager.Instance.userData;

    /// <summary>Says what the player must do before he can use the goods, in his language. Null if he can use them now.</summary>
    /// <param name="item">The sold item, or None if the goods are no item.</param>
    public static string? GetText(eAssetType asset, eItemID item)
    {
        bool isForIslands = asset is eAssetType.IslandShield or eAssetType.IslandTicket or eAssetType.IslandParticipantCancelTicket;
        if (isForIslands)
            return WorldMapIsland.CanEnter ? null : Locale.Text(WorldMapIsland.RequirementText);

        int requiredLevel = GetRequiredReinforceLevel(item);
        bool isUsable = requiredLevel == 0 || OwnsGearOfLevel(requiredLevel);
        return isUsable ? null : Locale.Text("+{0} 이상의 장비가 있어야 사용할 수 있습니다.", requiredLevel);
    }

    static int GetRequiredReinforceLevel(eItemID item) => Array.Find(goodsForReinforcedGear, row => row.Goods.Contains(item)).ReinforceLevel;

    /// <summary>
    /// Whether the player owns gear, a rune or a socket jewel with at least this reinforce level. It may be in the bag or in any set of a hero or of the runes.
    /// </summary>
    static bool OwnsGearOfLevel(int reinforceLevel)
    {
        List<Hero> heroes = Player.heroData.GetAllPurchasedHeroList(sort: false);
        IEnumerable<ItemInfo> gearOfHeroes = heroes.SelectMany(hero => hero.characterItemList.Concat(hero.characterItemList2)).OfType<ItemInfo>();
        IEnumerable<ItemInfo> runes = Player.userRuneInventoryData.RunesOfBothSets;
        return InventoryManager.Instance.GetItems().Concat(gearOfHeroes).Concat(runes).Any(HasLevel);

        bool HasLevel(ItemInfo item) => item.reinforceLevel >= reinforceLevel || item.socketItem?.reinforceLevel >= reinforceLevel;
    }
}
