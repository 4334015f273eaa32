using Vellicor.Art;

namespace Vellicor.Desktop;

/// <summary>A sound that another thread makes while the game goes on.</summary>
sealed class Recording
{
    readonly Lazy<Sound> sound;

    public Recording(string name, uint take)
    {
        sound = new Lazy<Sound>(() => Make(name, take));
        _ = Task.Run(() => sound.Value);
    }

    public bool IsReady => sound.IsValueCreated;

    public Sound Sound => sound.Value;

    static Sound Make(string name, uint take)
    {
        Sound made = SoundBook.Find(name, take)!;
        // A steady game allocates so little that nobody would find out for hours that earlier tracks are forgotten: 20 megabytes each.
        if (made.Kind == SoundKind.Music)
            GC.Collect(GC.MaxGeneration, GCCollectionMode.Forced, blocking: false);
        return made;
    }
}
