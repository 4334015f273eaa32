namespace Vellicor.Engine;

/// <summary>Plays sounds by their name.</summary>
public interface ISounds
{
    /// <summary>A player for one sound, or null when no sound has this name.</summary>
    IVoice? CreateVoice(string name);
}

/// <summary>Plays one sound, from its start or from any place, once at a time.</summary>
public interface IVoice
{
    /// <summary>0 to 1; holds at once.</summary>
    float Volume { get; set; }
    /// <summary>Where it is heard the next time, from -1 at the left to 1 at the right.</summary>
    float Pan { get; set; }
    bool IsPlaying { get; }
    /// <summary>In seconds.</summary>
    float Length { get; }
    void Play(float startTime = 0f);
    void Stop();
}

/// <summary>For worlds without ears: every name has a sound of one second that nobody hears.</summary>
public sealed class SilentSounds : ISounds
{
    public IVoice CreateVoice(string name) => new SilentVoice();

    sealed class SilentVoice : IVoice
    {
        public float Volume { get; set; }
        public float Pan { get; set; }
        public bool IsPlaying => false;
        public float Length => 1f;
        public void Play(float startTime = 0f) { }
        public void Stop() { }
    }
}
