using System.Numerics;

namespace Vellicor.Game;

/// <summary>While other tabs are shown, keeps the pages ready that the forest will show. Everything else covers it.</summary>
sealed class MapPreloader : Graphic
{
    public MapPages Pages { get; set; } = null!;    // bound by whoever builds the map

    protected override void Draw(in DrawContext context)
    {
        if (GameManager.allInited && !Pages.Object.IsActive)
            Pages.PreloadPages(context, Vector2.Zero, ahead: 0f);
    }
}
