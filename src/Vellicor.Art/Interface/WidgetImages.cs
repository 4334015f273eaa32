using SkiaSharp;

namespace Vellicor.Art;

/// <summary>Pictures of the widgets that are no plates: they are stretched as a whole. White ones are there to be tinted.</summary>
static class WidgetImages
{
    static readonly SKColor gold = Color.FromHex("FFD24F");

    static readonly (string Name, float Width, float Height, Action<Pen> Draw)[] marks =
    [
        // name              width height  drawn from the top left corner
        ("white",                8,     8,  pen => pen.FillBox(0f, 0f, 8f, 8f, Color.White)),
        ("round",               64,    64,  pen => pen.FillOval(32f, 32f, 31.5f, 31.5f, Color.White)),
        ("soft",                64,    64,  pen => pen.FillGlow(32f, 32f, 32f, 32f, Color.White)),
        ("fade down",            8,    64,  pen => pen.FillGradient(new SKRect(0f, 0f, 8f, 64f), (0f, SKColors.Transparent), (1f, Color.White))),
        ("fade up",              8,    64,  pen => pen.FillGradient(new SKRect(0f, 0f, 8f, 64f), (0f, Color.White), (1f, SKColors.Transparent))),
        ("fade right",          64,     8,  pen => Across(pen, 64f, 8f, radius: 0f, "00FFFFFF", "FFFFFFFF")),
        ("star",                21,    21,  pen => Star(pen, "FFD24F", "5F3C0C", "FFF3BF")),
        ("star missing",        21,    21,  pen => Star(pen, "2A3148", "131724", "2A3148")),
        ("title line",         180,    14,  TitleLine),
        ("divider",            180,     2,  pen => Across(pen, 180f, 2f, radius: 1f, "00B98A3D", "B98A3D", "00B98A3D")),
        ("tab line",           180,     3,  pen => Across(pen, 180f, 3f, radius: 1.5f, "8E6526", "F0AF3C", "8E6526")),
        ("tooltip pointer",     14,    24,  Pointer),
        ("cool-down",            8,    64,  CoolDown),
        ("quest mark",          14,    34,  QuestMark),
        ("reward mark",         22,    34,  RewardMark),
        ("ribbon orange",      120,    32,  pen => Ribbon(pen, "F7A04A", "B8601A")),
        ("balloon pointer",     20,    16,  BalloonPointer),
        ("ground shadow",       80,    16,  pen => pen.FillGlow(40f, 8f, 40f, 8f, Color.FromHex("A0140E22"))),
        ("ground ring",         92,    22,  GroundRing),
        ("pin",                 80,   104,  pen => Pin(pen, Color.FromHex("5B6B96"))),
        ("pin own",             80,   104,  pen => Pin(pen, Color.FromHex("F0AF3C"))),
        ("sale banner",        560,   220,  SaleBanner),
        ("rays",               256,   256,  Rays),
        ("HP fill",             56,     8,  pen => pen.FillBox(0f, 0f, 56f, 8f, Color.White, radius: 3f)),
        ("HP shine",            56,     8,  Shine),
    ];

    public static IEnumerable<string> Names => marks.Select(mark => mark.Name);

    public static Picture? Find(string name)
    {
        var mark = Array.Find(marks, mark => mark.Name == name);
        return mark.Name is null ? null : new Picture(new SKRect(0f, 0f, mark.Width, mark.Height), Pen.CreateDrawing(mark.Draw));
    }

    static void Star(Pen pen, string color, string edge, string core)
    {
        using (pen.PushTransform(10.5f, 11.2f))
        {
            pen.Stroke(Paths.CreateStar(9f, 0.5f), Color.FromHex(edge), 2.2f);
            pen.Fill(Paths.CreateStar(9f, 0.5f), Color.FromHex(color));
        }
        using (pen.PushTransform(10.5f, 10.4f))
            pen.Fill(Paths.CreateStar(4.8f, 0.5f), Color.FromHex(core));
    }

    /// <summary>Light behind something great: rays that grow pale on their way out.</summary>
    static void Rays(Pen pen)
    {
        const int count = 12;
        const float middle = 128f, width = 0.15f;
        SKColor color = Color.FromHex("FFD873");
        using SKShader fading = Pen.CreateRadialGradient(new SKPoint(middle, middle), middle, (0f, color.WithOpacity(0.6f)), (0.55f, color.WithOpacity(0.25f)), (1f, color.WithOpacity(0f)));
        for (int ray = 0; ray < count; ray++)
        {
            // Long and short ones take turns; each grows wider on its way.
            float angle = ray * MathF.Tau / count, length = middle * (ray % 2 == 0 ? 1f : 0.8f), half = ray % 2 == 0 ? width : width * 0.7f;
            var outline = new SKPathBuilder();
            outline.MoveTo(middle, middle);
            outline.LineTo(middle + length * MathF.Cos(angle - half), middle + length * MathF.Sin(angle - half));
            outline.LineTo(middle + length * MathF.Cos(angle + half), middle + length * MathF.Sin(angle + half));
            using SKPath path = outline.Detach();
            pen.Fill(path, fading);
        }
        pen.FillGlow(middle, middle, 90f, 90f, Color.FromHex("70FFE9A8"));
    }

    static void TitleLine(Pen pen)
    {
        pen.Stroke("M0 7h78M102 7h78", Color.FromHex("C9953F"), 2f);
        pen.Stroke("M90 1l7 6-7 6-7-6z", Color.FromHex("5F3C0C"), 1.5f);
        pen.Fill("M90 1l7 6-7 6-7-6z", Color.FromHex("FFD873"));
    }

    static void Pointer(Pen pen)
    {
        pen.Fill("M14 0L2 12l12 12z", Color.FromHex("303952"));
        pen.Stroke("M14 1L2 12l12 11", Color.FromHex("C9A25A"), 2f);
    }

    static void CoolDown(Pen pen)
    {
        pen.FillBox(0f, 0f, 8f, 64f, Color.FromHex("B3080A12"));
        pen.FillBox(0f, 0f, 8f, 2f, Color.FromHex("80FFEBAB"));
    }

    static void QuestMark(Pen pen)
    {
        SKPath bar = Paths.GetClosedPath("3.4,2.6! 10.6,2.6! 9.2,20.6! 4.8,20.6!"), dot = Paths.CreateOval(7f, 27.6f, 3.6f, 3.6f);
        pen.Stroke(bar, Color.Ink, 4.4f);
        pen.Stroke(dot, Color.Ink, 4.4f);
        pen.Fill(bar, gold);
        pen.Fill(dot, gold);
    }

    static void RewardMark(Pen pen)
    {
        SKPath hook = Paths.GetOpenPath("6.4,10.6 7.6,7 11.6,6 15.4,8.4 15,13 11.2,16 10.8,19.6"), dot = Paths.CreateOval(10.8f, 27.4f, 3.2f, 3.2f);
        pen.Stroke(hook, Color.Ink, 9f);
        pen.Stroke(dot, Color.Ink, 4f);
        pen.Stroke(hook, gold, 5f);
        pen.Fill(dot, gold);
    }

    /// <summary>A band with notched ends that carries a few words.</summary>
    static void Ribbon(Pen pen, string light, string dark) =>
        pen.CelShade("M3 4h114l-7 11 7 11H3l7-11z", Color.FromHex(light), Color.FromHex(dark), shadeHeight: 4f, outlineWidth: 1.6f);

    static void BalloonPointer(Pen pen)
    {
        pen.Fill("M0 0h20L8 15z", Color.Ink);
        pen.Fill("M3 0h14L9 11.6z", Color.White);
    }

    /// <summary>Lies at the feet of the chosen hero.</summary>
    static void GroundRing(Pen pen)
    {
        pen.FillGlow(46f, 11f, 46f, 11f, gold.WithOpacity(0.35f));
        pen.Stroke(Paths.CreateOval(46f, 11f, 43f, 8.5f), Color.FromHex("F0AF3C"), 3f);
        pen.Stroke(Paths.CreateOval(46f, 11f, 43f, 8.5f), Color.FromHex("FFEBAB"), 1.2f);
    }

    /// <summary>Marks a player on the map; the portrait goes into its round head.</summary>
    static void Pin(Pen pen, SKColor color)
    {
        pen.FillOval(40f, 98f, 16f, 5f, Color.FromHex("8010202A"));
        pen.Stroke("M40 98C30 82 4 70 4 40a36 36 0 0 1 72 0c0 30-26 42-36 58z", Color.Ink, 4f);
        pen.Fill("M40 98C30 82 4 70 4 40a36 36 0 0 1 72 0c0 30-26 42-36 58z", color);
        pen.FillOval(40f, 40f, 29f, 29f, Color.FromHex("232A3D"));
    }

    /// <summary>Says without words that there is a lot for little.</summary>
    static void SaleBanner(Pen pen)
    {
        pen.Canvas.ClipPath(Paths.CreateBox(0f, 0f, 560f, 220f, 16f), SKClipOperation.Intersect, antialias: true);
        pen.FillGradient(new SKRect(0f, 0f, 560f, 220f), (0f, Color.FromHex("7C3FA8")), (0.6f, Color.FromHex("C8503C")), (1f, Color.FromHex("7C2D2B")));
        for (int i = 0; i < 16; i++)
            using (pen.PushTransform(280f, 120f, rotation: i * 22.5f))
                pen.Fill("M0 0L400-30V30z", Color.FromHex("1FFFF0B0"));
        pen.FillGlow(280f, 120f, 190f, 120f, Color.FromHex("B0FFE27A"));
        (string, float, float, float)[] gifts =
        [
            ("gift", 110f, 140f, 1.7f), ("gift", 450f, 140f, 1.7f), ("chest jewel", 280f, 112f, 2.9f),
            ("coins", 180f, 172f, 1.2f), ("jewel", 382f, 174f, 1.2f), ("star", 60f, 54f, 0.7f), ("star", 500f, 54f, 0.7f),
        ];
        foreach ((string icon, float x, float y, float size) in gifts)
            using (pen.PushTransform(x, y, size))
                InterfaceIcons.Find(icon)!.Draw(pen.Canvas);
    }

    /// <summary>Light above and shade below, for a bar that the rules colour.</summary>
    static void Shine(Pen pen)
    {
        using SKPath bar = Paths.CreateBox(0f, 0f, 56f, 8f, 3f);
        using SKShader light = new VerticalGradient("73FFFFFF 00FFFFFF@45 00000000@45 4D000000").CreateShader(0f, 8f);
        pen.Fill(bar, light);
    }

    static void Across(Pen pen, float width, float height, float radius, params string[] colors)
    {
        using SKPath line = Paths.CreateBox(0f, 0f, width, height, radius);
        using SKShader shader = SKShader.CreateLinearGradient(default, new SKPoint(width, 0f), [.. colors.Select(Color.FromHex)], SKShaderTileMode.Clamp);
        pen.Fill(line, shader);
    }
}
