using System.Globalization;
using SkiaSharp;

namespace Vellicor.Art;

/// <summary>
/// Pictures of heroes, monsters and villagers. "Unit/Champion/attack/4" is a frame of an animation; "Friend/…" and "Foe/…" are the same with a thin
/// coloured rim that tells the sides of a battle apart. "Villager/Smith/attack/4" is somebody on the world map, "Portrait/Champion" a face.
/// </summary>
static class UnitPictures
{
    /// <summary>Frames of an animation. An attack hits in the frame with the index 4.</summary>
    const int FrameCount = 8;

    /// <summary>The size of one unit of the drawings on the canvas. A hero is about 90 units of the drawings tall.</summary>
    const float Scale = 1.4f;

    static readonly SKColor friendRimColor = Color.FromHex("d8f0ff").WithAlpha(200);
    static readonly SKColor foeRimColor = Color.FromHex("ff6a48").WithAlpha(215);

    [Pictures("Unit")]
    public static Picture? FindUnit(string name) => FindFrame(name, UnitLooks.Find);

    [Pictures("Friend")]
    public static Picture? FindFriend(string name) => FindFrame(name, UnitLooks.Find, friendRimColor);

    [Pictures("Foe")]
    public static Picture? FindFoe(string name) => FindFrame(name, UnitLooks.Find, foeRimColor);

    [Pictures("Villager")]
    public static Picture? FindVillager(string name) => FindFrame(name, UnitLooks.FindVillager);

    /// <summary>An empty picture, whose bounds tell how tall a unit is from its feet to the top of its hat. Weapons, wings and plumes don't count.</summary>
    [Pictures("Stature")]
    public static Picture? FindStatureAsEmptyPicture(string unitName)
    {
        UnitLook? look = UnitLooks.Find(unitName);
        if (look is null)
            return null;

        UnitLook body = look.RemoveFeatures(UnitLook.NearItemFeature, UnitLook.FarItemFeature, "shield", "wings", "plume");
        SKRect bodyWithOutline = DrawUnit(body, AnimationClip.Idle, frame: 0).Bounds;
        const float groundY = 0f;
        var bodyAboveGround = new SKRect(bodyWithOutline.Left, bodyWithOutline.Top, bodyWithOutline.Right, groundY);
        Action<SKCanvas> drawNothing = _ => { };
        return new Picture(ScaleToCanvas(bodyAboveGround), drawNothing);
    }

    /// <param name="name">Name of the unit, name of the animation and index of the frame, such as "Champion/attack/4".</param>
    /// <param name="rimColor">Colour of the thin line around the unit; transparent for none.</param>
    static Picture? FindFrame(string name, Func<string, UnitLook?> findLook, SKColor rimColor = default)
    {
        if (name.Split('/') is not [string unitName, string clipName, string frameText])
            return null;
        UnitLook? look = findLook(unitName);
        AnimationClip? clip = ParseClip(clipName);
        if (look is null || clip is null || !TryParseFrame(frameText, out int frame))
            return null;

        InkDrawing drawing = DrawUnit(look, clip.Value, frame);
        SKRect bounds = drawing.Bounds;
        bool hasRim = rimColor.Alpha > 0;
        if (hasRim)
            bounds.Inflate(InkDrawing.RimWidth, InkDrawing.RimWidth);
        return new Picture(ScaleToCanvas(bounds), canvas =>
        {
            using var restore = new SKAutoCanvasRestore(canvas, doSave: true);
            canvas.Scale(Scale);
            drawing.Draw(canvas, rimColor: rimColor);
        });
    }

    static AnimationClip? ParseClip(string name) => name switch
    {
        "idle" => AnimationClip.Idle,
        "walk" => AnimationClip.Walk,
        "attack" => AnimationClip.Attack,
        "blink" => AnimationClip.Blink,
        "cheer" => AnimationClip.Cheer,
        _ => null,
    };

    static bool TryParseFrame(string text, out int frame) =>
        int.TryParse(text, NumberStyles.None, CultureInfo.InvariantCulture, out frame) && frame < FrameCount;

    static SKRect ScaleToCanvas(SKRect bounds) => SKRect.Create(bounds.Left * Scale, bounds.Top * Scale, bounds.Width * Scale, bounds.Height * Scale);

    [Pictures("Portrait")]
    public static Picture? FindPortrait(string name)
    {
        const float width = 58f;    // in units of the drawing
        const float halfWidth = width * Scale / 2f;
        const float beastZoom = 0.8f;
        UnitLook? look = UnitLooks.Find(name);
        if (look is null)
            return null;

        bool isBeast = look.HasFeature("beast");
        SKPoint face = isBeast ? Beast.GetFacePosition(look) : Humanoid.GetFacePosition(look);
        float zoom = (isBeast ? beastZoom : 1f) / look.GetNumber("size", 1f);    // small and large units fill the frame alike
        InkDrawing drawing = DrawUnit(look, AnimationClip.Idle, frame: 0);
        var frameBounds = new SKRect(-halfWidth, -halfWidth, halfWidth, halfWidth);
        return new Picture(frameBounds, canvas =>
        {
            using var restore = new SKAutoCanvasRestore(canvas, doSave: true);
            canvas.ClipRect(frameBounds);
            canvas.Scale(Scale * zoom);
            canvas.Translate(-face.X, -face.Y);
            drawing.Draw(canvas);
        });
    }

    static InkDrawing DrawUnit(UnitLook look, AnimationClip clip, int frame)
    {
        var drawing = new InkDrawing();
        float progress = frame / (float)FrameCount;
        if (look.HasFeature("beast"))
            Beast.AddTo(drawing, look, clip, progress);
        else
            Humanoid.AddTo(drawing, look, clip, progress);
        return drawing;
    }
}
