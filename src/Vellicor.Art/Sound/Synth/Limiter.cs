namespace Vellicor.Art;

/// <summary>
/// Keeps a sound below a maximum level. The volume is lowered smoothly before a loud moment begins. The end of the sound is treated
/// as if its beginning followed, so that music can be repeated without a jump.
/// </summary>
static class Limiter
{
    /// <summary>Samples that share one gain.</summary>
    const int BlockLength = 64;

    /// <summary>Number of blocks before and after a loud block that are made quieter together with it: 12 ms on each side.</summary>
    const int Reach = 8;

    /// <summary>
    /// Number of blocks on each side with which the gain of a block is averaged, so that the volume changes smoothly. They are fewer than <see cref="Reach"/>,
    /// so the average for a loud block only contains gains that are low enough for it.
    /// </summary>
    const int SmoothingReach = Reach - 1;

    const float MinPeak = 1e-6f;

    /// <returns>Whether anything was too loud.</returns>
    public static bool Apply(float maxPeak, params Memory<float>[] channels)
    {
        float[] requiredGains = GetRequiredGains(maxPeak, channels);
        bool isTooLoud = requiredGains.Min() < 1f;
        if (!isTooLoud)
            return false;

        float[] loweredGains = GetMinimaAround(requiredGains, Reach);
        float[] smoothedGains = GetAveragesAround(loweredGains, SmoothingReach);
        foreach (Memory<float> channel in channels)
            ApplyGains(channel.Span, smoothedGains);
        return true;
    }

    /// <summary>The gain of each block of samples that brings the block's peak down to the maximum. It is 1 for blocks that are quiet enough.</summary>
    static float[] GetRequiredGains(float maxPeak, Memory<float>[] channels)
    {
        int length = channels[0].Length;
        int blockCount = (length + BlockLength - 1) / BlockLength;    // the last block may be shorter
        float[] gains = new float[blockCount];
        for (int block = 0; block < blockCount; block++)
        {
            int start = block * BlockLength;
            int blockLength = Math.Min(BlockLength, length - start);
            float peak = 0f;
            foreach (Memory<float> channel in channels)
                peak = MathF.Max(peak, Audio.GetPeak(channel.Span.Slice(start, blockLength)));
            gains[block] = MathF.Min(1f, maxPeak / MathF.Max(peak, MinPeak));
        }
        return gains;
    }

    /// <summary>Multiplies each sample by a gain between that of its block and that of the next block.</summary>
    static void ApplyGains(Span<float> samples, float[] gains)
    {
        for (int i = 0; i < samples.Length; i++)
        {
            int block = i / BlockLength;
            int nextBlockInLoop = (block + 1) % gains.Length;
            int positionInBlock = i % BlockLength;
            float gain = gains[block];
            float difference = gains[nextBlockInLoop] - gain;
            samples[i] *= gain + difference * positionInBlock / BlockLength;
        }
    }

    /// <summary>Replaces each value by the smallest one within the given distance.</summary>
    static float[] GetMinimaAround(float[] values, int distance)
    {
        float[] minima = new float[values.Length];
        for (int i = 0; i < values.Length; i++)
        {
            minima[i] = values[i];
            for (int offset = -distance; offset <= distance; offset++)
                minima[i] = MathF.Min(minima[i], values[WrapIndex(i + offset, values.Length)]);
        }
        return minima;
    }

    /// <summary>Replaces each value by the average of all within the given distance.</summary>
    static float[] GetAveragesAround(float[] values, int distance)
    {
        float[] averages = new float[values.Length];
        for (int i = 0; i < values.Length; i++)
            for (int offset = -distance; offset <= distance; offset++)
                averages[i] += values[WrapIndex(i + offset, values.Length)];
        Audio.Scale(averages, 1f / (2 * distance + 1));
        return averages;
    }

    /// <summary>Converts an index outside of a list into one within the list, as if the end of the list were joined to its beginning.</summary>
    static int WrapIndex(int index, int length) => (index % length + length) % length;
}
