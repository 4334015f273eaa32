namespace Vellicor.Game;

/// <summary>This part of the class contains the skill's level, and the gold that levels cost.</summary>
public sealed partial class SkillData
{
    /// <summary>The highest level that <see cref="SetLevel"/> sets for skills without a limit.</summary>
    const int MaxLevelWithoutLimit = 600;

    bool HasLevelLimit => limitLevel != 0;

    public int GetCurrentSkillLevel() => level;

    /// <summary>The levels that the hero's items add. They make the skill stronger, but count neither for its price nor for a refund.</summary>
    public int GetAdditionalSkillLevel() => hero?.GetItemSpecialAbilityPercentage(eItemSpecialAbility.AllSkillLevelIncrease) ?? 0;

    public int GetTotalSkillLevel() => level + GetAdditionalSkillLevel();

    public bool CanLevelUp(int increaseLevel) => !HasLevelLimit || GetTotalSkillLevel() + increaseLevel <= limitLevel;

    public void IncreaseLevel(int increaseLevel)
    {
        if (!CanLevelUp(increaseLevel))
            return;
        level += increaseLevel;
        isCoolTimeOutdated = true;
    }

    /// <summary>Sets the level of a monster's skill. With 0 the skill keeps its level.</summary>
    public void SetLevel(int level)
    {
        int maxLevel = HasLevelLimit ? limitLevel : MaxLevelWithoutLimit;
        if (level != 0)
            this.level = Math.Clamp(level, 0, maxLevel);
    }

    /// <summary>Sets the level to the lowest one, which is 0 for passive skills and 1 for all others.</summary>
    public void Reset() => level = skillType == eSkillType.Passive ? 0 : 1;

    /// <summary>The gold for raising the skill to this level from the one below.</summary>
    public long GetCost(int level)
    {
        float exponent = DataManager.IsFirstMainServer ? 1.3f : 1.5f;
        float serverFactor = DataManager.IsFirstMainServer ? 2f : 5f;
        return Util.ToLong(MathF.Pow(10 * level, exponent) * costFactor * serverFactor);
    }

    /// <summary>The gold for raising the skill by this number of levels.</summary>
    public long GetLevelUpCost(int increaseLevel) => GetCostOfLevels(level + 1, level + increaseLevel);

    /// <summary>The gold that the player gets back when the skill returns to level 1.</summary>
    /// <param name="fromLevel">The level from which the skill returns; 0 for its current level.</param>
    public long GetRefundAmount(int fromLevel)
    {
        int lastLevel = fromLevel == 0 ? level : fromLevel;
        return GetCostOfLevels(2, lastLevel);
    }

    public long GetTotalCost() => GetCostOfLevels(1, level - 1);

    /// <summary>The sum of the prices of this number of levels, beginning with the current one.</summary>
    public long GetTotalCost(int increaseLevel) => GetCostOfLevels(level, level + increaseLevel - 1);

    long GetCostOfLevels(int firstLevel, int lastLevel)
    {
        long cost = 0;
        for (int level = firstLevel; level <= lastLevel; level++)
            cost += GetCost(level);
        return cost;
    }
}
