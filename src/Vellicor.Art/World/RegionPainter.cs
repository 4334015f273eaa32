using SkiaSharp;

namespace Vellicor.Art;

/// <summary>
/// Lays a region out when its first page is drawn and keeps it as a list of strokes; every page is a window onto it, so
/// neighbours always join. Any thread may draw.
/// </summary>
sealed class RegionPainter(MapRegion region)
{
    readonly Lazy<SKPicture> picture = new(() => Record(region));

    /// <summary>Draws a page, its top left corner at the origin of the canvas.</summary>
    public void DrawPage(SKCanvas canvas, int page)
    {
        using var restore = new SKAutoCanvasRestore(canvas, doSave: true);
        canvas.ClipRect(new SKRect(0f, 0f, MapRegion.Width, MapRegion.PageHeight));
        canvas.Translate(0f, MapRegion.PageStep * page);
        canvas.DrawPicture(picture.Value);
    }

    static SKPicture Record(MapRegion region)
    {
        IReadOnlyList<SKPoint> bossSpots = region.HasStages ? StagePath.FindBossSpots(new WalkGrid(region)) : [];
        using var recorder = new SKPictureRecorder();
        using var pen = new Pen(recorder.BeginRecording(new SKRect(0f, region.Top, MapRegion.Width, MapRegion.PageHeight), useRTree: true));
        MapGround.DrawLand(pen, region);
        MapGround.DrawRivers(pen, region);
        MapGround.DrawPaths(pen, region);
        MapGround.DrawBridges(pen, region);
        foreach (SKPoint spot in bossSpots)
            MapGround.DrawBossCircle(pen, spot, StoneColors.ForLand(region.GetLand(spot.Y)));

        var wilds = new WildPlants(region, bossSpots);
        var standing = wilds.CreateTrees().ToList();
        wilds.DrawUndergrowth(pen);
        standing.AddRange(GetBuildings(region));
        foreach (var (_, draw) in standing.OrderBy(thing => thing.Y))
            draw(pen);
        return recorder.EndRecording();
    }

    static IEnumerable<(float Y, Action<Pen> Draw)> GetBuildings(MapRegion region)
    {
        var numbers = new Dictionary<Building, int>();
        foreach (MapBuilding place in region.Buildings)
        {
            int number = numbers.GetValueOrDefault(place.Building);
            numbers[place.Building] = number + 1;
            yield return (place.Y, pen =>
            {
                using (pen.PushTransform(place.X, place.Y))
                    place.Building.Draw(pen, StoneColors.ForLand(region.GetLand(place.Y)), number);
            });
        }
    }
}
