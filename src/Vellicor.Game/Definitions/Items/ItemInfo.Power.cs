using static Vellicor.Protocol.eItemQuality;
using static Vellicor.Protocol.eStatType;

namespace Vellicor.Game;

/// <summary>The values of the item's stat lines at its reinforce level.</summary>
public sealed partial class ItemInfo
{
    /// <summary>
    /// Adds up the item's lines for a stat that is a whole number, such as attack or stamina. Other stats return 0.
    /// </summary>
    /// <param name="statValueCalcType">Which lines count: those that add an amount, or those that add a percentage.</param>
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
                total = Util.ToLong(total + (reinforceLevel + 1) * line.statLongValue * GetAmountGrowth());
            else if (statValueCalcType == eStatValueCalcType.Percentage)
                total = Util.ToLong(((int)itemQuality + 1) * (reinforceLevel + 1) * GetPercentageGrowth());
        }
        float equipmentFactor = IsWeapon() || IsArmor() ? 1.5f : 1f;
        return Util.ToLong(equipmentFactor * total);
    }

    /// <summary>Adds up the item's lines for a stat that is a rate, such as critical or haste: 0.1 is 10 %. Other stats return 0.</summary>
    public float GetStatFloatValue(eStatType statType)
    {
        if (Util.IsLongValueType(statType))
            return 0f;
        float total = 0f;
        foreach (StatAddInfo line in statAddList)
            if (line.statType == statType)
                total += line.statFloatValue * (reinforceLevel + 1) * GetRateGrowth();
        return total;
    }

    /// <summary>All stats of the item in one number, by which items are compared.</summary>
    public long GetItemBattlePower()
    {
        long power = 0;
        foreach (StatAddInfo line in statAddList)
            power += GetBattlePower(line);
        return power;
    }

    /// <summary>
    /// What a stat line adds to the item's battle power. A line with a percentage adds nothing of its own:
    /// it is contained in the line with the same stat's amount.
    /// </summary>
    long GetBattlePower(StatAddInfo line)
    {
        if (Util.IsLongValueType(line.statType))
            return line.statValueCalcType == eStatValueCalcType.Value ? this.GetStatWithRate(line.statType) : 0;
        float powerOfRate = line.statType == CriticalDamage ? 100f : 1000f;
        return Util.ToLong(GetStatFloatValue(line.statType) * powerOfRate);
    }

    public bool IsExistStat(eStatType statType, eStatValueCalcType statValueCalcType) =>
        statAddList.Exists(line => line.statType == statType && line.statValueCalcType == statValueCalcType);

    /// <summary>The index of the first line for this stat. Also 0 when the item has no such line.</summary>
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

    // The three factors below make reinforce levels worth more from level 31 on, and once more from level 61 on.
    // How much more depends on the main server.

    /// <summary>The factor for lines that add an amount.</summary>
    float GetAmountGrowth()
    {
        const float firstLevelsGrowth = 2.5f;
        if (reinforceLevel <= 30)
            return firstLevelsGrowth;

        float exponent = 1.6f;
        float factor = 0.5f;
        int server = DataManager.GetMainServer();
        if (reinforceLevel > 60 && server >= 5)
            exponent = 1.7f;
        else if (reinforceLevel > 60 && server != 1)
            factor = 1.1f;
        return MathF.Pow(reinforceLevel - 29, exponent) * factor * 0.1f + firstLevelsGrowth;
    }

    /// <summary>The factor for lines that add a percentage.</summary>
    float GetPercentageGrowth() => (DataManager.GetMainServer(), reinforceLevel) switch
    {
        (1, _) => 0.7f,
        (_, <= 30) => 0.2f,
        (_, <= 60) => 0.3f,
        ( >= 5, _) => 0.35f,
        _ => 0.5f,
    };

    /// <summary>The factor for lines of rates.</summary>
    float GetRateGrowth() => (DataManager.GetMainServer(), reinforceLevel) switch
    {
        (1, _) or (_, <= 30) => 2f,
        (_, <= 60) => 2.5f,
        ( >= 5, _) => 2.6f,
        _ => 3f,
    };
}
