/*
 * Looks up units by name in three tables and builds their looks. Find makes heroes and monsters on
 * demand and keeps them for later calls, while villagers are built together when the class
 * initialises and have a lookup of their own, which Find does not search.
 */
using System.Collections.Concurrent;

namespace Vellicor.Art;

/// <summary>Every unit that has a picture, by the name of its id.</summary>
public static class Roster
{
    static readonly Dictionary<string, string> heroes = Rows.Read(HeroLooks.Table), monsters = Rows.Read(MonsterLooks.Table);
    static readonly Dictionary<string, Look> villagers = Rows.Read(VillagerLooks.Table)
        .ToDictionary(row => row.Key, row => new Look(row.Key, row.Value, isVaried: false), StringComparer.Ordinal);
    static readonly ConcurrentDictionary<string, Look> looks = new(StringComparer.Ordinal);

    public static IEnumerable<string> Names => heroes.Keys.Concat(monsters.Keys);

    public static IEnumerable<string> Villagers => villagers.Keys;

    internal static Look? FindVillager(string name) => villagers.GetValueOrDefault(name);

    internal static Look? Find(string name)
    {
        if (looks.TryGetValue(name, out Look? look))
            return look;
        if (heroes.TryGetValue(name, out string? row))
            look = new Look(name, row, isVaried: false);
        else if (monsters.TryGetValue(name, out row))
            look = new Look(name, row, isVaried: true);
        else
            return null;
        // When two threads build the same name at once, GetOrAdd gives both the look that was
        // stored first.
        return looks.GetOrAdd(name, look);
    }
}
