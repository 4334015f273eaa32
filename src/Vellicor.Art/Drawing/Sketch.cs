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
    readonly List<Action<Figure, Scheme>> steps = [];

    public Sketch(string text) : this(new Cursor(text))
    {
    }

    Sketch(Cursor text)
    {
        for (text.SkipLines(); text.Next is not ('\0' or '}'); text.SkipLines())
            steps.Add(Step(text));
    }

    public void AddTo(Figure figure, Scheme scheme)
    {
        foreach (Action<Figure, Scheme> step in steps)
            step(figure, scheme);
    }

    static Action<Figure, Scheme> Step(Cursor text) =>
        text.TakeText("at(") ? At(text)
        : text.TakeWord("each") ? Each(text)
        : text.TakeWord("if") ? If(text)
        : text.TakeWord("use") ? Use(text)
        : text.TakeWord("far") ? Far(text)
        : PartOf(text);

    static Sketch Block(Cursor text)
    {
        text.SkipSpaces();
        text.Need('{');
        var block = new Sketch(text);
        text.Need('}');
        return block;
    }

    static Action<Figure, Scheme> At(Cursor text)
    {
        Formula x = Formula.Read(text), turn = 0f, scaleX = 1f, scaleY = 1f;
        text.Need(',');
        Formula y = Formula.Read(text);
        text.SkipSpaces();
        if (text.TakeWord("rot"))
            turn = Formula.Read(text);
        text.SkipSpaces();
        if (text.TakeWord("scale"))
        {
            scaleX = scaleY = Formula.Read(text);
            if (text.Take(','))
                scaleY = Formula.Read(text);
        }
        text.Need(')');
        Sketch block = Block(text);
        return (figure, scheme) => figure.At(x.Of(scheme), y.Of(scheme), turn.Of(scheme), scaleX.Of(scheme), scaleY.Of(scheme), () => block.AddTo(figure, scheme));
    }

    /// <summary>"each x y in 1 2 3 4{...}": once with x 1 and y 2, once with x 3 and y 4.</summary>
    static Action<Figure, Scheme> Each(Cursor text)
    {
        var names = new List<string>();
        for (; !text.TakeWord("in"); text.SkipSpaces())
            names.Add(text.Name());
        var values = new List<Formula>();
        for (; text.Next != '{'; text.SkipSpaces())
            values.Add(Formula.Read(text));
        Sketch block = Block(text);
        return (figure, scheme) =>
        {
            var turn = new Scheme(scheme);
            for (int i = 0; i < values.Count; i += names.Count)
            {
                for (int j = 0; j < names.Count; j++)
                    turn.With(names[j], values[i + j].Of(scheme));
                block.AddTo(figure, turn);
            }
        };
    }

    static Action<Figure, Scheme> If(Cursor text)
    {
        Func<Scheme, bool> holds = Condition(text);
        Sketch block = Block(text);
        return (figure, scheme) =>
        {
            if (holds(scheme))
                block.AddTo(figure, scheme);
        };
    }

    static Func<Scheme, bool> Condition(Cursor text)
    {
        bool wanted = !text.Take('!');
        string name = text.Name();
        return scheme => scheme.TryNumber(name) is not (null or 0f) == wanted;
    }

    static Action<Figure, Scheme> Far(Cursor text)
    {
        Sketch block = Block(text);
        return (figure, scheme) => block.AddTo(figure, new Scheme(scheme) { Far = 0.2f });
    }

    static Action<Figure, Scheme> Use(Cursor text)
    {
        string path = text.Path();
        var colors = new List<(string Name, Tint Color)>();
        for (text.SkipSpaces(); char.IsAsciiLetter(text.Next); text.SkipSpaces())
        {
            string name = text.Name();
            text.Need('=');
            colors.Add((name, Tint.Read(text)));
        }
        return (figure, scheme) =>
        {
            var inner = new Scheme(scheme);
            foreach ((string name, Tint color) in colors)
                inner.With(name, color.Of(scheme));
            SketchBook.Find(path).AddTo(figure, inner);
        };
    }

    static Action<Figure, Scheme> PartOf(Cursor text)
    {
        Tint color = Tint.Read(text);
        float? shade = text.Next == ':' ? null : text.Number();
        text.SkipSpaces();
        float line = text.Next == ':' ? 1.25f : text.Number();
        text.Need(':');
        Outline outline = Outline.Read(text, isClosed: true);
        var marks = new List<Action<Part, Scheme>>();
        for (text.SkipToMark(); text.Take('['); text.SkipToMark())
            marks.Add(Mark(text));
        bool isOutlined = true;
        float glow = 0f;
        Tint? halo = null;
        for (; text.Take('*'); text.SkipSpaces())
        {
            if (text.TakeText("bare"))
                isOutlined = false;
            else if (text.TakeText("glow"))
            {
                glow = char.IsAsciiDigit(text.Next) ? text.Number() : 5f;
                halo = text.Take('=') ? Tint.Read(text) : color;
            }
            else
                throw text.Wrong("bare or glow expected");
        }
        return (figure, scheme) =>
        {
            Part part = figure.Add(outline.Path(scheme), color.Of(scheme), shade, line, isOutlined);
            if (halo is Tint shine)
                part.Glow(shine.Of(scheme), glow);
            foreach (Action<Part, Scheme> mark in marks)
                mark(part, scheme);
        };
    }

    static Action<Part, Scheme> Mark(Cursor text)
    {
        if (text.TakeWord("eye"))
            return Eye(text);
        Tint color = Tint.Read(text);
        float width = text.TakeText("line") ? text.Number() : 0f;
        text.SkipSpaces();
        Func<Scheme, bool>? holds = text.TakeWord("if") ? Condition(text) : null;
        text.Need(':');
        Outline outline = Outline.Read(text, isClosed: width == 0f);
        text.Need(']');
        return (part, scheme) =>
        {
            if (holds?.Invoke(scheme) == false)
                return;
            if (width > 0f)
                part.Mark(outline.Path(scheme), color.Of(scheme), width);
            else
                part.Mark(outline.Path(scheme), color.Of(scheme));
        };
    }

    /// <summary>An eye that looks ahead under an angry brow.</summary>
    static Action<Part, Scheme> Eye(Cursor text)
    {
        float x = Formula.Read(text).Of(new Scheme());
        text.Need(',');
        float y = Formula.Read(text).Of(new Scheme());
        text.SkipSpaces();
        text.Need('r');
        float size = text.Number();
        text.SkipSpaces();
        Tint color = Tint.Read(text);
        text.Need(']');
        SKPath white = Art.Outline.Oval(x, y, size, size * 1.15f);
        SKPath pupil = Art.Outline.Oval(x + size * 0.28f, y + 0.2f, size * 0.42f, size * 0.85f);
        SKPath spark = Art.Outline.Oval(x - size * 0.2f, y - size * 0.4f, size * 0.28f, size * 0.3f);
        SKPath brow = Art.Outline.Through([new(x - size * 1.5f, y - size * 1.7f), new(x + size * 1.5f, y - size * 0.8f)], [true, true], isClosed: false);
        return (part, scheme) =>
        {
            part.Mark(white, color.Of(scheme));
            part.Mark(pupil, Art.Color.Ink);
            part.Mark(spark, Art.Color.White);
            part.Mark(brow, Art.Color.Ink, size * 0.62f);
        };
    }
}
