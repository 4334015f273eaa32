namespace Vellicor.Game;

/// <summary>How far items can be reinforced, and how strong the player's heroes are together.</summary>
public sealed partial class UserData
{
    const int LevelsForStep = 3, MinLimit = 5, LevelsToRaiseLimit = 20;

    /// <summary>On the first main server there are no steps.</summary>
    static bool HasNoSteps => DataManager.GetMainServer() == 1;

    /// <summary>The step that reaches the highest limit.</summary>
    internal static int LastLimitStep => (ItemInfo.GetItemLimitLevel() - 1) / LevelsForStep;

    internal static int GetLimitOfStep(int step) => Math.Clamp(step * LevelsForStep + LevelsForStep, MinLimit, ItemInfo.GetItemLimitLevel());

    /// <summary>The limit so many steps from here.</summary>
    public int GetReinforceLimitLevelValue(int increaseLevel) => GetLimitOfStep(userSaveData.limitReinforceLevel + increaseLevel);

    public int GetReinforceLimitLevel() => HasNoSteps ? ItemInfo.GetItemLimitLevel() : GetReinforceLimitLevelValue(0);
    public bool IsMaxSystemReinforceLevel() => GetReinforceLimitLevel() >= ItemInfo.GetItemLimitLevel();

    /// <summary>What all worn items must have together for the next step.</summary>
    public int GetReinforceLevelForUpgradeLimitLevel() => GetReinforceLimitLevelValue(0) * LevelsToRaiseLimit;

    /// <summary>The next step is earned, and costs nothing.</summary>
    public bool IsReinforceLimitDue => !IsMaxSystemReinforceLevel() && GetTotalReinforceLevel() >= GetReinforceLevelForUpgradeLimitLevel();

    public int GetTotalReinforceLevel() => userCharacterData.GetAllocatedCharacterList(Formation.InUse).Sum(GetWornReinforceLevels);

    /// <summary>0 for a hero without a place.</summary>
    public int GetReinforceLevel(UserCharacterInfo hero) => hero.GetUnitPosition(Formation.InUse) == eUnitPosition.None ? 0 : GetWornReinforceLevels(hero);

    public void IncreaseLimitReinforceLevel()
    {
        int step = ++userSaveData.limitReinforceLevel;
        archivementData.IncreaseCount(eArchivementID.IncreaseLimitReinforceLevel, step);
    }

    public long GetTotalBattlePower(eUserInfoType userInfoType, int teamFormationIndex) =>
        SaturatingMath.Sum(userCharacterData.GetAllocatedCharacterList(teamFormationIndex), hero => hero.GetTotalBattlePower(userInfoType));

    /// <summary>Only items of the best quality count.</summary>
    static int GetWornReinforceLevels(UserCharacterInfo hero) =>
        hero.GetCharacterItemList().OfType<ItemInfo>().Where(item => item.itemQuality == eItemQuality.S).Sum(item => item.reinforceLevel);
}
