using System.Collections;

namespace Vellicor.Game;

/// <summary>The guild's heroes against wave after wave. Each cleared floor gives a box for the temporary storage at once.</summary>
public sealed partial class GameManager
{
    /// <summary>Uses up the day.</summary>
    public void StartMaterialDungeon()
    {
        DataManager.Instance.userData.userSaveData.dailyMaterialDungeonDate = Util.NowOnTime(1);
        BeginMode(eGameType.MaterialDungeon);
    }

    [BattleMode(eGameType.MaterialDungeon)]
    static BattleMode MaterialDungeonMode() => new(Instance.coStartMaterialDungeon, Instance.FinishMaterialDungeon)
    {
        SlidesBack = true,
        GetSpentInVain = () => Instance.SpentOnFailedRun,
        Leave = Instance.ResetFloorRun,
        OnReturned = () => WorldMap.Instance.ScrollToMark(eWorldMapMode.IceKingdom),
    };

    IEnumerator coStartMaterialDungeon() => coEnterMode(
        setScene: () =>
        {
            SetModeScene($"{Locale.Text("DUNGEON")} 1", dungeonPictures[0], eBGTheme.None);
            Show(dungeonPictures, 0);
            FloorRunDisplay.Show(Kit.Icons, "chest");
        },
        createTeams: () => StartFloorWave(() =>
        {
            UnitManager units = UnitManager.Instance;
            units.DestroyAll();
            units.CreateGuildBattleRepHero(DataManager.Instance.userData.userGuildData.army.GetAttackers(), eUnitTeam.Ally);
            if (hasScreen)
            {
                DPSUI.Instance.UpdateGuildAllyList();
                UIManager.Instance.SetEnvironmentToGuildBattle();
            }
            CreateMaterialWave();
        }),
        begin: () =>
        {
            if (DataManager.Instance.userData.userGuildData.GetMyAllyPenalty() > 0)
                ShowBuffInfo(eBuffInfo.GuildResearchRankPenalty);
            ShowPotions();
        });

    void CreateMaterialWave()
    {
        UnitManager.Instance.CreateMaterialDungeonMonster();
        UpdateAllyCountDebuffInfo();
    }

    void FinishMaterialDungeon(eBattleResult result)
    {
        if (result == eBattleResult.Win)
        {
            floorRun.CompleteFloor();
            UserSaveData save = DataManager.Instance.userData.userSaveData;
            save.mostMaterialFloors = Math.Max(save.mostMaterialFloors, floorRun.ClearedFloors);
            floorRun.StoreReward(factor: 1);
            CallAfter(TimeToNextStage / gameSpeed, SetNextMaterialDungeonStage);
            return;
        }
        FinishFloorRun();
    }

    /// <summary>Heroes that still stand go on as they are.</summary>
    void SetNextMaterialDungeonStage()
    {
        GoToNextFloor(dungeonPictures, 1f / gameSpeed);
        StartFloorWave(() =>
        {
            UnitManager.Instance.DestroyTeam(eUnitTeam.Enemy);
            CreateMaterialWave();
        });
    }
}
