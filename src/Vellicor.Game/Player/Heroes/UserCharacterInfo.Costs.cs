namespace Vellicor.Game;

/// <summary>What growing costs, and what a reset gives back. Whoever calls has checked and taken the price.</summary>
public sealed partial class UserCharacterInfo
{
    internal const int PriceOfBestStats = 2000;

    /// <summary>Jewels, by price grade.</summary>
    static readonly int[] heroPrices = [0, 0, 500, 1000, 1500, PriceOfBestStats];

    /// <summary>The steeper, the higher the level.</summary>
    static readonly (int BelowLevel, float Exponent)[] levelCosts = [(500, 1.6f), (1000, 1.7f), (1500, 1.8f), (2000, 1.9f), (int.MaxValue, 2f)];

    /// <summary>Silver for so many levels more.</summary>
    public long GetAmountForLevelUp(int increaseLevel)
    {
        long total = 0;
        for (int next = level; next < level + increaseLevel; next++)
            total = SaturatingMath.Add(total, Util.ToLong(MathF.Pow(5 * next, Array.Find(levelCosts, cost => next < cost.BelowLevel).Exponent)));
        return total;
    }

    public void DoLevelUp(int increaseLevel)
    {
        long before = MaxHP;
        level += increaseLevel;
        DataManager.Instance.userData.dailyQuestData.IncreaseCount(eDailyQuestID.UpgradeHeroLevel, increaseLevel);
        if (UnitManager.Instance.GetHero(this) is { } unit && !unit.IsDead())
            unit.UpdateHp(MaxHP - before);
    }

    public void SetLevel(int level) => this.level = level;
    public void ResetLevel() => level = 1;

    /// <summary>What the power that all heroes share makes of a level.</summary>
    public static float GetSilverLevelUpPower(int levelPower) => MathF.Pow(levelPower, 1.2f);
    public static int GetSilverLevelUpPowerIncreasePercentage(int levelPower) => (int)Util.ToLong(GetSilverLevelUpPower(levelPower) * 100f);

    /// <summary>And of a reinforcement.</summary>
    public static float GetReinforceLevelUpPower(int levelPower) => MathF.Pow(levelPower, 1.2f) * 0.02f + 1f;
    public static int GetReinforceLevelUpPowerIncreasePercentage(int levelPower) => (int)Util.ToLong(GetReinforceLevelUpPower(levelPower) * 100f);

    /// <summary>Rebirth points for so many reinforcements more.</summary>
    public long GetAmountHonorForReinforce(int increaseReinforceLevel) => PointsForReinforcing(reinforceLevel + 1, reinforceLevel + increaseReinforceLevel);
    public void IncreaseReinforceLevel(int increaseReinforceLevel) => reinforceLevel += increaseReinforceLevel;

    /// <summary>All that was paid for the reinforce level.</summary>
    public long GetTotalAmountHonorForRefund() => PointsForReinforcing(1, reinforceLevel);
    public void ResetReinforceLevel() => reinforceLevel = 0;

    public int GetStatLevel(eStatType stat) => statLevel[(int)stat];

    /// <summary>Rates end at a bonus of 20 %.</summary>
    public bool CanStatLevelUp(eStatType stat) => Util.IsLongValueType(stat) || GetStatLevelFloatValue(stat) < MAX_FLOAT_STAT_LEVEL_UP_VALUE;

    /// <summary>Dust of souls for reaching a level of a stat.</summary>
    public static int GetAmountDustForStatByLevel(eStatType stat, int level) => (int)MathF.Ceiling(MathF.Pow(level, 1.2f) * stat switch
    {
        eStatType.Attack => 2f,
        eStatType.Stamina or eStatType.Defence or eStatType.MagicDefence => 1f,
        _ => 5f,
    });

    /// <param name="increaseLevel">0 for the next level.</param>
    public int GetAmountDustForStatLevelUp(eStatType stat, int increaseLevel) => GetAmountDustForStatByLevel(stat, GetStatLevel(stat) + increaseLevel + 1);

    /// <param name="increaseLevel">0 for one level.</param>
    public void DoStatLevelUp(eStatType stat, int increaseLevel) => statLevel[(int)stat] += increaseLevel + 1;

    public long GetTotalDustAmountForStatLevelUp()
    {
        long total = 0;
        for (eStatType stat = 0; stat < eStatType.Max; stat++)
            for (int reached = GetStatLevel(stat); reached > 0; reached--)
                total += GetAmountDustForStatByLevel(stat, reached);
        return total;
    }

    public void ResetAllStatLevel() => Array.Clear(statLevel);

    /// <summary>Jewels; heroes without a price are free.</summary>
    public int GetAmountForPurchase() => (uint)priceGrade < (uint)heroPrices.Length ? heroPrices[priceGrade] : 0;

    /// <summary>Jewels for base stats as good as those of the dearest heroes.</summary>
    public int GetAmountForMaxStat() => PriceOfBestStats - GetAmountForPurchase();

    public void SetMaxStat()
    {
        priceGrade = heroPrices.Length - 1;
        UserCharacterData.SetDefaultStat(this);
    }

    static long PointsForReinforcing(int first, int last)
    {
        long total = 0;
        for (int reached = first; reached <= last; reached++)
            total = SaturatingMath.Add(total, Util.ToLong(MathF.Pow(2 * reached, 1.2f)));
        return total;
    }
}
