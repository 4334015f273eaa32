namespace Vellicor.Testing;

public static class Memory
{
    const int Rounds = 5;

    /// <summary>
    /// Bytes that an action takes each time. Once in a while the runtime's own tables grow on whatever thread is running, so
    /// that a mere cast may take some: the least of several rounds counts.
    /// </summary>
    public static long TakenBy(Action action)
    {
        long least = long.MaxValue;
        for (int round = 0; round < Rounds; round++)
        {
            long before = GC.GetAllocatedBytesForCurrentThread();
            action();
            least = Math.Min(least, GC.GetAllocatedBytesForCurrentThread() - before);
        }
        return least;
    }
}
