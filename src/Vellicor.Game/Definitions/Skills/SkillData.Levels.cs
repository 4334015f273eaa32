namespace Vellicor.Game;

/// <summary>The level and what it costs.</summary>
public sealed partial class SkillData
{
    /// <summary>Of skills without a limit, when a monster's skill gets its level.</summary>
    const int HighestLevel = 600;

    public int GetCurrentSkillLevel() => level;

    /// <summary>What the hero's items add. It strengthens the skill, but costs nothing.</summary>
    public int GetAdditionalSkillLevel() => hero?.GetItemSpecialAbilityPercentage(eItemSpecialAbility.AllSkillLevelIncrease) ?? 0;

    public int GetTotalSkillLevel() => level + GetAdditionalSkillLevel();

    public bool CanLevelUp(int increaseLevel) => limitLevel == 0 || GetTotalSkillLevel() + increaseLevel <= limitLevel;

    public void DoIncreaseLevel(int increaseLevel)
    {
        if (!CanLevelUp(increaseLevel))
            return;
        level += increaseLevel;
        needToUpdateCoolTime = true;
    }

    /// <summary>0 leaves it as it is.</summary>
    public void SetLevel(int level)
    {
        if (level != 0)
            this.level = Math.Clamp(level, 0, limitLevel == 0 ? HighestLevel : limitLevel);
    }

    public void Reset() => level = skillType == eSkillType.Passive ? 0 : 1;

    /// <summary>Gold for reaching this level from the one below.</summary>
    public long GetCost(int level)
    {
        bool isFirstServer = DataManager.GetMainServer() == 1;
        return Util.ToLong(MathF.Pow(10 * level, isFirstServer ? 1.3f : 1.5f) * costFactor * (isFirstServer ? 2f : 5f));
    }

    /// <summary>For the next levels.</summary>
    public long GetLevelUpCost(int increaseLevel) => CostOfLevels(level + 1, level + increaseLevel);

    /// <summary>What comes back when the skill returns to level 1.</summary>
    /// <param name="increaseLevel">From this level; 0 for the skill's own.</param>
    public long GetRefundAmount(int increaseLevel) => CostOfLevels(2, increaseLevel == 0 ? level : increaseLevel);

    /// <summary>Of all levels below the skill's own.</summary>
    public long GetTotalCost() => CostOfLevels(1, level - 1);

    /// <summary>Of so many levels from the skill's own on.</summary>
    public long GetTotalCost(int increaseLevel) => CostOfLevels(level, level + increaseLevel - 1);

    long CostOfLevels(int first, int last)
    {
        long cost = 0;
        for (int l = first; l <= last; l++)
            cost += GetCost(l);
        return cost;
    }
}
