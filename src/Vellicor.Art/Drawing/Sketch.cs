using SkiaSharp;

namespace Vellicor.Art;

/// <summary>
/// A drawing as text, one part a line:
/// <code>
/// steel 2.2: -3,-5! 0,-37! 3,-5! [steel-28 line1.3: 0,-6 0,-31] *glow5
/// </code>
/// A part has a colour, perhaps the depth of its shade and the width of its own line, an outline, and marks in brackets, filled or drawn as lines,
/// that end at its edge; "[red if angry: ...]" depends on a number of the scheme. "[eye x,y r3 yellow]" is a whole eye.
/// "*glow" gives a halo ("*glow7=red": wider, in red), "*bare" leaves the part out of the figure's thick line.
/// Between parts stand "at(x,y rot 30 scale 1.2) {...}", "each i in 0 1 2 {...}", "if crown {...}", "if !crown {...}", "use weapon/sword main=red"
/// and "far {...}" for what lies on the side turned away.
/// </summary>
sealed class Sketch
{
    readonly List<Action<InkDrawing, SketchVariables>> steps = [];

    public Sketch(string text) : this(new SketchReader(text))
    {
    }

    Sketch(SketchReader text)
    {
        for (text.SkipToNextPart(); text.Current is not ('\0' or '}'); text.SkipToNextPart())
            steps.Add(Step(text));
    }

    public void AddTo(InkDrawing figure, SketchVariables scheme)
    {
        foreach (Action<InkDrawing, SketchVariables> step in steps)
            step(figure, scheme);
    }

    static Action<InkDrawing, SketchVariables> Step(SketchReader text) =>
        text.TryReadText("at(") ? At(text)
        : text.TryReadKeyword("each") ? Each(text)
        : text.TryReadKeyword("if") ? If(text)
        : text.TryReadKeyword("use") ? Use(text)
        : text.TryReadKeyword("far") ? Far(text)
        : PartOf(text);

    static Sketch Block(SketchReader text)
    {
        text.SkipSpaces();
        text.Expect('{');
        var block = new Sketch(text);
        text.Expect('}');
        return block;
    }

    static Action<InkDrawing, SketchVariables> At(SketchReader text)
    {
        NumberExpression x = NumberExpression.Read(text), turn = 0f, scaleX = 1f, scaleY = 1f;
        text.Expect(',');
        NumberExpression y = NumberExpression.Read(text);
        text.SkipSpaces();
        if (text.TryReadKeyword("rot"))
            turn = NumberExpression.Read(text);
        text.SkipSpaces();
        if (text.TryReadKeyword("scale"))
        {
            scaleX = scaleY = NumberExpression.Read(text);
            if (text.TryRead(','))
                scaleY = NumberExpression.Read(text);
        }
        text.Expect(')');
        Sketch block = Block(text);
        return (figure, scheme) => figure.AddTransformed(x.Evaluate(scheme), y.Evaluate(scheme), turn.Evaluate(scheme), scaleX.Evaluate(scheme), scaleY.Evaluate(scheme), () => block.AddTo(figure, scheme));
    }

    /// <summary>"each x y in 1 2 3 4{...}": once with x 1 and y 2, once with x 3 and y 4.</summary>
    static Action<InkDrawing, SketchVariables> Each(SketchReader text)
    {
        var names = new List<string>();
        for (; !text.TryReadKeyword("in"); text.SkipSpaces())
            names.Add(text.ReadName());
        var values = new List<NumberExpression>();
        for (; text.Current != '{'; text.SkipSpaces())
            values.Add(NumberExpression.Read(text));
        Sketch block = Block(text);
        return (figure, scheme) =>
        {
            var turn = new SketchVariables(scheme);
            for (int i = 0; i < values.Count; i += names.Count)
            {
                for (int j = 0; j < names.Count; j++)
                    turn.Set(names[j], values[i + j].Evaluate(scheme));
                block.AddTo(figure, turn);
            }
        };
    }

    static Action<InkDrawing, SketchVariables> If(SketchReader text)
    {
        Func<SketchVariables, bool> holds = Condition(text);
        Sketch block = Block(text);
        return (figure, scheme) =>
        {
            if (holds(scheme))
                block.AddTo(figure, scheme);
        };
    }

    static Func<SketchVariables, bool> Condition(SketchReader text)
    {
        bool wanted = !text.TryRead('!');
        string name = text.ReadName();
        return scheme => scheme.FindNumber(name) is not (null or 0f) == wanted;
    }

    static Action<InkDrawing, SketchVariables> Far(SketchReader text)
    {
        Sketch block = Block(text);
        return (figure, scheme) => block.AddTo(figure, new SketchVariables(scheme) { FarSideDarkness = 0.2f });
    }

    static Action<InkDrawing, SketchVariables> Use(SketchReader text)
    {
        string path = text.ReadPath();
        var colors = new List<(string Name, ColorExpression Color)>();
        for (text.SkipSpaces(); char.IsAsciiLetter(text.Current); text.SkipSpaces())
        {
            string name = text.ReadName();
            text.Expect('=');
            colors.Add((name, ColorExpression.Read(text)));
        }
        return (figure, scheme) =>
        {
            var inner = new SketchVariables(scheme);
            foreach ((string name, ColorExpression color) in colors)
                inner.Set(name, color.Evaluate(scheme));
            SketchBook.Find(path).AddTo(figure, inner);
        };
    }

    static Action<InkDrawing, SketchVariables> PartOf(SketchReader text)
    {
        ColorExpression color = ColorExpression.Read(text);
        float? shade = text.Current == ':' ? null : text.ReadNumber();
        text.SkipSpaces();
        float line = text.Current == ':' ? 1.25f : text.ReadNumber();
        text.Expect(':');
        ShapeExpression outline = ShapeExpression.Read(text, isClosed: true);
        var marks = new List<Action<DrawingPart, SketchVariables>>();
        for (text.SkipToNextDetail(); text.TryRead('['); text.SkipToNextDetail())
            marks.Add(Mark(text));
        bool isOutlined = true;
        float glow = 0f;
        ColorExpression? halo = null;
        for (; text.TryRead('*'); text.SkipSpaces())
        {
            if (text.TryReadText("bare"))
                isOutlined = false;
            else if (text.TryReadText("glow"))
            {
                glow = char.IsAsciiDigit(text.Current) ? text.ReadNumber() : 5f;
                halo = text.TryRead('=') ? ColorExpression.Read(text) : color;
            }
            else
                throw text.CreateError("bare or glow expected");
        }
        return (figure, scheme) =>
        {
            DrawingPart part = figure.Add(outline.Evaluate(scheme), color.Evaluate(scheme), shade, line, isOutlined);
            if (halo is ColorExpression shine)
                part.SetHalo(shine.Evaluate(scheme), glow);
            foreach (Action<DrawingPart, SketchVariables> mark in marks)
                mark(part, scheme);
        };
    }

    static Action<DrawingPart, SketchVariables> Mark(SketchReader text)
    {
        if (text.TryReadKeyword("eye"))
            return Eye(text);
        ColorExpression color = ColorExpression.Read(text);
        float width = text.TryReadText("line") ? text.ReadNumber() : 0f;
        text.SkipSpaces();
        Func<SketchVariables, bool>? holds = text.TryReadKeyword("if") ? Condition(text) : null;
        text.Expect(':');
        ShapeExpression outline = ShapeExpression.Read(text, isClosed: width == 0f);
        text.Expect(']');
        return (part, scheme) =>
        {
            if (holds?.Invoke(scheme) == false)
                return;
            if (width > 0f)
                part.AddDetail(outline.Evaluate(scheme), color.Evaluate(scheme), width);
            else
                part.AddDetail(outline.Evaluate(scheme), color.Evaluate(scheme));
        };
    }

    /// <summary>An eye that looks ahead under an angry brow.</summary>
    static Action<DrawingPart, SketchVariables> Eye(SketchReader text)
    {
        float x = NumberExpression.Read(text).Evaluate(new SketchVariables());
        text.Expect(',');
        float y = NumberExpression.Read(text).Evaluate(new SketchVariables());
        text.SkipSpaces();
        text.Expect('r');
        float size = text.ReadNumber();
        text.SkipSpaces();
        ColorExpression color = ColorExpression.Read(text);
        text.Expect(']');
        SKPath white = Paths.CreateOval(x, y, size, size * 1.15f);
        SKPath pupil = Paths.CreateOval(x + size * 0.28f, y + 0.2f, size * 0.42f, size * 0.85f);
        SKPath spark = Paths.CreateOval(x - size * 0.2f, y - size * 0.4f, size * 0.28f, size * 0.3f);
        SKPath brow = Paths.CreateCurve([new(x - size * 1.5f, y - size * 1.7f), new(x + size * 1.5f, y - size * 0.8f)], [true, true], isClosed: false);
        return (part, scheme) =>
        {
            part.AddDetail(white, color.Evaluate(scheme));
            part.AddDetail(pupil, Art.Color.Ink);
            part.AddDetail(spark, Art.Color.White);
            part.AddDetail(brow, Art.Color.Ink, size * 0.62f);
        };
    }
}
