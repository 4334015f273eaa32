using SkiaSharp;

namespace Vellicor.Art;

/// <summary>The quality of an item, from the lowest to the highest. It decides the colours and the ornaments of the icon.</summary>
enum ItemQuality { C = 1, B, A, S, Dungeon, Raid }

/// <summary>The look of an item's icon: a sketch in the colours of the item's quality.</summary>
/// <param name="Sketch">Name of the sketch, such as "item/sword".</param>
/// <param name="Variables">Colours and ornaments that only this item has, such as "gem=red mage".</param>
sealed record ItemLook(string Sketch, ItemQuality Quality, string Variables = "")
{
    const float OutlineWidth = 2.2f;
    const float HaloOpacity = 0.75f;
    const float HaloBlur = 2.4f;

    static readonly SKColor usualHalo = Color.FromHex("b46cff");

    static readonly Dictionary<ItemQuality, string> qualityColors = new()
    {
        [ItemQuality.C] = "metal=#8d93a8 trim=#8a6a4c gem=#6e6884 cloth=#8a7a68 lining=#b8a88c leather=#9a7350 wood=brown",
        [ItemQuality.B] = "metal=#b9c8dc trim=#3fae5e gem=#7fe07a cloth=#3f8f6a lining=#cfe0b4 leather=#7d9445 wood=forest",
        [ItemQuality.A] = "metal=#eef0f4 trim=#f2b73c gem=#ff5a4c cloth=#c8453e lining=#ffe0a0 leather=#b5672e wood=red",
        [ItemQuality.S] = "metal=#c3a6ff trim=#ffd24a gem=#5be6ff cloth=#6b45c4 lining=#e6d4ff leather=#8a4fb8 wood=violet",
        [ItemQuality.Dungeon] = "metal=#7484b4 trim=#ffae3c gem=#ff5a3c cloth=#a32a46 lining=#ffd8b0 leather=#9c3a2e wood=crimson",
        [ItemQuality.Raid] = "metal=#a8dcf2 trim=#e8f2ff gem=#ff6ab0 cloth=#2f62b0 lining=#d8f0ff leather=#3a7fa0 wood=navy",
    };

    /// <summary>Position and scale of the small sparkles around the best items.</summary>
    static readonly (float X, float Y, float Scale)[] sparkles = [(-23f, -21f, 1f), (24f, -9f, 0.7f), (-25f, 9f, 0.8f)];

    /// <summary>Colour of the soft light around items of quality S and better; null for the usual colour.</summary>
    public SKColor? Halo { get; init; }

    /// <summary>Opacity of the whole icon, from 0 to 1.</summary>
    public float Opacity { get; init; } = 1f;

    bool IsBest => Quality >= ItemQuality.S;

    public Picture CreatePicture() => new(IconFrame.Bounds, Draw);

    void Draw(SKCanvas canvas)
    {
        var drawing = new InkDrawing { Opacity = Opacity };
        SketchBook.Find(Sketch).AddTo(drawing, CreateVariables());
        using (new SKAutoCanvasRestore(canvas, doSave: true))
        {
            FitIntoFrame(canvas, drawing.Bounds);
            using SKAutoCanvasRestore? halo = IsBest ? PushHalo(canvas) : null;
            drawing.Draw(canvas, OutlineWidth);
        }
        if (IsBest && Opacity == 1f)
            DrawSparkles(canvas);
    }

    SketchVariables CreateVariables() => new SketchVariables()
        .SetAll(qualityColors[Quality])
        .SetAll(Variables)
        .Set("good", Quality >= ItemQuality.B)
        .Set("fine", Quality >= ItemQuality.A)
        .Set("best", IsBest)
        // "nock" is where the bowstring is held. Icons show a bow at rest: its string is 5 units behind the grip, and an arrow lies on it.
        .Set("nock", -5f)
        .Set("arrow", isTrue: true)
        .Set("tip", 20f);

    /// <summary>Scales a drawing down if it is larger than the frame, and moves it inside if it reaches over an edge.</summary>
    void FitIntoFrame(SKCanvas canvas, SKRect bounds)
    {
        float margin = IsBest ? 2.5f : 1f;
        float halfSize = IconFrame.HalfSize - margin;
        float largestScale = MathF.Min(2f * halfSize / bounds.Width, 2f * halfSize / bounds.Height);
        float scale = MathF.Min(1f, largestScale);
        canvas.Scale(scale);

        // The canvas is scaled now, so half the size of the frame is converted into units of the drawing.
        float halfSizeInDrawingUnits = halfSize / scale;
        float shiftX = GetShiftInside(bounds.Left, bounds.Right, halfSizeInDrawingUnits);
        float shiftY = GetShiftInside(bounds.Top, bounds.Bottom, halfSizeInDrawingUnits);
        canvas.Translate(shiftX, shiftY);
    }

    /// <summary>How far a drawing that lies between `start` and `end` must be moved, so that it lies between -limit and limit.</summary>
    static float GetShiftInside(float start, float end, float limit)
    {
        if (start < -limit)
            return -limit - start;
        if (end > limit)
            return limit - end;
        return 0f;
    }

    /// <summary>Gives a halo to everything that is drawn until the result is disposed.</summary>
    SKAutoCanvasRestore PushHalo(SKCanvas canvas)
    {
        var restore = new SKAutoCanvasRestore(canvas, doSave: false);
        SKColor color = (Halo ?? usualHalo).WithOpacity(HaloOpacity * Opacity);
        using SKImageFilter filter = SKImageFilter.CreateDropShadow(0f, 0f, HaloBlur, HaloBlur, color);
        using var paint = new SKPaint { ImageFilter = filter };
        canvas.SaveLayer(paint);
        return restore;
    }

    static void DrawSparkles(SKCanvas canvas)
    {
        using var pen = new Pen(canvas);
        foreach ((float x, float y, float scale) in sparkles)
            using (pen.PushTransform(x, y, scale))
                pen.Fill(Paths.GetClosedPath(Symbols.Glint), SKColors.White);
    }
}
