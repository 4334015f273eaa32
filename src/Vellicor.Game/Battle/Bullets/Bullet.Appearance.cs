using System.Numerics;

namespace Vellicor.Game;

/// <summary>Tells the view of a projectile or effect what to draw. None of this has an influence on the battle.</summary>
public sealed partial class Bullet
{
    /// <summary>The height of the arc in which an arrow is drawn, as a ratio of its distance.</summary>
    const float ArcHeightRatio = 0.13f;

    /// <summary>The names of the effects' pictures, in the order of <see cref="eEffectType"/>.</summary>
    static readonly string[] effectNames = Enum.GetNames<eEffectType>();

    /// <summary>The manager's battle time when this was fired.</summary>
    float fireTime;

    /// <summary>The offset of the last move. Pictures of projectiles point into its direction.</summary>
    Vector2 lastMove;

    /// <summary>Whether there is something to draw. While it waits for its start, a projectile is invisible.</summary>
    public bool IsShown => hasStarted && !IsEnded;

    /// <summary>Whether a sprite has hit and shows its last picture for <see cref="FinishClipTime"/>.</summary>
    public bool IsFinishing { get; set; }

    /// <summary>Battle seconds since the start. For a sprite that has hit, seconds in real time since the hit.</summary>
    public float GetAge() => IsFinishing ? sumTimeForFinishAni : bulletManager.ElapsedTime - fireTime;

    /// <summary>Battle seconds until an effect ends.</summary>
    public float GetTimeLeft() => delayDestroyTime - sumTime;

    /// <summary>The name of the picture that is drawn at the moment. A sprite has one picture for its flight and another one for its hit.</summary>
    public string GetPictureName()
    {
        if (!IsSprite)
            return effectNames[(int)Info.effectType];
        return IsFinishing ? Info.hitPicture : Info.flightPicture;
    }

    /// <summary>The position at which this is drawn, between those before and after the last step.</summary>
    /// <param name="heading">An offset into the direction in which the picture points.</param>
    public Vector2 GetDrawnPosition(out Vector2 heading)
    {
        heading = lastMove;
        if (IsAttachedToTarget)
            return Info.target!.GetDrawnPosition();
        Vector2 position = Vector2.Lerp(previousPos, curPos, bulletManager.World.InterpolationRatio);
        bool isArrow = IsSprite && Info.showTrail && Info.bulletType == eBulletType.FlyToGoal;
        if (isArrow)
            LiftIntoArc(ref position, ref heading);
        return position;
    }

    /// <summary>Raises an arrow, which flies straight by the rules, so that it seems to fly in an arc. Also turns its heading.</summary>
    void LiftIntoArc(ref Vector2 position, ref Vector2 heading)
    {
        const float minDistance = 0.1f;

        Vector2 goal = GetTargetPos();
        float flownDistance = Vector2.Distance(firedPos, position);
        float distance = flownDistance + Vector2.Distance(position, goal);
        if (distance < minDistance)
            return;

        float progress = flownDistance / distance;
        float arcHeight = distance * ArcHeightRatio;
        Vector2 wholeWay = goal - firedPos;
        position.Y += GetParabolaHeight(arcHeight, progress);
        heading = wholeWay + new Vector2(0f, GetParabolaSlope(arcHeight, progress));
    }

    /// <summary>The height of a parabola that is 0 at the progress 0 and 1, and has its greatest height in the middle.</summary>
    static float GetParabolaHeight(float maxHeight, float progress) => 4f * maxHeight * progress * (1f - progress);

    /// <summary>
    /// The slope of the parabola at a progress: how much its height grows per unit of progress. In the second half, the height falls and the slope is negative.
    /// </summary>
    static float GetParabolaSlope(float maxHeight, float progress) => 4f * maxHeight * (1f - 2f * progress);
}
