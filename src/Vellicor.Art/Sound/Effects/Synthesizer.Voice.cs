namespace Vellicor.Art;

sealed partial class Synthesizer
{
    /// <summary>Adds the voice of a creature: a buzzing tone that sounds like a vowel because a mouth strengthens three frequencies.</summary>
    /// <param name="pitchCurve">Factors for the pitch at evenly spaced moments from the beginning to the end.</param>
    /// <param name="fromVowel">The vowel with which the voice begins.</param>
    /// <param name="toVowel">The vowel with which the voice ends.</param>
    /// <param name="mouthPitch">How high the mouth sounds: 1 for a man, 1.5 for a small creature.</param>
    /// <param name="roughness">0 sings, 1 growls.</param>
    /// <param name="breath">Level of the breath in the voice.</param>
    /// <param name="peakAtProgress">When the voice is loudest: 0 for its beginning, 1 for its end.</param>
    public void AddVoice(float seconds, float hz, float[] pitchCurve, Vowel fromVowel, Vowel toVowel, float gain,
        float mouthPitch = 1f, float roughness = 0f, float breath = 0.15f, float peakAtProgress = 0.25f, float start = 0f)
    {
        const float thirdFormantHz = 2700f;
        const float secondFormantGain = 0.6f, thirdFormantGain = 0.25f;
        const float makeupGain = 3f;    // for the loss in the filters
        const float wobbleSpeed = 0.02f, maxPulseLoss = 0.8f, brightness = 0.35f;

        SoundFilter firstFormant = new();
        SoundFilter secondFormant = new();
        SoundFilter thirdFormant = new();
        float wobbleDepth = 0.06f + 0.25f * roughness;
        float phase = 0f;
        float phaseStep = 0f;
        float level = 0f;
        float wobble = 0f;
        float pulseLevel = 0f;
        float buzz = 0f;
        Span<float> layer = GetSamples(start, seconds);
        for (int i = 0; i < layer.Length; i++)
        {
            if (i % ControlInterval == 0)
            {
                float progress = i / (float)layer.Length;
                wobble += (Random.NextNoise() - wobble) * wobbleSpeed;
                phaseStep = hz * GetValueAt(pitchCurve, progress) * (1f + wobble * wobbleDepth) / Audio.SampleRate;
                firstFormant.Tune(mouthPitch * Interpolation.Lerp(fromVowel.FirstHz, toVowel.FirstHz, progress), resonance: 6f);
                secondFormant.Tune(mouthPitch * Interpolation.Lerp(fromVowel.SecondHz, toVowel.SecondHz, progress), resonance: 8f);
                thirdFormant.Tune(mouthPitch * thirdFormantHz, resonance: 7f);
                level = Audio.Swell(progress, peakAtProgress) * gain * makeupGain;
            }

            phase += phaseStep;
            if (phase >= 1f)
            {
                phase -= 1f;
                pulseLevel = 1f - roughness * Random.NextBetween(0f, maxPulseLoss);
            }
            buzz += (GetSawtoothWithoutRasp(phase, phaseStep) * pulseLevel - buzz) * brightness;
            float source = buzz + Random.NextNoise() * breath;
            layer[i] += level * (firstFormant.PassBand(source)
                + secondFormantGain * secondFormant.PassBand(source) + thirdFormantGain * thirdFormant.PassBand(source));
        }
    }

    /// <summary>The height of a curve through evenly spaced values at a position from 0 to 1.</summary>
    static float GetValueAt(float[] values, float position)
    {
        float scaledPosition = position * (values.Length - 1);
        int index = Math.Min((int)scaledPosition, values.Length - 2);
        return values[index] + (values[index + 1] - values[index]) * Interpolation.Smoothstep(scaledPosition - index);
    }

    /// <summary>
    /// A sawtooth wave that falls from 1 to -1 while the phase goes from 0 to 1. The samples beside the jump are rounded (PolyBLEP), as
    /// a sharp jump would rasp.
    /// </summary>
    /// <param name="phaseStep">How much the phase grows from one sample to the next.</param>
    static float GetSawtoothWithoutRasp(float phase, float phaseStep)
    {
        float sawtooth = 1f - 2f * phase;
        bool isJustAfterJump = phase < phaseStep;
        if (isJustAfterJump)
        {
            float samplesSinceJump = phase / phaseStep;    // 0 to 1
            return SoftenAfterJump(sawtooth, samplesSinceJump);
        }

        bool isJustBeforeJump = phase > 1f - phaseStep;
        if (isJustBeforeJump)
        {
            float samplesUntilJump = (1f - phase) / phaseStep;    // 0 to 1
            return SoftenBeforeJump(sawtooth, samplesUntilJump);
        }
        return sawtooth;
    }

    /// <summary>Rounds the sawtooth wave in the one sample after its jump, because a sharp jump would rasp.</summary>
    /// <param name="sawtooth">The height of the sharp wave.</param>
    /// <param name="distance">How many samples ago the jump was, from 0 to 1.</param>
    static float SoftenAfterJump(float sawtooth, float distance) => sawtooth + distance + distance - distance * distance - 1f;

    /// <summary>Rounds the sawtooth wave in the one sample before its jump, because a sharp jump would rasp.</summary>
    /// <param name="sawtooth">The height of the sharp wave.</param>
    /// <param name="distance">How many samples later the jump is, from 0 to 1.</param>
    static float SoftenBeforeJump(float sawtooth, float distance) => sawtooth + distance * distance - distance - distance + 1f;
}
