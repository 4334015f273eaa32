namespace Vellicor.Game;

/// <summary>Rebirth, and services that are bought by the hour.</summary>
public sealed partial class UserData
{
    public const int CAN_REBIRTH_STAGE = 20;

    const int MaxHours = 4;

    static eStageMode PlayedMode => GameManager.Instance.GetCurrentStageMode();

    public bool CanRebirth() => GetClearedMaxStageLevel(PlayedMode) >= CAN_REBIRTH_STAGE;

    /// <summary>The party gets no further, and a rebirth pays as much strength as it takes with the levels: clearly more, once they are back.</summary>
    public bool IsRebirthDue => GameManager.Instance.IsStuck && CanRebirth() && userCharacterData.GetAllocatedCharacterList(Formation.InUse) is var party
        && RebirthConfirm.GetRebirthPoints(factor: 1) >= SaturatingMath.Sum(party, hero => hero.GetAmountHonorForReinforce(hero.GetReinforcementsForLevels()))
        && party.Average(hero => hero.GetGainOfGrowth(hero.GetReinforcementsForLevels(), power: 0)) >= 1f / Advisor.MinPart;

    /// <summary>The colder and hotter ladders pay more.</summary>
    public int GetAmountRebirthPoint() => GetAmountRebirthPoint(GetClearedMaxStageLevel(PlayedMode)) * PlayedMode switch
    {
        eStageMode.IceKingdom => 2,
        eStageMode.Hellfire => 3,
        _ => 1,
    };

    public int GetAmountRebirthPoint(int stage) => (int)Util.ToLong(MathF.Pow(stage, 1.3f)) + 1;

    public int GetAmountJewelForDoubleRebirthPoint()
    {
        int stage = GetClearedMaxStageLevel(PlayedMode);
        return stage < 100 ? 5 : (int)Util.ToLong(MathF.Pow(stage / 20f, 1.1f)) + 5;
    }

    /// <summary>The power that all heroes' levels and reinforcements share.</summary>
    public int GetLevelUpPower() => userSaveData.levelUpPower;
    public void IncreaseLevelUpPower() => userSaveData.levelUpPower++;

    public long GetJewelAmountForAutoLevelUp(int hours) => hours * 20L;
    public long GetGoldAmountForAutoExtract(int hours) => hours * 15_000L;

    public void IncreaseAutoLevelUpHour(int hours) =>
        userSaveData.autoLevelUpTotalHour = Math.Clamp(userSaveData.autoLevelUpTotalHour + hours, 1, MaxHours);

    public void IncreaseAutoExtractHour(int hours) =>
        userSaveData.autoExtractTotalHour = Math.Clamp(userSaveData.autoExtractTotalHour + hours, 1, MaxHours);
}
