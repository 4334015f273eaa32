using System.Numerics;

namespace Vellicor.Game;

/// <summary>Draws the health bars of all units in front of the figures.</summary>
sealed class HPBarsView : Graphic
{
    /// <summary>The bars of tall units are drawn no higher than this, because the cards of the main screen are above.</summary>
    public const float MinY = 202f;

    /// <summary>The distance between a figure's head and its health bar, before the figure is scaled for the screen.</summary>
    const float HeadDistance = 9f;

    public Camera Camera { get; set; } = null!;

    protected override void Draw(in DrawContext context)
    {
        float figureScale = Camera.PictureScale * Camera.Zoom;
        IReadOnlyList<Unit> units = UnitManager.Instance.GetUnitList();
        for (int i = 0; i < units.Count; i++)
            if (units[i].hpBar.IsShown())
                units[i].hpBar.Draw(context, GetBarPosition(units[i], figureScale), figureScale);
    }

    Vector2 GetBarPosition(Unit unit, float figureScale)
    {
        Vector2 position = Camera.ToCanvas(FieldPerspective.Project(unit.GetDrawnPosition()));
        float headHeight = unit.figure.HeadHeight;
        return position with { Y = Math.Max(position.Y - (headHeight + HeadDistance) * figureScale, MinY) };
    }
}
