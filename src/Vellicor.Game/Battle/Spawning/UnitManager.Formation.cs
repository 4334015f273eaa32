using System.Numerics;

namespace Vellicor.Game;

/// <summary>Gives the heroes of a raid their slots in the formation behind the leader.</summary>
public sealed partial class UnitManager
{
    /// <summary>The lowest number of slots that a formation has, including that of the leader.</summary>
    const int MinRaidSlots = 28;

    /// <summary>The factor from the offsets of the slots to field units.</summary>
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
    readonly Queue<Vector2> freeRaidPositions = [];

    /// <summary>The offset of a slot from a leader who looks to the right, in field units.</summary>
    /// <param name="index">The index of the slot. Those beyond the table lie beside the formation, because a longer one wouldn't fit into the arena.</param>
    public static Vector2 GetRaidUnitPosOffset(int index)
    {
        if (index < raidSlotOffsets.Length)
            return raidSlotOffsets[index] * RaidSlotDistance;

        // The others form columns with four slots above the formation and four below it. Every other line is half a slot farther back.
        const int linesPerSide = 4;
        int sideIndex = index - raidSlotOffsets.Length;
        int column = sideIndex / (2 * linesPerSide);
        int line = sideIndex / 2 % linesPerSide;
        bool isBelow = sideIndex % 2 == 1;
        float x = -1f - column - line % 2 * 0.5f;
        float y = 2f + line * 0.5f;
        return new Vector2(x, isBelow ? -y : y) * RaidSlotDistance;
    }

    /// <summary>Gives each living follower a slot. Heroes in close combat get the front ones.</summary>
    public void UpdateRaidAllyList()
    {
        foreach (RaidPositionInfo slot in raidPositionList)
            slot.allocatedUnit = null;
        IEnumerable<UserCharacterInfo> followers = allyList.Where(unit => unit.IsAlive() && !unit.IsRaidLeader())
            .Select(unit => unit.characterInfo).OfType<UserCharacterInfo>();
        int slotIndex = 1;    // the first slot belongs to the leader
        foreach (UserCharacterInfo hero in Raid.SortHeroes(followers))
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

    /// <summary>Orders slots from the front to the back, and those in a column from top to bottom. Positions are compared in hundredths.</summary>
    static int CompareFromFrontToBack(RaidPositionInfo a, RaidPositionInfo b)
    {
        return (ToHundredths(b.pos.X), ToHundredths(b.pos.Y)).CompareTo((ToHundredths(a.pos.X), ToHundredths(a.pos.Y)));

        static int ToHundredths(float value) => (int)(value * 100f);
    }

    Vector2 DequeueRaidPosition() => freeRaidPositions.TryDequeue(out Vector2 position) ? position : Vector2.Zero;

    /// <summary>The offset of a hero's goal from that of its team. The formation is a little wider in some minutes than in others.</summary>
    static Vector2 GetMoveOffset(eUnitPosition unitPosition)
    {
        if (!IsInFormation(unitPosition))
            return Vector2.Zero;
        float rowDistance = Util.GetRandom(Util.GetNowMin() + (int)unitPosition, 7, 11) * 0.1f;
        float distanceFromFront = GetColumn(unitPosition) switch
        {
            0 => 0f,
            1 => rowDistance,
            _ => rowDistance + 1f,
        };
        return new Vector2(-distanceFromFront, GetRow(unitPosition) * rowDistance);
    }
}
