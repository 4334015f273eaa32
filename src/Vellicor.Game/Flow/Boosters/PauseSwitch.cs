namespace Vellicor.Game;

/// <summary>The button with which the player pauses the game and continues it.</summary>
public sealed class PauseSwitch : Component
{
    const float Size = 56f;

    KitButton button = null!;    // assigned by Build

    internal static void Build(SceneObject bar)
    {
        KitButton button = Kit.SquareButton(bar, new Rect(0f, 0f, Size, Size), "pause", onClicked: null);
        PauseSwitch pause = button.Object.AddComponent<PauseSwitch>();
        pause.button = button;
        button.Clicked = pause.OnClick_Pause;
    }

    internal void OnClick_Pause()
    {
        if (HeroEquipmentUI.Instance.IsShown())
            return;
        SoundManager.PlayButtonClick();
        bool shouldPause = !UIManager.Instance.IsPaused();
        UIManager.Instance.SetPause(shouldPause);
        Toast.ShowTranslated(UIManager.GetPauseText(shouldPause));
    }

    /// <summary>Updates the icon, because the player can also pause the game without this button.</summary>
    protected override void OnFrame()
    {
        bool isPaused = UIManager.Instance.IsPaused();
        if (button.IsChosen == isPaused)
            return;
        button.IsChosen = isPaused;
        button.Icon!.SpriteName = isPaused ? "play" : "pause";
    }
}
