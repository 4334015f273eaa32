using System.Globalization;
using SkiaSharp;

namespace Vellicor.Art;

/// <summary>Draws the flags of countries from the text of the <see cref="FlagTable"/>.</summary>
static class Flags
{
    const float Width = 60f;
    const float Height = 40f;
    const float EdgeWidth = 2f;

    /// <summary>The shield of a coat of arms, in the notation of <see cref="ShapeExpression"/>.</summary>
    const string ShieldOutline = "-8,-9! 8,-9! 8,0 0,10! -8,0";

    /// <summary>The text of each flag by the lower-case code of its country.</summary>
    static readonly Dictionary<string, string> flags = TextTable.Parse(FlagTable.Rows);

    static readonly Dictionary<char, SKColor> colors = new()
    {
        ['w'] = Color.FromHex("FFFFFF"),
        ['r'] = Color.FromHex("DC3540"),
        ['m'] = Color.FromHex("8E1F38"),
        ['b'] = Color.FromHex("2E5FB8"),
        ['n'] = Color.FromHex("1F2F6E"),
        ['s'] = Color.FromHex("6EB4EA"),
        ['t'] = Color.FromHex("2FA0A8"),
        ['g'] = Color.FromHex("2F9A4E"),
        ['e'] = Color.FromHex("1E5E3A"),
        ['y'] = Color.FromHex("FFD03C"),
        ['o'] = Color.FromHex("F2873A"),
        ['c'] = Color.FromHex("8A5834"),
        ['k'] = Color.FromHex("221E2C"),
        ['a'] = Color.FromHex("9AA3B5"),
    };

    public static IEnumerable<string> Names => flags.Keys;

    [Pictures("Flag")]
    public static Picture? Find(string countryCode)
    {
        if (!flags.TryGetValue(countryCode, out string? text))
            return null;
        var cloth = new SKRect(-Width / 2f, -Height / 2f, Width / 2f, Height / 2f);
        SKRect bounds = SKRect.Inflate(cloth, EdgeWidth + 1f, EdgeWidth + 1f);
        return new Picture(bounds, Pen.CreateDrawing(pen => DrawFlag(pen, text)));
    }

    static void DrawFlag(Pen pen, string text)
    {
        using var restore = pen.PushTransform(-Width / 2f, -Height / 2f);
        using SKPath cloth = Paths.CreateBox(0f, 0f, Width, Height, radius: 5f);
        pen.Stroke(cloth, Color.Ink, EdgeWidth * 2f);
        pen.Canvas.ClipPath(cloth, SKClipOperation.Intersect, antialias: true);
        foreach (string part in text.Split(" | "))
            DrawPart(pen, part);
        DrawShine(pen);
    }

    /// <summary>Makes the upper half lighter and the lower half darker.</summary>
    static void DrawShine(Pen pen)
    {
        SKColor light = SKColors.White;
        SKColor shade = SKColors.Black;
        pen.FillGradient(new SKRect(0f, 0f, Width, Height),
            (0f, light.WithOpacity(0.22f)), (0.5f, light.WithOpacity(0f)), (0.5f, shade.WithOpacity(0f)), (1f, shade.WithOpacity(0.16f)));
    }

    /// <param name="part">One part of the text between "|", such as "disc r 30 20 9". <see cref="FlagTable"/> lists all kinds of parts.</param>
    static void DrawPart(Pen pen, string part)
    {
        string[] words = part.Trim().Split(' ');
        string kind = words[0];
        if (kind == "uk")
        {
            using var restore = pen.PushTransform(0f, 0f, scale: ParseNumber(words, 1) / Width);
            DrawUnionJack(pen);
            return;
        }

        SKColor color = colors[words[1][0]];
        float firstNumber = ParseNumber(words, 2);
        float secondNumber = ParseNumber(words, 3);
        float thirdNumber = ParseNumber(words, 4);
        float fourthNumber = ParseNumber(words, 5);
        switch (kind)
        {
            case "h":
                DrawHorizontalStripes(pen, words[1]);
                break;
            case "v":
                DrawVerticalStripes(pen, words[1]);
                break;
            case "box":
                pen.FillBox(left: firstNumber, top: secondNumber, width: thirdNumber, height: fourthNumber, color);
                break;
            case "disc":
                pen.FillOval(centerX: firstNumber, centerY: secondNumber, radiusX: thirdNumber, radiusY: thirdNumber, color);
                break;
            case "star":
                pen.Fill(Paths.CreateStar(radius: thirdNumber, innerRatio: 0.42f).Translate(x: firstNumber, y: secondNumber), color);
                break;
            case "sun":
                pen.Fill(Paths.CreateStar(radius: thirdNumber, innerRatio: 0.62f, points: 12).Translate(x: firstNumber, y: secondNumber), color);
                break;
            case "moon":
                pen.Fill(CreateMoon(radius: thirdNumber).Translate(x: firstNumber, y: secondNumber), color);
                break;
            case "arms":
                DrawCoatOfArms(pen, x: firstNumber, y: secondNumber, halfHeight: thirdNumber, color);
                break;
            case "cross":
                DrawCross(pen, Width / 2f, barWidth: firstNumber, color);
                break;
            case "nordic":
                DrawCross(pen, Width * 0.36f, barWidth: firstNumber, color);
                break;
            case "saltire":
                pen.Stroke("M-6-4L66 44M66-4L-6 44", color, width: firstNumber);
                break;
            case "tri":
                pen.Fill(string.Create(CultureInfo.InvariantCulture, $"M0 0L{firstNumber} 20L0 40z"), color);
                break;
            case "rhomb":
                pen.Fill(string.Create(CultureInfo.InvariantCulture, $"M{30f - firstNumber} 20L30 {20f - secondNumber}L{30f + firstNumber} 20L30 {20f + secondNumber}z"), color);
                break;
            case "line":
                pen.Stroke(string.Join(' ', words[3..]), color, width: firstNumber);
                break;
            case "path":
                pen.Fill(string.Join(' ', words[2..]), color);
                break;
            default:
                throw new FormatException($"Not a part of a flag: {part}");
        }
    }

    /// <summary>The word with this index as a number, or 0 if there is no such word or if it isn't a number.</summary>
    static float ParseNumber(string[] words, int index) =>
        index < words.Length && float.TryParse(words[index], CultureInfo.InvariantCulture, out float number) ? number : 0f;

    /// <param name="colorLetters">A letter for each stripe, from top to bottom.</param>
    static void DrawHorizontalStripes(Pen pen, string colorLetters)
    {
        float stripeHeight = Height / colorLetters.Length;
        for (int i = 0; i < colorLetters.Length; i++)
            pen.FillBox(0f, i * stripeHeight, Width, Height, colors[colorLetters[i]]);    // reaches under the next stripe, so that no gap shows
    }

    /// <param name="colorLetters">A letter for each stripe, from left to right.</param>
    static void DrawVerticalStripes(Pen pen, string colorLetters)
    {
        float stripeWidth = Width / colorLetters.Length;
        for (int i = 0; i < colorLetters.Length; i++)
            pen.FillBox(i * stripeWidth, 0f, Width, Height, colors[colorLetters[i]]);    // reaches under the next stripe, so that no gap shows
    }

    /// <param name="centerX">The middle of the upright bar.</param>
    static void DrawCross(Pen pen, float centerX, float barWidth, SKColor color)
    {
        pen.FillBox(centerX - barWidth / 2f, 0f, barWidth, Height, color);
        pen.FillBox(0f, (Height - barWidth) / 2f, Width, barWidth, color);
    }

    static void DrawUnionJack(Pen pen)
    {
        const string diagonals = "M0 0L60 40M60 0L0 40";
        SKColor white = colors['w'];
        SKColor red = colors['r'];
        SKColor navyBlue = colors['n'];
        pen.FillBox(0f, 0f, Width, Height, navyBlue);
        pen.Stroke(diagonals, white, width: 8f);
        pen.Stroke(diagonals, red, width: 3f);
        DrawCross(pen, centerX: Width / 2f, barWidth: 13f, white);
        DrawCross(pen, centerX: Width / 2f, barWidth: 8f, red);
    }

    /// <summary>Draws a shield with a bright rim: a coat of arms is too small to show more.</summary>
    static void DrawCoatOfArms(Pen pen, float x, float y, float halfHeight, SKColor color)
    {
        SKPath shield = Paths.GetClosedPath(ShieldOutline);
        using var restore = pen.PushTransform(x, y, halfHeight / 10f);
        pen.Stroke(shield, colors['y'], width: 4f);
        pen.Fill(shield, color);
    }

    /// <summary>A crescent that is open to the right: a disc without the part that a smaller disc covers.</summary>
    static SKPath CreateMoon(float radius)
    {
        using SKPath disc = Paths.CreateOval(0f, 0f, radius, radius);
        using SKPath hole = Paths.CreateOval(radius * 0.32f, 0f, radius * 0.8f, radius * 0.8f);
        return disc.Op(hole, SKPathOp.Difference);
    }
}
