namespace Vellicor.Game;

/// <summary>The button that pauses the game and lets it go on.</summary>
public sealed class PauseSwitch : Component
{
    const float Size = 56f;

    KitButton button = null!;    // bound by Build

    internal static void Build(SceneObject bar)
    {
        KitButton button = Kit.SquareButton(bar, new Rect(0f, 0f, Size, Size), "pause", clicked: null);
        PauseSwitch pause = button.Object.AddComponent<PauseSwitch>();
        pause.button = button;
        button.Clicked = pause.OnClick_Item;
    }

    public void OnClick_Item()
    {
        if (CharacterInventoryUI.Instance.IsShow())
            return;
        SoundManager.PlayButtonClick();
        bool pauses = !UIManager.Instance.IsPause();
        UIManager.Instance.SetPause(pauses);
        Toast.ShowTranslated(UIManager.GetPauseText(pauses));
    }

    /// <summary>Updates the icon, since the game can also be paused elsewhere.</summary>
    protected override void OnFrame()
    {
        bool pauses = UIManager.Instance.IsPause();
        if (button.IsChosen == pauses)
            return;
        button.IsChosen = pauses;
        button.Icon!.SpriteName = pauses ? "play" : "pause";
    }
}
