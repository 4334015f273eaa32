using System.Numerics;

namespace Vellicor.Game;

/// <summary>A slot in the formation in which the party follows its leader through the arena.</summary>
/// <param name="offset">The offset from the leader in field units, while the leader looks to the right.</param>
public sealed class RaidSlot(int index, Vector2 offset)
{
    public int index { get; } = index;
    public Vector2 offset { get; } = offset;

    /// <summary>The unit of the hero who has this slot, or null if the slot is free.</summary>
    public Unit? unit;
}
