using Vellicor.Game;
using static Vellicor.Testing.eDeed;

namespace Vellicor.Testing;

/// <summary>
/// Somebody without any plan, but curious: touches what was touched least, and what has led to such things before.
/// </summary>
public sealed class Wanderer(ulong seed, IEnumerable<string> fights)
{
    /// <summary>Of a hundred deeds, so many are touches.</summary>
    const int Touches = 62;

    static readonly string[] words = ["Kiki", "7", "미나", "[b]", " ", "100000000000", "ExampleName"];
    static readonly float[] waits = [0.1f, 0.3f, 0.3f, 0.5f, 0.5f, 1f, 1f, 3f, 10f];

    readonly Chance chance = new(seed);
    /// <summary>How often each thing was touched, and how well known the least known thing is to which it has led.</summary>
    readonly Dictionary<string, (int Touched, int Leads)> known = [];
    readonly Dictionary<string, int> tried = [];
    string last = "";
    HashSet<string> seen = [];

    public Dictionary<eGameType, int> Fights = [];
    eGameType lastFight;
    public HashSet<eMessageBoxType> Windows = [];
    public int Deeds;

    public Deed Next(World world)
    {
        Deeds++;
        eGameType fight = GameManager.Instance.GetCurrentGameType();
        if (fight != lastFight)
            Fights[fight] = Fights.GetValueOrDefault(fight) + 1;
        lastFight = fight;
        Windows.Add(MessageBoxManager.Instance.GetCurrentMessageBoxType());
        if (Hand.IsAtHome && chance.Range(0, 15) == 0)
            return new(Fight, fights.OrderBy(name => tried.GetValueOrDefault(name) + chance.Value).First() is var wanted && (tried[wanted] = tried.GetValueOrDefault(wanted) + 1) > 0 ? wanted : "");
        int draw = chance.Range(0, 100);
        if (draw < Touches)
            return TouchSomething(world);
        if (draw < 86)
            return new(Watch, X: fight != eGameType.Stage && chance.Range(0, 10) == 0 ? 30f : Of(waits));
        if (world.Typing is not null && chance.Range(0, 2) == 0)
            return new(Write, Of(words));
        return chance.Range(0, 100) switch
        {
            < 30 => new(Escape),
            < 50 => OnAnything(world, Turn, chance.Range(-5, 6), 0f),
            < 70 => OnAnything(world, Drag, chance.Range(-300, 300), chance.Range(-300, 300)),
            < 75 => new(Steer, X: chance.Range(-1, 2), Y: chance.Range(-1, 2)),
            < 85 => new(Server, X: chance.Range(0, 2) * chance.Range(0, 5)),
            < 92 => new(Hide),
            < 94 => new(Doze, X: Of([20f, 600f, 4000f, 30_000f])),
            < 96 => new(Close),
            < 98 => new(Kill, X: Of([0f, 0.2f, 8f, 30f, 200f])),
            _ => new(Watch, X: 40f),
        };
    }

    Deed TouchSomething(World world)
    {
        TouchTarget[] targets = [.. Scenery.Targets(world)];
        if (targets.Length == 0)
            return new(Watch, X: 0.5f);
        string[] names = [.. targets.Select(target => Name(target.Object))];
        int[] scores = [.. names.Select(Score)];
        int least = scores.Min();
        if (last.Length > 0)
            known[last] = (known[last].Touched, names.Where(name => !seen.Contains(name)).Select(Score).DefaultIfEmpty(int.MaxValue / 2).Min());
        seen = [.. names];
        int[] wanted = [.. Enumerable.Range(0, targets.Length).Where(i => scores[i] == least || chance.Range(0, 8) == 0)];
        int next = wanted[chance.Range(0, wanted.Length)];
        last = names[next];
        known[last] = (known.GetValueOrDefault(last).Touched + 1, 0);
        bool isField = targets[next].TouchBox.Height > 300f;
        float x = isField ? chance.Value : 0.5f, y = isField ? chance.Value : 0.5f;
        return new(Touch, Scenery.PathOf(targets[next].Object), x, y);
    }

    int Score(string name) => known.TryGetValue(name, out var thing) ? Math.Min(thing.Touched, thing.Leads + 1) : 0;

    Deed OnAnything(World world, eDeed what, float x, float y)
    {
        TouchTarget[] targets = [.. Scenery.Targets(world)];
        return targets.Length == 0 ? new(Watch, X: 0.5f) : new(what, Scenery.PathOf(Of(targets).Object), x, y);
    }

    /// <summary>The rows of a list are all alike, but for the first ones.</summary>
    static string Name(SceneObject thing)
    {
        const int unlike = 3;
        string path = $"{GameManager.Instance.GetCurrentGameType()}/{Scenery.PathOf(thing)}";
        return thing.GetAbove<ScrollPanel>() is null ? path : string.Join('/', path.Split('/').Select(step =>
            step.Split('#') is [var name, var twin] && int.Parse(twin, System.Globalization.CultureInfo.InvariantCulture) > unlike ? name : step));
    }

    public string Report() => $"{Deeds} deeds, {known.Values.Sum(thing => thing.Touched)} touches on {known.Count} things, {Windows.Count} windows, {string.Join(", ", Fights.Select(f => $"{f.Key} {f.Value}"))}";

    T Of<T>(T[] things) => things[chance.Range(0, things.Length)];
}
