using static Vellicor.Game.eEffectType;

namespace Vellicor.Game;

/// <summary>How an effect is drawn.</summary>
/// <param name="IsLooping">Whether the frames are repeated until the effect ends.</param>
/// <param name="CentreHeight">The height of the picture's middle above the position of the effect, before the picture is scaled for the screen.</param>
readonly record struct EffectLook(bool IsLooping, float CentreHeight)
{
    const float OverHead = 50f;
    const float OnBody = 0f;
    const float OnGround = -46f;

    /// <summary>
    /// The effects that need another height or repeat their frames. All others are drawn at the height of a unit's middle, and repeat their frames only while
    /// they fly.
    /// </summary>
    static readonly (float CentreHeight, bool IsLooping, eEffectType[] Effects)[] rows =
    [
        (OverHead, true,  [StunEffect, SleepyEffect, ConfusionEffect, CaptivateEffect, VisionBuff, StarEffect, ProvocationEffect, InterruptSkillCasting,
                           HitReduce, Blind, FearEffect]),
        (OnBody,   true,  [RegenBuff, DotHeal, HitCritical, RageOfBlood, BloodLust, Gigantic, Howl, Blessing, HolyDefense, GodShield, GodShieldMid,
                           GodShieldLow, RedSparkleShield, BlueSparkleShield, SpikyAuraCharacter, DarkSoul, Electricity, BlackHole]),
        (OnGround, true,  [PoisonCloud, Smoke, FireRain, FireArea, MagicRing, HellGate, BloodArea]),
        (OnGround, false, [GroundImpact, GroundRockHit, EarthFissure]),
    ];

    /// <summary>The looks of all effects, in the order of <see cref="eEffectType"/>.</summary>
    static readonly EffectLook[] looks = CreateLooks();

    public static EffectLook Get(eEffectType effect) => looks[(int)effect];

    static EffectLook[] CreateLooks()
    {
        var looks = new EffectLook[(int)Max];
        foreach (var (centreHeight, isLooping, effects) in rows)
            foreach (eEffectType effect in effects)
                looks[(int)effect] = new EffectLook(isLooping, centreHeight);
        return looks;
    }
}
