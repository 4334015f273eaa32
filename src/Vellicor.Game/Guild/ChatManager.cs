namespace Vellicor.Game;

[NotYet]
public sealed class ChatManager : SingletonMono_Destroyable<ChatManager>
{
    public static string GetSavedActiveLanguage() => "KR";
    public string GetActiveLanguage(bool justCheckInList) => "KR";
}
