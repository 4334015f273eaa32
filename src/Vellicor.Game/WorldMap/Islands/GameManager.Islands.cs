using System.Collections;

namespace Vellicor.Game;

/// <summary>The battles for a place on an island: against monsters for a free place, or against a player for that player's place.</summary>
public sealed partial class GameManager
{
    /// <summary>The current battle for an island, or else the previous one. Null before the first one.</summary>
    IslandBattle? islandBattle;

    /// <summary>The level of the island for which the player fights.</summary>
    public int islandLevel { get; set; }

    public int GetIslandMonsterLevel() => GetMonsterLevelOfIsland(islandLevel);

    /// <summary>Gets the level from which the strength of an island's monsters is calculated.</summary>
    static int GetMonsterLevelOfIsland(int islandLevel) => islandLevel switch
    {
        1 => 1,
        2 => 2,
        3 => 8,
        4 => 26,
        5 => 81,
        _ => (int)MathF.Ceiling(MathF.Pow(2f * islandLevel, 2.2f)),
    };

    public void StartIslandBattleVsMonsters(int level, bool usedPurchasedTicket)
    {
        string report = new RequestIslandInfo { level = level }.ToJson();
        islandBattle = new IslandBattle(level, usedPurchasedTicket, eServerAPIType.RequestIslandDomination, report);
        islandLevel = level;
        EnterBattle(eGameType.ResourcesIslandVSCom);
    }

    /// <summary>Starts a battle against a player who holds a place on an island.</summary>
    /// <param name="battleNo">The server's number of the battle.</param>
    public void StartIslandBattleVsPlayer(int islandLevel, int opponentNo, int battleNo, bool usedPurchasedTicket)
    {
        string report = new SendIslandBattleWin { logNo = battleNo, islandLevel = islandLevel, opponentNo = opponentNo }.ToJson();
        islandBattle = new IslandBattle(islandLevel, usedPurchasedTicket, eServerAPIType.SendIslandBattleWin, report);
        this.islandLevel = islandLevel;
        EnterBattle(eGameType.ResourcesIslandVsPlayer);
    }

    [BattleMode(eGameType.ResourcesIslandVSCom)]
    static BattleMode CreateIslandVsMonstersMode() => CreateIslandMode(Instance.coStartIslandBattleVsMonsters);

    [BattleMode(eGameType.ResourcesIslandVsPlayer)]
    static BattleMode CreateIslandVsPlayerMode() =>
        CreateIslandMode(Instance.coStartIslandBattleVsPlayer) with { OnLeave = () => OpponentInfoUI.Instance.Hide() };

    static BattleMode CreateIslandMode(Func<IEnumerator> start) => new(start, Instance.FinishIslandBattle)
    {
        GetUnrefundedCosts = () => [Phrase.Amount(eAssetType.IslandTicket, 1)],
        OnReturned = () => WorldMap.Instance.ShowRegion(eMapRegion.Island),
    };

    IEnumerator coStartIslandBattleVsMonsters() => coPrepareBattle(
        SetIslandScene,
        createTeams: UnitManager.Instance.CreateAllUnitsOfIsland,
        begin: () => islandBattle!.PayForBattle());

    IEnumerator coStartIslandBattleVsPlayer() => coPrepareBattle(
        setScene: () =>
        {
            SetIslandScene();
            OpponentInfoUI.Instance.Show();
            ShowBuffInfo(eBuffInfo.PvPStamina);
        },
        createTeams: () =>
        {
            UnitManager.Instance.CreateHeroes(eUnitTeam.Ally);
            UnitManager.Instance.CreateHeroes(eUnitTeam.Enemy);
        },
        begin: () => islandBattle!.PayForBattle());

    void SetIslandScene() => SetModeScene(Locale.Text("Resource Island {0}", islandLevel), GetRandomIslandBackground(), eBGTheme.Island);

    static string GetRandomIslandBackground() => $"islandbf{World.Current.VisualRandom.Range(1, 4)}";

    /// <summary>
    /// Ends the battle for an island. Monsters disappear together with the player's heroes. The heroes of another player stay visible behind the window with
    /// the result.
    /// </summary>
    void FinishIslandBattle(eBattleResult result)
    {
        bool isAgainstMonsters = currentGameType == eGameType.ResourcesIslandVSCom;
        if (isAgainstMonsters)
            StopBattleAndClearField();
        else
            StopBattle();

        if (result == eBattleResult.Win)
        {
            // The achievement is about the highest level of a conquered island, not about the number of victories.
            DataManager.Instance.IncreaseAchievementCount(eAchievementID.IslandOccupation, islandLevel);
            islandBattle!.ReportAndShowResult();
        }
        else
        {
            BattleResultBanner.Instance.ShowBattleResult(result, rewards: []);
        }
    }

    /// <summary>Runs an action as soon as no window is open. So a window that the action opens doesn't cover another one.</summary>
    internal void RunWhenNoWindowIsOpen(Action action) => StartRoutine(coRunWhenNoWindowIsOpen(action));

    static IEnumerator coRunWhenNoWindowIsOpen(Action action)
    {
        yield return Wait.Until(() => !WindowManager.Instance.IsAnyWindowOpen());
        action();
    }
}
