/*
 * Counts what is done in a run and what comes of it, for a summary in text. Note is called before
 * a deed and Look after some time was played; Look compares the fight and its end with those of
 * the last look, so that each change counts once. Add merges the diary of another run, and
 * ToString lists the totals and the windows that were never seen.
 */
using Vellicor.Game;

namespace Vellicor.Testing;

/// <summary>Where somebody has been and what he did there.</summary>
public sealed class Diary
{
    readonly SortedDictionary<eGameType, SortedDictionary<string, int>> fights = [];
    readonly SortedDictionary<eDeed, int> deeds = [];
    readonly SortedSet<eMessageBoxType> windows = [];
    double seconds;
    (eGameType Fight, string End) last;

    /// <summary>
    /// The end is known only by the picture in the dungeon's window: while that is shown, it must
    /// contain one of the two.
    /// </summary>
    static string End => DungeonInfoUI.Instance.IsShow()
        ? DungeonInfoUI.Instance.Object.GetComponentsInChildren<Sprite>().First(picture => picture.SpriteName is "victory" or "defeat").SpriteName
        : "";

    /// <summary>Before it is done.</summary>
    public void Note(Deed deed)
    {
        deeds[deed.What] = deeds.GetValueOrDefault(deed.What) + 1;
        // These deeds are also counted for the fight in which they happen. That is why they are
        // noted first: afterwards the fight may be gone.
        if (deed.What is eDeed.Server or eDeed.Hide or eDeed.Leave or eDeed.Doze or eDeed.Close or eDeed.Kill)
            Count(GameManager.Instance.GetCurrentGameType(), $"{deed.What}");
    }

    public void Look(float played)
    {
        seconds += played;
        // A set, so a window that stays open over many looks counts once.
        windows.Add(MessageBoxManager.Instance.GetCurrentMessageBoxType());
        (eGameType Fight, string End) now = (GameManager.Instance.GetCurrentGameType(), GameManager.allInited ? End : "");
        // A victory that stays on the screen for ten looks is counted at the first, since from
        // then on now equals last.
        if (now.Fight != last.Fight)
            Count(now.Fight, "begun");
        else if (now.End.Length > 0 && now != last)
            Count(now.Fight, now.End);
        last = now;
    }

    /// <summary>
    /// Only totals are merged; the last look still belongs to this diary's own run.
    /// </summary>
    public void Add(Diary other)
    {
        seconds += other.seconds;
        windows.UnionWith(other.windows);
        foreach (var (deed, count) in other.deeds)
            deeds[deed] = deeds.GetValueOrDefault(deed) + count;
        foreach (var (fight, events) in other.fights)
            foreach (var (what, count) in events)
                Count(fight, what, count);
    }

    public override string ToString()
    {
        // The windows that exist are found by the attribute on the methods of the game's assembly.
        // Several methods may name the same type, hence Distinct.
        IEnumerable<eMessageBoxType> all = MethodRegistry.GetFor([typeof(GameManager).Assembly]).GetMethods<WindowAttribute>().Select(window => window.Attribute.Type).Distinct();
        return $"""
            {seconds / 3600.0:0.0} hours played, {deeds.Values.Sum()} deeds: {List(deeds)}
            {string.Join('\n', fights.Select(fight => $"{fight.Key}: {List(fight.Value)}"))}
            {windows.Count} windows; never seen: {string.Join(", ", all.Except(windows).Order())}
            """;
    }

    void Count(eGameType fight, string what, int times = 1)
    {
        // The ordinary stage is no fight to be counted, so neither its beginning nor a deed in it
        // is listed here.
        if (fight == eGameType.Stage)
            return;
        if (!fights.TryGetValue(fight, out var events))
            fights[fight] = events = new(StringComparer.Ordinal);
        events[what] = events.GetValueOrDefault(what) + times;
    }

    static string List<T>(IReadOnlyDictionary<T, int> counts) => string.Join(", ", counts.Select(count => $"{count.Key} {count.Value}"));
}
