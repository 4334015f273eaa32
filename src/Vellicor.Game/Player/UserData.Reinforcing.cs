namespace Vellicor.Game;

/// <summary>The limit up to which items can be reinforced, and the total strength of a team.</summary>
public sealed partial class UserData
{
    /// <summary>The number of levels by which the limit rises each time that the player raises it.</summary>
    const int LevelsForStep = 3;

    /// <summary>The level up to which a new player can reinforce items.</summary>
    const int MinLimit = 5;

    /// <summary>
    /// The player can raise the limit up to which he can reinforce items when <see cref="GetTotalReinforceLevel"/> is at least the present limit multiplied by
    /// this number.
    /// </summary>
    const int LevelsToRaiseLimit = 20;

    /// <summary>
    /// Whether players can reinforce items up to the highest level from the start. On other main servers, they must raise the limit step by step.
    /// </summary>
    static bool IsLimitAlwaysHighest => DataManager.IsFirstMainServer;

    /// <summary>
    /// Whether the hero's equipment, profiles and achievements show the player's progress in reinforcing items. They do so on main servers 11 to 20.
    /// </summary>
    internal static bool IsReinforceLimitShownEverywhere => DataManager.GetServerGroup() is 3 or 4;

    /// <summary>How often the player must raise the limit until it is the highest one.</summary>
    internal static int LastLimitStep => (ItemInfo.MaxLevelOfQualityS - 1) / LevelsForStep;

    /// <summary>The level up to which items can be reinforced when the player has raised the limit <paramref name="step"/> times.</summary>
    internal static int GetLimitOfStep(int step) => Math.Clamp(step * LevelsForStep + LevelsForStep, MinLimit, ItemInfo.MaxLevelOfQualityS);

    /// <summary>The level up to which the player could reinforce items after raising the limit <paramref name="addedSteps"/> more times.</summary>
    public int GetReinforceLimitLevelValue(int addedSteps) => GetLimitOfStep(userSaveData.limitReinforceLevel + addedSteps);

    public int GetReinforceLimitLevel() => IsLimitAlwaysHighest ? ItemInfo.MaxLevelOfQualityS : GetReinforceLimitLevelValue(0);
    public bool IsMaxSystemReinforceLevel() => GetReinforceLimitLevel() >= ItemInfo.MaxLevelOfQualityS;

    /// <summary>The value that <see cref="GetTotalReinforceLevel"/> must reach before the player can raise the limit.</summary>
    public int GetReinforceLevelForUpgradeLimitLevel() => GetReinforceLimitLevelValue(0) * LevelsToRaiseLimit;

    /// <summary>Whether the player can raise the limit now. This costs nothing.</summary>
    public bool IsReinforceLimitDue => !IsMaxSystemReinforceLevel() && GetTotalReinforceLevel() >= GetReinforceLevelForUpgradeLimitLevel();

    /// <summary>The sum of the levels of all items of quality S that the party wears.</summary>
    public int GetTotalReinforceLevel() => heroData.GetAllocatedHeroList(Formation.InUse).Sum(GetWornReinforceLevels);

    /// <summary>The sum of the levels of a hero's items of quality S, or 0 when the hero isn't in the party.</summary>
    public int GetReinforceLevel(Hero hero)
    {
        bool isInParty = hero.GetUnitPosition(Formation.InUse) != eUnitPosition.None;
        return isInParty ? GetWornReinforceLevels(hero) : 0;
    }

    public void IncreaseLimitReinforceLevel()
    {
        int step = ++userSaveData.limitReinforceLevel;
        achievementData.IncreaseCount(eAchievementID.IncreaseLimitReinforceLevel, step);
    }

    public long GetTotalBattlePower(eUserInfoType userInfoType, int teamFormationIndex) =>
        SaturatingMath.Sum(heroData.GetAllocatedHeroList(teamFormationIndex), hero => hero.GetTotalBattlePower(userInfoType));

    /// <summary>The sum of the levels of a hero's items of quality S. Items of other qualities don't count.</summary>
    static int GetWornReinforceLevels(Hero hero) =>
        hero.GetWornItems().OfType<ItemInfo>().Where(item => item.itemQuality == eItemQuality.S).Sum(item => item.reinforceLevel);
}
