namespace Vellicor.Game;

/// <summary>A row for an option, with buttons, a slider or a switch. It shows the stored value, and stores the new one when the player applies the page.</summary>
public sealed class OptionItem : Component, iOptionButton
{
    public const float Height = 72f;
    const float TitleWidth = 176f;
    const float Gap = 8f;
    const float ChoiceHeight = 56f;

    OptionRow row = null!;    // Create sets it.

    // An option has either buttons, or a slider, or a switch.
    readonly List<OptionButton> optionButton = [];
    Slider? slider;
    Toggle? toggle;

    public static OptionItem[] Build(Body body, params ReadOnlySpan<OptionRow> rows)
    {
        var items = new OptionItem[rows.Length];
        for (int i = 0; i < rows.Length; i++)
            items[i] = Build(body.Object, body.ReserveBox(Height), rows[i]);
        return items;
    }

    /// <summary>Shows the stored value.</summary>
    public void Init()
    {
        if (slider is not null)
        {
            slider.Value = GameOption.GetOptionSliderValue(row.Option);
            return;
        }
        if (toggle is not null)
        {
            toggle.IsOn = GameOption.GetOptionValue(row.Option).ToBool();
            return;
        }
        for (int i = 0; i < optionButton.Count; i++)
            optionButton[i].SetSelect(i == GetStoredChoice());
    }

    /// <summary>The index of the stored choice. If another option switches this one on, the first choice means "off" and the values follow after it.</summary>
    int GetStoredChoice()
    {
        int value = GameOption.GetOptionValue(row.Option);
        if (row.TurnedOnBy is null)
            return value;
        bool isOn = GameOption.GetOptionValue(row.TurnedOnBy.Value).ToBool();
        return isOn ? value + 1 : 0;
    }

    public void SetSelect(OptionButton button)
    {
        SoundManager.PlayButtonClick();
        foreach (OptionButton choice in optionButton)
            choice.SetSelect(choice == button);
    }

    /// <summary>Stores the value that the player has chosen.</summary>
    public void Apply()
    {
        if (slider is not null)
            GameOption.SetOptionValue(row.Option, slider.Value);
        else if (toggle is not null)
            GameOption.SetOptionValue(row.Option, toggle.IsOn ? 1 : 0);
        else
            StoreChoice(Math.Max(0, optionButton.FindIndex(choice => choice.IsSelected())));
    }

    void StoreChoice(int choice)
    {
        if (row.HoldsFromNextStart)
        {
            GameOption.SetForNextStart(row.Option, choice);
            return;
        }
        if (row.TurnedOnBy is null)
        {
            GameOption.SetOptionValue(row.Option, choice);
            return;
        }
        // The first choice only switches the option off. Its value stays for the time when it is switched on again.
        bool isOn = choice > 0;
        GameOption.SetOptionValue(row.TurnedOnBy.Value, isOn ? 1 : 0);
        if (isOn)
            GameOption.SetOptionValue(row.Option, choice - 1);
    }

    /// <summary>Builds an option with many choices, whose buttons lie in several lines.</summary>
    public static OptionItem BuildGrid(Body body, OptionRow row, int columns)
    {
        int lineCount = (row.Choices.Length + columns - 1) / columns;
        Rect box = body.ReserveBox(lineCount * (ChoiceHeight + Gap));
        OptionItem item = Create(body.Object, box, row);
        float buttonWidth = (box.Width - (columns - 1) * Gap) / columns;
        for (int i = 0; i < row.Choices.Length; i++)
        {
            int column = i % columns;
            int line = i / columns;
            item.AddChoice(i, new Rect(column * (buttonWidth + Gap), line * (ChoiceHeight + Gap), buttonWidth, ChoiceHeight));
        }
        return item;
    }

    static OptionItem Build(SceneObject parent, Rect box, OptionRow row)
    {
        OptionItem item = Create(parent, box, row);
        Kit.NineSlice(item.Object, new Rect(0f, 0f, box.Width, Height), "well");
        var titleBox = new Rect(14f, 4f, TitleWidth - 26f, Height - 8f);
        Kit.Label(item.Object, titleBox, OptionalTranslation.TranslateIfKnown(row.Title), Theme.ValueName with { Size = 19f });

        var controlBox = new Rect(TitleWidth, (Height - ChoiceHeight) / 2f, box.Width - TitleWidth - Gap, ChoiceHeight);
        if (row.Switch.Length > 0)
            item.AddSwitch(controlBox);
        else if (row.Choices.Length == 0)
            item.AddSlider(controlBox);
        else
            item.AddChoices(controlBox);
        return item;
    }

    void AddSwitch(Rect box)
    {
        Rect textBox = box with { Width = box.Width - Kit.ToggleWidth - 12f };
        Kit.TranslatedLabel(Object, textBox, row.Switch, Theme.Value with { Size = 18f });
        toggle = Kit.Toggle(Object, box.Right - Kit.ToggleWidth, (Height - Kit.ToggleHeight) / 2f, changed: null);
    }

    void AddSlider(Rect box)
    {
        const float margin = 20f;
        slider = Kit.Slider(Object, new Rect(box.X + margin, box.Y, box.Width - 2f * margin, box.Height), changed: null);
    }

    void AddChoices(Rect box)
    {
        int count = row.Choices.Length;
        float buttonWidth = (box.Width - (count - 1) * Gap) / count;
        for (int i = 0; i < count; i++)
            AddChoice(i, new Rect(box.X + i * (buttonWidth + Gap), box.Y, buttonWidth, box.Height));
    }

    static OptionItem Create(SceneObject parent, Rect box, OptionRow row)
    {
        OptionItem item = Kit.Panel(parent, row.Option.ToString(), box).Object.AddComponent<OptionItem>();
        item.row = row;
        return item;
    }

    void AddChoice(int index, Rect box) => optionButton.Add(OptionButton.Build(Object, box, row.Choices[index].ToString(), this));
}
