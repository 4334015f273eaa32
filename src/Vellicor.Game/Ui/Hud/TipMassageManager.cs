namespace Vellicor.Game;

[NotYet]
public sealed class TipMassageManager : SingletonMono_Destroyable<TipMassageManager>
{
    public void ShowChatMessage(eChatType chatType, string nickname, string msg) { }
}
