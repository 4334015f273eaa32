using System.Numerics;

namespace Vellicor.Game;

/// <summary>The pictures of a region's land, one above the other. Only those in view are drawn.</summary>
sealed class MapPages : Graphic
{
    /// <summary>From one page to the next; they overlap by a unit.</summary>
    const float Step = MapScroll.Height - 1f;

    /// <summary>A page that is so near to the view gets painted.</summary>
    const float Ahead = 450f;

    string[] names = [];
    MapScroll scroll = null!;    // bound by Build

    public static MapPages Build(MapScroll scroll, string region, int count)
    {
        MapPages pages = new SceneObject("pages", scroll.Land).AddComponent<MapPages>();
        (pages.scroll, pages.names) = (scroll, [.. Enumerable.Range(0, count).Select(page => $"Map/{region} {page}")]);
        return pages;
    }

    /// <summary>A place that is given from the top left corner of its page.</summary>
    public static Vector3 GetLandPosition(int page, float x, float y) => new(x - MapScroll.Width / 2f, MapScroll.Height / 2f - y + Step * page, 0f);

    protected override void Draw(in DrawContext context)
    {
        PreloadPages(context, new Vector2(0f, -scroll.MiddleY), Ahead);
        for (int page = 0; page < names.Length; page++)
            if (Distance(page) < 0f)
                context.Draw(Picture(page),
                    new Rect(-MapScroll.Width / 2f, -MapScroll.Height / 2f - Step * page, MapScroll.Width, MapScroll.Height), Color.White);
    }

    /// <summary>Pictures are painted when they are first drawn: a speck is enough, where something else will cover it.</summary>
    /// <param name="ahead">How far from the view a page may be.</param>
    internal void PreloadPages(in DrawContext context, Vector2 place, float ahead)
    {
        for (int page = 0; page < names.Length; page++)
            if (Distance(page) < ahead)
                context.Draw(Picture(page), new Rect(0f, 0f, 1f, 1f), new Rect(place.X, place.Y, 1f, 1f), Color.White);
    }

    /// <summary>From the view to a page; below 0 it is in view.</summary>
    float Distance(int page) => MathF.Abs(Step * page - scroll.MiddleY) - MapScroll.Height;

    Image Picture(int page) => World.GetService<IImageSource>().GetPicture(names[page]);
}
