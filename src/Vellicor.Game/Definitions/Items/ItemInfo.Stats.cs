using static Vellicor.Protocol.eItemQuality;
using static Vellicor.Protocol.eStatType;

namespace Vellicor.Game;

/// <summary>This part of the class calculates the base values of the item's stat lines, before the reinforce level is applied.</summary>
public sealed partial class ItemInfo
{
    /// <summary>
    /// What items add to percentage stats, before the factors for their quality and their reinforce level are applied: 0.01 is 0.01 %. The first number is for
    /// main server 1, the second for all others. The rows must be in the order of <see cref="eStatType"/>.
    /// </summary>
    static readonly (eStatType Stat, float FirstServer, float OtherServers)[] ratesOfQualityC =
    [
        (Resist,            0.008f,  0.0015f),
        (Evade,             0.003f,  0.002f),
        (Critical,          0.008f,  0.006f),
        (Haste,             0.007f,  0.005f),
        (Cooltime,          0.006f,  0.003f),
        (CriticalDamage,    0.01f,   0.02f),
        (Hit,               0.01f,   0.0014f),
        (Tough,             0.01f,   0.0013f),
        (DamageReduce,      0.003f,  0.0012f),
        (MagicDamageReduce, 0.003f,  0.0011f),
    ];

    /// <summary>The seed of the random value in a jewel's stat line. It is different for each stat, so that two lines don't get the same value.</summary>
    int GetSeed(eStatType statType, int lineIndex)
    {
        int jewelSeed = lineIndex == 0 ? randomSeed : randomSeed2;
        return unchecked(jewelSeed * ((int)statType + 1));
    }

    /// <summary>The range of random values for a jewel's whole-number stats. The upper limit itself is never reached.</summary>
    (int Min, int Limit) JewelAmountRange => itemQuality == A ? (1, 100) : (10, 200);

    /// <summary>The range of random values for a jewel's rates. The upper limit itself is never reached.</summary>
    static (int Min, int Limit) GetJewelRateRange(eStatType statType) => statType == CriticalDamage ? (20, 35) : (5, 20);

    public void AddStat(eStatType stat) => statLines.Add(new StatLine { statType = stat });

    /// <summary>Gives hero equipment its stat lines: one at quality C, and one more with each quality.</summary>
    void CreateGearLines()
    {
        int lineCount = (int)itemQuality + 1;
        statLines = [.. CreateStatLines().Take(lineCount)];
    }

    void ComputeLineValues()
    {
        for (int i = 0; i < statLines.Count; i++)
        {
            StatLine line = statLines[i];
            if (Util.IsWholeAmount(line.statType))
            {
                line.statValueType = eStatValueType.Long;
                line.statLongValue = ComputeAmount(line.statType, i, RaidBonusPercent);
            }
            else
            {
                line.statValueType = eStatValueType.Float;
                line.statFloatValue = GetStatFloatBaseValue(line.statType, i) * GetQualityFactorOfRates();
            }
        }
    }

    /// <summary>Computes the values of a raid item's lines for one stat as if the item had this bonus on attack and stamina.</summary>
    internal void ComputeAmountsWithRaidBonus(eStatType statType, int lineIndex, int bonusPercent)
    {
        foreach (StatLine line in statLines.FindAll(line => line.statType == statType))
        {
            line.statValueType = eStatValueType.Long;
            line.statLongValue = ComputeAmount(statType, lineIndex, bonusPercent);
        }
    }

    /// <summary>The value of a whole-number stat. The bonus is only added to attack and stamina of raid items.</summary>
    long ComputeAmount(eStatType statType, int lineIndex, int raidBonusPercent)
    {
        long amount = Util.ToLong(GetStatLongBaseValue(statType, lineIndex) * GetAmountFactor(statType) * GetQualityFactorOfAmounts());
        bool hasBonus = statType is Attack or Stamina && IsRaidItem();
        return hasBonus ? Util.ToLong(amount + amount * raidBonusPercent * 0.01f) : amount;
    }

    /// <summary>
    /// The value of a whole-number stat before the factors for quality and material. For jewels it is random, but always the same for the same jewel.
    /// </summary>
    public long GetStatLongBaseValue(eStatType statType, int lineIndex)
    {
        if (!IsJewel())
            return GetStatLongBaseValue(statType);
        return Util.GetRandom(GetSeed(statType, lineIndex), JewelAmountRange.Min, JewelAmountRange.Limit);
    }

    public long GetStatLongBaseValue(eStatType statType)
    {
        bool isWeakRune = IsRune() && !DataManager.IsFirstMainServer;
        return statType switch
        {
            Attack => isWeakRune ? 1 : 3,
            Stamina => isWeakRune ? 2 : 4,
            Defence or MagicDefence => 2,
            _ => 0,
        };
    }

    /// <summary>Multiplies a whole-number stat. The factor depends on the stat, the item's type, its material and the main server.</summary>
    float GetAmountFactor(eStatType statType)
    {
        bool isOnServers1To10 = DataManager.IsMainServer1To10;
        var (attackFactor, staminaFactor, defenceFactor) = itemType switch
        {
            eItemType.Rune => isOnServers1To10 ? (2f, 3f, 1f) : (1.2f, 2f, 1f),
            eItemType.Jewel => isOnServers1To10 ? (8f, 10f, 3f) : (1f, 1.5f, 0.6f),
            _ => isOnServers1To10 ? (8f, 10f, 3f) : (3f, 4f, 1.5f),
        };
        float statFactor = statType switch
        {
            Attack => attackFactor,
            Stamina => staminaFactor,
            _ => defenceFactor,
        };
        return statFactor * GetStatFactorOfArmorMaterial();
    }

    public float GetStatTypeLongValueFactor(eStatType statType) => Util.IsWholeAmount(statType) ? GetAmountFactor(statType) : GetStatFactorOfArmorMaterial();

    /// <summary>Multiplies the whole-number stats of armour, depending on what it is made of. For everything else, the factor is 1.</summary>
    float GetStatFactorOfArmorMaterial()
    {
        if (!IsArmor())
            return 1f;
        return armorType switch
        {
            eArmorType.Fabric => 1.4f,
            eArmorType.Leather => 1.6f,
            eArmorType.Chain => 1.8f,
            eArmorType.Plate => 2f,
            _ => 1f,
        };
    }

    /// <summary>Multiplies the item's whole-number stats, such as attack. The factor depends on the item's quality.</summary>
    public float GetQualityFactorOfAmounts()
    {
        if (IsJewel())
            return itemQuality == S ? 2f : 1f;
        return itemQuality switch
        {
            B => 5f,
            A => 25f,
            S => 125f,
            _ => 1f,
        };
    }

    /// <summary>Multiplies the item's rates, such as critical. The factor depends on the item's quality.</summary>
    public float GetQualityFactorOfRates() => itemQuality switch
    {
        B => 3f,
        A => 8f,
        S => 30f,
        _ => 1f,
    };

    /// <summary>
    /// The value of a rate, before it is multiplied by the factor for the item's quality. For jewels it is random, but always the same for the same jewel.
    /// </summary>
    public float GetStatFloatBaseValue(eStatType statType, int lineIndex)
    {
        float fixedValue = GetStatFloatCommonValue(statType);
        if (!IsJewel())
            return fixedValue;

        // The base value of a jewel is only a part of fixedValue: about 0.6 to 1 of it for critical damage, and about 0.25 to 1 for all other stats. This
        // random number decides how much. It is always the same for the same jewel.
        int randomNumber = GetRandomNumberOfJewel(statType, lineIndex);
        if (statType == CriticalDamage)
        {
            const float ratioOfCriticalDamage = 0.03f;
            return fixedValue * randomNumber * ratioOfCriticalDamage;
        }
        float halfValue = fixedValue * 0.5f;
        float factorFromHalfToTwo = randomNumber * 0.1f;
        return halfValue * factorFromHalfToTwo;
    }

    /// <summary>The percentage points of a rate, before the factor for the item's quality is applied: 0.01 is 0.01 %.</summary>
    public float GetStatFloatCommonValue(eStatType statType)
    {
        if (Util.IsWholeAmount(statType) || statType >= eStatType.Max)
            return 0.03f;
        var (_, firstServerRate, otherServersRate) = ratesOfQualityC[statType - Resist];
        return DataManager.IsFirstMainServer ? firstServerRate : otherServersRate;
    }

    /// <summary>How close a jewel's random value for a whole-number stat is to the highest possible one, from 0 to 10.</summary>
    public float GetStatLongRating(eStatType statType, int lineIndex) =>
        GetStatLongBaseValue(statType, lineIndex) / (float)JewelAmountRange.Limit * 10f;

    /// <summary>How close a jewel's random value for a rate is to the highest possible one, from 0 to 10.</summary>
    public float GetStatFloatRating(eStatType statType, int lineIndex) =>
        GetRandomNumberOfJewel(statType, lineIndex) / (float)GetJewelRateRange(statType).Limit * 10f;

    /// <summary>
    /// The random number that decides how much a jewel adds to a percentage stat, such as critical. The same jewel always has the same number for this stat.
    /// </summary>
    int GetRandomNumberOfJewel(eStatType statType, int lineIndex)
    {
        var range = GetJewelRateRange(statType);
        return Util.GetRandom(GetSeed(statType, lineIndex), range.Min, range.Limit);
    }
}
