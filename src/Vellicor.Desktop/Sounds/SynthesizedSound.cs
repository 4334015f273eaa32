using Vellicor.Art;

namespace Vellicor.Desktop;

/// <summary>A sound that is synthesized on another thread when it is first needed.</summary>
/// <param name="variant">Number of the variant. The same sound can be synthesized with small differences.</param>
sealed class SynthesizedSound(string name, uint variant)
{
    Task<Sound>? synthesis;

    public bool IsReady => synthesis is { IsCompletedSuccessfully: true };

    /// <summary>The finished sound. Must only be read if <see cref="IsReady"/>.</summary>
    public Sound Sound => synthesis!.GetAwaiter().GetResult();

    /// <summary>Starts to synthesize the sound, unless that has already been done.</summary>
    public void StartSynthesis() => synthesis ??= Task.Run(() => SoundBook.Find(name, variant)!);

    /// <summary>Removes the sound from memory. It has to be synthesized again before it can be played.</summary>
    public void Discard() => synthesis = null;
}
