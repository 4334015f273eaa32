using SkiaSharp;

namespace Vellicor.Art;

/// <summary>
/// A shape as text. "x,y x,y! x,y": a smooth line through points, where "!" makes a corner. "e(x,y,width,height)": an ellipse by its half axes.
/// "r(x,y,width,height,radius)": a rounded box. "band3(...)": a line thickened to 3. "limb3(x,y x,y x,y)": the same through hip, knee and ankle.
/// "taper(x,y,radius,x,y,radius)": from one round end to another.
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
        if (text.TakeText("e("))
            return Of(text, 4, at => Oval(at[0], at[1], at[2], at[3]));
        if (text.TakeText("r("))
            return Of(text, 5, at => Box(at[0], at[1], at[2], at[3], at[4]));
        if (text.TakeText("taper("))
            return Of(text, 6, at => Taper(new SKPoint(at[0], at[1]), at[2], new SKPoint(at[3], at[4]), at[5]));
        if (text.TakeText("band"))
        {
            float width = text.Number();
            text.Need('(');
            Outline line = Read(text, isClosed: false);
            text.Need(')');
            return new(line.ready is not null, scheme => Band(line.Path(scheme), width));
        }
        if (text.TakeText("limb"))
        {
            float width = text.Number();
            text.Need('(');
            Places joints = Places.Read(text);
            text.Need(')');
            return new(joints.AreFixed, scheme => Limb(joints.At(scheme), width));
        }
        Places places = Places.Read(text);
        return new(places.AreFixed, scheme => Through(places.At(scheme), places.Corners, isClosed));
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

    /// <summary>An arm or a leg through its three joints, without a kink at the middle one.</summary>
    public static SKPath Limb(ReadOnlySpan<SKPoint> joints, float width)
    {
        SKPoint start = joints[0], middle = joints[1], end = joints[2];
        var line = new SKPathBuilder();
        line.MoveTo(start);
        line.QuadTo(middle + Times(middle + middle - start - end, 0.3f), end);
        using SKPath path = line.Detach();
        return Band(path, width);
    }

    /// <summary>A piece of a limb that gets thinner.</summary>
    public static SKPath Taper(SKPoint from, float fromRadius, SKPoint to, float toRadius)
    {
        SKPoint way = to - from;
        SKPoint ahead = Times(way, 1f / MathF.Max(way.Length, 0.01f)), aside = new(-ahead.Y, ahead.X);
        return Through(
            [
                from + Times(aside, fromRadius), from - Times(ahead, fromRadius), from - Times(aside, fromRadius),
                to - Times(aside, toRadius), to + Times(ahead, toRadius), to + Times(aside, toRadius),
            ], new bool[6], isClosed: true);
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

    static Outline Of(Cursor text, int count, Func<float[], SKPath> draw)
    {
        var parts = new Formula[count];
        for (int i = 0; i < count; i++)
        {
            parts[i] = Formula.Read(text);
            text.Need(i == count - 1 ? ')' : ',');
        }
        return new(parts.All(part => part.IsFixed), scheme => draw(Array.ConvertAll(parts, part => part.Of(scheme))));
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
