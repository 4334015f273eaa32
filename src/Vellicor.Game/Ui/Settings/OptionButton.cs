namespace Vellicor.Game;

/// <summary>A button for one of the values that an option can have.</summary>
public sealed class OptionButton : Component
{
    KitButton button = null!;    // Build sets it.
    bool selected;

    /// <param name="title">The name of the value in the player's language.</param>
    /// <param name="row">The row of the option, which is told when the button is clicked.</param>
    public static OptionButton Build(SceneObject parent, Rect box, string title, iOptionButton row)
    {
        KitButton button = Kit.Button(parent, box, "", clicked: null);
        OptionButton choice = button.Object.AddComponent<OptionButton>();
        choice.button = button;
        button.Caption!.Text = title;
        button.Caption.Style = button.Caption.Style with { Size = 19f };
        button.Clicked = () => row.SetSelect(choice);
        choice.SetSelect(false);
        return choice;
    }

    public void SetSelect(bool select)
    {
        selected = select;
        button.IsChosen = select;
        // The buttons of the other values are less bright, but must not look disabled.
        button.Kind = select ? "button secondary" : "button HUD";
        button.Caption!.Color = Color.White.WithOpacity(select ? 1f : 0.8f);
    }

    public bool IsSelected() => selected;
}
