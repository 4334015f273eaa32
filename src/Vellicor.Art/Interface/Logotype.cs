using SkiaSharp;

namespace Vellicor.Art;

/// <summary>The game's name in golden capitals, and the line with a jewel that is shown below the name.</summary>
static class Logotype
{
    const float Width = 640f;
    const float Height = 140f;
    const float LetterScale = 0.835f;

    /// <summary>The first letter is larger than the others.</summary>
    const float FirstLetterScale = 1.32f;

    /// <summary>The left vertical stroke that several letters have in common.</summary>
    const string Stem = "M-1 0h32l-5 9v82l5 9h-32l5-9V9z";

    /// <summary>
    /// The letters V, E, L, L, I, C, O and R as SVG paths, 100 high. The advance is the distance from the origin of a letter to that of the next one.
    /// </summary>
    static readonly (string SvgPath, float Advance)[] letters =
    [
        ("M-6 0h40l-6 9 24 62L76 9l-7-9h36l-7 9-36 91H46L2 9z", 103.5f),
        (Stem + "M22 0h42l3 27-9-9c-3-3-6-4-10-4H22zM22 42h26l7-6v29l-7-7H22zM22 86h28c5 0 8-2 11-5l9-11-4 30H22z", 81f),
        (Stem + "M22 86h26c6 0 9-2 12-6l9-13-4 33H22z", 79f),
        (Stem + "M22 86h26c6 0 9-2 12-6l9-13-4 33H22z", 79f),
        ("M1 0h32l-5 9v82l5 9H1l5-9V9z", 49f),
        ("M82 6l-1 28-8-2C69 20 61 14 50 14c-16 0-24 14-24 36s9 36 25 36c11 0 19-6 24-18l8 3-5 23c-8 5-18 8-30 8C18 102-2 82-2 50S20-2 51-2c10 0 18 2 24 6z", 99f),
        ("M50-2c32 0 52 20 52 52s-20 52-52 52S-2 82-2 50 18-2 50-2zM50 14C34 14 26 28 26 50s8 36 24 36 24-14 24-36-8-36-24-36z", 115f),
        (Stem + "M22 0h22c24 0 36 10 36 28 0 13-7 21-18 25l22 38 10 9H64L38 56H22V43h18c10 0 15-5 15-14S50 14 40 14H22z", 99f),
    ];

    public static Picture? Find(string name) => name switch
    {
        "logotype" => new Picture(new SKRect(0f, 0f, Width, Height), Pen.CreateDrawing(DrawName)),
        "logotype line" => new Picture(new SKRect(0f, 0f, 424f, 56f), Pen.CreateDrawing(DrawLine)),
        _ => null,
    };

    /// <summary>Draws all letters in layers, from the widest and darkest at the back to the golden faces in front.</summary>
    static void DrawName(Pen pen)
    {
        SKColor shadow = Color.FromHex("0B0D15");
        SKColor bronze = Color.FromHex("6B3F12");
        SKColor goldenEdge = Color.FromHex("F2C668");
        using var restore = pen.PushTransform(16f, 26f, LetterScale);
        DrawLetters(pen, offsetY: 7f, letter => DrawThickened(pen, letter, shadow, lineWidth: 22f));
        DrawLetters(pen, offsetY: 4f, letter => DrawThickened(pen, letter, bronze, lineWidth: 11f));
        DrawLetters(pen, offsetY: 0f, letter => DrawThickened(pen, letter, goldenEdge, lineWidth: 5f));
        DrawLetters(pen, offsetY: 0f, letter => FillWithGold(pen, letter));
    }

    static void FillWithGold(Pen pen, SKPath letter)
    {
        const string colorsAtPercentOfHeight = "FFFBE6@0 FFD873@42 E39A34@50 FFCF6A@100";
        using SKShader gradient = new VerticalGradient(colorsAtPercentOfHeight).CreateShader(letter.Bounds.Top, letter.Bounds.Bottom);
        pen.Fill(letter, gradient);
    }

    static void DrawLetters(Pen pen, float offsetY, Action<SKPath> drawLetter)
    {
        const float firstLetterRise = 20f;
        float x = 0f;
        for (int i = 0; i < letters.Length; i++)
        {
            bool isFirst = i == 0;
            float y = isFirst ? offsetY - firstLetterRise : offsetY;
            float scale = isFirst ? FirstLetterScale : 1f;
            using (pen.PushTransform(x, y, scale))
                drawLetter(Pen.GetSvgPath(letters[i].SvgPath));
            x += letters[i].Advance * scale;
        }
    }

    static void DrawThickened(Pen pen, SKPath letter, SKColor color, float lineWidth)
    {
        pen.Stroke(letter, color, lineWidth);
        pen.Fill(letter, color);
    }

    static void DrawLine(Pen pen)
    {
        pen.Stroke("M2 24h176M246 24h176", Color.FromHex("F2C668"), width: 3f);
        using (pen.PushTransform(212f, 26f, scale: 0.84f))
            InterfaceIcons.Find("jewel")!.Draw(pen.Canvas);
    }
}
