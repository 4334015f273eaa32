using System.Numerics;

namespace Vellicor.Game;

/// <summary>This part of the class decides where each hero of a raid walks in the formation behind the leader.</summary>
public sealed partial class UnitManager
{
    /// <summary>Each formation has at least this number of slots, including that of the leader.</summary>
    const int MinRaidSlots = 28;

    /// <summary>The distance in field units for which an offset of 1 in <see cref="raidSlotOffsets"/> stands.</summary>
    const float RaidSlotDistance = 1.2f;

    /// <summary>The offsets of the slots from the leader, while the leader looks to the right. The first slot is the leader's own.</summary>
    static readonly Vector2[] raidSlotOffsets =
    [
        new(0f, 0f),
        new(-1f, 0f),    new(-0.5f, 0.5f), new(-0.5f, -0.5f), new(-2f, 0f),    new(-1.5f, 0.5f), new(-1.5f, -0.5f),
        new(-3f, 0f),    new(-2.5f, 0.5f), new(-2.5f, -0.5f), new(-1f, 1f),    new(-1f, -1f),
        new(-2f, 1f),    new(-2f, -1f),    new(-4f, 0f),      new(-3.5f, 0.5f), new(-3.5f, -0.5f), new(-3f, 1f), new(-3f, -1f),
        new(-2.5f, 1.5f), new(-2.5f, -1.5f), new(-5f, 0f),    new(-4.5f, 0.5f), new(-4.5f, -0.5f), new(-4f, 1f), new(-4f, -1f),
        new(-3.5f, 1.5f), new(-3.5f, -1.5f),
    ];

    readonly List<RaidSlot> raidSlots = [];

    /// <summary>The offset of a slot from the leader in field units, while the leader looks to the right.</summary>
    /// <param name="index">The index of the slot. Slots that aren't in the table lie above and below the others, because a longer formation wouldn't fit into
    /// the arena.</param>
    public static Vector2 GetRaidSlotOffset(int index)
    {
        if (index < raidSlotOffsets.Length)
            return raidSlotOffsets[index] * RaidSlotDistance;

        return GetOffsetBesideFormation(index - raidSlotOffsets.Length) * RaidSlotDistance;
    }

    /// <summary>
    /// The offset from the leader for a hero who has no slot in the table. Such heroes walk above and below the others, in columns of four.
    /// </summary>
    /// <param name="index">The number of the slot, where 0 is the first one that isn't in the table.</param>
    static Vector2 GetOffsetBesideFormation(int index)
    {
        const int slotsPerSide = 4;
        const float slotHeight = 0.5f;
        const float firstSlotY = 2f;
        const float firstColumnX = -1f;

        // A slot with an even index is above the formation. The slot with the next index is below the formation, at the same distance.
        int pair = index / 2;
        bool isBelow = index % 2 == 1;
        int column = pair / slotsPerSide;
        int slotInColumn = pair % slotsPerSide;
        bool isFartherBack = slotInColumn % 2 == 1;
        float x = firstColumnX - column - (isFartherBack ? 0.5f : 0f);
        float y = firstSlotY + slotInColumn * slotHeight;
        return new Vector2(x, isBelow ? -y : y);
    }

    /// <summary>Gives each living follower a slot. Heroes in close combat get the slots in front.</summary>
    public void GiveSlotsToFollowers()
    {
        foreach (RaidSlot slot in raidSlots)
            slot.unit = null;
        List<Hero> followers = [];
        foreach (Unit unit in allyList)
            if (unit.IsAlive() && !unit.IsRaidLeader() && unit.hero is not null)
                followers.Add(unit.hero);

        const int firstSlotOfFollowers = 1;    // Slot 0 belongs to the leader.
        int slotIndex = firstSlotOfFollowers;
        foreach (Hero hero in Raid.SortHeroes(followers))
        {
            if (slotIndex >= raidSlots.Count)
                return;
            raidSlots[slotIndex].unit = GetUnitOf(hero);
            slotIndex++;
        }
    }

    /// <summary>The offset of a follower's slot from the leader, while the leader looks to the right. Zero if the follower has no slot.</summary>
    public Vector2 GetSlotOffsetOf(Unit unit)
    {
        foreach (RaidSlot slot in raidSlots)
            if (slot.unit == unit)
                return slot.offset;
        return Vector2.Zero;
    }

    /// <summary>The position to which a unit walks when its whole team walks somewhere.</summary>
    /// <param name="looksLeft">Whether the formation looks to the left.</param>
    public Vector2 GetMovePos(Unit unit, Vector2 pos, bool looksLeft)
    {
        if (!unit.IsAlly() || unit.hero is null)
            return pos;
        Vector2 offset = GetMoveOffset(unit.hero.GetUnitPosition(Formation.InUse));
        return pos + (looksLeft ? offset with { X = -offset.X } : offset);
    }

    void CreateRaidSlots(int heroCount)
    {
        raidSlots.Clear();
        for (int i = 0; i < Math.Max(heroCount, MinRaidSlots); i++)
            raidSlots.Add(new RaidSlot(i, GetRaidSlotOffset(i)));
        raidSlots.Sort(CompareFromFrontToBack);
    }

    /// <summary>
    /// Sorts the slots of a raid's formation from the front to the back, and the slots of a column from top to bottom. Coordinates are compared in whole
    /// hundredths, so that tiny differences don't count.
    /// </summary>
    static int CompareFromFrontToBack(RaidSlot a, RaidSlot b)
    {
        int orderOfColumns = ToHundredths(b.offset.X).CompareTo(ToHundredths(a.offset.X));
        int orderInColumn = ToHundredths(b.offset.Y).CompareTo(ToHundredths(a.offset.Y));
        return orderOfColumns != 0 ? orderOfColumns : orderInColumn;
    }

    static int ToHundredths(float value) => (int)(value * 100f);

    /// <summary>The offset of a hero's goal from the goal of its team, so that the party keeps its formation while it walks.</summary>
    static Vector2 GetMoveOffset(eUnitPosition unitPosition)
    {
        const float distanceFromMiddleToBackColumn = 1f;

        if (!IsInFormation(unitPosition))
            return Vector2.Zero;
        float distanceToNeighbour = GetVaryingNeighbourDistance(unitPosition);
        float distanceFromFrontColumn = GetColumn(unitPosition) switch
        {
            0 => 0f,
            1 => distanceToNeighbour,
            _ => distanceToNeighbour + distanceFromMiddleToBackColumn,
        };
        return new Vector2(-distanceFromFrontColumn, GetRow(unitPosition) * distanceToNeighbour);
    }

    /// <summary>
    /// The distance between neighbouring heroes while the party walks: a random value from 0.7 to 1 field units. Each position of the formation gets a new
    /// value every minute.
    /// </summary>
    static float GetVaryingNeighbourDistance(eUnitPosition unitPosition)
    {
        int seed = Util.GetNowMinute() + (int)unitPosition;
        int tenths = Util.GetRandom(seed, minValue: 7, maxValue: 11);
        return tenths * 0.1f;
    }
}
