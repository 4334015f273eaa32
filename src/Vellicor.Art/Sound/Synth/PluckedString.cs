namespace Vellicor.Art;

/// <summary>
/// Makes the sound of a plucked string (Karplus-Strong synthesis): a short wave runs round in a delay line, and each round takes away
/// a little of its level and more of its treble.
/// </summary>
static class PluckedString
{
    /// <summary>The frequency at which the decay of the treble is measured.</summary>
    const float TrebleHz = 3000f;

    /// <summary>Adds the note to the samples that are already there.</summary>
    /// <param name="decay">Seconds until the note is 60 dB quieter.</param>
    /// <param name="trebleDecay">Seconds until the part of the note around 3 kHz is 60 dB quieter.</param>
    /// <param name="softness">0 for a pick, 1 for the ball of the thumb.</param>
    public static void AddNote(Span<float> target, float hz, float decay, float trebleDecay, float softness, float gain, SoundRandom random)
    {
        const float attackSpeed = 0.02f;
        float damping = GetDamping(hz, trebleDecay);
        float gainPerRound = MathF.Pow(10f, -3f / (decay * hz));

        float anglePerSample = 2f * MathF.PI * hz / Audio.SampleRate;

        // The delay in samples that is still missing until the wave repeats once in each period of the note. The damping filter already delays the wave a
        // little. The delay line adds whole samples, and an all-pass filter the rest.
        float remainingDelay = Audio.SampleRate / hz - GetDampingDelay(damping, anglePerSample);
        const float minFraction = 0.3f;    // with a delay near 0, the all-pass filter itself would ring
        int lineLength = (int)(remainingDelay - minFraction);
        float allPassWeight = GetAllPassWeight(delay: remainingDelay - lineLength, anglePerSample);

        float[] delayLine = CreatePluckedWave(lineLength, softness, random);
        int position = 0;
        float previousSample = 0f;
        float previousDamped = 0f;
        float delayed = 0f;
        float attack = 0f;
        for (int i = 0; i < target.Length; i++)
        {
            float sample = delayLine[position];
            attack += (1f - attack) * attackSpeed;
            target[i] += sample * gain * attack;

            float damped = (sample * (1f - damping) + previousSample * damping) * gainPerRound;
            previousSample = sample;
            delayed = allPassWeight * (damped - delayed) + previousDamped;
            previousDamped = damped;
            delayLine[position] = delayed;

            position++;
            if (position == lineLength)
                position = 0;
        }
    }

    /// <summary>The samples by which the damping filter delays the note.</summary>
    static float GetDampingDelay(float damping, float anglePerSample) =>
        MathF.Atan2(damping * MathF.Sin(anglePerSample), 1f - damping + damping * MathF.Cos(anglePerSample)) / anglePerSample;

    /// <summary>The weight with which the all-pass filter delays the note by a fraction of a sample.</summary>
    static float GetAllPassWeight(float delay, float anglePerSample) =>
        MathF.Sin((1f - delay) * anglePerSample / 2f) / MathF.Sin((1f + delay) * anglePerSample / 2f);

    /// <summary>
    /// The weight of the previous sample in the filter that makes the treble of a string fade, from 0 for no effect to 0.5 for the strongest.
    /// </summary>
    static float GetDamping(float hz, float trebleDecay)
    {
        const float exponentOf60Decibels = -6f;    // 60 dB less are a millionth of the power
        float roundsUntilSilent = trebleDecay * hz;
        float powerLeftAfterRound = MathF.Pow(10f, exponentOf60Decibels / roundsUntilSilent);

        // The filter mixes each sample with the previous one. The two weights add up to 1, so their product is largest when both are 0.5.
        const float maxCurrentTimesPreviousWeight = 0.25f;
        float trebleAnglePerSample = 2f * MathF.PI * TrebleHz / Audio.SampleRate;
        float powerLossPerWeightProduct = 2f * (1f - MathF.Cos(trebleAnglePerSample));
        float currentTimesPreviousWeight = (1f - powerLeftAfterRound) / powerLossPerWeightProduct;

        // Two numbers whose sum is 1 differ by the square root of 1 - 4 * their product.
        float differenceOfWeights = MathF.Sqrt(1f - 4f * MathF.Min(currentTimesPreviousWeight, maxCurrentTimesPreviousWeight));
        float weightOfPreviousSample = 0.5f - 0.5f * differenceOfWeights;
        return weightOfPreviousSample;
    }

    /// <summary>The wave on a string that has just been plucked at a fifth of its length. A soft finger rounds its corners.</summary>
    static float[] CreatePluckedWave(int length, float softness, SoundRandom random)
    {
        const float noiseLevel = 0.12f;
        float[] wave = new float[length];
        int fingerPosition = Math.Max(1, length / 5);
        const float levelLeftOfFinger = 1f;
        float levelRightOfFinger = -fingerPosition / (float)(length - fingerPosition);    // makes the average 0
        for (int i = 0; i < length; i++)
        {
            float level = i < fingerPosition ? levelLeftOfFinger : levelRightOfFinger;
            wave[i] = level + random.NextNoise() * noiseLevel;
        }
        SmoothAsLoop(wave, softness);
        RemoveOffsetCausedByNoise(wave);
        return wave;
    }

    /// <summary>
    /// Takes treble away with a low-pass filter. The filter goes through the wave several times without a pause, so that the end of the wave still fits
    /// its beginning.
    /// </summary>
    static void SmoothAsLoop(float[] wave, float softness)
    {
        const int smoothingPasses = 2;
        float cutoffHz = 9000f - 7600f * softness;
        float inertia = MathF.Exp(-2f * MathF.PI * cutoffHz / Audio.SampleRate);
        float smoothed = GetSmoothedEndOfLoop(wave, inertia);
        for (int pass = 0; pass < smoothingPasses; pass++)
            for (int i = 0; i < wave.Length; i++)
            {
                smoothed = Smooth(smoothed, wave[i], inertia);
                wave[i] = smoothed;
            }
    }

    /// <summary>
    /// The output of the low-pass filter at the end of the wave. The filter runs through the wave twice, because its first output still depends on the silence
    /// before the wave.
    /// </summary>
    static float GetSmoothedEndOfLoop(float[] wave, float inertia)
    {
        const int passesUntilFilterSettles = 2;
        float smoothed = 0f;
        for (int pass = 0; pass < passesUntilFilterSettles; pass++)
            foreach (float sample in wave)
                smoothed = Smooth(smoothed, sample, inertia);
        return smoothed;
    }

    static float Smooth(float previous, float sample, float inertia) => sample * (1f - inertia) + previous * inertia;

    static void RemoveOffsetCausedByNoise(float[] wave)
    {
        float sum = 0f;
        foreach (float sample in wave)
            sum += sample;
        for (int i = 0; i < wave.Length; i++)
            wave[i] -= sum / wave.Length;
    }
}
