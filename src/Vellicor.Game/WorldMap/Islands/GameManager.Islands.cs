using System.Collections;

namespace Vellicor.Game;

/// <summary>The battles for a place on an island: against its monsters while one is free, else against somebody who holds one.</summary>
public sealed partial class GameManager
{
    IslandVictory? islandVictory;

    /// <summary>The island that is being fought.</summary>
    public int islandLevel { get; set; }

    /// <summary>How strong the enemies on the island are.</summary>
    public int GetCurrentIslandLevel() => islandLevel switch
    {
        1 => 1,
        2 => 2,
        3 => 8,
        4 => 26,
        5 => 81,
        _ => (int)MathF.Ceiling(MathF.Pow(2f * islandLevel, 2.2f)),
    };

    public void StartResourcesIslandVsCom(int level, bool usedPurchasedTicket) =>
        BeginIsland(eGameType.ResourcesIslandVSCom,
            new(level, usedPurchasedTicket, eServerAPIType.RequestIslandDomination, new RequestIslandInfo { level = level }.ToJson()));

    /// <param name="islandBattleLogNo">The battle that the server has opened.</param>
    public void StartResourcesIslandVsPlayer(int islandLevel, int islandBattleOpponentUserNo, int islandBattleLogNo, bool usedPurchasedTicket) =>
        BeginIsland(eGameType.ResourcesIslandVsPlayer, new(islandLevel, usedPurchasedTicket, eServerAPIType.SendIslandBattleWin,
            new SendIslandBattleWin { logNo = islandBattleLogNo, islandLevel = islandLevel, opponentNo = islandBattleOpponentUserNo }.ToJson()));

    void BeginIsland(eGameType gameType, IslandVictory victory)
    {
        (islandLevel, islandVictory) = (victory.IslandLevel, victory);
        BeginMode(gameType);
    }

    [BattleMode(eGameType.ResourcesIslandVSCom)]
    static BattleMode IslandVsComMode() => IslandMode(Instance.coStartResourcesIslandVSCom);

    [BattleMode(eGameType.ResourcesIslandVsPlayer)]
    static BattleMode IslandVsPlayerMode() => IslandMode(Instance.coStartResourcesIslandVsPlayer) with { Leave = () => PvPInfoUI.Instance.Hide() };

    static BattleMode IslandMode(Func<IEnumerator> start) => new(start, Instance.FinishResourcesIsland)
    {
        GetSpentInVain = () => [Phrase.Amount(eAssetType.IslandTicket, 1)],
        OnReturned = () => WorldMap.Instance.SetWorldMapMode(eWorldMapMode.Island),
    };

    IEnumerator coStartResourcesIslandVSCom() => coEnterMode(SetIslandScene, UnitManager.Instance.CreateAllUnitForIsland, begin: () => { });

    IEnumerator coStartResourcesIslandVsPlayer() => coEnterMode(
        setScene: () =>
        {
            SetIslandScene();
            PvPInfoUI.Instance.Show();
            ShowBuffInfo(eBuffInfo.PvPStamina);
        },
        createTeams: () =>
        {
            UnitManager.Instance.CreateHero(eUnitTeam.Ally);
            UnitManager.Instance.CreateHero(eUnitTeam.Enemy);
        },
        begin: () => { });

    void SetIslandScene() => SetModeScene(Locale.Text("Resource Island {0}", islandLevel), GetRandomIslandBG(), eBGTheme.Island);

    static string GetRandomIslandBG() => $"islandbf{World.Current.VisualRandom.Range(1, 4)}";

    /// <summary>The monsters leave with the heroes. Another player's heroes are still seen behind the result.</summary>
    void FinishResourcesIsland(eBattleResult result)
    {
        if (currentGameType == eGameType.ResourcesIslandVSCom)
            EndMode();
        else
            StopMode();
        if (result == eBattleResult.Win)
        {
            DataManager.Instance.IncreaseArchivementCount(eArchivementID.IslandOccupation, islandLevel);
            islandVictory!.Report();
        }
        else
            DungeonInfoUI.Instance.Show(result, [], justShow: false);
    }

    /// <summary>For a question that replaces no other one.</summary>
    internal void RunWhenNoWindowIsOpen(Action ask)
    {
        StartRoutine(coWait());

        IEnumerator coWait()
        {
            yield return Wait.Until(() => !MessageBoxManager.Instance.IsActiveMessageBox());
            ask();
        }
    }
}
