using static Vellicor.Game.eUnitRank;
using static Vellicor.Protocol.eStatType;

namespace Vellicor.Game;

/// <summary>This part of the class calculates the stats of monsters from their difficulty, their rank and the kind of battle.</summary>
public abstract partial class Unit
{
    /// <summary>Says how a rate of monsters, such as their resistance, grows with their level. <see cref="GetPercent"/> has the formula.</summary>
    readonly record struct RateGrowth(eStatType Stat, float Power, float Divisor, float Factor = 1f)
    {
        public float GetPercent(int level) => MathF.Pow(level, Power) / Divisor * Factor;
    }

    static readonly RateGrowth[] ratesOfFirstGroup =
    [
        //  stat       level ^ power / divisor
        new(Resist,            1.05f,  1000f),
        new(CriticalDamage,    1.13f,  200f),
        new(Critical,          1.115f, 500f),
        new(Hit,               1.122f, 350f),
        new(Evade,             1.043f, 750f),
        new(Tough,             1.112f, 500f),
    ];

    static readonly RateGrowth[] ratesOfSecondGroup =
    [
        //  stat       level ^ power / divisor
        new(Resist,            1.05f,  500f),
        new(CriticalDamage,    1.13f,  200f),
        new(Critical,          1.115f, 500f),
        new(Hit,               1.122f, 350f),
        new(Evade,             1.043f, 500f),
        new(Tough,             1.112f, 500f),
    ];

    static readonly RateGrowth[] ratesOfOtherGroups =
    [
        //  stat       level ^ power / divisor * factor
        new(Resist,            1.05f,  5000f),
        new(CriticalDamage,    1.03f,  5000f),
        new(Critical,          1.055f, 5000f),
        new(Hit,               1.083f, 3500f),
        new(Evade,             1.023f, 10000f),
        new(Tough,             1.112f, 5000f),
        new(Haste,             1.15f,  5000f),
        new(Cooltime,          1.16f,  5000f),
        new(DamageReduce,      1.04f,  5000f, 0.5f),
        new(MagicDamageReduce, 1.04f,  5000f, 0.5f),
    ];

    /// <summary>How the percentage stats of monsters, such as resistance, grow with their level in the Kestrine edition of the game.</summary>
    static readonly RateGrowth[] ratesOfKestrineVersion =
    [
        //  stat       level ^ power / divisor * factor
        new(Resist,            1.09f,  5000f),
        new(CriticalDamage,    1.08f,  5000f),
        new(Critical,          1.055f, 5000f),
        new(Hit,               1.123f, 3500f),
        new(Evade,             1.053f, 10000f),
        new(Tough,             1.142f, 5000f),
        new(Haste,             1.2f,   5000f),
        new(Cooltime,          1.21f,  5000f),
        new(DamageReduce,      1.08f,  5000f, 0.5f),
        new(MagicDamageReduce, 1.07f,  5000f, 0.5f),
    ];

    static readonly eStatType[] amountStats = [Attack, Stamina, Defence, MagicDefence];

    /// <summary>The highest value in percent that a monster's rank can give to its cooldown, haste and resistance.</summary>
    const float MaxRankRate = 80f;

    /// <summary>The highest reduction of cooldowns, in percent, that <see cref="SetRatesOfLevel"/> gives to a monster.</summary>
    const float MaxCoolTimeRateOfLevel = 70f;

    /// <summary>The level of a monster, on which all its stats depend.</summary>
    int monsterLevel;

    /// <summary>
    /// Calculates the attack, stamina, defence and magic defence that a monster would have in the present battle. The monster doesn't join the battle.
    /// </summary>
    internal static long[] CalculateMonsterAmounts(eUnitID unitID, eUnitRank rank)
    {
        Unit monster = Util.GetUnitClass(unitID) switch
        {
            eUnitClass.Melee => new Melee(),
            eUnitClass.Mage => new Mage(),
            _ => new Archer(),
        };
        monster.game = GameManager.Instance;
        monster.unitManager = UnitManager.Instance;
        monster.unitID = unitID;
        monster.rank = rank;
        monster.CalculateStats(hasHeroFallen: false);
        return monster.monsterAmounts;
    }

    /// <summary>Calculates all stats of a monster.</summary>
    /// <param name="hasHeroFallen">Whether the monster gets a bonus for outnumbering the heroes. It gets the bonus after a hero has fallen.</param>
    public void CalculateStats(bool hasHeroFallen)
    {
        (int level, float strengthFactor, float staminaFactor) = GetDifficulty();
        monsterLevel = level;
        if (hasHeroFallen)
            strengthFactor += GetBonusForMonstersPerHero();
        strengthFactor += GetAttackTypeBonus();
        SetAttackStaminaAndDefences(strengthFactor, staminaFactor);

        foreach (RateGrowth growth in GetRateGrowths())
        {
            float percent = growth.GetPercent(monsterLevel);
            float maxPercent = DataManager.GetMaxRateInPercent(growth.Stat);
            SetStatFloatValue(growth.Stat, Math.Clamp(percent, 0f, maxPercent));
        }
        SetRatesOfRank();
        MultiplyAmountsByRank();
    }

    /// <summary>The bonus that is added to the strength factor of monsters: 0.2 times the number of monsters, divided by the number of living heroes.</summary>
    float GetBonusForMonstersPerHero()
    {
        const float bonusForEqualNumbers = 0.2f;
        int heroCount = unitManager.CountUnitsOnField(eUnitTeam.Ally);
        if (heroCount <= 0)
            return 0f;
        float monstersPerHero = unitManager.CountUnitsOnField(eUnitTeam.Enemy) / (float)heroCount;
        return bonusForEqualNumbers * monstersPerHero;
    }

    float GetAttackTypeBonus()
    {
        if (IsMelee())
            return 0.2f;
        return IsArcher() ? 0.1f : 0f;
    }

    static RateGrowth[] GetRateGrowths()
    {
        switch (DataManager.GetServerGroup())
        {
            case 1: return ratesOfFirstGroup;
            case 2: return ratesOfSecondGroup;
            default: return DataManager.IsKestrineVersion() ? ratesOfKestrineVersion : ratesOfOtherGroups;
        }
    }

    /// <summary>
    /// Sets attack, stamina and both defences. At low levels they grow roughly with the monster's level, and at high levels with its square. Monsters in close
    /// combat have more defence against weapons, and all others against magic.
    /// </summary>
    /// <param name="strengthFactor">Multiplies all four.</param>
    /// <param name="staminaFactor">Multiplies only stamina, in addition to the other factor.</param>
    void SetAttackStaminaAndDefences(float strengthFactor, float staminaFactor)
    {
        float level = monsterLevel;
        float highLevelBonus = level / 500f;
        float attackOfLevel = MathF.Pow(level, 1.01f) * (highLevelBonus + 1.012f);
        float staminaOfLevel = MathF.Pow(level, 1.12f) * (3f * highLevelBonus + 3f);
        float highDefenceOfLevel = MathF.Pow(level / 3f, 1.12f) * (highLevelBonus + 1.02f);
        float lowDefenceOfLevel = MathF.Pow(level / 6f, 1.12f) * (highLevelBonus + 1.02f);
        float defenceOfLevel = IsMelee() ? highDefenceOfLevel : lowDefenceOfLevel;
        float magicDefenceOfLevel = IsMelee() ? lowDefenceOfLevel : highDefenceOfLevel;

        (float ladderFactor, float extraStaminaFactor) = GetLadderFactors();
        SetStatLongValue(Attack, Util.ToLong(attackOfLevel * strengthFactor * ladderFactor));
        SetStatLongValue(Stamina, Util.ToLong(staminaOfLevel * strengthFactor * staminaFactor * ladderFactor * extraStaminaFactor));
        SetStatLongValue(Defence, Util.ToLong(defenceOfLevel * strengthFactor * ladderFactor));
        SetStatLongValue(MagicDefence, Util.ToLong(magicDefenceOfLevel * strengthFactor * ladderFactor));
    }

    /// <summary>How strong monsters are on the present ladder: a factor for attack, stamina and both defences, and an additional factor for stamina.</summary>
    (float StatFactor, float ExtraStaminaFactor) GetLadderFactors()
    {
        if (!game.Kind.Has(eBattleTrait.FollowsLadderRules))
            return (1f, 1f);
        return game.GetCurrentLadder() switch
        {
            eStageMode.IceKingdom => (3f, 2f),
            eStageMode.Hellfire => (9f, 4f),
            _ => DataManager.IsMainServer1To5 ? (0.9f, 0.9f) : (0.7f, 0.8f),
        };
    }

    /// <summary>
    /// Replaces the cooldown, haste and resistance of monsters with a high rank. On main server 1, also replaces the cooldown and haste of all others.
    /// </summary>
    void SetRatesOfRank()
    {
        switch (rank)
        {
            case DungeonBoss:
                int dungeonLevel = game.GetDungeonLevel();
                float growthPerLevel = DataManager.IsMainServer1To5 ? 1.05f : 1.1f;
                float bossRate = MathF.Pow(growthPerLevel, dungeonLevel);
                SetRates(coolTime: MathF.Pow(1.3f, dungeonLevel), haste: bossRate, resist: bossRate);
                break;
            case InfinityDungeonBoss:
                int floor = game.GetCurrentFloor();
                SetRates(coolTime: 0.03f * floor, haste: 0.03f * floor, resist: 0.015f * floor);
                break;
            case MaterialEnemy:
                float waveRate = 4f * game.GetCurrentStage();
                SetRates(coolTime: waveRate, haste: waveRate, resist: waveRate);
                break;
            case WorldMapDungeonBoss or RaidBoss:
                float hastePower = GetJob() == eUnitJob.Range ? 1.2f : 1.05f;
                SetRatesOfLevel(hastePower, coolTimePower: 1.1f);
                SetStatFloatValue(Evade, 0f);
                break;
            default:
                if (DataManager.IsFirstMainServer)
                    SetRatesOfLevel(hastePower: 1.02f, coolTimePower: 1.08f);
                break;
        }
    }

    /// <summary>Sets three rates in percent, each up to a limit.</summary>
    void SetRates(float coolTime, float haste, float resist)
    {
        SetStatFloatValue(Cooltime, Math.Clamp(coolTime, 0f, MaxRankRate));
        SetStatFloatValue(Haste, Math.Clamp(haste, 0f, MaxRankRate));
        SetStatFloatValue(Resist, Math.Clamp(resist, 0f, MaxRankRate));
    }

    /// <summary>Sets haste and cooldown in percent: the monster's level to a power, divided by 100.</summary>
    void SetRatesOfLevel(float hastePower, float coolTimePower)
    {
        SetStatFloatValue(Haste, MathF.Pow(monsterLevel, hastePower) / 100f);
        SetStatFloatValue(Cooltime, Math.Clamp(MathF.Pow(monsterLevel, coolTimePower) / 100f, 0f, MaxCoolTimeRateOfLevel));
    }

    void MultiplyAmountsByRank()
    {
        bool hasHighRank = rank is Elite or DungeonBoss or InfinityDungeonBoss or MaterialEnemy;
        if (!hasHighRank)
            return;

        int stage = game.GetCurrentStage();
        (float staminaFactor, float otherFactor) = rank switch
        {
            Elite => (4f, 2f),
            MaterialEnemy => (MathF.Pow(2.1f, stage) + 100f, MathF.Pow(1.3f, stage) + 10f),
            _ => (8f, 6f),
        };
        foreach (eStatType stat in amountStats)
        {
            float factor = stat == Stamina ? staminaFactor : otherFactor;
            SetStatLongValue(stat, Util.ToLong(GetStatLongValue(stat) * factor));
        }
    }
}
