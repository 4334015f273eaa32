using System.Diagnostics;

namespace Vellicor.Testing;

/// <summary>What was found: a list of deeds that leads to it, as short as could be.</summary>
public sealed record Finding(ulong Seed, Exception Trouble, IReadOnlyList<Deed> Deeds)
{
    public override string ToString() => $"{Trouble}{Environment.NewLine}Seed {Seed}:{Environment.NewLine}{string.Join($",{Environment.NewLine}", Deeds)}";
}

/// <summary>Lets somebody wander through a career, and cuts what was found down to the deeds that it takes.</summary>
public sealed class Search(Career career, IReadOnlyDictionary<string, Action<Headless>> fights)
{
    /// <summary>Deeds between two rests.</summary>
    const int Stretch = 100;

    static readonly TimeSpan patience = TimeSpan.FromSeconds(60.0);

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
        });
        return trouble is null ? null : Shorten(new(seed, trouble, deeds));
    }

    /// <returns>What went wrong, or null.</returns>
    public Exception? Try(ulong seed, IEnumerable<Deed> deeds) => Play(seed, hand =>
    {
        foreach (Deed deed in deeds)
            hand.Do(deed);
    });

    Exception? Play(ulong seed, Action<Hand> play)
    {
        Hand? hand = null;
        try
        {
            hand = new Hand(career.GoOn(seed), fights);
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
            hand?.Dispose();
        }
    }

    /// <summary>Leaves out ever smaller parts, as long as the same thing goes wrong.</summary>
    Finding Shorten(Finding found)
    {
        long start = Stopwatch.GetTimestamp();
        List<Deed> deeds = [.. found.Deeds];
        string name = Trouble.Name(found.Trouble);
        for (int part = deeds.Count / 2; part > 0; part /= 2)
            for (int at = deeds.Count - part; at >= 0 && Stopwatch.GetElapsedTime(start) < patience; at -= part)
            {
                List<Deed> fewer = [.. deeds[..at], .. deeds[(at + part)..]];
                if (Try(found.Seed, fewer) is { } trouble && Trouble.Name(trouble) == name)
                    (deeds, found) = (fewer, found with { Trouble = trouble });
            }
        return found with { Deeds = deeds };
    }
}
