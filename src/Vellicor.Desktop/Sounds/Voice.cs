namespace Vellicor.Desktop;

/// <summary>One source of a sound. It takes a speaker only while it is heard.</summary>
sealed class Voice(Speakers speakers, Recording recording, float length) : IVoice
{
    float volume = 1f;

    public Recording Recording => recording;

    /// <summary>What it is heard from, or null.</summary>
    public Speaker? Speaker { get; set; }

    public float Volume
    {
        get => volume;
        set
        {
            volume = value;
            if (Speaker is not null)
                Speaker.Volume = value;
        }
    }

    public float Pan { get; set; }

    public bool IsPlaying => Speaker is not null || speakers.IsWaiting(this);

    public float Length => length;

    public void Play(float startTime = 0f) => speakers.Play(this, startTime);

    public void Stop() => speakers.Stop(this);
}
