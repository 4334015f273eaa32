using System.Numerics;
using System.Runtime.InteropServices;

namespace Vellicor.Art;

/// <summary>Units and the few loops that everything else shares.</summary>
static class Audio
{
    public const int Rate = 44100;

    public static int ToSamples(float seconds) => (int)(seconds * Rate);

    public static float ToGain(float decibels) => MathF.Pow(10f, decibels / 20f);

    public static float ToDecibels(float gain) => 20f * MathF.Log10(MathF.Max(gain, 1e-9f));

    public static float ToHz(float midi) => 440f * MathF.Pow(2f, (midi - 69f) / 12f);

    /// <summary>Factor a sample that brings a level down by 60 dB in the given time.</summary>
    public static float DecayFactor(float seconds) => MathF.Exp(-6.9078f / (seconds * Rate));

    /// <summary>0 to 1 without a corner at either end.</summary>
    public static float Smooth(float x) => x <= 0f ? 0f : x >= 1f ? 1f : x * x * (3f - 2f * x);

    /// <summary>Rises until <paramref name="peak"/> and falls until 1, both softly.</summary>
    public static float Swell(float x, float peak) => x < peak ? Smooth(x / peak) : Smooth((1f - x) / (1f - peak));

    /// <summary>A sine over turns instead of radians, exact to 0.1 %, four times as fast.</summary>
    public static float Sine(float turns)
    {
        float x = turns - MathF.Floor(turns + 0.5f), arch = x * (8f - 16f * MathF.Abs(x));
        return arch * (0.775f + 0.225f * MathF.Abs(arch));
    }

    public static float Peak(ReadOnlySpan<float> samples)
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

    public static void Fade(Span<float> samples, float inSeconds, float outSeconds)
    {
        int rise = Math.Min(ToSamples(inSeconds), samples.Length), fall = Math.Min(ToSamples(outSeconds), samples.Length);
        for (int i = 0; i < rise; i++)
            samples[i] *= Smooth(i / (float)rise);
        for (int i = 0; i < fall; i++)
            samples[samples.Length - 1 - i] *= Smooth(i / (float)fall);
    }

    /// <summary>Adds one sound to another. Most of the time of a track is spent here.</summary>
    public static void Add(ReadOnlySpan<float> sound, Span<float> to, float gain)
    {
        ReadOnlySpan<Vector<float>> wide = MemoryMarshal.Cast<float, Vector<float>>(sound);
        Span<Vector<float>> target = MemoryMarshal.Cast<float, Vector<float>>(to)[..wide.Length];
        for (int i = 0; i < wide.Length; i++)
            target[i] += wide[i] * gain;
        for (int i = wide.Length * Vector<float>.Count; i < sound.Length; i++)
            to[i] += sound[i] * gain;
    }
}
