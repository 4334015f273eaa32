namespace Vellicor.Game;

/// <summary>An object that opens windows and is told how they were closed.</summary>
public interface iWindowListener
{
    /// <summary>Called when the player has closed the window.</summary>
    void OnResult(eWindowType windowType, eWindowResult result, SceneObject window) { }

    /// <summary>
    /// Called when the window has closed without a result, because all windows were closed, or because another object has opened a window of the same type.
    /// The object must not wait for an answer any longer. It may open the window again when no other window is open, but not in this method.
    /// </summary>
    void OnNoAnswer(eWindowType windowType) { }
}
