using static Vellicor.Game.eUnitLevelType;
using static Vellicor.Protocol.eUnitPosition;

namespace Vellicor.Game;

/// <summary>Who waits in the dungeons and on the islands.</summary>
public sealed partial class UnitManager
{
    /// <summary>Heroes of the player who fight on a floor of the basement dungeon.</summary>
    internal const int BasementHeroes = 3;

    /// <summary>In the basement, whoever is tough enters first.</summary>
    static readonly eUnitJob[] priorityHeroJobList =
    [
        eUnitJob.WarriorTanker, eUnitJob.Knight, eUnitJob.WarriorDelaer, eUnitJob.Assassin, eUnitJob.Buffer,
        eUnitJob.Healer, eUnitJob.Mage, eUnitJob.DarkMage, eUnitJob.Range,
    ];

    static readonly eUnitPosition[] basementPlaces = [B, D, F, E, H], materialPlaces = [A, B, C, G, H, I], firstIslandPlaces = [A, B, C];

    static readonly Func<RandomSource, eUnitID>
        drawDungeonBoss = chance => DrawElement(chance, Monsters.DungeonBosses),
        drawMaterialMonster = chance => DrawElement(chance, Monsters.MaterialDungeonMonsters),
        drawDungeonMonster = chance =>
        {
            eUnitID[] monsters = chance.Range(0, 2) == 1 ? Monsters.RangedDungeonMonsters : Monsters.MeleeDungeonMonsters;
            eUnitID drawn;
            do
                drawn = DrawElement(chance, monsters);
            while (Monsters.IsDungeonBoss(drawn));
            return drawn;
        };

    /// <summary>The boss of the dungeon that is being fought, alone.</summary>
    public void CreateBoss() => CreateUnit(eUnitTeam.Enemy, game.GetDungeon().GetBoss(), E, null, DungeonBoss, NoGroup).SetEffectScale(2f);

    /// <summary>What the boss of a dungeon has at a level, see <see cref="GetBossStats"/>.</summary>
    public long[] GetDungeonBossStats(DungeonInfo dungeon, int level)
    {
        game.SetDungeonLevel(dungeon, level);
        return GetBossStats(dungeon.GetBoss(), DungeonBoss);
    }

    /// <summary>
    /// Attack, stamina and both defences that a boss has in its own battle: the ladder, on which the player looks at it, changes its monsters.
    /// It stands on the field for the length of this call only.
    /// </summary>
    public long[] GetBossStats(eUnitID unitID, eUnitLevelType unitLevel)
    {
        eGameType running = game.GetCurrentGameType();
        game.SetCurrentGameType(unitLevel == DungeonBoss ? eGameType.Dungeon : eGameType.WorldMapDungeon);
        Unit monster = CreateUnit(eUnitTeam.Enemy, unitID, A, null, unitLevel, NoGroup);
        long[] amounts = [.. Enumerable.Range((int)eStatType.Attack, (int)eStatType.Resist).Select(stat => monster.GetStatLongValue((eStatType)stat))];
        monster.Remove();
        game.SetCurrentGameType(running);
        return amounts;
    }

    public void CreateWorldMapDungeonBoss()
    {
        List<eUnitID> bosses = GetWorldMapDungeonInfo()!.unitList;
        for (int i = 0; i < bosses.Count; i++)
            CreateUnit(eUnitTeam.Enemy, bosses[i], (eUnitPosition)(i + 1), null, WorldMapDungeonBoss, i).SetOrgScale(bosses[i] == eUnitID.Siegeyeti ? 2f : 3f);
    }

    /// <summary>The world map's dungeon that is being fought; none elsewhere.</summary>
    public WorldMapDungeonInfo? GetWorldMapDungeonInfo() => game.GetWorldMapDungeonUnit()?.GetDungeonInfo();

    public void CreateAllUnitForInfinityDungeon()
    {
        DestroyAll();
        CreateUnit(eUnitTeam.Ally, destroy: false);
        CreateInfinityDungeonMonster();
    }

    /// <summary>Eight elite monsters round a boss.</summary>
    public void CreateInfinityDungeonMonster()
    {
        foreach (eUnitPosition place in allSlots)
        {
            bool isBoss = place == E;
            CreateUnit(eUnitTeam.Enemy, DrawNewMonster(isBoss ? drawDungeonBoss : drawDungeonMonster), place, null, isBoss ? InfinityDungeonBoss : Elite, NoGroup);
        }
    }

    public void CreateAllUnitForIsland()
    {
        DestroyAll();
        CreateUnit(eUnitTeam.Ally, destroy: false);
        if (game.GetCurrentIslandLevel() != 1)
        {
            CreateInfinityDungeonMonster();
            return;
        }
        foreach (eUnitPosition place in firstIslandPlaces)
            CreateUnit(eUnitTeam.Enemy, DrawNewMonster(drawDungeonMonster), place, null, Elite, NoGroup);
    }

    public void CreateMaterialDungeonMonster()
    {
        foreach (eUnitPosition place in materialPlaces)
            CreateUnit(eUnitTeam.Enemy, DrawNewMonster(drawMaterialMonster), place, null, MaterialEnemy, NoGroup);
    }

    /// <returns>False when the opponent has nobody to send: there is no battle then.</returns>
    public bool CreateAllBasementUnit()
    {
        if (GetHeroes(eUnitTeam.Enemy).Count == 0)
            return false;
        DestroyAll();
        CreateBasementDungeonHero(eUnitTeam.Ally);
        CreateBasementDungeonHero(eUnitTeam.Enemy);
        return true;
    }

    void CreateBasementDungeonHero(eUnitTeam team)
    {
        List<UserCharacterInfo> heroes = GetHeroes(team);
        DrawSome(heroes, team == eUnitTeam.Ally ? BasementHeroes : GetBasementDungeonEnemyCount());
        heroes.Sort((a, b) => Array.IndexOf(priorityHeroJobList, a.GetJob()).CompareTo(Array.IndexOf(priorityHeroJobList, b.GetJob())));
        for (int i = 0; i < heroes.Count; i++)
            CreateHeroUnit(team, heroes[i], basementPlaces[i], NoGroup);
    }

    int GetBasementDungeonEnemyCount() => game.GetCurrentStage() switch
    {
        < 20 => 3,
        < 30 => 4,
        _ => 5,
    };

    static List<UserCharacterInfo> GetHeroes(eUnitTeam team) => [.. GetOwner(team).userCharacterData.GetAllocatedCharacterList(Formation.InUse)];

    /// <summary>Leaves so many different ones, or all when there are fewer.</summary>
    void DrawSome(List<UserCharacterInfo> heroes, int count)
    {
        while (heroes.Count > count)
            heroes.RemoveAt(World.Random.Range(0, heroes.Count));
    }
}
