using System.Text.RegularExpressions;
using static Vellicor.Protocol.eItemID;
using static Vellicor.Protocol.eItemQuality;
using static Vellicor.Protocol.eItemSpecialAbility;

namespace Vellicor.Game.Tests;

/// <summary>What monsters leave, and the random values of items from raids.</summary>
public sealed partial class RandomItemTests : IDisposable
{
    readonly World world = OnServer.Start(mainServer: 7);

    public void Dispose() => world.Dispose();

    /// <summary>How many of a hundred dropped items are of each kind. Accessories, runes and jewels don't exist in all ranks.</summary>
    [Theory]
    //          rank  weapons  accessories  runes  jewels  armour  materials
    [InlineData(C,    11,      0,           0,     0,      69,     20)]
    [InlineData(B,    11,      10,          10,    0,      69,     0)]
    [InlineData(A,    11,      10,          10,    20,     49,     0)]
    [InlineData(S,    11,      10,          10,    20,     49,     0)]
    public void Gear_that_monsters_drop_is_mostly_armour(eItemQuality rank, int weapons, int accessories, int runes, int jewels, int armor, int materials)
    {
        StartOnStage(1000, eStageMode.Forest);

        ItemInfo[] items = DropHundredPiecesOfGear(rank);

        Assert.Equal(weapons, items.Count(item => item.IsWeapon()));
        Assert.Equal(accessories, items.Count(item => item.IsAccessory()));
        Assert.Equal(runes, items.Count(item => item.IsRune()));
        Assert.Equal(jewels, items.Count(item => item.IsJewel()));
        Assert.Equal(armor, items.Count(item => item.IsArmor()));
        Assert.Equal(materials, items.Count(item => item.IsMaterial()));
        Assert.All(items, item => Assert.Equal(rank, item.itemQuality));
    }

    [Theory]
    [InlineData(eArmorType.Plate,  eEquipmentType.Glove,  PlateGlove)]
    [InlineData(eArmorType.Fabric, eEquipmentType.Helmet, ClothHat)]
    public void Random_armour_is_of_the_wanted_kind(eArmorType material, eEquipmentType piece, eItemID onlyPossibleItem)
    {
        IEnumerable<eItemID> armor = Enumerable.Range(0, 50).Select(_ => ItemData.Instance.GetRandomArmor(material, piece, B)!.itemID);

        Assert.Equal([onlyPossibleItem], armor.Distinct());
    }

    /// <summary>In the forest, one in five items of this rank is a jewel.</summary>
    [Fact]
    public void In_the_ice_kingdom_monsters_drop_a_fine_material_in_place_of_a_jewel()
    {
        StartOnStage(1000, eStageMode.IceKingdom);

        ItemInfo[] items = DropHundredPiecesOfGear(S);

        Assert.DoesNotContain(items, item => item.IsJewel());
        Assert.Equal(100 / 5, items.Count(item => item.IsMaterial() && item.itemQuality == A));
    }

    [Fact]
    public void In_the_forest_35_of_a_hundred_materials_of_rank_A_are_jewels()
    {
        StartOnStage(1000, eStageMode.Forest);

        ItemInfo[] items = [.. Enumerable.Range(0, 100).Select(number => DropMaterial(A, number / 100f))];

        Assert.Equal(35, items.Count(item => item.IsJewel()));
        Assert.Equal(65, items.Count(item => item.IsMaterial()));
    }

    [Fact]
    public void In_the_forest_three_of_a_thousand_materials_of_rank_B_are_jewels()
    {
        StartOnStage(1000, eStageMode.Forest);

        ItemInfo[] items = [.. Enumerable.Range(0, 1000).Select(number => DropMaterial(B, number / 1000f))];

        Assert.Equal(3, items.Count(item => item.IsJewel()));
        Assert.Equal(997, items.Count(item => item.IsMaterial() && item.itemQuality == B));
    }

    [Fact]
    public void In_the_ice_kingdom_five_of_a_hundred_materials_of_rank_B_are_replaced_by_one_of_rank_A()
    {
        StartOnStage(1000, eStageMode.IceKingdom);

        ItemInfo[] materials = [.. Enumerable.Range(0, 100).Select(number => DropMaterialOfIceKingdom(B, number / 100f))];

        Assert.Equal(5, materials.Count(item => item.IsMaterial() && item.itemQuality == A));
        Assert.Equal(95, materials.Count(item => item.IsMaterial() && item.itemQuality == B));
    }

    [Theory]
    //          region                 stage  percent of the monsters that leave an item
    [InlineData(eStageMode.Forest,     99,    25f)]
    [InlineData(eStageMode.Forest,     100,   5f)]
    [InlineData(eStageMode.IceKingdom, 99,    25f)]
    [InlineData(eStageMode.Hellfire,   1024,  5f)]
    public void From_stage_100_on_monsters_leave_fewer_items(eStageMode region, int stage, float percent)
    {
        UserData player = StartOnStage(stage, region);

        AssertPercent(percent, player.GetItemDropRate());
    }

    [Theory]
    //          region                 stage  percent of the items that are materials
    [InlineData(eStageMode.Forest,     4,     40.8f)]    // 40 %, and a fifth of the stage
    [InlineData(eStageMode.Forest,     64,    52.8f)]
    [InlineData(eStageMode.Forest,     1024,  60f)]      // the highest chance there
    [InlineData(eStageMode.IceKingdom, 16,    56f)]      // 40 %, and the stage
    [InlineData(eStageMode.IceKingdom, 64,    70f)]      // the highest chance there
    [InlineData(eStageMode.Hellfire,   1024,  30f)]
    public void On_higher_stages_more_of_the_found_items_are_materials(eStageMode region, int stage, float percent)
    {
        UserData player = StartOnStage(stage, region);

        AssertPercent(percent, player.GetMaterialDropRate());
    }

    /// <summary>The chances in percent that an item has at least this rank. They grow whenever the stage doubles, and are the same in all regions.</summary>
    [Theory]
    //          region                 stage  rank S  rank A  rank B
    [InlineData(eStageMode.Forest,     4,     0.002f, 0.02f,  0f)]    // doubled 2 times
    [InlineData(eStageMode.IceKingdom, 16,    0.004f, 0.04f,  1f)]
    [InlineData(eStageMode.Forest,     64,    0.006f, 0.06f,  3f)]
    [InlineData(eStageMode.Forest,     1024,  0.01f,  0.1f,   7f)]    // doubled 10 times
    [InlineData(eStageMode.Hellfire,   1024,  0.01f,  0.1f,   7f)]
    public void On_higher_stages_monsters_leave_better_items(eStageMode region, int stage, float percentOfS, float percentOfA, float percentOfB)
    {
        UserData player = StartOnStage(stage, region);

        AssertPercent(percentOfS, player.GetItemDropQualityRate(S));
        AssertPercent(percentOfA, player.GetItemDropQualityRate(A));
        AssertPercent(percentOfB, player.GetItemDropQualityRate(B));
        AssertPercent(100f, player.GetItemDropQualityRate(C));    // the lowest rank
    }

    /// <summary>The abilities without a percentage of their own share the rest, so each of them has 2 to 6 percent.</summary>
    [Theory]
    //          ability                     percent of the weapons, from and to
    [InlineData(AllSkillLevelIncrease,      20, 20)]
    [InlineData(GoldIncreaseWhenStageClear, 40, 40)]
    [InlineData(HPRecoveryWhenAttack,       20, 20)]
    [InlineData(AttackRateIncrease,         2,  6)]
    public void Weapons_from_raids_have_some_abilities_more_often(eItemSpecialAbility ability, int lowestPercent, int highestPercent)
    {
        IEnumerable<eItemSpecialAbility> abilitiesOfThousandWeapons = Enumerable.Range(0, 1000).Select(DrawAbilityOfWeapon);

        float percent = MathF.Round(abilitiesOfThousandWeapons.Count(drawn => drawn == ability) / 10f);

        Assert.InRange(percent, lowestPercent, highestPercent);
    }

    [Fact]
    public void New_random_values_for_an_item_from_a_raid_keep_its_ability()
    {
        ItemInfo sword = ItemData.Instance.GetItem(DragonSlayer)!;
        sword.itemSpecialAbility = CriticalRateIncrease;

        for (int i = 0; i < 100; i++)
        {
            ItemData.Instance.RerollRaidValues(sword);

            Assert.Equal(CriticalRateIncrease, sword.itemSpecialAbility);
            Assert.InRange(sword.GetSpecialAbilityPercentage(CriticalRateIncrease), 3, 20);
            Assert.Equal(0, sword.GetSpecialAbilityPercentage(AttackRateIncrease));
        }
    }

    [Fact]
    public void New_random_values_for_an_item_without_an_ability_bring_one()
    {
        ItemInfo sword = ItemData.Instance.GetItem(DragonSlayer)!;
        sword.ClearRaidValues();

        ItemData.Instance.RerollRaidValues(sword);

        Assert.NotEqual(eItemSpecialAbility.None, sword.itemSpecialAbility);
        Assert.False(sword.LacksRaidValues());
    }

    /// <summary>An item from a raid draws a limit first, and then its bonus, which is a random one up to this limit.</summary>
    [Theory]
    //          item          limit  how many of a hundred draw it
    [InlineData(DragonSlayer, 50,    11)]    // a sword
    [InlineData(DragonSlayer, 30,    20)]
    [InlineData(DragonSlayer, 10,    69)]
    [InlineData(RaidPlateHat, 80,    11)]    // armour
    [InlineData(RaidPlateHat, 50,    20)]
    [InlineData(RaidPlateHat, 30,    69)]
    public void Few_items_from_raids_can_have_a_high_bonus_and_armour_a_higher_one_than_weapons(eItemID id, int limit, int count)
    {
        IEnumerable<int> limits = Enumerable.Range(0, 100).Select(number => DrawHighestBonus(id, number));

        Assert.Equal(count, limits.Count(drawn => drawn == limit));
    }

    /// <summary>The ranks are C, B, A and S.</summary>
    [Fact]
    public void There_are_no_runes_or_accessories_of_rank_C_and_no_jewels_of_rank_B()
    {
        Assert.Null(ItemData.Instance.GetRandomRune(C));
        Assert.Null(ItemData.Instance.GetRandomEquipment(eEquipmentCategoryType.Accessory, C));
        Assert.Null(ItemData.Instance.GetRandomJewel(B));
    }

    [Fact]
    public void The_dungeons_of_the_map_have_no_weapons_of_rank_A() => Assert.Null(ItemData.Instance.GetRandomWeapon(A, fromWorldMap: true));

    [Fact]
    public void Raids_give_no_accessories() => Assert.Null(ItemData.Instance.GetRandomRaidItem(eEquipmentCategoryType.Accessory, eEquipmentType.None));

    [Fact]
    public void Money_boxes_contain_the_weapons_from_raids()
    {
        IEnumerable<eItemID> weapons = ItemData.Instance.GetWeaponsOfMoneyBoxes(S, fromWorldMap: false).Select(item => item.itemID);

        Assert.Equal(new HashSet<eItemID> { DragonSlayer, HeavenStaff, SoulStriker }, weapons.ToHashSet());
    }

    /// <summary>Some languages write a percent sign before the number, or a space between them.</summary>
    [Fact]
    public void In_all_languages_the_percentage_of_an_ability_is_green_and_has_a_single_percent_sign()
    {
        Assert.All(DescribeInAllLanguages(AttackRateIncrease, strength: 12), text =>
        {
            Assert.Single(text, letter => letter == '%');
            Assert.Matches(GreenPercentage, text);
        });
    }

    /// <summary>The hero recovers 5 % of his health with a chance of 12 %.</summary>
    [Fact]
    public void In_all_languages_both_percentages_of_a_healing_ability_are_green()
    {
        Assert.All(DescribeInAllLanguages(HPRecoveryWhenAttack, strength: 12), text =>
        {
            Assert.Equal(2, text.Count(letter => letter == '%'));
            Assert.Equal(2, GreenPercentage.Count(text));
        });
    }

    [Fact]
    public void In_all_languages_added_skill_levels_are_green_and_have_a_plus_and_no_percent_sign()
    {
        Assert.All(DescribeInAllLanguages(AllSkillLevelIncrease, strength: 12), text =>
        {
            Assert.Contains("[00FF00]+12[-]", text);    // the code for green
            Assert.Single(text, letter => letter == '+');
            Assert.DoesNotContain("%", text);
        });
    }

    [Fact]
    public void A_magic_scroll_for_piercing_lets_a_weapon_pierce_with_the_chance_and_in_the_colour_of_the_scroll()
    {
        ItemInfo sword = ItemData.Instance.GetItem(Sword)!;

        sword.SetItemAbility(MagicScrollPiercing2);    // has 20 % and rank A

        Assert.Contains(ItemInfo.GetAbilityKindName(eEnchantID.Piercing), sword.GetItemAbilityName());
        Assert.Equal(20, sword.GetItemAbilityPercentage());
        Assert.Equal(Util.GetItemQualityColorCode(A), sword.GetItemAbilityColor());
    }

    [Fact]
    public void Only_a_magic_scroll_changes_the_magic_of_a_weapon()
    {
        ItemInfo sword = ItemData.Instance.GetItem(Sword)!;
        sword.SetItemAbility(MagicScrollPiercing2);
        string magicOfScroll = sword.GetItemAbilityName();

        sword.SetItemAbility(BlessingJewel);

        Assert.Equal(magicOfScroll, sword.GetItemAbilityName());
    }

    /// <summary>Chooses an ability for a weapon from a raid.</summary>
    /// <param name="numberOf1000">The random number that decides about it.</param>
    eItemSpecialAbility DrawAbilityOfWeapon(int numberOf1000)
    {
        world.Random.QueueValues((numberOf1000 + 0.5f) / 1000f);
        return ItemData.Instance.GetRandomItemSpecialAbilityInfo(eEquipmentCategoryType.Weapon).itemAbility;
    }

    /// <summary>The highest bonus that an item from a raid can get if the first random number is this one.</summary>
    int DrawHighestBonus(eItemID id, int numberOf100)
    {
        const float highest = 0.999f, any = 0f;
        ItemInfo item = ItemData.Instance.GetItem(id)!;
        item.itemSpecialAbility = AllSkillLevelIncrease;
        world.Random.QueueValues((numberOf100 + 0.5f) / 100f, highest, any);
        ItemData.Instance.RerollRaidValues(item);
        return item.randomSeed;
    }

    UserData StartOnStage(int stage, eStageMode region)
    {
        UserData player = DataManager.Instance.userData = new UserData();
        GameManager.Instance.ChangeLadder(region, slidesToNewBackground: false);
        player.SetCurrentStageLevel(region, stage);
        player.SetHighestStageEver(region, stage);
        return player;
    }

    /// <summary>Lets a monster drop a piece of gear.</summary>
    /// <param name="numberOf100">The random number that decides about the kind of gear.</param>
    ItemInfo DropGear(eItemQuality rank, int numberOf100)
    {
        const float noMaterial = 0.99f;
        world.Random.QueueValues(GetRandomNumberFor(rank), noMaterial, (numberOf100 + 0.5f) / 100f);
        return ItemData.Instance.GetRandomItem();
    }

    /// <summary>Lets monsters drop a hundred pieces of gear. Each random number from 0 to 99 decides about the kind of one.</summary>
    ItemInfo[] DropHundredPiecesOfGear(eItemQuality rank) => [.. Enumerable.Range(0, 100).Select(number => DropGear(rank, number))];

    /// <summary>Lets a monster drop a material where another random number decides about its kind than in the forest.</summary>
    ItemInfo DropMaterialOfIceKingdom(eItemQuality rank, float number)
    {
        const float unusedNumber = 0f;
        return DropMaterial(rank, unusedNumber, number);
    }

    static void AssertPercent(float expected, float rate) => Assert.Equal(expected, 100f * rate, tolerance: 0.0001f);

    static IEnumerable<string> DescribeInAllLanguages(eItemSpecialAbility ability, int strength)
    {
        for (int i = 0; i < Language.All.Length; i++)
        {
            GameOption.SetOptionValue(eOptionType.GameLanguage, 1 + i);
            yield return new ItemInfo { itemID = SoulStriker, itemSpecialAbility = ability, randomSeed2 = strength }.DescribeSpecialAbility();
        }
    }

    /// <summary>Lets a monster drop a material, or what takes its place.</summary>
    /// <param name="numbers">The random numbers that decide about its kind.</param>
    ItemInfo DropMaterial(eItemQuality rank, params float[] numbers)
    {
        const float material = 0f, middleOfStep = 0.0005f;
        world.Random.QueueValues([GetRandomNumberFor(rank), material, .. numbers.Select(number => number + middleOfStep)]);
        return ItemData.Instance.GetRandomItem();
    }

    /// <summary>On stage 1,000, monsters drop one of 10,000 items with rank S, one of 1,000 with rank A, and 7 of 100 with rank B.</summary>
    static float GetRandomNumberFor(eItemQuality rank) => rank switch
    {
        S => 0.00005f,
        A => 0.0005f,
        B => 0.05f,
        _ => 0.5f,
    };

    /// <summary>A green number with its percent sign, in the order of any language.</summary>
    [GeneratedRegex(@"\[00FF00\](%\d+|\d+\s?%)\[-\]")]
    private static partial Regex GreenPercentage { get; }
}
