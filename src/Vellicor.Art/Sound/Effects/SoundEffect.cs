namespace Vellicor.Art;

/// <summary>A method that builds one kind of effect from layers.</summary>
/// <param name="mainHz">The main frequency of the effect.</param>
/// <param name="impact">How heavy the hit sounds: 0 for a miss or a feather, 1 for the blow of a giant.</param>
delegate void SoundRecipe(Synthesizer synth, float mainHz, float impact);

/// <summary>A sound effect: the recipe that builds it, and the values that the recipe receives.</summary>
sealed record SoundEffect(string Name, SoundFamily Family, SoundRecipe Recipe, float MainHz, float Impact, float Seconds, uint Seed)
{
    /// <summary>The highest level that a sample may reach: 1.5 dB below the maximum.</summary>
    const float MaxPeak = 0.84f;

    /// <summary>Makes the samples of the effect.</summary>
    /// <param name="variant">Each variant has other random details, as if the same blow were struck again.</param>
    public float[] Render(uint variant)
    {
        const uint seedStepPerVariant = 1000;
        uint seedOfVariant = Seed + seedStepPerVariant * variant;
        float[] samples = new float[Audio.ToSamples(Seconds)];
        Recipe(new Synthesizer(samples, Seconds, seedOfVariant), MainHz, Impact);
        SoftenDeepAndShrillTones(samples);
        if (Family.ReverbGain > 0f)
            AddRoomReverb(samples);
        Audio.Fade(samples, fadeInSeconds: 0.0005f, fadeOutSeconds: Seconds * 0.25f);
        SetLoudness(samples);
        return samples;
    }

    /// <summary>Softens frequencies that are too low for most speakers, and those that are too shrill.</summary>
    void SoftenDeepAndShrillTones(float[] samples)
    {
        SoundFilter bassCut = new(hz: 45f, resonance: 0.7f);
        SoundFilter trebleCut = new(Family.MaxHz, resonance: 0.6f);
        for (int i = 0; i < samples.Length; i++)
            samples[i] = trebleCut.PassLow(bassCut.PassHigh(samples[i]));
    }

    /// <summary>
    /// Adds the reverb of a small room. The bass gets no reverb, because many blows in a second would blur into a rumble.
    /// </summary>
    void AddRoomReverb(float[] samples)
    {
        const float bassFilterWeight = 0.06f;
        float[] withoutBass = new float[samples.Length];
        float bass = 0f;
        for (int i = 0; i < samples.Length; i++)
        {
            bass += bassFilterWeight * (samples[i] - bass);
            withoutBass[i] = samples[i] - bass;
        }
        // Effects have one channel, so the other channel of the reverb is thrown away.
        float[] unusedChannel = new float[samples.Length];
        new Reverb(size: 0.32f, decay: 0.5f, treble: 0.45f).AddReverb(withoutBass, samples, unusedChannel, Family.ReverbGain);
    }

    /// <summary>
    /// Brings the effect to the loudness that similar effects have, and limits its peaks. If limiting has changed the effect, both steps are repeated.
    /// </summary>
    void SetLoudness(float[] samples)
    {
        ScaleToFamilyLoudness(samples);
        bool wasMadeQuieter = Limiter.Apply(MaxPeak, samples);
        if (wasMadeQuieter)
        {
            ScaleToFamilyLoudness(samples);
            Limiter.Apply(MaxPeak, samples);
        }
    }

    void ScaleToFamilyLoudness(float[] samples)
    {
        float missingDecibels = Family.TargetLoudness - Loudness.MeasureEffect(samples);
        Audio.Scale(samples, Audio.ToGain(missingDecibels));
    }
}
