namespace Vellicor.Art;

/// <summary>Eight echoes that feed one another. Size 1 is a hall, 0.3 a small room.</summary>
sealed class Reverb
{
    const int Block = 128;          // shorter than any delay, so a whole block can be worked on at once
    const float Shared = 0.2f;      // of each side in the other: wide, yet whole on a single speaker
    const float Spreading = 0.6f;

    readonly Delay[] echoes, spreads;
    readonly float[] gains;
    readonly float damping;

    /// <param name="decay">Seconds until the room is 60 dB quieter.</param>
    /// <param name="treble">0 = heavy curtains, 1 = bare stone.</param>
    public Reverb(float size, float decay, float treble)
    {
        damping = 0.4f * (1f - treble);
        echoes = [.. new[] { 1193, 1439, 1693, 1949, 2221, 2531, 2803, 3109 }.Select(length => new Delay((int)(length * size)))];
        spreads = [.. new[] { 223, 367, 569 }.Select(length => new Delay((int)(length * (0.4f + 0.6f * size))))];
        gains = [.. echoes.Select(echo => MathF.Pow(10f, -3f * echo.Length / (decay * Audio.Rate)))];
    }

    /// <summary>Adds the room's answer to the dry sound.</summary>
    public void Process(ReadOnlySpan<float> sound, Span<float> left, Span<float> right, float wet)
    {
        Span<float> input = stackalloc float[Block], sum = stackalloc float[Block], heard = stackalloc float[8 * Block];
        for (int start = 0; start < sound.Length; start += Block)
        {
            int count = Math.Min(Block, sound.Length - start);
            sound.Slice(start, count).CopyTo(input);
            foreach (Delay spread in spreads)
                Spread(spread, input[..count]);
            sum.Clear();
            for (int i = 0; i < 8; i++)
            {
                Span<float> echo = heard.Slice(i * Block, count);
                echoes[i].Read(echo, gains[i], damping);
                Audio.Add(echo, sum[..count], -0.25f);
                float sign = i < 4 ? wet : -wet;
                Audio.Add(echo, left.Slice(start, count), i % 2 == 0 ? sign : Shared * sign);
                Audio.Add(echo, right.Slice(start, count), i % 2 == 1 ? sign : Shared * sign);
            }
            Audio.Add(input[..count], sum[..count], 1f);
            for (int i = 0; i < 8; i++)
            {
                Audio.Add(sum[..count], heard.Slice(i * Block, count), 1f);
                echoes[i].Write(heard.Slice(i * Block, count));
            }
        }
    }

    /// <summary>Smears a click into a soft cloud without colouring it.</summary>
    static void Spread(Delay delay, Span<float> sound)
    {
        Span<float> old = stackalloc float[Block];
        old = old[..sound.Length];
        delay.Read(old, 1f, 0f);
        Audio.Add(old, sound, Spreading);
        delay.Write(sound);
        Audio.Scale(sound, -Spreading);
        Audio.Add(old, sound, 1f);
    }

    /// <summary>A ring that gives back what was written one length ago. One sample longer, because damping asks for the one before.</summary>
    sealed class Delay(int length)
    {
        readonly float[] ring = new float[length + 1];
        int place;

        public int Length => length;

        /// <summary>Mixes each sample with the one before it, which takes away treble.</summary>
        public void Read(Span<float> block, float gain, float damping)
        {
            block.Clear();
            Add(block, (place + 1) % ring.Length, gain * (1f - damping));
            if (damping > 0f) Add(block, place, gain * damping);
        }

        void Add(Span<float> block, int from, float gain)
        {
            int first = Math.Min(block.Length, ring.Length - from);
            Audio.Add(ring.AsSpan(from, first), block, gain);
            Audio.Add(ring.AsSpan(0, block.Length - first), block[first..], gain);
        }

        public void Write(ReadOnlySpan<float> block)
        {
            int first = Math.Min(block.Length, ring.Length - place);
            block[..first].CopyTo(ring.AsSpan(place));
            block[first..].CopyTo(ring);
            place = (place + block.Length) % ring.Length;
        }
    }
}
