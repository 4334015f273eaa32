using System.Collections.Concurrent;

namespace Vellicor.Desktop;

/// <summary>Draws rasters on threads of its own: first those that are already missing on the screen, then those that will be needed soon.</summary>
sealed class BackgroundRasterizer : IDisposable
{
    const int MaxThreads = 4;

    readonly PixelCache? pixelCache;
    readonly Thread[] threads;

    /// <summary>Rasters that no thread has taken yet. Access needs a lock. Among equally urgent rasters the one with the lowest number comes first.</summary>
    readonly PriorityQueue<Raster, (Urgency Urgency, long Number)> queue = new();

    readonly ConcurrentQueue<(Raster Raster, byte[] Pixels)> finishedRasters = new();

    /// <summary>Number that the next raster gets when it is added to the queue.</summary>
    long nextNumber;

    int unfinishedCount;
    bool isDisposed;

    /// <param name="pixelCache">Where pixels are kept for the next start of the game. Null to keep none.</param>
    public BackgroundRasterizer(PixelCache? pixelCache)
    {
        this.pixelCache = pixelCache;
        threads = new Thread[Math.Clamp(Environment.ProcessorCount - 1, 1, MaxThreads)];
        for (int i = 0; i < threads.Length; i++)
        {
            threads[i] = new Thread(RasterizeUntilDisposed) { IsBackground = true, Name = "rasterizer", Priority = ThreadPriority.BelowNormal };
            threads[i].Start();
        }
    }

    /// <summary>Why a raster is drawn, in the order in which the queue returns them.</summary>
    enum Urgency { MissingOnScreen, NeededSoon }

    public bool IsBusy => Volatile.Read(ref unfinishedCount) > 0;

    /// <param name="isUrgent">Whether the raster is already missing on the screen.</param>
    public void Enqueue(Raster raster, bool isUrgent)
    {
        raster.IsQueued = true;
        Interlocked.Increment(ref unfinishedCount);
        Urgency urgency = isUrgent ? Urgency.MissingOnScreen : Urgency.NeededSoon;
        lock (queue)
        {
            queue.Enqueue(raster, (urgency, nextNumber));
            nextNumber++;
            Monitor.Pulse(queue);
        }
    }

    /// <summary>Gets a finished raster, if there is one. The caller has to return the pixels to <see cref="Rasterizer.PixelBuffers"/>.</summary>
    public bool TryGetFinished(out Raster raster, out byte[] pixels)
    {
        bool isFound = finishedRasters.TryDequeue(out var finished);
        (raster, pixels) = finished;
        return isFound;
    }

    /// <summary>Waits for the rasters that are being drawn. Ending the program in the middle of them could crash it.</summary>
    public void Dispose()
    {
        lock (queue)
        {
            isDisposed = true;
            Monitor.PulseAll(queue);
        }
        foreach (Thread thread in threads)
            thread.Join();
    }

    void RasterizeUntilDisposed()
    {
        while (WaitForNext() is { } raster)
        {
            byte[] pixels = Rasterizer.PixelBuffers.Rent(Rasterizer.GetByteCount(raster));
            bool isCached = pixelCache is not null && pixelCache.TryRead(raster, pixels);
            if (!isCached)
            {
                Rasterizer.Rasterize(raster, pixels);
                pixelCache?.Write(raster, pixels);
            }
            finishedRasters.Enqueue((raster, pixels));
            Interlocked.Decrement(ref unfinishedCount);
        }
    }

    /// <summary>Waits until there is something to draw. Returns null when the program ends.</summary>
    Raster? WaitForNext()
    {
        lock (queue)
        {
            while (queue.Count == 0 && !isDisposed)
                Monitor.Wait(queue);
            return isDisposed ? null : queue.Dequeue();
        }
    }
}
