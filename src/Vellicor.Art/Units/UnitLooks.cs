using System.Collections.Concurrent;

namespace Vellicor.Art;

/// <summary>The looks of all heroes, monsters and villagers, by name.</summary>
public static class UnitLooks
{
    static readonly Dictionary<string, string> heroes = TextTable.Parse(HeroLooks.Table);
    static readonly Dictionary<string, string> monsters = TextTable.Parse(MonsterLooks.Table);
    static readonly Dictionary<string, UnitLook> villagers = TextTable.Parse(VillagerLooks.Table)
        .ToDictionary(row => row.Key, row => new UnitLook(row.Key, row.Value, isVaried: false), StringComparer.Ordinal);
    static readonly ConcurrentDictionary<string, UnitLook> cache = new(StringComparer.Ordinal);

    /// <summary>The names under which the looks of all heroes and monsters can be found, such as "Champion".</summary>
    public static IEnumerable<string> Names => heroes.Keys.Concat(monsters.Keys);

    public static IEnumerable<string> VillagerNames => villagers.Keys;

    internal static UnitLook? FindVillager(string name) => villagers.GetValueOrDefault(name);

    /// <summary>The look of a hero or a monster, or null if no unit has that name.</summary>
    internal static UnitLook? Find(string name)
    {
        if (cache.TryGetValue(name, out UnitLook? cachedLook))
            return cachedLook;
        if (heroes.TryGetValue(name, out string? heroText))
            return cache.GetOrAdd(name, new UnitLook(name, heroText, isVaried: false));
        if (monsters.TryGetValue(name, out string? monsterText))
            return cache.GetOrAdd(name, new UnitLook(name, monsterText, isVaried: true));
        return null;
    }
}
