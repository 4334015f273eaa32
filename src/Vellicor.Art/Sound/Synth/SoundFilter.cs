using System.Runtime.CompilerServices;

namespace Vellicor.Art;

/// <summary>
/// A filter that can pass low, middle or high frequencies (state variable filter). Its frequency may change while a sound runs through
/// it. Call only one of the three Pass methods on each filter, because each call processes the next sample.
/// </summary>
struct SoundFilter
{
    const float MinHz = 10f, MaxHz = 20000f;

    /// <summary>The coefficients of the filter, which follow from its frequency and its resonance.</summary>
    float damping, a1, a2, a3;

    /// <summary>What the two integrators of the filter have stored after the last sample.</summary>
    float bandState, lowState;

    /// <param name="resonance">The Q factor: how narrow the band is around the frequency.</param>
    public SoundFilter(float hz, float resonance) => Tune(hz, resonance);

    public void Tune(float hz, float resonance)
    {
        float prewarpedFrequency = MathF.Tan(MathF.PI * Math.Clamp(hz, MinHz, MaxHz) / Audio.SampleRate);
        damping = 1f / resonance;
        a1 = 1f / (1f + prewarpedFrequency * (prewarpedFrequency + damping));
        a2 = prewarpedFrequency * a1;
        a3 = prewarpedFrequency * a2;
    }

    /// <summary>
    /// A copy of this filter with the frequency and resonance of another one. The sound that runs through the filter continues without a click.
    /// </summary>
    public readonly SoundFilter WithTuningOf(SoundFilter tuned) => tuned with { bandState = bandState, lowState = lowState };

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
        float difference = sample - lowState;
        band = a1 * bandState + a2 * difference;
        low = lowState + a2 * bandState + a3 * difference;
        bandState = 2f * band - bandState;
        lowState = 2f * low - lowState;
    }

    /// <summary>The gain that gives white noise a level of 1 after it has passed <see cref="PassBand"/>, however narrow the band is.</summary>
    public static float GetNoiseGain(float hz, float resonance) => MathF.Sqrt(3f * Audio.SampleRate * resonance / (MathF.PI * hz));
}
