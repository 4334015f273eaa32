namespace Vellicor.Game;

/// <summary>
/// The prices of a hero's levels, reinforcements and stats, and what a reset pays back. The methods here don't charge anything: the caller does.
/// </summary>
public sealed partial class Hero
{
    /// <summary>The price in jewels of the heroes with the best base stats.</summary>
    internal const int PriceOfBestStats = 2000;

    /// <summary>The prices of heroes in jewels. The index is the hero's price grade.</summary>
    static readonly int[] heroPrices = [0, 0, 500, 1000, 1500, PriceOfBestStats];

    /// <summary>The price of a hero's next level is (5 × present level) ^ Exponent. The first row counts whose BelowLevel is above the present level.</summary>
    static readonly (int BelowLevel, float Exponent)[] levelCosts = [(500, 1.6f), (1000, 1.7f), (1500, 1.8f), (2000, 1.9f), (int.MaxValue, 2f)];

    /// <summary>The price in silver of further levels.</summary>
    public long GetLevelPrice(int addedLevels)
    {
        long total = 0;
        for (int currentLevel = level; currentLevel < level + addedLevels; currentLevel++)
        {
            float exponent = Array.Find(levelCosts, cost => currentLevel < cost.BelowLevel).Exponent;
            long price = Util.ToLong(MathF.Pow(5 * currentLevel, exponent));
            total = SaturatingMath.Add(total, price);
        }
        return total;
    }

    public void DoLevelUp(int addedLevels)
    {
        long previousMaxHP = MaxHP;
        level += addedLevels;
        DataManager.Instance.userData.dailyQuestData.IncreaseCount(eDailyQuestID.UpgradeHeroLevel, addedLevels);

        Unit? unit = UnitManager.Instance.GetUnitOf(this);
        if (unit is not null && !unit.IsDead())
            unit.RaiseHealth(MaxHP - previousMaxHP);
    }

    public void SetLevel(int level) => this.level = level;
    public void ResetLevel() => level = 1;

    /// <summary>The number that multiplies what levels add to the stats of all heroes. The player can buy upgrades that increase it.</summary>
    /// <param name="levelPower">1 plus the number of upgrades that the player has bought.</param>
    public static float GetSilverLevelUpPower(int levelPower) => MathF.Pow(levelPower, 1.2f);
    public static int GetSilverLevelUpPowerIncreasePercentage(int levelPower) => (int)Util.ToLong(GetSilverLevelUpPower(levelPower) * 100f);

    /// <summary>The number that multiplies what reinforcements add to the stats of all heroes. The player can buy upgrades that increase it.</summary>
    /// <param name="levelPower">1 plus the number of upgrades that the player has bought.</param>
    public static float GetReinforceLevelUpPower(int levelPower) => MathF.Pow(levelPower, 1.2f) * 0.02f + 1f;
    public static int GetReinforceLevelUpPowerIncreasePercentage(int levelPower) => (int)Util.ToLong(GetReinforceLevelUpPower(levelPower) * 100f);

    /// <summary>The price in rebirth points of further reinforcements.</summary>
    public long GetReinforcePrice(int addedReinforcements) => SumReinforcePrices(reinforceLevel + 1, reinforceLevel + addedReinforcements);
    public void IncreaseReinforceLevel(int addedReinforcements) => reinforceLevel += addedReinforcements;

    /// <summary>The rebirth points that were paid for all reinforcements of this hero.</summary>
    public long GetReinforceRefund() => SumReinforcePrices(1, reinforceLevel);
    public void ResetReinforceLevel() => reinforceLevel = 0;

    public int GetStatLevel(eStatType stat) => statLevel[(int)stat];

    /// <summary>
    /// Whether a stat can be trained further. Training raises rates, such as that of critical hits, by at most 20 %. Other stats have no limit.
    /// </summary>
    public bool CanStatLevelUp(eStatType stat) => Util.IsWholeAmount(stat) || GetStatLevelFloatValue(stat) < MAX_FLOAT_STAT_LEVEL_UP_VALUE;

    /// <summary>The dust of souls that it costs to raise a stat by one level, up to the given level.</summary>
    public static int GetDustForStatLevel(eStatType stat, int level)
    {
        float priceFactor = stat switch
        {
            eStatType.Attack => 2f,
            eStatType.Stamina or eStatType.Defence or eStatType.MagicDefence => 1f,
            _ => 5f,
        };
        return (int)MathF.Ceiling(MathF.Pow(level, 1.2f) * priceFactor);
    }

    /// <summary>The dust of souls that one of the next levels of a stat costs.</summary>
    /// <param name="increaseLevel">0 for the next level, 1 for the one after it.</param>
    public int GetDustForFurtherStatLevel(eStatType stat, int increaseLevel) => GetDustForStatLevel(stat, GetStatLevel(stat) + increaseLevel + 1);

    /// <summary>Raises a stat.</summary>
    /// <param name="increaseLevel">The number of levels minus 1: 0 raises the stat by one level.</param>
    public void DoStatLevelUp(eStatType stat, int increaseLevel) => statLevel[(int)stat] += increaseLevel + 1;

    public long GetDustSpentOnStats()
    {
        long total = 0;
        for (eStatType stat = 0; stat < eStatType.Max; stat++)
            for (int statLevel = GetStatLevel(stat); statLevel > 0; statLevel--)
                total += GetDustForStatLevel(stat, statLevel);
        return total;
    }

    public void ResetAllStatLevel() => Array.Clear(statLevel);

    /// <summary>The price of the hero in jewels, or 0 if the hero costs none.</summary>
    public int GetPurchasePrice()
    {
        bool hasPrice = priceGrade >= 0 && priceGrade < heroPrices.Length;
        return hasPrice ? heroPrices[priceGrade] : 0;
    }

    /// <summary>The price in jewels of raising the hero's base stats to those of the most expensive heroes.</summary>
    public int GetMaxStatPrice() => PriceOfBestStats - GetPurchasePrice();

    /// <summary>Raises the hero's base stats to those of the most expensive heroes.</summary>
    public void SetMaxStat()
    {
        priceGrade = heroPrices.Length - 1;
        HeroData.SetDefaultStat(this);
    }

    /// <summary>The price in rebirth points of all reinforcements from the first to the last one.</summary>
    static long SumReinforcePrices(int first, int last)
    {
        long total = 0;
        for (int reinforcement = first; reinforcement <= last; reinforcement++)
            total = SaturatingMath.Add(total, Util.ToLong(MathF.Pow(2 * reinforcement, 1.2f)));
        return total;
    }
}
