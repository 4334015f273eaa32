using System.Globalization;
using System.Text;
using SkiaSharp;

namespace Vellicor.Art;

/// <summary>
/// Creates the text files from which the game knows the map: where units can walk, what can be touched, and where rivers flow. They are made
/// from the same data as the pictures of the map.
/// </summary>
static class MapFiles
{
    static readonly MapRegion[] regions = [ForestMap.Region, IceKingdomMap.Region, HellfireMap.Region];

    /// <summary>Creates all files of the map, each with its name and its text.</summary>
    public static IEnumerable<(string Name, string Text)> CreateAll()
    {
        var grid = new WalkGrid(ForestMap.Region);
        for (int page = 0; page < grid.PageCount; page++)
        {
            yield return ($"map{page}.txt", WriteCells(grid, page, GetWalkCharacter));
            yield return ($"mapobject{page}.txt", WriteCells(grid, page, GetSpotCharacter));
        }
        yield return ("places.txt", WriteTouchAreas());
        yield return ("rivers.txt", WriteRivers());

        char GetWalkCharacter(int row, int column) => grid.IsWalkable[row, column] ? '1' : '0';

        char GetSpotCharacter(int row, int column)
        {
            bool hasSpot = grid.SpotCharacters[row, column] != '\0';
            return hasSpot ? grid.SpotCharacters[row, column] : '0';
        }
    }

    /// <summary>Writes one character for each cell of a page, row by row from the top and without line breaks.</summary>
    static string WriteCells(WalkGrid grid, int page, Func<int, int, char> getCharacter)
    {
        int pagesAbove = grid.PageCount - 1 - page;    // page 0 is the lowest one
        int firstRow = WalkGrid.RowsPerPage * pagesAbove;
        var text = new StringBuilder();
        for (int row = firstRow; row < firstRow + WalkGrid.RowsPerPage; row++)
            for (int column = 0; column < WalkGrid.Columns; column++)
                text.Append(getCharacter(row, column));
        return text.ToString();
    }

    /// <summary>
    /// Writes a table of all areas of the map that can be touched. The point (x, y) of an area is the middle of its lower edge, measured from the top
    /// left corner of the page.
    /// </summary>
    static string WriteTouchAreas()
    {
        var text = new StringBuilder("region\tpage\tname\tx\ty\twidth\theight\n");
        foreach (MapRegion region in regions)
            for (int page = 0; page < region.Pages.Count; page++)
                foreach ((Building building, float x, float y, _) in region.Pages[page].Buildings)
                    AddRow(region.Name, page, building.Name, x, y, building.Width, building.Height);

        foreach (SKPoint miner in MineHall.Miners)
            AddRow("forest mine", page: 0, "miner", miner.X, miner.Y, width: 120f, height: 140f);
        AddRow("forest mine", page: 0, "gold basket", MineHall.Basket.X, MineHall.Basket.Y, width: 60f, height: 50f);

        for (int i = 0; i < Sea.IslandCenters.Length; i++)
        {
            SKPoint center = Sea.IslandCenters[i];
            float lowerEdge = center.Y + Islands.Bounds.Bottom;
            AddRow("sea", page: 0, Islands.GetName(i), center.X, lowerEdge, Islands.Bounds.Width, Islands.Bounds.Height);
        }
        return text.ToString();

        void AddRow(string region, int page, string name, float x, float y, float width, float height) =>
            text.Append(CultureInfo.InvariantCulture, $"{region}\t{page}\t{name}\t{x}\t{y}\t{width}\t{height}\n");
    }

    /// <summary>
    /// Writes a table of the parts of rivers on which the game shows flowing foam. Bridges and ponds have none. Points are measured from the top left
    /// corner of the lowest page.
    /// </summary>
    static string WriteRivers()
    {
        var text = new StringBuilder();
        foreach (MapRegion region in regions)
            foreach (Curve river in region.Rivers.Where(river => !IsPond(river)))
                foreach (List<SKPoint> stretch in SplitAtBridges(region, river))
                {
                    string points = string.Join(' ', stretch.Select(WritePoint));
                    text.Append($"{region.Name}\t{points}\n");
                }
        return text.ToString();
    }

    static string WritePoint(SKPoint point) => string.Create(CultureInfo.InvariantCulture, $"{point.X:0},{point.Y:0}");

    /// <summary>Whether a river ends near its beginning.</summary>
    static bool IsPond(Curve river)
    {
        const float maxGap = 100f;
        return SKPoint.Distance(river.Samples[0], river.Samples[^1]) <= maxGap;
    }

    /// <summary>Points of a river, 12 units apart, in a list for each stretch between two bridges. Very short stretches are left out.</summary>
    static IEnumerable<List<SKPoint>> SplitAtBridges(MapRegion region, Curve river)
    {
        const int pointDistance = 12, minPoints = 4;
        var stretch = new List<SKPoint>();
        for (int i = 0; i < river.Samples.Length; i += pointDistance)
        {
            if (!IsAtBridge(region, river.Samples[i]))
            {
                stretch.Add(river.Samples[i]);
                continue;
            }
            if (stretch.Count >= minPoints)
                yield return stretch;
            stretch = [];
        }
        if (stretch.Count >= minPoints)
            yield return stretch;
    }

    static bool IsAtBridge(MapRegion region, SKPoint point)
    {
        const float roadDistance = 26f, sideRoadDistance = 20f;
        return region.MainRoad.IsNear(point, roadDistance) || region.SideRoads.Any(sideRoad => sideRoad.IsNear(point, sideRoadDistance));
    }
}
