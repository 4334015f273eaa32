namespace Vellicor.Game;

[NotYet]
public sealed class UIManager : SingletonMono_Destroyable<UIManager>
{
    public void SetShowNewMessageIcon(bool show, eChatType chatType) { }
}
