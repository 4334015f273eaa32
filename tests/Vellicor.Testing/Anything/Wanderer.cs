using System.Globalization;
using Vellicor.Game;
using static Vellicor.Testing.eDeed;

namespace Vellicor.Testing;

/// <summary>
/// Somebody without any plan, but curious: touches what he has touched least, and what has led him to such things before. Now and then he
/// goes to the place that he knows least.
/// </summary>
/// <param name="places">The names of those to which he knows a way.</param>
public sealed class Wanderer(ulong seed, IEnumerable<string> places)
{
    /// <summary>It tells of another player, and shows him.</summary>
    const string Ticker = "Hints/Toast/events";

    static readonly string[] words = ["Kiki", "7", "0", "-3", "미나", "[b]", " ", "100000000000", "Donaudampfschiff"];
    static readonly float[] shortWaits = [0.1f, 0.3f, 0.5f, 0.5f, 1f, 1f, 3f, 10f], longWaits = [10f, 20f, 40f];
    static readonly float[] dozes = [20f, 600f, 4000f, 30_000f], pauses = [0f, 0.2f, 8f, 30f, 200f];

    readonly RandomSource chance = new(seed);
    readonly Dictionary<string, int> visits = places.ToDictionary(place => place, _ => 0);
    /// <summary>How often each thing was touched, and how well known the least known of those is that came up then.</summary>
    readonly Dictionary<string, (int Touched, int LedTo)> known = [];
    HashSet<string> seen = [];
    string last = "";

    public Deed Next(World world)
    {
        if (Hand.IsAtHome && OneOf(8))
            return new(Go, LeastVisited());
        if (GameManager.Instance.CanGiveUp && OneOf(12))
            return OneOf(3) ? new(Server, $"{AnyLine}") : new(Watch, X: 90f);    // until it is decided
        if (MessageBoxManager.Instance.IsActiveMessageBox() && OneOf(Calm))
            return new(OneOf(2) ? Ask : Sweep);
        if (Toast.Instance.IsShowEvent() && OneOf(20))
            return new(Touch, Ticker);
        if (OneOf(4))
            return new(Watch, X: Of(OneOf(20) ? longWaits : shortWaits));
        if (world.FocusedField is not null && OneOf(3))
            return new(Write, Of(words));
        return OneOf(8) ? DoSomething(world) : TouchSomething(world);
    }

    /// <summary>One in so many deeds disturbs the game: most often when it waits for an answer, of the server or of the player.</summary>
    static int Calm => LoadingManager.Instance.Object.ActiveSelf ? 3 : MessageBoxManager.Instance.IsShowMessageBox(eMessageBoxType.SimpleConfirm) ? 8 : 40;

    /// <summary>Much can happen while an answer is on its way.</summary>
    eLine AnyLine => OneOf(2) ? eLine.Well : OneOf(2) ? eLine.Slow : Of(Enum.GetValues<eLine>());

    Deed DoSomething(World world) => chance.Range(0, 100) switch
    {
        < 30 => new(Escape),
        < 40 => new(Touch, X: chance.Range(-0.5f, 0.5f), Y: chance.Range(-0.5f, 0.5f)),
        < 52 => new(Turn, Anything(world), X: chance.Range(-5, 6)),
        < 65 => new(Drag, Anything(world), X: chance.Range(-300, 301), Y: chance.Range(-300, 301)),
        < 70 => new(Steer, X: chance.Range(-1, 2), Y: chance.Range(-1, 2)),
        < 82 => new(Server, $"{AnyLine}"),
        < 88 => new(Hide),
        < 91 => new(Leave, X: Of(shortWaits)),
        < 94 => new(Doze, X: Of(dozes)),
        < 97 => new(Close),
        _ => new(Kill, X: Of(pauses)),
    };

    Deed TouchSomething(World world)
    {
        const int whim = 8;
        TouchTarget[] targets = [.. Scenery.Targets(world)];
        string[] names = [.. targets.Select(target => NameOf(target.Object))];
        if (last.Length > 0)
            known[last] = known[last] with { LedTo = names.Where(name => !seen.Contains(name)).Select(Familiarity).DefaultIfEmpty(int.MaxValue - 1).Min() };
        if (targets.Length == 0)
            return new(Watch, X: 0.5f);
        int least = names.Min(Familiarity);
        int next = Of([.. Enumerable.Range(0, targets.Length).Where(i => Familiarity(names[i]) == least || OneOf(whim))]);
        (last, seen) = (names[next], [.. names]);
        known[last] = (known.GetValueOrDefault(last).Touched + 1, 0);
        return new(Touch, Scenery.PathOf(targets[next].Object));
    }

    /// <summary>What leads to unknown things is nearly as good as they are.</summary>
    int Familiarity(string name) => known.TryGetValue(name, out var thing) ? Math.Min(thing.Touched, thing.LedTo + 1) : 0;

    string Anything(World world) =>
        Scenery.Targets(world).Select(target => target.Object).ToArray() is { Length: > 0 } things ? Scenery.PathOf(Of(things)) : "";

    string LeastVisited()
    {
        string place = Of([.. visits.Keys.Where(name => visits[name] == visits.Values.Min())]);
        visits[place]++;
        return place;
    }

    /// <summary>The same thing is another one in another kind of fight. The rows of a list are all alike, but for the first ones.</summary>
    static string NameOf(SceneObject thing)
    {
        const int unlike = 3;
        string path = Scenery.PathOf(thing);
        if (thing.GetComponentInParents<ListPanel>() is not null)
            path = string.Join('/', path.Split('/').Select(NameOfStep));
        return $"{GameManager.Instance.GetCurrentGameType()} {path}";

        static string NameOfStep(string step) =>
            step.Split('#') is [var name, var twin] && int.Parse(twin, CultureInfo.InvariantCulture) > unlike ? name : step;
    }

    bool OneOf(int times) => chance.Range(0, times) == 0;

    T Of<T>(T[] things) => things[chance.Range(0, things.Length)];
}
