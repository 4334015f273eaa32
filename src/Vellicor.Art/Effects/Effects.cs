/*
 * Holds the table that connects the name of each effect with its painter, colours and size, and
 * turns a frame name into a picture. The painters come from the three classes named in the using
 * lines, and each row passes one of them as a method. A request enters through Find, which splits
 * the name into effect and frame index, turns the index into a progress from 0 to just below 1,
 * looks up the row and lets it create the frame. Names lists the same table, so a new row is
 * enough to make an effect both listed and findable. The tables are never changed after they are
 * initialised.
 */
using static Vellicor.Art.FlyingEffects;
using static Vellicor.Art.LastingEffects;
using static Vellicor.Art.SuddenEffects;

namespace Vellicor.Art;

/// <summary>
/// The table of all visual effects of the battle. "Effect/Fireball/3" is the name of the picture that shows the fourth frame of "Fireball".
/// </summary>
static class Effects
{
    /// <summary>
    /// Valid frame indices run from 0 to 15, because this number is both the upper bound and the
    /// divisor in Find. It therefore sets how finely motion is cut: a painter that turns by
    /// progress * 360 moves 22.5 degrees per frame. With 32 frames the same turn would take steps
    /// of 11.25 degrees, and names such as "Fireball/16" would become valid.
    /// </summary>
    public const int FrameCount = 16;

    /// <summary>
    /// These must stay above the table of effects: static fields are initialised in the order of
    /// the text, so rows that were built first would receive colours that are not set yet. Many
    /// rows share one entry, so a change to Fire recolours fireballs, explosions and burning ground
    /// together. EffectPen puts the edge colour beneath, the body over it and the core on top, and
    /// its glow uses the body colour. Some painters bring fixed colours of their own: in DrawRock
    /// the entry tints only the glow and the tail, and in DrawBomb only the fuse.
    /// </summary>
    static readonly EffectColors
        // The colours of outlines, of shapes, and of the bright middle of shapes.
        //            edge      body      core
        Fire   = new("C8321E", "FF8A2A", "FFE27A"),
        Ice    = new("2F62C4", "7FD0F6", "F2FDFF"),
        Storm  = new("5A48D8", "FFE95A", "FFFFFF"),
        Nature = new("2C8A4A", "8CE66A", "F6FFD8"),
        Poison = new("2F6E38", "86C844", "D8F08A"),
        Steel  = new("4A6AD0", "C8E4FF", "FFFFFF"),
        Dark   = new("24123C", "8C3CC8", "F08CFF"),
        Holy   = new("E0A030", "FFE88A", "FFFFFF"),
        Mist   = new("8A8496", "D0CCD8", "FFFFFF"),
        Earth  = new("5A3C34", "B07A4C", "FFD890"),
        Blood  = new("5A1020", "D02C3C", "FF9A8A"),
        Arcane = new("5A2CA8", "C07AFF", "FFF0FF"),
        Wood   = new("3A2A20", "D8B070", "FFFFFF"),
        Love   = new("A8326E", "FF7AB4", "FFE6F2"),
        Sand   = new("A08A64", "D8C296", "FBF0D2");

    /// <summary>
    /// Rows with the same painter differ only in colours, size and the optional properties.
    /// Painters draw in a square of 64 units, twice EffectPen.HalfSize, so a size of 64 keeps the
    /// scale at 1, while the 150 of "Meteo" enlarges everything, outlines included, about 2.3
    /// times. Names must be unique, since the lookup stops at the first match, and must not contain
    /// a slash, since Find cuts there. Case counts: "FireBreath" is an orb, but "Firebreath" is a
    /// burst. Rows marked as projectiles use painters that draw flight to the right.
    /// </summary>
    static readonly Effect[] effects =
    [
        //  name                       painter                 colors   size
        // Projectiles.
        new("Bullet",                  DrawDart,               Wood,    64)  { IsProjectile = true },
        new("Arrow1",                  DrawDart,               Wood,    64)  { IsProjectile = true },
        new("ArrowN",                  DrawDart,               Wood,    64)  { IsProjectile = true },
        new("MissileN",                DrawDart,               Steel,   64)  { IsProjectile = true },
        new("MissileFireN",            DrawDart,               Fire,    70)  { IsProjectile = true },
        new("ArrowFire",               DrawDart,               Fire,    70)  { IsProjectile = true },
        new("ElvenArrow",              DrawDart,               Nature,  70)  { IsProjectile = true },
        new("Bolt",                    DrawDart,               Steel,   60)  { IsProjectile = true },
        new("Spear",                   DrawDart,               Steel,   96)  { IsProjectile = true },
        new("MagicArrow",              DrawDart,               Arcane,  110) { IsProjectile = true },
        new("DarknessArrow",           DrawDart,               Dark,    110) { IsProjectile = true },
        new("BlueLaserObj",            DrawLaser,              Ice,     90)  { IsProjectile = true },
        new("Fireball",                DrawOrb,                Fire,    64)  { IsProjectile = true },
        new("Magicball2",              DrawOrb,                Arcane,  64)  { IsProjectile = true },
        new("FireballFlash",           DrawOrb,                Fire,    76)  { IsProjectile = true },
        new("GreenfireFlash",          DrawOrb,                Nature,  76)  { IsProjectile = true },
        new("ArcaneFlash",             DrawOrb,                Arcane,  76)  { IsProjectile = true },
        new("ArcaneFlash2",            DrawOrb,                Dark,    76)  { IsProjectile = true },
        new("IceBallA",                DrawOrb,                Ice,     76)  { IsProjectile = true },
        new("LightBallA",              DrawOrb,                Holy,    76)  { IsProjectile = true },
        new("LightningBall",           DrawOrb,                Storm,   84)  { IsProjectile = true },
        new("PlasmaBall",              DrawOrb,                Steel,   84)  { IsProjectile = true },
        new("MagicMissile",            DrawOrb,                Arcane,  70)  { IsProjectile = true },
        new("RainbowBall",             DrawOrb,                Love,    76)  { IsProjectile = true },
        new("WaterMissle",             DrawOrb,                Ice,     76)  { IsProjectile = true },
        new("PoisonMissile",           DrawOrb,                Poison,  76)  { IsProjectile = true },
        new("BigFireBall",             DrawOrb,                Fire,    120) { IsProjectile = true },
        new("FireBreath",              DrawOrb,                Fire,    110) { IsProjectile = true },
        new("Meteo",                   DrawRock,               Fire,    150) { IsProjectile = true },
        new("FireRock",                DrawRock,               Fire,    90)  { IsProjectile = true },
        new("SkullMissile",            DrawSkull,              Dark,    100) { IsProjectile = true },
        new("DarkSoulMissile",         DrawSkull,              Dark,    84)  { IsProjectile = true },
        new("Bomb",                    DrawBomb,               Fire,    70)  { IsProjectile = true },
        new("IceHammer",               DrawHammer,             Ice,     110) { IsLooping = true },
        new("FireHorseMassive",        DrawHorse,              Fire,    150) { IsLooping = true },
        new("WaterHorseMassive",       DrawHorse,              Ice,     150) { IsLooping = true },

        // Hits, explosions and other sudden effects.
        new("HitEffect1",              DrawBurst,              Steel,   80),
        new("HitEffect3",              DrawBurst,              Holy,    80),
        new("Gore",                    DrawBurst,              Blood,   100),
        new("BloodEffect1Flash",       DrawBurst,              Blood,   84),
        new("BloodExplosion",          DrawBurst,              Blood,   130),
        new("MagicballEnd",            DrawBurst,              Arcane,  76),
        new("FireballEnd",             DrawBurst,              Fire,    76),
        new("Firebreath",              DrawBurst,              Fire,    84),
        new("Fireburst",               DrawBurst,              Fire,    92),
        new("FireballExplosion",       DrawBurst,              Fire,    110),
        new("BigFireBallExplosion",    DrawBurst,              Fire,    170),
        new("MegaFire",                DrawBurst,              Holy,    160),
        new("BombExplosion",           DrawBurst,              Fire,    130),
        new("BombExplosion2",          DrawBurst,              Fire,    160),
        new("MeteoExplosion",          DrawBurst,              Fire,    190),
        new("FireRockExplosion",       DrawBurst,              Fire,    120),
        new("FireGroundExplosion",     DrawBurst,              Fire,    140),
        new("GreenFireExplosion",      DrawBurst,              Nature,  110),
        new("PoisonExplosion",         DrawBurst,              Poison,  110),
        new("ArcaneFlashExplosion",    DrawBurst,              Arcane,  110),
        new("RainbowExplosion",        DrawBurst,              Love,    120),
        new("WaterMissleExplosion",    DrawBurst,              Ice,     110),
        new("DarkExplosion",           DrawBurst,              Dark,    130),
        new("DeathExplosion",          DrawBurst,              Dark,    130),
        new("BlackHoleExplosion",      DrawBurst,              Dark,    180),
        new("MegaDarkExplosion",       DrawBurst,              Dark,    180),
        new("DarkBoltExplosion",       DrawBurst,              Dark,    120),
        new("DarkSoulExplosion",       DrawBurst,              Dark,    120),
        new("SkullMissileExplosion",   DrawBurst,              Dark,    140),
        new("DarknessArrowExplosion",  DrawBurst,              Dark,    120),
        new("IceExplosion",            DrawShards,             Ice,     120),
        new("ElectricExplosion",       DrawLightning,          Storm,   120),
        new("LightningBolt",           DrawLightning,          Storm,   190),
        new("Lightning",               DrawLightning,          Storm,   150),
        new("LightningFlashExplosion", DrawLightning,          Steel,   130),
        new("GroundImpact",            DrawBreakingGround,     Earth,   140),
        new("GroundRockHit",           DrawBreakingGround,     Earth,   140),
        new("EarthFissure",            DrawBreakingGround,     Earth,   110),
        new("SmokePuffHit",            DrawSmoke,              Mist,    130),
        new("Dust",                    DrawSmoke,              Sand,    64),
        new("HolyFlash",               DrawPillar,             Holy,    130),
        new("LevelUpEffect",           DrawPillar,             Holy,    130) { Symbol = Symbols.Arrow },
        new("LevelUpEffect2",          DrawPillar,             Nature,  130) { Symbol = Symbols.Arrow },
        new("LevelUpEffect3",          DrawPillar,             Arcane,  130) { Symbol = Symbols.Arrow },
        new("SkillPointEffect",        DrawPillar,             Ice,     130) { Symbol = Symbols.Star },
        new("Slash01",                 DrawSlash,              Steel,   120),
        new("Slash02",                 DrawSlash,              Steel,   120) { Rotation = 40 },
        new("Slash03",                 DrawSlash,              Steel,   130) { Rotation = 80 },
        new("Slash04",                 DrawSlash,              Steel,   120) { Rotation = -40 },
        new("Slash05",                 DrawSlash,              Holy,    130),
        new("Slash06",                 DrawSlash,              Holy,    130) { Rotation = 60 },
        new("Slash07",                 DrawSlash,              Fire,    130) { Rotation = -20 },
        new("Slash08",                 DrawSlash,              Fire,    130) { Rotation = 50 },
        new("Slash09",                 DrawSlash,              Arcane,  130) { Rotation = 20 },
        new("Slash10",                 DrawSlash,              Arcane,  130) { Rotation = -60 },
        new("Slash11",                 DrawSlash,              Blood,   130) { Rotation = 30 },
        new("Slash12",                 DrawSlash,              Blood,   140) { Rotation = -30 },

        // Effects around a unit.
        new("HealEffect1",             DrawRisingSymbols,      Nature,  130) { Symbol = Symbols.Cross },
        new("MajorHealEffect",         DrawRisingSymbols,      Holy,    150) { Symbol = Symbols.Cross },
        new("RegenBuff",               DrawRisingSymbols,      Nature,  130) { Symbol = Symbols.Drop, IsLooping = true },
        new("DotHeal",                 DrawRisingSymbols,      Nature,  130) { Symbol = Symbols.Cross, IsLooping = true },
        new("Clean",                   DrawRisingSymbols,      Holy,    130) { Symbol = Symbols.Glint },
        new("HitCritical",             DrawRisingSymbols,      Holy,    130) { Symbol = Symbols.Star, IsLooping = true },
        new("RageOfBlood",             DrawRisingSymbols,      Blood,   130) { Symbol = Symbols.Drop, IsLooping = true },
        new("BloodLust",               DrawRisingSymbols,      Blood,   130) { Symbol = Symbols.Arrow, IsLooping = true },
        new("Gigantic",                DrawRisingSymbols,      Holy,    150) { Symbol = Symbols.Arrow, IsLooping = true },
        new("Howl",                    DrawRisingSymbols,      Fire,    130) { Symbol = Symbols.Arrow, IsLooping = true },
        new("Blessing",                DrawPillar,             Holy,    150) { IsLooping = true },
        new("HolyDefense",             DrawBubble,             Holy,    150) { Symbol = Symbols.Shield, IsLooping = true },
        new("GodShield",               DrawBubble,             Holy,    160) { Symbol = Symbols.Star, IsLooping = true },
        new("GodShieldMid",            DrawBubble,             Holy,    156) { IsLooping = true },
        new("GodShieldLow",            DrawBubble,             Holy,    150) { IsLooping = true },
        new("RedSparkleShield",        DrawBubble,             Blood,   150) { IsLooping = true },
        new("BlueSparkleShield",       DrawBubble,             Ice,     150) { IsLooping = true },
        new("SpikyAuraCharacter",      DrawBubble,             Nature,  150) { Symbol = Symbols.Spark, IsLooping = true },
        new("DarkSoul",                DrawCloud,              Dark,    110) { IsLooping = true },
        new("Electricity",             DrawCirclingSymbols,    Storm,   80)  { Symbol = Symbols.Glint, IsLooping = true },

        // Effects over the head of a unit.
        new("StunEffect",              DrawCirclingSymbols,    Holy,    76)  { Symbol = Symbols.Star, IsLooping = true },
        new("SleepyEffect",            DrawCirclingSymbols,    Steel,   80)  { Symbol = Symbols.Sleep, IsLooping = true },
        new("ConfusionEffect",         DrawCirclingSymbols,    Arcane,  80)  { Symbol = Symbols.Question, IsLooping = true },
        new("CaptivateEffect",         DrawCirclingSymbols,    Love,    80)  { Symbol = Symbols.Heart, IsLooping = true },
        new("VisionBuff",              DrawSign,               Nature,  60)  { Symbol = Symbols.Wing, IsLooping = true },
        new("StarEffect",              DrawSign,               Holy,    64)  { Symbol = Symbols.Star, IsLooping = true },
        new("ProvocationEffect",       DrawSign,               Blood,   60)  { Symbol = Symbols.Alarm, IsLooping = true },
        new("InterruptSkillCasting",   DrawSign,               Arcane,  60)  { Symbol = Symbols.Ban, IsLooping = true },
        new("HitReduce",               DrawSign,               Blood,   56)  { Symbol = Symbols.Drop, IsLooping = true },
        new("Blind",                   DrawCloud,              Dark,    70)  { IsLooping = true },
        new("FearEffect",              DrawCirclingSymbols,    Dark,    80)  { Symbol = Symbols.Alarm, IsLooping = true },

        // Effects on the ground.
        new("PoisonCloud",             DrawCloud,              Poison,  210) { IsLooping = true },
        new("Smoke",                   DrawCloud,              Mist,    210) { IsLooping = true },
        new("BlackHole",               DrawVortex,             Dark,    180) { IsLooping = true },
        new("FireRain",                DrawArrowRain,          Fire,    190) { IsLooping = true },
        new("FireArea",                DrawPool,               Fire,    180) { Symbol = Symbols.Flame, IsLooping = true },
        new("MagicRing",               DrawMagicCircle,        Arcane,  180) { IsLooping = true },
        new("HellGate",                DrawMagicCircle,        Dark,    210) { Symbol = Symbols.Flame, IsLooping = true },
        new("BloodArea",               DrawPool,               Blood,   190) { Symbol = Symbols.Drop, IsLooping = true },
    ];

    /// <summary>
    /// Gives the bare names in the order of the table, without a frame index. Find returns null for
    /// such a name until a slash and an index from 0 to FrameCount - 1 are added, as in
    /// "Fireball/0". The query is lazy, so each enumeration walks through the table again.
    /// </summary>
    public static IEnumerable<string> Names => effects.Select(effect => effect.Name);

    /// <summary>Finds a frame by the name of its effect and its index, such as "Fireball/3".</summary>
    [Pictures("Effect")]
    public static Picture? Find(string name)
    {
        // The first slash separates effect and frame. In "Fireball/3" it is at index 8. The
        // "Effect/" in front of the full picture name must already be gone here, otherwise
        // "Effect" would be taken as the name of the effect and the rest would fail to parse as a
        // number.
        int slash = name.IndexOf('/');
        // Covers two cases at once: -1 when there is no slash, as in "Fireball", and 0 when
        // nothing stands before it, as in "/3". The check has to come before the slice below,
        // which would throw for an end of -1.
        if (slash <= 0)
            return null;
        // Takes the part before the slash and leaves the slash out, so "Fireball/3" gives
        // "Fireball".
        string effectName = name[..slash];
        // Parses everything behind the slash, without creating a second string. An empty rest, as
        // in "Fireball/", or one with a further slash, as in "Fireball/3/1", is not a number and
        // gives false instead of an exception.
        bool hasFrame = int.TryParse(name.AsSpan(slash + 1), out int frame);
        // A failed parse leaves 0 in frame, which is a valid index, so hasFrame must be tested
        // too; otherwise "Fireball/x" would show the first frame. The range test turns away
        // numbers that parse but have no frame, such as -1 and 16.
        if (!hasFrame || frame < 0 || frame >= FrameCount)
            return null;

        // Frame 0 gives 0, frame 3 gives 0.1875 and frame 15 gives 0.9375. The value never reaches
        // 1, so a full turn in a looping effect does not show its starting position twice: after
        // 337.5 degrees the next step leads back to 0. The cast is needed because a division of
        // integers would give 0 for every valid frame.
        float progress = frame / (float)FrameCount;
        // Searches the table from the top and compares names exactly, including upper and lower
        // case. A name that is in no row gives null, not an exception.
        Effect? effect = Array.Find(effects, effect => effect.Name == effectName);
        // An unknown effect thus ends in null just like a malformed name or an index out of range,
        // so a caller can't tell these cases apart. The row receives the progress and not the
        // index, which keeps the painters independent of FrameCount.
        return effect?.CreateFrame(progress);
    }
}
