namespace Vellicor.Game;

/// <summary>The rules of a rebirth, and the prices of services that are bought by the hour.</summary>
public sealed partial class UserData
{
    /// <summary>The first stage after which a rebirth is possible.</summary>
    public const int CAN_REBIRTH_STAGE = 20;

    /// <summary>The highest number of hours for which the player can buy automatic level-ups, or the automatic dismantling of items.</summary>
    const int MaxHours = 4;

    static eStageMode CurrentLadder => GameManager.Instance.GetCurrentLadder();

    public bool CanRebirth() => GetHighestStageSinceRebirth(CurrentLadder) >= CAN_REBIRTH_STAGE;

    /// <summary>
    /// Whether a red dot recommends a rebirth to the player: the party is stuck, and the rebirth points pay for reinforcements that strengthen the heroes as
    /// much as all the levels that they lose. The levels come back soon, so the heroes are stronger in the end.
    /// </summary>
    public bool IsRebirthDue
    {
        get
        {
            if (!GameManager.Instance.IsStuck || !CanRebirth())
                return false;

            List<Hero> party = heroData.GetAllocatedHeroList(Formation.InUse);
            long neededPoints = SaturatingMath.Sum(party, hero => hero.GetReinforcePrice(hero.GetReinforcementsForLevels()));
            if (GetRebirthPoints(factor: 1) < neededPoints)
                return false;

            float averageGain = party.Average(hero => hero.GetStrengthGain(hero.GetReinforcementsForLevels(), addedPower: 0));
            return averageGain >= 1f / Advisor.ClearGainDivisor;
        }
    }

    /// <summary>The rebirth points that a rebirth would bring now, with all bonuses.</summary>
    /// <param name="factor">1, or 2 for the rebirth that costs jewels.</param>
    public long GetRebirthPoints(int factor)
    {
        int basePoints = factor * GetBaseRebirthPoints();
        float points = Util.ToLong(GetRebirthPointBonus() * basePoints);
        float guildBonus = points * userGuildData.guildInfo.GetRebirthPointGain();
        return Util.ToLong(points + guildBonus);
    }

    /// <summary>The rebirth points for the cleared stages of the ladder on which the party fights, before bonuses.</summary>
    public int GetBaseRebirthPoints() => GetBaseRebirthPoints(GetHighestStageSinceRebirth(CurrentLadder)) * GetFactorOfLadder(CurrentLadder);

    public int GetBaseRebirthPoints(int stage) => (int)Util.ToLong(MathF.Pow(stage, 1.3f)) + 1;

    /// <summary>
    /// The bonus on rebirth points for the ladder on which the party fights. It multiplies the result of <see cref="GetBaseRebirthPoints()"/>, which already
    /// contains another factor for the ladder.
    /// </summary>
    public static float GetRebirthPointBonus() => GetRebirthPointBonus(CurrentLadder);

    static float GetRebirthPointBonus(eStageMode ladder) => ladder switch
    {
        eStageMode.IceKingdom => 1.5f,
        eStageMode.Hellfire => 2f,
        _ => 1f,
    };

    static int GetFactorOfLadder(eStageMode ladder) => ladder switch
    {
        eStageMode.IceKingdom => 2,
        eStageMode.Hellfire => 3,
        _ => 1,
    };

    /// <summary>How many times as many rebirth points a stage of this ladder brings as the same stage of the Forest.</summary>
    public static float GetRebirthPointRatio(eStageMode ladder) => GetRebirthPointBonus(ladder) * GetFactorOfLadder(ladder);

    /// <summary>The price in jewels of a rebirth with doubled points.</summary>
    public int GetPriceOfDoubleRebirthPoints()
    {
        int stage = GetHighestStageSinceRebirth(CurrentLadder);
        return stage < 100 ? 5 : (int)Util.ToLong(MathF.Pow(stage / 20f, 1.1f)) + 5;
    }

    /// <summary>The power by which levels and reinforcements strengthen all heroes. It begins with 1, and each upgrade that the player buys adds 1.</summary>
    public int GetLevelUpPower() => userSaveData.levelUpPower;
    public void IncreaseLevelUpPower() => userSaveData.levelUpPower++;

    public long GetJewelAmountForAutoLevelUp(int hours) => hours * 20L;
    public long GetGoldAmountForAutoExtract(int hours) => hours * 15_000L;

    public void IncreaseAutoLevelUpHour(int hours) =>
        userSaveData.autoLevelUpTotalHour = Math.Clamp(userSaveData.autoLevelUpTotalHour + hours, 1, MaxHours);

    public void IncreaseAutoExtractHour(int hours) =>
        userSaveData.autoExtractTotalHour = Math.Clamp(userSaveData.autoExtractTotalHour + hours, 1, MaxHours);
}
