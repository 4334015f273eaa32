using System.Numerics;

namespace Vellicor.Game;

/// <summary>Owns the units on the battlefield: makes them, steps them, answers who stands where, and says when a battle is over.</summary>
[NotYet]
public sealed partial class UnitManager : SingletonMono_Destroyable<UnitManager>
{
    /// <summary>In the order in which they came.</summary>
    public readonly List<Unit> unitList = [], allyList = [], enemyList = [];

    public void Init() { }
    public void BattleUpdate() { }
    public bool IsAllReadyToBattle() => true;
    public void ResetAllUnitAttackSumTime() { }
    public void DestroyTeam(eUnitTeam team) { }
    public void DestroyAll() { }
    public void StopProcess(bool justStop) { }
    public void DoHealAliveHero() { }
    public void ReviveHero() { }
    public void PickUnit(Vector2 pos) { }

    public void CreateUnit(eUnitTeam team, bool destroy) { }
    public void CreateAllUnit() { }
    public void CreateHero(eUnitTeam unitTeam) { }
    public void CreateBoss() { }
    public void CreateWorldMapDungeonBoss() { }
    public void CreateWorldMapHero(List<UserData> friendList) { }
    public void CreateGuildBattleEliteHero(List<UserData> userList, eUnitTeam team) { }
    public void CreateGuildBattleRepHero(List<UserData?> userList, eUnitTeam team) { }
    public void CreateAllUnitForInfinityDungeon() { }
    public void CreateInfinityDungeonMonster() { }
    public void CreateAllUnitForIsland() { }
    public void CreateMaterialDungeonMonster() { }
    public void CreateAllBasementUnit() { }
    public void CreateTrainingEnemy() { }
    public void CreateRaidHero() { }

    public int GetAliveUnitCount(eUnitTeam team) => 0;
    public List<Unit> GetEnemies(Unit searcher) => [];
    public Unit? GetRandomEnemy(Unit searcher) => null;
    public List<Unit> GetRandomEnemy(Unit searcher, int count) => [];
    public Unit? GetNearestEnemy(Unit searcher, float searchRange) => null;
    public List<Unit> GetNearestEnemy(Unit searcher, int cnt) => [];
    public List<Unit> GetInRangeEnemyTeamUnit(Unit searcher, Unit? target, Vector2 pivotPos, float range) => [];
    public List<Unit> GetInRangeEnemyTeamUnit(Unit searcher, Vector2 pivotPos, float range) => [];
    public List<Unit> GetInRangeSameTeamUnit(eUnitTeam team, Vector2 pivotPos, float range) => [];
    public List<Unit> GetInRangeSameTeamUnit(Unit pivotUnit, float range) => [];
    public List<Unit> GetRangeInUnit(Vector2 pos, float range, eUnitTeam team) => [];
    public List<Unit> GetSortyMinHPSameTeamUnitList(eUnitTeam team, int searchCount) => [];
    public List<Unit> GetRandomAlly(eUnitTeam team, int searchCount) => [];
    public List<Unit> GetAllyList() => allyList;

    /// <summary>The hero's unit on the field, if it stands there.</summary>
    public Unit? GetHero(UserCharacterInfo hero) => null;

    /// <summary>The player's own hero in a battle of many players.</summary>
    public UserCharacterInfo? GetMineHero() => null;

    /// <summary>The boss of a stage of the ladder; 0 stands for the current one.</summary>
    public eUnitID GetStageBoss(int stage) => eUnitID.Ancientdragon;

    /// <summary>A monster's name in the player's language.</summary>
    public static string GetUnitName(eUnitID unitID) => unitID.ToString();
}
