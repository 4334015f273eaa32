using SkiaSharp;

namespace Vellicor.Art;

/// <summary>Draws the interface's icons from their notation, see <see cref="IconTable"/>.</summary>
static class InterfaceIcons
{
    const float Half = 32f, Edge = 3.2f, Lift = 6f;

    static readonly Dictionary<string, (SKColor Light, SKColor Dark)> tones = new()
    {
        ["gold"] = Tones("FFD873", "D9922B"),
        ["amber"] = Tones("F2B45A", "B8752B"),
        ["bronze"] = Tones("D99A63", "9A5F33"),
        ["silver"] = Tones("D8E0EE", "8796B2"),
        ["steel"] = Tones("E3EAF4", "93A3BD"),
        ["steel dark"] = Tones("A9B6CB", "66758F"),
        ["wood"] = Tones("A8764A", "714A2C"),
        ["leather"] = Tones("B98352", "7F5433"),
        ["red"] = Tones("E8705C", "A83B35"),
        ["blue"] = Tones("7FC0F5", "3C78C4"),
        ["deep"] = Tones("5A83D6", "34509A"),
        ["green"] = Tones("8CD07A", "4A8F4C"),
        ["violet"] = Tones("C79BF2", "8454C2"),
        ["parchment"] = Tones("F6E9CB", "CFB587"),
        ["white"] = Tones("FFFFFF", "CBD5E6"),
        ["dark"] = Tones("59617A", "363C52"),
        ["teal"] = Tones("7FE0D2", "3A9C9A"),
        ["bone"] = Tones("F2E7D0", "BFAE8E"),
        ["skin"] = Tones("FFD9B5", "E8A983"),
    };

    [Pictures("Icon")]
    public static Picture? Find(string name) => IconTable.Table.TryGetValue(name, out string? shapes) ? Picture(shapes) : Logotype.Find(name);

    public static Picture Picture(string shapes) => new(new SKRect(-Half, -Half, Half, Half), Pen.CreateDrawing(pen =>
    {
        using (pen.PushTransform(-Half, -Half))
            Draw(pen, shapes);
    }));

    static void Draw(Pen pen, string shapes)
    {
        using var all = new SKAutoCanvasRestore(pen.Canvas, doSave: true);
        string[] rows = shapes.Split('\n', StringSplitOptions.TrimEntries);
        for (int i = 0; i < rows.Length; i++)
        {
            int marks = i + 1;
            while (marks < rows.Length && rows[marks].StartsWith("in ", StringComparison.Ordinal))
                marks++;
            Draw(pen, new IconInstruction(rows[i]), rows.AsSpan()[(i + 1)..marks]);
            i = marks - 1;
        }
    }

    static void Draw(Pen pen, IconInstruction row, ReadOnlySpan<string> marks)
    {
        switch (row.Words.Split(' ')[0])
        {
            case "turn":
                pen.Canvas.RotateDegrees(row.Number(0), Half, Half);
                break;
            case "icon":
                using (pen.PushTransform(row.Number(0), row.Number(1), MathF.Abs(row.Number(2)), isMirrored: row.Number(2) < 0f))
                    Draw(pen, IconTable.Table[row.Words["icon ".Length..]]);
                break;
            case "line" or "dash" or "rope" or "fill":
                Mark(pen, row);
                break;
            default:
                TwoTones(pen, row, marks);
                break;
        }
    }

    static void Mark(Pen pen, IconInstruction row)
    {
        SKPath shape = row.Shape();
        switch (row.Words)
        {
            case "fill":
                pen.Fill(shape, row.Color);
                return;
            case "dash":
                pen.StrokeDashed(shape, row.Color, row.Number(0), dash: 4f, gap: 5f);
                return;
            case "rope":
                pen.Stroke(shape, Color.Ink, row.Number(0) + 2f * Edge);
                break;
        }
        pen.Stroke(shape, row.Color, row.Number(0));
    }

    static void TwoTones(Pen pen, IconInstruction row, ReadOnlySpan<string> marks)
    {
        (SKColor light, SKColor dark) = tones[row.Words];
        float lift = row.Number(0, Lift), edge = row.Number(1, Edge);
        SKPath shape = row.Shape();
        using (new SKAutoCanvasRestore(pen.Canvas, doSave: true))
        {
            pen.Canvas.ClipPath(shape, SKClipOperation.Intersect, antialias: true);
            pen.Fill(shape, dark);
            using (pen.PushTransform(lift == 0f ? -4f : 1.5f, -lift))
                pen.Fill(shape, light);
            foreach (string mark in marks)
                Mark(pen, new IconInstruction(mark["in ".Length..]));
        }
        if (edge > 0f)
            pen.Stroke(shape, Color.Ink, edge);
    }

    static (SKColor, SKColor) Tones(string light, string dark) => (Color.FromHex(light), Color.FromHex(dark));
}
