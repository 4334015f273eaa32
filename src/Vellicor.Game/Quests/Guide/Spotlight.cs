namespace Vellicor.Game;

/// <summary>Dims the screen behind the guide. What it speaks about stays lit, and the battle is always seen.</summary>
sealed class Spotlight : Graphic
{
    const float BattleBottom = 568f, Edge = 6f;

    /// <summary>How dark the battle gets while something else is pointed at.</summary>
    const float Dusk = 0.55f;

    readonly Image white = World.Current.GetService<IImageSource>().GetPicture("Kit/white"), ring = World.Current.GetService<IImageSource>().GetPicture("Kit/cell chosen");

    /// <summary>Lit, on the canvas; without a size the whole battle is.</summary>
    public Rect Lit { get; set; }

    protected override void Draw(in DrawContext context)
    {
        bool isPointing = Lit.Width > 0f;
        Rect lit = isPointing ? Lit.Expand(Edge) : default;
        if (isPointing)
            Cover(context, new Rect(0f, 0f, Canvas.Width, BattleBottom), lit, Theme.BackdropColor.WithOpacity(Dusk));
        Cover(context, new Rect(0f, BattleBottom, Canvas.Width, Canvas.Height - BattleBottom), lit, Theme.BackdropColor);
        if (isPointing)
            context.Draw(ring, lit, Color.White);
    }

    /// <summary>Covers the area but for the hole.</summary>
    void Cover(in DrawContext context, Rect area, Rect hole, Color color)
    {
        float top = Math.Clamp(hole.Y, area.Y, area.Bottom), bottom = Math.Clamp(hole.Bottom, area.Y, area.Bottom);
        float left = Math.Clamp(hole.X, area.X, area.Right), right = Math.Clamp(hole.Right, area.X, area.Right);
        Fill(context, area.X, area.Y, area.Right, top, color);
        Fill(context, area.X, bottom, area.Right, area.Bottom, color);
        Fill(context, area.X, top, left, bottom, color);
        Fill(context, right, top, area.Right, bottom, color);
    }

    void Fill(in DrawContext context, float left, float top, float right, float bottom, Color color)
    {
        if (right > left && bottom > top)
            context.Draw(white, new Rect(left, top, right - left, bottom - top), color);
    }
}
