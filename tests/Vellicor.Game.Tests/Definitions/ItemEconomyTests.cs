using System.Globalization;
using System.Text.RegularExpressions;
using static Vellicor.Protocol.eItemID;
using static Vellicor.Protocol.eItemQuality;

namespace Vellicor.Game.Tests;

/// <summary>What it costs to enhance items and to raise their rank, how often that is possible, and what they bring when they are sold.</summary>
public sealed partial class ItemEconomyTests
{
    [Theory]
    //          enhancement  gold
    [InlineData(1,           10_000)]
    [InlineData(2,           15_000)]     // 10,000, and 5,000 × (earlier enhancements) ^ 2.2
    [InlineData(11,          802_000)]
    public void Each_enhancement_of_an_item_costs_more_gold(int enhancement, long gold)
    {
        var item = new ItemInfo { reinforceLevel = enhancement - 1 };

        Assert.Equal(gold, item.GetPriceForReinforce());
    }

    [Theory]
    //          server  item          rank  highest level
    [InlineData(7,      Sword,        B,    5)]
    [InlineData(7,      ClothGlove,   S,    80)]
    [InlineData(30,     NecklaceMage, S,    80)]
    [InlineData(1,      ClothGlove,   S,    80)]
    [InlineData(1,      NecklaceMage, S,    60)]    // accessories on the first server
    public void Items_of_rank_S_can_be_enhanced_much_more_often_than_others(int mainServer, eItemID id, eItemQuality rank, int highestLevel)
    {
        using World world = OnServer.Start(mainServer);

        Assert.Equal(highestLevel, FindHighestLevel(id, rank, applyLimitLevel: false));
    }

    /// <summary>On these servers, the player has to raise the limit for his items, step by step. It is 33 here.</summary>
    [Theory]
    //          server  item          rank  highest level
    [InlineData(7,      ClothGlove,   S,    33)]
    [InlineData(7,      NecklaceMage, S,    33)]
    [InlineData(12,     LegendJewel0, S,    33)]
    [InlineData(7,      Sword,        B,    5)]     // a lower rank, which never gets so far
    [InlineData(1,      ClothGlove,   S,    80)]    // a server without such a limit
    [InlineData(30,     ClothGlove,   S,    80)]
    public void On_servers_2_to_20_items_can_only_be_enhanced_up_to_the_limit_that_the_player_has_reached(
        int mainServer, eItemID id, eItemQuality rank, int highestLevel)
    {
        using World world = OnServer.Start(mainServer);
        StartWithLimit(33);

        Assert.Equal(highestLevel, FindHighestLevel(id, rank, applyLimitLevel: true));
    }

    [Theory]
    //          server  next level  the jewel's levels
    [InlineData(20,     60,         1,  60)]
    [InlineData(20,     61,         61, 80)]
    [InlineData(12,     61,         1,  80)]
    [InlineData(30,     61,         1,  80)]
    public void The_blessing_jewel_for_an_enhancement_names_the_levels_for_which_it_is(int mainServer, int nextLevel, int firstLevel, int lastLevel)
    {
        using World world = OnServer.Start(mainServer);
        var item = new ItemInfo { reinforceLevel = nextLevel - 1 };

        string explanation = ItemData.Instance.GetItem(item.GetBlessingJewelItemID())!.tooltip;

        IEnumerable<int> levels = Number.Matches(explanation).Take(2).Select(number => int.Parse(number.Value, CultureInfo.InvariantCulture));
        Assert.Equal([firstLevel, lastLevel], levels);
    }

    /// <summary>
    /// The chance of success in percent, before any attempt has failed. It is lower for higher levels, for higher ranks, and for weapons. Whoever changes it on purpose
    /// writes the new percentages here.
    /// </summary>
    [Theory]
    //          server  item      rank  next level  percent
    [InlineData(7,      Sword,    C,    1,          100)]
    [InlineData(7,      Sword,    C,    3,          90)]
    [InlineData(7,      Sword,    B,    3,          76)]
    [InlineData(7,      Sword,    A,    3,          58)]
    [InlineData(7,      PlateHat, B,    2,          90)]
    [InlineData(22,     Sword,    S,    80,         1)]
    [InlineData(22,     PlateHat, S,    80,         3)]
    public void The_better_an_item_already_is_the_less_often_an_enhancement_succeeds(int mainServer, eItemID id, eItemQuality rank, int nextLevel, int percent)
    {
        using World world = OnServer.Start(mainServer);
        ItemInfo item = CreateItem(id, rank, level: nextLevel - 1);

        Assert.Equal(percent, item.GetSuccessPercentForReinforce(withoutFailureBonus: false));
    }

    [Theory]
    //          server  rank  level  failures  added percent
    [InlineData(7,      C,    0,     3,        15)]
    [InlineData(7,      B,    0,     3,        12)]
    [InlineData(7,      A,    0,     3,        9)]
    [InlineData(7,      S,    0,     3,        6)]
    [InlineData(7,      S,    24,    12,       10)]    // the highest bonus there
    [InlineData(22,     S,    35,    12,       20)]    // the highest bonus at this level
    public void Each_failed_enhancement_makes_the_next_attempt_easier(int mainServer, eItemQuality rank, int level, int failures, int addedPercent)
    {
        using World world = OnServer.Start(mainServer);
        ItemInfo hat = CreateItem(PlateHat, rank, level);
        int previousPercent = hat.GetSuccessPercentForReinforce(withoutFailureBonus: false);

        hat.failedCount = failures;

        Assert.Equal(previousPercent + addedPercent, hat.GetSuccessPercentForReinforce(withoutFailureBonus: false));
    }

    /// <summary>Whoever changes the materials on purpose writes the new ones here.</summary>
    [Theory]
    //          item      rank  next level  materials
    [InlineData(Sword,    A,    10,         "32 Essence, 21 Metal")]
    [InlineData(RingMage, S,    1,          "4 Essence, 2 Powder")]
    [InlineData(Sword,    S,    61,         "185 Essence, 123 ReinforcedMetal, 61 PurifiedCrystal")]
    [InlineData(RingMage, S,    61,         "124 Essence, 62 ReinforcedPowder, 15 BrilliantIceCrystal")]
    public void Swords_take_metal_for_an_enhancement_and_rings_powder_and_at_high_levels_better_kinds_of_it(
        eItemID id, eItemQuality rank, int nextLevel, string materials)
    {
        using World world = OnServer.Start(mainServer: 7);

        Assert.Equal(materials, DescribeMaterials(id, rank, nextLevel));
    }

    /// <summary>Whoever changes the materials on purpose writes the new ones here.</summary>
    [Theory]
    //          server  item          rank  next level  materials
    [InlineData(1,      RareRune0,    B,    5,          "10 Essence, 8 Powder")]
    [InlineData(22,     RareRune0,    B,    5,          "10 Essence, 24 Powder")]
    [InlineData(30,     RareRune0,    B,    5,          "50 Essence, 52 Powder")]
    [InlineData(7,      Sword,        A,    10,         "32 Essence, 21 Metal")]
    [InlineData(30,     Sword,        A,    10,         "128 Essence, 82 Metal")]
    [InlineData(1,      ClothHat,     S,    5,          "12 Essence, 6 Fabric")]
    [InlineData(22,     ChainHat,     S,    31,         "64 Essence, 48 ReinforcedPanel")]
    [InlineData(30,     LegendJewel0, S,    31,         "192 Essence, 64 ReinforcedJewelPiece")]
    public void On_newer_main_servers_an_enhancement_takes_more(int mainServer, eItemID id, eItemQuality rank, int nextLevel, string materials)
    {
        using World world = OnServer.Start(mainServer);

        Assert.Equal(materials, DescribeMaterials(id, rank, nextLevel));
    }

    [Theory]
    //          server  takes crystals
    [InlineData(7,      true)]
    [InlineData(12,     false)]
    [InlineData(20,     true)]
    [InlineData(30,     false)]
    public void The_highest_levels_take_crystals_only_on_main_servers_where_players_can_get_them(int mainServer, bool takesCrystals)
    {
        using World world = OnServer.Start(mainServer);

        Assert.Equal(takesCrystals, DescribeMaterials(RingMage, S, nextLevel: 61).Contains("Crystal", StringComparison.Ordinal));
    }

    /// <summary>Whoever changes a price on purpose writes the new one here.</summary>
    [Theory]
    //          server  item             rank  pieces  price
    [InlineData(7,      Metal,           S,    20,     "40,000 Gold")]
    [InlineData(22,     Metal,           S,    20,     "160,000 Gold")]
    [InlineData(30,     Metal,           S,    20,     "320,000 Gold")]
    [InlineData(7,      ReinforcedPanel, S,    10,     "1,200 Jewel")]
    [InlineData(22,     ReinforcedPanel, S,    10,     "1,000,000 Gold")]
    [InlineData(22,     BlessingJewel,   A,    10,     "500 Jewel")]
    public void Each_main_server_has_its_own_prices_for_materials(int mainServer, eItemID id, eItemQuality rank, int pieces, string price)
    {
        using World world = OnServer.Start(mainServer);

        ItemInfo item = ItemData.Instance.GetItem(id, rank)!;

        Assert.True(item.IsForSale());
        Assert.Equal(pieces, item.GetAmountForPurchase());
        Assert.Equal(price, $"{item.GetPriceForPurchase().ToNumberFormat()} {item.GetNeedAssetForPurchase()}");
    }

    [Fact]
    public void Dark_stones_arent_sold()
    {
        using World world = OnServer.Start(mainServer: 7);

        Assert.False(ItemData.Instance.GetItem(DarkStone, S)!.IsForSale());
    }

    [Theory]
    //          item                rank  pieces  gold
    [InlineData(Metal,              B,    7,      7 * 2)]
    [InlineData(Ore1,               A,    2,      2 * 35)]
    [InlineData(RarePortionDefence, B,    3,      3 * 30)]
    public void Materials_and_potions_bring_gold_when_they_are_sold(eItemID id, eItemQuality rank, int pieces, int gold)
    {
        using World world = OnServer.Start(mainServer: 7);

        ItemInfo item = ItemData.Instance.GetItem(id, rank)!;
        item.count = pieces;

        Assert.Equal(eAssetType.Gold, item.GetAssetFromDismantling());
        Assert.Equal(gold, item.GetAmountFromDismantling());
    }

    [Theory]
    //          level  essence
    [InlineData(0,     3)]
    [InlineData(1,     6)]
    [InlineData(20,    63)]
    public void Dismantled_gear_brings_essence_of_its_rank_and_more_of_it_with_each_enhancement(int level, int essence)
    {
        using World world = OnServer.Start(mainServer: 7);

        ItemInfo sword = CreateItem(Sword, S, level);

        Assert.Equal(essence, sword.GetAmountFromDismantling());
        Assert.Equal(Essence, sword.GetEssenceFromDismantling().itemID);
        Assert.Equal(S, sword.GetEssenceFromDismantling().itemQuality);
    }

    [Theory]
    //          rank  stones for a promotion  pieces for a synthesis
    [InlineData(C,    4,                      1)]
    [InlineData(B,    8,                      2)]
    [InlineData(A,    12,                     3)]
    public void Each_rank_of_an_item_takes_more_material_for_the_next_one(eItemQuality rank, int stones, int pieces)
    {
        var item = new ItemInfo { itemQuality = rank };

        Assert.Equal(stones, item.GetNeedMaterialCountForPromotion());
        Assert.Equal(pieces, item.GetNeedMaterialCountForSynthesis());
    }

    [Fact]
    public void No_rank_is_above_S()
    {
        var item = new ItemInfo { itemQuality = S };

        item.IncreaseQuality();

        Assert.Equal(S, item.itemQuality);
    }

    static ItemInfo CreateItem(eItemID id, eItemQuality rank, int level)
    {
        ItemInfo item = ItemData.Instance.GetItem(id, rank)!;
        item.reinforceLevel = level;
        return item;
    }

    /// <summary>What the next enhancement takes, such as "4 Essence, 2 Powder". The player has no limit of his own.</summary>
    static string DescribeMaterials(eItemID id, eItemQuality rank, int nextLevel)
    {
        DataManager.Instance.userData = new UserData { userSaveData = { limitReinforceLevel = UserData.LastLimitStep } };
        ItemInfo item = CreateItem(id, rank, level: nextLevel - 1);
        return string.Join(", ", Reinforcing.GetMaterials(item).Select(material => $"{material.Count} {material.Item.itemID}"));
    }

    /// <summary>Starts with a player who has raised the limit for his items from level 3, by three levels with each step.</summary>
    static void StartWithLimit(int level) =>
        DataManager.Instance.userData = new UserData { userSaveData = { limitReinforceLevel = (level - 3) / 3 } };

    /// <param name="applyLimitLevel">Whether the player's own limit counts.</param>
    static int FindHighestLevel(eItemID id, eItemQuality rank, bool applyLimitLevel)
    {
        ItemInfo item = CreateItem(id, rank, level: 0);
        while (item.CanReinforce(applyLimitLevel))
            item.reinforceLevel++;
        return item.reinforceLevel;
    }

    [GeneratedRegex(@"\d+")]
    private static partial Regex Number { get; }
}
