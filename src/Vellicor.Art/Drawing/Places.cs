/*
 * Reads "x,y" pairs into formulas once, in Read, so that At can work out the points anew for each
 * scheme; places and Corners stay parallel, with one entry per point.
 */
using SkiaSharp;

namespace Vellicor.Art;

/// <summary>The points of a shape as text: "0,0 3,-4! 6,0".</summary>
sealed class Places
{
    readonly (Formula X, Formula Y)[] places;

    Places((Formula X, Formula Y)[] places, bool[] corners)
    {
        this.places = places;
        Corners = corners;
    }

    public bool[] Corners { get; }
    public bool AreFixed => places.All(place => place.X.IsFixed && place.Y.IsFixed);

    public SKPoint[] At(Scheme scheme) => Array.ConvertAll(places, place => new SKPoint(place.X.Of(scheme), place.Y.Of(scheme)));

    public static Places Read(Cursor text)
    {
        var places = new List<(Formula X, Formula Y)>();
        var corners = new List<bool>();
        // Stops at a character that ends the list, without taking it, so the caller can check for
        // its own bracket or separator.
        for (; text.Next is not ('\0' or '\n' or '|' or '}' or ')' or '[' or ']' or '*'); text.SkipSpaces())
        {
            Formula x = Formula.Read(text);
            text.Need(',');
            places.Add((x, Formula.Read(text)));
            // Adds an entry even without a mark, to keep the indexes aligned: "0,0 3,-4! 6,0"
            // gives false, true, false.
            corners.Add(text.Take('!'));
        }
        // Empty text ends up here too, with a count of 0.
        return places.Count > 1 ? new([.. places], [.. corners]) : throw text.Wrong("a shape expected");
    }
}
