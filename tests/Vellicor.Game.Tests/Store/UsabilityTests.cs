using static Vellicor.Protocol.eItemID;

namespace Vellicor.Game.Tests;

/// <summary>What the store and the special market sell to players who have come differently far: everything that can be bought must be of use to them.</summary>
public class UsabilityTests
{
    static readonly eAssetType[] assetsOfUseFromTheStart =
    [
        eAssetType.Gold, eAssetType.Silver, eAssetType.Jewel, eAssetType.HonorPoint, eAssetType.Speed, eAssetType.Speed3X, eAssetType.GoldBuff,
        eAssetType.ResetTicket, eAssetType.DungeonTicket, eAssetType.PvPTicket, eAssetType.RandomBox, eAssetType.Package,
    ];

    static readonly eItemID[] itemsOfUseFromTheStart =
        [Sword, Staff, Bow, BlessingJewel, OblivionBead, ReturnTicket, DustOfSoul, DragonHeart, AncientStone, SpritDead];

    static UserData Player => DataManager.Instance.userData;

    static List<ItemInfo> Gear => InventoryManager.Instance.GetItems().FindAll(item => item.HasStatLines());

    [Theory]
    //          main server
    [InlineData(1)]
    [InlineData(20)]
    [InlineData(30)]
    public void A_newcomer_can_only_buy_what_he_can_use(int mainServer)
    {
        using Headless play = StartNewcomer(mainServer);

        CheckThatAllOffersAreOfUse();
    }

    [Theory]
    //          main server
    [InlineData(1)]
    [InlineData(20)]
    [InlineData(30)]
    public void A_player_on_his_third_day_can_only_buy_what_he_can_use(int mainServer)
    {
        using Headless play = StartNewcomer(mainServer);

        MissionManager.Instance.SkipAllMissions();
        Player.SetHighestStageEver(eStageMode.Forest, 1200);
        Own(Sword, eItemQuality.S, level: 10);

        CheckThatAllOffersAreOfUse();
        Assert.True(GetOffer(eStoreItemID.IslandTicket).IsBuyableNow());
        Assert.True(GetOffer(eStoreItemID.JewelReinforceTicket).IsBuyableNow());
    }

    [Theory]
    //          main server
    [InlineData(1)]
    [InlineData(20)]
    [InlineData(30)]
    public void Who_has_come_far_can_use_everything_and_is_refused_nothing(int mainServer)
    {
        using Headless play = StartNewcomer(mainServer);

        MissionManager.Instance.SkipAllMissions();
        Player.SetHighestStageEver(eStageMode.Forest, 12_000);
        foreach (eItemID gear in (eItemID[])[Sword, ClothHat, PlateHat, RingMage, LegendJewel6])
            Own(gear, eItemQuality.S, level: ItemInfo.MaxLevelWithoutLateMaterials);

        CheckThatAllOffersAreOfUse();
        Assert.DoesNotContain(GetStoreOffers(), offer => offer.GetRequirement() is not null);
        Assert.DoesNotContain(GetMarketOffers(), offer => offer.GetRequirement() is not null);
    }

    /// <summary>Each hero has two sets of gear, of which he wears one. Crystals are for gear that has been enhanced very often.</summary>
    [Theory]
    //          set of the sword
    [InlineData("that he wears")]
    [InlineData("that he doesn't wear")]
    public void Crystals_are_sold_if_a_hero_has_a_highly_enhanced_sword_in_the_set(string set)
    {
        using Headless play = StartNewcomer(mainServer: 20);
        Hero knight = Own(eUnitID.GrandKnight);
        string? requirementWithoutSword = GoodsRequirement.GetText(eAssetType.Item, PurifiedCrystal);

        knight.Wear(Own(Sword, eItemQuality.S, level: ItemInfo.MaxLevelWithoutLateMaterials));
        if (set == "that he doesn't wear")
            knight.SetActiveSlotIndex(1);

        Assert.NotNull(requirementWithoutSword);
        Assert.Null(GoodsRequirement.GetText(eAssetType.Item, PurifiedCrystal));
    }

    static Headless StartNewcomer(int mainServer)
    {
        Headless play = Headless.NewPlayer(seed: 1, mainServer);
        UIManager.Instance.Init();
        MissionManager.Instance.UpdateCurrentMission();
        Assert.False(MissionManager.Instance.AreAllMissionsDone());
        return play;
    }

    static StoreInfo GetOffer(eStoreItemID id) => Player.storeData.FindOffer(id)!;

    /// <summary>The offers on all tabs of the store.</summary>
    static IEnumerable<StoreInfo> GetStoreOffers() => Enum.GetValues<eStoreType>().SelectMany(Player.storeData.GetOffers);

    /// <summary>All offers that the special market can have on this main server.</summary>
    static IEnumerable<SpecialMarketInfo> GetMarketOffers() =>
        Enum.GetValues<eSpecialMarketItemID>().Select(Player.specialMarketData.FindOffer).OfType<SpecialMarketInfo>();

    static void CheckThatAllOffersAreOfUse()
    {
        List<string> uselessOffers = FindUselessOffers();
        Assert.True(uselessOffers.Count == 0,
            $"The player can buy this, but not use it: {string.Join(", ", uselessOffers)}. If it is of use to him, say so in {nameof(CanUse)}.");
    }

    /// <summary>The names of all offers that the player can buy but not use.</summary>
    static List<string> FindUselessOffers()
    {
        IEnumerable<string> uselessInStore = GetStoreOffers()
            .Where(offer => offer.IsBuyableNow() && !CanUse(offer.GetSoldAsset(), offer.GetSoldItem()?.itemID ?? None))
            .Select(offer => $"{offer.GetStoreItemID()}");
        IEnumerable<string> uselessAtMarket = GetMarketOffers()
            .Where(offer => offer.GetRequirement() is null && !CanUse(offer.GetSoldAsset(), offer.GetGoods().itemID))
            .Select(offer => $"{offer.marketItemID}");
        return [.. uselessInStore, .. uselessAtMarket];
    }

    /// <summary>Asks the place where the goods are used. Goods of a new kind count as useless until they are added here.</summary>
    static bool CanUse(eAssetType asset, eItemID item) => asset switch
    {
        eAssetType.IslandShield or eAssetType.IslandTicket or eAssetType.IslandParticipantCancelTicket => WorldMapIsland.RequireCanEnter(),
        eAssetType.Item when item == ReinforceTransferTicket => new MagicCubeData().recipes.OfType<LevelTransfer>().First().GetCandidates(slot: 0, [null, null]).Count > 0,
        eAssetType.Item => itemsOfUseFromTheStart.Contains(item) || Potion.Find(item) is not null || Gear.Exists(gear => TakesForNextLevel(gear, item)),
        _ => assetsOfUseFromTheStart.Contains(asset),
    };

    /// <summary>Whether the next reinforce level of the gear takes this item, or something that the magic cube makes out of it.</summary>
    static bool TakesForNextLevel(ItemInfo gear, eItemID item)
    {
        bool takesCrystals = gear.reinforceLevel >= ItemInfo.MaxLevelWithoutLateMaterials;
        eItemID[] takenItems = [gear.GetMaterialForReinforce(), gear.GetBlessingJewelItemID(), .. takesCrystals ? [gear.GetLateMaterialForReinforce()] : (eItemID[])[]];
        CubeRecipe? recipe = new MagicCubeData().recipes.Find(candidate => candidate.Materials.Any(material => material.Item.itemID == item));
        return takenItems.Contains(item) || (recipe?.GetResult([]) is { } product && takenItems.Contains(product.itemID));
    }
}
