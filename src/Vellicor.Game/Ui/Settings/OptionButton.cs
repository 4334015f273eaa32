namespace Vellicor.Game;

/// <summary>A button for one of the values that an option can have.</summary>
public sealed class OptionButton : Component
{
    KitButton button = null!;    // Build sets it.
    bool isSelected;

    /// <param name="title">The name of the value in the player's language.</param>
    /// <param name="rowOfOption">The row of the option, which is told when the button is clicked.</param>
    public static OptionButton Build(SceneObject parent, Rect box, string title, iOptionButton rowOfOption)
    {
        KitButton button = Kit.ButtonWithTranslatedText(parent, box, title, onClicked: null);
        OptionButton choice = button.Object.AddComponent<OptionButton>();
        choice.button = button;
        button.Caption!.Style = button.Caption.Style with { Size = 19f };
        button.Clicked = () => rowOfOption.SetSelect(choice);
        choice.SetSelect(false);
        return choice;
    }

    public void SetSelect(bool select)
    {
        // A button that isn't selected is a little darker, but it must not look disabled.
        const float opacityWhenNotSelected = 0.8f;
        isSelected = select;
        button.IsChosen = select;
        button.BackgroundName = select ? "button secondary" : "button HUD";
        button.Caption!.Color = Color.White.WithOpacity(select ? 1f : opacityWhenNotSelected);
    }

    public bool IsSelected() => isSelected;
}
