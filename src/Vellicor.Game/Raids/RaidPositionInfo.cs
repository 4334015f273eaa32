using System.Numerics;

namespace Vellicor.Game;

/// <summary>A place in the order behind a raid's leader.</summary>
/// <param name="pos">As seen from a leader who looks to the right.</param>
public sealed class RaidPositionInfo(int index, Vector2 pos)
{
    public int index { get; } = index;
    public Vector2 pos { get; } = pos;
    public Unit? allocatedUnit;
}
