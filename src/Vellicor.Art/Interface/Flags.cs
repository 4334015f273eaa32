using System.Globalization;
using SkiaSharp;

namespace Vellicor.Art;

/// <summary>Draws the flags of <see cref="FlagTable"/>.</summary>
static class Flags
{
    const float Width = 60f, Height = 40f, Edge = 2f;

    static readonly Dictionary<string, string> rows = Art.TextTable.Parse(FlagTable.Rows);

    static readonly Dictionary<char, SKColor> colors = new()
    {
        ['w'] = Color.FromHex("FFFFFF"), ['r'] = Color.FromHex("DC3540"), ['m'] = Color.FromHex("8E1F38"), ['b'] = Color.FromHex("2E5FB8"),
        ['n'] = Color.FromHex("1F2F6E"), ['s'] = Color.FromHex("6EB4EA"), ['t'] = Color.FromHex("2FA0A8"), ['g'] = Color.FromHex("2F9A4E"),
        ['e'] = Color.FromHex("1E5E3A"), ['y'] = Color.FromHex("FFD03C"), ['o'] = Color.FromHex("F2873A"), ['c'] = Color.FromHex("8A5834"),
        ['k'] = Color.FromHex("221E2C"), ['a'] = Color.FromHex("9AA3B5"),
    };

    public static IEnumerable<string> Names => rows.Keys;

    [Pictures("Flag")]
    public static Picture? Find(string code) => !rows.TryGetValue(code, out string? row) ? null :
        new Picture(SKRect.Inflate(new SKRect(-Width / 2f, -Height / 2f, Width / 2f, Height / 2f), Edge + 1f, Edge + 1f), Pen.CreateDrawing(pen =>
        {
            using var middle = pen.PushTransform(-Width / 2f, -Height / 2f);
            SKPath cloth = Paths.CreateBox(0f, 0f, Width, Height, 5f);
            pen.Stroke(cloth, Color.Ink, Edge * 2f);
            pen.Canvas.ClipPath(cloth, SKClipOperation.Intersect, antialias: true);
            foreach (string mark in row.Split(" | "))
                Draw(pen, mark);
            pen.FillGradient(new SKRect(0f, 0f, Width, Height),
                (0f, Color.White.WithOpacity(0.22f)), (0.5f, Color.White.WithOpacity(0f)), (0.5f, SKColors.Black.WithOpacity(0f)), (1f, SKColors.Black.WithOpacity(0.16f)));
        }));

    static void Draw(Pen pen, string mark)
    {
        string[] words = mark.Trim().Split(' ');
        if (words[0] == "uk")
        {
            using var small = pen.PushTransform(0f, 0f, Number(words, 1) / Width);
            Union(pen);
            return;
        }
        SKColor color = colors[words[1][0]];
        float x = Number(words, 2), y = Number(words, 3), size = Number(words, 4);
        switch (words[0])
        {
            case "h" or "v":
                Stripes(pen, words[1], isUpright: words[0] == "v");
                break;
            case "box":
                pen.FillBox(x, y, size, Number(words, 5), color);
                break;
            case "disc":
                pen.FillOval(x, y, size, size, color);
                break;
            case "star":
                pen.Fill(Paths.CreateStar(size, 0.42f).Translate(x, y), color);
                break;
            case "sun":
                pen.Fill(Paths.CreateStar(size, 0.62f, points: 12).Translate(x, y), color);
                break;
            case "moon":
                pen.Fill(Moon(size).Translate(x, y), color);
                break;
            case "arms":
                Arms(pen, x, y, size, color);
                break;
            case "cross":
                Cross(pen, Width / 2f, x, color);
                break;
            case "nordic":
                Cross(pen, Width * 0.36f, x, color);
                break;
            case "saltire":
                pen.Stroke("M-6-4L66 44M66-4L-6 44", color, x);
                break;
            case "tri":
                pen.Fill(string.Create(CultureInfo.InvariantCulture, $"M0 0L{x} 20L0 40z"), color);
                break;
            case "rhomb":
                pen.Fill(string.Create(CultureInfo.InvariantCulture, $"M{30f - x} 20L30 {20f - y}L{30f + x} 20L30 {20f + y}z"), color);
                break;
            case "line":
                pen.Stroke(string.Join(' ', words[3..]), color, x);
                break;
            case "path":
                pen.Fill(string.Join(' ', words[2..]), color);
                break;
            default:
                throw new FormatException($"Not a part of a flag: {mark}");
        }
    }

    static void Stripes(Pen pen, string letters, bool isUpright)
    {
        float width = (isUpright ? Width : Height) / letters.Length;
        for (int i = 0; i < letters.Length; i++)
        {
            // Each stripe runs to the far side, so that no gap shows between two.
            float start = i * width;
            pen.FillBox(isUpright ? start : 0f, isUpright ? 0f : start, Width, Height, colors[letters[i]]);
        }
    }

    static void Cross(Pen pen, float middle, float width, SKColor color)
    {
        pen.FillBox(middle - width / 2f, 0f, width, Height, color);
        pen.FillBox(0f, (Height - width) / 2f, Width, width, color);
    }

    static void Union(Pen pen)
    {
        pen.FillBox(0f, 0f, Width, Height, colors['n']);
        pen.Stroke("M0 0L60 40M60 0L0 40", colors['w'], 8f);
        pen.Stroke("M0 0L60 40M60 0L0 40", colors['r'], 3f);
        Cross(pen, Width / 2f, 13f, colors['w']);
        Cross(pen, Width / 2f, 8f, colors['r']);
    }

    /// <summary>A coat of arms, which at this size is a shield with a bright rim.</summary>
    static void Arms(Pen pen, float x, float y, float size, SKColor color)
    {
        SKPath shield = Paths.GetClosedPath("-8,-9! 8,-9! 8,0 0,10! -8,0");
        using var place = pen.PushTransform(x, y, size / 10f);
        pen.Stroke(shield, colors['y'], 4f);
        pen.Fill(shield, color);
    }

    static SKPath Moon(float radius) => Paths.CreateOval(0f, 0f, radius, radius).Op(Paths.CreateOval(radius * 0.32f, 0f, radius * 0.8f, radius * 0.8f), SKPathOp.Difference);

    static float Number(string[] words, int index) =>
        index < words.Length && float.TryParse(words[index], CultureInfo.InvariantCulture, out float number) ? number : 0f;
}
