using System.Numerics;

namespace Vellicor.Game;

/// <summary>A position in the formation in which the party follows its leader through the arena.</summary>
/// <param name="pos">The distance from the leader, while the leader looks to the right.</param>
public sealed class RaidPositionInfo(int index, Vector2 pos)
{
    public int index { get; } = index;
    public Vector2 pos { get; } = pos;

    /// <summary>The hero who takes this position, or null if it is free.</summary>
    public Unit? allocatedUnit;
}
