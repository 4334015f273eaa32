using System.Collections;

namespace Vellicor.Game;

/// <summary>
/// This part of the class runs the material dungeon, in which heroes of several guild members fight side by side against one wave of monsters after another.
/// Each cleared floor gives a box for the temporary storage.
/// </summary>
public sealed partial class GameManager
{
    /// <summary>Starts a run through the dungeon. Once it has begun, the player can't start another one until tomorrow.</summary>
    public void StartMaterialDungeon()
    {
        endOfRunDay = Util.GetStartOfDay(1);
        EnterBattle(eGameType.MaterialDungeon);
    }

    [BattleMode(eGameType.MaterialDungeon)]
    static BattleMode MaterialDungeonMode() => new(Instance.coStartMaterialDungeon, Instance.FinishMaterialFloor)
    {
        SlidesBack = true,
        GetUnrefundedCosts = () => Instance.SpentOnFailedRun,
        OnLeave = Instance.ResetFloorRun,
        OnReturned = () => WorldMap.Instance.ScrollToMark(eMapRegion.IceKingdom),
    };

    IEnumerator coStartMaterialDungeon() => coPrepareBattle(
        setScene: () =>
        {
            SetModeScene($"{Locale.Text("DUNGEON")} 1", dungeonPictures[0], eBGTheme.None);
            ShowPicture(dungeonPictures, 0);
            FloorRunDisplay.ShowCounter(Kit.Icons, "chest");
            if (DataManager.Instance.userData.userGuildData.GetAllyStatPenalty() > 0)
                ShowBuffInfo(eBuffInfo.GuildResearchRankPenalty);
        },
        createTeams: () => StartFloorWave(CreateMaterialDungeonTeams),
        begin: () =>
        {
            DataManager.Instance.userData.userSaveData.dailyMaterialDungeonDate = endOfRunDay;
            UsePotions();
            DataManager.Instance.SaveNow();
        });

    void CreateMaterialDungeonTeams()
    {
        UnitManager units = UnitManager.Instance;
        units.DestroyAll();
        List<UserData?> membersByPosition = DataManager.Instance.userData.userGuildData.army.GetAttackers();
        units.CreateOneHeroOfEachPlayer(membersByPosition, eUnitTeam.Ally);
        if (hasScreen)
        {
            DPSUI.Instance.UpdateGuildAllyList();
            UIManager.Instance.ShowWideBattlefield();
        }
        CreateMaterialDungeonWave();
    }

    void CreateMaterialDungeonWave()
    {
        UnitManager.Instance.CreateMaterialDungeonMonsters();
        UpdateAllyCountDebuffInfo();
    }

    /// <summary>Called when the fight on a floor is over. Stores the reward and leads to the next floor after a victory, and otherwise ends the run.</summary>
    void FinishMaterialFloor(eBattleResult result)
    {
        if (result != eBattleResult.Win)
        {
            FinishFloorRun();
            return;
        }

        floorRun.CompleteFloor();
        UserSaveData save = DataManager.Instance.userData.userSaveData;
        save.mostMaterialFloors = Math.Max(save.mostMaterialFloors, floorRun.ClearedFloors);
        floorRun.StoreReward(materialFactor: 1);
        CallAfter(TimeToNextStage / gameSpeed, StartNextMaterialFloor);
    }

    /// <summary>Replaces the monsters by those of the next floor. The heroes keep their health.</summary>
    void StartNextMaterialFloor()
    {
        GoToNextFloor(dungeonPictures, slideDuration: 1f / gameSpeed);
        StartFloorWave(() =>
        {
            UnitManager.Instance.DestroyTeam(eUnitTeam.Enemy);
            CreateMaterialDungeonWave();
        });
    }
}
