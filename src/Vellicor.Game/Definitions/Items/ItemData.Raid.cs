using static Vellicor.Protocol.eItemSpecialAbility;

namespace Vellicor.Game;

/// <summary>This part of the class chooses the random special abilities and bonuses of items from raids.</summary>
public sealed partial class ItemData
{
    public readonly List<ItemSpecialAbilityInfo> weaponAbilityList =
    [
        // ability        chance up to this row in permille (0: an equal share of the rest), lowest strength, highest strength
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
        // ability        chance up to this row in permille (0: an equal share of the rest), lowest strength, highest strength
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

    /// <param name="hasOwnProbability">True for the abilities that have a probability of their own, false for those that share the remaining probability
    /// equally.</param>
    public List<ItemSpecialAbilityInfo> GetSpecialAbilityList(eEquipmentCategoryType category, bool hasOwnProbability) =>
        GetAbilities(category).FindAll(ability => ability.cumulativePermille != 0 == hasOwnProbability);

    public ItemSpecialAbilityInfo GetRandomItemSpecialAbilityInfo(eEquipmentCategoryType category)
    {
        int randomPermille = Random.Range(0, 1000);
        List<ItemSpecialAbilityInfo> abilitiesWithOwnProbability = GetSpecialAbilityList(category, hasOwnProbability: true);
        ItemSpecialAbilityInfo? ability = abilitiesWithOwnProbability.Find(candidate => candidate.cumulativePermille >= randomPermille);
        return ability ?? GetRandomElementOrNull(GetSpecialAbilityList(category, hasOwnProbability: false))!;
    }

    /// <summary>Returns a random ability and a random bonus for a raid item of this category.</summary>
    public RaidItemInfo GetRandomRaidValues(eEquipmentCategoryType category)
    {
        ItemSpecialAbilityInfo ability = GetRandomItemSpecialAbilityInfo(category);
        return GetRandomRaidValues(ability, category, numberFrom0To99: Random.Range(0, 100));
    }

    /// <summary>Gives a raid item new random values. An ability that the item already has stays, with a new strength.</summary>
    public void RerollRaidValues(ItemInfo item)
    {
        eEquipmentCategoryType category = item.GetEquipmentCategoryType();
        int numberFrom0To99 = Random.Range(0, 100);
        List<ItemSpecialAbilityInfo> abilities = GetAbilities(category);
        ItemSpecialAbilityInfo? ability = abilities.Find(candidate => candidate.itemAbility == item.itemSpecialAbility);
        // Chooses an ability for an item that has none. The last ability of the list is never chosen here, but new raid items can have it.
        int indexOfExcludedAbility = abilities.Count - 1;
        ability ??= abilities[Random.Range(0, indexOfExcludedAbility)];

        item.SetRaidValues(GetRandomRaidValues(ability, category, numberFrom0To99));
    }

    /// <summary>Returns the ability with a random strength, and a random bonus for a raid item of this category.</summary>
    /// <param name="numberFrom0To99">A random number from 0 to 99. Only a low one makes a high bonus possible.</param>
    static RaidItemInfo GetRandomRaidValues(ItemSpecialAbilityInfo ability, eEquipmentCategoryType category, int numberFrom0To99)
    {
        int bonusPercent = GetRandomBonusPercent(category, numberFrom0To99);
        int abilityStrength = Random.Range(ability.minStrength, ability.maxStrength + 1);
        return new RaidItemInfo { itemSpecialAbility = ability.itemAbility, bonusPercent = bonusPercent, abilityStrength = abilityStrength };
    }

    /// <summary>Returns a random raid item with all its random values. The result is null for accessories: raids have none.</summary>
    /// <param name="equipmentType">The type that the item must have; <see cref="eEquipmentType.None"/> for any type of the category.</param>
    public ItemInfo? GetRandomRaidItem(eEquipmentCategoryType category, eEquipmentType equipmentType)
    {
        List<ItemInfo> raidItems = itemList.FindAll(candidate => candidate.IsRaidItem() && candidate.GetEquipmentCategoryType() == category);
        if (equipmentType != eEquipmentType.None)
            raidItems.RemoveAll(candidate => candidate.equipmentType != equipmentType);

        RaidItemInfo randomValues = GetRandomRaidValues(category);
        ItemInfo? catalogueItem = GetRandomElementOrNull(raidItems);
        if (catalogueItem is null)
            return null;
        ItemInfo item = catalogueItem.CopyAsSinglePiece();
        item.SetRaidValues(randomValues);
        return item;
    }

    List<ItemSpecialAbilityInfo> GetAbilities(eEquipmentCategoryType category) =>
        category == eEquipmentCategoryType.Weapon ? weaponAbilityList : armorAbilityList;

    /// <summary>Returns a random bonus on attack and stamina in percent.</summary>
    /// <param name="numberFrom0To99">A random number from 0 to 99. Only a low one makes a high bonus possible.</param>
    static int GetRandomBonusPercent(eEquipmentCategoryType category, int numberFrom0To99)
    {
        bool isWeapon = category == eEquipmentCategoryType.Weapon;
        int maxBonus = numberFrom0To99 switch
        {
            <= 10 => isWeapon ? 50 : 80,
            <= 30 => isWeapon ? 30 : 50,
            _ => isWeapon ? 10 : 30,
        };
        return Random.Range(1, maxBonus + 1);
    }
}
