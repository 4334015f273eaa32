using System.Runtime.InteropServices;
using Vellicor.Art;

namespace Vellicor.Desktop;

/// <summary>Plays one sound at a time. The samples are passed on to the sound device in blocks, while the sound is playing.</summary>
/// <param name="output">Plays the samples. No other channel uses it.</param>
/// <param name="sampleRate">Samples a second of the sounds that this channel can play.</param>
/// <param name="blockBuffer">Room for one block. All channels can share it, because it is only used within a method.</param>
sealed class MixerChannel(ISoundOutput output, int sampleRate, byte[] blockBuffer)
{
    const int StereoChannels = 2;

    /// <summary>Number of blocks that the device gets in advance, so that the sound isn't interrupted when a frame takes long.</summary>
    const int MaxQueuedBlocks = 3;

    /// <summary>Index of the first sample that the device hasn't got yet.</summary>
    int nextSample;

    // Volume on each side, from 0 to 1. It results from the voice's stereo position.
    float leftPanGain;
    float rightPanGain;

    /// <summary>The factor that <see cref="Start"/> got for the volume of this sound.</summary>
    float gainInMix;

    /// <summary>Remaining volume while the sound fades out, from 1 to 0.</summary>
    float fadeGain;

    /// <summary>Seconds in which the sound fades out, or 0 if it doesn't.</summary>
    float fadeTime;

    public int SampleRate => sampleRate;

    /// <summary>The voice that is playing, or null if the channel is free or fading out.</summary>
    public Voice? Voice { get; private set; }

    /// <summary>The sound that is heard, or null if the channel is free.</summary>
    public Sound? Sound { get; private set; }

    /// <summary>Volume of the voice, from 0 to 1.</summary>
    public float Volume { get; set; }

    /// <summary>When the sound began, in seconds of the mixer's time.</summary>
    public double StartedAt { get; private set; }

    /// <param name="mixerTime">The mixer's time in seconds.</param>
    /// <param name="offsetInSound">Seconds from the beginning of the sound at which playing starts.</param>
    /// <param name="gainInMix">A factor for the volume of the voice. It holds until the sound ends.</param>
    /// <param name="pitchChange">Change of the pitch in octaves.</param>
    public void Start(Voice voice, double mixerTime, float offsetInSound, float gainInMix, float pitchChange)
    {
        Voice = voice;
        voice.Channel = this;
        Sound = voice.SynthesizedSound.Sound;
        StartedAt = mixerTime;
        Volume = voice.Volume;
        this.gainInMix = gainInMix;
        fadeGain = 1f;
        fadeTime = 0f;
        nextSample = (int)(offsetInSound * sampleRate) * Sound.Channels;
        leftPanGain = MathF.Min(1f, 1f - voice.Pan);
        rightPanGain = MathF.Min(1f, 1f + voice.Pan);

        output.Pitch = pitchChange;
        output.Volume = Math.Clamp(Volume * gainInMix, 0f, 1f);
        QueueBlocks();
        output.Play();
    }

    /// <summary>Releases the voice and lets the sound fade out. Even a very short fade avoids the click of a sudden end.</summary>
    public void FadeOut(float seconds)
    {
        fadeTime = seconds;
        ReleaseVoice();
    }

    /// <param name="frameTime">Seconds since the last call.</param>
    /// <param name="duckingGain">A factor for the volume, from 0 to 1, that makes room for more important sounds.</param>
    public void Update(float frameTime, float duckingGain)
    {
        if (Sound is null)
            return;

        QueueBlocks();
        // The sound is over when all of it has been played, or when it has faded out. A faded sound has been silent since the previous frame, so nobody
        // hears that it is stopped.
        bool hasEnded = output.PendingBlockCount == 0 || fadeGain <= 0f;
        if (hasEnded)
        {
            output.Stop();
            ReleaseVoice();
            Sound = null;
            return;
        }

        if (fadeTime > 0f)
            fadeGain -= frameTime / fadeTime;
        output.Volume = Math.Clamp(Volume * gainInMix * duckingGain * fadeGain, 0f, 1f);
    }

    void ReleaseVoice()
    {
        if (Voice is null)
            return;
        Voice.Channel = null;

        // Removes a piece of music from memory after it was played, because it takes 20 megabytes.
        if (Sound!.Kind == SoundKind.Music)
            Voice.SynthesizedSound.Discard();
        Voice = null;
    }

    void QueueBlocks()
    {
        ReadOnlySpan<short> samples = Sound!.Samples.Span;
        while (nextSample < samples.Length && output.PendingBlockCount < MaxQueuedBlocks)
        {
            int byteCount = FillBlock(samples);
            output.QueueBlock(blockBuffer, byteCount);
        }
    }

    /// <summary>
    /// Fills the block buffer with the next samples for the left and the right speaker, each with the volume for its speaker. A mono sound goes to both.
    /// </summary>
    /// <returns>Length of the block in bytes.</returns>
    int FillBlock(ReadOnlySpan<short> samples)
    {
        Span<short> block = MemoryMarshal.Cast<byte, short>(blockBuffer.AsSpan());
        int soundChannels = Sound!.Channels;
        int blockLength = 0;
        while (nextSample < samples.Length && blockLength < block.Length)
        {
            short leftSample = samples[nextSample];
            short rightSample = soundChannels == StereoChannels ? samples[nextSample + 1] : leftSample;
            block[blockLength] = (short)(leftSample * leftPanGain);
            block[blockLength + 1] = (short)(rightSample * rightPanGain);
            nextSample += soundChannels;
            blockLength += StereoChannels;
        }
        return blockLength * sizeof(short);
    }
}
