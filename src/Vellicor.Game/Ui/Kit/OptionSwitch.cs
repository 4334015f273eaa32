namespace Vellicor.Game;

/// <summary>A name with a switch. A touch on the name can mean something else than the switch.</summary>
public sealed class OptionSwitch : Component
{
    public const float Height = 56f;

    Toggle toggle = null!;    // bound by Build
    Label name = null!;
    Button? row;

    /// <summary>Already translated.</summary>
    public string Caption { set => name.Text = value; }

    public bool IsOn { get => toggle.IsOn; set => toggle.IsOn = value; }

    /// <summary>Its details are shown beside it.</summary>
    public bool IsChosen { set => name.Style = Theme.Value with { Color = value ? Theme.Gold : Theme.Parchment }; }

    /// <inheritdoc cref="KitButton.MarkWhile"/>
    public void MarkWhile(Func<bool> isDue) => Mark.Add(toggle.Object, Kit.ToggleWidth, isDue, off: 7f);    // leaves "OFF" to be read

    /// <summary>What a touch on the name does; null for nothing.</summary>
    public Action? NameClicked
    {
        set
        {
            row ??= name.Object.AddComponent<Button>();
            (row.Clicked, row.IsTouchable) = (value, value is not null);
        }
    }

    public static OptionSwitch Build(SceneObject parent, Rect box, string caption, Action<bool>? changed)
    {
        Panel panel = Kit.Panel(parent, "option", box with { Height = Height });
        OptionSwitch option = panel.Object.AddComponent<OptionSwitch>();
        Kit.NineSlice(panel.Object, new Rect(0f, 0f, box.Width, Height), "row");
        option.name = Kit.TranslatedLabel(panel.Object, new Rect(14f, 0f, box.Width - Kit.ToggleWidth - 28f, Height - 2f), caption, Theme.Value);
        option.toggle = Kit.Toggle(panel.Object, box.Width - Kit.ToggleWidth - 8f, (Height - Kit.ToggleHeight) / 2f, changed);
        return option;
    }

    /// <summary>Switches in two columns, one for each name.</summary>
    public static OptionSwitch[] BuildPairs(Body body, string[] names, Action<int, bool>? changed = null)
    {
        const float gap = 8f;
        var switches = new OptionSwitch[names.Length];
        for (int i = 0; i < names.Length; i += 2)
        {
            Rect row = body.TakeHeight(Height);
            float width = (row.Width - gap) / 2f;
            for (int column = 0; column < 2; column++)
            {
                int index = i + column;
                switches[index] = Build(body.Object, row with { X = row.X + column * (width + gap), Width = width },
                    names[index], isOn => changed?.Invoke(index, isOn));
            }
        }
        return switches;
    }
}
