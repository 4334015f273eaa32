using Vellicor.Art;

namespace Vellicor.Desktop;

/// <summary>A sound that another thread makes while the game goes on.</summary>
sealed class Recording(string name, uint take)
{
    readonly Lazy<Sound> sound = new(() => SoundBook.Find(name, take)!);
    Task? making;

    public bool IsReady => sound.IsValueCreated;

    public Sound Sound => sound.Value;

    public void Make() => making ??= Task.Run(() => sound.Value);
}
