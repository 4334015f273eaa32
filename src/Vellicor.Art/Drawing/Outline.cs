using SkiaSharp;

namespace Vellicor.Art;

/// <summary>
/// A shape as text. "x,y x,y! x,y": a smooth line through points, where "!" makes a corner. "e(x,y,width,height)": an ellipse by its half axes.
/// "r(x,y,width,height,radius)": a rounded box. "band3(...)": a line thickened to 3.
/// </summary>
sealed class Outline
{
    static readonly Dictionary<(string, bool), SKPath> known = [];

    readonly Func<Scheme, SKPath> draw;
    readonly SKPath? ready;    // a shape without names in it is drawn once

    Outline(bool isFixed, Func<Scheme, SKPath> draw)
    {
        this.draw = draw;
        if (isFixed)
            ready = Settled(draw(new Scheme()));
    }

    public SKPath Path(Scheme scheme) => ready ?? draw(scheme);

    /// <summary>A closed shape without names in it, drawn once.</summary>
    public static SKPath Closed(string text) => Known(text, isClosed: true);

    /// <summary>A line without names in it, drawn once.</summary>
    public static SKPath Open(string text) => Known(text, isClosed: false);

    public static Outline Read(Cursor text, bool isClosed)
    {
        text.SkipSpaces();
        if (text.TakeShape("e("))
        {
            Formula[] oval = Arguments(text, 4);
            return new(oval.All(part => part.IsFixed), scheme => Oval(oval[0].Of(scheme), oval[1].Of(scheme), oval[2].Of(scheme), oval[3].Of(scheme)));
        }
        if (text.TakeShape("r("))
        {
            Formula[] box = Arguments(text, 5);
            return new(box.All(part => part.IsFixed), scheme => Box(box[0].Of(scheme), box[1].Of(scheme), box[2].Of(scheme), box[3].Of(scheme), box[4].Of(scheme)));
        }
        if (text.TakeShape("band"))
        {
            float width = text.Number();
            text.Need('(');
            Outline line = Read(text, isClosed: false);
            text.Need(')');
            return new(line.ready is not null, scheme => Band(line.Path(scheme), width));
        }
        return Points(text, isClosed);
    }

    public static SKPath Oval(float x, float y, float width, float height)
    {
        var path = new SKPathBuilder();
        path.AddOval(new SKRect(x - width, y - height, x + width, y + height));
        return path.Detach();
    }

    public static SKPath Box(float x, float y, float width, float height, float radius)
    {
        var path = new SKPathBuilder();
        path.AddRoundRect(new SKRoundRect(new SKRect(x, y, x + width, y + height), radius));
        return path.Detach();
    }

    /// <summary>A line thickened to a shape with round ends.</summary>
    public static SKPath Band(SKPath line, float width)
    {
        using var pen = new SKPaint { Style = SKPaintStyle.Stroke, StrokeWidth = width, StrokeCap = SKStrokeCap.Round, StrokeJoin = SKStrokeJoin.Round };
        return pen.GetFillPath(line);
    }

    /// <summary>A line through points: at a smooth one it runs in the direction from the point before to the point after.</summary>
    public static SKPath Through(ReadOnlySpan<SKPoint> points, ReadOnlySpan<bool> corners, bool isClosed)
    {
        const float smoothHandle = 0.36f, cornerHandle = 1f / 3f;
        var path = new SKPathBuilder();
        path.MoveTo(points[0]);
        int pieces = isClosed ? points.Length : points.Length - 1;
        for (int i = 0; i < pieces; i++)
        {
            int next = (i + 1) % points.Length;
            SKPoint from = points[i], to = points[next], way = to - from;
            if (corners[i] && corners[next])
            {
                path.LineTo(to);
                continue;
            }
            SKPoint start = corners[i] ? Times(way, cornerHandle) : Times(Direction(points, i, isClosed), way.Length * smoothHandle);
            SKPoint end = corners[next] ? Times(way, cornerHandle) : Times(Direction(points, next, isClosed), way.Length * smoothHandle);
            path.CubicTo(from + start, to - end, to);
        }
        if (isClosed)
            path.Close();
        return path.Detach();
    }

    static Outline Points(Cursor text, bool isClosed)
    {
        var places = new List<(Formula X, Formula Y)>();
        var corners = new List<bool>();
        for (; text.Next is not ('\0' or '\n' or '|' or '}' or ')' or '[' or ']' or '*'); text.SkipSpaces())
        {
            Formula x = Formula.Read(text);
            text.Need(',');
            places.Add((x, Formula.Read(text)));
            corners.Add(text.Take('!'));
        }
        if (places.Count < 2)
            throw text.Wrong("a shape expected");
        bool[] isCorner = [.. corners];
        return new(places.All(place => place.X.IsFixed && place.Y.IsFixed), scheme =>
        {
            var points = new SKPoint[places.Count];
            for (int i = 0; i < points.Length; i++)
                points[i] = new SKPoint(places[i].X.Of(scheme), places[i].Y.Of(scheme));
            return Through(points, isCorner, isClosed);
        });
    }

    static Formula[] Arguments(Cursor text, int count)
    {
        var found = new Formula[count];
        for (int i = 0; i < count; i++)
        {
            found[i] = Formula.Read(text);
            text.Need(i == count - 1 ? ')' : ',');
        }
        return found;
    }

    static SKPoint Direction(ReadOnlySpan<SKPoint> points, int i, bool isClosed)
    {
        int last = points.Length - 1;
        SKPoint before = i > 0 ? points[i - 1] : isClosed ? points[last] : points[0];
        SKPoint after = i < last ? points[i + 1] : isClosed ? points[0] : points[last];
        SKPoint way = after - before;
        return Times(way, 1f / MathF.Max(way.Length, 0.0001f));
    }

    static SKPoint Times(SKPoint way, float share) => new(way.X * share, way.Y * share);

    static SKPath Known(string text, bool isClosed)
    {
        lock (known)
        {
            if (!known.TryGetValue((text, isClosed), out SKPath? path))
                known[(text, isClosed)] = path = Read(new Cursor(text), isClosed).ready ?? throw new FormatException($"Names in the shape {text}");
            return path;
        }
    }

    /// <summary>Skia works out the bounds on the first question, which must not happen on two threads at once.</summary>
    static SKPath Settled(SKPath path)
    {
        _ = path.Bounds;
        return path;
    }
}
