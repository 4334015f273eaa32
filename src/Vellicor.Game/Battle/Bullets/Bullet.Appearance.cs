using System.Numerics;

namespace Vellicor.Game;

/// <summary>This part of the class tells <see cref="BulletView"/> what to draw.</summary>
public sealed partial class Bullet
{
    /// <summary>The height of the arc in which an arrow is drawn, as a ratio of its distance.</summary>
    const float ArcHeightRatio = 0.13f;

    /// <summary>The name of each effect, in the order of <see cref="eEffectType"/>. The effect's picture has the same name.</summary>
    static readonly string[] effectNames = Enum.GetNames<eEffectType>();

    /// <summary>The value of <see cref="BulletManager.ElapsedTime"/> when the bullet was fired.</summary>
    float fireTime;

    /// <summary>
    /// The direction in which the picture of a projectile points: that of its last move, or before the first move, that to its goal. Its length has no meaning.
    /// </summary>
    Vector2 pictureHeading;

    /// <summary>Whether the bullet is drawn. Bullets that wait for their start are invisible.</summary>
    public bool IsShown => isStartDelayOver && !IsEnded;

    /// <summary>
    /// Whether the bullet is a sprite, such as a magic ball, that now shows the picture of its hit. This lasts for <see cref="HitPictureTime"/>.
    /// </summary>
    public bool ShowsHitPicture { get; private set; }

    /// <summary>Seconds of battle time since the start. While a sprite shows the picture of its hit, seconds in real time since the hit.</summary>
    public float GetAge() => ShowsHitPicture ? timeSinceHit : bulletManager.ElapsedTime - fireTime;

    /// <summary>Seconds of battle time until an effect ends.</summary>
    public float GetTimeLeft() => effectLifeTime - timeSinceStart;

    /// <summary>The name of the picture that is drawn at the moment. A sprite, such as a magic ball, can have another picture for its hit.</summary>
    public string GetPictureName()
    {
        if (!IsSprite)
            return effectNames[(int)Info.effectType];
        return ShowsHitPicture ? Info.hitPicture : Info.flightPicture;
    }

    /// <summary>The position at which the bullet is drawn. It lies between the positions before and after the last step.</summary>
    /// <param name="heading">The direction in which the picture points. Its length has no meaning.</param>
    public Vector2 GetDrawnPosition(out Vector2 heading)
    {
        heading = pictureHeading;
        if (IsAttachedToTarget)
            return Info.target!.GetDrawnPosition();
        Vector2 position = Vector2.Lerp(previousPos, curPos, bulletManager.World.InterpolationRatio);
        bool seemsToFlyInArc = IsArrowSprite && Info.bulletType == eBulletType.FlyToGoal;
        return seemsToFlyInArc ? LiftIntoArc(position, ref heading) : position;
    }

    /// <summary>
    /// Lets an arrow seem to fly in an arc, although it flies straight by the rules of the battle. Returns the position in the arc, and changes the heading.
    /// </summary>
    Vector2 LiftIntoArc(Vector2 position, ref Vector2 heading)
    {
        const float minDistance = 0.1f;

        Vector2 goal = GetPresentAim();
        float flownDistance = Vector2.Distance(firedPos, position);
        float distance = flownDistance + Vector2.Distance(position, goal);
        if (distance < minDistance)
            return position;

        float progress = flownDistance / distance;
        float arcHeight = distance * ArcHeightRatio;
        Vector2 wholeWay = goal - firedPos;
        heading = wholeWay + new Vector2(0f, GetParabolaSlope(arcHeight, progress));
        return position with { Y = position.Y + GetParabolaHeight(arcHeight, progress) };
    }

    /// <summary>The height of a parabola that is 0 at the progress 0 and 1, and has its greatest height in the middle.</summary>
    static float GetParabolaHeight(float maxHeight, float progress) => 4f * maxHeight * progress * (1f - progress);

    /// <summary>
    /// The slope of the parabola at a progress: how much its height grows per unit of progress. In the second half, the height falls and the slope is negative.
    /// </summary>
    static float GetParabolaSlope(float maxHeight, float progress) => 4f * maxHeight * (1f - 2f * progress);
}
