using SkiaSharp;

namespace Vellicor.Art;

/// <summary>The signs of the heroes' jobs, on the same tiles as skills.</summary>
static class JobIcons
{
    static readonly Dictionary<string, (string Ground, string Icon)> table = new(StringComparer.Ordinal)
    {
        ["class_Shield"] = ("navy", "shield"),
        ["class_spear"] = ("teal", "spear"),
        ["class_Sword"] = ("crimson", "sword"),
        ["class_sword"] = ("crimson", "sword"),
        ["class_Assassin"] = ("dark", "dagger"),
        ["class_Buffer"] = ("orange", "horn"),
        ["class_Staff"] = ("blue", "staff"),
        ["class_Life"] = ("cream", "health"),
        ["class_Darkmage"] = ("purple", "skull"),
        ["class_Bow"] = ("forest", "bow"),
    };

    public static IEnumerable<string> Names => table.Keys;

    public static Picture? Find(string name) => table.TryGetValue(name, out var job)
        ? new Picture(new SKRect(-32f, -32f, 32f, 32f), canvas =>
        {
            canvas.Translate(-32f, -32f);
            SkillTile.Draw(canvas, Palette.GetColor(job.Ground), () =>
            {
                canvas.Translate(32f, 32f);
                canvas.Scale(0.92f);
                InterfaceIcons.Find(job.Icon)!.Draw(canvas);
            });
        })
        : null;
}
