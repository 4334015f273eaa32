namespace Vellicor.Art;

/// <summary>Turns loud moments down before they arrive. Works on a closed ring, so a loop stays seamless.</summary>
static class Limiter
{
    const int Block = 64, Reach = 8;    // looks 12 ms to both sides

    /// <returns>Whether anything was too loud.</returns>
    public static bool Apply(float ceiling, params Memory<float>[] channels)
    {
        int length = channels[0].Length, blocks = (length + Block - 1) / Block;
        float[] wanted = new float[blocks];
        for (int i = 0; i < blocks; i++)
        {
            float peak = 0f;
            foreach (Memory<float> channel in channels)
                peak = MathF.Max(peak, Audio.Peak(channel.Span.Slice(i * Block, Math.Min(Block, length - i * Block))));
            wanted[i] = MathF.Min(1f, ceiling / MathF.Max(peak, 1e-6f));
        }
        if (wanted.Min() >= 1f) return false;

        float[] gains = Soften(Lowest(wanted));
        foreach (Memory<float> channel in channels)
        {
            Span<float> samples = channel.Span;
            for (int i = 0; i < length; i++)
            {
                int block = i / Block;
                float now = gains[block], next = gains[(block + 1) % blocks];
                samples[i] *= now + (next - now) * (i % Block) / Block;
            }
        }
        return true;
    }

    static float[] Lowest(float[] gains) => Around(gains, Reach, static (sum, gain) => MathF.Min(sum, gain), 1f);

    static float[] Soften(float[] gains)
    {
        float[] soft = Around(gains, Reach - 1, static (sum, gain) => sum + gain, 0f);
        Audio.Scale(soft, 1f / (2 * Reach - 1));
        return soft;
    }

    static float[] Around(float[] values, int reach, Func<float, float, float> join, float start)
    {
        float[] result = new float[values.Length];
        for (int i = 0; i < values.Length; i++)
        {
            result[i] = start;
            for (int j = -reach; j <= reach; j++)
                result[i] = join(result[i], values[((i + j) % values.Length + values.Length) % values.Length]);
        }
        return result;
    }
}
