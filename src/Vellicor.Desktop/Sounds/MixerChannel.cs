using System.Runtime.InteropServices;
using Microsoft.Xna.Framework.Audio;
using Vellicor.Art;

namespace Vellicor.Desktop;

/// <summary>Plays one sound at a time, piece by piece.</summary>
/// <param name="piece">Room for one piece; all speakers may use the same.</param>
sealed class MixerChannel(int rate, byte[] piece)
{
    const int Channels = 2, PiecesAhead = 3;

    readonly DynamicSoundEffectInstance output = new(rate, AudioChannels.Stereo);
    int next;
    float left, right;
    float share, fade, fadeTime;

    public int Rate => rate;
    public Voice? Voice { get; private set; }
    public Sound? Sound { get; private set; }

    /// <summary>The voice's own volume.</summary>
    public float Volume { get; set; }

    public double StartedAt { get; private set; }

    /// <param name="part">What the voice's volume is multiplied with, for as long as it sounds.</param>
    public void Start(Voice voice, double now, float startTime, float part, float pitch)
    {
        (Voice, StartedAt) = (voice, now);
        voice.Channel = this;
        (Sound, Volume, share, fade, fadeTime) = (voice.Recording.Sound, voice.Volume, part, 1f, 0f);
        next = (int)(startTime * rate) * Sound.Channels;
        (left, right) = (MathF.Min(1f, 1f - voice.Pan), MathF.Min(1f, 1f + voice.Pan));
        output.Pitch = pitch;
        output.Volume = Math.Clamp(Volume * share, 0f, 1f);
        Feed();
        output.Play();
    }

    /// <summary>Lets go of its voice and falls silent: a hard cut would click.</summary>
    public void FadeOut(float seconds)
    {
        fadeTime = seconds;
        LetGo();
    }

    /// <param name="room">What sounds of greater weight leave to this one, 0 to 1.</param>
    public void Update(float seconds, float room)
    {
        if (Sound is null)
            return;
        Feed();
        // What has just fallen silent is stopped a frame later, when nobody hears the cut.
        if (output.PendingBufferCount == 0 || fade <= 0f)
        {
            output.Stop();
            LetGo();
            Sound = null;
            return;
        }
        if (fadeTime > 0f)
            fade -= seconds / fadeTime;
        output.Volume = Math.Clamp(Volume * share * room * fade, 0f, 1f);
    }

    void LetGo()
    {
        if (Voice is null)
            return;
        Voice.Channel = null;
        // It takes 20 megabytes, and the next track is another one.
        if (Sound!.Kind == SoundKind.Music)
            Voice.Recording.Discard();
        Voice = null;
    }

    void Feed()
    {
        ReadOnlySpan<short> samples = Sound!.Samples.Span;
        while (next < samples.Length && output.PendingBufferCount < PiecesAhead)
            output.SubmitBuffer(piece, 0, Fill(samples));
    }

    /// <summary>Copies the next piece; a single channel goes to both sides, and less of it to the one that is farther away.</summary>
    int Fill(ReadOnlySpan<short> samples)
    {
        Span<short> target = MemoryMarshal.Cast<byte, short>(piece.AsSpan());
        int sides = Channels / Sound!.Channels, count = Math.Min(samples.Length - next, target.Length / sides);
        for (int i = 0; i < count * sides; i++)
            target[i] = (short)(samples[next + i / sides] * (i % Channels == 0 ? left : right));
        next += count;
        return count * sides * sizeof(short);
    }
}
