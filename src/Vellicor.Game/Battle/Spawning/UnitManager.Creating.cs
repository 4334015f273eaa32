using System.Numerics;

namespace Vellicor.Game;

/// <summary>Puts units on the field, one by one or a whole side.</summary>
public sealed partial class UnitManager
{
    /// <summary>Placed by its slot, not with a group.</summary>
    const int NoGroup = -1;

    /// <param name="characterInfo">The hero's record; none for monsters.</param>
    /// <param name="group">In battles of several teams, which one it belongs to.</param>
    public Unit CreateUnit(eUnitTeam team, eUnitID unitID, eUnitPosition unitPosition, UserCharacterInfo? characterInfo, eUnitLevelType unitLevel, int group)
    {
        var place = new SceneObject(unitID.ToString(), Object);
        Unit unit = Util.GetUnitClass(unitID) switch
        {
            eUnitClass.Melee => place.AddComponent<Unit.Melee>(),
            eUnitClass.Mage => place.AddComponent<Unit.Mage>(),
            _ => place.AddComponent<Unit.Range>(),
        };
        unit.poi = PoolingManager.Instance.GetPoolingObject(eGamePrefabType.Unit, place.Name);
        unit.poi.SetParent(place);
        (unit.unitTeam, unit.unitID, unit.unitPosition, unit.unitLevelType, unit.characterInfo) = (team, unitID, unitPosition, unitLevel, characterInfo);
        GetUnits(team).Add(unit);
        unit.initPos = GetHomePosition(unit, group);
        unit.Init();
        if (game.GetCurrentGameType() == eGameType.MaterialDungeon && unit.IsEnemy())
            unit.SetOrgScale(1.8f);
        unitList.Add(unit);
        return unit;
    }

    /// <summary>The side that the running way of playing wants.</summary>
    public void CreateUnit(eUnitTeam team, bool destroy)
    {
        if (destroy)
            DestroyTeam(team);
        if (team == eUnitTeam.Ally)
            CreateHero(eUnitTeam.Ally);
        else if (game.GetCurrentGameType() == eGameType.Raid)
            CreateUnit(eUnitTeam.Enemy, eUnitID.Kensai, eUnitPosition.E, null, eUnitLevelType.RaidBoss, NoGroup).SetOrgScale(1f);
        else if (GameManager.IsInPrologue())
            CreatePrologueEnemies();
        else
            CreateWave();
    }

    public void CreateAllUnit()
    {
        DestroyAll();
        CreateUnit(eUnitTeam.Ally, destroy: false);
        CreateUnit(eUnitTeam.Enemy, destroy: false);
    }

    /// <summary>The heroes in a player's formation: the player's own, or those of the opponent.</summary>
    public void CreateHero(eUnitTeam unitTeam)
    {
        UserData owner = GetOwner(unitTeam);
        int formation = game.Kind.Has(eBattleTrait.Island) ? Formation.Island : Formation.InUse;
        foreach (UserCharacterInfo hero in owner.userCharacterData.GetAllocatedCharacterList(formation))
        {
            Unit unit = CreateHeroUnit(unitTeam, hero, hero.GetUnitPosition(formation), NoGroup);
            if (game.GetCurrentGameType() == eGameType.Raid && unit.IsAlly() && allyList.Count == 1)
                SetRaidLeader(unit);
        }
    }

    /// <summary>Dummies on the places that the player chose.</summary>
    public void CreateTrainingEnemy()
    {
        bool[] taken = game.GetTrainingPositionInfo().position;
        for (int i = 0; i < taken.Length; i++)
            if (taken[i])
                CreateUnit(eUnitTeam.Enemy, eUnitID.Dummy, (eUnitPosition)(i + 1), null, eUnitLevelType.Normal, NoGroup);
    }

    Unit CreateHeroUnit(eUnitTeam team, UserCharacterInfo hero, eUnitPosition position, int group) =>
        CreateUnit(team, hero.unitID, position, hero, eUnitLevelType.Hero, group);

    static UserData GetOwner(eUnitTeam team) => team == eUnitTeam.Ally
        ? DataManager.Instance.userData
        : DataManager.Instance.otherUserData ?? throw new InvalidOperationException("No opponent has been chosen.");
}
