using static Vellicor.Protocol.eItemQuality;
using static Vellicor.Protocol.eStatType;

namespace Vellicor.Game;

/// <summary>The stat lines' own values, which hold at reinforce level 0.</summary>
public sealed partial class ItemInfo
{
    static readonly (eStatType Stat, float FirstServer, float Others)[] rates =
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

    /// <summary>The seed's multiple that belongs to the stat, so that each line draws for itself.</summary>
    int SeedOf(eStatType statType, int index) => unchecked((index == 0 ? randomSeed : randomSeed2) * ((int)statType + 1));

    /// <summary>What a jewel's whole stats are drawn from; the upper end is excluded.</summary>
    (int Least, int End) LongRange => itemQuality == A ? (1, 100) : (10, 200);

    /// <summary>The same for its rates.</summary>
    static (int Least, int End) FloatRange(eStatType statType) => statType == CriticalDamage ? (20, 35) : (5, 20);

    public void AddStat(eStatType stat) => statAddList.Add(new StatAddInfo { statType = stat });

    /// <summary>Hero equipment has one line more with each grade.</summary>
    public void SetItemStat()
    {
        if (IsHeroEquipmentItem())
            statAddList = [.. SetItemAddInfo().Take((int)itemQuality + 1)];
    }

    public void SetStatPower()
    {
        for (int i = 0; i < statAddList.Count; i++)
        {
            StatAddInfo line = statAddList[i];
            if (Util.IsLongValueType(line.statType))
            {
                line.statValueType = eStatValueType.Long;
                line.statLongValue = GetLongStatPower(line.statType, i, randomSeed);
            }
            else
            {
                line.statValueType = eStatValueType.Float;
                line.statFloatValue = GetStatFloatBaseValue(line.statType, i) * GetItemQualityFactorFloat();
            }
        }
    }

    /// <summary>As if the item had been rolled with this bonus.</summary>
    public void SetStatPower(eStatType statType, int index, int raidItemRandomSeedValue)
    {
        foreach (StatAddInfo line in statAddList.FindAll(line => line.statType == statType))
        {
            line.statValueType = eStatValueType.Long;
            line.statLongValue = GetLongStatPower(statType, index, raidItemRandomSeedValue);
        }
    }

    public long GetLongStatPower(eStatType statType, int index, int raidItemRandomSeedValue)
    {
        long power = Util.ToLong(GetStatLongBaseValue(statType, index) * GetStatTypeLongValueFactor(statType) * GetItemQualityFactor());
        return statType is Attack or Stamina && IsRaidItem()
            ? Util.ToLong(power + power * raidItemRandomSeedValue * 0.01f)
            : power;
    }

    public long GetStatLongBaseValue(eStatType statType, int index) =>
        IsJewel() ? Util.GetRandom(SeedOf(statType, index), LongRange.Least, LongRange.End) : GetStatLongBaseValue(statType);

    public long GetStatLongBaseValue(eStatType statType)
    {
        bool isWeak = IsRune() && DataManager.GetMainServer() != 1;
        return statType switch
        {
            Attack => isWeak ? 1 : 3,
            Stamina => isWeak ? 2 : 4,
            Defence or MagicDefence => 2,
            _ => 0,
        };
    }

    public float GetStatTypeLongValueFactor(eStatType statType)
    {
        if (!Util.IsLongValueType(statType))
            return MaterialFactor;
        // In the stats' order: attack, stamina, defence, magic defence.
        ReadOnlySpan<float> factors = (DataManager.GetServerGroup() < 3, itemType) switch
        {
            (true, eItemType.Rune) => [2f, 3f, 1f, 1f],
            (true, _) => [8f, 10f, 3f, 3f],
            (_, eItemType.Rune) => [1.2f, 2f, 1f, 1f],
            (_, eItemType.Jewel) => [1f, 1.5f, 0.6f, 0.6f],
            _ => [3f, 4f, 1.5f, 1.5f],
        };
        return factors[(int)statType] * MaterialFactor;
    }

    float MaterialFactor => !IsArmor() ? 1f : armorType switch
    {
        eArmorType.Fabric => 1.4f,
        eArmorType.Leather => 1.6f,
        eArmorType.Chain => 1.8f,
        eArmorType.Plate => 2f,
        _ => 1f,
    };

    public float GetItemQualityFactor() => (IsJewel(), itemQuality) switch
    {
        (true, S) => 2f,
        (true, _) => 1f,
        (_, B) => 5f,
        (_, A) => 25f,
        (_, S) => 125f,
        _ => 1f,
    };

    public float GetItemQualityFactorFloat() => itemQuality switch
    {
        B => 3f,
        A => 8f,
        S => 30f,
        _ => 1f,
    };

    public float GetStatFloatBaseValue(eStatType statType, int index)
    {
        float common = GetStatFloatCommonValue(statType);
        if (!IsJewel())
            return common;
        return statType == CriticalDamage
            ? common * FloatDraw(statType, index) * 0.03f
            : common * 0.5f * (FloatDraw(statType, index) * 0.1f);
    }

    /// <summary>The rate at grade C and reinforce level 0.</summary>
    public float GetStatFloatCommonValue(eStatType statType)
    {
        if (Util.IsLongValueType(statType) || statType >= eStatType.Max)
            return 0.03f;
        var (_, first, others) = rates[statType - Resist];
        return DataManager.GetMainServer() == 1 ? first : others;
    }

    /// <summary>Where a jewel's value lies in its range, from 0 to 10.</summary>
    public float GetStatLongRating(eStatType statType, int index) =>
        GetStatLongBaseValue(statType, index) / (float)LongRange.End * 10f;

    public float GetStatFloatRating(eStatType statType, int index) =>
        FloatDraw(statType, index) / (float)FloatRange(statType).End * 10f;

    int FloatDraw(eStatType statType, int index) =>
        Util.GetRandom(SeedOf(statType, index), FloatRange(statType).Least, FloatRange(statType).End);
}
