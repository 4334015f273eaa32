namespace Vellicor.Game;

/// <summary>The message that the game can't start. The player can try again or quit.</summary>
public sealed class StartFailure : Component
{
    Action onMainButtonClicked = null!;    // assigned by Show

    /// <summary>Shows the message over the title screen.</summary>
    /// <param name="reason">The Korean text of the reason.</param>
    /// <param name="buttonCaption">The Korean text of the caption of the main button.</param>
    /// <param name="onMainButtonClicked">Called when the player touches the main button.</param>
    /// <param name="details">Shown below the reason as it is: the names of the files that can't be read, for example. Empty if there are none.</param>
    /// <returns>The object that contains the message and covers the title screen.</returns>
    public static SceneObject Show(SceneObject titleScreen, string reason, string buttonCaption, Action onMainButtonClicked, string details = "")
    {
        var canvasBounds = new Rect(0f, 0f, Canvas.Width, Canvas.Height);
        Panel cover = Kit.Panel(titleScreen, nameof(StartFailure), canvasBounds);
        cover.BlocksTouches = true;
        Kit.Picture(cover.Object, canvasBounds, Kit.Atlas, "white").Color = Theme.BackdropColor;
        SceneObject messageWindow = Kit.Window<StartFailure>(title: "", (window, body) =>
        {
            window.onMainButtonClicked = onMainButtonClicked;
            body.TranslatedLabel(reason);
            if (details.Length > 0)
                body.Label(details).HasMarkup = false;
            body.Button("게임 종료", window.OnClick_Quit);
            body.MainButton(buttonCaption, window.OnClick_MainButton);
        });
        messageWindow.SetParent(cover.Object);
        return cover.Object;
    }

    public void OnClick_MainButton()
    {
        SoundManager.PlayButtonClick();
        Object.Parent!.Destroy();
        onMainButtonClicked();
    }

    public void OnClick_Quit()
    {
        SoundManager.PlayButtonClick();
        GameManager.Instance.Quit();
    }
}
