using System.Collections;

namespace Vellicor.Game;

/// <summary>The methods that set up and end a kind of battle away from the stage ladder. <see cref="GameManager"/> calls them.</summary>
/// <param name="Start">Called while the screen is dark. Sets up the scene and both teams.</param>
/// <param name="End">Called when one side has no unit left. Leads to the next floor, or hands out the rewards and shows the result.</param>
public sealed record BattleMode(Func<IEnumerator> Start, Action<eBattleResult> End)
{
    /// <summary>The tab that is open after the battle.</summary>
    public eMainMenu Menu { get; init; } = eMainMenu.WorldMap;

    /// <summary>Whether the background of the stages slides into view when the party returns to them after this battle. Otherwise it appears at once.</summary>
    public bool SlidesBack { get; init; }

    /// <summary>
    /// Returns the names of everything that the battle costs the player even if he leaves it, such as a ticket. They are listed when he is asked whether he
    /// wants to leave. Null if the battle costs nothing.
    /// </summary>
    public Func<IEnumerable<string>>? GetUnrefundedCosts { get; init; }

    /// <summary>The number of ranking points that a defeat costs.</summary>
    public int LostPoints { get; init; }

    /// <summary>Called when the player leaves the battle before its end. Null if leaving counts as a defeat.</summary>
    public Action? OnGiveUp { get; init; }

    /// <summary>
    /// Called when the player closes the game during the battle. Hands out the rewards for the battle so far. Null if there are no such rewards.
    /// </summary>
    public Action? OnQuit { get; init; }

    /// <summary>Called when the party returns from this battle to the stages. Removes or resets what only this kind of battle needs.</summary>
    public Action? OnLeave { get; init; }

    /// <summary>
    /// Called after the party has returned to the stages. Opens the tab or the part of the world map from which the player has started the battle.
    /// </summary>
    public Action? OnReturned { get; init; }
}

/// <summary>Marks the static method without parameters that returns the <see cref="BattleMode"/> of a kind of battle.</summary>
public sealed class BattleModeAttribute(eGameType gameType) : RegisteredAttribute
{
    public eGameType GameType => gameType;
}
