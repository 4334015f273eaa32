namespace Vellicor.Art;

/// <summary>A string as a delay line that feeds itself through a soft filter.</summary>
static class PluckedString
{
    /// <param name="ring">Seconds until the note is 60 dB down.</param>
    /// <param name="shine">Seconds until its part around 3 kHz is.</param>
    /// <param name="softness">0 = plectrum, 1 = ball of the thumb.</param>
    public static void Play(Span<float> target, float hz, float ring, float shine, float softness, float gain, SoundChance chance)
    {
        float omega = 2f * MathF.PI * hz / Audio.Rate;
        float damp = Damping(hz, shine), loss = MathF.Pow(10f, -3f / (ring * hz));
        // The filter itself delays the wave; what is left over after whole samples is tuned by an all-pass.
        float filterDelay = MathF.Atan2(damp * MathF.Sin(omega), 1f - damp + damp * MathF.Cos(omega)) / omega;
        float wanted = Audio.Rate / hz - filterDelay;
        int length = (int)(wanted - 0.3f);
        float rest = wanted - length;
        float tuning = MathF.Sin((1f - rest) * omega / 2f) / MathF.Sin((1f + rest) * omega / 2f);

        float[] line = Excite(length, softness, chance);
        float last = 0f, before = 0f, tuned = 0f, rise = 0f;
        for (int i = 0, at = 0; i < target.Length; i++)
        {
            float sample = line[at];
            rise += (1f - rise) * 0.02f;
            target[i] += sample * gain * rise;
            float soft = (sample * (1f - damp) + last * damp) * loss;
            last = sample;
            tuned = tuning * (soft - tuned) + before;
            before = soft;
            line[at] = tuned;
            if (++at == length) at = 0;
        }
    }

    static float Damping(float hz, float shine)
    {
        float kept = MathF.Pow(10f, -6f / (shine * hz));
        float share = (1f - kept) / (2f * (1f - MathF.Cos(2f * MathF.PI * 3000f / Audio.Rate)));
        return 0.5f - 0.5f * MathF.Sqrt(1f - 4f * MathF.Min(share, 0.25f));
    }

    /// <summary>The wave that a finger at a fifth of the string leaves behind, rounded by its softness.</summary>
    static float[] Excite(int length, float softness, SoundChance chance)
    {
        float[] line = new float[length];
        int pick = Math.Max(1, length / 5);
        for (int i = 0; i < length; i++)
            line[i] = (i < pick ? 1f : -pick / (float)(length - pick)) + chance.Noise() * 0.12f;
        float keep = MathF.Exp(-2f * MathF.PI * (9000f - 7600f * softness) / Audio.Rate), smooth = 0f, sum = 0f;
        for (int pass = 0; pass < 4 * length; pass++)    // two rounds to settle, two that count
        {
            smooth = line[pass % length] * (1f - keep) + smooth * keep;
            if (pass >= 2 * length) line[pass % length] = smooth;
        }
        foreach (float sample in line) sum += sample;
        for (int i = 0; i < length; i++) line[i] -= sum / length;
        return line;
    }
}
