namespace Vellicor.Game;

/// <summary>
/// This part of the class calculates how some kinds of battle strengthen or weaken units: battles against players, the material dungeon, and the floors of the
/// basement.
/// </summary>
public abstract partial class Unit
{
    /// <summary>After this stage, a player's heroes get additional stamina in battles against other players.</summary>
    const int StageForStaminaBuff = 1000;

    /// <summary>Whether heroes get additional stamina in battles against other players. Players who have cleared few stages fight without.</summary>
    public static bool HasStaminaBuff => ClearedForestStage > StageForStaminaBuff;

    static int ClearedForestStage => DataManager.Instance.userData.GetHighestStageEver(eStageMode.Forest);

    /// <summary>
    /// Multiplies the stamina of all heroes in battles against other players, if <see cref="HasStaminaBuff"/> is true. The factor grows with the stages that
    /// the player has cleared.
    /// </summary>
    public static float GetStaminaBuffFactor()
    {
        const float minFactor = 5f;
        const float maxFactor = 40f;
        const float stagesPerFactor = 300f;
        return Math.Clamp(ClearedForestStage / stagesPerFactor, minFactor, maxFactor);
    }

    /// <summary>The percentage of attack and defence that heroes lose in the material dungeon. The fewer heroes are left, the more they lose.</summary>
    public static int GetAliveCountPenaltyPercentage() => UnitManager.Instance.CountUnitsOnField(eUnitTeam.Ally) switch
    {
        <= 2 => CommonDefinition.MATERIAL_DUNGEON_ALLY_COUNT_MAX_PENALTY,
        <= 5 => 50,
        <= 10 => 40,
        <= 15 => 20,
        _ => 0,
    };

    /// <summary>
    /// The ratio by which the stats of this unit are reduced in the material dungeon, from 0 to 1. It is 0 for the player's own hero and for monsters. The
    /// heroes of the guild's other members are weakened if the player does little research.
    /// </summary>
    public float GetPenaltyForGuildmatesHero()
    {
        bool isHeroOfMember = hero is not null && !hero.IsOwnHeroAmongAllies();
        return isHeroOfMember ? DataManager.Instance.userData.userGuildData.GetAllyStatPenaltyRatio() : 0f;
    }

    /// <summary>The percentage that is added to the stats of the opponent's heroes in the basement. It is negative on the first floors.</summary>
    public static int GetEnemyHeroStatBuffPercentage()
    {
        int floor = GameManager.Instance.GetCurrentStage();
        return floor switch
        {
            <= 1 => -70,
            <= 14 => -70 + 5 * (floor - 1),
            15 => 2,
            16 => 4,
            17 => 8,
            18 => 10,
            _ => 20,
        };
    }

    /// <summary>Multiplies the rates of the opponent's heroes in the basement, such as haste and evasion.</summary>
    public float GetBasementEnemyStatFactor() => (GetEnemyHeroStatBuffPercentage() + 100) * 0.01f;
}
