namespace Vellicor.Game;

/// <summary>Whoever opens a window and may want to know how it was closed.</summary>
public interface iMessageBox
{
    void OnResult(eMessageBoxType messageBoxType, eMessageBoxResult result, SceneObject window) { }

    /// <summary>
    /// The window has gone without a result: others were closed with it, or somebody else has opened one of its kind. Whoever waits for
    /// an answer stops waiting. It may be asked again when no window is open, not at once.
    /// </summary>
    void OnNoAnswer(eMessageBoxType messageBoxType) { }
}
