using System.Numerics;

namespace Vellicor.Game;

/// <summary>Gives the heroes of a raid their slots in the formation behind the leader.</summary>
public sealed partial class UnitManager
{
    /// <summary>The lowest number of slots that a formation has, including that of the leader.</summary>
    const int MinRaidSlots = 28;

    /// <summary>The factor that turns the offsets in the table below into field units. The table says where each hero of the party stands in a raid.</summary>
    const float RaidSlotDistance = 1.2f;

    /// <summary>The offsets of the slots from a leader who looks to the right. The first slot is the leader's own.</summary>
    static readonly Vector2[] raidSlotOffsets =
    [
        new(0f, 0f),
        new(-1f, 0f),    new(-0.5f, 0.5f), new(-0.5f, -0.5f), new(-2f, 0f),    new(-1.5f, 0.5f), new(-1.5f, -0.5f),
        new(-3f, 0f),    new(-2.5f, 0.5f), new(-2.5f, -0.5f), new(-1f, 1f),    new(-1f, -1f),
        new(-2f, 1f),    new(-2f, -1f),    new(-4f, 0f),      new(-3.5f, 0.5f), new(-3.5f, -0.5f), new(-3f, 1f), new(-3f, -1f),
        new(-2.5f, 1.5f), new(-2.5f, -1.5f), new(-5f, 0f),    new(-4.5f, 0.5f), new(-4.5f, -0.5f), new(-4f, 1f), new(-4f, -1f),
        new(-3.5f, 1.5f), new(-3.5f, -1.5f),
    ];

    readonly List<RaidPositionInfo> raidPositionList = [];

    /// <summary>The positions at which the next heroes of the raid appear.</summary>
    readonly Queue<Vector2> startPositionsOfNextHeroes = [];

    /// <summary>The offset of a slot from a leader who looks to the right, in field units.</summary>
    /// <param name="index">The index of the slot. Those beyond the table lie beside the formation, because a longer one wouldn't fit into the arena.</param>
    public static Vector2 GetRaidUnitPosOffset(int index)
    {
        if (index < raidSlotOffsets.Length)
            return raidSlotOffsets[index] * RaidSlotDistance;

        return GetOffsetBesideFormation(index - raidSlotOffsets.Length) * RaidSlotDistance;
    }

    /// <summary>
    /// The offset from the leader for a position that isn't in the table. These positions form columns above and below the others: each column has four
    /// positions above them and four below. Every second position of a column is half a column farther back.
    /// </summary>
    /// <param name="index">The index of the slot, where 0 is the first one that isn't in the table.</param>
    static Vector2 GetOffsetBesideFormation(int index)
    {
        const int slotsPerSide = 4;
        const float slotHeight = 0.5f;
        const float firstSlotY = 2f;

        // The slots come in pairs: one above the formation, and one below it at the same distance.
        int pair = index / 2;
        bool isBelow = index % 2 == 1;
        int column = pair / slotsPerSide;
        int slotInColumn = pair % slotsPerSide;
        bool isFartherBack = slotInColumn % 2 == 1;
        float x = -1f - column - (isFartherBack ? 0.5f : 0f);
        float y = firstSlotY + slotInColumn * slotHeight;
        return new Vector2(x, isBelow ? -y : y);
    }

    /// <summary>Gives each living follower a slot. Heroes in close combat get the front ones.</summary>
    public void GiveSlotsToFollowers()
    {
        foreach (RaidPositionInfo slot in raidPositionList)
            slot.allocatedUnit = null;
        List<Hero> followers = [];
        foreach (Unit unit in allyList)
            if (unit.IsAlive() && !unit.IsRaidLeader() && unit.characterInfo is not null)
                followers.Add(unit.characterInfo);

        const int firstSlotOfFollowers = 1;    // Slot 0 belongs to the leader.
        int slotIndex = firstSlotOfFollowers;
        foreach (Hero hero in Raid.SortHeroes(followers))
        {
            if (slotIndex >= raidPositionList.Count)
                return;
            raidPositionList[slotIndex].allocatedUnit = GetHero(hero);
            slotIndex++;
        }
    }

    /// <summary>The offset of a follower's slot from a leader who looks to the right, or zero if it has no slot.</summary>
    public Vector2 GetRaidUnitOffsetPos(Unit unit)
    {
        foreach (RaidPositionInfo slot in raidPositionList)
            if (slot.allocatedUnit == unit)
                return slot.pos;
        return Vector2.Zero;
    }

    /// <summary>The position to which a unit walks when its whole team walks somewhere.</summary>
    /// <param name="setReverse">Whether the formation looks to the left.</param>
    public Vector2 GetMovePos(Unit unit, Vector2 pos, bool setReverse)
    {
        if (!unit.IsAlly() || unit.characterInfo is null)
            return pos;
        Vector2 offset = GetMoveOffset(unit.characterInfo.GetUnitPosition(Formation.InUse));
        return pos + (setReverse ? offset with { X = -offset.X } : offset);
    }

    void MakeRaidPositionList(int heroCount)
    {
        raidPositionList.Clear();
        for (int i = 0; i < Math.Max(heroCount, MinRaidSlots); i++)
            raidPositionList.Add(new RaidPositionInfo(i, GetRaidUnitPosOffset(i)));
        raidPositionList.Sort(CompareFromFrontToBack);
    }

    /// <summary>
    /// Orders the positions of a raid's formation from the front to the back, and those in a column from top to bottom. Coordinates are compared in whole
    /// hundredths, so that tiny differences don't count.
    /// </summary>
    static int CompareFromFrontToBack(RaidPositionInfo a, RaidPositionInfo b)
    {
        return (ToHundredths(b.pos.X), ToHundredths(b.pos.Y)).CompareTo((ToHundredths(a.pos.X), ToHundredths(a.pos.Y)));

        static int ToHundredths(float value) => (int)(value * 100f);
    }

    Vector2 DequeueStartPosition() => startPositionsOfNextHeroes.TryDequeue(out Vector2 position) ? position : Vector2.Zero;

    /// <summary>The offset of a hero's goal from that of its team, so that the party keeps its formation while it walks.</summary>
    static Vector2 GetMoveOffset(eUnitPosition unitPosition)
    {
        const float distanceFromMiddleToBackColumn = 1f;

        if (!IsInFormation(unitPosition))
            return Vector2.Zero;
        float distanceToNeighbour = GetNeighbourDistanceOfThisMinute(unitPosition);
        float distanceFromFrontColumn = GetColumn(unitPosition) switch
        {
            0 => 0f,
            1 => distanceToNeighbour,
            _ => distanceToNeighbour + distanceFromMiddleToBackColumn,
        };
        return new Vector2(-distanceFromFrontColumn, GetRow(unitPosition) * distanceToNeighbour);
    }

    /// <summary>
    /// The distance between neighbouring heroes while the party walks: a random value from 0.7 to 1 field units. Each position of the formation gets a new one
    /// every minute.
    /// </summary>
    static float GetNeighbourDistanceOfThisMinute(eUnitPosition unitPosition)
    {
        int seed = Util.GetNowMin() + (int)unitPosition;
        int tenths = Util.GetRandom(seed, minValue: 7, maxValue: 11);
        return tenths * 0.1f;
    }
}
