using SkiaSharp;

namespace Vellicor.Art;

/// <summary>A line in the text of a sketch, such as "0,0 3,-4! 6,8": the x and y coordinates of its points. A "!" marks a corner.</summary>
sealed class PointsExpression
{
    readonly (NumberExpression X, NumberExpression Y)[] points;

    PointsExpression((NumberExpression X, NumberExpression Y)[] points, bool[] isCorner)
    {
        this.points = points;
        IsCorner = isCorner;
    }

    /// <summary>For each point, whether the line has a corner there.</summary>
    public bool[] IsCorner { get; }

    /// <summary>Whether all coordinates are already known, without any variables.</summary>
    public bool AreConstant => points.All(point => point.X.IsConstant && point.Y.IsConstant);

    public SKPoint[] Evaluate(SketchVariables variables) =>
        Array.ConvertAll(points, point => new SKPoint(point.X.Evaluate(variables), point.Y.Evaluate(variables)));

    public static PointsExpression Read(SketchReader reader)
    {
        var points = new List<(NumberExpression X, NumberExpression Y)>();
        var isCorner = new List<bool>();
        while (!IsAtEnd(reader))
        {
            NumberExpression x = NumberExpression.Read(reader);
            reader.Expect(',');
            NumberExpression y = NumberExpression.Read(reader);
            points.Add((x, y));
            isCorner.Add(reader.TryRead('!'));
            reader.SkipSpaces();
        }
        if (points.Count < 2)
            throw reader.CreateError("a shape expected");
        return new([.. points], [.. isCorner]);
    }

    static bool IsAtEnd(SketchReader reader) => reader.Current is '\0' or '\n' or '|' or '}' or ')' or '[' or ']' or '*';
}
