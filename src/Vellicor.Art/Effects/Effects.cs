using static Vellicor.Art.AuraKinds;
using static Vellicor.Art.FlashKinds;
using static Vellicor.Art.FlightKinds;

namespace Vellicor.Art;

/// <summary>The effects of the battle by the names that bullets have: "FireballFlash/3" is the fourth of 16 frames.</summary>
static class Effects
{
    public const int FrameCount = 16;

    static readonly EffectTones
        Fire = new("C8321E", "FF8A2A", "FFE27A"), Ice = new("2F62C4", "7FD0F6", "F2FDFF"), Storm = new("5A48D8", "FFE95A", "FFFFFF"),
        Nature = new("2C8A4A", "8CE66A", "F6FFD8"), Poison = new("2F6E38", "86C844", "D8F08A"), Steel = new("4A6AD0", "C8E4FF", "FFFFFF"),
        Dark = new("24123C", "8C3CC8", "F08CFF"), Holy = new("E0A030", "FFE88A", "FFFFFF"), Mist = new("8A8496", "D0CCD8", "FFFFFF"),
        Earth = new("5A3C34", "B07A4C", "FFD890"), Blood = new("5A1020", "D02C3C", "FF9A8A"), Arcane = new("5A2CA8", "C07AFF", "FFF0FF"),
        Wood = new("3A2A20", "D8B070", "FFFFFF"), Love = new("A8326E", "FF7AB4", "FFE6F2"), Sand = new("A08A64", "D8C296", "FBF0D2");

    static readonly Effect[] effects =
    [
        //  name                      kind    colours  size
        // What flies.
        new("Bullet",                 Dart,   Wood,    64) { Flies = true },
        new("Arrow1",                 Dart,   Wood,    64) { Flies = true },
        new("ArrowN",                 Dart,   Wood,    64) { Flies = true },
        new("MissileN",               Dart,   Steel,   64) { Flies = true },
        new("MissileFireN",           Dart,   Fire,    70) { Flies = true },
        new("ArrowFire",              Dart,   Fire,    70) { Flies = true },
        new("ElvenArrow",             Dart,   Nature,  70) { Flies = true },
        new("Bolt",                   Dart,   Steel,   60) { Flies = true },
        new("Spear",                  Dart,   Steel,   96) { Flies = true },
        new("MagicArrow",             Dart,   Arcane,  110) { Flies = true },
        new("DarknessArrow",          Dart,   Dark,    110) { Flies = true },
        new("BlueLaserObj",           Laser,  Ice,     90) { Flies = true },
        new("Fireball",               Orb,    Fire,    64) { Flies = true },
        new("Magicball2",             Orb,    Arcane,  64) { Flies = true },
        new("FireballFlash",          Orb,    Fire,    76) { Flies = true },
        new("GreenfireFlash",         Orb,    Nature,  76) { Flies = true },
        new("ArcaneFlash",            Orb,    Arcane,  76) { Flies = true },
        new("ArcaneFlash2",           Orb,    Dark,    76) { Flies = true },
        new("IceBallA",               Orb,    Ice,     76) { Flies = true },
        new("LightBallA",             Orb,    Holy,    76) { Flies = true },
        new("LightningBall",          Orb,    Storm,   84) { Flies = true },
        new("PlasmaBall",             Orb,    Steel,   84) { Flies = true },
        new("MagicMissile",           Orb,    Arcane,  70) { Flies = true },
        new("RainbowBall",            Orb,    Love,    76) { Flies = true },
        new("WaterMissle",            Orb,    Ice,     76) { Flies = true },
        new("PoisonMissile",          Orb,    Poison,  76) { Flies = true },
        new("BigFireBall",            Orb,    Fire,    120) { Flies = true },
        new("FireBreath",             Orb,    Fire,    110) { Flies = true },
        new("Meteo",                  Rock,   Fire,    150) { Flies = true },
        new("FireRock",               Rock,   Fire,    90) { Flies = true },
        new("SkullMissile",           Skull,  Dark,    100) { Flies = true },
        new("DarkSoulMissile",        Skull,  Dark,    84) { Flies = true },
        new("Bomb",                   Bomb,   Fire,    70) { Flies = true },
        new("IceHammer",              Hammer, Ice,     110) { Loops = true },
        new("FireHorseMassive",       Horse,  Fire,    150) { Loops = true },
        new("WaterHorseMassive",      Horse,  Ice,     150) { Loops = true },

        // Hits and explosions.
        new("HitEffect1",             Burst,  Steel,   80),
        new("HitEffect3",             Burst,  Holy,    80),
        new("Gore",                   Burst,  Blood,   100),
        new("BloodEffect1Flash",      Burst,  Blood,   84),
        new("BloodExplosion",         Burst,  Blood,   130),
        new("MagicballEnd",           Burst,  Arcane,  76),
        new("FireballEnd",            Burst,  Fire,    76),
        new("Firebreath",             Burst,  Fire,    84),
        new("Fireburst",              Burst,  Fire,    92),
        new("FireballExplosion",      Burst,  Fire,    110),
        new("BigFireBallExplosion",   Burst,  Fire,    170),
        new("MegaFire",               Burst,  Holy,    160),
        new("BombExplosion",          Burst,  Fire,    130),
        new("BombExplosion2",         Burst,  Fire,    160),
        new("MeteoExplosion",         Burst,  Fire,    190),
        new("FireRockExplosion",      Burst,  Fire,    120),
        new("FireGroundExplosion",    Burst,  Fire,    140),
        new("GreenFireExplosion",     Burst,  Nature,  110),
        new("PoisonExplosion",        Burst,  Poison,  110),
        new("ArcaneFlashExplosion",   Burst,  Arcane,  110),
        new("RainbowExplosion",       Burst,  Love,    120),
        new("WaterMissleExplosion",   Burst,  Ice,     110),
        new("DarkExplosion",          Burst,  Dark,    130),
        new("DeathExplosion",         Burst,  Dark,    130),
        new("BlackHoleExplosion",     Burst,  Dark,    180),
        new("MegaDarkExplosion",      Burst,  Dark,    180),
        new("DarkBoltExplosion",      Burst,  Dark,    120),
        new("DarkSoulExplosion",      Burst,  Dark,    120),
        new("SkullMissileExplosion",  Burst,  Dark,    140),
        new("DarknessArrowExplosion", Burst,  Dark,    120),
        new("IceExplosion",           Shards, Ice,     120),
        new("ElectricExplosion",      Bolt,   Storm,   120),
        new("LightningBolt",          Bolt,   Storm,   190),
        new("Lightning",              Bolt,   Storm,   150),
        new("LightningFlashExplosion", Bolt,  Steel,   130),
        new("GroundImpact",           Ground, Earth,   140),
        new("GroundRockHit",          Ground, Earth,   140),
        new("EarthFissure",           Ground, Earth,   110),
        new("SmokePuffHit",           Smoke,  Mist,    130),
        new("Dust",                   Smoke,   Sand,    64),
        new("HolyFlash",              Pillar, Holy,    130),
        new("LevelUpEffect",          Pillar, Holy,    130) { Symbol = Symbols.Arrow },
        new("LevelUpEffect2",         Pillar, Nature,  130) { Symbol = Symbols.Arrow },
        new("LevelUpEffect3",         Pillar, Arcane,  130) { Symbol = Symbols.Arrow },
        new("SkillPointEffect",       Pillar, Ice,     130) { Symbol = Symbols.Star },
        new("Slash01",                Slash,  Steel,   120),
        new("Slash02",                Slash,  Steel,   120) { Turn = 40 },
        new("Slash03",                Slash,  Steel,   130) { Turn = 80 },
        new("Slash04",                Slash,  Steel,   120) { Turn = -40 },
        new("Slash05",                Slash,  Holy,    130),
        new("Slash06",                Slash,  Holy,    130) { Turn = 60 },
        new("Slash07",                Slash,  Fire,    130) { Turn = -20 },
        new("Slash08",                Slash,  Fire,    130) { Turn = 50 },
        new("Slash09",                Slash,  Arcane,  130) { Turn = 20 },
        new("Slash10",                Slash,  Arcane,  130) { Turn = -60 },
        new("Slash11",                Slash,  Blood,   130) { Turn = 30 },
        new("Slash12",                Slash,  Blood,   140) { Turn = -30 },

        // Around a unit.
        new("HealEffect1",            Rise,   Nature,  130) { Symbol = Symbols.Cross },
        new("MajorHealEffect",        Rise,   Holy,    150) { Symbol = Symbols.Cross },
        new("RegenBuff",              Rise,   Nature,  130) { Symbol = Symbols.Drop, Loops = true },
        new("DotHeal",                Rise,   Nature,  130) { Symbol = Symbols.Cross, Loops = true },
        new("Clean",                  Rise,   Holy,    130) { Symbol = Symbols.Glint },
        new("HitCritical",            Rise,   Holy,    130) { Symbol = Symbols.Star, Loops = true },
        new("RageOfBlood",            Rise,   Blood,   130) { Symbol = Symbols.Drop, Loops = true },
        new("BloodLust",              Rise,   Blood,   130) { Symbol = Symbols.Arrow, Loops = true },
        new("Gigantic",               Rise,   Holy,    150) { Symbol = Symbols.Arrow, Loops = true },
        new("Howl",                   Rise,   Fire,    130) { Symbol = Symbols.Arrow, Loops = true },
        new("Blessing",               Pillar, Holy,    150) { Loops = true },
        new("HolyDefense",            Bubble, Holy,    150) { Symbol = Symbols.Shield, Loops = true },
        new("GodShield",              Bubble, Holy,    160) { Symbol = Symbols.Star, Loops = true },
        new("GodShieldMid",           Bubble, Holy,    156) { Loops = true },
        new("GodShieldLow",           Bubble, Holy,    150) { Loops = true },
        new("RedSparkleShield",       Bubble, Blood,   150) { Loops = true },
        new("BlueSparkleShield",      Bubble, Ice,     150) { Loops = true },
        new("SpikyAuraCharacter",     Bubble, Nature,  150) { Symbol = Symbols.Spark, Loops = true },
        new("DarkSoul",               Cloud,  Dark,    110) { Loops = true },
        new("Electricity",            Orbit,  Storm,   80)  { Symbol = Symbols.Glint, Loops = true },

        // Over the head.
        new("StunEffect",             Orbit,  Holy,    76)  { Symbol = Symbols.Star, Loops = true },
        new("SleepyEffect",           Orbit,  Steel,   80)  { Symbol = Symbols.Sleep, Loops = true },
        new("ConfusionEffect",        Orbit,  Arcane,  80)  { Symbol = Symbols.Question, Loops = true },
        new("CaptivateEffect",        Orbit,  Love,    80)  { Symbol = Symbols.Heart, Loops = true },
        new("VisionBuff",             Sign,   Nature,  60)  { Symbol = Symbols.Wing, Loops = true },
        new("StarEffect",             Sign,   Holy,    64)  { Symbol = Symbols.Star, Loops = true },
        new("ProvocationEffect",      Sign,   Blood,   60)  { Symbol = Symbols.Alarm, Loops = true },
        new("InterruptSkillCasting",  Sign,   Arcane,  60)  { Symbol = Symbols.Ban, Loops = true },
        new("HitReduce",              Sign,   Blood,   56)  { Symbol = Symbols.Drop, Loops = true },
        new("Blind",                  Cloud,  Dark,    70)  { Loops = true },
        new("FearEffect",             Orbit,  Dark,    80)  { Symbol = Symbols.Alarm, Loops = true },

        // On the ground.
        new("PoisonCloud",            Cloud,  Poison,  210) { Loops = true },
        new("Smoke",                  Cloud,  Mist,    210) { Loops = true },
        new("BlackHole",              Vortex, Dark,    180) { Loops = true },
        new("FireRain",               Rain,   Fire,    190) { Loops = true },
        new("FireArea",               Pool,   Fire,    180) { Symbol = Symbols.Flame, Loops = true },
        new("MagicRing",              Circle, Arcane,  180) { Loops = true },
        new("HellGate",               Circle, Dark,    210) { Symbol = Symbols.Flame, Loops = true },
        new("BloodArea",              Pool,   Blood,   190) { Symbol = Symbols.Drop, Loops = true },
    ];

    public static IEnumerable<string> Names => effects.Select(effect => effect.Name);

    [Pictures("Effect")]
    public static Picture? Find(string name)
    {
        int slash = name.IndexOf('/');
        return slash > 0 && int.TryParse(name.AsSpan(slash + 1), out int frame) && (uint)frame < FrameCount
            ? Array.Find(effects, effect => name.AsSpan(0, slash).SequenceEqual(effect.Name))?.Frame(frame / (float)FrameCount)
            : null;
    }
}
