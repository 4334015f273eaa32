namespace Vellicor.Game;

/// <summary>How ways of playing strengthen and weaken units; the labels beside the battle show the same numbers.</summary>
public abstract partial class Unit
{
    /// <summary>Who hasn't climbed so far fights other players with the health that the heroes have.</summary>
    public static bool HasStaminaBuff => DataManager.Instance.userData.GetClearedRealMaxStageLevel(eStageMode.Forest) > 1000;

    /// <summary>Against other players, heroes have more health the further their owner has climbed.</summary>
    public static float GetStaminaBuffFactor() =>
        Math.Clamp(DataManager.Instance.userData.GetClearedRealMaxStageLevel(eStageMode.Forest) / 300f, 5f, 40f);

    /// <summary>In the material dungeon, what the heroes lose when few are left.</summary>
    public static int GetAliveCountPenaltyPercentage() => UnitManager.Instance.GetAliveUnitCount(eUnitTeam.Ally) switch
    {
        <= 2 => 60,
        <= 5 => 50,
        <= 10 => 40,
        <= 15 => 20,
        _ => 0,
    };

    /// <summary>In the material dungeon, what the other members' heroes lose because the player researches little.</summary>
    public float GetMyAllyPenaltyRate() =>
        characterInfo is { } hero && !hero.IsMyHero() ? DataManager.Instance.userData.userGuildData.GetMyAllyPenaltyRate() : 0f;

    /// <summary>In the basement, how the opponent's heroes differ from their own strength on this floor.</summary>
    public static int GetEnemyHeroStatBuffPercentage() => GameManager.Instance.GetCurrentStage() switch
    {
        <= 1 => -70,
        <= 14 and var stage => -70 + 5 * (stage - 1),
        15 => 2,
        16 => 4,
        17 => 8,
        18 => 10,
        _ => 20,
    };

    public float GetEnemyHeroStatBuffRate() => (GetEnemyHeroStatBuffPercentage() + 100) * 0.01f;
}
