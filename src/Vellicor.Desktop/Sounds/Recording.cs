using Vellicor.Art;

namespace Vellicor.Desktop;

/// <summary>A sound that another thread makes while the game goes on.</summary>
sealed class Recording
{
    readonly Lazy<Sound> sound;

    public Recording(string name, uint take)
    {
        sound = new Lazy<Sound>(() => SoundBook.Find(name, take)!);
        _ = Task.Run(() => sound.Value);
    }

    public bool IsReady => sound.IsValueCreated;

    public Sound Sound => sound.Value;
}
