using Vellicor.Desktop;

namespace Vellicor.Gallery;

/// <summary>Measures what a frame of each scene takes, battles in their midst and lists while they stand.</summary>
static class Speed
{
    const int SettlingFrames = 60, MostSettlingFrames = 600, Frames = 100;

    /// <param name="part">Only scenes with this in their name; empty for all.</param>
    public static void Print(ProgramWindow window, string part)
    {
        foreach (string name in Gallery.Names.Where(name => name.Contains(part, StringComparison.Ordinal)))
        {
            using World world = Gallery.Open(name, window.Show);
            window.RunWithoutWaiting(SettlingFrames);
            for (int frame = SettlingFrames; frame < MostSettlingFrames && window.IsRasterizing; frame++)
                window.RunWithoutWaiting(1);
            Benchmark.Print(name, Benchmark.GetMedian(Enumerable.Range(0, Frames).Select(_ => Benchmark.MeasureFrame(window))), "milliseconds", max: Benchmark.MaxFrameTime);
            double bytes = Benchmark.GetMedian(Enumerable.Range(0, Frames).Select(_ => Benchmark.MeasureAllocation(() => window.RunWithoutWaiting(1))));
            if (bytes > 0.0)
                Benchmark.Print(name, bytes, "bytes", max: 0.0);
        }
    }
}
