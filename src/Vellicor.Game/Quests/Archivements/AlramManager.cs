namespace Vellicor.Game;

/// <summary>Marks the buttons of achievements and mails on the main screen. A touch on the button takes its mark away.</summary>
public sealed class AlramManager : SingletonMono_Destroyable<AlramManager>
{
    public void SetShowNew(eAlramType alramType) => UIManager.Instance.SetShowNew(alramType, isNew: true);
}
