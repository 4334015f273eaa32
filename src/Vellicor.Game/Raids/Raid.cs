using System.Numerics;

namespace Vellicor.Game;

/// <summary>The raid that the player has chosen, with its level, its heroes and the limits of its arena.</summary>
public sealed partial class Raid : SingletonComponent<Raid>
{
    /// <summary>How far units can go from the centre of the arena, in each direction.</summary>
    static readonly Vector2 maxUnitPosition = new(11f, 6f);

    /// <summary>How far the camera can go from the centre of the arena, in each direction.</summary>
    static readonly Vector2 maxCameraPosition = new(7f, 4f);

    public DungeonInfo? dungeon;
    public int level;
    public eRaidControlType raidControlType = eRaidControlType.All;
    List<Hero> heroList = [];

    public DungeonInfo GetDungeon() => dungeon ?? throw new InvalidOperationException("No raid has been chosen.");

    public void SetHeroList(List<Hero> heroes) => heroList = heroes;

    /// <param name="sort">Whether the heroes are sorted so that the party's leader comes first.</param>
    public List<Hero> GetHeroList(bool sort) => sort ? [.. SortHeroes(heroList)] : heroList;

    /// <summary>Sorts heroes by their job, with those who fight in front first. Those with the same job are sorted by formation and strength.</summary>
    public static IEnumerable<Hero> SortHeroes(IEnumerable<Hero> heroes) => heroes
        .OrderBy(hero => hero.GetJob())
        .ThenBy(hero => hero.GetSortRank(Formation.InUse))
        .ThenByDescending(hero => hero.GetTotalBattlePower(eUserInfoType.Normal))
        .ThenByDescending(hero => hero.grade)
        .ThenByDescending(hero => hero.reinforceLevel)
        .ThenByDescending(hero => hero.level);

    public void OpenNextLevel() => GetDungeon().OpenNextLevel(level, sendEvent: false);

    /// <summary>Returns the nearest position to which a unit can go.</summary>
    public Vector2 LimitToArena(Vector2 pos) => Vector2.Clamp(pos, -maxUnitPosition, maxUnitPosition);
}
