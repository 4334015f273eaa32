using System.Numerics;

namespace Vellicor.Game;

/// <summary>The pictures of a region's land, which lie one above the other. Only those in view are drawn.</summary>
sealed class MapPages : Graphic
{
    /// <summary>The distance from one page to the next. Pages overlap by one unit, so that no gap is seen between them.</summary>
    const float PagePitch = MapScroll.Height - 1f;

    /// <summary>A page's picture is painted in advance as soon as the page is this near to the view.</summary>
    const float PreloadDistance = 450f;

    /// <summary>The names of the pictures that form the region's land, from the bottom of the land to its top.</summary>
    string[] pictureNames = [];
    MapScroll scroll = null!;    // assigned by Build

    public static MapPages Build(MapScroll scroll, string region, int count)
    {
        MapPages pages = new SceneObject("pages", scroll.Land).AddComponent<MapPages>();
        pages.scroll = scroll;
        pages.pictureNames = [.. Enumerable.Range(0, count).Select(page => $"Map/{region} {page}")];
        return pages;
    }

    /// <summary>Converts a position on a page's picture, given from the upper left corner with y going down, to a position on the land.</summary>
    /// <param name="page">The page, from 0 for the lowest.</param>
    public static Vector3 GetLandPosition(int page, float x, float y) => new(x - MapScroll.Width / 2f, MapScroll.Height / 2f - y + PagePitch * page, 0f);

    protected override void Draw(in DrawContext context)
    {
        // Pictures that will soon be seen are painted in advance by drawing one pixel of each. In the middle of the view, the land is then drawn over these
        // pixels.
        Vector2 coveredPosition = MapScroll.WithYDown(new Vector3(0f, scroll.MiddleY, 0f));
        PreloadPagesByDrawingPixels(context, coveredPosition, PreloadDistance);

        for (int page = 0; page < pictureNames.Length; page++)
            if (IsInView(page))
                context.DrawWithMargin(GetPicture(page), GetPageArea(page), Color.White);
    }

    /// <summary>Gets the area of a page on the land, with y going down.</summary>
    static Rect GetPageArea(int page)
    {
        float lowestPageTop = -MapScroll.Height / 2f;
        return new Rect(-MapScroll.Width / 2f, lowestPageTop - PagePitch * page, MapScroll.Width, MapScroll.Height);
    }

    bool IsInView(int page) => GetDistanceFromView(page) < 0f;

    /// <summary>
    /// Draws one pixel of each page that will soon be seen, because pictures are painted when they are first drawn.
    /// </summary>
    /// <param name="position">Where the pixels are drawn. Something else must cover them.</param>
    /// <param name="maxDistance">The max distance of a page from the view.</param>
    internal void PreloadPagesByDrawingPixels(in DrawContext context, Vector2 position, float maxDistance)
    {
        var pixel = new Rect(0f, 0f, 1f, 1f);
        var area = new Rect(position.X, position.Y, 1f, 1f);
        for (int page = 0; page < pictureNames.Length; page++)
            if (GetDistanceFromView(page) < maxDistance)
                context.DrawPart(GetPicture(page), pixel, area, Color.White);
    }

    /// <summary>Gets the distance between the view and a page. It is negative if the page is in view.</summary>
    float GetDistanceFromView(int page) => MathF.Abs(PagePitch * page - scroll.MiddleY) - MapScroll.Height;

    Image GetPicture(int page) => World.GetService<IImageSource>().GetPicture(pictureNames[page]);
}
