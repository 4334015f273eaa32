using System.Numerics;

namespace Vellicor.Game;

/// <summary>Draws all units; whoever stands farther down the field stands in front.</summary>
sealed class UnitsView : Graphic
{
    readonly List<Unit> units = [];

    public Camera Camera { get; set; } = null!;

    protected override void Draw(in DrawContext context)
    {
        units.Clear();
        units.AddRange(UnitManager.Instance.GetUnitList());
        units.Sort(fromBackToFront);
        float scale = 1f / Camera.PictureScale, shift = GameManager.Instance.bgShift;
        float shaken = FieldPerspective.ShakeOffset;
        // The next wave stands on the picture that slides in.
        float waveShift = shift < 0f ? (1f + shift) * BackgroundView.PictureWidth : 0f;
        foreach (Unit unit in units)
        {
            Vector2 place = FieldPerspective.Project(unit.GetDrawnPosition()) * scale;
            place.X += shaken;
            if (unit.IsEnemy())
                place.X += waveShift;
            unit.poi.go.GetRequiredComponent<UnitView>().Draw(context, place with { Y = -place.Y });
        }
    }

    static readonly Comparison<Unit> fromBackToFront = (a, b) =>
        a.GetCurPos().Y != b.GetCurPos().Y ? b.GetCurPos().Y.CompareTo(a.GetCurPos().Y) : a.GetUnitHashCode().CompareTo(b.GetUnitHashCode());
}
