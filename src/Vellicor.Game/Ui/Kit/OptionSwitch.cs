namespace Vellicor.Game;

/// <summary>A row with the name of an option and its switch. The name can be a button as well, see <see cref="NameClicked"/>.</summary>
public sealed class OptionSwitch : Component
{
    public const float Height = 56f;

    Toggle toggle = null!;    // assigned by Build
    Label nameLabel = null!;
    Button? nameButton;

    /// <summary>The name of the option; already translated.</summary>
    public string Caption { set => nameLabel.Text = value; }

    public bool IsOn { get => toggle.IsOn; set => toggle.IsOn = value; }

    /// <summary>Highlights the option whose details are shown beside the switches.</summary>
    public bool IsChosen { set => nameLabel.Style = Theme.Value with { Color = value ? Theme.Gold : Theme.Parchment }; }

    /// <summary>What a touch on the name does; null for nothing.</summary>
    public Action? NameClicked
    {
        set
        {
            nameButton ??= nameLabel.Object.AddComponent<Button>();
            nameButton.Clicked = value;
            nameButton.IsTouchable = value is not null;
        }
    }

    /// <summary>Shows a red dot on the switch for as long as it would be useful to press it.</summary>
    public void MarkWhile(Func<bool> isUseful)
    {
        const float distanceFromCorner = 7f;    // leaves the word "OFF" legible
        Mark.Add(toggle.Object, Kit.ToggleWidth, isUseful, distanceFromCorner);
    }

    /// <param name="caption">The Korean text, which the method translates.</param>
    /// <param name="onChanged">Called after the player has used the switch.</param>
    public static OptionSwitch Build(SceneObject parent, Rect box, string caption, Action<bool>? onChanged)
    {
        ListRow row = Kit.Row(parent, box with { Height = Height });
        OptionSwitch option = row.Object.AddComponent<OptionSwitch>();
        option.nameLabel = row.AddTitle(Locale.Text(caption));
        option.nameLabel.Style = Theme.Value;
        option.toggle = row.AddToggle(onChanged);
        return option;
    }

    /// <summary>Builds a switch for each name, in two columns.</summary>
    /// <param name="names">The Korean texts, which the method translates.</param>
    /// <param name="onChanged">Called with the index of the switch that the player has used.</param>
    public static OptionSwitch[] BuildPairs(Body body, string[] names, Action<int, bool>? onChanged = null)
    {
        const float gap = 8f;
        var switches = new OptionSwitch[names.Length];
        Rect lineBox = default;    // contains both switches of a line
        for (int i = 0; i < names.Length; i++)
        {
            int switchIndex = i;
            bool isLeft = i % 2 == 0;
            if (isLeft)
                lineBox = body.ReserveBox(Height);

            float width = (lineBox.Width - gap) / 2f;
            Rect leftBox = lineBox with { Width = width };
            Rect rightBox = leftBox with { X = lineBox.X + width + gap };
            switches[i] = Build(body.Object, isLeft ? leftBox : rightBox, names[i], isOn => onChanged?.Invoke(switchIndex, isOn));
        }
        return switches;
    }
}
