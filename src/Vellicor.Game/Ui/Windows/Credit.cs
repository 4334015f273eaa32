/*
 * Builds the credits window from top to bottom: logo, thanks, the names of libraries and fonts,
 * and a button that opens a web page.
 */
namespace Vellicor.Game;

/// <summary>The window with the credits. It names the libraries and fonts that the game uses.</summary>
public sealed class Credit : Component
{
    const string LibrariesAndFonts = "MonoGame, SkiaSharp, HarfBuzz, SQLite, Nanum";

    [Window(eWindowType.Credit)]
    public static SceneObject Build() => Kit.Window<Credit>("크레딧", (window, body) =>
    {
        Kit.Icon(body.Object, body.ReserveBox(110f), "logotype");
        body.AddSpace(16f);
        body.TranslatedLabel("즐겁게 플레이해 주셔서 감사합니다.");
        Kit.Label(body.Object, body.ReserveBox(56f), LibrariesAndFonts, Theme.Hint with { LineHeight = 1.5f }, TextAlign.Centre, TextFit.Wrap);
        // The button is added only when there is a credits page, because OnClick_URL opens the
        // page without checking.
        if (WebPages.Has(eWebPage.Credits))
            body.MainButton("자세히 보기", window.OnClick_URL);
    }, WindowSize.Medium);

    public void OnClick_URL()
    {
        SoundManager.PlayButtonClick();
        WebPages.Open(eWebPage.Credits);
    }
}
