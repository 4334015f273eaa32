using Vellicor.Art;

namespace Vellicor.Desktop;

/// <summary>A sound that is synthesized on another thread when it is first needed.</summary>
/// <param name="synthesize">Creates the sound. It may run on any thread, and again after <see cref="Discard"/>.</param>
sealed class SynthesizedSound(Func<Sound> synthesize)
{
    Task<Sound>? synthesis;

    public bool IsReady => synthesis is { IsCompletedSuccessfully: true };

    /// <summary>The finished sound. Must only be read if <see cref="IsReady"/>.</summary>
    public Sound Sound => synthesis!.GetAwaiter().GetResult();

    /// <summary>Starts to synthesize the sound, unless that has already been done.</summary>
    public void StartSynthesis() => StartSynthesisAfter(Task.CompletedTask);

    /// <summary>Lets the synthesis of the sound start when another task has ended, unless it has already started.</summary>
    public void StartSynthesisAfter(Task otherTask) =>
        synthesis ??= otherTask.ContinueWith(_ => synthesize(), TaskScheduler.Default);

    /// <summary>Removes the sound from memory. It has to be synthesized again before it can be played.</summary>
    public void Discard() => synthesis = null;
}
