using static Vellicor.Art.EffectScale;

namespace Vellicor.Art;

static partial class SoundEffects
{
    /// <summary>Adds the sound of steel that cuts: two slightly different rings, a thump and some air.</summary>
    public static void AddBlade(Synthesizer synth, float mainHz, float impact)
    {
        float slightlyHigherHz = mainHz * 1.013f;
        synth.AddKnock(decay: 0.03f, hz: mainHz * 1.6f, gain: 0.3f);
        synth.AddRing(Steel, hz: mainHz, decay: synth.Seconds * 0.9f, gain: 0.2f);
        synth.AddRing(Steel, start: 0.003f, hz: slightlyHigherHz, decay: synth.Seconds * 0.7f, gain: 0.14f);
        synth.AddThump(decay: 0.15f, fromHz: 230f, toHz: 80f, gain: 0.15f + 0.5f * impact);
        synth.AddNoise(seconds: synth.Seconds * 0.6f, fromHz: 3600f, toHz: 1200f, gain: 0.045f, peakAtProgress: 0.15f);
    }

    /// <summary>Adds the sound of a sword that strikes another sword and rings for a long time.</summary>
    public static void AddRingingSword(Synthesizer synth, float mainHz, float impact)
    {
        AddBlade(synth, mainHz, impact);
        synth.AddRing(Bell, start: 0.004f, hz: A5, decay: synth.Seconds * 0.9f, gain: 0.16f);
        synth.AddRing(Bell, start: 0.012f, hz: E6, decay: synth.Seconds * 0.7f, gain: 0.1f);
    }

    /// <summary>Adds the sound of a weapon that cuts through the air without hitting anything.</summary>
    public static void AddSwing(Synthesizer synth, float mainHz, float impact)
    {
        synth.AddNoise(seconds: synth.Seconds * 0.85f, fromHz: mainHz * 0.5f, toHz: mainHz * 1.5f, gain: 0.5f, peakAtProgress: 0.35f, resonance: 1.6f);
        synth.AddNoise(start: 0.01f, seconds: synth.Seconds * 0.6f, fromHz: mainHz * 0.3f, toHz: mainHz * 0.6f, gain: 0.35f * impact, peakAtProgress: 0.4f);
    }

    /// <summary>Adds the sound of a blow with thick, hollow wood.</summary>
    public static void AddWoodenHit(Synthesizer synth, float mainHz, float impact)
    {
        AddHit(synth, start: 0f, Wood, mainHz, impact);
        synth.AddRing(Wood, start: 0.002f, hz: mainHz * 1.7f, decay: synth.Seconds * 0.8f, gain: 0.5f);
    }

    /// <summary>Adds the sound of a blow with an iron head, which rings for a while.</summary>
    public static void AddIronHit(Synthesizer synth, float mainHz, float impact)
    {
        AddHit(synth, start: 0f, Iron, mainHz, impact);
        synth.AddRing(Iron, start: 0.002f, hz: mainHz * 2.3f, decay: synth.Seconds * 0.9f, gain: 0.3f);
        synth.AddRing(Steel, start: 0.004f, hz: mainHz * 3.7f, decay: synth.Seconds * 0.8f, gain: 0.12f);
    }

    /// <summary>Adds the sound of a blow with the bare fist: a dull thump without any ringing.</summary>
    public static void AddPunch(Synthesizer synth, float mainHz, float impact)
    {
        synth.AddKnock(decay: 0.07f, hz: mainHz * 1.5f, gain: 0.6f);
        synth.AddThump(decay: 0.12f, fromHz: 220f, toHz: 80f, gain: 0.5f + 0.5f * impact, glideSeconds: 0.02f);
    }

    /// <summary>Adds the sound of a thin stick whose tip hits first and whose shaft hits shortly after.</summary>
    public static void AddStickHit(Synthesizer synth, float mainHz, float impact)
    {
        const float tipHitStart = 0f, shaftHitStart = 0.034f;
        synth.AddKnock(start: tipHitStart, decay: 0.015f, hz: mainHz * 2.6f, gain: 0.25f);
        synth.AddRing(Wood, start: tipHitStart, hz: mainHz, decay: 0.12f, gain: 0.45f);
        synth.AddRing(Wood, start: shaftHitStart, hz: mainHz * 1.26f, decay: synth.Seconds * 0.4f, gain: 0.3f);
        synth.AddThump(decay: 0.08f, fromHz: 260f, toHz: 120f, gain: 0.5f * impact);
    }

    /// <summary>Adds the sound of a heavy blow with a thing of the given material.</summary>
    static void AddHit(Synthesizer synth, float start, SoundMaterial material, float mainHz, float impact)
    {
        float remainingSeconds = synth.Seconds - start;
        synth.AddKnock(start: start, decay: 0.05f, hz: mainHz * 2f, gain: 0.35f);
        synth.AddKnock(start: start, decay: 0.03f, hz: 1100f, gain: 0.1f);
        synth.AddRing(material, start: start, hz: mainHz, decay: remainingSeconds * 0.7f, gain: 0.3f);

        float thumpDecay = Math.Min(remainingSeconds, 0.11f + 0.1f * impact);
        float thumpStartHz = 260f - 70f * impact;
        float thumpGain = 0.25f + 0.5f * impact;
        synth.AddThump(start: start, decay: thumpDecay, fromHz: thumpStartHz, toHz: 82f, gain: thumpGain, glideSeconds: 0.025f);

        float crunchGain = 0.14f * impact;
        synth.AddKnock(start: start, decay: remainingSeconds * 0.5f, hz: 420f, gain: crunchGain);
    }

    /// <summary>Adds the sound of a flail's rattling chain. With an impact above 0, the ball at its end also hits something.</summary>
    public static void AddFlail(Synthesizer synth, float mainHz, float impact)
    {
        AddRattlingChain(synth, mainHz * 3.1f);
        bool isHit = impact > 0f;
        if (isHit)
            AddHit(synth, start: 0f, Iron, mainHz, impact);
        else
            AddSwishOfMissedFlail(synth, mainHz);
    }

    static void AddRattlingChain(Synthesizer synth, float hz)
    {
        const int chainLinkCount = 4;
        for (int i = 0; i < chainLinkCount; i++)
        {
            float linkHz = hz * synth.Random.NextFactorAroundOne(0.15f);
            synth.AddRing(Iron, start: 0.002f + 0.035f * i, hz: linkHz, decay: 0.09f, gain: 0.12f);
        }
    }

    static void AddSwishOfMissedFlail(Synthesizer synth, float hz) =>
        synth.AddNoise(seconds: synth.Seconds * 0.85f, fromHz: hz, toHz: hz * 1.9f, gain: 0.1f, peakAtProgress: 0.35f, resonance: 1.6f);

    /// <summary>Adds the sound of a blow with a wooden shield that has an iron rim.</summary>
    public static void AddShieldHit(Synthesizer synth, float mainHz, float impact)
    {
        AddHit(synth, start: 0f, Iron, mainHz, impact);
        synth.AddRing(Wood, start: 0.002f, hz: mainHz * 0.62f, decay: synth.Seconds * 0.5f, gain: 0.35f);
    }

    /// <summary>Adds the sound of a spear's thrust: a short breath of air and the hit of the point.</summary>
    public static void AddSpear(Synthesizer synth, float mainHz, float impact)
    {
        float pointHz = mainHz;
        float shaftHz = mainHz * 0.3f;
        synth.AddNoise(seconds: 0.14f, fromHz: 900f, toHz: 2600f, gain: 0.1f, peakAtProgress: 0.25f, resonance: 1.5f);
        synth.AddKnock(decay: 0.02f, hz: 2400f, gain: 0.2f);
        synth.AddRing(Steel, start: 0.002f, hz: pointHz, decay: synth.Seconds * 0.8f, gain: 0.16f);
        synth.AddRing(Wood, start: 0.004f, hz: shaftHz, decay: 0.16f, gain: 0.3f);
        synth.AddThump(start: 0.002f, decay: 0.14f, fromHz: 240f, toHz: 90f, gain: 0.25f + 0.5f * impact);
    }

    /// <summary>Adds the sound of a bowstring and the flying arrow. With an impact above 0, the arrow also hits something.</summary>
    public static void AddBow(Synthesizer synth, float mainHz, float impact)
    {
        AddBowstring(synth, mainHz);
        AddFlyingArrow(synth, start: 0.012f, seconds: 0.2f, fromHz: 2600f, toHz: 1100f, gain: 0.07f, peakAtProgress: 0.2f);

        bool isHit = impact > 0f;
        if (isHit)
            AddArrowHit(synth, start: 0.17f, impact);
    }

    static void AddBowstring(Synthesizer synth, float hz)
    {
        synth.AddString(hz: hz, decay: 0.26f, softness: 0.5f, gain: 0.7f);
        synth.AddTone(decay: 0.09f, fromHz: hz * 2.2f, toHz: hz * 1.2f, gain: 0.4f, glideSeconds: 0.015f);
        synth.AddKnock(decay: 0.03f, hz: 1700f, gain: 0.16f);
    }

    /// <summary>Adds the sound of the air around a flying arrow or bolt.</summary>
    static void AddFlyingArrow(Synthesizer synth, float start, float seconds, float fromHz, float toHz, float gain, float peakAtProgress) =>
        synth.AddNoise(seconds, fromHz, toHz, gain, peakAtProgress, resonance: 1.6f, start: start);

    /// <summary>Adds the sound of a crossbow's latch and the flying bolt. With an impact above 0, the bolt also hits something.</summary>
    public static void AddCrossbow(Synthesizer synth, float mainHz, float impact)
    {
        AddCrossbowLatch(synth, mainHz);
        AddFlyingArrow(synth, start: 0.008f, seconds: 0.18f, fromHz: 2900f, toHz: 1300f, gain: 0.08f, peakAtProgress: 0.15f);

        bool isHit = impact > 0f;
        if (isHit)
            AddArrowHit(synth, start: 0.15f, impact);
    }

    static void AddCrossbowLatch(Synthesizer synth, float hz)
    {
        synth.AddRing(Wood, hz: hz * 3f, decay: 0.1f, gain: 0.4f);
        synth.AddRing(Iron, start: 0.006f, hz: hz * 9f, decay: 0.06f, gain: 0.08f);
        synth.AddThump(decay: 0.12f, fromHz: 210f, toHz: 85f, gain: 0.5f);
    }

    public static void AddFireBow(Synthesizer synth, float mainHz, float impact)
    {
        AddBow(synth, mainHz, impact);
        AddFireTrail(synth);
    }

    /// <summary>Adds the sound of a crossbow with a burning bolt.</summary>
    public static void AddFireCrossbow(Synthesizer synth, float mainHz, float impact)
    {
        AddCrossbow(synth, mainHz, impact);
        AddFireTrail(synth);
    }

    /// <summary>Adds the sound of the fire on a flying arrow or bolt.</summary>
    static void AddFireTrail(Synthesizer synth)
    {
        synth.AddNoise(start: 0.01f, seconds: synth.Seconds * 0.9f, fromHz: 420f, toHz: 700f,
            gain: 0.12f, peakAtProgress: 0.25f, resonance: 0.8f, flutter: 0.6f);
        synth.AddCrackle(start: 0.04f, seconds: synth.Seconds * 0.7f, hz: 2300f, clicksPerSecond: 40f, gain: 0.16f);
    }

    /// <summary>Adds the sound of an arrow or a knife that gets stuck in its target.</summary>
    static void AddArrowHit(Synthesizer synth, float start, float impact)
    {
        synth.AddRing(Wood, start: start, hz: 290f, decay: 0.12f, gain: 0.3f * impact);
        synth.AddKnock(start: start, decay: 0.05f, hz: 900f, gain: 0.2f * impact);
        synth.AddThump(start: start, decay: 0.1f, fromHz: 160f, toHz: 85f, gain: 0.35f * impact);
    }

    /// <summary>Adds the sound of a small weapon that whirls through the air. With an impact above 0, the weapon also hits something.</summary>
    public static void AddThrow(Synthesizer synth, float mainHz, float impact)
    {
        bool isHit = impact > 0f;
        float flightSeconds = isHit ? synth.Seconds * 0.45f : synth.Seconds * 0.9f;
        AddWhirlingFlight(synth, mainHz, flightSeconds);
        if (!isHit)
            return;

        float hitStart = flightSeconds * 0.8f;    // while the last swish still fades
        synth.AddRing(Steel, start: hitStart, hz: mainHz * 1.1f, decay: synth.Seconds * 0.4f, gain: 0.1f);
        AddArrowHit(synth, hitStart, impact);
    }

    /// <summary>Adds a swish for each turn of a whirling weapon. Each swish is softer than the one before, and begins a little before that one ends.</summary>
    static void AddWhirlingFlight(Synthesizer synth, float mainHz, float flightSeconds)
    {
        const int swishCount = 3;
        float secondsBetweenSwishes = flightSeconds * 0.3f;
        float swishSeconds = flightSeconds * 0.4f;
        for (int i = 0; i < swishCount; i++)
        {
            float fromHz = mainHz * (0.8f + 0.12f * i);
            synth.AddNoise(start: secondsBetweenSwishes * i, seconds: swishSeconds, fromHz: fromHz, toHz: mainHz * 1.25f,
                gain: 0.42f - 0.08f * i, peakAtProgress: 0.3f, resonance: 2.2f);
        }
    }

    /// <summary>Adds the sound of a swung sling. With an impact above 0, the stone also hits something.</summary>
    public static void AddSling(Synthesizer synth, float mainHz, float impact)
    {
        const float releaseStart = 0.06f, hitStart = 0.13f;
        synth.AddNoise(seconds: 0.17f, fromHz: mainHz * 0.6f, toHz: mainHz * 1.3f, gain: 0.5f, peakAtProgress: 0.45f, resonance: 2f);
        synth.AddTone(start: releaseStart, decay: 0.07f, fromHz: 260f, toHz: 170f, gain: 0.25f);

        bool isHit = impact > 0f;
        if (isHit)
            AddHit(synth, hitStart, Stone, mainHz * 0.7f, impact);
    }

    /// <summary>Adds the sound of a shot with gunpowder.</summary>
    public static void AddGun(Synthesizer synth, float mainHz, float impact)
    {
        synth.AddKnock(decay: 0.09f, hz: mainHz, gain: 0.8f);
        synth.AddThump(decay: 0.2f, fromHz: 190f, toHz: 55f, gain: 0.5f + 0.4f * impact, glideSeconds: 0.025f);
        synth.AddNoise(seconds: synth.Seconds * 0.9f, fromHz: mainHz * 0.7f, toHz: 160f, gain: 0.2f, peakAtProgress: 0.05f, resonance: 0.8f);
    }

    /// <summary>Adds the sound of a thrown net or a swinging tail: a loose swish with soft knocks.</summary>
    public static void AddRope(Synthesizer synth, float mainHz, float impact)
    {
        AddLooseSwish(synth, mainHz);
        AddSoftKnocks(synth, mainHz * 0.35f, gain: 0.2f * impact);
        synth.AddThump(decay: 0.12f, fromHz: 170f, toHz: 80f, gain: 0.5f * impact);
    }

    static void AddLooseSwish(Synthesizer synth, float hz) =>
        synth.AddNoise(seconds: synth.Seconds * 0.8f, fromHz: hz * 0.6f, toHz: hz, gain: 0.18f, peakAtProgress: 0.2f, flutter: 0.4f);

    /// <summary>Adds five soft wooden knocks of different pitch, one after the other.</summary>
    static void AddSoftKnocks(Synthesizer synth, float hz, float gain)
    {
        const int knockCount = 5;
        float secondsBetweenKnocks = synth.Seconds * 0.13f;
        for (int i = 0; i < knockCount; i++)
        {
            float knockHz = hz * synth.Random.NextFactorAroundOne(0.3f);
            synth.AddRing(Wood, start: secondsBetweenKnocks * i, hz: knockHz, decay: 0.07f, gain: gain);
        }
    }
}
