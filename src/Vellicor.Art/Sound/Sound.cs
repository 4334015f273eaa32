namespace Vellicor.Art;

/// <summary>A finished sound.</summary>
/// <param name="Family">Sounds of one family can stand in for one another when too many play at once.</param>
/// <param name="Samples">16 bit; the channels take turns.</param>
/// <param name="Rate">Samples a second in each channel.</param>
public sealed record Sound(SoundKind Kind, string Family, ReadOnlyMemory<short> Samples, int Channels, int Rate)
{
    public float Seconds => Samples.Length / (float)(Channels * Rate);

    internal static Sound From(SoundKind kind, string family, params Memory<float>[] channels)
    {
        int length = channels[0].Length * channels.Length;
        Memory<short> samples = kind == SoundKind.Music ? new Block<short>(length).Memory : new short[length];
        Span<short> written = samples.Span;
        for (int channel = 0; channel < channels.Length; channel++)
        {
            ReadOnlySpan<float> heard = channels[channel].Span;
            for (int i = 0; i < heard.Length; i++)
                written[i * channels.Length + channel] = (short)MathF.Floor(Math.Clamp(heard[i], -1f, 1f) * 32767f + 0.5f);
        }
        return new(kind, family, samples, channels.Length, Audio.Rate);
    }
}
