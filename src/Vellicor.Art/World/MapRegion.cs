using SkiaSharp;

namespace Vellicor.Art;

/// <summary>
/// The one description of a region: pages from the bottom up. Pictures, walk grid and touch areas come from it.
/// Region coordinates are those of page 0, continued upward: page n begins at y = -601 n.
/// </summary>
sealed class MapRegion
{
    public const float Width = 700f, PageHeight = 602f, PageStep = 601f;

    public string Name { get; }
    /// <summary>Stage armies walk the path, and bosses stand on it.</summary>
    public bool HasStages { get; init; }
    public PathColors PathColors { get; }
    public RiverColors RiverColors { get; }
    public IReadOnlyList<MapPage> Pages { get; }
    public Curve Path { get; }
    public IReadOnlyList<Curve> Rivers { get; }
    public IReadOnlyList<Curve> Trails { get; }
    public IReadOnlyList<MapBuilding> Buildings { get; }
    public IReadOnlyList<MapSpot> Spots { get; }
    public float Top => -PageStep * (Pages.Count - 1);

    public MapRegion(string name, PathColors road, RiverColors water, params MapPage[] pages)
    {
        (Name, PathColors, RiverColors, Pages) = (name, road, water, pages);
        Path = new Curve([.. pages.SelectMany((page, n) => Curve.ParsePoints(page.Path).Select(point => MoveToPage(point, n)))]);
        Rivers = [.. pages.SelectMany((page, n) => page.Rivers.Select(river => new Curve([.. Curve.ParsePoints(river).Select(point => MoveToPage(point, n))])))];
        Buildings = [.. pages.SelectMany((page, n) => page.Buildings.Select(place => place with { Y = place.Y - PageStep * n }))];
        Spots = [.. pages.SelectMany((page, n) => page.Spots.Select(mark => mark with { Y = mark.Y - PageStep * n }))];
        Trails = [.. Buildings.Where(place => place.HasTrail).Select(place => CreateTrail(place.X, place.Y + 3f)),
                  .. Spots.Where(mark => mark.HasTrail).Select(mark => CreateTrail(mark.X, mark.Kind == '2' ? mark.Y + 16f : mark.Y - 4f))];
    }

    /// <summary>The land at a height: pages keep their own colours in the middle and blend around their joins.</summary>
    public Land GetLand(float y)
    {
        float page = Math.Clamp((PageHeight / 2f - y) / PageStep, 0f, Pages.Count - 1);
        int lower = Math.Min((int)page, Pages.Count - 2);
        return Land.Mix(Pages[lower].Land, Pages[lower + 1].Land, Interpolation.Smoothstep((page - lower - 0.2f) / 0.6f));
    }

    /// <summary>A side path from a door to the nearest place of the main path, slightly bent.</summary>
    Curve CreateTrail(float x, float y)
    {
        var door = new SKPoint(x, y);
        SKPoint end = Path.Samples[Path.FindNearestSample(door)];
        SKPoint way = end - door;
        var bend = new SKPoint(door.X + way.X * 0.5f - way.Y * 0.1f, door.Y + way.Y * 0.5f + way.X * 0.1f);
        return new Curve([door, bend, end]);
    }

    static SKPoint MoveToPage(SKPoint point, int page) => new(point.X, point.Y - PageStep * page);
}
