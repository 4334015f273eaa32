using Vellicor.Game;

namespace Vellicor.Testing;

/// <summary>Where all those have been who write into it, each from a world of his own.</summary>
public sealed class Diary
{
    readonly Lock door = new();
    readonly SortedDictionary<eGameType, int> fights = [];
    readonly SortedSet<eMessageBoxType> windows = [];
    readonly int[] deeds = new int[Enum.GetValues<eDeed>().Length];
    double seconds;

    /// <param name="before">What was being fought before the deed.</param>
    public void Note(Deed deed, eGameType before)
    {
        eGameType now = GameManager.Instance.GetCurrentGameType();
        lock (door)
        {
            deeds[(int)deed.What]++;
            windows.Add(MessageBoxManager.Instance.GetCurrentMessageBoxType());
            if (now != before && now != eGameType.Stage)
                fights[now] = fights.GetValueOrDefault(now) + 1;
        }
    }

    public void AddTime(double played)
    {
        lock (door)
            seconds += played;
    }

    public override string ToString()
    {
        lock (door)
            return $"{seconds / 3600.0:0.0} hours played, {deeds.Sum()} deeds ({string.Join(", ", deeds.Select((count, deed) => $"{(eDeed)deed} {count}"))}), "
                + $"{windows.Count} windows, fights: {string.Join(", ", fights.Select(fight => $"{fight.Key} {fight.Value}"))}";
    }
}
