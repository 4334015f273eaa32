using static Vellicor.Protocol.eItemSpecialAbility;

namespace Vellicor.Game;

/// <summary>Items from raids, and what is rolled for them.</summary>
public sealed partial class ItemData
{
    public readonly List<ItemSpecialAbilityInfo>
        weaponAbilityList =
        [
            new(AllSkillLevelIncrease,              200,  2, 10),
            new(GoldIncreaseWhenStageClear,         600,  5, 20),
            new(HPRecoveryWhenAttack,               800,  2, 10),
            new(AttackRateIncrease,                   0, 10, 50),
            new(CriticalRateIncrease,                 0,  3, 20),
            new(IgnoreTargetArmor,                    0,  5, 20),
            new(PhysicsDefenceRateIncrease,           0,  5, 20),
            new(MagicDefenceRateIncrease,             0,  5, 20),
        ],
        armorAbilityList =
        [
            new(AllSkillLevelIncrease,              100,  1,  5),
            new(GoldIncreaseWhenStageClear,         300,  2, 10),
            new(HPRecoveryWhenDamaged,              750,  1,  5),
            new(StaminaRateIncrease,                  0,  5, 15),
            new(PhysicsDefenceRateIncrease,           0,  2, 10),
            new(MagicDefenceRateIncrease,             0,  2, 10),
            new(EvadeRateIncrease,                    0,  2, 10),
            new(ResistRateIncrease,                   0,  2, 10),
            new(HitRateIncrease,                      0,  2, 10),
            new(ToughRateIncrease,                    0,  2, 10),
            new(PhysicsDamageReduceRateIncrease,      0,  2, 10),
            new(MagicDamageReduceRateIncrease,        0,  2, 10),
        ];

    public List<ItemSpecialAbilityInfo> GetSpecialAbilityList(eEquipmentCategoryType category, bool hasRate) =>
        AbilitiesFor(category).FindAll(row => row.rate != 0 == hasRate);

    public ItemSpecialAbilityInfo GetRandomItemSpecialAbilityInfo(eEquipmentCategoryType category)
    {
        int roll = Chance.Range(0, 1000);
        return GetSpecialAbilityList(category, hasRate: true).Find(row => row.rate >= roll)
            ?? OneOf(GetSpecialAbilityList(category, hasRate: false))!;
    }

    public RaidItemInfo GetRaidItemInfo(eEquipmentCategoryType category)
    {
        ItemSpecialAbilityInfo row = GetRandomItemSpecialAbilityInfo(category);
        return new RaidItemInfo
        {
            itemSpecialAbility = row.itemAbility,
            randomSeed = RollBonus(category),
            randomSeed2 = RollValue(row),
        };
    }

    /// <summary>Rolls an item that hasn't been, or once more. An ability that it has stays.</summary>
    public void SetRaidItemRandomValue(ItemInfo item)
    {
        eEquipmentCategoryType category = item.GetEquipmentCategoryType();
        int band = Chance.Range(0, 100);
        List<ItemSpecialAbilityInfo> rows = AbilitiesFor(category);
        // The last kind of each list is never given here.
        ItemSpecialAbilityInfo row = rows.Find(row => row.itemAbility == item.itemSpecialAbility) ?? rows[Chance.Range(0, rows.Count - 1)];
        item.itemSpecialAbility = row.itemAbility;
        item.randomSeed = Chance.Range(1, EndOfBonus(category, band));
        item.randomSeed2 = RollValue(row);
        item.SetData();
    }

    /// <summary>None for jewellery, which no raid gives.</summary>
    /// <param name="equipmentType">None for any.</param>
    public ItemInfo? GetRandomRaidItem(eEquipmentCategoryType category, eEquipmentType equipmentType)
    {
        List<ItemInfo> rows = itemList.FindAll(row => row.IsRaidItem() && row.GetEquipmentCategoryType() == category
            && (equipmentType == eEquipmentType.None || row.equipmentType == equipmentType));
        RaidItemInfo rolled = GetRaidItemInfo(category);
        if (OneOf(rows) is not { } row)
            return null;
        ItemInfo item = row.ShallowCopy(needToReset: true);
        item.itemSpecialAbility = rolled.itemSpecialAbility;
        item.randomSeed = rolled.randomSeed;
        item.randomSeed2 = rolled.randomSeed2;
        item.SetData();
        return item;
    }

    List<ItemSpecialAbilityInfo> AbilitiesFor(eEquipmentCategoryType category) =>
        category == eEquipmentCategoryType.Weapon ? weaponAbilityList : armorAbilityList;

    static int RollBonus(eEquipmentCategoryType category) => Chance.Range(1, EndOfBonus(category, band: Chance.Range(0, 100)));

    /// <summary>A high bonus is rare.</summary>
    static int EndOfBonus(eEquipmentCategoryType category, int band) => (category == eEquipmentCategoryType.Weapon, band) switch
    {
        (true, <= 10) => 51,
        (true, <= 30) => 31,
        (true, _) => 11,
        (_, <= 10) => 81,
        (_, <= 30) => 51,
        _ => 31,
    };

    static int RollValue(ItemSpecialAbilityInfo row) => Chance.Range(row.startValue, row.endValue + 1);
}
