using System.Globalization;
using System.Numerics;

namespace Vellicor.Game;

/// <summary>Something in the pictures that can be touched, or a place for somebody. It stands with the middle of its foot on (X, Y).</summary>
/// <param name="X">From the top left corner of its page.</param>
sealed record MapLandmark(string Region, int Page, string Name, float X, float Y, Vector2 Size)
{
    public static IEnumerable<MapLandmark> ReadAll()
    {
        string[] rows = (MapFiles.Read("places") ?? "").Split('\n', StringSplitOptions.RemoveEmptyEntries);
        return rows.Skip(1).Select(row => row.Split('\t'))
            .Select(row => new MapLandmark(row[0], (int)Number(row[1]), row[2], Number(row[3]), Number(row[4]), new Vector2(Number(row[5]), Number(row[6]))));

        static float Number(string text) => float.Parse(text, CultureInfo.InvariantCulture);
    }
}
