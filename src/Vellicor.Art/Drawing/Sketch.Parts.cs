using SkiaSharp;

namespace Vellicor.Art;

sealed partial class Sketch
{
    const float DefaultLineWidth = 1.25f;
    const float DefaultHaloRadius = 5f;

    static Action<InkDrawing, SketchVariables> ReadPart(SketchReader reader)
    {
        ColorExpression color = ColorExpression.Read(reader);
        float? shadeDepth = ReadNumberUnlessAtColon(reader);
        reader.SkipSpaces();
        float lineWidth = ReadNumberUnlessAtColon(reader) ?? DefaultLineWidth;
        reader.Expect(':');
        ShapeExpression outline = ShapeExpression.Read(reader, isClosed: true);
        List<Action<DrawingPart, SketchVariables>> details = ReadDetails(reader);
        (bool isOutlined, float haloRadius, ColorExpression haloColor) = ReadOptions(reader, usualHaloColor: color);

        return (drawing, variables) =>
        {
            DrawingPart part = drawing.Add(outline.Evaluate(variables), color.Evaluate(variables), shadeDepth, lineWidth, isOutlined);
            if (haloRadius > 0f)
                part.SetHalo(haloColor.Evaluate(variables), haloRadius);
            foreach (Action<DrawingPart, SketchVariables> addDetail in details)
                addDetail(part, variables);
        };
    }

    /// <summary>
    /// Reads a number that may stand between the colour of a part and the colon: its shade depth or its line width. Returns null if the colon comes next.
    /// </summary>
    static float? ReadNumberUnlessAtColon(SketchReader reader) => reader.Current == ':' ? null : reader.ReadNumber();

    /// <summary>Reads the options that may follow a part: "*bare" leaves it out of the thick ink outline, and "*glow" gives it a halo.</summary>
    static (bool IsOutlined, float HaloRadius, ColorExpression HaloColor) ReadOptions(SketchReader reader, ColorExpression usualHaloColor)
    {
        bool isOutlined = true;
        float haloRadius = 0f;
        ColorExpression haloColor = usualHaloColor;
        while (reader.TryRead('*'))
        {
            if (reader.TryReadPrefix("bare"))
            {
                isOutlined = false;
            }
            else if (reader.TryReadPrefix("glow"))
            {
                haloRadius = char.IsAsciiDigit(reader.Current) ? reader.ReadNumber() : DefaultHaloRadius;
                haloColor = reader.TryRead('=') ? ColorExpression.Read(reader) : usualHaloColor;
            }
            else
            {
                throw reader.CreateError("bare or glow expected");
            }
            reader.SkipSpaces();
        }
        return (isOutlined, haloRadius, haloColor);
    }

    static List<Action<DrawingPart, SketchVariables>> ReadDetails(SketchReader reader)
    {
        var details = new List<Action<DrawingPart, SketchVariables>>();
        reader.SkipBlanksBeforeDetail();
        while (reader.TryRead('['))
        {
            details.Add(reader.TryReadWord("eye") ? ReadEye(reader) : ReadDetail(reader));
            reader.SkipBlanksBeforeDetail();
        }
        return details;
    }

    /// <summary>
    /// Reads a detail of a part, whose opening bracket has already been read: a filled shape such as "red: ...]", or a line such as "red line1.3: ...]". With
    /// "if", as in "red if angry: ...]", the detail is only drawn under a condition.
    /// </summary>
    static Action<DrawingPart, SketchVariables> ReadDetail(SketchReader reader)
    {
        ColorExpression color = ColorExpression.Read(reader);
        bool isLine = reader.TryReadPrefix("line");
        float lineWidth = isLine ? reader.ReadNumber() : 0f;
        reader.SkipSpaces();
        bool isConditional = reader.TryReadWord("if");
        Func<SketchVariables, bool>? condition = isConditional ? ReadCondition(reader) : null;
        reader.Expect(':');
        ShapeExpression shape = ShapeExpression.Read(reader, isClosed: !isLine);
        reader.Expect(']');

        return (part, variables) =>
        {
            if (condition is not null && !condition(variables))
                return;
            if (isLine)
                part.AddDetail(shape.Evaluate(variables), color.Evaluate(variables), lineWidth);
            else
                part.AddDetail(shape.Evaluate(variables), color.Evaluate(variables));
        };
    }

    /// <summary>
    /// Reads an eye, whose beginning "[eye " has already been read. The rest, such as "x,y r3 yellow]", gives its centre, its radius and its colour. The eye
    /// looks to the right under an angry brow.
    /// </summary>
    static Action<DrawingPart, SketchVariables> ReadEye(SketchReader reader)
    {
        var noVariables = new SketchVariables();
        float x = NumberExpression.Read(reader).Evaluate(noVariables);
        reader.Expect(',');
        float y = NumberExpression.Read(reader).Evaluate(noVariables);
        reader.SkipSpaces();
        reader.Expect('r');
        float radius = reader.ReadNumber();
        reader.SkipSpaces();
        ColorExpression color = ColorExpression.Read(reader);
        reader.Expect(']');

        SKPath eyeball = Paths.CreateOval(x, y, radius, radius * 1.15f);
        SKPath pupil = Paths.CreateOval(x + radius * 0.28f, y + 0.2f, radius * 0.42f, radius * 0.85f);
        SKPath reflection = Paths.CreateOval(x - radius * 0.2f, y - radius * 0.4f, radius * 0.28f, radius * 0.3f);
        SKPoint[] browEnds = [new(x - radius * 1.5f, y - radius * 1.7f), new(x + radius * 1.5f, y - radius * 0.8f)];
        SKPath brow = Paths.CreateCurve(browEnds, isCorner: [true, true], isClosed: false);
        float browWidth = radius * 0.62f;

        return (part, variables) =>
        {
            part.AddDetail(eyeball, color.Evaluate(variables));
            part.AddDetail(pupil, Color.Ink);
            part.AddDetail(reflection, SKColors.White);
            part.AddDetail(brow, Color.Ink, browWidth);
        };
    }
}
