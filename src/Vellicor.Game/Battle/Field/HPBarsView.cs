using System.Numerics;

namespace Vellicor.Game;

/// <summary>Draws the health bars over the figures.</summary>
sealed class HPBarsView : Graphic
{
    /// <summary>Above it hang the cards of the main screen.</summary>
    public const float MinY = 202f;

    const float AboveHat = 9f;

    public Camera Camera { get; set; } = null!;

    protected override void Draw(in DrawContext context)
    {
        float size = Camera.PictureScale * Camera.Zoom;
        IReadOnlyList<Unit> units = UnitManager.Instance.GetUnitList();
        for (int i = 0; i < units.Count; i++)
            if (units[i].hpBar.IsShow())
                units[i].hpBar.Draw(context, GetPlace(units[i], size), size);
    }

    /// <summary>A little above the hat; great bosses are taller than the free field.</summary>
    Vector2 GetPlace(Unit unit, float size)
    {
        Vector2 place = Camera.ToCanvas(FieldPerspective.Project(unit.GetDrawnPosition()));
        return place with { Y = Math.Max(place.Y - (unit.poi.go.GetRequiredComponent<UnitView>().HeadHeight + AboveHat) * size, MinY) };
    }
}
