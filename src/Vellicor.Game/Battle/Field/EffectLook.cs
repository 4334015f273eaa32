using static Vellicor.Game.eEffectType;

namespace Vellicor.Game;

/// <summary>How the pictures of an effect are used. What isn't listed bursts once, in the middle of the unit or place.</summary>
/// <param name="IsLooping">It goes on until the effect ends.</param>
/// <param name="CentreHeight">Where its middle lies, in units of pictures above the unit's own place.</param>
readonly record struct EffectLook(bool IsLooping, float CentreHeight)
{
    const float OverHead = 50f, OnGround = -46f, Rising = 0f;

    static readonly (float Place, bool Loops, eEffectType[] Effects)[] rows =
    [
        (OverHead, true,  [StunEffect, SleepyEffect, ConfusionEffect, CaptivateEffect, VisionBuff, StarEffect, ProvocationEffect, InterruptSkillCasting, HitReduce, Blind, FearEffect]),
        (Rising,   true,  [RegenBuff, DotHeal, HitCritical, RageOfBlood, BloodLust, Gigantic, Howl, Blessing, HolyDefense, GodShield, GodShieldMid, GodShieldLow,
                           RedSparkleShield, BlueSparkleShield, SpikyAuraCharacter, DarkSoul, Electricity, BlackHole]),
        (OnGround, true,  [PoisonCloud, Smoke, FireRain, FireArea, MagicRing, HellGate, BloodArea]),
        (OnGround, false, [GroundImpact, GroundRockHit, EarthFissure]),
    ];

    static readonly EffectLook[] looks = MakeLooks();

    public static EffectLook Get(eEffectType effect) => looks[(int)effect];

    static EffectLook[] MakeLooks()
    {
        var looks = new EffectLook[(int)Max];
        foreach (var (place, loops, effects) in rows)
            foreach (eEffectType effect in effects)
                looks[(int)effect] = new EffectLook(loops, place);
        return looks;
    }
}
