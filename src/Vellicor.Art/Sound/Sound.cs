namespace Vellicor.Art;

/// <summary>A finished sound.</summary>
/// <param name="Family">Sounds of one family can stand in for one another when too many play at once.</param>
/// <param name="Samples">16 bit; the channels take turns.</param>
/// <param name="Rate">Samples a second in each channel.</param>
public sealed record Sound(SoundKind Kind, string Family, short[] Samples, int Channels, int Rate)
{
    public float Seconds => Samples.Length / (float)(Channels * Rate);

    internal static Sound From(SoundKind kind, string family, params float[][] channels)
    {
        short[] samples = new short[channels[0].Length * channels.Length];
        for (int channel = 0; channel < channels.Length; channel++)
            for (int i = 0; i < channels[channel].Length; i++)
                samples[i * channels.Length + channel] = (short)MathF.Floor(Math.Clamp(channels[channel][i], -1f, 1f) * 32767f + 0.5f);
        return new(kind, family, samples, channels.Length, Audio.Rate);
    }
}
