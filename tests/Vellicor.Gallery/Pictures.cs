using Vellicor.Desktop;
using Vellicor.Testing;

namespace Vellicor.Gallery;

static class Pictures
{
    /// <summary>Frames until what appears slowly stands in its place.</summary>
    const int Frames = 40;

    public static int Save(ProgramWindow window, string folder, string part)
    {
        Directory.CreateDirectory(folder);
        int faulty = 0;
        foreach (string name in Gallery.Names.Where(name => name.Contains(part, StringComparison.Ordinal)))
        {
            using World world = Gallery.Open(name, window.Show);
            window.Run(Frames);
            window.SavePicture(Path.Combine(folder, name + ".png"), (int)Canvas.Width, (int)Canvas.Height);
            IReadOnlyList<string> faults = LayoutCheck.Faults(world);
            foreach (string fault in faults)
                Console.WriteLine($"{name}: {fault}");
            faulty += faults.Count > 0 ? 1 : 0;
        }
        return faulty > 0 ? 1 : 0;
    }
}
