using SkiaSharp;

namespace Vellicor.Art;

/// <summary>
/// Draws the pages of a region. The whole region is recorded once, when its first page is drawn, and each page shows a part of this
/// recording. For this reason, a tree that stands between two pages continues on both. Any thread may draw.
/// </summary>
sealed class RegionPainter(MapRegion region)
{
    readonly Lazy<SKPicture> recording = new(() => Record(region));

    /// <summary>Draws a page with its top left corner at the origin of the canvas.</summary>
    public void DrawPage(SKCanvas canvas, int page)
    {
        using var restore = new SKAutoCanvasRestore(canvas, doSave: true);
        canvas.ClipRect(new SKRect(0f, 0f, MapRegion.Width, MapRegion.PageHeight));
        canvas.Translate(0f, MapRegion.PageStep * page);
        canvas.DrawPicture(recording.Value);
    }

    static SKPicture Record(MapRegion region)
    {
        IReadOnlyList<SKPoint> bossSpots = region.HasStages ? StageRoute.FindBossSpots(new WalkGrid(region)) : [];
        using var recorder = new SKPictureRecorder();
        using var pen = new Pen(recorder.BeginRecording(region.Bounds, useRTree: true));

        MapGround.DrawLand(pen, region);
        MapGround.DrawRivers(pen, region);
        MapGround.DrawRoads(pen, region);
        MapGround.DrawBridges(pen, region);
        foreach (SKPoint spot in bossSpots)
            MapGround.DrawBossCircle(pen, spot, StoneColors.ForLand(region.GetLand(spot.Y)));

        var plants = new WildPlants(region, bossSpots);
        plants.DrawUndergrowth(pen);
        var treesAndBuildings = plants.Trees.Concat(CreateBuildings(region));
        foreach (var (_, draw) in treesAndBuildings.OrderBy(drawing => drawing.FootY))
            draw(pen);
        return recorder.EndRecording();
    }

    /// <summary>
    /// The buildings, each as the y coordinate of its foot and the method that draws it. They are sorted by this coordinate together with the trees, so that
    /// the front ones cover those behind them.
    /// </summary>
    static IEnumerable<(float FootY, Action<Pen> Draw)> CreateBuildings(MapRegion region)
    {
        var counts = new Dictionary<Building, int>();
        foreach (MapBuilding mapBuilding in region.Buildings)
        {
            Building building = mapBuilding.Building;
            int indexAmongItsKind = counts.GetValueOrDefault(building);
            counts[building] = indexAmongItsKind + 1;
            yield return (mapBuilding.Y, pen =>
            {
                using (pen.PushTransform(mapBuilding.X, mapBuilding.Y))
                    building.Draw(pen, StoneColors.ForLand(region.GetLand(mapBuilding.Y)), indexAmongItsKind);
            });
        }
    }
}
