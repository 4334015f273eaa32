namespace Vellicor.Engine;

/// <summary>The sounds of the game, by name.</summary>
public interface ISounds
{
    /// <summary>Creates a voice that plays the given sound. Returns null if no sound has this name.</summary>
    IVoice? CreateVoice(string name);
}

/// <summary>Plays one sound, as often as needed. A voice can't play it twice at the same time.</summary>
public interface IVoice
{
    /// <summary>Volume from 0 to 1. A change is heard at once.</summary>
    float Volume { get; set; }

    /// <summary>Stereo position from -1 (left) to 1 (right). A change is heard when the sound is played next.</summary>
    float Pan { get; set; }

    bool IsPlaying { get; }

    /// <summary>Length of the sound in seconds.</summary>
    float Length { get; }

    /// <param name="startTime">Seconds from the beginning of the sound at which playing starts.</param>
    void Play(float startTime = 0f);

    void Stop();
}

/// <summary>For worlds without sound output. Every name has a sound of one second, which is never heard.</summary>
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
