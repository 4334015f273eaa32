namespace Vellicor.Game;

[NotYet]
public sealed class MessageBoxManager : SingletonMono_Destroyable<MessageBoxManager>
{
    public void Show(iMessageBox caller, eMessageBoxType messageBoxType) { }
    public void Show(iMessageBox caller, eMessageBoxType messageBoxType, string message) { }
    public void CloseMessageBox() { }
    public void CloseMessageBox(eMessageBoxResult result) { }
    public eMessageBoxType GetCurrentMessageBoxType() => eMessageBoxType.None;
    public bool IsShowMessageBox(eMessageBoxType messageBoxType) => GetCurrentMessageBoxType() == messageBoxType;
    public bool IsActiveMessageBox() => GetCurrentMessageBoxType() != eMessageBoxType.None;
}
