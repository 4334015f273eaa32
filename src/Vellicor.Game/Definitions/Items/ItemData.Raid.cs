using static Vellicor.Protocol.eItemSpecialAbility;

namespace Vellicor.Game;

/// <summary>Draws the special abilities and bonuses of items from raids.</summary>
public sealed partial class ItemData
{
    public readonly List<ItemSpecialAbilityInfo> weaponAbilityList =
    [
        // ability                              rate  lowest and highest strength
        new(AllSkillLevelIncrease,              200,  2, 10),
        new(GoldIncreaseWhenStageClear,         600,  5, 20),
        new(HPRecoveryWhenAttack,               800,  2, 10),
        new(AttackRateIncrease,                   0, 10, 50),
        new(CriticalRateIncrease,                 0,  3, 20),
        new(IgnoreTargetArmor,                    0,  5, 20),
        new(PhysicsDefenceRateIncrease,           0,  5, 20),
        new(MagicDefenceRateIncrease,             0,  5, 20),
    ];

    public readonly List<ItemSpecialAbilityInfo> armorAbilityList =
    [
        // ability                              rate  lowest and highest strength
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

    /// <summary>Returns the abilities that have a rate of their own, or those that share the remaining probability.</summary>
    public List<ItemSpecialAbilityInfo> GetSpecialAbilityList(eEquipmentCategoryType category, bool hasRate) =>
        GetAbilities(category).FindAll(ability => ability.rate != 0 == hasRate);

    public ItemSpecialAbilityInfo GetRandomItemSpecialAbilityInfo(eEquipmentCategoryType category)
    {
        int permille = Random.Range(0, 1000);
        ItemSpecialAbilityInfo? abilityWithRate = GetSpecialAbilityList(category, hasRate: true).Find(ability => ability.rate >= permille);
        return abilityWithRate ?? DrawOne(GetSpecialAbilityList(category, hasRate: false))!;
    }

    /// <summary>Draws the ability and the bonus for a raid item of this category.</summary>
    public RaidItemInfo DrawRaidValues(eEquipmentCategoryType category)
    {
        ItemSpecialAbilityInfo ability = GetRandomItemSpecialAbilityInfo(category);
        int bonusPercent = DrawBonus(category, randomPercent: Random.Range(0, 100));
        return new RaidItemInfo
        {
            itemSpecialAbility = ability.itemAbility,
            bonusPercent = bonusPercent,
            abilityStrength = DrawAbilityStrength(ability),
        };
    }

    /// <summary>Draws new random values for a raid item. An ability that the item already has stays, with a new strength.</summary>
    public void RedrawRaidValues(ItemInfo item)
    {
        eEquipmentCategoryType category = item.GetEquipmentCategoryType();
        int randomPercent = Random.Range(0, 100);
        List<ItemSpecialAbilityInfo> abilities = GetAbilities(category);
        ItemSpecialAbilityInfo? ability = abilities.Find(candidate => candidate.itemAbility == item.itemSpecialAbility);
        ability ??= DrawFirstAbility(abilities);

        int bonusPercent = DrawBonus(category, randomPercent);
        item.SetRaidValues(new RaidItemInfo
        {
            itemSpecialAbility = ability.itemAbility,
            bonusPercent = bonusPercent,
            abilityStrength = DrawAbilityStrength(ability),
        });
    }

    /// <summary>
    /// Draws an ability for a raid item that has none yet, but never the last ability of the list. An item can only get that one from
    /// <see cref="DrawRaidValues"/>.
    /// </summary>
    static ItemSpecialAbilityInfo DrawFirstAbility(List<ItemSpecialAbilityInfo> abilities)
    {
        int indexOfNeverDrawnAbility = abilities.Count - 1;
        return abilities[Random.Range(0, indexOfNeverDrawnAbility)];
    }

    /// <summary>Draws a raid item with all its random values. The result is null for accessories: raids have none.</summary>
    /// <param name="equipmentType">The type that the item must have; <see cref="eEquipmentType.None"/> for any type of the category.</param>
    public ItemInfo? GetRandomRaidItem(eEquipmentCategoryType category, eEquipmentType equipmentType)
    {
        List<ItemInfo> raidItems = itemList.FindAll(candidate => candidate.IsRaidItem() && candidate.GetEquipmentCategoryType() == category);
        if (equipmentType != eEquipmentType.None)
            raidItems.RemoveAll(candidate => candidate.equipmentType != equipmentType);

        RaidItemInfo randomValues = DrawRaidValues(category);
        ItemInfo? catalogueItem = DrawOne(raidItems);
        if (catalogueItem is null)
            return null;
        ItemInfo item = catalogueItem.CopyAsSinglePiece();
        item.SetRaidValues(randomValues);
        return item;
    }

    List<ItemSpecialAbilityInfo> GetAbilities(eEquipmentCategoryType category) =>
        category == eEquipmentCategoryType.Weapon ? weaponAbilityList : armorAbilityList;

    /// <summary>Draws the bonus on attack and stamina in percent.</summary>
    /// <param name="randomPercent">A random number from 0 to 99. Only a low one makes a high bonus possible.</param>
    static int DrawBonus(eEquipmentCategoryType category, int randomPercent)
    {
        bool isWeapon = category == eEquipmentCategoryType.Weapon;
        int maxBonus = randomPercent switch
        {
            <= 10 => isWeapon ? 50 : 80,
            <= 30 => isWeapon ? 30 : 50,
            _ => isWeapon ? 10 : 30,
        };
        return Random.Range(1, maxBonus + 1);
    }

    static int DrawAbilityStrength(ItemSpecialAbilityInfo ability) => Random.Range(ability.minStrength, ability.maxStrength + 1);
}
