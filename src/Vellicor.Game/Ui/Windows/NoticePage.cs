/*
 * Shows the client version above a fixed text, with buttons for a news page and for videos. Build
 * lays out the controls; Show then sets the address and hides each button that has nothing to
 * open.
 */
namespace Vellicor.Game;

/// <summary>What is new in the game.</summary>
public sealed class NoticePage : Component, iShow<string>, iMessageBox
{
    Label text = null!;    // bound by Build
    KitButton news = null!, videos = null!;
    Uri? page;

    [Window(eMessageBoxType.Notice, HidesTicker = true, IsUndisturbed = true)]
    static SceneObject Build() => Kit.Window<NoticePage>("공지 사항", (window, body) =>
    {
        const float buttonHeight = 64f, gap = 12f;
        Rect page = body.TakeHeight(560f), inside = page.Expand(-20f);
        Kit.NineSlice(body.Object, page, "well");
        window.text = Kit.Label(body.Object, inside with { Height = inside.Height - 2f * (buttonHeight + gap) }, "", Theme.Body, fit: TextFit.Wrap);
        window.text.VerticalAlign = 0f;
        // Measured up from the inner bottom, the news button starts at 2 * 64 + 12 = 140 and the
        // videos button at 64, while the text ends at 152, 12 above the news button.
        Rect button = inside with { Y = inside.Bottom - 2f * buttonHeight - gap, Height = buttonHeight };
        window.news = Kit.Button(body.Object, button, "새 소식 페이지 열기", window.OnClick_News);
        window.videos = Kit.Button(body.Object, button with { Y = button.Y + buttonHeight + gap }, "안내 영상 보기", window.OnClick_Videos);
        body.MainButton("확인", MessageBoxManager.Instance.OnClick_Confirm);
    }, WindowSize.Medium);

    /// <param name="url">Opens in the browser. Empty for none.</param>
    public void Show(string url)
    {
        text.Text = $"[FFEBAB]Vellicor {Global.CLIENT_VERSION.GetVersion()}[-]\r\n\r\n{Locale.Text("새로운 소식이 있으면 이곳에서 알려 드립니다.")}";
        page = ServerAddress.Parse(url);
        news.Object.SetActive(page is not null);
        videos.Object.SetActive(WebPages.Has(eWebPage.FirstVideo) || WebPages.Has(eWebPage.SecondVideo));
    }

    void OnClick_News()
    {
        SoundManager.PlayButtonClick();
        // Not null here, because Show hides the button when there is no address.
        WebPages.Open(page!);
    }

    void OnClick_Videos()
    {
        SoundManager.PlayButtonClick();
        // This page stays open below the new window and, as its caller, hears how that closes.
        MessageBoxManager.Instance.Show(this, eMessageBoxType.Youtube);
    }
}
