using static Vellicor.Protocol.eItemQuality;
using static Vellicor.Protocol.eStatType;

namespace Vellicor.Game;

/// <summary>This part of the class calculates the values of the item's stat lines at its reinforce level.</summary>
public sealed partial class ItemInfo
{
    /// <summary>What the item adds to attack, stamina, defence or magic defence. The result for any other stat is 0.</summary>
    /// <param name="statValueCalcType">Whether to return what the item adds as an amount, such as +250, or as a percentage, such as +12 %.</param>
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
        float factorOfAmountsAndPercentages = IsWeapon() || IsArmor() ? 1.5f : 1f;
        return Util.ToLong(factorOfAmountsAndPercentages * total);
    }

    /// <summary>Adds up the lines that raise a stat by an amount, such as "attack +250".</summary>
    long SumAmounts(eStatType statType)
    {
        long total = 0;
        foreach (StatLine line in statLines)
        {
            if (line.statType != statType || line.statValueCalcType != eStatValueCalcType.Value)
                continue;
            float amount = (reinforceLevel + 1) * line.statLongValue * GetGrowthOfFlatBonus();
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
        return Util.ToLong(qualityFactor * (reinforceLevel + 1) * GetGrowthOfPercentBonus());
    }

    /// <summary>The percentage points that the item adds to a rate, such as critical or haste: 0.1 is 0.1 %. Other stats return 0.</summary>
    public float GetStatFloatValue(eStatType statType)
    {
        if (Util.IsWholeAmount(statType))
            return 0f;
        float total = 0f;
        foreach (StatLine line in statLines)
            if (line.statType == statType)
                total += line.statFloatValue * (reinforceLevel + 1) * GetGrowthOfRatesLikeCritical();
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

    static bool IsMainServerFrom5 => DataManager.GetMainServer() >= 5;

    /// <summary>Multiplies the amount that a stat line such as "attack +250" adds. The factor depends on the item's reinforce level.</summary>
    float GetGrowthOfFlatBonus()
    {
        const float growthOfEarlyLevels = 2.5f;
        if (reinforceLevel <= LastEarlyLevel)
            return growthOfEarlyLevels;

        bool growsFaster = reinforceLevel > LastMiddleLevel && !DataManager.IsFirstMainServer;
        (float exponent, float factor) = (growsFaster, IsMainServerFrom5) switch
        {
            (false, _) => (1.6f, 0.5f),
            (true, false) => (1.6f, 1.1f),
            (true, true) => (1.7f, 0.5f),
        };

        int levelsAfterEarlyOnes = reinforceLevel + 1 - LastEarlyLevel;
        float growthInTenths = MathF.Pow(levelsAfterEarlyOnes, exponent) * factor;
        return growthInTenths * 0.1f + growthOfEarlyLevels;
    }

    /// <summary>
    /// The factor for the percentage that the item adds to a stat, as in "attack +12 %". It depends on the item's reinforce level, except on main server 1.
    /// </summary>
    float GetGrowthOfPercentBonus()
    {
        if (DataManager.IsFirstMainServer)
            return 0.7f;
        return reinforceLevel switch
        {
            <= LastEarlyLevel => 0.2f,
            <= LastMiddleLevel => 0.3f,
            _ => IsMainServerFrom5 ? 0.35f : 0.5f,
        };
    }

    /// <summary>
    /// The factor for what the item adds to a percentage stat, such as critical or haste. It depends on the item's reinforce level, except on main server 1.
    /// </summary>
    float GetGrowthOfRatesLikeCritical()
    {
        if (DataManager.IsFirstMainServer)
            return 2f;
        return reinforceLevel switch
        {
            <= LastEarlyLevel => 2f,
            <= LastMiddleLevel => 2.5f,
            _ => IsMainServerFrom5 ? 2.6f : 3f,
        };
    }
}
