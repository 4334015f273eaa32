using static Vellicor.Art.EffectScale;

namespace Vellicor.Art;

static partial class SoundEffects
{
    /// <summary>
    /// Adds the click of a button, which sounds like a fingertip on a wooden box. Players hear it thousands of times, so it is short, low and soft.
    /// </summary>
    public static void AddClick(Synthesizer synth, float pitch, float weight)
    {
        synth.AddTone(decay: 0.07f, fromHz: pitch * 1.35f, toHz: pitch, gain: 0.5f, glide: 0.006f, attack: 0.001f);
        synth.AddRing(Wood, hz: pitch * 1.5f, decay: 0.04f, gain: 0.2f);
        synth.AddBurst(decay: 0.012f, hz: 2600f, gain: 0.08f);
    }

    /// <summary>Adds the sound of four coins that fall on each other.</summary>
    public static void AddCoins(Synthesizer synth, float pitch, float weight)
    {
        // The first note differs between the variants, because the same note again and again would sound like an alarm.
        const int noteCount = 3;
        int firstNote = (int)synth.Random.NextBetween(0f, noteCount);
        float start = 0f;
        const int coinCount = 4;
        for (int i = 0; i < coinCount; i++)
        {
            float coinHz = MoveAlongScale(pitch, steps: (firstNote + i) % noteCount);
            synth.AddRing(Coin, start: start, hz: coinHz, decay: 0.2f, gain: 0.3f - 0.05f * i);
            synth.AddBurst(start: start, decay: 0.01f, hz: 3800f, gain: 0.08f);
            start += synth.Random.NextBetween(0.035f, 0.06f);
        }
        synth.AddTone(decay: 0.07f, fromHz: 300f, toHz: 180f, gain: 0.2f * weight);
    }

    /// <summary>Adds the sound of a bomb's burning fuse.</summary>
    public static void AddFuse(Synthesizer synth, float pitch, float weight)
    {
        synth.AddNoise(seconds: synth.Seconds * 0.95f, fromHz: pitch, toHz: pitch * 1.3f, gain: 0.25f, peakAt: 0.08f, resonance: 1.2f, flutter: 0.5f);
        synth.AddCrackle(seconds: synth.Seconds * 0.9f, hz: pitch * 0.8f, clicksPerSecond: 70f, gain: 0.25f);
    }

    /// <summary>
    /// Adds a tune in which harp and bells play five rising notes and a chord. The chord has no third, so it fits pieces in major and minor.
    /// </summary>
    public static void AddVictoryTune(Synthesizer synth, float pitch, float weight)
    {
        float beat = synth.Seconds * 0.085f;
        const int noteCount = 5;
        for (int i = 0; i < noteCount; i++)
            AddHarpNote(synth, start: beat * i, hz: MoveAlongScale(pitch, steps: i), gain: 0.42f);

        float chordStart = beat * 5.5f;
        AddChord(synth, chordStart, GetChordOfScale(pitch, stepsFromPitch: [-6, -2, 2, 4, 6]), gain: 0.34f * weight);
        synth.AddTone(start: chordStart, decay: 0.3f, fromHz: 130f, toHz: 60f, gain: 0.3f * weight, attack: 0.004f);
    }

    /// <summary>Adds a tune in which harp and bells play four falling notes and a low chord.</summary>
    public static void AddDefeatTune(Synthesizer synth, float pitch, float weight)
    {
        float beat = synth.Seconds * 0.12f;
        const int noteCount = 4;
        for (int i = 0; i < noteCount; i++)
            AddHarpNote(synth, start: beat * i, hz: MoveAlongScale(pitch, steps: -i), gain: 0.36f);

        AddChord(synth, start: beat * 4.4f, GetChordOfScale(pitch, stepsFromPitch: [-11, -8, -7, -4]), gain: 0.32f * weight);
    }

    /// <summary>The notes of a chord, each given by the steps of the scale from a pitch to it.</summary>
    static float[] GetChordOfScale(float pitch, int[] stepsFromPitch) => Array.ConvertAll(stepsFromPitch, steps => MoveAlongScale(pitch, steps));

    /// <summary>Adds the note of a harp string, with a soft bell one octave above.</summary>
    static void AddHarpNote(Synthesizer synth, float start, float hz, float gain)
    {
        const float maxDecay = 1.1f;
        float decay = MathF.Min(synth.Seconds - start, maxDecay);
        synth.AddString(start: start, hz: hz, decay: decay, softness: 0.45f, gain: gain);
        synth.AddRing(Bell, start: start, hz: hz * 2f, decay: decay * 0.5f, gain: gain * 0.14f);
    }

    /// <summary>Adds a chord that the harp plays from the first note to the last, over soft lasting tones.</summary>
    static void AddChord(Synthesizer synth, float start, float[] notes, float gain)
    {
        const float secondsBetweenNotes = 0.022f;
        for (int i = 0; i < notes.Length; i++)
        {
            AddHarpNote(synth, start + secondsBetweenNotes * i, notes[i], gain);
            synth.AddTone(start: start, decay: synth.Seconds - start, fromHz: notes[i], toHz: notes[i], gain: gain * 0.2f, attack: 0.08f);
        }
    }
}
