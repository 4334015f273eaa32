using static Vellicor.Art.HouseNotes;

namespace Vellicor.Art;

static partial class SoundEffects
{
    public static void Flame(SoundSketch s, float pitch, float weight)
    {
        float length = s.Seconds * 0.95f;
        s.Air(0f, length, pitch * 0.7f, pitch * 1.3f, 0.45f, peak: 0.14f, q: 0.8f, flutter: 0.55f);
        s.Air(0f, length, 260f, 130f, 0.4f * weight, peak: 0.1f, flutter: 0.3f);
        s.Tone(0f, 0.3f, 140f, 55f, 0.55f * weight, rise: 0.006f);
        s.Crackle(0.03f, length * 0.85f, 2100f, 34f, 0.35f, peak: 0.2f);
    }

    public static void Explosion(SoundSketch s, float pitch, float weight)
    {
        s.Tone(0f, s.Seconds * 0.75f, pitch * 1.6f, pitch * 0.5f, 0.9f * weight, bend: 0.07f);
        s.Burst(0f, 0.12f, pitch * 6f, 0.5f);
        s.Air(0f, s.Seconds * 0.95f, pitch * 7f, pitch * 1.4f, 0.42f, peak: 0.03f, q: 0.6f, flutter: 0.3f);
        s.Crackle(0.1f, s.Seconds * 0.6f, 900f, 38f, 0.14f);
    }

    /// <summary>Stones that come down and settle.</summary>
    public static void Rockfall(SoundSketch s, float pitch, float weight)
    {
        s.Air(0f, s.Seconds * 0.95f, pitch * 1.6f, pitch, 0.5f * weight, peak: 0.2f, q: 0.7f, flutter: 0.5f);
        s.Tone(0f, 0.3f, pitch * 1.6f, pitch * 0.6f, 0.7f * weight);
        int stones = (int)(9f * s.Seconds);
        for (int i = 0; i < stones; i++)
        {
            float at = s.Seconds * 0.8f * i / stones * s.Chance.Near(0.1f), size = s.Chance.Between(0.6f, 1.6f);
            s.Ring(at, Stone, pitch * 4.5f * size, 0.11f, 0.4f / size);
            s.Tone(at, 0.12f, pitch * 1.7f, pitch * 0.8f, 0.4f / size);
        }
    }

    public static void Frost(SoundSketch s, float pitch, float weight)
    {
        s.Burst(0f, 0.06f, pitch * 2f, 0.25f);
        s.Tone(0f, 0.2f, 200f, 90f, 0.4f * weight);
        s.Crackle(0f, s.Seconds * 0.6f, pitch * 2.4f, 45f, 0.25f, peak: 0.06f);
        for (int i = 0; i < 6; i++)
            s.Ring(0.05f * i * s.Chance.Near(0.3f), Ice, Step(pitch, i % 3 * 2 + i / 3), s.Seconds * 0.6f, 0.18f);
        s.Air(0f, s.Seconds * 0.8f, 4600f, 3000f, 0.025f, peak: 0.15f);
    }

    /// <summary>A jagged line of short glassy tones over a soft thunder.</summary>
    public static void Lightning(SoundSketch s, float pitch, float weight)
    {
        int jumps = (int)(s.Seconds * 26f);
        for (int i = 0; i < jumps; i++)
        {
            float fade = 1f - i / (float)jumps, hz = pitch * s.Chance.Between(0.6f, 1.7f);
            s.Tone(s.Seconds * 0.7f * i / jumps, 0.07f, hz * 1.5f, hz, 0.3f * fade, bend: 0.01f, glass: 1.3f, ratio: 3f);
        }
        s.Crackle(0f, s.Seconds * 0.7f, pitch * 1.8f, 70f, 0.3f, peak: 0.04f);
        if (weight == 0f) return;
        s.Tone(0f, 0.3f, 150f, 48f, 0.7f * weight);
        s.Air(0.01f, s.Seconds * 0.95f, 420f, 100f, 0.2f * weight, peak: 0.08f, q: 0.7f, flutter: 0.4f);
    }

    public static void Ray(SoundSketch s, float pitch, float weight)
    {
        s.Tone(0f, s.Seconds * 0.9f, pitch * 2.2f, pitch, 0.4f, bend: 0.05f, glass: 0.7f);
        s.Tone(0f, s.Seconds * 0.8f, pitch * 2.22f, pitch * 1.006f, 0.3f, bend: 0.05f);
        s.Air(0f, s.Seconds * 0.5f, pitch * 3f, pitch * 1.5f, 0.04f, peak: 0.1f);
        s.Tone(0f, 0.12f, 200f, 80f, 0.5f * weight);
    }

    /// <summary>The bolt of a mage: a round drop of light on a breath of air. The most frequent magic, so the mildest.</summary>
    public static void Missile(SoundSketch s, float pitch, float weight)
    {
        s.Tone(0f, s.Seconds * 0.6f, pitch * 1.5f, pitch, 0.4f, bend: 0.03f, glass: 0.25f, rise: 0.005f);
        s.Ring(0.02f, Bell, Step(pitch, 2), s.Seconds * 0.8f, 0.12f);
        s.Air(0f, s.Seconds * 0.7f, 1000f, 2300f, 0.045f, peak: 0.25f);
        if (weight == 0f) return;
        s.Tone(0.11f, 0.2f, 260f, 90f, 0.5f * weight);
        s.Burst(0.11f, 0.12f, 700f, 0.2f * weight);
        s.Ring(0.115f, Bell, Step(pitch, -2), s.Seconds * 0.6f, 0.18f * weight);
    }

    /// <summary>Small bells that climb, over a warm breath.</summary>
    public static void Holy(SoundSketch s, float pitch, float weight)
    {
        int bells = 2 + (int)(3f * weight);
        for (int i = 0; i < bells; i++)
            s.Ring(0.055f * i, Bell, Step(pitch, i), s.Seconds - 0.055f * i, 0.26f - 0.03f * i);
        s.Tone(0f, s.Seconds * 0.9f, Step(pitch, -4), Step(pitch, -4), 0.16f, rise: 0.05f);
        s.Air(0f, s.Seconds * 0.8f, 2600f, 4400f, 0.014f, peak: 0.3f);
    }

    public static void Heal(SoundSketch s, float pitch, float weight)
    {
        Holy(s, pitch, weight);
        s.Tone(0f, s.Seconds * 0.9f, pitch, pitch, 0.14f, rise: 0.12f);
        for (int i = 0; i < 5; i++)
            s.Ring(0.2f + 0.07f * i, Chime, Step(pitch, 5 + i % 3), 0.3f, 0.05f);
    }

    public static void Dark(SoundSketch s, float pitch, float weight)
    {
        float length = s.Seconds * 0.95f;
        s.Tone(0f, length, pitch * 1.5f, pitch, 0.4f, bend: 0.12f, glass: 0.9f, rise: 0.008f, ratio: 0.5f);
        s.Tone(0f, length, pitch * 1.53f, pitch * 1.012f, 0.35f, bend: 0.12f, rise: 0.008f);
        s.Tone(0f, length, pitch * 6f, pitch * 4f, 0.18f + 0.14f * weight, bend: 0.12f, rise: 0.02f);
        s.Air(0f, length, 1100f, 280f, 0.09f, peak: 0.15f, q: 2f, flutter: 0.4f);
        if (weight == 0f) return;
        s.Tone(0.07f, 0.25f, 150f, 55f, 0.45f * weight);
        s.Ring(0.07f, Chime, pitch * 2f, length * 0.7f, 0.14f * weight);
    }

    /// <summary>Wood that grows in a hurry: creaks and leaves.</summary>
    public static void Thorns(SoundSketch s, float pitch, float weight)
    {
        for (int i = 0; i < 7; i++)
            s.Ring(s.Seconds * 0.09f * i * s.Chance.Near(0.2f), Wood, pitch * (0.8f + 0.12f * i), 0.1f, 0.28f);
        s.Air(0f, s.Seconds * 0.9f, 1500f, 2900f, 0.06f, peak: 0.2f, flutter: 0.7f);
        s.Tone(0f, 0.14f, 180f, 80f, 0.6f * weight);
    }

    public static void Brew(SoundSketch s, float pitch, float weight)
    {
        s.Tone(0f, 0.12f, pitch * 0.5f, pitch * 0.8f, 0.35f, rise: 0.006f);
        s.Bubbles(0.02f, s.Seconds * 0.75f, pitch, (int)(s.Seconds * 22f), 0.4f);
        s.Air(0f, s.Seconds * 0.8f, 800f, 1500f, 0.015f + 0.05f * weight, peak: 0.2f);
    }

    public static void Water(SoundSketch s, float pitch, float weight)
    {
        s.Air(0f, s.Seconds * 0.95f, pitch * 2.4f, pitch, 0.2f, peak: 0.1f, q: 0.9f, flutter: 0.35f);
        s.Bubbles(0.03f, s.Seconds * 0.7f, pitch, (int)(s.Seconds * 30f), 0.22f);
        s.Tone(0f, 0.22f, 170f, 70f, 0.6f * weight);
    }

    /// <summary>Time grows thick: the tone sinks and beats.</summary>
    public static void Slow(SoundSketch s, float pitch, float weight)
    {
        s.Tone(0f, s.Seconds * 0.95f, pitch * 2f, pitch, 0.4f, bend: s.Seconds * 0.35f, rise: 0.01f);
        s.Tone(0f, s.Seconds * 0.95f, pitch * 2.04f, pitch * 1.02f, 0.35f, bend: s.Seconds * 0.35f, rise: 0.01f);
        s.Ring(0f, Stone, pitch * 4f, s.Seconds * 0.5f, 0.4f * weight);
        s.Crackle(0.02f, s.Seconds * 0.5f, 1500f, 45f, 0.2f * weight);
    }
}
