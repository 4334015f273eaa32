/*
 * Draws the icon of a job as an interface symbol on a coloured skill tile, both taken from one
 * table by the sprite's name, and returns null for an unknown name.
 */
namespace Vellicor.Art;

static class JobIcons
{
    /// <summary>Background colour and symbol by the name of the sprite. The symbol is an icon of the <see cref="IconTable"/>.</summary>
    static readonly Dictionary<string, (string Background, string Symbol)> jobs = new(StringComparer.Ordinal)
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

    public static IEnumerable<string> Names => jobs.Keys;

    public static Picture? Find(string name)
    {
        if (!jobs.TryGetValue(name, out var job))
            return null;
        return SkillTile.CreatePicture(job.Background, canvas =>
        {
            // Must precede the scaling, or the shift of 32 units would shrink to 29.44.
            canvas.Translate(IconFrame.HalfSize, IconFrame.HalfSize);
            canvas.Scale(0.92f);
            // Each symbol in the table must exist in InterfaceIcons, as a missing one fails here
            // and not in the lookup.
            InterfaceIcons.Find(job.Symbol)!.Draw(canvas);
        });
    }
}
