using System.Globalization;
using SkiaSharp;

namespace Vellicor.Art;

/// <summary>Draws the flags of <see cref="FlagTable"/>.</summary>
static class Flags
{
    const float Width = 60f, Height = 40f, Edge = 2f;

    static readonly Dictionary<string, string> rows = Art.Rows.Read(FlagTable.Rows);

    static readonly Dictionary<char, SKColor> colours = new()
    {
        ['w'] = Colour.Of("FFFFFF"), ['r'] = Colour.Of("DC3540"), ['m'] = Colour.Of("8E1F38"), ['b'] = Colour.Of("2E5FB8"),
        ['n'] = Colour.Of("1F2F6E"), ['s'] = Colour.Of("6EB4EA"), ['t'] = Colour.Of("2FA0A8"), ['g'] = Colour.Of("2F9A4E"),
        ['e'] = Colour.Of("1E5E3A"), ['y'] = Colour.Of("FFD03C"), ['o'] = Colour.Of("F2873A"), ['c'] = Colour.Of("8A5834"),
        ['k'] = Colour.Of("221E2C"), ['a'] = Colour.Of("9AA3B5"),
    };

    public static IEnumerable<string> Names => rows.Keys;

    [Pictures("Flag")]
    public static Picture? Find(string code) => !rows.TryGetValue(code, out string? row) ? null :
        new Picture(SKRect.Inflate(new SKRect(-Width / 2f, -Height / 2f, Width / 2f, Height / 2f), Edge + 1f, Edge + 1f), Pen.Hold(pen =>
        {
            using var middle = pen.At(-Width / 2f, -Height / 2f);
            SKPath cloth = Outline.Box(0f, 0f, Width, Height, 5f);
            pen.Line(cloth, Colour.Ink, Edge * 2f);
            pen.Canvas.ClipPath(cloth, SKClipOperation.Intersect, antialias: true);
            foreach (string mark in row.Split(" | "))
                Draw(pen, mark);
            pen.Fade(new SKRect(0f, 0f, Width, Height),
                (0f, Colour.White.Faint(0.22f)), (0.5f, Colour.White.Faint(0f)), (0.5f, SKColors.Black.Faint(0f)), (1f, SKColors.Black.Faint(0.16f)));
        }));

    static void Draw(Pen pen, string mark)
    {
        string[] words = mark.Trim().Split(' ');
        if (words[0] == "uk")
        {
            using var small = pen.At(0f, 0f, Number(words, 1) / Width);
            Union(pen);
            return;
        }
        SKColor colour = colours[words[1][0]];
        float x = Number(words, 2), y = Number(words, 3), size = Number(words, 4);
        switch (words[0])
        {
            case "h" or "v":
                Stripes(pen, words[1], isUpright: words[0] == "v");
                break;
            case "box":
                pen.Box(x, y, size, Number(words, 5), colour);
                break;
            case "disc":
                pen.Oval(x, y, size, size, colour);
                break;
            case "star":
                pen.Fill(Shapes.Star(size, 0.42f).Moved(x, y), colour);
                break;
            case "sun":
                pen.Fill(Shapes.Star(size, 0.62f, points: 12).Moved(x, y), colour);
                break;
            case "moon":
                pen.Fill(Moon(size).Moved(x, y), colour);
                break;
            case "arms":
                Arms(pen, x, y, size, colour);
                break;
            case "cross":
                Cross(pen, Width / 2f, x, colour);
                break;
            case "nordic":
                Cross(pen, Width * 0.36f, x, colour);
                break;
            case "saltire":
                pen.Line("M-6-4L66 44M66-4L-6 44", colour, x);
                break;
            case "tri":
                pen.Fill(string.Create(CultureInfo.InvariantCulture, $"M0 0L{x} 20L0 40z"), colour);
                break;
            case "rhomb":
                pen.Fill(string.Create(CultureInfo.InvariantCulture, $"M{30f - x} 20L30 {20f - y}L{30f + x} 20L30 {20f + y}z"), colour);
                break;
            case "line":
                pen.Line(string.Join(' ', words[3..]), colour, x);
                break;
            case "path":
                pen.Fill(string.Join(' ', words[2..]), colour);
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
            pen.Box(isUpright ? start : 0f, isUpright ? 0f : start, Width, Height, colours[letters[i]]);
        }
    }

    static void Cross(Pen pen, float middle, float width, SKColor colour)
    {
        pen.Box(middle - width / 2f, 0f, width, Height, colour);
        pen.Box(0f, (Height - width) / 2f, Width, width, colour);
    }

    static void Union(Pen pen)
    {
        pen.Box(0f, 0f, Width, Height, colours['n']);
        pen.Line("M0 0L60 40M60 0L0 40", colours['w'], 8f);
        pen.Line("M0 0L60 40M60 0L0 40", colours['r'], 3f);
        Cross(pen, Width / 2f, 13f, colours['w']);
        Cross(pen, Width / 2f, 8f, colours['r']);
    }

    /// <summary>A coat of arms, which at this size is a shield with a bright rim.</summary>
    static void Arms(Pen pen, float x, float y, float size, SKColor colour)
    {
        SKPath shield = Outline.Closed("-8,-9! 8,-9! 8,0 0,10! -8,0");
        using var place = pen.At(x, y, size / 10f);
        pen.Line(shield, colours['y'], 4f);
        pen.Fill(shield, colour);
    }

    static SKPath Moon(float radius) => Outline.Oval(0f, 0f, radius, radius).Op(Outline.Oval(radius * 0.32f, 0f, radius * 0.8f, radius * 0.8f), SKPathOp.Difference);

    static float Number(string[] words, int index) =>
        index < words.Length && float.TryParse(words[index], CultureInfo.InvariantCulture, out float number) ? number : 0f;
}
