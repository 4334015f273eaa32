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

    public static void Build(MapScroll scroll, string region, int count)
    {
        MapPages pages = new SceneObject("pages", scroll.Land).Add<MapPages>();
        pages.scroll = scroll;
        pages.names = [.. Enumerable.Range(0, count).Select(page => $"Map/{region} {page}")];
    }

    /// <summary>A place that is given from the top left corner of its page.</summary>
    public static Vector3 Place(int page, float x, float y) => new(x - MapScroll.Width / 2f, MapScroll.Height / 2f - y + Step * page, 0f);

    protected override void Draw(in Brush brush)
    {
        IImages images = World.Service<IImages>();
        for (int page = 0; page < names.Length; page++)
        {
            var box = new Rect(-MapScroll.Width / 2f, -MapScroll.Height / 2f - Step * page, MapScroll.Width, MapScroll.Height);
            if (brush.Sees(box))
                brush.Draw(images.Picture(names[page]), box, Color.White);
            else if (brush.Sees(box.Grow(Ahead)))
                DrawSpeck(brush, images.Picture(names[page]));
        }
    }

    /// <summary>Pictures are painted when they are first drawn: an invisible speck in the middle of the view is enough.</summary>
    void DrawSpeck(in Brush brush, Image image) =>
        brush.Draw(image, new Rect(0f, 0f, 1f, 1f), new Rect(0f, -scroll.Middle, 1f, 1f), Color.White.Fade(0.004f));
}
