using System.Collections;
using Vellicor.Game;

namespace Vellicor.Desktop;

/// <summary>Starting takes far more memory than playing. Once the first stage stands, what is left over goes back to the system.</summary>
sealed class Thrift : Component
{
    protected override void OnCreate() => Run(coTidyUp());

    static IEnumerator coTidyUp()
    {
        yield return Wait.Until(() => GameManager.allInited);
        // Takes about a frame; nobody else will do it, since steady play allocates next to nothing.
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);
    }
}
