namespace Vellicor.Game;

/// <summary>Dims the screen behind the guide. What it speaks about stays lit, and the battle is always seen.</summary>
sealed class Spotlight : Graphic
{
    const float BattleBottom = 568f, Edge = 6f;

    /// <summary>How dark the battle gets while something else is pointed at.</summary>
    const float Dusk = 0.55f;

    readonly Image white = World.Current.Service<IImages>().Picture("Kit/white"), ring = World.Current.Service<IImages>().Picture("Kit/cell chosen");

    /// <summary>Lit, on the canvas; without a size the whole battle is.</summary>
    public Rect Lit { get; set; }

    protected override void Draw(in Brush brush)
    {
        bool isPointing = Lit.Width > 0f;
        Rect lit = isPointing ? Lit.Grow(Edge) : default;
        if (isPointing)
            Cover(brush, new Rect(0f, 0f, Canvas.Width, BattleBottom), lit, Theme.BackdropColor.WithOpacity(Dusk));
        Cover(brush, new Rect(0f, BattleBottom, Canvas.Width, Canvas.Height - BattleBottom), lit, Theme.BackdropColor);
        if (isPointing)
            brush.Draw(ring, lit, Color.White);
    }

    /// <summary>Covers the area but for the hole.</summary>
    void Cover(in Brush brush, Rect area, Rect hole, Color color)
    {
        float top = Math.Clamp(hole.Y, area.Y, area.Bottom), bottom = Math.Clamp(hole.Bottom, area.Y, area.Bottom);
        float left = Math.Clamp(hole.X, area.X, area.Right), right = Math.Clamp(hole.Right, area.X, area.Right);
        Fill(brush, area.X, area.Y, area.Right, top, color);
        Fill(brush, area.X, bottom, area.Right, area.Bottom, color);
        Fill(brush, area.X, top, left, bottom, color);
        Fill(brush, right, top, area.Right, bottom, color);
    }

    void Fill(in Brush brush, float left, float top, float right, float bottom, Color color)
    {
        if (right > left && bottom > top)
            brush.Draw(white, new Rect(left, top, right - left, bottom - top), color);
    }
}
