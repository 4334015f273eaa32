namespace Vellicor.Art;

/// <summary>Measures loudness as people perceive it, in LUFS (ITU-R BS.1770).</summary>
static class Loudness
{
    const float EffectWindowSeconds = 0.1f, MusicWindowSeconds = 0.4f;

    /// <summary>Windows of a piece of music that are quieter than this many LUFS count as pauses.</summary>
    const float SilenceLevel = -70f;

    /// <summary>Steps in each window whose loudness is measured. A new window begins at every step, so windows overlap by three quarters.</summary>
    const int StepsPerWindow = 4;

    const double MinPower = 1e-12;

    /// <summary>The loudness of the loudest tenth of a second.</summary>
    public static float MeasureEffect(Memory<float> samples) => ToLufs(MeasurePower(EffectWindowSeconds, samples).Max());

    /// <summary>The average loudness of a piece of music without its pauses and quiet parts.</summary>
    public static float MeasureMusic(params Memory<float>[] channels)
    {
        double[] audiblePowers = [.. MeasurePower(MusicWindowSeconds, channels).Where(power => ToLufs(power) > SilenceLevel)];
        double minPower = audiblePowers.Average() / 10.0;
        return ToLufs(audiblePowers.Where(power => power > minPower).Average());
    }

    static float ToLufs(double power) => (float)(-0.691 + 10.0 * Math.Log10(power + MinPower));

    /// <summary>The mean power, weighted as people hear it, in windows that overlap by three quarters.</summary>
    static double[] MeasurePower(float windowSeconds, params Memory<float>[] channels)
    {
        int stepLength = Audio.ToSamples(windowSeconds) / StepsPerWindow;
        int windowLength = StepsPerWindow * stepLength;
        int stepCount = channels[0].Length / stepLength + 1;

        // A window covers four steps. The first window ends with the first step of the sound, so three silent steps stand before that one.
        const int silentStepsBeforeSound = StepsPerWindow - 1;
        double[] stepEnergies = new double[silentStepsBeforeSound + stepCount];
        foreach (Memory<float> channel in channels)
            AddStepEnergies(channel.Span, stepLength, stepEnergies.AsSpan(silentStepsBeforeSound));

        double[] windowPowers = new double[stepCount];
        for (int i = 0; i < stepCount; i++)
        {
            double windowEnergy = 0.0;
            foreach (double stepEnergy in stepEnergies.AsSpan(i, StepsPerWindow))
                windowEnergy += stepEnergy;
            windowPowers[i] = windowEnergy / windowLength;
        }
        return windowPowers;
    }

    /// <summary>Adds the energy of each step of a channel, weighted as people hear it, to that of the other channels.</summary>
    static void AddStepEnergies(ReadOnlySpan<float> channel, int stepLength, Span<double> stepEnergies)
    {
        var hearing = new HearingFilter();
        for (int step = 0; step < stepEnergies.Length; step++)
        {
            int start = step * stepLength;
            int length = Math.Min(stepLength, channel.Length - start);
            foreach (float sample in channel.Slice(start, length))
            {
                double weightedSample = hearing.Process(sample);
                stepEnergies[step] += weightedSample * weightedSample;
            }
        }
    }

    /// <summary>Weights frequencies as people hear them: more above 1.5 kHz because of the shape of the head, less below 40 Hz.</summary>
    struct HearingFilter()
    {
        BiquadFilter headShelf = BiquadFilter.CreateHighShelf(hz: 1681.97, decibels: 4.0, resonance: 0.7072);
        BiquadFilter bassCut = BiquadFilter.CreateHighPass(hz: 38.14, resonance: 0.5003);

        public double Process(double sample) => bassCut.Process(headShelf.Process(sample));
    }

    /// <summary>A second-order filter. Its coefficients have the names that textbooks use.</summary>
    struct BiquadFilter
    {
        double b0, b1, b2, a1, a2;
        double state1, state2;

        /// <summary>Raises everything above a frequency by the given level.</summary>
        public static BiquadFilter CreateHighShelf(double hz, double decibels, double resonance)
        {
            double frequency = GetPrewarpedFrequency(hz);
            double squaredFrequency = frequency * frequency;
            double highGain = Math.Pow(10.0, decibels / 20.0);
            double middleGain = Math.Sqrt(highGain);
            double norm = 1.0 + frequency / resonance + squaredFrequency;
            return new()
            {
                b0 = (highGain + middleGain * frequency / resonance + squaredFrequency) / norm,
                b1 = 2.0 * (squaredFrequency - highGain) / norm,
                b2 = (highGain - middleGain * frequency / resonance + squaredFrequency) / norm,
                a1 = 2.0 * (squaredFrequency - 1.0) / norm,
                a2 = (1.0 - frequency / resonance + squaredFrequency) / norm,
            };
        }

        /// <summary>Removes everything below a frequency.</summary>
        public static BiquadFilter CreateHighPass(double hz, double resonance)
        {
            double frequency = GetPrewarpedFrequency(hz);
            double squaredFrequency = frequency * frequency;
            double norm = 1.0 + frequency / resonance + squaredFrequency;
            return new()
            {
                b0 = 1.0,    // the standard doesn't divide these three by the norm
                b1 = -2.0,
                b2 = 1.0,
                a1 = 2.0 * (squaredFrequency - 1.0) / norm,
                a2 = (1.0 - frequency / resonance + squaredFrequency) / norm,
            };
        }

        /// <summary>The frequency that an analogue filter needs, so that the digital one made from it works at the given frequency.</summary>
        static double GetPrewarpedFrequency(double hz) => Math.Tan(Math.PI * hz / Audio.SampleRate);

        public double Process(double input)
        {
            double output = b0 * input + state1;
            state1 = b1 * input - a1 * output + state2;
            state2 = b2 * input - a2 * output;
            return output;
        }
    }
}
