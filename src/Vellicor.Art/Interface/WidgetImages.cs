using SkiaSharp;

namespace Vellicor.Art;

/// <summary>
/// The images of widgets that are stretched as a whole, unlike those of <see cref="NineSlices"/>, whose borders keep their size. White images get their colour
/// from the widget that shows them.
/// </summary>
static class WidgetImages
{
    /// <summary>The bar of an exclamation mark and the hook of a question mark, in the notation of <see cref="ShapeExpression"/>.</summary>
    const string ExclamationBar = "3.4,2.6! 10.6,2.6! 9.2,20.6! 4.8,20.6!", QuestionHook = "6.4,10.6 7.6,7 11.6,6 15.4,8.4 15,13 11.2,16 10.8,19.6";

    static readonly SKColor gold = Color.FromHex("FFD24F");

    static readonly (string Name, float Width, float Height, Action<Pen> Draw)[] images =
    [
        // name              width height  drawing, whose origin is the top left corner
        ("white",                8,     8,  pen => pen.FillBox(0f, 0f, 8f, 8f, SKColors.White)),
        ("round",               64,    64,  pen => pen.FillOval(32f, 32f, radiusX: 31.5f, radiusY: 31.5f, SKColors.White)),
        ("soft",                64,    64,  pen => pen.FillGlow(32f, 32f, radiusX: 32f, radiusY: 32f, SKColors.White)),
        ("fade down",            8,    64,  pen => pen.FillGradient(new SKRect(0f, 0f, 8f, 64f), (0f, SKColors.Transparent), (1f, SKColors.White))),
        ("fade up",              8,    64,  pen => pen.FillGradient(new SKRect(0f, 0f, 8f, 64f), (0f, SKColors.White), (1f, SKColors.Transparent))),
        ("fade right",          64,     8,  pen => DrawHorizontalGradient(pen, 64f, 8f, radius: 0f, "00FFFFFF", "FFFFFFFF")),
        ("star",                21,    21,  pen => DrawStar(pen, "FFD24F", "5F3C0C", "FFF3BF")),
        ("star missing",        21,    21,  pen => DrawStar(pen, "2A3148", "131724", "2A3148")),
        ("title line",         180,    14,  DrawTitleLine),
        ("divider",            180,     2,  pen => DrawHorizontalGradient(pen, 180f, 2f, radius: 1f, "00B98A3D", "B98A3D", "00B98A3D")),
        ("tab line",           180,     3,  pen => DrawHorizontalGradient(pen, 180f, 3f, radius: 1.5f, "8E6526", "F0AF3C", "8E6526")),
        ("tooltip pointer",     14,    24,  DrawTooltipPointer),
        ("cool-down",            8,    64,  DrawCooldown),
        ("quest mark",          14,    34,  DrawExclamationMark),
        ("reward mark",         22,    34,  DrawQuestionMark),
        ("ribbon orange",      120,    32,  pen => DrawRibbon(pen, "F7A04A", "B8601A")),
        ("balloon pointer",     20,    16,  DrawBalloonPointer),
        ("ground shadow",       80,    16,  pen => pen.FillGlow(40f, 8f, radiusX: 40f, radiusY: 8f, Color.FromHex("140E22").WithAlpha(0xA0))),
        ("ground ring",         92,    22,  DrawGroundRing),
        ("pin",                 80,   104,  pen => DrawPin(pen, Color.FromHex("5B6B96"))),
        ("pin own",             80,   104,  pen => DrawPin(pen, Color.FromHex("F0AF3C"))),
        ("sale banner",        560,   220,  DrawSaleBanner),
        ("rays",               256,   256,  DrawRays),
        ("HP fill",             56,     8,  pen => pen.FillBox(0f, 0f, 56f, 8f, SKColors.White, radius: 3f)),
        ("HP shine",            56,     8,  DrawShine),
    ];

    public static IEnumerable<string> Names => images.Select(image => image.Name);

    public static Picture? Find(string name)
    {
        int index = Array.FindIndex(images, image => image.Name == name);
        if (index < 0)
            return null;
        var image = images[index];
        return new Picture(new SKRect(0f, 0f, image.Width, image.Height), Pen.CreateDrawing(image.Draw));
    }

    /// <param name="colors">Hex texts from left to right.</param>
    static void DrawHorizontalGradient(Pen pen, float width, float height, float radius, params string[] colors)
    {
        using SKPath box = Paths.CreateBox(0f, 0f, width, height, radius);
        using SKShader gradient = SKShader.CreateLinearGradient(default, new SKPoint(width, 0f), [.. colors.Select(Color.FromHex)], SKShaderTileMode.Clamp);
        pen.Fill(box, gradient);
    }

    static void DrawStar(Pen pen, string color, string edgeColor, string coreColor)
    {
        const float innerRatio = 0.5f;
        using SKPath star = Paths.CreateStar(9f, innerRatio);
        using SKPath core = Paths.CreateStar(4.8f, innerRatio);
        using (pen.PushTransform(10.5f, 11.2f))
        {
            pen.Stroke(star, Color.FromHex(edgeColor), width: 2.2f);
            pen.Fill(star, Color.FromHex(color));
        }
        using (pen.PushTransform(10.5f, 10.4f))
            pen.Fill(core, Color.FromHex(coreColor));
    }

    /// <summary>Draws rays of light that shine behind a great prize and fade out towards the edges.</summary>
    static void DrawRays(Pen pen)
    {
        const int rayCount = 12;
        const float center = 128f, radius = 128f;
        SKColor color = Color.FromHex("FFD873");
        using SKShader fadeOut = Pen.CreateRadialGradient(
            new SKPoint(center, center), radius, (0f, color.WithOpacity(0.6f)), (0.55f, color.WithOpacity(0.25f)), (1f, color.WithOpacity(0f)));
        for (int i = 0; i < rayCount; i++)
        {
            bool isLong = i % 2 == 0;
            float angle = i * MathF.Tau / rayCount;
            float length = isLong ? radius : radius * 0.8f;
            float halfAngle = isLong ? 0.15f : 0.105f;
            using SKPath ray = CreateRay(center, angle, length, halfAngle);
            pen.Fill(ray, fadeOut);
        }
        pen.FillGlow(center, center, radiusX: 90f, radiusY: 90f, Color.FromHex("FFE9A8").WithAlpha(0x70));
    }

    /// <summary>A triangle whose tip lies in the centre of a square.</summary>
    /// <param name="angle">Direction of the ray, in radians.</param>
    /// <param name="halfAngle">The angle between the ray's middle line and each of its sides, in radians.</param>
    static SKPath CreateRay(float center, float angle, float length, float halfAngle)
    {
        var ray = new SKPathBuilder();
        ray.MoveTo(center, center);
        ray.LineTo(center + length * MathF.Cos(angle - halfAngle), center + length * MathF.Sin(angle - halfAngle));
        ray.LineTo(center + length * MathF.Cos(angle + halfAngle), center + length * MathF.Sin(angle + halfAngle));
        return ray.Detach();
    }

    /// <summary>Draws the line below a window's title, with a jewel in the middle.</summary>
    static void DrawTitleLine(Pen pen)
    {
        const string jewel = "M90 1l7 6-7 6-7-6z";
        pen.Stroke("M0 7h78M102 7h78", Color.FromHex("C9953F"), width: 2f);
        pen.Stroke(jewel, Color.FromHex("5F3C0C"), width: 1.5f);
        pen.Fill(jewel, Color.FromHex("FFD873"));
    }

    static void DrawTooltipPointer(Pen pen)
    {
        const string pointer = "M14 0L2 12l12 12z";
        const string edge = "M14 1L2 12l12 11";
        pen.Fill(pointer, Color.FromHex("303952"));
        pen.Stroke(edge, Color.FromHex("C9A25A"), width: 2f);
    }

    /// <summary>Draws the shade over a skill that isn't ready yet, with a bright line at its upper end.</summary>
    static void DrawCooldown(Pen pen)
    {
        pen.FillBox(0f, 0f, 8f, 64f, Color.FromHex("080A12").WithAlpha(0xB3));
        pen.FillBox(0f, 0f, 8f, 2f, Color.FromHex("FFEBAB").WithAlpha(0x80));
    }

    static void DrawExclamationMark(Pen pen)
    {
        SKPath bar = Paths.GetClosedPath(ExclamationBar);
        using SKPath dot = Paths.CreateOval(7f, 27.6f, 3.6f, 3.6f);
        pen.Stroke(bar, Color.Ink, width: 4.4f);
        pen.Stroke(dot, Color.Ink, width: 4.4f);
        pen.Fill(bar, gold);
        pen.Fill(dot, gold);
    }

    static void DrawQuestionMark(Pen pen)
    {
        SKPath hook = Paths.GetOpenPath(QuestionHook);
        using SKPath dot = Paths.CreateOval(10.8f, 27.4f, 3.2f, 3.2f);
        pen.Stroke(hook, Color.Ink, width: 9f);
        pen.Stroke(dot, Color.Ink, width: 4f);
        pen.Stroke(hook, gold, width: 5f);
        pen.Fill(dot, gold);
    }

    /// <summary>Draws a ribbon with notched ends, on which a few words stand.</summary>
    static void DrawRibbon(Pen pen, string lightColor, string darkColor) =>
        pen.CelShade("M3 4h114l-7 11 7 11H3l7-11z", Color.FromHex(lightColor), Color.FromHex(darkColor), shadeHeight: 4f, outlineWidth: 1.6f);

    static void DrawBalloonPointer(Pen pen)
    {
        const string pointerWithEdge = "M0 0h20L8 15z";
        const string pointer = "M3 0h14L9 11.6z";
        pen.Fill(pointerWithEdge, Color.Ink);
        pen.Fill(pointer, SKColors.White);
    }

    /// <summary>Draws the golden ring around the feet of the chosen hero.</summary>
    static void DrawGroundRing(Pen pen)
    {
        using SKPath ring = Paths.CreateOval(46f, 11f, 43f, 8.5f);
        pen.FillGlow(46f, 11f, radiusX: 46f, radiusY: 11f, gold.WithOpacity(0.35f));
        pen.Stroke(ring, Color.FromHex("F0AF3C"), width: 3f);
        pen.Stroke(ring, Color.FromHex("FFEBAB"), width: 1.2f);
    }

    /// <summary>Draws the pin that marks a player on the map. The player's portrait is drawn into its round head.</summary>
    static void DrawPin(Pen pen, SKColor color)
    {
        const string outline = "M40 98C30 82 4 70 4 40a36 36 0 0 1 72 0c0 30-26 42-36 58z";
        pen.FillOval(40f, 98f, radiusX: 16f, radiusY: 5f, Color.FromHex("10202A").WithAlpha(0x80));
        pen.Stroke(outline, Color.Ink, width: 4f);
        pen.Fill(outline, color);
        pen.FillOval(40f, 40f, radiusX: 29f, radiusY: 29f, Color.FromHex("232A3D"));
    }

    /// <summary>Draws a banner with gifts and jewels in front of rays. It contains no text.</summary>
    static void DrawSaleBanner(Pen pen)
    {
        const float width = 560f;
        const float height = 220f;
        (string Icon, float X, float Y, float Scale)[] gifts =
        [
            ("gift", 110f, 140f, 1.7f), ("gift", 450f, 140f, 1.7f), ("chest jewel", 280f, 112f, 2.9f),
            ("coins", 180f, 172f, 1.2f), ("jewel", 382f, 174f, 1.2f), ("star", 60f, 54f, 0.7f), ("star", 500f, 54f, 0.7f),
        ];
        using SKPath outline = Paths.CreateBox(0f, 0f, width, height, radius: 16f);
        pen.Canvas.ClipPath(outline, SKClipOperation.Intersect, antialias: true);
        pen.FillGradient(new SKRect(0f, 0f, width, height), (0f, Color.FromHex("7C3FA8")), (0.6f, Color.FromHex("C8503C")), (1f, Color.FromHex("7C2D2B")));
        DrawRaysBehindGifts(pen, centerX: width / 2f, centerY: 120f);
        foreach ((string icon, float x, float y, float scale) in gifts)
            using (pen.PushTransform(x, y, scale))
                InterfaceIcons.Find(icon)!.Draw(pen.Canvas);
    }

    static void DrawRaysBehindGifts(Pen pen, float centerX, float centerY)
    {
        const string ray = "M0 0L400-30V30z";
        const int rayCount = 16;
        for (int i = 0; i < rayCount; i++)
            using (pen.PushTransform(centerX, centerY, rotation: i * 360f / rayCount))
                pen.Fill(ray, Color.FromHex("FFF0B0").WithAlpha(0x1F));
        pen.FillGlow(centerX, centerY, radiusX: 190f, radiusY: 120f, Color.FromHex("FFE27A").WithAlpha(0xB0));
    }

    /// <summary>Draws the light at the top and the shade at the bottom of a health bar, over whatever colour the bar has.</summary>
    static void DrawShine(Pen pen)
    {
        using SKPath bar = Paths.CreateBox(0f, 0f, 56f, 8f, radius: 3f);
        using SKShader gradient = new VerticalGradient("73FFFFFF 00FFFFFF@45 00000000@45 4D000000").CreateShader(0f, 8f);
        pen.Fill(bar, gradient);
    }
}
