using SkiaSharp;

namespace Vellicor.Art;

/// <summary>The points of a shape as text: "0,0 3,-4! 6,0".</summary>
sealed class PointsExpression
{
    readonly (NumberExpression X, NumberExpression Y)[] places;

    PointsExpression((NumberExpression X, NumberExpression Y)[] places, bool[] corners)
    {
        this.places = places;
        IsCorner = corners;
    }

    public bool[] IsCorner { get; }
    public bool AreConstant => places.All(place => place.X.IsConstant && place.Y.IsConstant);

    public SKPoint[] Evaluate(SketchVariables scheme) => Array.ConvertAll(places, place => new SKPoint(place.X.Evaluate(scheme), place.Y.Evaluate(scheme)));

    public static PointsExpression Read(SketchReader text)
    {
        var places = new List<(NumberExpression X, NumberExpression Y)>();
        var corners = new List<bool>();
        for (; text.Current is not ('\0' or '\n' or '|' or '}' or ')' or '[' or ']' or '*'); text.SkipSpaces())
        {
            NumberExpression x = NumberExpression.Read(text);
            text.Expect(',');
            places.Add((x, NumberExpression.Read(text)));
            corners.Add(text.TryRead('!'));
        }
        return places.Count > 1 ? new([.. places], [.. corners]) : throw text.CreateError("a shape expected");
    }
}
