namespace Vellicor.Art;

/// <summary>Measures loudness as people perceive it, in LUFS (ITU-R BS.1770).</summary>
static class Loudness
{
    const float EffectWindowSeconds = 0.1f, MusicWindowSeconds = 0.4f;

    /// <summary>Moments of a piece of music that are quieter than this many LUFS count as pauses.</summary>
    const float SilenceLevel = -70f;

    /// <summary>The loudness is measured in overlapping windows, each of which consists of this many slices. A new window begins with every slice.</summary>
    const int SlicesPerWindow = 4;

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
        int sliceLength = Audio.ToSamples(windowSeconds) / SlicesPerWindow;
        int fullSliceCount = channels[0].Length / sliceLength;
        const int incompleteLastSlice = 1;
        double[] sliceEnergies = new double[fullSliceCount + incompleteLastSlice];
        foreach (Memory<float> channel in channels)
            AddSliceEnergies(channel.Span, sliceLength, sliceEnergies);

        int windowLength = SlicesPerWindow * sliceLength;
        double[] windowPowers = new double[sliceEnergies.Length];
        for (int lastSlice = 0; lastSlice < sliceEnergies.Length; lastSlice++)
            windowPowers[lastSlice] = GetWindowEnergy(sliceEnergies, lastSlice) / windowLength;
        return windowPowers;
    }

    /// <summary>The energy of the window that ends with the given slice of the sound. The first windows begin before the sound, in silence.</summary>
    static double GetWindowEnergy(double[] sliceEnergies, int lastSlice)
    {
        int firstSlice = Math.Max(0, lastSlice - SlicesPerWindow + 1);
        double energy = 0.0;
        for (int slice = firstSlice; slice <= lastSlice; slice++)
            energy += sliceEnergies[slice];
        return energy;
    }

    /// <summary>Adds the energy of a channel, weighted as people hear it, to the total energy of each slice.</summary>
    static void AddSliceEnergies(ReadOnlySpan<float> channel, int sliceLength, Span<double> sliceEnergies)
    {
        var hearing = new HearingFilter();
        for (int slice = 0; slice < sliceEnergies.Length; slice++)
        {
            int start = slice * sliceLength;
            int length = Math.Min(sliceLength, channel.Length - start);
            foreach (float sample in channel.Slice(start, length))
            {
                double weightedSample = hearing.Process(sample);
                sliceEnergies[slice] += weightedSample * weightedSample;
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
            double gainAboveShelf = Math.Pow(10.0, decibels / 20.0);
            double gainHalfwayUp = Math.Sqrt(gainAboveShelf);    // half of the decibels
            SampleWeights inputWeights = ToDigital(high: gainAboveShelf, middle: gainHalfwayUp * frequency / resonance, low: squaredFrequency);
            SampleWeights outputWeights = ToDigital(high: 1.0, middle: frequency / resonance, low: squaredFrequency);
            double commonDivisor = outputWeights.Current;
            return new BiquadFilter(inputWeights, inputDivisor: commonDivisor, outputWeights);
        }

        /// <summary>Removes everything below a frequency.</summary>
        public static BiquadFilter CreateHighPass(double hz, double resonance)
        {
            const double inputDivisorOfStandard = 1.0;    // the loudness standard only divides the other terms
            double frequency = GetPrewarpedFrequency(hz);
            SampleWeights inputWeights = ToDigital(high: 1.0, middle: 0.0, low: 0.0);
            SampleWeights outputWeights = ToDigital(high: 1.0, middle: frequency / resonance, low: frequency * frequency);
            return new BiquadFilter(inputWeights, inputDivisorOfStandard, outputWeights);
        }

        BiquadFilter(SampleWeights inputWeights, double inputDivisor, SampleWeights outputWeights)
        {
            b0 = inputWeights.Current / inputDivisor;
            b1 = inputWeights.Previous / inputDivisor;
            b2 = inputWeights.BeforePrevious / inputDivisor;
            a1 = outputWeights.Previous / outputWeights.Current;
            a2 = outputWeights.BeforePrevious / outputWeights.Current;
        }

        /// <summary>
        /// Converts an analogue filter, given by its terms for high, middle and low frequencies, into the weights of a digital one (bilinear transform).
        /// </summary>
        static SampleWeights ToDigital(double high, double middle, double low) =>
            new(Current: high + middle + low, Previous: 2.0 * (low - high), BeforePrevious: high - middle + low);

        readonly record struct SampleWeights(double Current, double Previous, double BeforePrevious);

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
