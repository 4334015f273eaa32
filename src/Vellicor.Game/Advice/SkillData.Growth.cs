namespace Vellicor.Game;

public sealed partial class SkillData
{
    /// <summary>Marks lead to a skill for several levels at once, up to the next multiple of ten.</summary>
    const int LevelsBetweenMarks = 10;

    /// <summary>The levels up to the next mark may cost a twentieth of the player's gold.</summary>
    const int MaxPartOfGold = 20;

    /// <summary>
    /// Whether a mark leads to the skill. What skill levels add isn't part of a hero's strength, so they can't be compared with other upgrades. They are
    /// bought as soon as they cost little.
    /// </summary>
    public bool IsLevelUpDue
    {
        get
        {
            if (hero is not { IsInParty: true } || !CanLevelUp(1))
                return false;
            int levelsToBuy = LevelsBetweenMarks - level % LevelsBetweenMarks;
            long neededGold = GetLevelUpCost(levelsToBuy) * MaxPartOfGold;
            return neededGold <= DataManager.Instance.GetAssetAmount(eAssetType.Gold) && neededGold <= Budget.ForGear.Gold;
        }
    }
}
