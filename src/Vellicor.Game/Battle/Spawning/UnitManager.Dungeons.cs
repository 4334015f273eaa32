using static Vellicor.Game.eUnitRank;
using static Vellicor.Protocol.eUnitPosition;

namespace Vellicor.Game;

/// <summary>This part of the class creates the units of dungeons and of resource islands.</summary>
public sealed partial class UnitManager
{
    /// <summary>The number of the player's heroes who fight on a floor of the basement.</summary>
    internal const int BasementHeroes = 3;

    /// <summary>The jobs of heroes in the order in which they line up in the basement. The hero whose job comes first in this list stands in front.</summary>
    static readonly eUnitJob[] priorityHeroJobList =
    [
        eUnitJob.WarriorTanker, eUnitJob.Knight, eUnitJob.WarriorDealer, eUnitJob.Assassin, eUnitJob.Buffer,
        eUnitJob.Healer, eUnitJob.Mage, eUnitJob.DarkMage, eUnitJob.Range,
    ];

    static readonly eUnitPosition[] basementPositions = [B, D, F, E, H];
    static readonly eUnitPosition[] materialDungeonPositions = [A, B, C, G, H, I];
    static readonly eUnitPosition[] firstIslandPositions = [A, B, C];

    /// <summary>Creates the boss of the present dungeon, which fights alone.</summary>
    public void CreateBoss() => CreateMonster(game.GetDungeon().GetBoss(), MiddlePosition, DungeonBoss).SetEffectScale(2f);

    /// <summary>The attack, stamina, defence and magic defence that the boss of a dungeon has at a level.</summary>
    public long[] GetDungeonBossStats(DungeonInfo dungeon, int level)
    {
        int levelOfBattle = game.GetDungeonLevel();
        game.SetDungeonLevel(level);
        long[] stats = MeasureBossStats(dungeon.GetBoss(), DungeonBoss);
        game.SetDungeonLevel(levelOfBattle);
        return stats;
    }

    /// <summary>The attack, stamina, defence and magic defence that a boss has in its own battle.</summary>
    public long[] MeasureBossStats(eUnitID unitID, eUnitRank rank) =>
        MeasureStats(unitID, rank, battle: rank == DungeonBoss ? eGameType.Dungeon : eGameType.WorldMapDungeon);

    /// <summary>
    /// The attack, stamina, defence and magic defence that a monster has in a battle. Monsters have other stats in other battles, so the method pretends that
    /// this battle is running. The running one stays as it is.
    /// </summary>
    long[] MeasureStats(eUnitID unitID, eUnitRank rank, eGameType battle)
    {
        eGameType currentGameType = game.GetCurrentGameType();
        game.SetCurrentGameType(battle);
        long[] stats = Unit.CalculateMonsterAmounts(unitID, rank);
        game.SetCurrentGameType(currentGameType);
        return stats;
    }

    public void CreateWorldMapDungeonBosses()
    {
        List<eUnitID> bosses = GetWorldMapDungeonInfo()!.unitList;
        for (int i = 0; i < bosses.Count; i++)
        {
            Unit boss = CreateMonster(bosses[i], allPositions[i], WorldMapDungeonBoss, group: i);
            boss.SetPermanentScale(bosses[i] == eUnitID.Siegeyeti ? 2f : 3f);
        }
    }

    public WorldMapDungeonInfo? GetWorldMapDungeonInfo() => game.GetWorldMapDungeon()?.Dungeon;

    public void CreateAllUnitsOfInfinityDungeon()
    {
        DestroyAll();
        CreateHeroes(eUnitTeam.Ally);
        CreateBossAndElites();
    }

    /// <summary>Creates a boss in the middle position, and elite monsters in all others.</summary>
    public void CreateBossAndElites()
    {
        foreach (eUnitPosition position in allPositions)
        {
            if (position == MiddlePosition)
                CreateMonster(GetMonsterNotOnField(GetRandomDungeonBoss), position, InfinityDungeonBoss);
            else
                CreateMonster(GetMonsterNotOnField(GetRandomDungeonMonster), position, Elite);
        }
    }

    public void CreateAllUnitsOfIsland()
    {
        DestroyAll();
        CreateHeroes(eUnitTeam.Ally);
        bool isFirstIsland = game.islandLevel == 1;
        if (!isFirstIsland)
        {
            CreateBossAndElites();
            return;
        }
        foreach (eUnitPosition position in firstIslandPositions)
            CreateMonster(GetMonsterNotOnField(GetRandomDungeonMonster), position, Elite);
    }

    public void CreateMaterialDungeonMonsters()
    {
        foreach (eUnitPosition position in materialDungeonPositions)
            CreateMonster(GetMonsterNotOnField(GetRandomMaterialMonster), position, MaterialEnemy);
    }

    /// <summary>Creates both sides of a floor of the basement. Returns false if the opponent has no heroes, so that there is no battle.</summary>
    public bool TryCreateAllUnitsOfBasement()
    {
        bool isOpponentPartyEmpty = GetParty(eUnitTeam.Enemy).Count == 0;
        if (isOpponentPartyEmpty)
            return false;
        DestroyAll();
        CreateBasementHeroes(eUnitTeam.Ally);
        CreateBasementHeroes(eUnitTeam.Enemy);
        return true;
    }

    static eUnitID GetRandomDungeonBoss(RandomSource random) => GetRandomElement(random, Monsters.DungeonBosses);
    static eUnitID GetRandomMaterialMonster(RandomSource random) => GetRandomElement(random, Monsters.MaterialDungeonMonsters);

    /// <summary>Returns a random monster that is no boss. Half of the monsters fight in close combat, and half of them from a distance.</summary>
    static eUnitID GetRandomDungeonMonster(RandomSource random)
    {
        bool isRanged = random.Range(0, 2) == 1;
        eUnitID[] monsters = isRanged ? Monsters.RangedDungeonMonsters : Monsters.MeleeDungeonMonsters;
        eUnitID monster;
        do
            monster = GetRandomElement(random, monsters);
        while (Monsters.IsDungeonBoss(monster));
        return monster;
    }

    void CreateBasementHeroes(eUnitTeam team)
    {
        List<Hero> heroes = GetParty(team);
        KeepRandomHeroes(heroes, team == eUnitTeam.Ally ? BasementHeroes : GetBasementDungeonEnemyCount());
        heroes.Sort((a, b) => GetJobPriority(a).CompareTo(GetJobPriority(b)));
        for (int i = 0; i < heroes.Count; i++)
            CreateHeroUnit(team, heroes[i], basementPositions[i], NoGroup);
    }

    /// <summary>The index of a hero's job in the priority list. The hero with the lowest index gets the front position.</summary>
    static int GetJobPriority(Hero hero) => Array.IndexOf(priorityHeroJobList, hero.GetJob());

    int GetBasementDungeonEnemyCount() => game.GetCurrentStage() switch
    {
        < 20 => 3,
        < 30 => 4,
        _ => 5,
    };

    static List<Hero> GetParty(eUnitTeam team) => [.. GetOwner(team).heroData.GetAllocatedHeroList(Formation.InUse)];

    /// <summary>Removes random heroes from a list until at most <paramref name="maxCount"/> are left.</summary>
    void KeepRandomHeroes(List<Hero> heroes, int maxCount)
    {
        while (heroes.Count > maxCount)
            heroes.RemoveAt(World.Random.Range(0, heroes.Count));
    }
}
