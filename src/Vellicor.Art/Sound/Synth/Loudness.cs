namespace Vellicor.Art;

/// <summary>Loudness as the ear weighs it, in LUFS (ITU-R BS.1770).</summary>
static class Loudness
{
    /// <summary>The loudest tenth of a second: how strong a short effect seems.</summary>
    public static float OfEffect(Memory<float> samples)
        => ToLufs(Windows(0.1f, samples).Max());

    /// <summary>The whole piece, pauses left out.</summary>
    public static float OfMusic(params Memory<float>[] channels)
    {
        double[] windows = [.. Windows(0.4f, channels).Where(power => ToLufs(power) > -70f)];
        double gate = windows.Average() / 10.0;
        return ToLufs(windows.Where(power => power > gate).Average());
    }

    static float ToLufs(double power) => (float)(-0.691 + 10.0 * Math.Log10(power + 1e-12));

    /// <summary>Mean power in windows that overlap by three quarters.</summary>
    static double[] Windows(float seconds, params Memory<float>[] channels)
    {
        int step = Audio.ToSamples(seconds) / 4, steps = channels[0].Length / step + 1;
        double[] power = new double[steps + 3];
        foreach (Memory<float> channel in channels)
        {
            var weighting = new Weighting();
            for (int i = 0; i < steps; i++)
                foreach (float sample in channel.Span.Slice(i * step, Math.Min(step, channel.Length - i * step)))
                {
                    double heard = weighting.Next(sample);
                    power[i + 3] += heard * heard;
                }
        }
        return [.. Enumerable.Range(0, steps).Select(i => (power[i] + power[i + 1] + power[i + 2] + power[i + 3]) / (4 * step))];
    }

    /// <summary>The head's gain above 1.5 kHz, then the ear's deafness below 40 Hz.</summary>
    struct Weighting()
    {
        Section head = Section.Shelf(1681.97, 4.0, 0.7072), ear = Section.HighPass(38.14, 0.5003);

        public double Next(double sample) => ear.Next(head.Next(sample));
    }

    struct Section
    {
        double b0, b1, b2, a1, a2, state1, state2;

        public static Section Shelf(double hz, double decibels, double q)
        {
            double k = Math.Tan(Math.PI * hz / Audio.Rate), high = Math.Pow(10.0, decibels / 20.0), band = Math.Sqrt(high);
            double norm = 1.0 + k / q + k * k;
            return new()
            {
                b0 = (high + band * k / q + k * k) / norm, b1 = 2.0 * (k * k - high) / norm, b2 = (high - band * k / q + k * k) / norm,
                a1 = 2.0 * (k * k - 1.0) / norm, a2 = (1.0 - k / q + k * k) / norm,
            };
        }

        public static Section HighPass(double hz, double q)
        {
            double k = Math.Tan(Math.PI * hz / Audio.Rate), norm = 1.0 + k / q + k * k;
            return new() { b0 = 1.0, b1 = -2.0, b2 = 1.0, a1 = 2.0 * (k * k - 1.0) / norm, a2 = (1.0 - k / q + k * k) / norm };
        }

        public double Next(double x)
        {
            double y = b0 * x + state1;
            state1 = b1 * x - a1 * y + state2;
            state2 = b2 * x - a2 * y;
            return y;
        }
    }
}
