namespace Vellicor.Desktop;

/// <summary>Plays one sound. It occupies a channel of the mixer only while it is heard.</summary>
/// <param name="length">Length of the sound in seconds.</param>
sealed class Voice(Mixer mixer, SynthesizedSound sound, float length) : IVoice
{
    float volume = 1f;

    public SynthesizedSound SynthesizedSound => sound;

    /// <summary>The channel that plays the sound now, or null.</summary>
    public MixerChannel? Channel { get; set; }

    public float Volume
    {
        get => volume;
        set
        {
            volume = value;
            if (Channel is not null)
                Channel.Volume = value;
        }
    }

    public float Pan { get; set; }

    /// <summary>Whether the sound is playing, or will play as soon as it has been synthesized.</summary>
    public bool IsPlaying => Channel is not null || mixer.IsWaiting(this);

    public float Length => length;

    public void Play(float startTime = 0f) => mixer.Play(this, startTime);

    public void Stop() => mixer.Stop(this);
}
