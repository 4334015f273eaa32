namespace Vellicor.Game;

/// <summary>A number between two limits, with a button on each side that goes on while it is held. The name stands on the left.</summary>
public sealed class Stepper : Component
{
    public const float Height = 72f;
    const float ButtonSize = 56f, Inset = 8f, ValueWidth = 136f;

    KitButton minus = null!, plus = null!;    // bound by Build
    Label label = null!;
    Func<int, string> text = null!;
    Action changed = null!;
    (int Least, int Most) range;
    bool isLocked;

    public int Value { get; private set; }

    /// <summary>The number stays as it is for now.</summary>
    public bool IsLocked
    {
        set
        {
            isLocked = value;
            Refresh();
        }
    }

    /// <summary>Nobody is told: the window that sets it shows the rest itself.</summary>
    public void SetWithoutNotifying(int value, int least, int most)
    {
        range = (least, Math.Max(least, most));
        Value = Math.Clamp(value, range.Least, range.Most);
        Refresh();
    }

    internal static Stepper Build(SceneObject parent, Rect box, string name, Func<int, string> text, Action changed)
    {
        Panel panel = Kit.Panel(parent, "stepper", box with { Height = Height });
        Stepper stepper = panel.Object.AddComponent<Stepper>();
        (stepper.text, stepper.changed) = (text, changed);
        Kit.NineSlice(panel.Object, new Rect(0f, 0f, box.Width, Height), "well");
        float right = box.Width - Inset - ButtonSize, middle = right - ValueWidth, left = middle - ButtonSize;
        Kit.TranslatedLabel(panel.Object, new Rect(16f, 0f, left - 24f, Height), name, Theme.ValueName);
        stepper.minus = Kit.SquareButton(panel.Object, new Rect(left, Inset, ButtonSize, ButtonSize), "minus", clicked: null, "button secondary");
        stepper.label = Kit.Label(panel.Object, new Rect(middle, 0f, ValueWidth, Height), "", Theme.Amount, TextAlign.Centre);
        stepper.plus = Kit.SquareButton(panel.Object, new Rect(right, Inset, ButtonSize, ButtonSize), "plus", clicked: null, "button secondary");
        HeldRepeat.Add(stepper.minus, () => stepper.Change(-1));
        HeldRepeat.Add(stepper.plus, () => stepper.Change(1));
        stepper.minus.AllowsRapidTouches = stepper.plus.AllowsRapidTouches = true;
        return stepper;
    }

    bool Change(int by)
    {
        SetWithoutNotifying(Value + by, range.Least, range.Most);
        changed();
        return true;
    }

    void Refresh()
    {
        label.Text = text(Value);
        minus.IsEnabled = !isLocked && Value > range.Least;
        plus.IsEnabled = !isLocked && Value < range.Most;
    }
}

public static partial class Kit
{
    /// <param name="name">Source text.</param>
    /// <param name="text">How a number is written.</param>
    /// <param name="changed">The player has chosen another one.</param>
    public static Stepper Stepper(SceneObject parent, Rect box, string name, Func<int, string> text, Action changed) =>
        Game.Stepper.Build(parent, box, name, text, changed);
}
