namespace Vellicor.Game;

/// <summary>This part of the class creates single units, the player's heroes, and the enemies of the present battle.</summary>
public sealed partial class UnitManager
{
    /// <summary>
    /// The group index of units in battles without groups. In these battles, only the unit's position in the formation decides where it stands.
    /// </summary>
    const int NoGroup = -1;

    /// <summary>The scale of the monsters in the material dungeon, which are larger than others.</summary>
    const float MaterialMonsterScale = 1.8f;

    /// <summary>The scale of the boss in a raid. It replaces that of ordinary units.</summary>
    const float RaidBossScale = 1f;

    /// <param name="hero">The hero for whom the unit stands, or null for a monster.</param>
    /// <param name="group">
    /// The index of the unit's team or player in battles with several of them, or of the hero's slot in a raid. Otherwise <see cref="NoGroup"/>.
    /// </param>
    public Unit CreateUnit(eUnitTeam team, eUnitID unitID, eUnitPosition unitPosition, Hero? hero, eUnitRank rank, int group)
    {
        var unitObject = new SceneObject(unitID.ToString(), Object);
        Unit unit = Util.GetUnitClass(unitID) switch
        {
            eUnitClass.Melee => unitObject.AddComponent<Unit.Melee>(),
            eUnitClass.Mage => unitObject.AddComponent<Unit.Mage>(),
            _ => unitObject.AddComponent<Unit.Archer>(),
        };
        PoolingObjectInfo pooledFigure = PoolingManager.Instance.TakeFromPool(eGamePrefabType.Unit, unitObject.Name);
        pooledFigure.SetParent(unitObject);
        unit.pooledFigure = pooledFigure;
        unit.team = team;
        unit.unitID = unitID;
        unit.unitPosition = unitPosition;
        unit.rank = rank;
        unit.hero = hero;

        unitList.Add(unit);
        GetUnits(team).Add(unit);
        unit.homePos = GetHomePosition(unit, group);
        unit.Init();
        if (game.GetCurrentGameType() == eGameType.MaterialDungeon && unit.IsEnemy())
            unit.SetPermanentScale(MaterialMonsterScale);
        return unit;
    }

    /// <summary>Creates one side of the present battle.</summary>
    /// <param name="destroy">Whether the side's present units are removed first.</param>
    public void CreateUnit(eUnitTeam team, bool destroy)
    {
        if (destroy)
            DestroyTeam(team);
        CreateAllUnitsOf(team);
    }

    /// <summary>Creates one side of the present battle.</summary>
    public void CreateAllUnitsOf(eUnitTeam team)
    {
        if (team == eUnitTeam.Ally)
            CreateHeroes(eUnitTeam.Ally);
        else
            CreateEnemies();
    }

    void CreateEnemies()
    {
        if (game.GetCurrentGameType() == eGameType.Raid)
            CreateMonster(eUnitID.Kensai, MiddlePosition, eUnitRank.RaidBoss).SetPermanentScale(RaidBossScale);
        else if (GameManager.IsInPrologue())
            CreatePrologueEnemies();
        else
            CreateWave();
    }

    public void CreateAllUnits()
    {
        DestroyAll();
        CreateHeroes(eUnitTeam.Ally);
        CreateEnemies();
    }

    /// <summary>Creates the heroes of one side: those in the player's formation, or those in the opponent's.</summary>
    public void CreateHeroes(eUnitTeam unitTeam)
    {
        UserData owner = GetOwner(unitTeam);
        int formation = game.Kind.Has(eBattleTrait.Island) ? Formation.Island : Formation.InUse;
        foreach (Hero hero in owner.heroData.GetAllocatedHeroList(formation))
        {
            Unit unit = CreateHeroUnit(unitTeam, hero, hero.GetUnitPosition(formation), NoGroup);
            bool isFirstHeroOfRaid = game.GetCurrentGameType() == eGameType.Raid && unit.IsAlly() && allyList.Count == 1;
            if (isFirstHeroOfRaid)
                SetRaidLeader(unit);
        }
    }

    /// <summary>Creates a training dummy at each position that the player has chosen.</summary>
    public void CreateTrainingDummies()
    {
        bool[] hasDummy = game.GetTrainingPositionInfo().position;
        for (int i = 0; i < hasDummy.Length; i++)
            if (hasDummy[i])
                CreateMonster(eUnitID.Dummy, allPositions[i], eUnitRank.Normal);
    }

    /// <param name="group">The index of a boss in the dungeons of the world map, which decides where the boss stands. Otherwise <see cref="NoGroup"/>.</param>
    Unit CreateMonster(eUnitID monster, eUnitPosition position, eUnitRank rank, int group = NoGroup) =>
        CreateUnit(eUnitTeam.Enemy, monster, position, hero: null, rank, group);

    Unit CreateHeroUnit(eUnitTeam team, Hero hero, eUnitPosition position, int group) =>
        CreateUnit(team, hero.unitID, position, hero, eUnitRank.Hero, group);

    static UserData GetOwner(eUnitTeam team)
    {
        if (team == eUnitTeam.Ally)
            return DataManager.Instance.userData;
        return DataManager.Instance.otherUserData ?? throw new InvalidOperationException("No opponent has been chosen.");
    }
}
