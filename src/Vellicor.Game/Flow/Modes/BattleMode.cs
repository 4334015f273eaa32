using System.Collections;

namespace Vellicor.Game;

/// <summary>A kind of battle beside the stage ladder, as <see cref="GameManager"/> runs it.</summary>
/// <param name="Start">Sets up scene and teams while the screen is dark.</param>
/// <param name="End">One side has no unit left: pays, reports to the server, opens the result.</param>
public sealed record BattleMode(Func<IEnumerator> Start, Action<eBattleResult> End)
{
    /// <summary>The tab to which the player returns.</summary>
    public eMainManu Menu { get; init; } = eMainManu.WorldMap;

    /// <summary>The ladder's pictures slide in, as after the dungeons with many floors.</summary>
    public bool SlidesBack { get; init; }

    /// <summary>
    /// What the player has spent on a reward that only a victory brings, such as a ticket. Whoever wants to leave reads that it doesn't come back.
    /// Without this, it is nothing.
    /// </summary>
    public Func<IEnumerable<string>>? GetSpentInVain { get; init; }

    /// <summary>Points of the ranking that a defeat takes. Whoever wants to leave reads them.</summary>
    public int LostPoints { get; init; }

    /// <summary>The player leaves before the end. Without it that is a defeat.</summary>
    public Action? GiveUp { get; init; }

    /// <summary>The player closes the game: what counts only at the end is paid now. Without it the battle is broken off.</summary>
    public Action? Quit { get; init; }

    /// <summary>Takes down what only this battle had on the screen.</summary>
    public Action? Leave { get; init; }

    /// <summary>Opens the right page of the tab, once the ladder is back.</summary>
    public Action? OnReturned { get; init; }
}

/// <summary>Marks the method that describes a kind of battle: static, without parameters, gives a <see cref="BattleMode"/>.</summary>
public sealed class BattleModeAttribute(eGameType gameType) : RegisteredAttribute
{
    public eGameType GameType => gameType;
}
