using System.Globalization;
using System.Numerics;

namespace Vellicor.Game;

/// <summary>Something in a region's pictures at which the game puts a touchable building, an island or a person.</summary>
/// <param name="Region">The region's name as in <see cref="WorldMap.regions"/>, or "forest mine".</param>
/// <param name="Page">The page of the region's land, from 0 for the lowest.</param>
/// <param name="X">The middle of the landmark, from the left edge of its page.</param>
/// <param name="Y">The lower edge of the landmark, from the upper edge of its page.</param>
sealed record MapLandmark(string Region, int Page, string Name, float X, float Y, Vector2 Size)
{
    /// <summary>Reads the landmarks of all regions from a table that is made together with the pictures.</summary>
    public static IEnumerable<MapLandmark> ReadAll()
    {
        string[] lines = (MapFiles.Read("places") ?? "").Split('\n', StringSplitOptions.RemoveEmptyEntries);
        return lines.Skip(1).Select(line => Parse(line.Split('\t')));
    }

    static MapLandmark Parse(string[] columns)
    {
        return new MapLandmark(
            Region: columns[0],
            Page: (int)ParseNumber(columns[1]),
            Name: columns[2],
            X: ParseNumber(columns[3]),
            Y: ParseNumber(columns[4]),
            Size: new Vector2(ParseNumber(columns[5]), ParseNumber(columns[6])));
    }

    static float ParseNumber(string text) => float.Parse(text, CultureInfo.InvariantCulture);
}
