using Vellicor.Desktop;

namespace Vellicor.Gallery;

/// <summary>Measures how long a frame of each scene takes, and how much memory it allocates.</summary>
static class Speed
{
    /// <summary>Frames after which a scene has finished its opening animations.</summary>
    const int SettlingFrames = 60;

    /// <summary>The highest number of frames to wait for pictures that are still being drawn in the background.</summary>
    const int MaxSettlingFrames = 600;

    const int MeasuredFrames = 100;

    /// <param name="part">Only scenes with this text in their name are measured. An empty text means all scenes.</param>
    public static void Print(ProgramWindow window, string part)
    {
        foreach (string name in Gallery.Names.Where(name => name.Contains(part, StringComparison.Ordinal)))
        {
            using World world = Gallery.Open(name, window.Show);
            window.RunWithoutWaiting(SettlingFrames);
            for (int frame = SettlingFrames; frame < MaxSettlingFrames && window.IsRasterizing; frame++)
                window.RunWithoutWaiting(1);

            IEnumerable<double> frameTimes = Enumerable.Range(0, MeasuredFrames).Select(_ => Benchmark.MeasureFrame(window));
            Benchmark.Print(name, Benchmark.GetMedian(frameTimes), "milliseconds", max: Benchmark.MaxFrameTime);

            IEnumerable<double> allocations = Enumerable.Range(0, MeasuredFrames).Select(_ => Benchmark.MeasureAllocation(() => window.RunWithoutWaiting(1)));
            double allocatedBytes = Benchmark.GetMedian(allocations);
            if (allocatedBytes > 0.0)
                Benchmark.Print(name, allocatedBytes, "bytes", max: 0.0);
        }
    }
}
