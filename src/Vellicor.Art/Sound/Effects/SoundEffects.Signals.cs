using static Vellicor.Art.EffectScale;

namespace Vellicor.Art;

static partial class SoundEffects
{
    /// <summary>
    /// Adds the click of a button, which sounds like a fingertip on a wooden box. Players hear it thousands of times, so it is short, low and soft.
    /// </summary>
    public static void AddClick(Synthesizer synth, float mainHz, float impact)
    {
        synth.AddTone(decay: 0.07f, fromHz: mainHz * 1.35f, toHz: mainHz, gain: 0.5f, glideSeconds: 0.006f, attackSeconds: 0.001f);
        synth.AddRing(Wood, hz: mainHz * 1.5f, decay: 0.04f, gain: 0.2f);
        synth.AddKnock(decay: 0.012f, hz: 2600f, gain: 0.08f);
    }

    /// <summary>Adds the sound of four coins that fall on each other.</summary>
    public static void AddCoins(Synthesizer synth, float mainHz, float impact)
    {
        // Chance decides with which of three notes the sound begins, because the same note again and again would sound like an alarm.
        const int noteCount = 3;
        int firstNote = (int)synth.Random.NextBetween(0f, noteCount);
        float start = 0f;
        const int coinCount = 4;
        for (int i = 0; i < coinCount; i++)
        {
            float coinHz = MoveAlongScale(mainHz, steps: (firstNote + i) % noteCount);
            synth.AddRing(Coin, start: start, hz: coinHz, decay: 0.2f, gain: 0.3f - 0.05f * i);
            synth.AddKnock(start: start, decay: 0.01f, hz: 3800f, gain: 0.08f);
            start += synth.Random.NextBetween(0.035f, 0.06f);
        }
        synth.AddTone(decay: 0.07f, fromHz: 300f, toHz: 180f, gain: 0.2f * impact);
    }

    /// <summary>Adds the sound of a bomb's burning fuse.</summary>
    public static void AddFuse(Synthesizer synth, float mainHz, float impact)
    {
        synth.AddNoise(seconds: synth.Seconds * 0.95f, fromHz: mainHz, toHz: mainHz * 1.3f, gain: 0.25f, peakAtProgress: 0.08f, resonance: 1.2f, flutter: 0.5f);
        synth.AddCrackle(seconds: synth.Seconds * 0.9f, hz: mainHz * 0.8f, clicksPerSecond: 70f, gain: 0.25f);
    }

    /// <summary>
    /// Adds a tune in which harp and bells play five rising notes and a chord. The chord has no third, so it fits pieces in major and minor.
    /// </summary>
    public static void AddVictoryTune(Synthesizer synth, float mainHz, float impact)
    {
        const int noteCount = 5;
        const float beatsBeforeChord = 5.5f;
        float beatSeconds = synth.Seconds * 0.085f;
        for (int i = 0; i < noteCount; i++)
            AddHarpNote(synth, start: beatSeconds * i, hz: MoveAlongScale(mainHz, steps: i), gain: 0.42f);

        float chordStart = beatSeconds * beatsBeforeChord;
        float[] brightChord = GetNotesOfScale(mainHz, scaleStepsFromMainNote: [-6, -2, 2, 4, 6]);
        AddChord(synth, chordStart, brightChord, gain: 0.34f * impact);
        synth.AddThump(start: chordStart, decay: 0.3f, fromHz: 130f, toHz: 60f, gain: 0.3f * impact, attackSeconds: 0.004f);
    }

    /// <summary>Adds a tune in which harp and bells play four falling notes and a low chord.</summary>
    public static void AddDefeatTune(Synthesizer synth, float mainHz, float impact)
    {
        const int noteCount = 4;
        const float beatsBeforeChord = 4.4f;
        float beatSeconds = synth.Seconds * 0.12f;
        for (int i = 0; i < noteCount; i++)
            AddHarpNote(synth, start: beatSeconds * i, hz: MoveAlongScale(mainHz, steps: -i), gain: 0.36f);

        float[] lowChord = GetNotesOfScale(mainHz, scaleStepsFromMainNote: [-11, -8, -7, -4]);
        AddChord(synth, start: beatSeconds * beatsBeforeChord, lowChord, gain: 0.32f * impact);
    }

    /// <summary>The frequencies in Hz of the notes of a chord, which are in the musical scale D, E, G, A.</summary>
    /// <param name="scaleStepsFromMainNote">How many steps of this scale each note lies above the main note. Negative numbers lead down.</param>
    static float[] GetNotesOfScale(float mainHz, int[] scaleStepsFromMainNote) =>
        Array.ConvertAll(scaleStepsFromMainNote, steps => MoveAlongScale(mainHz, steps));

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
            synth.AddTone(start: start, decay: synth.Seconds - start, fromHz: notes[i], toHz: notes[i], gain: gain * 0.2f, attackSeconds: 0.08f);
        }
    }
}
