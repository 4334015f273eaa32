namespace Vellicor.Game;

/// <summary>A number with its name, and two buttons that lower and raise the number. A pressed button repeats its step.</summary>
public sealed class Stepper : Component
{
    public const float Height = 72f;

    const float ButtonSize = 56f, Inset = 8f, ValueWidth = 136f, NameLeft = 16f;

    KitButton minusButton = null!, plusButton = null!;    // assigned by Build
    Label valueLabel = null!;
    Func<int, string> getText = null!;
    Action onChangedByPlayer = null!;
    int min, max;
    bool isLocked;

    public int Value { get; private set; }

    /// <summary>Whether the buttons are disabled, whatever the value is.</summary>
    public bool IsLocked
    {
        set
        {
            isLocked = value;
            Refresh();
        }
    }

    /// <summary>Sets the value and its limits without calling the handler for changes.</summary>
    public void SetValueAndLimits(int value, int min, int max)
    {
        this.min = min;
        this.max = Math.Max(min, max);
        Value = Math.Clamp(value, this.min, this.max);
        Refresh();
    }

    internal static Stepper Build(SceneObject parent, Rect box, string name, Func<int, string> getText, Action onChangedByPlayer)
    {
        Panel panel = Kit.Panel(parent, "stepper", box with { Height = Height });
        Stepper stepper = panel.Object.AddComponent<Stepper>();
        stepper.getText = getText;
        stepper.onChangedByPlayer = onChangedByPlayer;

        float plusX = box.Width - Inset - ButtonSize;
        float valueX = plusX - ValueWidth;
        float minusX = valueX - ButtonSize;
        Kit.NineSlice(panel.Object, panel.Box, "well");
        Kit.TranslatedLabel(panel.Object, new Rect(NameLeft, 0f, minusX - NameLeft - Inset, Height), name, Theme.ValueName);
        stepper.minusButton = stepper.BuildButton(minusX, "minus", step: -1);
        stepper.valueLabel = Kit.Label(panel.Object, new Rect(valueX, 0f, ValueWidth, Height), "", Theme.Amount, TextAlign.Centre);
        stepper.plusButton = stepper.BuildButton(plusX, "plus", step: 1);
        return stepper;
    }

    KitButton BuildButton(float x, string icon, int step)
    {
        KitButton button = Kit.SquareButton(Object, new Rect(x, Inset, ButtonSize, ButtonSize), icon, onClicked: null, "button secondary");
        HeldRepeat.Add(button, () =>
        {
            ChangeByPlayer(step);
            const bool mayRepeat = true;
            return mayRepeat;
        });
        button.AcceptsRapidClicks = true;
        return button;
    }

    void ChangeByPlayer(int step)
    {
        SetValueAndLimits(Value + step, min, max);
        onChangedByPlayer();
    }

    void Refresh()
    {
        valueLabel.Text = getText(Value);
        minusButton.IsEnabled = !isLocked && Value > min;
        plusButton.IsEnabled = !isLocked && Value < max;
    }
}

public static partial class Kit
{
    /// <param name="name">The Korean text, which the method translates.</param>
    /// <param name="getText">Returns the text that is shown for a value.</param>
    /// <param name="onChanged">Called after the player has changed the value.</param>
    public static Stepper Stepper(SceneObject parent, Rect box, string name, Func<int, string> getText, Action onChanged) =>
        Game.Stepper.Build(parent, box, name, getText, onChanged);
}
