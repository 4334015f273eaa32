using System.Globalization;
using Vellicor.Game;
using static Vellicor.Testing.eActionType;

namespace Vellicor.Testing;

/// <summary>
/// Chooses random actions. It prefers controls that it has seldom clicked, and those that have led to such controls before.
/// From time to time it enters the battle or screen that it has visited least.
/// </summary>
/// <param name="entrances">The names of the battles and screens that can be entered.</param>
public sealed class RandomPlayer(ulong seed, IEnumerable<string> entrances)
{
    /// <summary>The path of the name in the line with news about other players. A click on it opens the profile of this player.</summary>
    const string NameInNewsPath = "Hints/events/view/text/name";

    static readonly string[] texts = ["Kiki", "7", "0", "-3", "미나", "[b]", " ", "100000000000", "Donaudampfschiff"];

    // Times in seconds. Those that appear twice are chosen more often.
    static readonly float[] shortWaits = [0.1f, 0.3f, 0.5f, 0.5f, 1f, 1f, 3f, 10f];
    static readonly float[] longWaits = [10f, 20f, 40f];
    static readonly float[] sleepTimes = [20f, 600f, 4000f, 30_000f];

    /// <summary>Seconds in which a battle is decided.</summary>
    const float BattleTime = 90f;

    /// <summary>Hours until the game is started again after it was killed.</summary>
    static readonly float[] hoursUntilRestart = [0f, 0.2f, 8f, 30f, 200f];

    readonly RandomSource random = new(seed);
    readonly Dictionary<string, int> visitCounts = entrances.ToDictionary(name => name, _ => 0);

    /// <summary>
    /// For each control that was clicked: how often, and the familiarity of the least familiar control that appeared after the last click.
    /// </summary>
    readonly Dictionary<string, (int ClickCount, int LeadsTo)> knownControls = [];

    /// <summary>The controls that could be clicked when the last control was chosen.</summary>
    HashSet<string> previousControls = [];

    string lastControl = "";

    public PlayerAction ChooseAction(World world)
    {
        if (ActionRunner.IsAtHome && OneIn(8))
            return new(Enter, FindLeastVisitedEntrance());
        if (GameManager.Instance.IsBattleModeRunning && OneIn(12))
            return OneIn(3) ? new(SetServer, $"{ChooseServerState()}") : new(LetTimePass, X: BattleTime);
        if (WindowManager.Instance.IsAnyWindowOpen() && OneIn(ActionsUntilInterruption))
            return new(OneIn(2) ? AskQuestion : CloseAllWindows);
        if (Toast.Instance.IsNewsLineShown() && OneIn(20))
            return new(Click, NameInNewsPath);
        if (OneIn(4))
            return new(LetTimePass, X: Choose(OneIn(20) ? longWaits : shortWaits));
        if (world.FocusedField is not null && OneIn(3))
            return new(TypeText, Choose(texts));
        return OneIn(8) ? ChooseUnusualAction(world) : ChooseClick(world);
    }

    /// <summary>After how many actions another part of the game interrupts the player on average. It does so most often while an answer is awaited.</summary>
    static int ActionsUntilInterruption
    {
        get
        {
            if (LoadingManager.Instance.Object.ActiveSelf)
                return 3;
            return WindowManager.Instance.IsTopWindow(eWindowType.SimpleConfirm) ? 8 : 40;
        }
    }

    /// <summary>Half of the time the server is normal, and a quarter of the time it is slow, because much can happen before its answer arrives.</summary>
    eServerState ChooseServerState()
    {
        if (OneIn(2))
            return eServerState.Normal;
        return OneIn(2) ? eServerState.Slow : Choose(Enum.GetValues<eServerState>());
    }

    PlayerAction ChooseUnusualAction(World world) => random.Range(0, 100) switch
    {
        < 30 => new(PressEscape),
        < 40 => new(Click, X: random.Range(-0.5f, 0.5f), Y: random.Range(-0.5f, 0.5f)),
        < 52 => new(UseWheel, ChooseControl(world), X: random.Range(-5, 6)),
        < 65 => new(Drag, ChooseControl(world), X: random.Range(-300, 301), Y: random.Range(-300, 301)),
        < 70 => new(HoldDirection, X: random.Range(-1, 2), Y: random.Range(-1, 2)),
        < 82 => new(SetServer, $"{ChooseServerState()}"),
        < 88 => new(Minimise),
        < 91 => new(LoseFocus, X: Choose(shortWaits)),
        < 94 => new(Sleep, X: Choose(sleepTimes)),
        < 97 => new(CloseGame),
        _ => new(KillGame, X: Choose(hoursUntilRestart)),
    };

    /// <summary>Clicks one of the least familiar controls, and sometimes any other one.</summary>
    PlayerAction ChooseClick(World world)
    {
        TouchTarget[] targets = [.. SceneSearch.FindTargets(world)];
        string[] names = [.. targets.Select(target => GetName(target.Object))];
        LearnFromLastClick(names);
        if (targets.Length == 0)
            return new(LetTimePass, X: 0.5f);

        const int clicksUntilOtherControl = 8;
        int minFamiliarity = names.Min(GetFamiliarity);
        int[] candidates = [.. Enumerable.Range(0, targets.Length)
            .Where(i => GetFamiliarity(names[i]) == minFamiliarity || OneIn(clicksUntilOtherControl))];
        int chosenIndex = Choose(candidates);

        lastControl = names[chosenIndex];
        previousControls = [.. names];
        int clickCount = knownControls.GetValueOrDefault(lastControl).ClickCount + 1;
        knownControls[lastControl] = (clickCount, 0);
        return new(Click, SceneSearch.GetPath(targets[chosenIndex].Object));
    }

    /// <summary>Notes how familiar the controls are that have appeared since the last click.</summary>
    void LearnFromLastClick(string[] currentControls)
    {
        if (lastControl.Length == 0)
            return;
        const int nothingNew = int.MaxValue - 1;
        IEnumerable<string> newControls = currentControls.Where(name => !previousControls.Contains(name));
        int leadsTo = newControls.Select(GetFamiliarity).DefaultIfEmpty(nothingNew).Min();
        knownControls[lastControl] = knownControls[lastControl] with { LeadsTo = leadsTo };
    }

    /// <summary>How well a control is known: 0 when it was never clicked. A control that leads to unknown ones is nearly as unfamiliar as they are.</summary>
    int GetFamiliarity(string name)
    {
        if (!knownControls.TryGetValue(name, out var control))
            return 0;
        return Math.Min(control.ClickCount, control.LeadsTo + 1);
    }

    string ChooseControl(World world)
    {
        SceneObject[] controls = [.. SceneSearch.FindTargets(world).Select(target => target.Object)];
        return controls.Length == 0 ? "" : SceneSearch.GetPath(Choose(controls));
    }

    string FindLeastVisitedEntrance()
    {
        int minVisits = visitCounts.Values.Min();
        string entrance = Choose([.. visitCounts.Keys.Where(name => visitCounts[name] == minVisits)]);
        visitCounts[entrance]++;
        return entrance;
    }

    /// <summary>
    /// Returns the name under which clicks on a control are counted. The same control counts separately in each kind of battle.
    /// In a list, all rows after the first ones count as the same row, because they are alike.
    /// </summary>
    static string GetName(SceneObject control)
    {
        string path = SceneSearch.GetPath(control);
        if (control.GetComponentInParents<ListPanel>() is not null)
            path = string.Join('/', path.Split('/').Select(RemoveHighNumber));
        return $"{GameManager.Instance.GetCurrentGameType()} {path}";
    }

    /// <summary>Removes the number from a step of a path, such as "row#7", if it is above 3.</summary>
    static string RemoveHighNumber(string step)
    {
        const int maxDistinctNumber = 3;
        string[] nameAndNumber = step.Split('#');
        if (nameAndNumber.Length < 2)
            return step;
        int number = int.Parse(nameAndNumber[1], CultureInfo.InvariantCulture);
        return number > maxDistinctNumber ? nameAndNumber[0] : step;
    }

    /// <summary>Returns true in one of so many cases, at random.</summary>
    bool OneIn(int cases) => random.Range(0, cases) == 0;

    T Choose<T>(T[] values) => values[random.Range(0, values.Length)];
}
