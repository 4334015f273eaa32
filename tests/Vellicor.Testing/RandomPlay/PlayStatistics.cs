/*
 * Gathers figures about a random play session and turns them into a short report. CountAction and
 * Update read the live game, so they are called while it runs, whereas Add merges the figures of
 * another instance without looking at the game. Update finds the start and the result of a battle
 * by comparing the current state with the one kept from the previous call. Both kinds of events,
 * and the disturbances from CountAction, end in CountBattleEvent, which leaves out the stage
 * ladder.
 */
using Vellicor.Game;

namespace Vellicor.Testing;

/// <summary>Counts what happened while random actions were run: actions, battles and opened windows.</summary>
public sealed class PlayStatistics
{
    /// <summary>For each kind of battle, how often it began, how it ended, and which disturbances there were.</summary>
    readonly SortedDictionary<eGameType, SortedDictionary<string, int>> battleEvents = [];

    readonly SortedDictionary<eActionType, int> actionCounts = [];
    readonly SortedSet<eWindowType> openedWindows = [];
    double playedSeconds;
    (eGameType Battle, string Result) lastState;

    /// <summary>The result that is shown after a battle: "victory" or "defeat". Empty while none is shown.</summary>
    static string BattleResult
    {
        get
        {
            if (!BattleResultBanner.Instance.IsShown())
                return "";
            IEnumerable<Sprite> pictures = BattleResultBanner.Instance.Object.GetComponentsInChildren<Sprite>();
            // A shown banner must contain one of these two pictures, because First throws when
            // there is none.
            return pictures.First(picture => picture.SpriteName is "victory" or "defeat").SpriteName;
        }
    }

    /// <summary>Counts an action. It must be called before the action is run.</summary>
    public void CountAction(PlayerAction action)
    {
        actionCounts[action.Type] = actionCounts.GetValueOrDefault(action.Type) + 1;
        bool isDisturbance = action.Type is eActionType.SetServer or eActionType.Minimise or eActionType.LoseFocus
            or eActionType.Sleep or eActionType.CloseGame or eActionType.KillGame;
        // The disturbance is booked on the battle that is running now. Afterwards the action may
        // already have ended that battle.
        if (isDisturbance)
            CountBattleEvent(GameManager.Instance.GetCurrentGameType(), $"{action.Type}");
    }

    /// <summary>Notices battles that have begun or ended, and the open window.</summary>
    public void Update(float seconds)
    {
        playedSeconds += seconds;
        openedWindows.Add(WindowManager.Instance.GetTopWindowType());

        eGameType battle = GameManager.Instance.GetCurrentGameType();
        string result = GameManager.HasFirstBattleBegun ? BattleResult : "";
        // The banner stays for several updates, but a result counts only when it differs from the
        // last one: "", "victory", "victory" gives one victory.
        if (battle != lastState.Battle)
            CountBattleEvent(battle, "begun");
        else if (result.Length > 0 && result != lastState.Result)
            CountBattleEvent(battle, result);
        lastState = (battle, result);
    }

    public void Add(PlayStatistics other)
    {
        playedSeconds += other.playedSeconds;
        openedWindows.UnionWith(other.openedWindows);
        foreach (var (action, count) in other.actionCounts)
            actionCounts[action] = actionCounts.GetValueOrDefault(action) + count;
        foreach (var (battle, events) in other.battleEvents)
        {
            // Adding count by count keeps the inner dictionaries of the two instances separate.
            foreach (var (name, count) in events)
                CountBattleEvent(battle, name, count);
        }
    }

    public override string ToString()
    {
        MethodRegistry registry = MethodRegistry.GetFor([typeof(GameManager).Assembly]);
        // The windows that could be opened are found by the attribute on the game's methods.
        // Several methods may name the same window, hence Distinct.
        IEnumerable<eWindowType> allWindows = registry.GetMethods<WindowAttribute>().Select(window => window.Attribute.Type).Distinct();
        IEnumerable<string> battleLines = battleEvents.Select(battle => $"{battle.Key}: {ListCounts(battle.Value)}");
        return $"""
            {playedSeconds / 3600.0:0.0} hours played, {actionCounts.Values.Sum()} actions: {ListCounts(actionCounts)}
            {string.Join('\n', battleLines)}
            {openedWindows.Count} windows were opened; never opened: {string.Join(", ", allWindows.Except(openedWindows).Order())}
            """;
    }

    void CountBattleEvent(eGameType battle, string name, int count = 1)
    {
        // Returning to the ladder isn't an event, but Update still remembers it, so the next
        // battle of the same kind counts as begun again.
        if (battle == eGameType.Stage)
            return;
        if (!battleEvents.TryGetValue(battle, out var events))
        {
            events = new(StringComparer.Ordinal);
            battleEvents[battle] = events;
        }
        events[name] = events.GetValueOrDefault(name) + count;
    }

    static string ListCounts<T>(IReadOnlyDictionary<T, int> counts) => string.Join(", ", counts.Select(count => $"{count.Key} {count.Value}"));
}
