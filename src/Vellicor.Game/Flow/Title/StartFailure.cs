namespace Vellicor.Game;

/// <summary>The message that the game can't start. The player can try again or quit.</summary>
public sealed class StartFailure : Component
{
    Action tryAgain = null!;    // assigned by Show

    /// <summary>Shows the message over the title screen.</summary>
    /// <param name="reason">The Korean source text of the reason.</param>
    /// <param name="buttonCaption">The Korean source text of the button for what the player can do.</param>
    /// <param name="tryAgain">Called when the player touches this button.</param>
    /// <param name="files">The names of the affected files, which aren't translated.</param>
    public static SceneObject Show(SceneObject titleScreen, string reason, string buttonCaption, Action tryAgain, string files = "")
    {
        Panel cover = Kit.Panel(titleScreen, nameof(StartFailure), new Rect(0f, 0f, Canvas.Width, Canvas.Height));
        cover.BlocksTouches = true;
        Kit.Picture(cover.Object, new Rect(0f, 0f, Canvas.Width, Canvas.Height), Kit.Atlas, "white").Color = Theme.BackdropColor;
        Kit.Window<StartFailure>("", (window, body) =>
        {
            window.tryAgain = tryAgain;
            body.TranslatedLabel(reason);
            if (files.Length > 0)
                body.Label(files).HasMarkup = false;
            body.Button("게임 종료", window.OnClick_Quit);
            body.MainButton(buttonCaption, window.OnClick_TryAgain);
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
