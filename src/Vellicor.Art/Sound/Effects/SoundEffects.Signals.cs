using static Vellicor.Art.HouseNotes;

namespace Vellicor.Art;

static partial class SoundEffects
{
    /// <summary>A fingertip on a wooden box. Heard thousands of times: short, low, no ring.</summary>
    public static void Click(SoundSketch s, float pitch, float weight)
    {
        s.Tone(0f, 0.07f, pitch * 1.35f, pitch, 0.5f, bend: 0.006f, rise: 0.001f);
        s.Ring(0f, Wood, pitch * 1.5f, 0.04f, 0.2f);
        s.Burst(0f, 0.012f, 2600f, 0.08f);
    }

    public static void Coins(SoundSketch s, float pitch, float weight)
    {
        // Each take begins on another note: the same one again and again sounds like an alarm.
        int first = (int)s.Chance.Between(0f, 3f);
        float at = 0f;
        for (int i = 0; i < 4; i++)
        {
            s.Ring(at, Coin, Step(pitch, (first + i) % 3), 0.2f, 0.3f - 0.05f * i);
            s.Burst(at, 0.01f, 3800f, 0.08f);
            at += s.Chance.Between(0.035f, 0.06f);
        }
        s.Tone(0f, 0.07f, 300f, 180f, 0.2f * weight);
    }

    public static void Fuse(SoundSketch s, float pitch, float weight)
    {
        s.Air(0f, s.Seconds * 0.95f, pitch, pitch * 1.3f, 0.25f, peak: 0.08f, q: 1.2f, flutter: 0.5f);
        s.Crackle(0f, s.Seconds * 0.9f, pitch * 0.8f, 70f, 0.25f);
    }

    /// <summary>Harp and bells walk up and stay open; no third, so it fits every track.</summary>
    public static void Win(SoundSketch s, float pitch, float weight)
    {
        float beat = s.Seconds * 0.085f;
        for (int i = 0; i < 5; i++)
            Plink(s, beat * i, Step(pitch, i), 0.42f);
        Chord(s, beat * 5.5f, [Step(pitch, -6), Step(pitch, -2), Step(pitch, 2), Step(pitch, 4), Step(pitch, 6)], 0.34f * weight);
        s.Tone(beat * 5.5f, 0.3f, 130f, 60f, 0.3f * weight, rise: 0.004f);
    }

    public static void Lose(SoundSketch s, float pitch, float weight)
    {
        float beat = s.Seconds * 0.12f;
        for (int i = 0; i < 4; i++)
            Plink(s, beat * i, Step(pitch, -i), 0.36f);
        Chord(s, beat * 4.4f, [Step(pitch, -11), Step(pitch, -8), Step(pitch, -7), Step(pitch, -4)], 0.32f * weight);
    }

    static void Plink(SoundSketch s, float at, float hz, float gain)
    {
        float ring = MathF.Min(s.Seconds - at, 1.1f);
        s.String(at, hz, ring, 0.45f, gain);
        s.Ring(at, Bell, hz * 2f, ring * 0.5f, gain * 0.14f);
    }

    static void Chord(SoundSketch s, float at, float[] notes, float gain)
    {
        for (int i = 0; i < notes.Length; i++)
        {
            Plink(s, at + 0.022f * i, notes[i], gain);
            s.Tone(at, s.Seconds - at, notes[i], notes[i], gain * 0.2f, rise: 0.08f);
        }
    }
}
