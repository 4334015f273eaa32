using static Vellicor.Protocol.eStatType;

namespace Vellicor.Game;

/// <summary>
/// A hero's stats. Attack, stamina and both defences are whole amounts. All others are rates, which are stored as ratios and added up in percent.
/// </summary>
public sealed partial class Hero
{
    /// <summary>The highest bonus that training gives to a rate, where 1 is 100 %.</summary>
    const float MAX_FLOAT_STAT_LEVEL_UP_VALUE = 0.2f;

    /// <summary>
    /// Each level of a hero adds this ratio of the base stat to attack, stamina and both defences. <see cref="GetSilverLevelUpPower"/>
    /// multiplies the result.
    /// </summary>
    const float RatioPerLevel = 0.2f;

    /// <summary>The effect of a hero's reinforcements grows with their number raised to this power.</summary>
    const float ReinforcementExponent = 1.2f;

    /// <summary>The factors by which a hero's grade, from 1 to 5, multiplies attack, stamina and both defences.</summary>
    internal static readonly int[] GradeFactors = [1, 2, 4, 6, 8];

    public int GradeFactor => GradeFactors[GetGrade() - 1];

    /// <summary>For most stats, the special ability of raid items that raises the stat by some percent.</summary>
    internal static readonly Dictionary<eStatType, eItemSpecialAbility> RaisingAbilities = new()
    {
        [Attack]            = eItemSpecialAbility.AttackRateIncrease,
        [Stamina]           = eItemSpecialAbility.StaminaRateIncrease,
        [Defence]           = eItemSpecialAbility.PhysicsDefenceRateIncrease,
        [MagicDefence]      = eItemSpecialAbility.MagicDefenceRateIncrease,
        [Resist]            = eItemSpecialAbility.ResistRateIncrease,
        [Evade]             = eItemSpecialAbility.EvadeRateIncrease,
        [Critical]          = eItemSpecialAbility.CriticalRateIncrease,
        [Hit]               = eItemSpecialAbility.HitRateIncrease,
        [Tough]             = eItemSpecialAbility.ToughRateIncrease,
        [DamageReduce]      = eItemSpecialAbility.PhysicsDamageReduceRateIncrease,
        [MagicDamageReduce] = eItemSpecialAbility.MagicDamageReduceRateIncrease,
    };

    /// <summary>Calculates each base stat from the hero's grade in this stat, which is a number from 0 to 5.</summary>
    /// <param name="amountsAtBestGrade">Base attack, stamina, defence and magic defence of a hero whose grade in them is 5.</param>
    public void SetDefaultStat(float[] amountsAtBestGrade)
    {
        const float bestGrade = 5f, bestRate = 0.01f;

        for (int stat = 0; stat < StatCount; stat++)
        {
            float amount = amountsAtBestGrade[stat] * baseStatGrade[stat] / bestGrade;
            float rate = baseStatGrade[stat] / bestGrade * bestRate;
            defaultStat[stat] = Util.IsWholeAmount((eStatType)stat) ? amount : rate;
        }
    }

    /// <summary>The hero's attack, stamina or defence with levels, reinforcements and training, but without items.</summary>
    public long GetDefaultStatLongValue(eStatType stat) => GetDefaultStatLongValue(stat, addedReinforcements: 0, addedPower: 0);

    /// <summary>The hero's attack, stamina or defence without items, as it would be after buying some upgrades.</summary>
    /// <param name="addedReinforcements">The number of additional reinforcements of this hero.</param>
    /// <param name="addedPower">The number of additional levels of "Power", an upgrade that strengthens all heroes.</param>
    internal long GetDefaultStatLongValue(eStatType stat, int addedReinforcements, int addedPower)
    {
        float value = defaultStat[(int)stat];
        int power = addedPower + (userData?.GetLevelUpPower() ?? 1);
        float fromLevel = value * level * RatioPerLevel * GetSilverLevelUpPower(power);
        float fromReinforcing = value * MathF.Pow(reinforceLevel + addedReinforcements, ReinforcementExponent) * GetReinforceLevelUpPower(power);
        return Util.ToLong(value + (fromLevel + fromReinforcing + GetStatLevelLongValue(stat)));
    }

    /// <summary>How many additional reinforcements would strengthen the hero as much as all his levels do.</summary>
    public int GetReinforcementsForLevels()
    {
        int power = userData?.GetLevelUpPower() ?? 1;
        float effectOfLevels = level * RatioPerLevel * GetSilverLevelUpPower(power) / GetReinforceLevelUpPower(power);
        float effectOfReinforcements = MathF.Pow(reinforceLevel, ReinforcementExponent);
        float neededReinforcements = MathF.Pow(effectOfReinforcements + effectOfLevels, 1f / ReinforcementExponent);
        return (int)MathF.Ceiling(neededReinforcements) - reinforceLevel;
    }

    /// <summary>The amount that training adds to the hero's attack, stamina or defence.</summary>
    /// <param name="addedLevels">The number of training levels above the present one.</param>
    public long GetStatLevelLongValue(eStatType stat, int addedLevels = 0)
    {
        float level = statLevel[(int)stat] + addedLevels;
        return level == 0f ? 0 : Util.ToLong(MathF.Ceiling(level * level + 2f));
    }

    /// <summary>What training adds to one of the hero's rates, such as the critical rate: from 0 to 0.2, where 0.01 is one percentage point.</summary>
    /// <param name="addedLevels">The number of training levels above the present one.</param>
    public float GetStatLevelFloatValue(eStatType stat, int addedLevels = 0) =>
        Math.Clamp((statLevel[(int)stat] + addedLevels) * 0.001f, 0f, MAX_FLOAT_STAT_LEVEL_UP_VALUE);

    public float GetDefaultStatFloatValue(eStatType stat) => defaultStat[(int)stat] + GetStatLevelFloatValue(stat);
    public float GetDefaultStatFloatValuePercentage(eStatType stat) => GetDefaultStatFloatValue(stat) * 100f;

    /// <summary>The amount that all worn items add to the hero's attack, stamina or defence.</summary>
    public long GetEquipItemStatLongValue(eStatType stat)
    {
        long total = 0;
        foreach (ItemInfoClass? itemOrNull in GetWornItems())
            if (itemOrNull is ItemInfo item)
                total = SaturatingMath.Add(total, item.GetStatWithSocket(stat));
        return total;
    }

    /// <summary>The percentage points that all worn items add to a rate.</summary>
    public float GetEquipItemStatFloatValue(eStatType stat)
    {
        float total = 0f;
        foreach (ItemInfoClass? itemOrNull in GetWornItems())
        {
            if (itemOrNull is not ItemInfo item)
                continue;
            float valueOfSocketJewel = item.HasSocketItem() ? item.socketItem!.GetStatFloatValue(stat) : 0f;
            total += item.GetStatFloatValue(stat) + valueOfSocketJewel;
        }
        return total;
    }

    // The part of a stat that comes neither from the hero nor from worn items. It is always 0, because what runes, potions and the guild add is only contained
    // in the total.
    public long GetEtcStatLongValue(eStatType stat) => 0;
    public float GetEtcStatFloatValue(eStatType stat) => 0f;

    /// <param name="increaseLevel">Ignored.</param>
    /// <param name="factor">Ignored.</param>
    public long GetTotalStatLongValue(eStatType stat, int increaseLevel, float factor, eUserInfoType userInfoType) =>
        GetTotalStatLongValue(stat, userInfoType);

    /// <summary>The hero's stat with gear, runes, stars, potions and the bonuses of items.</summary>
    public long GetTotalStatLongValue(eStatType stat, eUserInfoType userInfoType)
    {
        long total = SaturatingMath.Add(GetDefaultStatLongValue(stat), GetEquipItemStatLongValue(stat));
        if (IsOnIsland(userInfoType))
            total = SaturatingMath.AddRatio(total, GetGuildBonusOnIslands(stat));
        else
            total = SaturatingMath.Add(total, userData?.userRuneInventoryData.GetStatLongValue(stat) ?? 0);
        total = SaturatingMath.Multiply(total, GradeFactor);
        if (!GameManager.HasGameBegun)
            return total;

        total = SaturatingMath.AddRatio(total, GetPotionBonus(stat));
        return SaturatingMath.AddRatio(total, GetItemSpecialAbilityValueRate(stat));
    }

    /// <param name="increaseLevel">Ignored.</param>
    /// <param name="factor">Ignored.</param>
    public float GetTotalStatFloatValuePercent(eStatType stat, int increaseLevel, float factor, eUserInfoType userInfoType) =>
        GetTotalStatFloatValuePercent(stat, userInfoType);

    /// <summary>The hero's rate with gear, runes, potions and the bonuses of items, in percent and at most the stat's limit.</summary>
    public float GetTotalStatFloatValuePercent(eStatType stat, eUserInfoType userInfoType)
    {
        float percent = GetDefaultStatFloatValuePercentage(stat);
        float percentFromItems = GetEquipItemStatFloatValue(stat);
        percent += percentFromItems;
        if (!IsOnIsland(userInfoType))
        {
            float percentFromRunes = userData?.userRuneInventoryData.GetStatFloatValue(stat) ?? 0f;
            percent += percentFromRunes;
        }
        if (GameManager.HasGameBegun)
        {
            float percentFromPotions = GetPotionBonus(stat) * 100f;
            float percentFromRaidItems = GetItemSpecialAbilityValueRate(stat) * 100f;
            percent = percent + percentFromPotions + percentFromRaidItems;
        }
        float maxPercent = DataManager.GetMaxRateInPercent(stat);
        return Math.Clamp(percent, 0f, maxPercent);
    }

    public float GetTotalStatFloatValue(eStatType stat, int increaseLevel, float factor) =>
        GetTotalStatFloatValuePercent(stat, eUserInfoType.Normal) * 0.01f;

    /// <summary>The sum of attack, stamina and both defences, which windows show as the hero's battle power.</summary>
    public long GetTotalBattlePower(eUserInfoType userInfoType)
    {
        long total = 0;
        for (eStatType stat = Attack; stat <= MagicDefence; stat++)
            total = SaturatingMath.Add(total, GetTotalStatLongValue(stat, userInfoType));
        return total;
    }

    public int GetItemSpecialAbilityPercentage(eItemSpecialAbility ability)
    {
        int total = 0;
        foreach (ItemInfoClass? itemOrNull in GetWornItems())
            if (itemOrNull is ItemInfo item)
                total += item.GetSpecialAbilityPercentage(ability);
        return total;
    }

    public float GetItemSpecialAbilityRate(eItemSpecialAbility ability) => GetItemSpecialAbilityPercentage(ability) * 0.01f;

    /// <summary>The ratio by which the special abilities of raid items raise a stat.</summary>
    public float GetItemSpecialAbilityValueRate(eStatType stat) =>
        RaisingAbilities.TryGetValue(stat, out eItemSpecialAbility ability) ? GetItemSpecialAbilityRate(ability) : 0f;

    /// <summary>Whether stats are calculated for a battle on an island, where runes don't count, but the guild's research does.</summary>
    static bool IsOnIsland(eUserInfoType userInfoType) =>
        userInfoType == eUserInfoType.Island || GameManager.Instance.Kind.Has(eBattleTrait.Island);

    /// <summary>The ratio by which the guild's research raises a stat on islands. Opponents get no bonus, since only the player's own guild is known.</summary>
    float GetGuildBonusOnIslands(eStatType stat)
    {
        if (!IsMine())
            return 0f;
        UserGuildInfo guild = DataManager.Instance.userData.userGuildData.guildInfo;
        return stat switch
        {
            Attack => guild.GetIslandHeroAttackIncrease(),
            Defence => guild.GetIslandHeroDefenceIncrease(),
            _ => 0f,
        };
    }

    /// <summary>The ratio by which active potions raise a stat in the present dungeon. Heroes of other players only profit in some dungeons.</summary>
    float GetPotionBonus(eStatType stat)
    {
        GameManager game = GameManager.Instance;
        bool hasEffect = game.GetCurrentGameType() switch
        {
            eGameType.WorldMapDungeon or eGameType.InfinityDungeon => true,
            eGameType.MaterialDungeon => isOwnHeroAmongAllies,    // allies get nothing
            eGameType.BasementDungeon => IsMine(),                // opponents get nothing
            _ => false,
        };
        return hasEffect ? game.Potions.GetStatBonus(stat) : 0f;
    }
}
