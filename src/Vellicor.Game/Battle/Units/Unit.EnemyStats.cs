using static Vellicor.Game.eUnitLevelType;
using static Vellicor.Protocol.eStatType;

namespace Vellicor.Game;

/// <summary>Monsters have no record: all that they can do follows from one difficulty, their rank and the way of playing.</summary>
public abstract partial class Unit
{
    /// <summary>A rate stat grows with a power of the difficulty.</summary>
    readonly record struct RateGrowth(eStatType Stat, float Power, float Divisor, float Factor = 1f);

    static readonly RateGrowth[] ratesOfFirstGroup =
    [
        new(Resist,            1.05f,  1000f),
        new(CriticalDamage,    1.13f,  200f),
        new(Critical,          1.115f, 500f),
        new(Hit,               1.122f, 350f),
        new(Evade,             1.043f, 750f),
        new(Tough,             1.112f, 500f),
    ];

    static readonly RateGrowth[] ratesOfSecondGroup =
    [
        new(Resist,            1.05f,  500f),
        new(CriticalDamage,    1.13f,  200f),
        new(Critical,          1.115f, 500f),
        new(Hit,               1.122f, 350f),
        new(Evade,             1.043f, 500f),
        new(Tough,             1.112f, 500f),
    ];

    static readonly RateGrowth[] ratesOfOtherGroups =
    [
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

    static readonly RateGrowth[] ratesOfEdition =
    [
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

    /// <summary>Difficulty of a monster.</summary>
    int diffLevel;

    static bool IsFirstGroup => DataManager.GetServerGroup() == 1;

    /// <param name="applyStorng">Heroes have fallen, which makes those who still stand stronger.</param>
    public void SetStat(bool applyStorng)
    {
        (diffLevel, float attack, float stamina) = GetDifficulty();
        int allies = applyStorng ? unitManager.GetAliveUnitCount(eUnitTeam.Ally) : 0;
        if (allies > 0)
            attack += 0.2f * (unitManager.GetAliveUnitCount(eUnitTeam.Enemy) / (float)allies);
        attack += IsMelee() ? 0.2f : IsRange() ? 0.1f : 0f;
        SetAmounts(attack, stamina);
        foreach (RateGrowth rate in GetRateGrowths())
        {
            float percent = MathF.Pow(diffLevel, rate.Power) / rate.Divisor * rate.Factor;
            SetStatFloatValue(rate.Stat, Math.Clamp(percent, 0f, DataManager.GetLimitSkillValuePercent(rate.Stat)));
        }
        SetRatesOfRank();
        MultiplyByRank();
    }

    static RateGrowth[] GetRateGrowths() => DataManager.GetServerGroup() switch
    {
        1 => ratesOfFirstGroup,
        2 => ratesOfSecondGroup,
        _ => DataManager.IsKestrineVersion() ? ratesOfEdition : ratesOfOtherGroups,
    };

    void SetAmounts(float attack, float stamina)
    {
        (float all, float health) = GetModeFactors();
        float level = diffLevel, height = level / 500f;
        float armour = MathF.Pow(level / 3f, 1.12f), cloth = MathF.Pow(level / 6f, 1.12f);
        (float defence, float magicDefence) = IsMelee() ? (armour, cloth) : (cloth, armour);
        SetStatLongValue(Attack, Util.ToLong(MathF.Pow(level, 1.01f) * (height + 1.012f) * attack * all));
        SetStatLongValue(Stamina, Util.ToLong(MathF.Pow(level, 1.12f) * (3f * height + 3f) * attack * stamina * all * health));
        SetStatLongValue(Defence, Util.ToLong(defence * (height + 1.02f) * attack * all));
        SetStatLongValue(MagicDefence, Util.ToLong(magicDefence * (height + 1.02f) * attack * all));
    }

    /// <summary>For all four amounts, and for stamina besides.</summary>
    (float All, float Stamina) GetModeFactors()
    {
        if (!game.Kind.Has(eBattleTrait.Ladderlike))
            return (1f, 1f);
        return game.GetCurrentStageMode() switch
        {
            eStageMode.IceKingdom => (3f, 2f),
            eStageMode.Hellfire => (9f, 4f),
            _ => IsFirstGroup ? (0.9f, 0.9f) : (0.7f, 0.8f),
        };
    }

    void SetRatesOfRank()
    {
        switch (unitLevelType)
        {
            case DungeonBoss:
                int dungeon = game.GetDungeonLevel();
                float hurry = Math.Clamp(MathF.Pow(IsFirstGroup ? 1.05f : 1.1f, dungeon), 0f, 80f);
                SetRates(coolTime: Math.Clamp(MathF.Pow(1.3f, dungeon), 0f, 80f), haste: hurry, resist: hurry);
                break;
            case InfinityDungeonBoss:
                int floor = game.GetCurrentInfinityDungeonStage();
                hurry = Math.Clamp(0.03f * floor, 0f, 80f);
                SetRates(coolTime: hurry, haste: hurry, resist: Math.Clamp(0.015f * floor, 0f, 80f));
                break;
            case WorldMapDungeonBoss or RaidBoss:
                SetStatFloatValue(Haste, MathF.Pow(diffLevel, GetJob() == eUnitJob.Range ? 1.2f : 1.05f) / 100f);
                SetStatFloatValue(Cooltime, Math.Clamp(MathF.Pow(diffLevel, 1.1f) / 100f, 0f, 70f));
                SetStatFloatValue(Evade, 0f);
                break;
            case MaterialEnemy:
                hurry = Math.Clamp(4f * game.GetCurrentStage(), 0f, 80f);
                SetRates(hurry, hurry, hurry);
                break;
            default:
                if (DataManager.GetMainServer() != 1)
                    break;
                SetStatFloatValue(Haste, MathF.Pow(diffLevel, 1.02f) / 100f);
                SetStatFloatValue(Cooltime, Math.Clamp(MathF.Pow(diffLevel, 1.08f) / 100f, 0f, 70f));
                break;
        }
    }

    void SetRates(float coolTime, float haste, float resist)
    {
        SetStatFloatValue(Cooltime, coolTime);
        SetStatFloatValue(Haste, haste);
        SetStatFloatValue(Resist, resist);
    }

    void MultiplyByRank()
    {
        int stage = game.GetCurrentStage();
        (float stamina, float others) = unitLevelType switch
        {
            Elite => (4f, 2f),
            DungeonBoss or InfinityDungeonBoss => (8f, 6f),
            MaterialEnemy => (MathF.Pow(2.1f, stage) + 100f, MathF.Pow(1.3f, stage) + 10f),
            _ => (1f, 1f),
        };
        if (stamina == 1f)
            return;
        for (eStatType stat = Attack; stat <= MagicDefence; stat++)
            SetStatLongValue(stat, Util.ToLong(GetStatLongValue(stat) * (stat == Stamina ? stamina : others)));
    }
}
