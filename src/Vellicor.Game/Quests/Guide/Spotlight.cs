namespace Vellicor.Game;

/// <summary>Darkens the screen behind the guide, except for the area that the guide explains. The battle gets less dark than the menus.</summary>
sealed class Spotlight : Graphic
{
    /// <summary>The lower edge of the battle's picture, which begins at the upper edge of the canvas.</summary>
    const float BattleBottom = 568f;

    /// <summary>The distance between the explained area and the ring around it.</summary>
    const float Margin = 6f;

    /// <summary>The opacity of the shadow over the battle while something else is explained.</summary>
    const float BattleShadowOpacity = 0.55f;

    static readonly Rect battleArea = new(0f, 0f, Canvas.Width, BattleBottom);
    static readonly Rect menuArea = new(0f, BattleBottom, Canvas.Width, Canvas.Height - BattleBottom);

    readonly Image white = World.Current.GetService<IImageSource>().GetPicture("Kit/white");
    readonly Image ring = World.Current.GetService<IImageSource>().GetPicture("Kit/cell chosen");

    /// <summary>The area of the canvas that stays lit. If this area is empty, the whole battle stays lit.</summary>
    public Rect LitArea { get; set; }

    protected override void Draw(in DrawContext context)
    {
        bool isWholeBattleLit = LitArea.Width <= 0f;
        if (isWholeBattleLit)
        {
            Darken(context, menuArea, hole: default, Theme.BackdropColor);
            return;
        }
        Rect hole = LitArea.Expand(Margin);
        Darken(context, battleArea, hole, Theme.BackdropColor.WithOpacity(BattleShadowOpacity));
        Darken(context, menuArea, hole, Theme.BackdropColor);
        context.DrawWithMargin(ring, hole, Color.White);
    }

    /// <summary>Fills the area with the color, except for the part that lies in the hole.</summary>
    void Darken(in DrawContext context, Rect area, Rect hole, Color color)
    {
        float holeTop = Math.Clamp(hole.Y, area.Y, area.Bottom);
        float holeBottom = Math.Clamp(hole.Bottom, area.Y, area.Bottom);
        float holeLeft = Math.Clamp(hole.X, area.X, area.Right);
        float holeRight = Math.Clamp(hole.Right, area.X, area.Right);

        // Four rectangles around the hole: above it, below it, to its left and to its right.
        Fill(context, left: area.X, top: area.Y, right: area.Right, bottom: holeTop, color);
        Fill(context, left: area.X, top: holeBottom, right: area.Right, bottom: area.Bottom, color);
        Fill(context, left: area.X, top: holeTop, right: holeLeft, bottom: holeBottom, color);
        Fill(context, left: holeRight, top: holeTop, right: area.Right, bottom: holeBottom, color);
    }

    void Fill(in DrawContext context, float left, float top, float right, float bottom, Color color)
    {
        if (right > left && bottom > top)
            context.DrawWithMargin(white, new Rect(left, top, right - left, bottom - top), color);
    }
}
