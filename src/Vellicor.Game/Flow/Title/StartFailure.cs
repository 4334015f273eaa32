namespace Vellicor.Game;

/// <summary>Tells why the game can't start. The player tries again or quits.</summary>
public sealed class StartFailure : Component
{
    Action tryAgain = null!;    // bound by Show

    /// <param name="why">Source text.</param>
    /// <param name="choice">Source text of what can be done about it.</param>
    /// <param name="what">Names of what it is about, as they are.</param>
    public static SceneObject Show(SceneObject title, string why, string choice, Action tryAgain, string what = "")
    {
        Panel cover = Kit.Panel(title, nameof(StartFailure), new Rect(0f, 0f, Canvas.Width, Canvas.Height));
        cover.BlocksTouches = true;
        Kit.Picture(cover.Object, new Rect(0f, 0f, Canvas.Width, Canvas.Height), Kit.Atlas, "white").Color = Theme.BackdropColor;
        Kit.Window<StartFailure>("", (window, body) =>
        {
            window.tryAgain = tryAgain;
            body.TranslatedLabel(why);
            if (what.Length > 0)
                body.Label(what).HasMarkup = false;
            body.Button("게임 종료", window.OnClick_Quit);
            body.MainButton(choice, window.OnClick_TryAgain);
        }).SetParent(cover.Object);
        return cover.Object;
    }

    public void OnClick_TryAgain()
    {
        SoundManager.PlayButtonClick();
        Object.Parent!.Destroy();
        tryAgain();
    }

    public void OnClick_Quit()
    {
        SoundManager.PlayButtonClick();
        GameManager.Instance.Quit();
    }
}
