using static Vellicor.Protocol.eItemQuality;
using static Vellicor.Protocol.eStatType;

namespace Vellicor.Game;

/// <summary>What the stat lines are worth at the item's reinforce level.</summary>
public sealed partial class ItemInfo
{
    /// <summary>The sum of the lines of a whole stat that add amounts, or of those that add shares.</summary>
    public long GetStatLongValue(eStatType statType, eStatValueCalcType statValueCalcType)
    {
        if (!Util.IsLongValueType(statType))
            return 0;
        long total = 0;
        foreach (StatAddInfo line in statAddList)
        {
            if (line.statType != statType || line.statValueCalcType != statValueCalcType)
                continue;
            if (statValueCalcType == eStatValueCalcType.Value)
                total = Util.ToLong(total + (reinforceLevel + 1) * line.statLongValue * GrowthOfAmounts());
            else if (statValueCalcType == eStatValueCalcType.Percentage)
                total = Util.ToLong(((int)itemQuality + 1) * (reinforceLevel + 1) * GrowthOfShares());
        }
        return Util.ToLong((IsWeapon() || IsArmor() ? 1.5f : 1f) * total);
    }

    /// <summary>The sum of the lines of a rate.</summary>
    public float GetStatFloatValue(eStatType statType)
    {
        if (Util.IsLongValueType(statType))
            return 0f;
        float total = 0f;
        foreach (StatAddInfo line in statAddList)
            if (line.statType == statType)
                total += line.statFloatValue * (reinforceLevel + 1) * GrowthOfRates();
        return total;
    }

    /// <summary>All stats in one number. A share counts as the amount that it brings, together with its stat's own line.</summary>
    public long GetItemBattlePower()
    {
        long power = 0;
        foreach (StatAddInfo line in statAddList)
            power += Util.IsLongValueType(line.statType)
                ? line.statValueCalcType == eStatValueCalcType.Value ? this.GetStatWithRate(line.statType) : 0
                : Util.ToLong(GetStatFloatValue(line.statType) * (line.statType == CriticalDamage ? 100f : 1000f));
        return power;
    }

    public bool IsExistStat(eStatType statType, eStatValueCalcType statValueCalcType) =>
        statAddList.Exists(line => line.statType == statType && line.statValueCalcType == statValueCalcType);

    /// <summary>The place of the first line of this stat; 0 also when there is none.</summary>
    public int GetStatIndex(eStatType statType) => Math.Max(0, statAddList.FindIndex(line => line.statType == statType));

    public int GetItemQualityPowerFactor() => itemQuality switch
    {
        B => 3,
        A => 6,
        S => 10,
        _ => 1,
    };

    public int GetItemQualityPower() => itemType == eItemType.Equipment
        ? count * 10 * GetItemQualityPowerFactor()
        : (int)itemQuality * maxStackCount * count;

    // All three grow faster from level 31 on, and once more from level 61 on; servers from 5 on have other steps.

    float GrowthOfAmounts()
    {
        if (reinforceLevel <= 30)
            return 2.5f;
        int server = DataManager.GetMainServer();
        var (exponent, factor) = reinforceLevel <= 60 || server == 1 ? (1.6f, 0.5f) : server >= 5 ? (1.7f, 0.5f) : (1.6f, 1.1f);
        return MathF.Pow(reinforceLevel - 29, exponent) * factor * 0.1f + 2.5f;
    }

    float GrowthOfShares() => (DataManager.GetMainServer(), reinforceLevel) switch
    {
        (1, _) => 0.7f,
        (_, <= 30) => 0.2f,
        (_, <= 60) => 0.3f,
        ( >= 5, _) => 0.35f,
        _ => 0.5f,
    };

    float GrowthOfRates() => (DataManager.GetMainServer(), reinforceLevel) switch
    {
        (1, _) or (_, <= 30) => 2f,
        (_, <= 60) => 2.5f,
        ( >= 5, _) => 2.6f,
        _ => 3f,
    };
}
