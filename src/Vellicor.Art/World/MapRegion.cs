using SkiaSharp;

namespace Vellicor.Art;

/// <summary>
/// A region of the map as a column of pages. The pictures, the walk grid and the areas that can be touched are made from it.
/// The origin of all coordinates is the top left corner of page 0, the lowest page. Page n begins at y = -601 n, so most of the region has negative y
/// coordinates.
/// </summary>
sealed class MapRegion
{
    public const float Width = 700f;
    public const float PageHeight = 602f;

    /// <summary>Distance between the tops of two pages. Pages overlap by one unit.</summary>
    public const float PageStep = 601f;

    public MapRegion(string name, RoadColors roadColors, RiverColors riverColors, params MapPage[] pages)
    {
        Name = name;
        RoadColors = roadColors;
        RiverColors = riverColors;
        Pages = pages;

        var roadPoints = new List<SKPoint>();
        var rivers = new List<Curve>();
        var buildings = new List<MapBuilding>();
        var spots = new List<MapSpot>();
        for (int i = 0; i < pages.Length; i++)
        {
            float pageTop = -PageStep * i;
            roadPoints.AddRange(ParsePoints(pages[i].Road, pageTop));
            foreach (string river in pages[i].Rivers)
                rivers.Add(new Curve(ParsePoints(river, pageTop)));
            foreach (MapBuilding building in pages[i].Buildings)
                buildings.Add(building with { Y = building.Y + pageTop });
            foreach (MapSpot spot in pages[i].Spots)
                spots.Add(spot with { Y = spot.Y + pageTop });
        }
        MainRoad = new Curve(roadPoints);
        Rivers = rivers;
        Buildings = buildings;
        Spots = spots;
        SideRoads = [.. CreateSideRoads()];
    }

    public string Name { get; }

    /// <summary>Whether the main road is a stage ladder, on which the armies of the players walk and bosses wait.</summary>
    public bool HasStages { get; init; }

    public RoadColors RoadColors { get; }
    public RiverColors RiverColors { get; }

    /// <summary>The pages of the map that lie above one another in this region, beginning with the lowest.</summary>
    public IReadOnlyList<MapPage> Pages { get; }

    /// <summary>The main road, which leads through all pages.</summary>
    public Curve MainRoad { get; }

    /// <summary>The side roads, which lead from buildings and spots to the main road.</summary>
    public IReadOnlyList<Curve> SideRoads { get; }
    public IReadOnlyList<Curve> Rivers { get; }
    public IReadOnlyList<MapBuilding> Buildings { get; }
    public IReadOnlyList<MapSpot> Spots { get; }

    /// <summary>The y coordinate of the upper edge of the highest page.</summary>
    public float Top => -PageStep * (Pages.Count - 1);

    /// <summary>The y coordinate of the lower edge of the lowest page.</summary>
    public const float Bottom = PageHeight;

    public SKRect Bounds => new(0f, Top, Width, Bottom);

    /// <summary>
    /// The colours and trees of the map at the given y coordinate. Around the line where two pages of the map meet, those of both pages are mixed.
    /// </summary>
    public Land GetLand(float y)
    {
        const float blendStart = 0.2f, blendLength = 0.6f;
        float heightAboveMiddleOfLowestPage = PageHeight / 2f - y;
        float pagesAboveLowest = Math.Clamp(heightAboveMiddleOfLowestPage / PageStep, 0f, Pages.Count - 1);
        int lowerPage = Math.Min((int)pagesAboveLowest, Pages.Count - 2);
        float progressToUpperPage = pagesAboveLowest - lowerPage;
        float ratioOfUpperPage = Interpolation.Smoothstep((progressToUpperPage - blendStart) / blendLength);
        return Land.Mix(Pages[lowerPage].Land, Pages[lowerPage + 1].Land, ratioOfUpperPage);
    }

    IEnumerable<Curve> CreateSideRoads()
    {
        const float belowBuilding = 3f, belowObject = 16f, aboveFeet = 4f;
        foreach (MapBuilding building in Buildings)
            if (building.HasSideRoad)
                yield return CreateSideRoad(building.X, building.Y + belowBuilding);
        foreach (MapSpot spot in Spots)
        {
            if (!spot.HasSideRoad)
                continue;
            bool isObject = spot.Kind == MapSpotKind.ProductionObject;
            float startY = isObject ? spot.Y + belowObject : spot.Y - aboveFeet;
            yield return CreateSideRoad(spot.X, startY);
        }
    }

    /// <summary>A slightly bent road from a point to the nearest point of the main road.</summary>
    Curve CreateSideRoad(float startX, float startY)
    {
        const float bend = 0.1f;
        var start = new SKPoint(startX, startY);
        SKPoint end = MainRoad.Samples[MainRoad.FindNearestSample(start)];
        SKPoint forward = end - start;
        SKPoint sideways = forward.GetPerpendicular();
        SKPoint middle = start + forward.Times(0.5f) + sideways.Times(bend);
        return new Curve([start, middle, end]);
    }

    /// <summary>Reads points that are given in coordinates of a page, and moves them to the height of that page.</summary>
    static SKPoint[] ParsePoints(string text, float pageTop) =>
        [.. Curve.ParsePoints(text).Select(point => new SKPoint(point.X, point.Y + pageTop))];
}
