using System.Collections.Concurrent;
using System.Diagnostics;
using System.Globalization;
using Vellicor.Testing;

namespace Vellicor.Game.Tests;

/// <summary>
/// Somebody does anything to the game, and it goes on as it should. What breaks it is printed as the few deeds that it takes;
/// <see cref="Search.Try"/> plays them again.
/// </summary>
public class AnythingTests(ITestOutputHelper output)
{
    /// <summary>Environment variables: for how many minutes the long run wanders, and a number from which on it draws what nobody has tried yet.</summary>
    const string MinutesToWander = "VELLICOR_WANDER_MINUTES", FirstRound = "VELLICOR_WANDER_FROM";

    const int UsualMinutes = 5;

    /// <summary>Between one start from a career and the next. Some go on for longer: what was left behind adds up.</summary>
    const int Stretches = 5, ManyStretches = 40, LongOne = 8;

    [Fact]
    public void Some_hundred_deeds_break_nothing()
    {
        using Career career = Careers.Year();
        var search = new Search(career, Places.Ways, new Diary());
        if (search.Wander(seed: 1, new Wanderer(seed: 1, Places.Ways.Keys), stretches: 4) is { } finding)
            Assert.Fail($"{search.Shorten(finding)}");
    }

    [Fact, Trait("Length", "Long")]
    public void Whatever_somebody_does_the_game_goes_on_as_it_should()
    {
        TimeSpan time = TimeSpan.FromMinutes(Setting(MinutesToWander, UsualMinutes));
        int first = Setting(FirstRound, usual: 0);
        Career[] careers = [.. new[] { Careers.None, Careers.Hour, Careers.Month, Careers.Year }.AsParallel().AsOrdered().WithDegreeOfParallelism(4).Select(make => make())];
        var diary = new Diary();
        var found = new ConcurrentDictionary<string, Finding>();
        long start = Stopwatch.GetTimestamp();
        Thread[] players = [.. Enumerable.Range(0, Environment.ProcessorCount).Select(player => new Thread(() =>
        {
            var wanderer = new Wanderer((ulong)(first + player), Places.Ways.Keys);
            for (int round = first + player; Stopwatch.GetElapsedTime(start) < time; round += Environment.ProcessorCount)
            {
                var search = new Search(careers[round % careers.Length], Places.Ways, diary);
                bool isLong = round / Environment.ProcessorCount % LongOne == 0;
                if (search.Wander((ulong)round, wanderer, isLong ? ManyStretches : Stretches) is { } finding && found.TryAdd(finding.Name, finding))
                    found[finding.Name] = search.Shorten(finding);
            }
        }))];
        foreach (Thread player in players)
            player.Start();
        foreach (Thread player in players)
            player.Join();
        foreach (Career career in careers)
            career.Dispose();
        output.WriteLine($"{diary}");
        Assert.True(found.IsEmpty, string.Join('\n', found.Values));

        static int Setting(string name, int usual) =>
            Environment.GetEnvironmentVariable(name) is { } value ? int.Parse(value, CultureInfo.InvariantCulture) : usual;
    }
}
