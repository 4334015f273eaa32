using SkiaSharp;

namespace Vellicor.Art;

/// <summary>How good an item is, which decides its colours and its ornaments. Dungeon and raid stand above S.</summary>
enum ItemGrade { C = 1, B, A, S, Dungeon, Raid }

/// <summary>An item's picture: a sketch, its grade, and colours ("gem=red") or ornaments ("mage") of its own.</summary>
sealed record ItemLook(string Sketch, ItemGrade Grade, string Words = "")
{
    const float Half = 32f, OutlineWidth = 2.2f;

    static readonly string[] colors =
    [
        "",
        "metal=#8d93a8 trim=#8a6a4c gem=#6e6884 cloth=#8a7a68 lining=#b8a88c leather=#9a7350 wood=brown",
        "metal=#b9c8dc trim=#3fae5e gem=#7fe07a cloth=#3f8f6a lining=#cfe0b4 leather=#7d9445 wood=forest",
        "metal=#eef0f4 trim=#f2b73c gem=#ff5a4c cloth=#c8453e lining=#ffe0a0 leather=#b5672e wood=red",
        "metal=#c3a6ff trim=#ffd24a gem=#5be6ff cloth=#6b45c4 lining=#e6d4ff leather=#8a4fb8 wood=violet",
        "metal=#7484b4 trim=#ffae3c gem=#ff5a3c cloth=#a32a46 lining=#ffd8b0 leather=#9c3a2e wood=crimson",
        "metal=#a8dcf2 trim=#e8f2ff gem=#ff6ab0 cloth=#2f62b0 lining=#d8f0ff leather=#3a7fa0 wood=navy",
    ];

    static readonly SKColor violet = Color.FromHex("b46cff");

    /// <summary>The light around it; none below S.</summary>
    public SKColor? Halo { get; init; }

    public float Opacity { get; init; } = 1f;

    public Picture Picture() => new(new SKRect(-Half, -Half, Half, Half), Draw);

    void Draw(SKCanvas canvas)
    {
        var figure = new InkDrawing { Opacity = Opacity };
        SketchBook.Find(Sketch).AddTo(figure, Scheme());
        bool isBest = Grade >= ItemGrade.S;
        SKRect bounds = figure.Bounds;
        float room = Half - (isBest ? 2.5f : 1f);
        float scale = MathF.Min(1f, MathF.Min(2f * room / bounds.Width, 2f * room / bounds.Height));
        using (new SKAutoCanvasRestore(canvas, doSave: true))
        {
            canvas.Scale(scale);
            canvas.Translate(Inside(bounds.Left, bounds.Right, room / scale), Inside(bounds.Top, bounds.Bottom, room / scale));
            if (isBest)
            {
                using SKImageFilter halo = SKImageFilter.CreateDropShadow(0f, 0f, 2.4f, 2.4f, (Halo ?? violet).WithOpacity(0.75f * Opacity));
                using var paint = new SKPaint { ImageFilter = halo };
                canvas.SaveLayer(paint);
            }
            figure.Draw(canvas, OutlineWidth);
        }
        if (isBest && Opacity == 1f)
            Glints(canvas);
    }

    SketchVariables Scheme()
    {
        SketchVariables scheme = new SketchVariables().Read(colors[(int)Grade]).Read(Words);
        scheme.Set("good", Grade >= ItemGrade.B ? 1f : 0f).Set("fine", Grade >= ItemGrade.A ? 1f : 0f).Set("best", Grade >= ItemGrade.S ? 1f : 0f);
        // A bow at rest with an arrow on its string.
        return scheme.Set("nock", -5f).Set("arrow", 1f).Set("tip", 20f);
    }

    /// <summary>How far to move what reaches over one side of the frame.</summary>
    static float Inside(float from, float to, float room) => from < -room ? -room - from : to > room ? room - to : 0f;

    static void Glints(SKCanvas canvas)
    {
        using var pen = new Pen(canvas);
        foreach ((float x, float y, float size) in new[] { (-23f, -21f, 1f), (24f, -9f, 0.7f), (-25f, 9f, 0.8f) })
            using (pen.PushTransform(x, y, size))
                pen.Fill(Paths.GetClosedPath(Symbols.Glint), Color.White);
    }
}
