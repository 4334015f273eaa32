using System.Runtime.CompilerServices;

namespace Vellicor.Art;

/// <summary>
/// A filter that can pass low, middle or high frequencies (state variable filter). Its frequency may change while a sound runs through
/// it. Call only one of the three Pass methods on each filter, because each call processes the next sample.
/// </summary>
struct SoundFilter
{
    const float MinHz = 10f, MaxHz = 20000f;

    /// <summary>The coefficients, with the names that textbooks use.</summary>
    float damping, a1, a2, a3;
    float state1, state2;

    /// <param name="resonance">The Q factor: how narrow the band is around the frequency.</param>
    public SoundFilter(float hz, float resonance) => Tune(hz, resonance);

    public void Tune(float hz, float resonance)
    {
        float g = MathF.Tan(MathF.PI * Math.Clamp(hz, MinHz, MaxHz) / Audio.SampleRate);
        damping = 1f / resonance;
        a1 = 1f / (1f + g * (g + damping));
        a2 = g * a1;
        a3 = g * a2;
    }

    /// <summary>
    /// A copy of this filter with the frequency and resonance of another one. The sound that runs through the filter continues without a click.
    /// </summary>
    public readonly SoundFilter WithTuningOf(SoundFilter tuned) => tuned with { state1 = state1, state2 = state2 };

    /// <summary>Filters the next sample and keeps what is below the frequency.</summary>
    public float PassLow(float sample)
    {
        Process(sample, out _, out float low);
        return low;
    }

    /// <summary>Filters the next sample and keeps what is around the frequency. The frequency itself keeps its level.</summary>
    public float PassBand(float sample)
    {
        Process(sample, out float band, out _);
        return band * damping;
    }

    /// <summary>Filters the next sample and keeps what is above the frequency.</summary>
    public float PassHigh(float sample)
    {
        Process(sample, out float band, out float low);
        return sample - damping * band - low;
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    void Process(float sample, out float band, out float low)
    {
        float difference = sample - state2;
        band = a1 * state1 + a2 * difference;
        low = state2 + a2 * state1 + a3 * difference;
        state1 = 2f * band - state1;
        state2 = 2f * low - state2;
    }

    /// <summary>The gain that gives white noise a level of 1 after it has passed a band, however narrow the band is.</summary>
    public static float GetNoiseGain(float hz, float resonance) => MathF.Sqrt(3f * Audio.SampleRate * resonance / (MathF.PI * hz));
}
