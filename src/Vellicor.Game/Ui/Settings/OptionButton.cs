namespace Vellicor.Game;

/// <summary>One choice of an option.</summary>
public sealed class OptionButton : Component
{
    KitButton button = null!;    // bound by Build
    bool selected;

    /// <param name="title">Already translated.</param>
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
        selected = button.IsChosen = select;
        // The others can be chosen as well, so they don't look disabled.
        button.Kind = select ? "button secondary" : "button HUD";
        button.Caption!.Color = Color.White.WithOpacity(select ? 1f : 0.8f);
    }

    public bool IsSelected() => selected;
}
