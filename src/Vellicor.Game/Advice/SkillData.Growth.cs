namespace Vellicor.Game;

public sealed partial class SkillData
{
    /// <summary>Red dots recommend to raise a skill to the next level that is a multiple of this number, not level by level.</summary>
    const int LevelsPerRecommendation = 10;

    /// <summary>A red dot recommends skill levels only while the player has at least this many times their price in gold.</summary>
    const int MinGoldToPriceRatio = 20;

    /// <summary>
    /// Whether a red dot tells the player to raise the skill's level. Skill levels aren't part of a hero's strength, so they can't be compared with other
    /// upgrades. Instead, they are recommended as soon as they are cheap for the player.
    /// </summary>
    public bool IsLevelUpDue
    {
        get
        {
            if (hero is not { IsInParty: true } || !CanLevelUp(1))
                return false;
            int levelsToBuy = LevelsPerRecommendation - level % LevelsPerRecommendation;
            long neededGold = GetLevelUpCost(levelsToBuy) * MinGoldToPriceRatio;
            bool isCheap = neededGold <= DataManager.Instance.GetAssetAmount(eAssetType.Gold) && neededGold <= Budget.ForGear.Gold;
            return isCheap && GrowsAtNextLevel;
        }
    }
}
