using System.Numerics;

namespace Vellicor.Game;

/// <summary>Paints the forest's pictures while other tabs are shown, so that the map opens without a delay. Everything else is drawn over it.</summary>
sealed class MapPreloader : Graphic
{
    /// <summary>The forest's pages, which are painted in advance.</summary>
    public MapPages Pages { get; set; } = null!;    // set by WorldMap.Build

    protected override void Draw(in DrawContext context)
    {
        if (GameManager.HasFirstBattleBegun && !Pages.Object.IsActive)
            Pages.PreloadPagesByDrawingPixels(context, Vector2.Zero, maxDistance: 0f);
    }
}
