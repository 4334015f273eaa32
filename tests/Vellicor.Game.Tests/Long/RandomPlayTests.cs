using System.Collections.Concurrent;
using System.Diagnostics;
using System.Globalization;

namespace Vellicor.Game.Tests;

/// <summary>
/// Runs random actions in the game and checks that nothing breaks. A failed test prints the few actions that lead to the fault;
/// <see cref="RandomPlaySearch.Repeat"/> runs them again.
/// </summary>
public class RandomPlayTests(ITestOutputHelper output)
{
    /// <summary>The environment variable with the number of minutes for which the long test runs.</summary>
    const string MinutesVariable = "VELLICOR_RANDOM_PLAY_MINUTES";

    /// <summary>The environment variable with the first seed of the long test. Another number leads to other actions.</summary>
    const string FirstSeedVariable = "VELLICOR_RANDOM_PLAY_SEED";

    const int DefaultMinutes = 5;

    /// <summary>The number of rounds in most games.</summary>
    const int ShortGame = 5;

    /// <summary>The number of rounds in some games. There are faults that only appear after many actions.</summary>
    const int LongGame = 40;

    /// <summary>One of so many games is a long one.</summary>
    const int LongGameInterval = 8;

    [Fact]
    public void Some_hundred_actions_break_nothing()
    {
        using SavedPlayer player = SavedPlayers.CreateAfterYear();
        var search = new RandomPlaySearch(player, Entrances.All, new PlayStatistics());
        Finding? finding = search.PlayRandomly(seed: 1, new RandomPlayer(seed: 1, Entrances.All.Keys), rounds: 4);
        if (finding is not null)
            Assert.Fail($"{search.Shorten(finding)}");
    }

    [Fact, Trait("Length", "Long")]
    public void Minutes_of_random_actions_break_nothing()
    {
        TimeSpan duration = TimeSpan.FromMinutes(ReadVariable(MinutesVariable, DefaultMinutes));
        int firstSeed = ReadVariable(FirstSeedVariable, defaultValue: 0);
        Func<SavedPlayer>[] createPlayers =
            [SavedPlayers.CreateNew, SavedPlayers.CreateAfterHour, SavedPlayers.CreateAfterMonth, SavedPlayers.CreateAfterYear];
        SavedPlayer[] players = [.. createPlayers.AsParallel().AsOrdered().WithDegreeOfParallelism(createPlayers.Length).Select(create => create())];
        var statistics = new PlayStatistics();
        var findings = new ConcurrentDictionary<string, Finding>();

        // Each thread plays one game after the other.
        long start = Stopwatch.GetTimestamp();
        int threadCount = Environment.ProcessorCount;
        Thread[] threads = [.. Enumerable.Range(0, threadCount).Select(index => new Thread(() =>
        {
            var randomPlayer = new RandomPlayer((ulong)(firstSeed + index), Entrances.All.Keys);
            for (int seed = firstSeed + index; Stopwatch.GetElapsedTime(start) < duration; seed += threadCount)
            {
                var search = new RandomPlaySearch(players[seed % players.Length], Entrances.All, statistics);
                bool isLongGame = seed / threadCount % LongGameInterval == 0;
                Finding? finding = search.PlayRandomly((ulong)seed, randomPlayer, isLongGame ? LongGame : ShortGame);
                if (finding is not null && findings.TryAdd(finding.Name, finding))
                    findings[finding.Name] = search.Shorten(finding);
            }
        }))];
        foreach (Thread thread in threads)
            thread.Start();
        foreach (Thread thread in threads)
            thread.Join();

        foreach (SavedPlayer player in players)
            player.Dispose();
        output.WriteLine($"{statistics}");
        Assert.True(findings.IsEmpty, string.Join('\n', findings.Values));
    }

    static int ReadVariable(string name, int defaultValue)
    {
        string? value = Environment.GetEnvironmentVariable(name);
        return value is null ? defaultValue : int.Parse(value, CultureInfo.InvariantCulture);
    }
}
