namespace Vellicor.Desktop;

/// <summary>One source of a sound. It takes a speaker only while it is heard.</summary>
sealed class Voice(Mixer speakers, SynthesizedSound recording, float length) : IVoice
{
    float volume = 1f;

    public SynthesizedSound Recording => recording;

    /// <summary>What it is heard from, or null.</summary>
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

    public bool IsPlaying => Channel is not null || speakers.IsWaiting(this);

    public float Length => length;

    public void Play(float startTime = 0f) => speakers.Play(this, startTime);

    public void Stop() => speakers.Stop(this);
}
