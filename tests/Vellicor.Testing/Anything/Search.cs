using System.Diagnostics;
using Vellicor.Game;

namespace Vellicor.Testing;

/// <summary>What went wrong, and the deeds that lead to it.</summary>
public sealed record Finding(string Career, ulong Seed, Exception Trouble, IReadOnlyList<Deed> Deeds)
{
    /// <summary>The same fault has the same name, whatever it happened to.</summary>
    public string Name { get; } = NameOf(Trouble);

    public static string NameOf(Exception trouble) => trouble is Trouble
        ? string.Concat(trouble.Message.TakeWhile(letter => letter != ':').Where(letter => !char.IsDigit(letter)))
        : $"{trouble.GetType().Name} {trouble.StackTrace?.Split('\n').FirstOrDefault(line => line.Contains("Vellicor.Game.", StringComparison.Ordinal))?.Trim()}";

    public override string ToString() => $"{Trouble}\n{Career}, seed {Seed}:\n{string.Join(",\n", Deeds)}\n";
}

/// <summary>Lets somebody wander through a career, and cuts what was found down to the deeds that it takes.</summary>
public sealed class Search(Career career, IReadOnlyDictionary<string, Action<Headless>> places, Diary diary)
{
    /// <summary>Deeds from one rest to the next.</summary>
    const int Stretch = 100;

    static readonly TimeSpan patience = TimeSpan.FromMinutes(5.0);

    /// <returns>Null when all was well.</returns>
    public Finding? Wander(ulong seed, Wanderer wanderer, int stretches)
    {
        List<Deed> deeds = [];
        Exception? trouble = Play(seed, hand =>
        {
            for (int i = 1; i <= stretches * Stretch; i++)
            {
                deeds.Add(i % Stretch == 0 ? new(eDeed.Rest) : wanderer.Next(hand.World));
                hand.Do(deeds[^1]);
            }
        }, diary);
        return trouble is null ? null : new(career.Name, seed, trouble, deeds);
    }

    /// <returns>What went wrong, or null.</returns>
    public Exception? Try(ulong seed, IEnumerable<Deed> deeds) => Play(seed, hand =>
    {
        foreach (Deed deed in deeds)
            hand.Do(deed);
    });

    Exception? Play(ulong seed, Action<Hand> play, Diary? diary = null)
    {
        using var hand = new Hand(career.GoOn(seed), places);
        try
        {
            play(hand);
            return null;
        }
        // Whatever goes wrong in the game is what we are looking for.
        catch (Exception trouble)
        {
            return trouble;
        }
        finally
        {
            if (diary is not null)
                lock (diary)
                    diary.Add(hand.Diary);
        }
    }

    /// <summary>Leaves out ever smaller parts, as long as the same thing goes wrong.</summary>
    public Finding Shorten(Finding found)
    {
        long start = Stopwatch.GetTimestamp();
        for (int part = found.Deeds.Count / 2; part > 0; part /= 2)
            for (int at = found.Deeds.Count - part; at >= 0 && Stopwatch.GetElapsedTime(start) < patience; at -= part)
            {
                Deed[] fewer = [.. found.Deeds.Take(at), .. found.Deeds.Skip(at + part)];
                if (Try(found.Seed, fewer) is { } trouble && Finding.NameOf(trouble) == found.Name)
                    found = found with { Trouble = trouble, Deeds = fewer };
            }
        return found;
    }
}
