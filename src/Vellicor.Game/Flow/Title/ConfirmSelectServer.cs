/*
 * Asks for a confirmation and reports the answer only through the window's result. Build creates
 * the texts and the button, and Show then fills in the server and the account.
 */
namespace Vellicor.Game;

/// <summary>The question whether to play with another account from now on.</summary>
public sealed class ConfirmSelectServer : Component, iShow<string, string>
{
    MessageText accountMessage = null!;    // assigned by Build

    [Window(eWindowType.ConfirmSelectServer)]
    public static SceneObject Build() => Kit.Window<ConfirmSelectServer>("서버 선택", (window, body) =>
    {
        window.accountMessage = body.Message(80f);
        // The message contains a nickname, whose characters must appear literally instead of being
        // read as markup.
        window.accountMessage.Object.GetRequiredComponent<Label>().HasMarkup = false;
        body.TranslatedLabel("* 기본 접속 서버와 계정은 게임 시작 시\r\n서버 목록에서 언제든지 변경 가능합니다.");
        body.MainButton("기본 접속 계정으로 설정", window.OnClick_SetServer);
    });

    public void Show(string server, string nickname) =>
        accountMessage.Text = $"{Phrase.NameAndValue(Locale.Text("서버"), server)}\r\n{Phrase.NameAndValue(Locale.Text("계정"), nickname)}";

    public void OnClick_SetServer()
    {
        SoundManager.PlayButtonClick();
        // Nothing is stored here; the Confirm result is all that tells of the player's choice.
        this.CloseContainingWindow(eWindowResult.Confirm);
    }
}
