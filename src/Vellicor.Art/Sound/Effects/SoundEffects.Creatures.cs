namespace Vellicor.Art;

static partial class SoundEffects
{
    /// <summary>Adds the sound of a bite: two clicks of teeth, a low thump and a short growl.</summary>
    public static void AddBite(Synthesizer synth, float mainHz, float impact)
    {
        const float firstClickOfTeeth = 0f, secondClickOfTeeth = 0.075f;
        synth.AddRing(Bone, start: firstClickOfTeeth, hz: mainHz, decay: 0.07f, gain: 0.4f);
        synth.AddKnock(start: firstClickOfTeeth, decay: 0.05f, hz: mainHz * 1.8f, gain: 0.3f);
        synth.AddThump(start: 0.012f, decay: 0.13f, fromHz: 230f, toHz: 85f, gain: 0.4f + 0.4f * impact);
        synth.AddRing(Bone, start: secondClickOfTeeth, hz: mainHz * 0.8f, decay: 0.06f, gain: 0.22f);

        float growlHz = 150f - 60f * impact;
        synth.AddVoice(start: 0.01f, seconds: synth.Seconds * 0.8f, hz: growlHz, pitchCurve: [1.2f, 1f, 0.7f],
            fromVowel: Vowel.A, toVowel: Vowel.U, gain: 0.14f, roughness: 0.8f);
    }

    /// <summary>Adds the sound of claws: three scratches, one shortly after the other.</summary>
    public static void AddClaws(Synthesizer synth, float mainHz, float impact)
    {
        const int clawCount = 3;
        for (int i = 0; i < clawCount; i++)
        {
            float start = 0.028f * i;
            float scratchHz = mainHz * (1f + 0.15f * i);
            synth.AddKnock(start: start, decay: 0.06f, hz: scratchHz, gain: 0.32f, resonance: 1.4f);
            float clawHz = mainHz * 0.8f * synth.Random.NextFactorAroundOne(0.1f);
            synth.AddRing(Bone, start: start, hz: clawHz, decay: 0.05f, gain: 0.14f);
        }
        synth.AddNoise(seconds: synth.Seconds * 0.8f, fromHz: mainHz * 1.3f, toHz: mainHz * 0.5f, gain: 0.09f, peakAtProgress: 0.2f, resonance: 1.6f);
        synth.AddThump(decay: 0.12f, fromHz: 190f, toHz: 80f, gain: 0.6f * impact);
    }

    /// <summary>Adds the hiss of a snake or a dragon. The higher the impact, the more of a voice is heard in it.</summary>
    public static void AddHiss(Synthesizer synth, float mainHz, float impact)
    {
        synth.AddNoise(seconds: synth.Seconds * 0.95f, fromHz: mainHz, toHz: mainHz * 0.7f,
            gain: 0.45f, peakAtProgress: 0.18f, resonance: 1.8f, flutter: 0.25f);
        synth.AddNoise(seconds: synth.Seconds * 0.8f, fromHz: mainHz * 0.4f, toHz: mainHz * 0.3f,
            gain: 0.22f * impact, peakAtProgress: 0.2f, resonance: 3f, flutter: 0.3f);
        synth.AddVoice(seconds: synth.Seconds * 0.8f, hz: 120f, pitchCurve: [1f, 1.1f, 0.6f],
            fromVowel: Vowel.E, toVowel: Vowel.U, gain: 0.2f * impact, roughness: 1f);
    }

    /// <summary>Adds the deep, long voice of a tired monster.</summary>
    public static void AddGroan(Synthesizer synth, float mainHz, float impact)
    {
        synth.AddVoice(seconds: synth.Seconds, hz: mainHz, pitchCurve: [1f, 1.15f, 0.9f, 0.65f],
            fromVowel: Vowel.O, toVowel: Vowel.U, gain: 0.5f, mouthPitch: 1.3f - 0.4f * impact, roughness: 0.5f, peakAtProgress: 0.2f);
    }

    /// <summary>Adds a short, surprised "ugh", as from somebody who has lost his breath.</summary>
    public static void AddGrunt(Synthesizer synth, float mainHz, float impact)
    {
        synth.AddVoice(seconds: synth.Seconds, hz: mainHz, pitchCurve: [1.25f, 1f, 0.7f],
            fromVowel: Vowel.A, toVowel: Vowel.U, gain: 0.5f, mouthPitch: 1.25f, roughness: 0.3f, peakAtProgress: 0.1f);
        synth.AddThump(decay: 0.1f, fromHz: 170f, toHz: 80f, gain: 0.4f * impact);
    }

    /// <summary>Adds the rising and falling voice of a ghost, with a second voice above it.</summary>
    public static void AddWail(Synthesizer synth, float mainHz, float impact)
    {
        float[] pitchCurve = [0.8f, 1.2f, 1.1f, 0.95f, 0.6f];
        synth.AddVoice(seconds: synth.Seconds, hz: mainHz, pitchCurve: pitchCurve,
            fromVowel: Vowel.U, toVowel: Vowel.O, gain: 0.4f, mouthPitch: 1.15f, roughness: 0.05f, breath: 0.3f, peakAtProgress: 0.3f);

        const float secondVoiceStart = 0.03f;
        float secondVoiceHz = mainHz * 1.5f;
        synth.AddVoice(start: secondVoiceStart, seconds: synth.Seconds - secondVoiceStart, hz: secondVoiceHz, pitchCurve: pitchCurve,
            fromVowel: Vowel.U, toVowel: Vowel.U, gain: 0.14f * impact, breath: 0.5f, peakAtProgress: 0.4f);
    }
}
