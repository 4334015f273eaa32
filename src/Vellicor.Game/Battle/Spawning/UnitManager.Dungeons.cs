using static Vellicor.Game.eUnitLevelType;
using static Vellicor.Protocol.eUnitPosition;

namespace Vellicor.Game;

/// <summary>Creates the units of dungeons and of resource islands.</summary>
public sealed partial class UnitManager
{
    /// <summary>Heroes of the player who fight on a floor of the basement dungeon.</summary>
    internal const int BasementHeroes = 3;

    /// <summary>The order in which heroes get the positions of the basement, the front one first.</summary>
    static readonly eUnitJob[] priorityHeroJobList =
    [
        eUnitJob.WarriorTanker, eUnitJob.Knight, eUnitJob.WarriorDelaer, eUnitJob.Assassin, eUnitJob.Buffer,
        eUnitJob.Healer, eUnitJob.Mage, eUnitJob.DarkMage, eUnitJob.Range,
    ];

    static readonly eUnitPosition[] basementPositions = [B, D, F, E, H];
    static readonly eUnitPosition[] materialDungeonPositions = [A, B, C, G, H, I];
    static readonly eUnitPosition[] firstIslandPositions = [A, B, C];

    /// <summary>Creates the boss of the present dungeon, which fights alone.</summary>
    public void CreateBoss() => CreateUnit(eUnitTeam.Enemy, game.GetDungeon().GetBoss(), E, null, DungeonBoss, NoGroup).SetEffectScale(2f);

    /// <summary>The amounts that <see cref="GetBossStats"/> returns, for the boss of a dungeon at a level.</summary>
    public long[] GetDungeonBossStats(DungeonInfo dungeon, int level)
    {
        game.SetDungeonLevel(dungeon, level);
        return GetBossStats(dungeon.GetBoss(), DungeonBoss);
    }

    /// <summary>
    /// Attack, stamina, defence and magic defence that a boss has in its own battle. The unit that is created for this is removed before the method returns.
    /// Meanwhile the game type is changed, because monsters have other stats on the stage ladder.
    /// </summary>
    public long[] GetBossStats(eUnitID unitID, eUnitLevelType unitLevel)
    {
        eGameType currentGameType = game.GetCurrentGameType();
        game.SetCurrentGameType(unitLevel == DungeonBoss ? eGameType.Dungeon : eGameType.WorldMapDungeon);
        Unit boss = CreateUnit(eUnitTeam.Enemy, unitID, A, null, unitLevel, NoGroup);
        var amounts = new long[(int)eStatType.Resist];
        for (int stat = 0; stat < amounts.Length; stat++)
            amounts[stat] = boss.GetStatLongValue((eStatType)stat);
        boss.Remove();
        game.SetCurrentGameType(currentGameType);
        return amounts;
    }

    public void CreateWorldMapDungeonBoss()
    {
        List<eUnitID> bosses = GetWorldMapDungeonInfo()!.unitList;
        for (int i = 0; i < bosses.Count; i++)
        {
            Unit boss = CreateUnit(eUnitTeam.Enemy, bosses[i], (eUnitPosition)(i + 1), null, WorldMapDungeonBoss, i);
            boss.SetOrgScale(bosses[i] == eUnitID.Siegeyeti ? 2f : 3f);
        }
    }

    /// <summary>The present dungeon of the world map, or null in other battles.</summary>
    public WorldMapDungeonInfo? GetWorldMapDungeonInfo() => game.GetWorldMapDungeonUnit()?.GetDungeonInfo();

    public void CreateAllUnitForInfinityDungeon()
    {
        DestroyAll();
        CreateUnit(eUnitTeam.Ally, destroy: false);
        CreateInfinityDungeonMonster();
    }

    /// <summary>Creates a boss in the middle position, and elite monsters in all others.</summary>
    public void CreateInfinityDungeonMonster()
    {
        foreach (eUnitPosition position in allPositions)
        {
            if (position == E)
                CreateMonster(DrawNewMonster(DrawDungeonBoss), position, InfinityDungeonBoss);
            else
                CreateMonster(DrawNewMonster(DrawDungeonMonster), position, Elite);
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
        foreach (eUnitPosition position in firstIslandPositions)
            CreateMonster(DrawNewMonster(DrawDungeonMonster), position, Elite);
    }

    public void CreateMaterialDungeonMonster()
    {
        foreach (eUnitPosition position in materialDungeonPositions)
            CreateMonster(DrawNewMonster(DrawMaterialMonster), position, MaterialEnemy);
    }

    /// <summary>Creates both sides of a floor of the basement. Returns false if the opponent has no heroes, so that there is no battle.</summary>
    public bool CreateAllBasementUnit()
    {
        if (GetHeroes(eUnitTeam.Enemy).Count == 0)
            return false;
        DestroyAll();
        CreateBasementDungeonHero(eUnitTeam.Ally);
        CreateBasementDungeonHero(eUnitTeam.Enemy);
        return true;
    }

    void CreateMonster(eUnitID monster, eUnitPosition position, eUnitLevelType rank) =>
        CreateUnit(eUnitTeam.Enemy, monster, position, null, rank, NoGroup);

    static eUnitID DrawDungeonBoss(RandomSource random) => DrawElement(random, Monsters.DungeonBosses);
    static eUnitID DrawMaterialMonster(RandomSource random) => DrawElement(random, Monsters.MaterialDungeonMonsters);

    /// <summary>Draws a monster in close combat or one with a ranged attack, each with half the probability, but no boss.</summary>
    static eUnitID DrawDungeonMonster(RandomSource random)
    {
        eUnitID[] monsters = random.Range(0, 2) == 1 ? Monsters.RangedDungeonMonsters : Monsters.MeleeDungeonMonsters;
        eUnitID monster;
        do
            monster = DrawElement(random, monsters);
        while (Monsters.IsDungeonBoss(monster));
        return monster;
    }

    void CreateBasementDungeonHero(eUnitTeam team)
    {
        List<UserCharacterInfo> heroes = GetHeroes(team);
        KeepRandomHeroes(heroes, team == eUnitTeam.Ally ? BasementHeroes : GetBasementDungeonEnemyCount());
        heroes.Sort((a, b) => GetJobPriority(a).CompareTo(GetJobPriority(b)));
        for (int i = 0; i < heroes.Count; i++)
            CreateHeroUnit(team, heroes[i], basementPositions[i], NoGroup);
    }

    /// <summary>The index of a hero's job in the priority list. The hero with the lowest one gets the front position.</summary>
    static int GetJobPriority(UserCharacterInfo hero) => Array.IndexOf(priorityHeroJobList, hero.GetJob());

    int GetBasementDungeonEnemyCount() => game.GetCurrentStage() switch
    {
        < 20 => 3,
        < 30 => 4,
        _ => 5,
    };

    static List<UserCharacterInfo> GetHeroes(eUnitTeam team) => [.. GetOwner(team).userCharacterData.GetAllocatedCharacterList(Formation.InUse)];

    /// <summary>Removes random heroes from a list until no more than a number of them are left.</summary>
    void KeepRandomHeroes(List<UserCharacterInfo> heroes, int maxCount)
    {
        while (heroes.Count > maxCount)
            heroes.RemoveAt(World.Random.Range(0, heroes.Count));
    }
}
