using System.Numerics;

namespace Vellicor.Game;

/// <summary>What its picture shows. Nothing of it enters the rules.</summary>
public sealed partial class Bullet
{
    /// <summary>The manager's clock when it was fired.</summary>
    float firedAt;

    Vector2 heading;

    /// <summary>It flies, or has hit: not while it waits for its start.</summary>
    public bool IsShown => fired && !IsEnded;

    /// <summary>A sprite has hit and shows its last picture; see <see cref="FinishClipTime"/>.</summary>
    public bool IsFinishing => playedBulletAni;

    /// <summary>Battle seconds since it was fired; of a sprite that has hit, seconds since then.</summary>
    public float GetAge() => playedBulletAni ? sumTimeForFinishAni : manager.Clock - firedAt;

    /// <summary>Battle seconds until it ends by itself.</summary>
    public float GetTimeLeft() => delayDestroyTime - sumTime;

    /// <summary>Name of the effect that is drawn.</summary>
    public string GetPicture() => !IsSprite ? effectNames[(int)bi.effectType] : playedBulletAni ? bi.finishAni : bi.ani;

    static readonly string[] effectNames = Enum.GetNames<eEffectType>();

    /// <summary>The way of its last move.</summary>
    public Vector2 GetHeading() => heading;

    /// <summary>Between its last two places.</summary>
    public Vector2 GetShownPos() =>
        bi.parentTransform is not null && bi.target is { } bearer ? bearer.GetShownPos() : Vector2.Lerp(placeBefore, curPos, manager.World.BetweenSteps);
}
