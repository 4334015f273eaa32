using static Vellicor.Game.eEffectType;

namespace Vellicor.Game;

/// <summary>Knows how each kind of effect moves and where it sits on a unit.</summary>
public static class EffectManager
{
    static readonly eEffectType[]
        homing =
        [
            ArcaneFlash2, FireballFlash, GreenfireFlash, IceBallA, LightBallA, ArcaneFlash, ArrowFire, Arrow1, BlueLaserObj, WaterMissle, PoisonMissile,
            PlasmaBall, Bomb, Bolt, ElvenArrow, MagicMissile, RainbowBall, BigFireBall, Meteo, FireRock, DarkSoulMissile, SkullMissile, DarknessArrow,
        ],
        straight = [MagicArrow, LightningBall, Spear, FireHorseMassive, WaterHorseMassive, IceHammer],
        delayed = [FireRain],
        overHead = [StunEffect, Electricity, VisionBuff, Blind, HitReduce, StarEffect, FearEffect, InterruptSkillCasting];

    static readonly Effect[] effects = [.. Enumerable.Range(0, (int)Max).Select(number => Describe((eEffectType)number))];

    public static Effect GetEffect(eEffectType effectType) => effects[(int)effectType];

    static Effect Describe(eEffectType effect)
    {
        eBulletType flight = homing.Contains(effect) ? eBulletType.FlyToGoal
            : straight.Contains(effect) ? eBulletType.FlyToDirection
            : delayed.Contains(effect) ? eBulletType.DelayDamage
            : eBulletType.Direct;
        return new Effect(effect, flight, overHead.Contains(effect) ? eEffectContainerType.Head : eEffectContainerType.Body);
    }
}
