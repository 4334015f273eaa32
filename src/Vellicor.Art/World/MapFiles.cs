using System.Globalization;
using System.Text;
using SkiaSharp;

namespace Vellicor.Art;

/// <summary>What the game must know of the map, as the text files that it reads. They are made from the same description as the pictures.</summary>
static class MapFiles
{
    /// <summary>Every file by its name.</summary>
    public static IEnumerable<(string Name, string Text)> CreateAll()
    {
        var grid = new WalkGrid(ForestMap.Region);
        for (int page = 0; page < grid.PageCount; page++)
        {
            yield return ($"map{page}.txt", WriteCells(grid, page, (row, column) => grid.IsWalkable[row, column] ? '1' : '0'));
            yield return ($"mapobject{page}.txt", WriteCells(grid, page, (row, column) => grid.Spots[row, column] == 0 ? '0' : grid.Spots[row, column]));
        }
        yield return ("places.txt", WriteBuildings());
        yield return ("rivers.txt", WriteRivers());
    }

    /// <summary>One letter a cell without line breaks, row by row from the top of the page.</summary>
    static string WriteCells(WalkGrid grid, int page, Func<int, int, char> letter)
    {
        int top = WalkGrid.RowsPerPage * (grid.PageCount - 1 - page);
        return string.Create(WalkGrid.RowsPerPage * WalkGrid.Columns, letter, (text, at) =>
        {
            for (int i = 0; i < text.Length; i++)
                text[i] = at(top + i / WalkGrid.Columns, i % WalkGrid.Columns);
        });
    }

    /// <summary>What can be touched. Each is a box that stands with the middle of its foot on (x, y), from the top left corner of its page.</summary>
    static string WriteBuildings()
    {
        var text = new StringBuilder("region\tpage\tname\tx\ty\twidth\theight\n");
        void Add(string region, int page, string name, float x, float y, float width, float height) =>
            text.Append(CultureInfo.InvariantCulture, $"{region}\t{page}\t{name}\t{x}\t{y}\t{width}\t{height}\n");

        foreach (MapRegion region in new[] { ForestMap.Region, IceKingdomMap.Region, HellfireMap.Region })
            for (int page = 0; page < region.Pages.Count; page++)
                foreach (MapBuilding place in region.Pages[page].Buildings)
                    Add(region.Name, page, place.Building.Name, place.X, place.Y, place.Building.Width, place.Building.Height);
        foreach (SKPoint miner in MineHall.Miners)
            Add("forest mine", 0, "miner", miner.X, miner.Y, 120f, 140f);
        Add("forest mine", 0, "gold basket", MineHall.Basket.X, MineHall.Basket.Y, 60f, 50f);
        for (int i = 0; i < Sea.IslandCenters.Length; i++)
            Add("sea", 0, Islands.GetName(i), Sea.IslandCenters[i].X, Sea.IslandCenters[i].Y + Islands.Bounds.Bottom, Islands.Bounds.Width, Islands.Bounds.Height);
        return text.ToString();
    }

    /// <summary>
    /// Where foam can be seen to flow: a line for each piece of a river between two bridges, with points from the top left corner of
    /// the lowest page. Ponds lie still.
    /// </summary>
    static string WriteRivers()
    {
        const int stride = 12, leastPoints = 4;
        var text = new StringBuilder();
        foreach (MapRegion region in new[] { ForestMap.Region, IceKingdomMap.Region, HellfireMap.Region })
            foreach (Curve river in region.Rivers.Where(river => SKPoint.Distance(river.Samples[0], river.Samples[^1]) > 100f))
            {
                var piece = new List<SKPoint>();
                for (int i = 0; i < river.Samples.Length + stride; i += stride)
                {
                    if (i < river.Samples.Length && !region.Path.IsNear(river.Samples[i], 26f) && !region.Trails.Any(trail => trail.IsNear(river.Samples[i], 20f)))
                    {
                        piece.Add(river.Samples[i]);
                        continue;
                    }
                    if (piece.Count >= leastPoints)
                        text.Append(region.Name).Append('\t').AppendJoin(' ', piece.Select(Write)).Append('\n');
                    piece.Clear();
                }
            }
        return text.ToString();

        static string Write(SKPoint point) => string.Create(CultureInfo.InvariantCulture, $"{point.X:0},{point.Y:0}");
    }
}
