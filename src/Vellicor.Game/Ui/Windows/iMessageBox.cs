namespace Vellicor.Game;

/// <summary>Who opens a window and may want to know how it was closed.</summary>
public interface iMessageBox
{
    void OnResult(eMessageBoxType messageBoxType, eMessageBoxResult result, SceneObject window) { }
}
