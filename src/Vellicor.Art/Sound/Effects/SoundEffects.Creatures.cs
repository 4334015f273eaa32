namespace Vellicor.Art;

static partial class SoundEffects
{
    public static void Bite(SoundSketch s, float pitch, float weight)
    {
        s.Ring(0f, Bone, pitch, 0.07f, 0.4f);
        s.Burst(0f, 0.05f, pitch * 1.8f, 0.3f);
        s.Tone(0.012f, 0.13f, 230f, 85f, 0.4f + 0.4f * weight);
        s.Ring(0.075f, Bone, pitch * 0.8f, 0.06f, 0.22f);
        s.Voice(0.01f, s.Seconds * 0.8f, 150f - 60f * weight, [1.2f, 1f, 0.7f], Vowel.A, Vowel.U, 0.14f, rough: 0.8f);
    }

    public static void Claws(SoundSketch s, float pitch, float weight)
    {
        for (int i = 0; i < 3; i++)
        {
            float at = 0.028f * i;
            s.Burst(at, 0.06f, pitch * (1f + 0.15f * i), 0.32f, q: 1.4f);
            s.Ring(at, Bone, pitch * 0.8f * s.Chance.Near(0.1f), 0.05f, 0.14f);
        }
        s.Air(0f, s.Seconds * 0.8f, pitch * 1.3f, pitch * 0.5f, 0.09f, peak: 0.2f, q: 1.6f);
        s.Tone(0f, 0.12f, 190f, 80f, 0.6f * weight);
    }

    public static void Hiss(SoundSketch s, float pitch, float weight)
    {
        s.Air(0f, s.Seconds * 0.95f, pitch, pitch * 0.7f, 0.45f, peak: 0.18f, q: 1.8f, flutter: 0.25f);
        s.Air(0f, s.Seconds * 0.8f, pitch * 0.4f, pitch * 0.3f, 0.22f * weight, peak: 0.2f, q: 3f, flutter: 0.3f);
        s.Voice(0f, s.Seconds * 0.8f, 120f, [1f, 1.1f, 0.6f], Vowel.E, Vowel.U, 0.2f * weight, rough: 1f);
    }

    public static void Groan(SoundSketch s, float pitch, float weight)
        => s.Voice(0f, s.Seconds, pitch, [1f, 1.15f, 0.9f, 0.65f], Vowel.O, Vowel.U, 0.5f, mouth: 1.3f - 0.4f * weight, rough: 0.5f, peak: 0.2f);

    /// <summary>A small surprised "ugh" with the breath knocked out.</summary>
    public static void Grunt(SoundSketch s, float pitch, float weight)
    {
        s.Voice(0f, s.Seconds, pitch, [1.25f, 1f, 0.7f], Vowel.A, Vowel.U, 0.5f, mouth: 1.25f, rough: 0.3f, peak: 0.1f);
        s.Tone(0f, 0.1f, 170f, 80f, 0.4f * weight);
    }

    public static void Wail(SoundSketch s, float pitch, float weight)
    {
        s.Voice(0f, s.Seconds, pitch, [0.8f, 1.2f, 1.1f, 0.95f, 0.6f], Vowel.U, Vowel.O, 0.4f, mouth: 1.15f, rough: 0.05f, breath: 0.3f, peak: 0.3f);
        s.Voice(0.03f, s.Seconds - 0.03f, pitch * 1.5f, [0.8f, 1.2f, 1.1f, 0.95f, 0.6f], Vowel.U, Vowel.U, 0.14f * weight, breath: 0.5f, peak: 0.4f);
    }
}
