namespace Vellicor.Art;

/// <summary>A finished sound.</summary>
/// <param name="Family">The family's name. Sounds of one family can replace one another when too many play at once.</param>
/// <param name="Samples">16-bit samples; those of the channels alternate.</param>
/// <param name="Rate">Samples per second in each channel.</param>
public sealed record Sound(SoundKind Kind, string Family, ReadOnlyMemory<short> Samples, int Channels, int Rate)
{
    public float Seconds => Samples.Length / (float)(Channels * Rate);

    /// <summary>Converts channels of samples from -1 to 1 into a sound.</summary>
    internal static Sound FromChannels(SoundKind kind, string family, params Memory<float>[] channels)
    {
        int sampleCount = channels[0].Length * channels.Length;
        Memory<short> samples = kind == SoundKind.Music ? new NativeBuffer<short>(sampleCount).Memory : new short[sampleCount];
        for (int channel = 0; channel < channels.Length; channel++)
            WriteChannel(channels[channel].Span, samples.Span, channel, channels.Length);
        return new(kind, family, samples, channels.Length, Audio.SampleRate);
    }

    static void WriteChannel(ReadOnlySpan<float> source, Span<short> target, int channel, int channelCount)
    {
        for (int i = 0; i < source.Length; i++)
        {
            float sample = Math.Clamp(source[i], -1f, 1f);
            target[i * channelCount + channel] = (short)MathF.Floor(sample * short.MaxValue + 0.5f);
        }
    }
}
