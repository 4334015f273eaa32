/*
 * Builds one shared Effect for each eEffectType value from 0 up to, but not including, Max when
 * the class is initialized; later calls only look it up. Membership in the lists decides the
 * movement and, independently of it, the attachment.
 */
using static Vellicor.Game.eEffectType;

namespace Vellicor.Game;

/// <summary>Defines how each kind of effect moves, and to which part of a unit it is attached.</summary>
public static class EffectManager
{
    /// <summary>
    /// This list and the three below must stay above effects: static fields are initialized in
    /// textual order, and CreateEffect reads the lists while effects is being filled.
    /// </summary>
    static readonly eEffectType[] effectsThatFollowTarget =
    [
        ArcaneFlash2, FireballFlash, GreenfireFlash, IceBallA, LightBallA, ArcaneFlash, ArrowFire, Arrow1, BlueLaserObj, WaterMissle, PoisonMissile,
        PlasmaBall, Bomb, Bolt, ElvenArrow, MagicMissile, RainbowBall, BigFireBall, Meteo, FireRock, DarkSoulMissile, SkullMissile, DarknessArrow,
    ];

    static readonly eEffectType[] effectsThatFlyStraight = [MagicArrow, LightningBall, Spear, FireHorseMassive, WaterHorseMassive, IceHammer];

    static readonly eEffectType[] effectsThatHitLater = [FireRain];

    static readonly eEffectType[] effectsOnHead =
        [StunEffect, Electricity, VisionBuff, Blind, HitReduce, StarEffect, FearEffect, InterruptSkillCasting];

    /// <summary>All effects, in the order of <see cref="eEffectType"/>.</summary>
    static readonly Effect[] effects = [.. Enumerable.Range(0, (int)Max).Select(index => CreateEffect((eEffectType)index))];

    /// <summary>
    /// The enum value is the array index, so Max itself throws an IndexOutOfRangeException.
    /// </summary>
    public static Effect GetEffect(eEffectType effectType) => effects[(int)effectType];

    static Effect CreateEffect(eEffectType type)
    {
        eEffectContainerType container = effectsOnHead.Contains(type) ? eEffectContainerType.Head : eEffectContainerType.Body;
        return new Effect(type, GetBulletType(type), container);
    }

    static eBulletType GetBulletType(eEffectType type)
    {
        if (effectsThatFollowTarget.Contains(type))
            return eBulletType.FlyToGoal;
        if (effectsThatFlyStraight.Contains(type))
            return eBulletType.FlyToDirection;
        // A type in no movement list becomes Direct: StunEffect gets Direct and Head, while
        // FireRain gets DelayDamage and Body.
        return effectsThatHitLater.Contains(type) ? eBulletType.DelayDamage : eBulletType.Direct;
    }
}
