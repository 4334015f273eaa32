using static Vellicor.Art.EffectScale;

namespace Vellicor.Art;

static partial class SoundEffects
{
    /// <summary>Adds the sound of a flame: unsteady fire with a soft thump and crackling embers.</summary>
    public static void AddFlame(Synthesizer synth, float mainHz, float impact)
    {
        float seconds = synth.Seconds * 0.95f;
        synth.AddNoise(seconds: seconds, fromHz: mainHz * 0.7f, toHz: mainHz * 1.3f, gain: 0.45f, peakAtProgress: 0.14f, resonance: 0.8f, flutter: 0.55f);
        synth.AddNoise(seconds: seconds, fromHz: 260f, toHz: 130f, gain: 0.4f * impact, peakAtProgress: 0.1f, flutter: 0.3f);
        synth.AddThump(decay: 0.3f, fromHz: 140f, toHz: 55f, gain: 0.55f * impact, attackSeconds: 0.006f);
        synth.AddCrackle(start: 0.03f, seconds: seconds * 0.85f, hz: 2100f, clicksPerSecond: 34f, gain: 0.35f, peakAtProgress: 0.2f);
    }

    /// <summary>Adds the sound of an explosion: a deep boom with a burst of noise and falling sparks.</summary>
    public static void AddExplosion(Synthesizer synth, float mainHz, float impact)
    {
        synth.AddTone(decay: synth.Seconds * 0.75f, fromHz: mainHz * 1.6f, toHz: mainHz * 0.5f, gain: 0.9f * impact, glideSeconds: 0.07f);
        synth.AddKnock(decay: 0.12f, hz: mainHz * 6f, gain: 0.5f);
        synth.AddNoise(seconds: synth.Seconds * 0.95f, fromHz: mainHz * 7f, toHz: mainHz * 1.4f,
            gain: 0.42f, peakAtProgress: 0.03f, resonance: 0.6f, flutter: 0.3f);
        synth.AddCrackle(start: 0.1f, seconds: synth.Seconds * 0.6f, hz: 900f, clicksPerSecond: 38f, gain: 0.14f);
    }

    public static void AddRockfall(Synthesizer synth, float mainHz, float impact)
    {
        synth.AddNoise(seconds: synth.Seconds * 0.95f, fromHz: mainHz * 1.6f, toHz: mainHz,
            gain: 0.5f * impact, peakAtProgress: 0.2f, resonance: 0.7f, flutter: 0.5f);
        synth.AddTone(decay: 0.3f, fromHz: mainHz * 1.6f, toHz: mainHz * 0.6f, gain: 0.7f * impact);

        const float stonesPerSecond = 9f;
        int stoneCount = (int)(stonesPerSecond * synth.Seconds);
        for (int i = 0; i < stoneCount; i++)
        {
            float start = synth.Seconds * 0.8f * i / stoneCount * synth.Random.NextFactorAroundOne(0.1f);
            float smallness = synth.Random.NextBetween(0.6f, 1.6f);
            float gain = 0.4f / smallness;
            float stoneHz = mainHz * 4.5f * smallness;
            synth.AddRing(Stone, start: start, hz: stoneHz, decay: 0.11f, gain: gain);
            synth.AddTone(start: start, decay: 0.12f, fromHz: mainHz * 1.7f, toHz: mainHz * 0.8f, gain: gain);
        }
    }

    /// <summary>Adds the sound of ice that forms: cracking splinters and notes like those of small bells.</summary>
    public static void AddFrost(Synthesizer synth, float mainHz, float impact)
    {
        synth.AddKnock(decay: 0.06f, hz: mainHz * 2f, gain: 0.25f);
        synth.AddThump(decay: 0.2f, fromHz: 200f, toHz: 90f, gain: 0.4f * impact);
        synth.AddCrackle(seconds: synth.Seconds * 0.6f, hz: mainHz * 2.4f, clicksPerSecond: 45f, gain: 0.25f, peakAtProgress: 0.06f);
        AddNotesOfIce(synth, mainHz);
        synth.AddNoise(seconds: synth.Seconds * 0.8f, fromHz: 4600f, toHz: 3000f, gain: 0.025f, peakAtProgress: 0.15f);
    }

    static void AddNotesOfIce(Synthesizer synth, float mainHz)
    {
        const float secondsBetweenNotes = 0.05f;
        ReadOnlySpan<int> stepsAboveMainNote = [0, 2, 4, 1, 3, 5];
        for (int i = 0; i < stepsAboveMainNote.Length; i++)
        {
            float start = secondsBetweenNotes * i * synth.Random.NextFactorAroundOne(0.3f);
            float hz = MoveAlongScale(mainHz, steps: stepsAboveMainNote[i]);
            synth.AddRing(Ice, start: start, hz: hz, decay: synth.Seconds * 0.6f, gain: 0.18f);
        }
    }

    /// <summary>Adds the sound of lightning: many short, glassy tones in quick succession. A hit adds soft thunder.</summary>
    public static void AddLightning(Synthesizer synth, float mainHz, float impact)
    {
        const float tonesPerSecond = 26f;
        int toneCount = (int)(synth.Seconds * tonesPerSecond);
        for (int i = 0; i < toneCount; i++)
        {
            float start = synth.Seconds * 0.7f * i / toneCount;
            float fade = 1f - i / (float)toneCount;
            float hz = mainHz * synth.Random.NextBetween(0.6f, 1.7f);
            synth.AddTone(start: start, decay: 0.07f, fromHz: hz * 1.5f, toHz: hz,
                gain: 0.3f * fade, glideSeconds: 0.01f, modulation: 1.3f, modulatorRatio: 3f);
        }
        synth.AddCrackle(seconds: synth.Seconds * 0.7f, hz: mainHz * 1.8f, clicksPerSecond: 70f, gain: 0.3f, peakAtProgress: 0.04f);

        bool isHit = impact > 0f;
        if (isHit)
            AddThunder(synth, impact);
    }

    static void AddThunder(Synthesizer synth, float impact)
    {
        synth.AddThump(decay: 0.3f, fromHz: 150f, toHz: 48f, gain: 0.7f * impact);
        synth.AddNoise(start: 0.01f, seconds: synth.Seconds * 0.95f, fromHz: 420f, toHz: 100f,
            gain: 0.2f * impact, peakAtProgress: 0.08f, resonance: 0.7f, flutter: 0.4f);
    }

    /// <summary>Adds a glassy tone that falls quickly, like that of a laser in a film.</summary>
    public static void AddRay(Synthesizer synth, float mainHz, float impact)
    {
        float slightlyHigherStartHz = mainHz * 2.22f;
        float slightlyHigherEndHz = mainHz * 1.006f;
        synth.AddTone(decay: synth.Seconds * 0.9f, fromHz: mainHz * 2.2f, toHz: mainHz, gain: 0.4f, glideSeconds: 0.05f, modulation: 0.7f);
        synth.AddTone(decay: synth.Seconds * 0.8f, fromHz: slightlyHigherStartHz, toHz: slightlyHigherEndHz, gain: 0.3f, glideSeconds: 0.05f);
        synth.AddNoise(seconds: synth.Seconds * 0.5f, fromHz: mainHz * 3f, toHz: mainHz * 1.5f, gain: 0.04f, peakAtProgress: 0.1f);
        synth.AddThump(decay: 0.12f, fromHz: 200f, toHz: 80f, gain: 0.5f * impact);
    }

    /// <summary>
    /// Adds the sound of a mage's magic bolt: a round, falling tone with a bell. It is the softest of all spells, because it is heard most often.
    /// </summary>
    public static void AddMagicMissile(Synthesizer synth, float mainHz, float impact)
    {
        AddFlyingMissile(synth, mainHz);
        bool isHit = impact > 0f;
        if (isHit)
            AddMissileHit(synth, start: 0.11f, mainHz, impact);
    }

    /// <summary>Adds a falling tone, a high bell and a breath of air.</summary>
    static void AddFlyingMissile(Synthesizer synth, float mainHz)
    {
        synth.AddTone(decay: synth.Seconds * 0.6f, fromHz: mainHz * 1.5f, toHz: mainHz,
            gain: 0.4f, glideSeconds: 0.03f, modulation: 0.25f, attackSeconds: 0.005f);
        float highBellHz = MoveAlongScale(mainHz, steps: 2);
        synth.AddRing(Bell, start: 0.02f, hz: highBellHz, decay: synth.Seconds * 0.8f, gain: 0.12f);
        synth.AddNoise(seconds: synth.Seconds * 0.7f, fromHz: 1000f, toHz: 2300f, gain: 0.045f, peakAtProgress: 0.25f);
    }

    /// <summary>Adds a thump, a knock and a low bell.</summary>
    static void AddMissileHit(Synthesizer synth, float start, float mainHz, float impact)
    {
        synth.AddThump(start: start, decay: 0.2f, fromHz: 260f, toHz: 90f, gain: 0.5f * impact);
        synth.AddKnock(start: start, decay: 0.12f, hz: 700f, gain: 0.2f * impact);
        float lowBellHz = MoveAlongScale(mainHz, steps: -2);
        synth.AddRing(Bell, start: start + 0.005f, hz: lowBellHz, decay: synth.Seconds * 0.6f, gain: 0.18f * impact);
    }

    /// <summary>Adds two to five bells, each higher than the one before, over a warm tone.</summary>
    public static void AddHolyBells(Synthesizer synth, float mainHz, float impact)
    {
        int bellCount = 2 + (int)(3f * impact);
        for (int i = 0; i < bellCount; i++)
        {
            float start = 0.055f * i;
            synth.AddRing(Bell, start: start, hz: MoveAlongScale(mainHz, steps: i), decay: synth.Seconds - start, gain: 0.26f - 0.03f * i);
        }
        float lowHz = MoveAlongScale(mainHz, steps: -4);
        synth.AddTone(decay: synth.Seconds * 0.9f, fromHz: lowHz, toHz: lowHz, gain: 0.16f, attackSeconds: 0.05f);
        synth.AddNoise(seconds: synth.Seconds * 0.8f, fromHz: 2600f, toHz: 4400f, gain: 0.014f, peakAtProgress: 0.3f);
    }

    /// <summary>Adds rising bells that end with a few high, soft chimes.</summary>
    public static void AddHealing(Synthesizer synth, float mainHz, float impact)
    {
        AddHolyBells(synth, mainHz, impact);
        synth.AddTone(decay: synth.Seconds * 0.9f, fromHz: mainHz, toHz: mainHz, gain: 0.14f, attackSeconds: 0.12f);
        ReadOnlySpan<int> stepsAboveMainNote = [5, 6, 7, 5, 6];
        for (int i = 0; i < stepsAboveMainNote.Length; i++)
            synth.AddRing(Chime, start: 0.2f + 0.07f * i, hz: MoveAlongScale(mainHz, steps: stepsAboveMainNote[i]), decay: 0.3f, gain: 0.05f);
    }

    /// <summary>Adds the sound of a curse: low tones that sink and are slightly out of tune with each other, and soft noise.</summary>
    public static void AddCurse(Synthesizer synth, float mainHz, float impact)
    {
        float seconds = synth.Seconds * 0.95f;
        AddSinkingTonesOutOfTune(synth, mainHz, seconds, highToneGain: 0.18f + 0.14f * impact);
        synth.AddNoise(seconds: seconds, fromHz: 1100f, toHz: 280f, gain: 0.09f, peakAtProgress: 0.15f, resonance: 2f, flutter: 0.4f);

        bool isHit = impact > 0f;
        if (isHit)
        {
            const float hitStart = 0.07f;
            synth.AddThump(start: hitStart, decay: 0.25f, fromHz: 150f, toHz: 55f, gain: 0.45f * impact);
            synth.AddRing(Chime, start: hitStart, hz: mainHz * 2f, decay: seconds * 0.7f, gain: 0.14f * impact);
        }
    }

    /// <summary>Adds three tones with sinking pitch: a rough one, a smooth one that is slightly higher, and one two octaves higher.</summary>
    static void AddSinkingTonesOutOfTune(Synthesizer synth, float mainHz, float seconds, float highToneGain)
    {
        const float glideSeconds = 0.12f;
        synth.AddTone(decay: seconds, fromHz: mainHz * 1.5f, toHz: mainHz,
            gain: 0.4f, glideSeconds: glideSeconds, modulation: 0.9f, attackSeconds: 0.008f, modulatorRatio: 0.5f);

        float slightlyHigherStartHz = mainHz * 1.53f;
        float slightlyHigherEndHz = mainHz * 1.012f;
        synth.AddTone(decay: seconds, fromHz: slightlyHigherStartHz, toHz: slightlyHigherEndHz,
            gain: 0.35f, glideSeconds: glideSeconds, attackSeconds: 0.008f);

        synth.AddTone(decay: seconds, fromHz: mainHz * 6f, toHz: mainHz * 4f, gain: highToneGain, glideSeconds: glideSeconds, attackSeconds: 0.02f);
    }

    /// <summary>Adds the sound of plants that grow quickly: creaking wood and rustling leaves.</summary>
    public static void AddThorns(Synthesizer synth, float mainHz, float impact)
    {
        const int thornCount = 7;
        for (int i = 0; i < thornCount; i++)
        {
            float start = synth.Seconds * 0.09f * i * synth.Random.NextFactorAroundOne(0.2f);
            synth.AddRing(Wood, start: start, hz: mainHz * (0.8f + 0.12f * i), decay: 0.1f, gain: 0.28f);
        }
        synth.AddNoise(seconds: synth.Seconds * 0.9f, fromHz: 1500f, toHz: 2900f, gain: 0.06f, peakAtProgress: 0.2f, flutter: 0.7f);
        synth.AddThump(decay: 0.14f, fromHz: 180f, toHz: 80f, gain: 0.6f * impact);
    }

    /// <summary>Adds the sound of a potion: bubbles in a bottle.</summary>
    public static void AddPotion(Synthesizer synth, float mainHz, float impact)
    {
        const float bubblesPerSecond = 22f;
        synth.AddTone(decay: 0.12f, fromHz: mainHz * 0.5f, toHz: mainHz * 0.8f, gain: 0.35f, attackSeconds: 0.006f);
        synth.AddBubbles(start: 0.02f, seconds: synth.Seconds * 0.75f, hz: mainHz, count: (int)(synth.Seconds * bubblesPerSecond), gain: 0.4f);
        synth.AddNoise(seconds: synth.Seconds * 0.8f, fromHz: 800f, toHz: 1500f, gain: 0.015f + 0.05f * impact, peakAtProgress: 0.2f);
    }

    /// <summary>Adds the sound of a splash with bubbles.</summary>
    public static void AddWater(Synthesizer synth, float mainHz, float impact)
    {
        const float bubblesPerSecond = 30f;
        synth.AddNoise(seconds: synth.Seconds * 0.95f, fromHz: mainHz * 2.4f, toHz: mainHz, gain: 0.2f, peakAtProgress: 0.1f, resonance: 0.9f, flutter: 0.35f);
        synth.AddBubbles(start: 0.03f, seconds: synth.Seconds * 0.7f, hz: mainHz, count: (int)(synth.Seconds * bubblesPerSecond), gain: 0.22f);
        synth.AddThump(decay: 0.22f, fromHz: 170f, toHz: 70f, gain: 0.6f * impact);
    }

    /// <summary>
    /// Adds the sound of a spell that slows a unit down: two slightly different tones that sink slowly. With a high impact, the sound of stone is added,
    /// for units that are petrified.
    /// </summary>
    public static void AddSlowing(Synthesizer synth, float mainHz, float impact)
    {
        float decay = synth.Seconds * 0.95f;
        float glideSeconds = synth.Seconds * 0.35f;
        synth.AddTone(decay: decay, fromHz: mainHz * 2f, toHz: mainHz, gain: 0.4f, glideSeconds: glideSeconds, attackSeconds: 0.01f);

        float slightlyHigherStartHz = mainHz * 2.04f;
        float slightlyHigherEndHz = mainHz * 1.02f;
        synth.AddTone(decay: decay, fromHz: slightlyHigherStartHz, toHz: slightlyHigherEndHz,
            gain: 0.35f, glideSeconds: glideSeconds, attackSeconds: 0.01f);

        synth.AddRing(Stone, hz: mainHz * 4f, decay: synth.Seconds * 0.5f, gain: 0.4f * impact);
        synth.AddCrackle(start: 0.02f, seconds: synth.Seconds * 0.5f, hz: 1500f, clicksPerSecond: 45f, gain: 0.2f * impact);
    }
}
