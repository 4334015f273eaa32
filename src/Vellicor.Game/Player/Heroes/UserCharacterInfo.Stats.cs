using static Vellicor.Protocol.eStatType;

namespace Vellicor.Game;

/// <summary>Whole stats are amounts; rates are kept as shares and added up in percent.</summary>
public sealed partial class UserCharacterInfo
{
    const float MAX_FLOAT_STAT_LEVEL_UP_VALUE = 0.2f;

    /// <summary>By so much the stars multiply what level, gear and runes give: by grade, from 1 on.</summary>
    internal static readonly int[] GradeFactors = [1, 2, 4, 6, 8];

    public int GradeFactor => GradeFactors[GetGrade() - 1];

    /// <summary>Those of gear from raids that raise a stat by a share.</summary>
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

    /// <summary>What the job's grades make of the base stats.</summary>
    public void SetDefaultStat(float[] baseStat)
    {
        for (int i = 0; i < StatCount; i++)
            defaultStat[i] = Util.IsLongValueType((eStatType)i) ? baseStat[i] * baseStatGrade[i] / 5f : baseStatGrade[i] / 5f * 0.01f;
    }

    /// <summary>The hero alone, with its levels.</summary>
    public long GetDefaultStatLongValue(eStatType stat) => GetDefaultStatLongValue(stat, reinforcements: 0, power: 0);

    /// <param name="reinforcements">Still to come, like the power.</param>
    internal long GetDefaultStatLongValue(eStatType stat, int reinforcements, int power)
    {
        float value = defaultStat[(int)stat];
        power += userData?.GetLevelUpPower() ?? 1;
        float fromLevel = value * level * 0.2f * GetSilverLevelUpPower(power);
        float fromReinforcing = value * MathF.Pow(reinforceLevel + reinforcements, 1.2f) * GetReinforceLevelUpPower(power);
        return Util.ToLong(value + (fromLevel + fromReinforcing + GetStatLevelLongValue(stat)));
    }

    /// <summary>So many reinforcements more bring as much as all levels.</summary>
    public int GetReinforcementsForLevels()
    {
        int power = userData?.GetLevelUpPower() ?? 1;
        float levels = level * 0.2f * GetSilverLevelUpPower(power) / GetReinforceLevelUpPower(power);
        return (int)MathF.Ceiling(MathF.Pow(MathF.Pow(reinforceLevel, 1.2f) + levels, 1f / 1.2f)) - reinforceLevel;
    }

    public long GetStatLevelLongValue(eStatType stat)
    {
        float level = statLevel[(int)stat];
        return level == 0f ? 0 : Util.ToLong(MathF.Ceiling(level * level + 2f));
    }

    public float GetStatLevelFloatValue(eStatType stat) => Math.Clamp(statLevel[(int)stat] * 0.001f, 0f, MAX_FLOAT_STAT_LEVEL_UP_VALUE);

    public float GetDefaultStatFloatValue(eStatType stat) => defaultStat[(int)stat] + GetStatLevelFloatValue(stat);
    public float GetDefaultStatFloatValuePercentage(eStatType stat) => GetDefaultStatFloatValue(stat) * 100f;

    public long GetEquipItemStatLongValue(eStatType stat)
    {
        long total = 0;
        foreach (ItemInfoClass? slot in GetCharacterItemList())
            if (slot is ItemInfo item)
                total = SaturatingMath.Add(total, item.GetStatWithSocket(stat));
        return total;
    }

    /// <summary>In percent.</summary>
    public float GetEquipItemStatFloatValue(eStatType stat)
    {
        float total = 0f;
        foreach (ItemInfoClass? slot in GetCharacterItemList())
            if (slot is ItemInfo item)
                total += item.GetStatFloatValue(stat) + (item.HasSocketItem() ? item.GetSocketItem()!.GetStatFloatValue(stat) : 0f);
        return total;
    }

    // Nothing else raises a stat so far; the texts of stats ask for it.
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
        total = IsOnIsland(userInfoType)
            ? SaturatingMath.AddRatio(total, GuildHelpOnIslands(stat))
            : SaturatingMath.Add(total, userData?.userRuneInventoryData.GetStatLongValue(stat) ?? 0);
        total = SaturatingMath.Multiply(total, GradeFactor);
        return GameManager.inited
            ? SaturatingMath.AddRatio(SaturatingMath.AddRatio(total, PotionHelp(stat)), GetItemSpecialAbilityValueRate(stat))
            : total;
    }

    /// <param name="increaseLevel">Ignored.</param>
    /// <param name="factor">Ignored.</param>
    public float GetTotalStatFloatValuePercent(eStatType stat, int increaseLevel, float factor, eUserInfoType userInfoType) =>
        GetTotalStatFloatValuePercent(stat, userInfoType);

    /// <summary>The hero's rate with gear, runes, potions and the bonuses of items, in percent and at most the stat's limit.</summary>
    public float GetTotalStatFloatValuePercent(eStatType stat, eUserInfoType userInfoType)
    {
        float total = GetDefaultStatFloatValuePercentage(stat) + GetEquipItemStatFloatValue(stat);
        if (!IsOnIsland(userInfoType))
            total += userData?.userRuneInventoryData.GetStatFloatValue(stat) ?? 0f;
        if (GameManager.inited)
            total = total + PotionHelp(stat) * 100f + GetItemSpecialAbilityValueRate(stat) * 100f;
        return Math.Clamp(total, 0f, DataManager.GetLimitSkillValuePercent(stat));
    }

    public float GetTotalStatFloatValue(eStatType stat, int increaseLevel, float factor) =>
        GetTotalStatFloatValuePercent(stat, eUserInfoType.Normal) * 0.01f;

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
        foreach (ItemInfoClass? slot in GetCharacterItemList())
            if (slot is ItemInfo item)
                total += item.GetItemSpecialAbilityValuePercentage(ability);
        return total;
    }

    public float GetItemSpecialAbilityRate(eItemSpecialAbility ability) => GetItemSpecialAbilityPercentage(ability) * 0.01f;

    /// <summary>The share by which gear from raids raises a stat.</summary>
    public float GetItemSpecialAbilityValueRate(eStatType stat) =>
        RaisingAbilities.TryGetValue(stat, out eItemSpecialAbility ability) ? GetItemSpecialAbilityRate(ability) : 0f;

    static bool IsOnIsland(eUserInfoType userInfoType) => userInfoType == eUserInfoType.Island
        || GameManager.Instance.Kind.Has(eBattleTrait.Island);

    /// <summary>Of the player's guild, so none for those who are fought.</summary>
    float GuildHelpOnIslands(eStatType stat)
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

    /// <summary>The share that potions add which were drunk for the dungeon that is being fought. Companions share them only on the map.</summary>
    float PotionHelp(eStatType stat)
    {
        GameManager game = GameManager.Instance;
        bool works = game.GetCurrentGameType() switch
        {
            eGameType.WorldMapDungeon or eGameType.InfinityDungeon => true,
            eGameType.MaterialDungeon => isMyHero,
            eGameType.BasementDungeon => IsMine(),
            _ => false,
        };
        return works ? game.Potions.GetCalcPotionStatPlusRate(stat) : 0f;
    }
}
