using System.Globalization;
using SkiaSharp;

namespace Vellicor.Art;

/// <summary>
/// Heroes and monsters: "Unit/Champion/attack/4" is a frame of a clip, "Portrait/Champion" the face. The people of the world map
/// are a family of their own: "Villager/Smith/attack/4". In battles a thin rim of light tells the sides apart: "Friend/Champion/idle/0" and
/// "Foe/Ghoul/idle/0".
/// </summary>
static class UnitPictures
{
    /// <summary>Frames of a clip. The blow of an attack falls on the frame with the index 4.</summary>
    const int Frames = 8;
    /// <summary>Canvas units for one unit of the figures: a hero is about 90 of these tall.</summary>
    const float Scale = 1.4f;

    static readonly SKColor friendly = Color.FromHex("d8f0ff").WithAlpha(200), hostile = Color.FromHex("ff6a48").WithAlpha(215);

    [Pictures("Unit")]
    public static Picture? Unit(string name) => Frame(name, UnitLooks.Find);

    [Pictures("Friend")]
    public static Picture? Friend(string name) => Frame(name, UnitLooks.Find, friendly);

    [Pictures("Foe")]
    public static Picture? Foe(string name) => Frame(name, UnitLooks.Find, hostile);

    /// <summary>Nothing to be seen, but its bounds: from the feet to the top of the hat, whatever the unit holds up.</summary>
    [Pictures("Stature")]
    public static Picture? Stature(string name)
    {
        if (UnitLooks.Find(name) is not { } look)
            return null;
        SKRect reach = Pose(look.Without("near", "far", "shield", "wings", "plume"), AnimationClip.Idle, frame: 0).Bounds;
        return new Picture(SKRect.Create(reach.Left * Scale, reach.Top * Scale, reach.Width * Scale, -reach.Top * Scale), _ => { });
    }

    [Pictures("Villager")]
    public static Picture? Villager(string name) => Frame(name, UnitLooks.FindVillager);

    static Picture? Frame(string name, Func<string, UnitLook?> find, SKColor rim = default)
    {
        string[] parts = name.Split('/');
        if (parts.Length != 3 || find(parts[0]) is not { } look || ClipOf(parts[1]) is not { } clip)
            return null;
        if (!int.TryParse(parts[2], NumberStyles.None, CultureInfo.InvariantCulture, out int frame) || frame >= Frames)
            return null;
        InkDrawing figure = Pose(look, clip, frame);
        SKRect reach = figure.Bounds;
        if (rim.Alpha > 0)
            reach.Inflate(InkDrawing.RimWidth, InkDrawing.RimWidth);
        return new Picture(SKRect.Create(reach.Left * Scale, reach.Top * Scale, reach.Width * Scale, reach.Height * Scale), canvas =>
        {
            using var restore = new SKAutoCanvasRestore(canvas, doSave: true);
            canvas.Scale(Scale);
            figure.Draw(canvas, rim: rim);
        });
    }

    [Pictures("Portrait")]
    public static Picture? Portrait(string name)
    {
        const float width = 58f, half = width * Scale / 2f;
        if (UnitLooks.Find(name) is not { } look)
            return null;
        InkDrawing figure = Pose(look, AnimationClip.Idle, frame: 0);
        bool isBeast = look.Has("beast");
        SKPoint face = isBeast ? Beast.Face(look) : Humanoid.Face(look);
        float zoom = (isBeast ? 0.8f : 1f) / look.GetNumber("size", 1f);    // small and large kin fill the frame alike
        var window = new SKRect(-half, -half, half, half);
        return new Picture(window, canvas =>
        {
            using var restore = new SKAutoCanvasRestore(canvas, doSave: true);
            canvas.ClipRect(window);
            canvas.Scale(Scale * zoom);
            canvas.Translate(-face.X, -face.Y);
            figure.Draw(canvas);
        });
    }

    static InkDrawing Pose(UnitLook look, AnimationClip clip, int frame)
    {
        var figure = new InkDrawing();
        float time = frame / (float)Frames;
        if (look.Has("beast"))
            Beast.AddTo(figure, look, clip, time);
        else
            Humanoid.AddTo(figure, look, clip, time);
        return figure;
    }

    static AnimationClip? ClipOf(string name) => name switch { "idle" => AnimationClip.Idle, "walk" => AnimationClip.Walk, "attack" => AnimationClip.Attack, "blink" => AnimationClip.Blink, "cheer" => AnimationClip.Cheer, _ => null };
}
