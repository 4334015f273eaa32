using static Vellicor.Protocol.eItemID;
using static Vellicor.Protocol.eItemQuality;
using static Vellicor.Protocol.eItemSpecialAbility;

namespace Vellicor.Game.Tests;

public class RandomItemTests
{
    /// <summary>At stage 1000, 7 % of the drops are of grade B and 0.1 % of grade A. In the forest, 60 % are materials.</summary>
    [Theory]
    [InlineData(Essence, C, 0.5f, 0.7f, 0.155f, 0f)]                    // jewellery of grade C doesn't exist
    [InlineData(ClothGlove, B, 0.05f, 0.7f, 0.405f, 0f, 0.99f, 0f)]     // armour: its material, its kind
    [InlineData(EpicJewel0, A, 0.0005f, 0.7f, 0.405f, 0f)]
    [InlineData(Staff, S, 0.00005f, 0.7f, 0.105f, 0.99f, 0f)]
    [InlineData(Essence, B, 0.05f, 0.5f, 0.0035f, 0f)]
    [InlineData(EpicJewel0, A, 0.05f, 0.5f, 0.0025f, 0f)]               // rarely, a material becomes a jewel
    [InlineData(Essence, C, 0.5f, 0.7f, 0.255f, 0f)]                    // there are no runes of grade C either
    [InlineData(RareRune0, B, 0.05f, 0.7f, 0.255f, 0f)]
    [InlineData(EpicJewel0, A, 0.0005f, 0.5f, 0.345f, 0f)]              // 35 % of the better materials are jewels
    [InlineData(Essence, A, 0.0005f, 0.5f, 0.355f, 0f)]
    public void Monsters_always_drop_something(eItemID id, eItemQuality quality, params float[] draws) =>
        AssertDrop(eStageMode.Forest, id, quality, draws);

    /// <summary>Materials of grade A take the place of jewels.</summary>
    [Theory]
    [InlineData(A, 0.05f, 0.05f, 0f, 0.045f, 0f)]    // 5 % of the materials are better ones
    [InlineData(B, 0.05f, 0.05f, 0f, 0.055f, 0f)]
    [InlineData(A, 0.00005f, 0.99f, 0.405f, 0f)]
    public void In_the_Ice_Kingdom_monsters_drop_no_jewels_instead_of_materials(eItemQuality quality, params float[] draws) =>
        AssertDrop(eStageMode.IceKingdom, Essence, quality, draws);

    static void AssertDrop(eStageMode ladder, eItemID id, eItemQuality quality, float[] draws)
    {
        using World world = OnServer.Start(mainServer: 7);
        UserData player = DataManager.Instance.userData = new UserData();
        GameManager.Instance.ChangeLadder(ladder, slidesToNewBackground: false);
        player.SetCurrentStageLevel(ladder, 1000);
        player.SetHighestStageEver(ladder, 1000);
        world.Random.QueueValues(draws);
        ItemInfo item = ItemData.Instance.GetRandomItem();
        Assert.Equal((id, quality), (item.itemID, item.itemQuality));
    }

    /// <summary>The chances in percent that a monster leaves an item, that this is a material, and that it has at least a certain quality.</summary>
    [Theory]
    //          ladder                 stage item material S       A      B
    [InlineData(eStageMode.Forest,     4,    25f, 40.8f,   0.002f, 0.02f, 0f)]
    [InlineData(eStageMode.Forest,     64,   25f, 52.8f,   0.006f, 0.06f, 3f)]
    [InlineData(eStageMode.Forest,     1024, 5f,  60f,     0.01f,  0.1f,  7f)]
    [InlineData(eStageMode.IceKingdom, 16,   25f, 56f,     0.004f, 0.04f, 1f)]
    [InlineData(eStageMode.IceKingdom, 64,   25f, 70f,     0.006f, 0.06f, 3f)]
    [InlineData(eStageMode.Hellfire,   1024, 5f,  30f,     0.01f,  0.1f,  7f)]
    public void The_ladder_and_its_stage_decide_what_monsters_leave(eStageMode ladder, int stage, float item, float material, float s, float a, float b)
    {
        using World world = OnServer.Start(mainServer: 7);
        UserData player = DataManager.Instance.userData = new UserData();
        GameManager.Instance.ChangeLadder(ladder, slidesToNewBackground: false);
        player.SetCurrentStageLevel(ladder, stage);
        player.SetHighestStageEver(ladder, stage);
        float[] rates = [player.GetItemDropRate(), player.GetMaterialDropRate(), .. new[] { S, A, B, C }.Select(player.GetItemDropQualityRate)];
        Assert.Equal([item, material, s, a, b, 100f], rates.Select(rate => MathF.Round(rate * 100f, 4)));
    }

    [Theory]
    [InlineData(AllSkillLevelIncrease, 0.2005f)]
    [InlineData(GoldIncreaseWhenStageClear, 0.2015f)]
    [InlineData(HPRecoveryWhenAttack, 0.8005f)]
    [InlineData(AttackRateIncrease, 0.8015f, 0f)]
    [InlineData(MagicDefenceRateIncrease, 0.999f, 0.99f)]
    public void Weapons_get_some_abilities_more_often(eItemSpecialAbility ability, params float[] draws)
    {
        using World world = OnServer.Start(mainServer: 7);
        world.Random.QueueValues(draws);
        Assert.Equal(ability, ItemData.Instance.GetRandomItemSpecialAbilityInfo(eEquipmentCategoryType.Weapon).itemAbility);
    }

    [Fact]
    public void Rolling_again_keeps_the_ability()
    {
        using World world = OnServer.Start(mainServer: 7);
        ItemInfo sword = ItemData.Instance.GetItem(DragonSlayer)!;
        sword.itemSpecialAbility = CriticalRateIncrease;
        world.Random.QueueValues(0f, 0.99f, 0.99f);
        ItemData.Instance.RerollRaidValues(sword);
        Assert.Equal((CriticalRateIncrease, 50, 20), (sword.itemSpecialAbility, sword.randomSeed, sword.randomSeed2));
        Assert.Equal((20, 0),
            (sword.GetSpecialAbilityPercentage(CriticalRateIncrease), sword.GetSpecialAbilityPercentage(AttackRateIncrease)));

        sword.ClearRaidValues();
        world.Random.QueueValues(0.5f, 0.99f);
        ItemData.Instance.RerollRaidValues(sword);
        Assert.Equal(PhysicsDefenceRateIncrease, sword.itemSpecialAbility);
    }

    /// <summary>The first random number decides about the highest possible bonus. The second one is so high that the item gets this bonus.</summary>
    [Fact]
    public void Armour_from_raids_can_get_a_higher_bonus_than_weapons()
    {
        using World world = OnServer.Start(mainServer: 7);
        foreach (var (firstNumber, weaponBonus, armorBonus) in new[] { (0.105f, 50, 80), (0.305f, 30, 50), (0.315f, 10, 30) })
        {
            Assert.Equal(weaponBonus, GetBonus(DragonSlayer));
            Assert.Equal(armorBonus, GetBonus(RaidPlateHat));

            int GetBonus(eItemID id)
            {
                ItemInfo item = ItemData.Instance.GetItem(id)!;
                item.itemSpecialAbility = AllSkillLevelIncrease;
                world.Random.QueueValues(firstNumber, 0.999f, 0f);
                ItemData.Instance.RerollRaidValues(item);
                return item.randomSeed;
            }
        }
    }

    [Fact]
    public void What_does_not_exist_is_none()
    {
        using World world = OnServer.Start(mainServer: 7);
        ItemData data = ItemData.Instance;
        Assert.Null(data.GetRandomRune(C));
        Assert.Null(data.GetRandomJewel(B));
        Assert.Null(data.GetRandomWeapon(A, fromWorldMap: true));
        Assert.Null(data.GetRandomRaidItem(eEquipmentCategoryType.Accessory, eEquipmentType.None));
        world.Random.QueueValues(0f, 0f, 0.5f);
        Assert.Null(data.GetRandomEquipment(eEquipmentCategoryType.Accessory, C));
        Assert.Equal([SoulStriker, DragonSlayer, HeavenStaff], data.GetWeaponsOfMoneyBoxes(S, fromWorldMap: false).Select(item => item.itemID));
    }

    /// <summary>A value has one sign of each kind, where the language sets it.</summary>
    [Theory]
    [InlineData(eSupportLanguage.English, AttackRateIncrease, "Attack +[00FF00]12%[-]")]
    [InlineData(eSupportLanguage.English, AllSkillLevelIncrease, "All skill levels [00FF00]+12[-]")]
    [InlineData(eSupportLanguage.German, AttackRateIncrease, "Angriff +[00FF00]12_%[-]")]
    [InlineData(eSupportLanguage.Turkish, AttackRateIncrease, "Saldırı +[00FF00]%12[-]")]
    [InlineData(eSupportLanguage.Turkish, HPRecoveryWhenAttack, "Saldırınca [00FF00]%12[-] şansla [00FF00]%5[-] can yenilenir")]
    public void Abilities_have_their_signs_in_each_language(eSupportLanguage language, eItemSpecialAbility ability, string text)
    {
        using World world = OnServer.Start(mainServer: 7);
        GameOption.SetOptionValue(eOptionType.GameLanguage, 1 + Array.FindIndex(Language.All, known => known.ID == language));
        var item = new ItemInfo { itemID = SoulStriker, itemSpecialAbility = ability, randomSeed2 = 12 };
        Assert.Equal(text.Replace('_', '\u00A0'), item.DescribeSpecialAbility());
    }

    [Fact]
    public void Abilities_read_well()
    {
        using World world = OnServer.Start(mainServer: 7);
        var item = new ItemInfo { itemID = RaidPlateHat, itemSpecialAbility = HPRecoveryWhenDamaged, randomSeed2 = 3 };
        Assert.Equal("피해를 입을 시 [00FF00]3%[-] 확률로 생명력 [00FF00]5%[-] 회복", item.DescribeSpecialAbility());
        item.itemSpecialAbility = AllSkillLevelIncrease;
        Assert.Equal("모든 스킬 레벨 [00FF00]+3[-] 증가", item.DescribeSpecialAbility());
        item.SetItemAbility(MagicScrollPiercing2);
        item.SetItemAbility(BlessingJewel);
        Assert.Equal(("피어싱(중급)", "[FFDB00]", 20), (item.GetItemAbilityName(), item.GetItemAbilityColor(), item.GetItemAbilityPercentage()));
    }
}
