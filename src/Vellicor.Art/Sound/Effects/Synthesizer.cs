namespace Vellicor.Art;

/// <summary>
/// Builds a sound from layers, such as noise, tones and knocks. Each method adds a layer to the samples. Times are seconds; gains are levels, of which 1 is
/// the loudest that a sound can have.
/// </summary>
/// <param name="samples">The samples to which the layers are added.</param>
/// <param name="seconds">The length of the samples in seconds.</param>
sealed partial class Synthesizer(Memory<float> samples, float seconds, uint seed)
{
    /// <summary>Samples after which frequencies and levels that change slowly are computed again.</summary>
    const int ControlInterval = 32;

    const float DefaultGlideSeconds = 0.05f, DefaultAttackSeconds = 0.002f;

    public readonly SoundRandom Random = new(seed);

    public float Seconds => seconds;

    /// <summary>Adds noise that glides from one frequency to another, such as the swing of a weapon, wind, breath or fire.</summary>
    /// <param name="peakAtProgress">When the noise is loudest: 0 for its beginning, 1 for its end.</param>
    /// <param name="resonance">How narrow the band of frequencies is.</param>
    /// <param name="flutter">How unsteady the noise is: 0 for smooth air, 1 for a flickering flame.</param>
    public void AddNoise(float seconds, float fromHz, float toHz, float gain,
        float peakAtProgress = 0.4f, float resonance = 1.2f, float flutter = 0f, float start = 0f)
    {
        const int flickerInterval = 1024;
        const float flickerSpeed = 0.06f;
        const float makeupGain = 1.41f;    // for the loss in two filters
        SoundFilter firstBand = new(), secondBand = new();
        float level = 0f;
        float flicker = 1f;
        float flickerGoal = 1f;
        Span<float> layer = GetSamples(start, seconds);
        for (int i = 0; i < layer.Length; i++)
        {
            if (i % ControlInterval == 0)
            {
                float progress = i / (float)layer.Length;
                float hz = fromHz * MathF.Pow(toHz / fromHz, progress);
                firstBand.Tune(hz, resonance);
                secondBand = secondBand.WithTuningOf(firstBand);
                if (i % flickerInterval == 0)
                    flickerGoal = 1f - flutter * Random.NextBetween(0f, 1f);
                flicker += (flickerGoal - flicker) * flickerSpeed;
                level = Audio.Swell(progress, peakAtProgress) * gain * flicker * makeupGain * SoundFilter.GetNoiseGain(hz, resonance);
            }
            layer[i] += secondBand.PassBand(firstBand.PassBand(Random.NextNoise())) * level;
        }
    }

    /// <summary>Adds a short knock of noise, such as the moment in which a weapon hits.</summary>
    /// <param name="decay">Seconds until the noise is 60 dB quieter.</param>
    /// <param name="resonance">How narrow the band of frequencies is.</param>
    public void AddKnock(float decay, float hz, float gain, float resonance = 0.7f, float start = 0f)
    {
        const float fadeInSpeed = 0.05f;
        var band = new SoundFilter(hz, resonance);
        float level = gain * SoundFilter.GetNoiseGain(hz, resonance);
        float decayFactor = Audio.GetDecayFactor(decay);
        float fadeIn = 0f;
        Span<float> audibleSamples = GetSamples(start, seconds: decay);
        foreach (ref float sample in audibleSamples)
        {
            fadeIn += (1f - fadeIn) * fadeInSpeed;
            sample += band.PassBand(Random.NextNoise()) * level * fadeIn;
            level *= decayFactor;
        }
    }

    /// <summary>Adds the dull sound of a body or the ground that is hit: a low tone that falls quickly.</summary>
    /// <param name="decay">Seconds until the thump is 60 dB quieter.</param>
    /// <param name="glideSeconds">Seconds after which two thirds of the way to the final pitch are done.</param>
    public void AddThump(float decay, float fromHz, float toHz, float gain,
        float glideSeconds = DefaultGlideSeconds, float attackSeconds = DefaultAttackSeconds, float start = 0f) =>
        AddTone(decay, fromHz, toHz, gain, glideSeconds, attackSeconds, start: start);

    /// <summary>Adds a tone that glides to its final pitch and fades, such as that of a magic ray.</summary>
    /// <param name="decay">Seconds until the tone is 60 dB quieter.</param>
    /// <param name="glideSeconds">Seconds after which two thirds of the way to the final pitch are done.</param>
    /// <param name="modulation">How strongly a second tone bends the first one (FM synthesis): 0 sounds round, 2 like glass.</param>
    /// <param name="modulatorRatio">Frequency of the second tone as a multiple of the first one's.</param>
    public void AddTone(float decay, float fromHz, float toHz, float gain,
        float glideSeconds = DefaultGlideSeconds, float attackSeconds = DefaultAttackSeconds,
        float modulation = 0f, float modulatorRatio = 2f, float start = 0f)
    {
        float decayFactor = Audio.GetDecayFactor(decay);
        float glideFactor = MathF.Exp(-1f / (glideSeconds * Audio.SampleRate));
        float hzAboveGoal = fromHz - toHz;
        float phase = 0f;
        int attackLength = Audio.ToSamples(attackSeconds) + 1;
        Span<float> layer = GetSamples(start, seconds: decay + attackSeconds);
        for (int i = 0; i < layer.Length; i++)
        {
            phase += (toHz + hzAboveGoal) / Audio.SampleRate;
            phase -= MathF.Floor(phase);
            hzAboveGoal *= glideFactor;

            float wave = GetModulatedSine(phase, modulation, modulatorRatio);
            if (i < attackLength)
            {
                layer[i] += wave * gain * Interpolation.Smoothstep(i / (float)attackLength);
            }
            else
            {
                gain *= decayFactor;
                layer[i] += wave * gain;
            }
        }
    }

    /// <summary>A sine wave at a phase from 0 to 1, which a second sine wave shifts to and fro (phase modulation).</summary>
    static float GetModulatedSine(float phase, float modulation, float modulatorRatio)
    {
        const float turnsPerRadian = 0.159f;
        if (modulation == 0f)
            return Audio.Sine(phase);
        return Audio.Sine(phase + modulation * turnsPerRadian * Audio.Sine(phase * modulatorRatio));
    }

    /// <summary>Adds the sound of a thing that has been struck and rings in the tones of its material.</summary>
    /// <param name="hz">The lowest tone.</param>
    /// <param name="decay">Seconds until the longest tone is 60 dB quieter.</param>
    public void AddRing(SoundMaterial material, float hz, float decay, float gain, float start = 0f)
    {
        const double anglePerSampleAt18KHz = 2.6;
        Span<float> layer = GetSamples(start, seconds: decay);
        foreach ((float frequencyRatio, float toneLevel, float decayRatio) in material.Tones)
        {
            double anglePerSample = 2.0 * Math.PI * hz * frequencyRatio * Random.NextFactorAroundOne(material.MaxDetuning) / Audio.SampleRate;
            bool isInaudible = anglePerSample > anglePerSampleAt18KHz;
            if (isInaudible)
                continue;

            int toneLength = (int)(layer.Length * decayRatio);
            double decayFactor = Audio.GetDecayFactor(decay * decayRatio);
            AddFadingSine(layer[..toneLength], anglePerSample, decayFactor, levelOfWholeSound: gain, levelOfToneInSound: toneLevel);
        }
    }

    /// <summary>
    /// Adds a sine wave that begins at 0 and fades. Each value is computed from the two before it, which is faster than calling a sine function.
    /// </summary>
    /// <param name="anglePerSample">Radians from one sample to the next.</param>
    /// <param name="decayFactor">What is left of the wave's level from one sample to the next.</param>
    /// <param name="levelOfWholeSound">The level of the whole sound.</param>
    /// <param name="levelOfToneInSound">The level of this tone within the sound.</param>
    static void AddFadingSine(Span<float> samples, double anglePerSample, double decayFactor, float levelOfWholeSound, float levelOfToneInSound)
    {
        double twiceFadingCosine = 2.0 * Math.Cos(anglePerSample) * decayFactor;
        double squaredDecayFactor = decayFactor * decayFactor;
        double wave = 0.0;
        double nextWave = Math.Sin(anglePerSample) * levelOfWholeSound * levelOfToneInSound;
        foreach (ref float sample in samples)
        {
            sample += (float)wave;
            double waveAfterNext = ContinueFadingSine(wave, nextWave, twiceFadingCosine, squaredDecayFactor);
            wave = nextWave;
            nextWave = waveAfterNext;
        }

        static double ContinueFadingSine(double previous, double current, double twiceFadingCosine, double squaredDecayFactor) =>
            twiceFadingCosine * current - squaredDecayFactor * previous;
    }

    /// <summary>Adds the note of a plucked string.</summary>
    /// <param name="decay">Seconds until the note is 60 dB quieter.</param>
    /// <param name="softness">0 for a pick, 1 for the ball of the thumb.</param>
    public void AddString(float hz, float decay, float softness, float gain, float start = 0f)
    {
        float trebleDecay = decay * 0.4f;
        PluckedString.AddNote(GetSamples(start, decay), hz, decay, trebleDecay, softness, gain, Random);
    }

    /// <summary>Adds many small clicks of similar pitch, such as embers, sparks, pebbles or splinters of ice.</summary>
    /// <param name="peakAtProgress">When the clicks are loudest: 0 for the beginning, 1 for the end.</param>
    public void AddCrackle(float seconds, float hz, float clicksPerSecond, float gain, float peakAtProgress = 0.1f, float start = 0f)
    {
        int count = (int)(seconds * clicksPerSecond);
        for (int i = 0; i < count; i++)
        {
            float progress = (i + Random.NextBetween(0f, 1f)) / count;
            float clickDecay = Random.NextBetween(0.006f, 0.022f);
            float clickHz = hz * Random.NextBetween(0.6f, 1.6f);
            float clickGain = gain * Audio.Swell(progress, peakAtProgress) * Random.NextBetween(0.2f, 1f);
            AddKnock(clickDecay, clickHz, clickGain, resonance: 2.5f, start: start + progress * seconds);
        }
    }

    /// <summary>Adds short tones that rise like bubbles in a liquid.</summary>
    public void AddBubbles(float seconds, float hz, int count, float gain, float start = 0f)
    {
        for (int i = 0; i < count; i++)
        {
            float bubbleHz = hz * Random.NextBetween(0.7f, 1.5f);
            float decay = Random.NextBetween(0.05f, 0.11f);
            float bubbleStart = start + seconds * (i + Random.NextBetween(0f, 0.6f)) / count;
            float bubbleGain = gain * Random.NextBetween(0.5f, 1f);
            AddTone(decay, bubbleHz, bubbleHz * 1.9f, bubbleGain, glideSeconds: decay, attackSeconds: 0.006f, start: bubbleStart);
        }
    }

    /// <summary>The samples of a section of this sound. The section is shorter than the given seconds if the sound ends earlier.</summary>
    Span<float> GetSamples(float start, float seconds)
    {
        int startIndex = Math.Min(Audio.ToSamples(start), samples.Length);
        int length = Math.Min(Audio.ToSamples(seconds), samples.Length - startIndex);
        return samples.Span.Slice(startIndex, length);
    }
}
