namespace Vellicor.Game;

/// <summary>One choice of an option.</summary>
public sealed class OptionButton : Component
{
    static readonly Color faded = Util.ToColor(163, 163, 163);
    const float FadedCaption = 120f / 255f;

    KitButton button = null!;    // bound by Build
    Sprite frame = null!;
    bool selected;

    /// <param name="title">Already translated.</param>
    public static OptionButton Build(SceneObject parent, Rect box, string title, iOptionButton row)
    {
        KitButton button = Kit.Button(parent, box, "", clicked: null);
        OptionButton choice = button.Object.Add<OptionButton>();
        (choice.button, choice.frame) = (button, button.Face.Child(0).Need<Sprite>());
        button.Caption!.Text = title;
        button.Caption.Style = button.Caption.Style with { Size = 19f };
        button.Clicked = () => row.SetSelect(choice);
        choice.SetSelect(false);
        return choice;
    }

    public void SetSelect(bool select)
    {
        selected = button.IsChosen = select;
        frame.Color = select ? Color.White : faded;
        button.Caption!.Color = Color.White.Fade(select ? 1f : FadedCaption);
    }

    public bool IsSelected() => selected;
}
