using SkiaSharp;

namespace Vellicor.Art;

/// <summary>
/// Lays a region out when its first page is drawn and keeps it as a list of strokes; every page is a window onto it, so
/// neighbours always join. Any thread may draw.
/// </summary>
sealed class RegionPainter(MapRegion region)
{
    readonly Lazy<SKPicture> picture = new(() => LayOut(region));

    /// <summary>Draws a page, its top left corner at the origin of the canvas.</summary>
    public void DrawPage(SKCanvas canvas, int page)
    {
        using var restore = new SKAutoCanvasRestore(canvas, doSave: true);
        canvas.ClipRect(new SKRect(0f, 0f, MapRegion.Width, MapRegion.PageHeight));
        canvas.Translate(0f, MapRegion.PageStep * page);
        canvas.DrawPicture(picture.Value);
    }

    static SKPicture LayOut(MapRegion region)
    {
        IReadOnlyList<SKPoint> bossSpots = region.HasStages ? StagePath.BossSpots(new WalkGrid(region)) : [];
        using var recorder = new SKPictureRecorder();
        using var pen = new Pen(recorder.BeginRecording(new SKRect(0f, region.Top, MapRegion.Width, MapRegion.PageHeight), useRTree: true));
        MapGround.DrawLand(pen, region);
        MapGround.DrawRivers(pen, region);
        MapGround.DrawRoads(pen, region);
        MapGround.DrawBridges(pen, region);
        foreach (SKPoint spot in bossSpots)
            MapGround.DrawBossCircle(pen, spot, Masonry.Of(region.LandAt(spot.Y)));

        var wilds = new Wilds(region, bossSpots);
        var standing = wilds.Trees().ToList();
        wilds.DrawUndergrowth(pen);
        standing.AddRange(Built(region));
        foreach (var (_, draw) in standing.OrderBy(thing => thing.Y))
            draw(pen);
        return recorder.EndRecording();
    }

    static IEnumerable<(float Y, Action<Pen> Draw)> Built(MapRegion region)
    {
        var numbers = new Dictionary<Building, int>();
        foreach (MapPlace place in region.Places)
        {
            int number = numbers.GetValueOrDefault(place.Building);
            numbers[place.Building] = number + 1;
            yield return (place.Y, pen =>
            {
                using (pen.PushTransform(place.X, place.Y))
                    place.Building.Draw(pen, Masonry.Of(region.LandAt(place.Y)), number);
            });
        }
    }
}
