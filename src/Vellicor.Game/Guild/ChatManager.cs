/*
 * Answers chat calls without any chat display: IsShow stays false whatever SetShow receives, and
 * the language comes straight from Locale.
 */
namespace Vellicor.Game;

[NotYet]
public sealed class ChatManager : SingletonMono_Destroyable<ChatManager>
{
    public static string GetSavedActiveLanguage() => Locale.Instance.GetCurrentSupportLanguageFlag();
    public string GetActiveLanguage(bool justCheckInList) => GetSavedActiveLanguage();
    public bool IsShow() => false;
    public void SetShow(bool show, int tabIndex) { }
    public void SetShowNewIcon(eChatType chatType) { }
}
