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
        && GetRebirthPoints(factor: 1) >= SaturatingMath.Sum(party, hero => hero.GetAmountHonorForReinforce(hero.GetReinforcementsForLevels()))
        && party.Average(hero => hero.GetStrengthGain(hero.GetReinforcementsForLevels(), addedPower: 0)) >= 1f / Advisor.ClearGainDivisor;

    /// <summary>The rebirth points that a rebirth would bring now, with all bonuses.</summary>
    /// <param name="factor">1, or 2 for the rebirth that costs jewels.</param>
    public long GetRebirthPoints(int factor)
    {
        float points = Util.ToLong(GetRebirthPointBonus() * (factor * GetAmountRebirthPoint()));
        float guildBonus = points * userGuildData.guildInfo.GetRebirthPointGain();
        return Util.ToLong(points + guildBonus);
    }

    /// <summary>The rebirth points for the cleared stages of the played ladder, before bonuses.</summary>
    public int GetAmountRebirthPoint()
    {
        int factorOfLadder = PlayedMode switch
        {
            eStageMode.IceKingdom => 2,
            eStageMode.Hellfire => 3,
            _ => 1,
        };
        return GetAmountRebirthPoint(GetClearedMaxStageLevel(PlayedMode)) * factorOfLadder;
    }

    public int GetAmountRebirthPoint(int stage) => (int)Util.ToLong(MathF.Pow(stage, 1.3f)) + 1;

    /// <summary>A second factor of the played ladder, by which a rebirth's points are multiplied once more.</summary>
    public static float GetRebirthPointBonus() => PlayedMode switch
    {
        eStageMode.IceKingdom => 1.5f,
        eStageMode.Hellfire => 2f,
        _ => 1f,
    };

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
