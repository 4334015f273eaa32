namespace Vellicor.Game;

/// <summary>Marks the buttons of achievements and mails on the main screen. A touch on the button takes its mark away.</summary>
public sealed class AlramManager : SingletonMono_Destroyable<AlramManager>
{
    /// <summary>What the open list of achievements shows already is no news.</summary>
    public void SetShowNew(eAlramType alramType)
    {
        if (alramType != eAlramType.Archivement || !MessageBoxManager.Instance.IsShowMessageBox(eMessageBoxType.Archivement2))
            UIManager.Instance.SetShowNew(alramType, isNew: true);
    }
}
