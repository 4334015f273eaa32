using Vellicor.Art;

namespace Vellicor.Desktop;

/// <summary>A sound that another thread makes while the game goes on.</summary>
sealed class SynthesizedSound(string name, uint take)
{
    Task<Sound>? making;

    public bool IsReady => making is { IsCompletedSuccessfully: true };

    /// <summary>To be asked for when it is ready.</summary>
    public Sound Sound => making!.GetAwaiter().GetResult();

    public void StartSynthesis() => making ??= Task.Run(() => SoundBook.Find(name, take)!);

    /// <summary>Whoever plays it again waits until it is made again.</summary>
    public void Discard() => making = null;
}
