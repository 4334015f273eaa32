/*
 * Keeps one table from names to pictures, built when the class is first used; Find only looks
 * names up in it. The pages of the three regions enter it through CreatePages, and the other
 * entries pair bounds with a drawing method. Pen.CreateDrawing adapts methods that take a Pen,
 * while MapVignette.Draw takes the canvas itself.
 */
using SkiaSharp;

namespace Vellicor.Art;

/// <summary>
/// The pictures of the world map. "forest 0" is the lowest page of the forest and "forest 5" the highest; the ice kingdom and the hellfire have the pages
/// 0 to 2. All other pictures lie over the map or move on it.
/// </summary>
static class MapPictures
{
    /// <summary>
    /// Static fields are initialised in the order of the text, so both bounds must stand above the
    /// table that uses them.
    /// </summary>
    static readonly SKRect pageBounds = new(0f, 0f, MapRegion.Width, MapRegion.PageHeight);
    static readonly SKRect cloudBounds = new(0f, 0f, 260f, 120f);

    /// <summary>
    /// Two pages with the same name would make the constructor throw. The entries in braces are set
    /// by index and would silently replace an equal name.
    /// </summary>
    static readonly Dictionary<string, Picture> pictures = new([.. CreatePages(ForestMap.Region), .. CreatePages(IceKingdomMap.Region), .. CreatePages(HellfireMap.Region)])
    {
        ["shade"] = new(pageBounds, MapVignette.Draw),
        ["forest mine"] = new(pageBounds, Pen.CreateDrawing(MineHall.Draw)),
        ["guild yard"] = new(new SKRect(0f, 0f, GuildYard.Width, GuildYard.Height), Pen.CreateDrawing(GuildYard.Draw)),
        ["sea"] = new(new SKRect(0f, 0f, MapRegion.Width, Sea.Height), Pen.CreateDrawing(Sea.Draw)),
        ["cloud1"] = new(cloudBounds, Pen.CreateDrawing(Sea.DrawFirstCloud)),
        ["cloud2"] = new(cloudBounds, Pen.CreateDrawing(Sea.DrawSecondCloud)),

        // These pictures are white, because the game tints them.
        ["foam"] = new(new SKRect(-13f, -1.5f, 13f, 1.5f), Pen.CreateDrawing(DrawFoam)),
        ["puff"] = new(new SKRect(-10f, -10f, 10f, 10f), Pen.CreateDrawing(DrawPuffOfSmoke)),
        ["butterfly"] = new(new SKRect(-10f, -10f, 10f, 10f), Pen.CreateDrawing(DrawButterfly)),
        ["bird"] = new(new SKRect(-20f, -10f, 20f, 10f), Pen.CreateDrawing(DrawBird)),
    };

    /// <summary>
    /// Gives null for an unknown name; upper and lower case count.
    /// </summary>
    [Pictures("Map")]
    public static Picture? Find(string name) => pictures.GetValueOrDefault(name);

    static IEnumerable<KeyValuePair<string, Picture>> CreatePages(MapRegion region)
    {
        // All pages of a region share this painter.
        var painter = new RegionPainter(region);
        // The foreach variable is new in each round, so each lambda keeps its own page number. The
        // counter of a for loop would be shared by all of them.
        foreach (int page in Enumerable.Range(0, region.Pages.Count))
            yield return KeyValuePair.Create($"{region.Name} {page}", new Picture(pageBounds, canvas => painter.DrawPage(canvas, page)));
    }

    /// <summary>
    /// The stroke's width of 3 fills the height of the picture's bounds exactly.
    /// </summary>
    static void DrawFoam(Pen pen) => pen.Stroke("M-11 0H11", SKColors.White, width: 3f);

    static void DrawPuffOfSmoke(Pen pen) => pen.FillOval(0, 0, radiusX: 9.4f, radiusY: 9.4f, SKColors.White);

    static void DrawButterfly(Pen pen)
    {
        const string wings = "M0-1Q4-10 8-7Q10-3 1 1Q8 2 6 7Q3 9 0 2Q-3 9-6 7Q-8 2-1 1Q-10-3-8-7Q-4-10 0-1z";
        const string body = "M0-3V4";
        pen.CelShade(wings, SKColors.White, Color.FromHex("D8D8E4"), shadeHeight: 1, outlineWidth: 1.1f);
        pen.Stroke(body, Color.Ink, width: 2f);
    }

    static void DrawBird(Pen pen)
    {
        // The wings span 36 of the 40 units of the bounds, which leaves room for the outline.
        const string bird = "M-18-6Q-8-8 0 0Q8-8 18-6Q9-2 4 4Q0 7-4 4Q-9-2-18-6z";
        pen.CelShade(bird, SKColors.White, Color.FromHex("C8D0E0"), shadeHeight: 2, outlineWidth: 1.3f);
    }
}
