using System.Numerics;

namespace Vellicor.Game;

/// <summary>
/// The projection that gives the battlefield some depth. By the rules of the battle, the units of a column stand exactly above each other. On the screen, each
/// lower row stands a little nearer to the enemy and is a little larger. Everything on the field is drawn through this projection, so hits appear where their
/// targets are.
/// </summary>
public sealed class FieldPerspective
{
    /// <summary>Where the battle's calculations put the middle row: its y coordinate in field units.</summary>
    const float MiddleRowY = UnitManager.MiddleRowY;

    /// <summary>The distance between two rows in the battle's calculations, in field units.</summary>
    const float RowDistance = UnitManager.RowDistance;

    /// <summary>The distance of the front column from the centre in the battle's calculations, in field units.</summary>
    const float FrontColumnX = UnitManager.FrontColumnX;

    /// <summary>The distance between two rows on the screen, in canvas units.</summary>
    const float DrawnRowDistance = 60f;

    /// <summary>The distance of the front column from the centre on the screen, in canvas units.</summary>
    const float DrawnFrontColumnX = 82f;

    /// <summary>How far the middle row, and all other rows with it, is moved down on the screen, in canvas units. A negative value moves the rows up.</summary>
    const float MiddleRowOffset = -10f;

    /// <summary>How much nearer to the centre of the field, and so to the enemy, each lower row stands, in canvas units.</summary>
    const float SlantPerRow = 34f;

    /// <summary>How many canvas units one field unit takes up in the area behind a team's front column.</summary>
    const float ColumnScale = 73f;

    /// <summary>
    /// The lower a figure stands, the larger and the nearer to the enemy it is drawn. Beyond this distance from the middle row, counted in rows, this no longer
    /// changes.
    /// </summary>
    const float MaxRow = 1.5f;

    /// <summary>Figures get larger by this ratio with each row farther down.</summary>
    const float SizePerRow = 0.07f;

    /// <summary>A team with no more units than this is drawn larger.</summary>
    const int MaxSmallTeam = 5;
    const float SmallTeamScale = 1.2f;

    /// <summary>
    /// If the orthographic size of the camera is this or larger, the battle is drawn without perspective: figures in lower rows aren't larger.
    /// </summary>
    const float WideCameraSize = 8f;

    /// <summary>Seconds for which the field shakes after a heavy hit.</summary>
    const float ShakeTime = 0.22f;

    /// <summary>Seconds after the beginning of a shake before another one can begin.</summary>
    const float MinTimeBetweenShakes = 0.5f;

    /// <summary>How far the field is shaken to each side, in canvas units.</summary>
    const float ShakeWidth = 5f;

    /// <summary>The speed of the shaking in radians per second.</summary>
    const float ShakeSpeed = 70f;

    TimeSpan shakeStart = TimeSpan.FromSeconds(-1);

    static FieldPerspective Current => World.Current.GetSharedState<FieldPerspective>();

    /// <summary>
    /// Whether the battlefield is drawn in perspective. In large battles and in raids, units are drawn where the battle's calculations put them.
    /// </summary>
    static bool IsEnabled => UIManager.Instance.GetMainCamera().OrthographicSize < WideCameraSize
        && GameManager.Instance.GetCurrentGameType() != eGameType.Raid;

    /// <summary>Converts a position from the battle's calculations to the position at which it is drawn, both in field units.</summary>
    public static Vector2 Project(Vector2 position)
    {
        if (!IsEnabled)
            return position;
        float pictureScale = UIManager.Instance.GetMainCamera().PictureScale;
        float rowsBelowMiddle = (MiddleRowY - position.Y) / RowDistance;
        float distanceFromCentre = MathF.Abs(position.X);

        float distanceInMiddleRow = GetDrawnDistance(distanceFromCentre);
        float slantTowardsCentre = GetSlantTowardsCentre(rowsBelowMiddle, distanceFromCentre);
        float drawnDistance = distanceInMiddleRow - slantTowardsCentre;
        float offsetDown = DrawnRowDistance * rowsBelowMiddle + MiddleRowOffset;

        // Converts the distance from canvas units to field units. With the sign of position.X, the unit stays on its own side of the field.
        float x = MathF.CopySign(drawnDistance * pictureScale, position.X);
        float y = MiddleRowY - offsetDown * pictureScale;
        return new Vector2(x, y);
    }

    /// <summary>Returns how far from the centre of the field a unit of the middle row is drawn, in canvas units.</summary>
    /// <param name="distanceFromCentre">The distance in the battle's calculations, in field units.</param>
    static float GetDrawnDistance(float distanceFromCentre)
    {
        bool isBetweenTeams = distanceFromCentre < FrontColumnX;
        if (isBetweenTeams)
            return DrawnFrontColumnX * distanceFromCentre / FrontColumnX;
        float distanceBehindFrontColumn = distanceFromCentre - FrontColumnX;
        return DrawnFrontColumnX + distanceBehindFrontColumn * ColumnScale;
    }

    /// <summary>
    /// How far a unit is shifted towards the centre of the field because of its row, in canvas units. Rows above the middle one are shifted away from the
    /// centre, which is a negative value. The shift shrinks to 0 between the front columns and the centre, so that projectiles don't jump when they fly over
    /// it.
    /// </summary>
    static float GetSlantTowardsCentre(float rowsBelowMiddle, float distanceFromCentre)
    {
        float fullSlant = SlantPerRow * Math.Clamp(rowsBelowMiddle, -MaxRow, MaxRow);
        float ratioOfSlant = Math.Min(distanceFromCentre / FrontColumnX, 1f);
        return fullSlant * ratioOfSlant;
    }

    /// <summary>Converts the position at which something is drawn back to its position in the battle's calculations.</summary>
    public static Vector2 Unproject(Vector2 drawnPosition)
    {
        // The number of times that the estimated position is corrected. Each correction makes the error much smaller.
        const int roundsUntilErrorIsTiny = 8;
        Vector2 estimate = drawnPosition;
        for (int round = 0; round < roundsUntilErrorIsTiny; round++)
        {
            Vector2 remainingError = drawnPosition - Project(estimate);
            estimate += remainingError;
        }
        return estimate;
    }

    /// <summary>Returns the factor by which a figure is scaled. The lower it stands, the larger it is, and small teams have room for larger figures.</summary>
    /// <param name="teamSize">The number of units in the figure's team.</param>
    public static float GetScale(Vector2 position, int teamSize)
    {
        if (!IsEnabled)
            return 1f;
        float row = Math.Clamp((MiddleRowY - position.Y) / RowDistance, -MaxRow, MaxRow);
        return (1f + SizePerRow * row) * (teamSize <= MaxSmallTeam ? SmallTeamScale : 1f);
    }

    /// <summary>Shakes the field after a heavy hit, unless it has been shaken a moment before.</summary>
    public static void StartShake()
    {
        FieldPerspective perspective = Current;
        if ((World.Current.ElapsedTime - perspective.shakeStart).TotalSeconds > MinTimeBetweenShakes)
            perspective.shakeStart = World.Current.ElapsedTime;
    }

    /// <summary>How far the field is shaken to the right at the moment, in canvas units.</summary>
    public static float ShakeOffset
    {
        get
        {
            float elapsed = (float)(World.Current.ElapsedTime - Current.shakeStart).TotalSeconds;
            if (elapsed is < 0f or >= ShakeTime)
                return 0f;
            return MathF.Cos(elapsed * ShakeSpeed) * ShakeWidth * (1f - elapsed / ShakeTime);
        }
    }
}
