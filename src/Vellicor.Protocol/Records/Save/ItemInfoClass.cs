namespace Roveru77;

/// <summary>An item as saves and servers know it.</summary>
public class ItemInfoClass
{
    public I1 i1 = new();
}

/// <summary>The item's numbers (a) and those of the jewel in its socket (b), by place.</summary>
public class I1
{
    public long[] a = new long[11];
    public long[] b = new long[7];
}
