namespace Roveru77;

/// <summary>An item in the short form that saves and servers use.</summary>
public class ItemInfoClass
{
    public I1 i1 = new();
}

/// <summary>The numbers that describe an item and the jewel in its socket.</summary>
public class I1
{
    /// <summary>
    /// The item itself: id, quality, reinforce level, count, lock, two random seeds, number of sockets, ability, special ability, failed
    /// reinforcements.
    /// </summary>
    public long[] a = new long[11];

    /// <summary>
    /// The jewel in the item's socket: id, quality, reinforce level, count, lock and two random seeds. The id is 0 without a jewel.
    /// </summary>
    public long[] b = new long[7];
}
