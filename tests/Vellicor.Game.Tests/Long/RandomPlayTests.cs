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

    /// <summary>Whatever the player touches, the game must go on, write no error, and lose nothing.</summary>
    [Fact]
    public void A_player_of_a_year_can_do_some_hundred_random_things()
    {
        using SavedPlayer player = SavedPlayers.CreateAfterYear();
        var search = new RandomPlaySearch(player, Entrances.All, new PlayStatistics());

        Finding? finding = search.PlayRandomly(seed: 1, new RandomPlayer(seed: 1, Entrances.All.Keys), rounds: 4);

        string fault = finding is null ? "" : $"{search.Shorten(finding)}";
        Assert.Equal("", fault);
    }

    /// <summary>The output tells what they have done.</summary>
    [Fact, Trait("Length", "Long")]
    public void New_and_old_players_can_do_random_things_for_minutes()
    {
        TimeSpan duration = TimeSpan.FromMinutes(ReadVariable(MinutesVariable, DefaultMinutes));
        int firstSeed = ReadVariable(FirstSeedVariable, defaultValue: 0);

        IEnumerable<Finding> faults = PlayGames(duration, firstSeed);

        Assert.Equal("", string.Join('\n', faults));
    }

    /// <summary>Plays games at the same time, each with random actions of one of four players: a new one, and players of an hour, a month and a year.</summary>
    /// <returns>The faults, each with the fewest actions that lead to it.</returns>
    IEnumerable<Finding> PlayGames(TimeSpan duration, int firstSeed)
    {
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
        return findings.Values;
    }

    static int ReadVariable(string name, int defaultValue)
    {
        string? value = Environment.GetEnvironmentVariable(name);
        return value is null ? defaultValue : int.Parse(value, CultureInfo.InvariantCulture);
    }
}
