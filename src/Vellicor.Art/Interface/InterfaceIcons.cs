using SkiaSharp;

namespace Vellicor.Art;

/// <summary>Draws the icons of the interface from the text of the <see cref="IconTable"/>.</summary>
static class InterfaceIcons
{
    const float DefaultEdgeWidth = 3.2f;
    const float DefaultShadeHeight = 6f;

    /// <summary>An instruction that begins with this word draws a detail. Details are only visible within the shape that the instruction above them draws.</summary>
    const string DetailPrefix = "in ";

    /// <summary>The light and the dark tone of each colour in which icons are drawn.</summary>
    static readonly Dictionary<string, (SKColor Light, SKColor Dark)> tones = new()
    {
        ["gold"] = CreateTones("FFD873", "D9922B"),
        ["amber"] = CreateTones("F2B45A", "B8752B"),
        ["bronze"] = CreateTones("D99A63", "9A5F33"),
        ["silver"] = CreateTones("D8E0EE", "8796B2"),
        ["steel"] = CreateTones("E3EAF4", "93A3BD"),
        ["steel dark"] = CreateTones("A9B6CB", "66758F"),
        ["wood"] = CreateTones("A8764A", "714A2C"),
        ["leather"] = CreateTones("B98352", "7F5433"),
        ["red"] = CreateTones("E8705C", "A83B35"),
        ["blue"] = CreateTones("7FC0F5", "3C78C4"),
        ["deep"] = CreateTones("5A83D6", "34509A"),
        ["green"] = CreateTones("8CD07A", "4A8F4C"),
        ["violet"] = CreateTones("C79BF2", "8454C2"),
        ["parchment"] = CreateTones("F6E9CB", "CFB587"),
        ["white"] = CreateTones("FFFFFF", "CBD5E6"),
        ["dark"] = CreateTones("59617A", "363C52"),
        ["teal"] = CreateTones("7FE0D2", "3A9C9A"),
        ["bone"] = CreateTones("F2E7D0", "BFAE8E"),
        ["skin"] = CreateTones("FFD9B5", "E8A983"),
    };

    static (SKColor, SKColor) CreateTones(string light, string dark) => (Color.FromHex(light), Color.FromHex(dark));

    [Pictures("Icon")]
    public static Picture? Find(string name) => IconTable.Icons.TryGetValue(name, out string? text) ? CreatePicture(text) : Logotype.Find(name);

    /// <summary>Creates an icon from text in the notation of the <see cref="IconTable"/>.</summary>
    public static Picture CreatePicture(string text) => new(IconFrame.Bounds, Pen.CreateDrawing(pen =>
    {
        using (pen.PushTransform(-IconFrame.HalfSize, -IconFrame.HalfSize))
            DrawIcon(pen, text);
    }));

    static void DrawIcon(Pen pen, string text)
    {
        using var restore = new SKAutoCanvasRestore(pen.Canvas, doSave: true);    // an icon may rotate what follows within it
        string[] lines = text.Split('\n', StringSplitOptions.TrimEntries);
        int shapeIndex = 0;
        while (shapeIndex < lines.Length)
        {
            int detailsStart = shapeIndex + 1;
            int detailsEnd = detailsStart;
            while (detailsEnd < lines.Length && lines[detailsEnd].StartsWith(DetailPrefix, StringComparison.Ordinal))
                detailsEnd++;
            DrawInstruction(pen, new IconInstruction(lines[shapeIndex]), linesOfDetails: lines.AsSpan()[detailsStart..detailsEnd]);
            shapeIndex = detailsEnd;
        }
    }

    /// <param name="linesOfDetails">The lines below the instruction that draw details within its shape.</param>
    static void DrawInstruction(Pen pen, IconInstruction instruction, ReadOnlySpan<string> linesOfDetails)
    {
        switch (instruction.FirstWord)
        {
            case "turn":
                pen.Canvas.RotateDegrees(instruction.GetNumber(0), IconFrame.HalfSize, IconFrame.HalfSize);
                break;
            case "icon":
                DrawOtherIcon(pen, instruction);
                break;
            case "line" or "dash" or "rope" or "fill":
                DrawPlainShape(pen, instruction);
                break;
            default:
                DrawShapeInTwoTones(pen, instruction, linesOfDetails);
                break;
        }
    }

    static void DrawOtherIcon(Pen pen, IconInstruction instruction)
    {
        string iconName = instruction.WordsAfterFirst;
        float x = instruction.GetNumber(0);
        float y = instruction.GetNumber(1);
        float scale = instruction.GetNumber(2);
        bool isMirrored = scale < 0f;
        using (pen.PushTransform(x, y, MathF.Abs(scale), isMirrored: isMirrored))
            DrawIcon(pen, IconTable.Icons[iconName]);
    }

    static void DrawPlainShape(Pen pen, IconInstruction instruction)
    {
        SKPath shape = instruction.GetShape();
        SKColor color = instruction.GetColor();
        float lineWidth = instruction.GetNumber(0);
        switch (instruction.Command)
        {
            case "fill":
                pen.Fill(shape, color);
                break;
            case "dash":
                pen.StrokeDashed(shape, color, lineWidth, dash: 4f, gap: 5f);
                break;
            case "rope":
                pen.Stroke(shape, Color.Ink, lineWidth + 2f * DefaultEdgeWidth);
                pen.Stroke(shape, color, lineWidth);
                break;
            default:
                pen.Stroke(shape, color, lineWidth);
                break;
        }
    }

    static void DrawShapeInTwoTones(Pen pen, IconInstruction instruction, ReadOnlySpan<string> linesOfDetails)
    {
        string toneName = instruction.Command;
        (SKColor light, SKColor dark) = tones[toneName];
        float shadeHeight = instruction.GetNumber(0, DefaultShadeHeight);
        float edgeWidth = instruction.GetNumber(1, DefaultEdgeWidth);
        SKPath shape = instruction.GetShape();

        // The shape is filled with the dark tone first, and then with the light tone, which is moved a little. So a dark strip remains: at the right side after a
        // move of 4 units to the left, or at the bottom after a move up.
        const float lightOffsetForShadeAtRight = -4f, lightOffsetForShadeBelow = 1.5f;
        bool hasShadeBelow = shadeHeight != 0f;
        float lightOffsetX = hasShadeBelow ? lightOffsetForShadeBelow : lightOffsetForShadeAtRight;
        using (new SKAutoCanvasRestore(pen.Canvas, doSave: true))
        {
            pen.Canvas.ClipPath(shape, SKClipOperation.Intersect, antialias: true);
            pen.Fill(shape, dark);
            using (pen.PushTransform(lightOffsetX, -shadeHeight))
                pen.Fill(shape, light);
            foreach (string line in linesOfDetails)
                DrawPlainShape(pen, new IconInstruction(line[DetailPrefix.Length..]));
        }
        if (edgeWidth > 0f)
            pen.Stroke(shape, Color.Ink, edgeWidth);
    }
}
