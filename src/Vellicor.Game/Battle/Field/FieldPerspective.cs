using System.Numerics;

namespace Vellicor.Game;

/// <summary>
/// Where things of the battlefield are seen. The rules put three units exactly above one another; on the stage each lower row stands a
/// step forward and a little nearer, and nobody stands behind the buttons. All that is drawn goes through here, so a blow still meets its
/// goal, and the rules never ask.
/// </summary>
public sealed class FieldPerspective
{
    /// <summary>The rules' field. Between the two front columns nobody stands, and the steps fade.</summary>
    const float MiddleRow = UnitManager.MiddleRowY, RowDistance = UnitManager.RowDistance, FrontColumn = UnitManager.FrontColumnX;

    /// <summary>In units of the canvas.</summary>
    const float RowsApart = 60f, MiddleRowLower = -10f, StepForward = 34f, ToFrontColumn = 82f, ColumnScale = 73f;

    /// <summary>How much larger figures of the lower row are.</summary>
    const float Nearness = 0.07f;

    const int SmallTeam = 5;
    const float SizeOfFew = 1.2f;

    /// <summary>From this size of the view on, more than two teams are seen.</summary>
    const float WideView = 8f;

    const float ShakeTime = 0.22f, ShakeRest = 0.5f, ShakeWidth = 5f;

    TimeSpan shakenAt = TimeSpan.FromSeconds(-1);

    static FieldPerspective Current => World.Current.GetSharedState<FieldPerspective>();

    /// <summary>Battles of many teams, and those in which everybody moves freely, are seen as they are.</summary>
    static bool IsUsual => UIManager.Instance.GetMainCamera().OrthographicSize < WideView && GameManager.Instance.GetCurrentGameType() != eGameType.Raid;

    /// <summary>From a place of the rules' field to the one where it is seen.</summary>
    public static Vector2 Project(Vector2 place)
    {
        if (!IsUsual)
            return place;
        float unit = UIManager.Instance.GetMainCamera().PictureScale, row = (MiddleRow - place.Y) / RowDistance, away = MathF.Abs(place.X);
        float forward = StepForward * Math.Clamp(row, -1.5f, 1.5f) * Math.Min(away / FrontColumn, 1f);
        float column = away < FrontColumn ? ToFrontColumn * away / FrontColumn : ToFrontColumn + (away - FrontColumn) * ColumnScale;
        float x = MathF.CopySign((column - forward) * unit, place.X);
        return new Vector2(x, MiddleRow - (RowsApart * row + MiddleRowLower) * unit);
    }

    /// <summary>The place of the rules' field that is seen here.</summary>
    public static Vector2 Unproject(Vector2 seen)
    {
        Vector2 place = seen;
        for (int i = 0; i < 8; i++)
            place += seen - Project(place);
        return place;
    }

    /// <summary>Figures of the upper row are a little smaller, those of the lower row larger, and small teams have room to be large.</summary>
    /// <param name="team">How many fight side by side.</param>
    public static float GetScale(Vector2 place, int team) => !IsUsual ? 1f
        : (1f + Nearness * Math.Clamp((MiddleRow - place.Y) / RowDistance, -1.5f, 1.5f)) * (team <= SmallTeam ? SizeOfFew : 1f);

    /// <summary>A heavy blow shakes the ground; many at once shake it once.</summary>
    public static void StartShake()
    {
        FieldPerspective stage = Current;
        if ((World.Current.ElapsedTime - stage.shakenAt).TotalSeconds > ShakeRest)
            stage.shakenAt = World.Current.ElapsedTime;
    }

    /// <summary>How far the ground is shaken now, in units of the canvas.</summary>
    public static float ShakeOffset
    {
        get
        {
            float age = (float)(World.Current.ElapsedTime - Current.shakenAt).TotalSeconds;
            return age is >= 0f and < ShakeTime ? MathF.Cos(age * 70f) * ShakeWidth * (1f - age / ShakeTime) : 0f;
        }
    }
}
