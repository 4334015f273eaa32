namespace Vellicor.Game;

/// <summary>The window with news about the game. It links to a web page and to videos, if there are any.</summary>
public sealed class NoticeWindow : Component, iShow<string>, iWindowListener
{
    // Build creates the component and sets the fields up to the next empty line. They are never null afterwards.
    Label textLabel = null!;
    KitButton newsButton = null!;
    KitButton videosButton = null!;

    /// <summary>The web page with the news; null when there is none.</summary>
    Uri? newsPage;

    [Window(eWindowType.Notice, IsUndisturbed = true)]
    static SceneObject Build() => Kit.Window<NoticeWindow>("공지사항@소식", (window, body) =>
    {
        const float buttonHeight = 64f;
        const float gap = 12f;
        Rect page = body.ReserveBox(560f);
        Rect pageContent = page.Expand(-20f);
        Kit.NineSlice(body.Object, page, "well");

        Rect textBox = pageContent with { Height = pageContent.Height - 2f * (buttonHeight + gap) };
        window.textLabel = Kit.Label(body.Object, textBox, "", Theme.Body, fit: TextFit.Wrap);
        window.textLabel.VerticalAlign = 0f;

        Rect newsBox = pageContent with { Y = pageContent.Bottom - 2f * buttonHeight - gap, Height = buttonHeight };
        Rect videosBox = newsBox with { Y = newsBox.Y + buttonHeight + gap };
        window.newsButton = Kit.Button(body.Object, newsBox, "새 소식 페이지 열기", window.OnClick_News);
        window.videosButton = Kit.Button(body.Object, videosBox, "안내 영상 보기", window.OnClick_Videos);
        body.MainButton("확인", WindowManager.Instance.OnClick_Confirm);
    }, WindowSize.Medium);

    /// <param name="url">The address of the web page with the news; empty when there is none.</param>
    public void Show(string url)
    {
        textLabel.Text = $"[FFEBAB]Vellicor {Global.CLIENT_VERSION.GetVersion()}[-]\r\n\r\n{Locale.Text("새로운 소식이 있으면 이곳에서 알려 드립니다.")}";
        newsPage = ServerAddress.Parse(url);
        newsButton.Object.SetActive(newsPage is not null);
        videosButton.Object.SetActive(WebPages.Has(eWebPage.FirstVideo) || WebPages.Has(eWebPage.SecondVideo));
    }

    void OnClick_News()
    {
        SoundManager.PlayButtonClick();
        WebPages.Open(newsPage!);
    }

    void OnClick_Videos()
    {
        SoundManager.PlayButtonClick();
        WindowManager.Instance.Show(this, eWindowType.Youtube);
    }
}
