namespace Vellicor.Art;

/// <summary>The reverb of a room (feedback delay network): eight delay lines, each of which also receives what comes out of all others.</summary>
sealed class Reverb
{
    /// <summary>Samples that are processed at once. Every delay must be longer than this.</summary>
    const int BlockLength = 128;

    const int EchoCount = 8;

    /// <summary>
    /// Level at which each left echo is also heard on the right, and each right echo on the left. In this way, somebody with a single speaker misses nothing.
    /// </summary>
    const float CrossfeedGain = 0.2f;

    const float DiffusionGain = 0.6f;

    /// <summary>
    /// Level at which each echo is fed back into all delay lines. With this value, the feedback loses no energy, so that only the gains of the delay lines
    /// decide how quickly the reverb decays.
    /// </summary>
    const float FeedbackGain = -2f / EchoCount;

    /// <summary>
    /// Delays in samples, for a room of size 1: those of the echoes, and those of the filters that blur the sound before it echoes. They have no common factor,
    /// so that the echoes never fall together.
    /// </summary>
    static readonly int[] echoLengths = [1193, 1439, 1693, 1949, 2221, 2531, 2803, 3109], diffuserLengths = [223, 367, 569];

    readonly DelayLine[] echoes, diffusers;
    readonly float[] echoGains;
    readonly float damping;

    /// <param name="size">1 for a hall, 0.3 for a small room.</param>
    /// <param name="decay">Seconds until the reverb is 60 dB quieter.</param>
    /// <param name="treble">How well the walls reflect high tones: 0 for heavy curtains, 1 for bare stone.</param>
    public Reverb(float size, float decay, float treble)
    {
        damping = 0.4f * (1f - treble);
        echoes = [.. echoLengths.Select(length => new DelayLine((int)(length * size)))];
        diffusers = [.. diffuserLengths.Select(length => new DelayLine((int)(length * (0.4f + 0.6f * size))))];
        echoGains = [.. echoes.Select(echo => MathF.Pow(10f, -3f * echo.Length / (decay * Audio.SampleRate)))];
    }

    /// <summary>Adds the reverb of a sound to both channels.</summary>
    /// <param name="gain">Level of the reverb.</param>
    public void AddReverb(ReadOnlySpan<float> sound, Span<float> left, Span<float> right, float gain)
    {
        Span<float> inputBuffer = stackalloc float[BlockLength];
        Span<float> feedbackBuffer = stackalloc float[BlockLength];
        Span<float> echoBuffer = stackalloc float[EchoCount * BlockLength];
        for (int start = 0; start < sound.Length; start += BlockLength)
        {
            int length = Math.Min(BlockLength, sound.Length - start);
            Span<float> input = inputBuffer[..length];
            Span<float> feedback = feedbackBuffer[..length];

            sound.Slice(start, length).CopyTo(input);
            foreach (DelayLine diffuser in diffusers)
                ApplyAllPassFilter(diffuser, input);

            feedback.Clear();
            for (int i = 0; i < EchoCount; i++)
            {
                Span<float> echo = echoBuffer.Slice(i * BlockLength, length);
                echoes[i].Read(echo, echoGains[i], damping);
                Audio.Mix(echo, feedback, FeedbackGain);

                bool isLeft = i % 2 == 0;
                bool isInverted = i >= EchoCount / 2;
                float nearGain = isInverted ? -gain : gain;
                float farGain = CrossfeedGain * nearGain;
                Audio.Mix(echo, left.Slice(start, length), isLeft ? nearGain : farGain);
                Audio.Mix(echo, right.Slice(start, length), isLeft ? farGain : nearGain);
            }

            Audio.Mix(input, feedback, gain: 1f);
            for (int i = 0; i < EchoCount; i++)
            {
                Span<float> echo = echoBuffer.Slice(i * BlockLength, length);
                Audio.Mix(feedback, echo, gain: 1f);
                echoes[i].Write(echo);
            }
        }
    }

    /// <summary>
    /// Spreads a sound over time without changing the level of any frequency (all-pass filter): a click becomes a short, soft noise.
    /// </summary>
    static void ApplyAllPassFilter(DelayLine delayLine, Span<float> sound)
    {
        const float feedbackGain = DiffusionGain;
        const float directGainThatEvensOutFeedback = -feedbackGain;
        Span<float> buffer = stackalloc float[BlockLength];
        Span<float> delayed = buffer[..sound.Length];
        delayLine.Read(delayed, gain: 1f, damping: 0f);

        Audio.Mix(source: delayed, target: sound, feedbackGain);
        delayLine.Write(sound);

        Audio.Scale(sound, directGainThatEvensOutFeedback);
        Audio.Mix(source: delayed, target: sound, gain: 1f);
    }

    /// <summary>Delays a sound by a fixed number of samples.</summary>
    sealed class DelayLine(int length)
    {
        /// <summary>One sample longer than the delay, because damping also needs the sample before the oldest one.</summary>
        readonly float[] samples = new float[length + 1];

        /// <summary>Index at which the next sample will be written.</summary>
        int position;

        public int Length => length;

        /// <summary>Fills a block with the delayed sound, which was written <see cref="Length"/> samples ago.</summary>
        /// <param name="damping">The weight of each sample's predecessor, from 0 to 1. Mixing the two takes away treble.</param>
        public void Read(Span<float> block, float gain, float damping)
        {
            block.Clear();
            int oldest = (position + 1) % samples.Length;
            AddSamplesFrom(oldest, block, gain * (1f - damping));
            if (damping > 0f)
                AddSamplesFrom(position, block, gain * damping);
        }

        void AddSamplesFrom(int start, Span<float> block, float gain)
        {
            int lengthToEnd = Math.Min(block.Length, samples.Length - start);
            Audio.Mix(samples.AsSpan(start, lengthToEnd), block, gain);
            Audio.Mix(samples.AsSpan(0, block.Length - lengthToEnd), block[lengthToEnd..], gain);
        }

        public void Write(ReadOnlySpan<float> block)
        {
            int lengthToEnd = Math.Min(block.Length, samples.Length - position);
            block[..lengthToEnd].CopyTo(samples.AsSpan(position));
            block[lengthToEnd..].CopyTo(samples);
            position = (position + block.Length) % samples.Length;
        }
    }
}
