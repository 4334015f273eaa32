using static Vellicor.Protocol.eItemID;
using static Vellicor.Protocol.eItemQuality;

namespace Vellicor.Game.Tests;

public class ItemEconomyTests
{
    [Theory]
    [InlineData(0, 10_000)]
    [InlineData(1, 15_000)]
    [InlineData(10, 802_000)]
    public void Reinforcing_gets_dearer_with_the_level(int level, long price) =>
        Assert.Equal(price, new ItemInfo { reinforceLevel = level }.GetPriceForReinforce());

    [Theory]
    [InlineData(7, Sword, B, 5, 5)]
    [InlineData(1, NecklaceMage, S, 60, 60)]
    [InlineData(1, ClothGlove, S, 80, 80)]
    [InlineData(30, NecklaceMage, S, 80, 80)]
    [InlineData(7, ClothGlove, S, 33, 80)]      // the player's own limit: 10 x 3 + 3
    [InlineData(7, NecklaceMage, S, 33, 80)]
    [InlineData(12, LegendJewel0, S, 33, 80)]
    public void Grades_and_servers_limit_the_level(int mainServer, eItemID id, eItemQuality quality, int limit, int highest)
    {
        using World world = OnServer.Start(mainServer);
        DataManager.Instance.userData = new UserData();
        DataManager.Instance.userData.userSaveData.limitReinforceLevel = 10;
        ItemInfo item = ItemData.Instance.GetItem(id, quality)!;
        item.reinforceLevel = limit - 1;
        Assert.True(item.CanReinforce(applyLimitLevel: true) && !item.IsMaxReinforceLevel());
        item.reinforceLevel = limit;
        Assert.True(!item.CanReinforce(applyLimitLevel: true) && item.IsMaxReinforceLevel());
        item.reinforceLevel = highest - 1;
        Assert.True(item.CanReinforce(applyLimitLevel: false));
        item.reinforceLevel = highest;
        Assert.False(item.CanReinforce(applyLimitLevel: false));
    }

    [Theory]
    [InlineData(20, 59, "1강~60강")]
    [InlineData(20, 60, "61강~80강")]
    [InlineData(12, 60, "1강~80강")]
    [InlineData(30, 60, "1강~80강")]
    public void The_blessing_jewel_for_an_attempt_names_its_level(int mainServer, int level, string levels)
    {
        using World world = OnServer.Start(mainServer);
        eItemID jewel = new ItemInfo { reinforceLevel = level }.GetBlessingJewelItemID();
        Assert.StartsWith(levels, ItemData.Instance.GetItem(jewel)!.tooltip);
    }

    /// <summary>Servers 11 to 19 have neither crystal nor obsidian.</summary>
    [Theory]
    [InlineData(7, 3)]
    [InlineData(12, 2)]
    [InlineData(20, 3)]
    [InlineData(30, 2)]
    public void The_highest_levels_take_only_what_can_be_had(int mainServer, int materials)
    {
        using World world = OnServer.Start(mainServer);
        DataManager.Instance.userData = new UserData();
        DataManager.Instance.userData.userSaveData.limitReinforceLevel = 30;
        ItemInfo ring = ItemData.Instance.GetItem(RingMage, S)!;
        ring.reinforceLevel = 60;
        Assert.Equal(materials, Reinforcing.GetMaterials(ring).Length);
    }

    [Theory]
    [InlineData(7, Sword, C, 0, 0, 100)]
    [InlineData(7, Sword, C, 0, 3, 115)]
    [InlineData(7, Sword, C, 2, 0, 90)]         // 1 - (0.02 + 0.03) x 2
    [InlineData(7, Sword, B, 2, 0, 76)]         // 1 - (0.03 + 0.05) x 3
    [InlineData(7, PlateHat, B, 1, 2, 98)]      // 1 - 0.05 x 2 = 90 %, and 8
    [InlineData(7, Sword, A, 2, 1, 61)]         // 1 - (0.04 + 0.1) x 3 = 58 %, and 3
    [InlineData(22, Sword, S, 79, 0, 1)]
    [InlineData(22, PlateHat, S, 79, 0, 3)]
    [InlineData(22, PlateHat, S, 35, 12, 23)]   // the bonus of 24 ends at 20
    [InlineData(7, PlateHat, S, 24, 12, 60)]    // and at 10 on older servers
    public void Failures_help_the_next_attempt(int mainServer, eItemID id, eItemQuality quality, int level, int failed, int percent)
    {
        using World world = OnServer.Start(mainServer);
        ItemInfo item = ItemData.Instance.GetItem(id, quality)!;
        item.reinforceLevel = level;
        item.failedCount = failed;
        Assert.Equal(percent, item.GetSuccessPercentForReinforce(withoutFailureBonus: false));
    }

    [Theory]
    [InlineData(7, Sword, A, 9, Metal, 21, PurifiedCrystal, 10, 32)]                     // 2 x 10 + 1; half of it; 1.5 x 20 + 2
    [InlineData(30, Sword, A, 9, Metal, 82, PurifiedCrystal, 30, 128)]                   // 4 x 10 + 1 doubled; 20 x 1.5; 32 x 4
    [InlineData(7, RingMage, S, 0, Powder, 2, BrilliantIceCrystal, 1, 4)]                // never less than one
    [InlineData(22, ChainHat, S, 30, ReinforcedPanel, 48, BrilliantIceCrystal, 12, 64)]  // 32 x 1.5; 8 x 1.5; 31 x 2 + 2
    [InlineData(1, ClothHat, S, 4, Fabric, 6, BrilliantIceCrystal, 1, 12)]               // 1 x 5 + 1; a quarter of it; 5 x 2 + 2
    [InlineData(1, RareRune0, B, 4, Powder, 8, BrilliantIceCrystal, 2, 10)]              // 1.5 x 5 + 1; a quarter of it; 1.5 x 5 + 2
    [InlineData(22, RareRune0, B, 4, Powder, 24, BrilliantIceCrystal, 6, 10)]            // 3 x 5 + 1, and a quarter of it, both x 1.5
    [InlineData(30, RareRune0, B, 4, Powder, 52, BrilliantIceCrystal, 9, 50)]            // 5 x 5 + 1 doubled; a quarter of 26 x 1.5; 10 x 5
    [InlineData(30, LegendJewel0, S, 30, ReinforcedJewelPiece, 64, BrilliantIceCrystal, 12, 192)]
    public void Reinforcing_takes_three_materials(int mainServer, eItemID id,
        eItemQuality quality, int level, eItemID material, int first, eItemID lateMaterial, int second, int essence)
    {
        using World world = OnServer.Start(mainServer);
        ItemInfo item = ItemData.Instance.GetItem(id, quality)!;
        item.reinforceLevel = level;
        Assert.Equal((material, first, lateMaterial, second, essence),
            (item.GetMaterialForReinforce(), item.GetNeedMaterialCountForReinforce(),
                item.GetLateMaterialForReinforce(), item.GetNeedLateMaterialCountForReinforce(), item.GetNeedEssenceCountForReinforce()));
    }

    [Theory]
    [InlineData(7, Metal, S, eAssetType.Gold, 20, 40_000)]
    [InlineData(22, Metal, S, eAssetType.Gold, 20, 160_000)]
    [InlineData(30, Metal, S, eAssetType.Gold, 20, 320_000)]
    [InlineData(7, ReinforcedPanel, S, eAssetType.Jewel, 10, 1200)]
    [InlineData(22, ReinforcedPanel, S, eAssetType.Gold, 10, 1_000_000)]
    [InlineData(22, BlessingJewel, A, eAssetType.Jewel, 10, 500)]
    [InlineData(7, DarkStone, S, eAssetType.Gold, 20, 0)]
    public void Shops_sell_what_has_a_price(int mainServer, eItemID id, eItemQuality quality, eAssetType pays, int pieces, int price)
    {
        using World world = OnServer.Start(mainServer);
        ItemInfo item = ItemData.Instance.GetItem(id, quality)!;
        Assert.Equal((pays, pieces, price, price > 0),
            (item.GetNeedAssetForPurchase(), item.GetAmountForPurchase(), item.GetPriceForPurchase(), item.IsForSale()));
    }

    [Theory]
    [InlineData(Metal, B, 7, 0, eAssetType.Gold, 14)]
    [InlineData(Sword, S, 1, 20, eAssetType.Item, 63)]
    [InlineData(RarePortionDefence, B, 3, 0, eAssetType.Gold, 90)]      // 15 each, and double for potions
    [InlineData(Ore1, A, 2, 0, eAssetType.Gold, 70)]
    public void Selling_brings_gold_or_essence(eItemID id, eItemQuality quality, int count, int level, eAssetType asset, int amount)
    {
        using World world = OnServer.Start(mainServer: 7);
        ItemInfo item = ItemData.Instance.GetItem(id, quality)!;
        item.count = count;
        item.reinforceLevel = level;
        Assert.Equal((asset, amount, quality), (item.GetAssetFromDismantling(), item.GetAmountFromDismantling(), item.GetEssenceFromDismantling().itemQuality));
    }

    [Fact]
    public void Each_grade_takes_more_material_for_the_next_one()
    {
        ItemInfo[] items = [.. new[] { C, B, A }.Select(quality => new ItemInfo { itemQuality = quality })];
        Assert.Equal([4, 8, 12], items.Select(item => item.GetNeedMaterialCountForPromotion()));
        Assert.Equal([1, 2, 3], items.Select(item => item.GetNeedMaterialCountForSynthesis()));
    }

    [Fact]
    public void No_grade_is_above_S()
    {
        var item = new ItemInfo { itemQuality = A };
        item.IncreaseQuality();
        item.IncreaseQuality();
        Assert.Equal(S, item.itemQuality);
    }
}
