using System.Diagnostics;
using Vellicor.Testing;

namespace Vellicor.Game.Tests;

public class AnythingTests
{
    [Fact, Trait("Length", "Long")]
    public void Probe()
    {
        double minutes = double.Parse(Environment.GetEnvironmentVariable("MINUTES") ?? "1");
        int lanes = int.Parse(Environment.GetEnvironmentVariable("LANES") ?? "3");
        (string, Func<Career>)[] careers = [("hour", Careers.Hour), ("month", Careers.Month), ("year", Careers.Year)];
        var found = new Dictionary<string, Finding>();
        Thread[] threads = [.. Enumerable.Range(0, lanes).Select(lane => new Thread(() =>
        {
            try
            {
                long t = Stopwatch.GetTimestamp();
                var (name, make) = careers[lane % careers.Length];
                using Career career = make();
                File.AppendAllText($"/tmp/team/player/found-{lane}.txt", $"{name} made in {Stopwatch.GetElapsedTime(t)}\n");
                t = Stopwatch.GetTimestamp();
                var wanderer = new Wanderer((ulong)lane, Fights.Ways.Keys);
                var search = new Search(career, Fights.Ways);
                ulong seed = (ulong)lane * 1000;
                while (Stopwatch.GetElapsedTime(t).TotalMinutes < minutes)
                {
                    seed++;
                    if (search.Wander(seed, wanderer, 5) is { } finding)
                    {
                        bool isNew;
                        lock (found)
                            isNew = found.TryAdd(Trouble.Name(finding.Trouble), finding);
                        if (isNew)
                            File.AppendAllText($"/tmp/team/player/found-{lane}.txt", finding + "\n\n");
                    }
                }
                File.AppendAllText($"/tmp/team/player/found-{lane}.txt", $"{seed % 1000} rounds\n{wanderer.Report()}\n");
            }
            catch (Exception e)
            {
                File.AppendAllText($"/tmp/team/player/found-{lane}.txt", $"{e}\n\n");
            }
        }))];
        foreach (Thread thread in threads) thread.Start();
        foreach (Thread thread in threads) thread.Join();
    }
}
