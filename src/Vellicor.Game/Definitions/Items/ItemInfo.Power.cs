using static Vellicor.Protocol.eItemQuality;
using static Vellicor.Protocol.eStatType;

namespace Vellicor.Game;

/// <summary>This part of the class calculates the values of the item's stat lines at its reinforce level.</summary>
public sealed partial class ItemInfo
{
    /// <summary>
    /// Adds up the item's lines for a stat that is a whole number, such as attack or stamina. Other stats return 0.
    /// </summary>
    /// <param name="statValueCalcType">Which lines count: those that add an amount, or those that add a percentage.</param>
    public long GetStatLongValue(eStatType statType, eStatValueCalcType statValueCalcType)
    {
        if (!Util.IsWholeAmount(statType))
            return 0;
        long total = statValueCalcType switch
        {
            eStatValueCalcType.Value => SumAmounts(statType),
            eStatValueCalcType.Percentage => GetAddedPercentage(statType),
            _ => 0,
        };
        float equipmentFactor = IsWeapon() || IsArmor() ? 1.5f : 1f;
        return Util.ToLong(equipmentFactor * total);
    }

    /// <summary>Adds up the lines that raise a stat by an amount, such as "attack +250".</summary>
    long SumAmounts(eStatType statType)
    {
        long total = 0;
        foreach (StatLine line in statLines)
        {
            if (line.statType != statType || line.statValueCalcType != eStatValueCalcType.Value)
                continue;
            float amount = (reinforceLevel + 1) * line.statLongValue * GetAmountGrowth();
            total = AddWithoutOverflow(total, amount);
        }
        return total;
    }

    static long AddWithoutOverflow(long total, float amount) => Util.ToLong(total + amount);

    /// <summary>The percentage by which a line of this item raises a stat, or 0 without such a line. It only depends on the item's quality and level.</summary>
    long GetAddedPercentage(eStatType statType)
    {
        bool hasPercentageLine = HasStat(statType, eStatValueCalcType.Percentage);
        if (!hasPercentageLine)
            return 0;
        int qualityFactor = (int)itemQuality + 1;
        return Util.ToLong(qualityFactor * (reinforceLevel + 1) * GetPercentageGrowth());
    }

    /// <summary>The percentage points that the item adds to a rate, such as critical or haste: 0.1 is 0.1 %. Other stats return 0.</summary>
    public float GetStatFloatValue(eStatType statType)
    {
        if (Util.IsWholeAmount(statType))
            return 0f;
        float total = 0f;
        foreach (StatLine line in statLines)
            if (line.statType == statType)
                total += line.statFloatValue * (reinforceLevel + 1) * GetRateGrowth();
        return total;
    }

    /// <summary>Sums up all stats of the item in one number, by which items are compared.</summary>
    public long GetItemBattlePower()
    {
        long power = 0;
        foreach (StatLine line in statLines)
            power += GetBattlePower(line);
        return power;
    }

    /// <summary>
    /// What a stat line adds to the item's battle power. A line that adds a percentage counts as 0, because <see cref="ItemStats.GetStatWithRate"/>
    /// already includes the percentage in the power of the line that adds an amount to the same stat.
    /// </summary>
    long GetBattlePower(StatLine line)
    {
        if (Util.IsWholeAmount(line.statType))
            return line.statValueCalcType == eStatValueCalcType.Value ? this.GetStatWithRate(line.statType) : 0;
        float powerOfRate = line.statType == CriticalDamage ? 100f : 1000f;
        return Util.ToLong(GetStatFloatValue(line.statType) * powerOfRate);
    }

    public bool HasStat(eStatType statType, eStatValueCalcType statValueCalcType) =>
        statLines.Exists(line => line.statType == statType && line.statValueCalcType == statValueCalcType);

    /// <summary>The index of the first line for this stat. Also 0 when the item has no such line.</summary>
    public int GetStatIndex(eStatType statType) => Math.Max(0, statLines.FindIndex(line => line.statType == statType));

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

    /// <summary>Above this reinforce level, the item's stats grow faster.</summary>
    const int LastEarlyLevel = 30;

    /// <summary>Above this reinforce level, the item's stats grow still faster, except on main server 1.</summary>
    const int LastMiddleLevel = 60;

    static bool IsAfterFourthServer => DataManager.GetMainServer() >= 5;

    /// <summary>Multiplies the amount that a stat line such as "attack +250" adds. The factor depends on the item's reinforce level.</summary>
    float GetAmountGrowth()
    {
        const float growthOfEarlyLevels = 2.5f;
        if (reinforceLevel <= LastEarlyLevel)
            return growthOfEarlyLevels;

        float exponent = 1.6f;
        float factor = 0.5f;
        bool growsFaster = reinforceLevel > LastMiddleLevel && !DataManager.IsFirstMainServer;
        if (growsFaster && IsAfterFourthServer)
            exponent = 1.7f;
        else if (growsFaster)
            factor = 1.1f;

        int levelsAfterEarlyOnes = reinforceLevel + 1 - LastEarlyLevel;
        float growthInTenths = MathF.Pow(levelsAfterEarlyOnes, exponent) * factor;
        return growthInTenths * 0.1f + growthOfEarlyLevels;
    }

    /// <summary>
    /// Multiplies the percentage that a stat line such as "attack +12 %" adds. The factor depends on the item's reinforce level, except on main server 1.
    /// </summary>
    float GetPercentageGrowth()
    {
        if (DataManager.IsFirstMainServer)
            return 0.7f;
        return reinforceLevel switch
        {
            <= LastEarlyLevel => 0.2f,
            <= LastMiddleLevel => 0.3f,
            _ => IsAfterFourthServer ? 0.35f : 0.5f,
        };
    }

    /// <summary>
    /// Multiplies the percentage points that a stat line adds to a rate such as critical. The factor depends on the item's reinforce level, except on main
    /// server 1.
    /// </summary>
    float GetRateGrowth()
    {
        if (DataManager.IsFirstMainServer)
            return 2f;
        return reinforceLevel switch
        {
            <= LastEarlyLevel => 2f,
            <= LastMiddleLevel => 2.5f,
            _ => IsAfterFourthServer ? 2.6f : 3f,
        };
    }
}
