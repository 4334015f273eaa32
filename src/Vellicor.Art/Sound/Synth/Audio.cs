using System.Numerics;
using System.Runtime.InteropServices;

namespace Vellicor.Art;

/// <summary>Unit conversions, curves and loops over samples that effects and music share.</summary>
static class Audio
{
    /// <summary>Samples per second in each channel.</summary>
    public const int SampleRate = 44100;

    /// <summary>The A above middle C, from which all other notes are tuned.</summary>
    const float ConcertPitchHz = 440f, ConcertPitchMidi = 69f;

    /// <summary>The natural logarithm of 1000, because 60 dB are a factor of 1000.</summary>
    const float LogOf60Decibels = 6.9078f;

    const float MinGain = 1e-9f;

    public static int ToSamples(float seconds) => (int)(seconds * SampleRate);

    public static float ToGain(float decibels) => MathF.Pow(10f, decibels / 20f);

    public static float ToDecibels(float gain) => 20f * MathF.Log10(MathF.Max(gain, MinGain));

    /// <summary>The frequency of a MIDI note number; 12 numbers are an octave.</summary>
    public static float ToHz(float midiNote) => ConcertPitchHz * MathF.Pow(2f, (midiNote - ConcertPitchMidi) / 12f);

    /// <summary>The factor that, applied at every sample, lowers a level by 60 dB within the given seconds.</summary>
    public static float GetDecayFactor(float seconds) => MathF.Exp(-LogOf60Decibels / (seconds * SampleRate));

    /// <summary>A curve that rises smoothly from 0 at x = 0 to 1 at <paramref name="peakAtProgress"/>, and falls to 0 at x = 1.</summary>
    public static float Swell(float x, float peakAtProgress)
    {
        if (x < peakAtProgress)
            return Interpolation.Smoothstep(x / peakAtProgress);
        return Interpolation.Smoothstep((1f - x) / (1f - peakAtProgress));
    }

    /// <summary>
    /// The sine of an angle that is measured in full turns instead of radians. An approximation with an error of 0.1 %, four times as
    /// fast as the exact function.
    /// </summary>
    public static float Sine(float turns)
    {
        float x = turns - MathF.Floor(turns + 0.5f);
        float parabola = x * (8f - 16f * MathF.Abs(x));
        return parabola * (0.775f + 0.225f * MathF.Abs(parabola));
    }

    /// <summary>The largest absolute value of the samples.</summary>
    public static float GetPeak(ReadOnlySpan<float> samples)
    {
        float peak = 0f;
        foreach (float sample in samples)
            peak = MathF.Max(peak, MathF.Abs(sample));
        return peak;
    }

    public static void Scale(Span<float> samples, float gain)
    {
        for (int i = 0; i < samples.Length; i++)
            samples[i] *= gain;
    }

    public static void Fade(Span<float> samples, float fadeInSeconds, float fadeOutSeconds)
    {
        int fadeInLength = Math.Min(ToSamples(fadeInSeconds), samples.Length);
        for (int i = 0; i < fadeInLength; i++)
            samples[i] *= Interpolation.Smoothstep(i / (float)fadeInLength);

        int fadeOutLength = Math.Min(ToSamples(fadeOutSeconds), samples.Length);
        for (int i = 0; i < fadeOutLength; i++)
            samples[samples.Length - 1 - i] *= Interpolation.Smoothstep(i / (float)fadeOutLength);
    }

    /// <summary>
    /// Adds one sound to another. Several samples are added at once (SIMD), because this method takes most of the time in which music is made.
    /// </summary>
    public static void Mix(ReadOnlySpan<float> source, Span<float> target, float gain)
    {
        ReadOnlySpan<Vector<float>> sourceVectors = MemoryMarshal.Cast<float, Vector<float>>(source);
        Span<Vector<float>> targetVectors = MemoryMarshal.Cast<float, Vector<float>>(target)[..sourceVectors.Length];
        for (int i = 0; i < sourceVectors.Length; i++)
            targetVectors[i] += sourceVectors[i] * gain;

        int firstLeftOver = sourceVectors.Length * Vector<float>.Count;
        for (int i = firstLeftOver; i < source.Length; i++)
            target[i] += source[i] * gain;
    }
}
