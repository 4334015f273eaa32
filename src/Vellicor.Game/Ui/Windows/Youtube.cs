/*
 * Builds one button for each entry of a fixed table and keeps it paired with its page.
 * WindowManager reuses the built window, so the pairs are made once, while Show runs on each
 * opening and only updates which buttons are enabled.
 */
namespace Vellicor.Game;

/// <summary>The window with two videos that explain the game. A click opens a video in the browser.</summary>
public sealed class Youtube : Component, iShow
{
    static readonly (string Photo, string Title, eWebPage Page)[] videos =
    [
        ("book",     "게임 첫걸음",  eWebPage.FirstVideo),
        ("level up", "강해지는 방법", eWebPage.SecondVideo),
    ];

    readonly List<(KitButton Button, eWebPage Page)> videoButtons = [];

    [Window(eWindowType.Youtube)]
    public static SceneObject Build() => Kit.Window<Youtube>("안내 영상", (window, body) =>
    {
        foreach (var (photo, title, page) in videos)
            window.AddVideoButton(body, photo, title, page);
    }, WindowSize.Medium);

    public void Show()
    {
        foreach (var (button, page) in videoButtons)
            button.IsEnabled = WebPages.Has(page);
    }

    void AddVideoButton(Body body, string photo, string title, eWebPage page)
    {
        var photoBox = new Rect(16f, 16f, 64f, 64f);
        KitButton button = Kit.Button(body.Object, body.ReserveBox(ListRow.Height), title, () =>
        {
            SoundManager.PlayButtonClick();
            WebPages.Open(page);
        });
        // Show disables a button when WebPages.Has returns false, but its click action still runs,
        // so WebPages.Open must cope with such a page too.
        button.IsClickableWhenDisabled = true;
        button.Icon = Kit.Icon(button.Face, photoBox, photo);
        videoButtons.Add((button, page));
    }
}
