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
            window.RunFree(SettlingFrames);
            for (int frame = SettlingFrames; frame < MostSettlingFrames && window.IsPainting; frame++)
                window.RunFree(1);
            Measure.Print(name, Measure.Median(Enumerable.Range(0, Frames).Select(_ => Measure.FrameTime(window))), "milliseconds", most: Measure.MostFrameTime);
            double bytes = Measure.Median(Enumerable.Range(0, Frames).Select(_ => Measure.Bytes(() => window.RunFree(1))));
            if (bytes > 0.0)
                Measure.Print(name, bytes, "bytes", most: 0.0);
        }
    }
}
