using System.Collections;

namespace Vellicor.Game;

/// <summary>What happens in a kind of battle away from the stage ladder. <see cref="GameManager"/> calls these methods.</summary>
/// <param name="Start">Called while the screen is dark. Sets up the scene and both teams.</param>
/// <param name="End">Called when one side has no unit left. Hands out the rewards, reports to the server, and shows the result.</param>
public sealed record BattleMode(Func<IEnumerator> Start, Action<eBattleResult> End)
{
    /// <summary>The tab that is open after the battle.</summary>
    public eMainManu Menu { get; init; } = eMainManu.WorldMap;

    /// <summary>Whether the background slides to the ladder's pictures after the battle, as in dungeons with several floors.</summary>
    public bool SlidesBack { get; init; }

    /// <summary>
    /// Returns the texts for everything that the player has paid for this battle and won't get back after leaving it, such as a ticket. The question whether to
    /// leave lists them. Null if the battle costs nothing.
    /// </summary>
    public Func<IEnumerable<string>>? GetUnrefundedCosts { get; init; }

    /// <summary>The ranking points that a defeat costs. The player is told so before he leaves the battle.</summary>
    public int LostPoints { get; init; }

    /// <summary>Called when the player leaves before the end. Null if this counts as a defeat.</summary>
    public Action? OnGiveUp { get; init; }

    /// <summary>Called when the player closes the game. Hands out the rewards that otherwise come at the end. Null if the battle is just cancelled.</summary>
    public Action? OnQuit { get; init; }

    /// <summary>Called when the player returns to the ladder. Removes everything from the screen that only this battle needs.</summary>
    public Action? OnLeave { get; init; }

    /// <summary>Called after the return to the ladder. Opens the right page of the tab.</summary>
    public Action? OnReturned { get; init; }
}

/// <summary>Marks the static method without parameters that returns the <see cref="BattleMode"/> of a kind of battle.</summary>
public sealed class BattleModeAttribute(eGameType gameType) : RegisteredAttribute
{
    public eGameType GameType => gameType;
}
