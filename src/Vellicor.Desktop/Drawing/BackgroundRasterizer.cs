using System.Collections.Concurrent;

namespace Vellicor.Desktop;

/// <summary>Paints on threads of its own: first what is already missed, then what will be needed soon.</summary>
sealed class BackgroundRasterizer : IDisposable
{
    const int MostThreads = 4;

    readonly PixelCache? store;
    readonly Thread[] threads;
    readonly PriorityQueue<Raster, (bool IsAhead, long Number)> orders = new();
    readonly ConcurrentQueue<(Raster Print, byte[] Pixels)> finished = new();
    long lastNumber;
    int unfinished;
    bool isClosed;

    /// <param name="store">Keeps what was painted for the next start; null keeps nothing.</param>
    public BackgroundRasterizer(PixelCache? store)
    {
        this.store = store;
        threads = new Thread[Math.Clamp(Environment.ProcessorCount - 1, 1, MostThreads)];
        for (int i = 0; i < threads.Length; i++)
        {
            threads[i] = new Thread(Work) { IsBackground = true, Name = "painter", Priority = ThreadPriority.BelowNormal };
            threads[i].Start();
        }
    }

    public bool IsBusy => Volatile.Read(ref unfinished) > 0;

    public void Enqueue(Raster print, bool ahead)
    {
        print.IsQueued = true;
        Interlocked.Increment(ref unfinished);
        lock (orders)
        {
            orders.Enqueue(print, (ahead, lastNumber++));
            Monitor.Pulse(orders);
        }
    }

    /// <summary>Fetches a finished print. The pixels go back to the pool after use.</summary>
    public bool TryGetFinished(out Raster print, out byte[] pixels)
    {
        bool found = finished.TryDequeue(out var next);
        (print, pixels) = next;
        return found;
    }

    /// <summary>Waits for what is being painted: the program must not end under a painter's hands.</summary>
    public void Dispose()
    {
        lock (orders)
        {
            isClosed = true;
            Monitor.PulseAll(orders);
        }
        foreach (Thread thread in threads)
            thread.Join();
    }

    void Work()
    {
        while (Next() is { } print)
        {
            byte[] pixels = Rasterizer.PixelBuffers.Rent(Rasterizer.GetByteCount(print));
            if (store?.TryRead(print, pixels) != true)
            {
                Rasterizer.Rasterize(print, pixels);
                store?.Write(print, pixels);
            }
            finished.Enqueue((print, pixels));
            Interlocked.Decrement(ref unfinished);
        }
    }

    Raster? Next()
    {
        lock (orders)
        {
            while (orders.Count == 0 && !isClosed)
                Monitor.Wait(orders);
            return isClosed ? null : orders.Dequeue();
        }
    }
}
