using System.Runtime.CompilerServices;

namespace Vellicor.Art;

/// <summary>Low, band and high pass in one; stays calm while its frequency moves.</summary>
struct SoundFilter
{
    float damping, a1, a2, a3, state1, state2;

    public SoundFilter(float hz, float q) => Tune(hz, q);

    public void Tune(float hz, float q)
    {
        float g = MathF.Tan(MathF.PI * Math.Clamp(hz, 10f, 20000f) / Audio.Rate);
        damping = 1f / q;
        a1 = 1f / (1f + g * (g + damping));
        a2 = g * a1;
        a3 = g * a2;
    }

    /// <summary>Takes over the tuning, keeps its own sound.</summary>
    public readonly SoundFilter Like(SoundFilter other) => other with { state1 = state1, state2 = state2 };

    public float Low(float x)
    {
        Step(x, out _, out float low);
        return low;
    }

    /// <summary>The band around the frequency; its middle passes unchanged.</summary>
    public float Band(float x)
    {
        Step(x, out float band, out _);
        return band * damping;
    }

    public float High(float x)
    {
        Step(x, out float band, out float low);
        return x - damping * band - low;
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    void Step(float x, out float band, out float low)
    {
        float rest = x - state2;
        band = a1 * state1 + a2 * rest;
        low = state2 + a2 * state1 + a3 * rest;
        state1 = 2f * band - state1;
        state2 = 2f * low - state2;
    }

    /// <summary>Gain that brings noise in a band to a level of 1, however narrow the band is.</summary>
    public static float NoiseGain(float hz, float q) => MathF.Sqrt(3f * Audio.Rate * q / (MathF.PI * hz));
}
