namespace Vellicor.Testing;

/// <summary>Measures how much memory an action allocates.</summary>
public static class AllocationMeter
{
    const int Rounds = 5;

    /// <summary>
    /// Returns the number of bytes that the action allocates each time. The runtime itself sometimes allocates memory on the current thread,
    /// for example for a cast. So the action is measured several times, and the smallest result counts.
    /// </summary>
    public static long MeasureAllocation(Action action)
    {
        long minBytes = long.MaxValue;
        for (int round = 0; round < Rounds; round++)
        {
            long bytesBefore = GC.GetAllocatedBytesForCurrentThread();
            action();
            long allocatedBytes = GC.GetAllocatedBytesForCurrentThread() - bytesBefore;
            minBytes = Math.Min(minBytes, allocatedBytes);
        }
        return minBytes;
    }
}
