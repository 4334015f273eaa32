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

    /// <summary>In percent. Accessories, runes and jewels don't exist in all ranks.</summary>
    [Theory]
    //          rank  weapons  accessories  runes  jewels  armour  materials
    [InlineData(C,    11,      0,           0,     0,      69,     20)]
    [InlineData(B,    11,      10,          10,    0,      69,     0)]
    [InlineData(A,    11,      10,          10,    20,     49,     0)]
    [InlineData(S,    11,      10,          10,    20,     49,     0)]
    public void Gear_that_monsters_drop_is_mostly_armour(eItemQuality rank, int weapons, int accessories, int runes, int jewels, int armor, int materials)
    {
        StartOnStage(1000, eStageMode.Forest);

        ItemInfo[] items = [.. Enumerable.Range(0, 100).Select(number => DropGear(rank, number))];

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

    [Fact]
    public void Beyond_the_forest_monsters_drop_fine_materials_and_no_jewels()
    {
        StartOnStage(1000, eStageMode.IceKingdom);

        ItemInfo[] items = [.. Enumerable.Range(0, 100).Select(number => DropGear(S, number))];

        Assert.DoesNotContain(items, item => item.IsJewel());
        Assert.Equal(20, items.Count(item => item.IsMaterial() && item.itemQuality == A));
    }

    [Fact]
    public void Of_the_materials_of_rank_A_a_third_are_jewels()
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
    public void In_the_ice_kingdom_five_of_a_hundred_materials_of_rank_B_are_better_ones()
    {
        const float unusedNumber = 0f;
        StartOnStage(1000, eStageMode.IceKingdom);

        ItemInfo[] items = [.. Enumerable.Range(0, 100).Select(number => DropMaterial(B, unusedNumber, number / 100f))];

        Assert.Equal(5, items.Count(item => item.IsMaterial() && item.itemQuality == A));
        Assert.Equal(95, items.Count(item => item.IsMaterial() && item.itemQuality == B));
    }

    /// <summary>The chances in percent that a monster leaves an item, that this is a material, and that it has at least a certain rank.</summary>
    [Theory]
    //          region                 stage  item  material  S       A      B
    [InlineData(eStageMode.Forest,     4,     25f,  40.8f,    0.002f, 0.02f, 0f)]
    [InlineData(eStageMode.Forest,     64,    25f,  52.8f,    0.006f, 0.06f, 3f)]
    [InlineData(eStageMode.Forest,     1024,  5f,   60f,      0.01f,  0.1f,  7f)]
    [InlineData(eStageMode.IceKingdom, 16,    25f,  56f,      0.004f, 0.04f, 1f)]
    [InlineData(eStageMode.IceKingdom, 64,    25f,  70f,      0.006f, 0.06f, 3f)]
    [InlineData(eStageMode.Hellfire,   1024,  5f,   30f,      0.01f,  0.1f,  7f)]
    public void On_higher_stages_monsters_leave_fewer_but_better_items(eStageMode region, int stage, float item, float material, float s, float a, float b)
    {
        UserData player = StartOnStage(stage, region);

        AssertPercent(item, player.GetItemDropRate());
        AssertPercent(material, player.GetMaterialDropRate());
        AssertPercent(s, player.GetItemDropQualityRate(S));
        AssertPercent(a, player.GetItemDropQualityRate(A));
        AssertPercent(b, player.GetItemDropQualityRate(B));
        AssertPercent(100f, player.GetItemDropQualityRate(C));

        static void AssertPercent(float expected, float rate) => Assert.Equal(expected, 100f * rate, tolerance: 0.0001f);
    }

    /// <summary>In percent.</summary>
    [Fact]
    public void Weapons_from_raids_have_some_abilities_more_often()
    {
        eItemSpecialAbility[] abilities = [.. Enumerable.Range(0, 1000).Select(DrawAbilityOfWeapon)];

        Assert.Equal(20, GetPercent(AllSkillLevelIncrease));
        Assert.Equal(40, GetPercent(GoldIncreaseWhenStageClear));
        Assert.Equal(20, GetPercent(HPRecoveryWhenAttack));
        Assert.InRange(GetPercent(AttackRateIncrease), 2, 6);    // shares the rest with four others

        int GetPercent(eItemSpecialAbility ability) => (int)MathF.Round(abilities.Count(other => other == ability) / 10f);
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

    /// <summary>How many percent of the items can get a bonus up to this one.</summary>
    [Theory]
    //          item          highest bonus  percent
    [InlineData(DragonSlayer, 50,            11)]
    [InlineData(DragonSlayer, 30,            20)]
    [InlineData(DragonSlayer, 10,            69)]
    [InlineData(RaidPlateHat, 80,            11)]
    [InlineData(RaidPlateHat, 50,            20)]
    [InlineData(RaidPlateHat, 30,            69)]
    public void Few_items_from_raids_can_have_a_high_bonus_and_armour_a_higher_one_than_weapons(eItemID id, int highestBonus, int percent)
    {
        IEnumerable<int> highestBonuses = Enumerable.Range(0, 100).Select(number => DrawHighestBonus(id, number));

        Assert.Equal(percent, highestBonuses.Count(bonus => bonus == highestBonus));
    }

    [Fact]
    public void Not_all_kinds_of_items_exist_in_all_ranks_and_places()
    {
        Assert.Null(ItemData.Instance.GetRandomRune(C));
        Assert.Null(ItemData.Instance.GetRandomJewel(B));
        Assert.Null(ItemData.Instance.GetRandomEquipment(eEquipmentCategoryType.Accessory, C));
        Assert.Null(ItemData.Instance.GetRandomWeapon(A, fromWorldMap: true));
        Assert.Null(ItemData.Instance.GetRandomRaidItem(eEquipmentCategoryType.Accessory, eEquipmentType.None));
    }

    [Fact]
    public void Money_boxes_contain_the_weapons_from_raids()
    {
        IEnumerable<eItemID> weapons = ItemData.Instance.GetWeaponsOfMoneyBoxes(S, fromWorldMap: false).Select(item => item.itemID);

        Assert.Equal(new HashSet<eItemID> { DragonSlayer, HeavenStaff, SoulStriker }, weapons.ToHashSet());
    }

    /// <summary>Some languages write a percent sign before the number, or a space between them.</summary>
    [Fact]
    public void In_all_languages_each_value_of_an_ability_is_green_and_has_a_single_sign()
    {
        Assert.All(Language.All, language =>
        {
            GameOption.SetOptionValue(eOptionType.GameLanguage, 1 + Array.IndexOf(Language.All, language));

            string attack = Describe(AttackRateIncrease);
            string skillLevels = Describe(AllSkillLevelIncrease);
            string recovery = Describe(HPRecoveryWhenAttack);

            Assert.Single(attack, letter => letter == '%');
            Assert.Matches(GreenPercentage, attack);
            Assert.DoesNotContain("%", skillLevels);
            Assert.Contains("[00FF00]+12[-]", skillLevels);
            Assert.Single(skillLevels, letter => letter == '+');
            Assert.Equal(2, recovery.Count(letter => letter == '%'));    // a chance of 12 % to recover 5 % of the health
            Assert.Equal(2, GreenPercentage.Count(recovery));
        });

        static string Describe(eItemSpecialAbility ability) =>
            new ItemInfo { itemID = SoulStriker, itemSpecialAbility = ability, randomSeed2 = 12 }.DescribeSpecialAbility();
    }

    [Fact]
    public void Only_a_magic_scroll_changes_the_magic_of_a_weapon()
    {
        ItemInfo sword = ItemData.Instance.GetItem(Sword)!;

        sword.SetItemAbility(MagicScrollPiercing2);
        sword.SetItemAbility(BlessingJewel);

        Assert.Equal(20, sword.GetItemAbilityPercentage());
        Assert.Equal(Util.GetItemQualityColorCode(A), sword.GetItemAbilityColor());
        Assert.Contains(ItemInfo.GetAbilityKindName(eEnchantID.Piercing), sword.GetItemAbilityName());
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
