using Microsoft.Xna.Framework.Audio;

namespace Vellicor.Desktop;

/// <summary>Passes the samples of one sound at a time on to MonoGame.</summary>
/// <exception cref="InstancePlayLimitException">The device can't play any more sounds at once.</exception>
sealed class SoundOutput(int sampleRate) : ISoundOutput
{
    readonly DynamicSoundEffectInstance instance = new(sampleRate, AudioChannels.Stereo);

    public int PendingBlockCount => instance.PendingBufferCount;
    public float Volume { set => instance.Volume = value; }
    public float Pitch { set => instance.Pitch = value; }

    public void QueueBlock(byte[] buffer, int length) => instance.SubmitBuffer(buffer, 0, length);
    public void Play() => instance.Play();
    public void Stop() => instance.Stop();
}
