using System.Numerics;

namespace Vellicor.Game;

/// <summary>What its picture shows. Nothing of it enters the rules.</summary>
public sealed partial class Bullet
{
    const float HeightOfArc = 0.13f;

    /// <summary>The manager's clock when it was fired.</summary>
    float firedAt;

    Vector2 heading;

    /// <summary>It flies, or has hit: not while it waits for its start.</summary>
    public bool IsShown => fired && !IsEnded;

    /// <summary>A sprite has hit and shows its last picture; see <see cref="FinishClipTime"/>.</summary>
    public bool IsFinishing => playedBulletAni;

    /// <summary>Battle seconds since it was fired; of a sprite that has hit, seconds since then.</summary>
    public float GetAge() => playedBulletAni ? sumTimeForFinishAni : manager.ElapsedTime - firedAt;

    /// <summary>Battle seconds until it ends by itself.</summary>
    public float GetTimeLeft() => delayDestroyTime - sumTime;

    /// <summary>Name of the effect that is drawn.</summary>
    public string GetPicture() => !IsSprite ? effectNames[(int)bi.effectType] : playedBulletAni ? bi.finishAni : bi.ani;

    static readonly string[] effectNames = Enum.GetNames<eEffectType>();

    /// <summary>Where it is seen: between its last two places.</summary>
    /// <param name="heading">The way on which it is seen to go.</param>
    public Vector2 GetDrawnPosition(out Vector2 heading)
    {
        heading = this.heading;
        if (bi.parentTransform is not null && bi.target is { } bearer)
            return bearer.GetDrawnPosition();
        Vector2 place = Vector2.Lerp(previousPos, curPos, manager.World.InterpolationRatio);
        return IsSprite && bi.showTrail && bi.bulletType == eBulletType.FlyToGoal ? Lift(place, ref heading) : place;
    }

    /// <summary>An arrow goes straight to its goal, but is seen in an arc; the farther, the higher.</summary>
    Vector2 Lift(Vector2 place, ref Vector2 heading)
    {
        Vector2 goal = GetTargetPos();
        float gone = Vector2.Distance(firedPos, place), way = gone + Vector2.Distance(place, goal);
        if (way < 0.1f)
            return place;
        float share = gone / way, height = way * HeightOfArc;
        heading = goal - firedPos + new Vector2(0f, 4f * height * (1f - 2f * share));
        return place with { Y = place.Y + 4f * height * share * (1f - share) };
    }
}
