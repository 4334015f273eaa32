/*
 * Turns the rows of the hero, monster and villager tables into UnitLook objects, found by name.
 * The tables are parsed when the class initialises, but Find reads the words of a hero or monster
 * only when it is not yet kept, and later callers share that object.
 */
using System.Collections.Concurrent;

namespace Vellicor.Art;

/// <summary>Every unit that has a picture, by the name of its id.</summary>
public static class UnitLooks
{
    /// <summary>
    /// A name repeated within one table makes Parse throw, and the class then cannot initialise.
    /// </summary>
    static readonly Dictionary<string, string> heroes = TextTable.Parse(HeroLooks.Table), monsters = TextTable.Parse(MonsterLooks.Table);
    static readonly Dictionary<string, UnitLook> villagers = TextTable.Parse(VillagerLooks.Table)
        .ToDictionary(row => row.Key, row => new UnitLook(row.Key, row.Value, isVaried: false), StringComparer.Ordinal);
    static readonly ConcurrentDictionary<string, UnitLook> looks = new(StringComparer.Ordinal);

    public static IEnumerable<string> Names => heroes.Keys.Concat(monsters.Keys);

    public static IEnumerable<string> VillagerNames => villagers.Keys;

    internal static UnitLook? FindVillager(string name) => villagers.GetValueOrDefault(name);

    internal static UnitLook? Find(string name)
    {
        if (looks.TryGetValue(name, out UnitLook? look))
            return look;
        // Heroes are asked first, so a name in both tables gives the hero, with its colours
        // unshifted.
        if (heroes.TryGetValue(name, out string? row))
            look = new UnitLook(name, row, isVaried: false);
        else if (monsters.TryGetValue(name, out row))
            look = new UnitLook(name, row, isVaried: true);
        else
            return null;
        return looks.GetOrAdd(name, look);
    }
}
