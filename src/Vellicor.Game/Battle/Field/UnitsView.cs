using System.Numerics;

namespace Vellicor.Game;

/// <summary>Draws the figures of all units. Those that stand lower on the field are drawn in front of the others.</summary>
sealed class UnitsView : Graphic
{
    static readonly Comparison<Unit> compareFromBackToFront = (a, b) =>
    {
        float yA = a.GetCurPos().Y;
        float yB = b.GetCurPos().Y;
        return yA != yB ? yB.CompareTo(yA) : a.GetUniqueNumber().CompareTo(b.GetUniqueNumber());
    };

    readonly List<Unit> sortedUnits = [];

    public Camera Camera { get; set; } = null!;

    protected override void Draw(in DrawContext context)
    {
        sortedUnits.Clear();
        sortedUnits.AddRange(UnitManager.Instance.GetUnitList());
        sortedUnits.Sort(compareFromBackToFront);

        float pictureUnitsPerFieldUnit = 1f / Camera.PictureScale;
        float shakeOffset = FieldPerspective.ShakeOffset;
        float enemyOffset = GetOffsetOfArrivingEnemies();
        foreach (Unit unit in sortedUnits)
        {
            Vector2 position = FieldPerspective.Project(unit.GetDrawnPosition()) * pictureUnitsPerFieldUnit;
            position.X += shakeOffset;
            if (unit.IsEnemy())
                position.X += enemyOffset;
            Vector2 drawnPosition = position with { Y = -position.Y };    // In pictures, y grows downwards.
            unit.figure.Draw(context, drawnPosition);
        }
    }

    /// <summary>
    /// How far to the right of their positions the enemies are drawn. Between two stages, the enemies of the next one slide in together with their background.
    /// </summary>
    static float GetOffsetOfArrivingEnemies()
    {
        float backgroundShift = GameManager.Instance.bgShift;
        bool isNextStageSlidingIn = backgroundShift < 0f;
        if (!isNextStageSlidingIn)
            return 0f;
        float slidRatio = -backgroundShift;
        float remainingRatio = 1f - slidRatio;
        return remainingRatio * BackgroundView.PictureWidth;
    }
}
