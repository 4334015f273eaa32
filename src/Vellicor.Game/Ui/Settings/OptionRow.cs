namespace Vellicor.Game;

/// <summary>
/// A row for an option, with buttons, a slider or a switch. The row shows the stored value. A new value is stored when the player applies the
/// changes of the window.
/// </summary>
public sealed class OptionRow : Component, iOptionButton
{
    public const float Height = 72f;

    /// <summary>If an option can be switched off, its first choice is "off", and its values follow.</summary>
    const int OffChoice = 0, FirstChoiceAfterOff = 1;

    const float TitleWidth = 176f;
    const float Gap = 8f;
    const float ChoiceHeight = 56f;

    OptionDefinition definition = null!;    // Create sets it.

    /// <summary>The buttons for the values of the option. Empty if the option has a slider or a switch instead.</summary>
    readonly List<OptionButton> choiceButtons = [];
    Slider? slider;
    Toggle? toggle;

    public static OptionRow[] Build(Body body, params ReadOnlySpan<OptionDefinition> definitions)
    {
        var optionRows = new OptionRow[definitions.Length];
        for (int i = 0; i < definitions.Length; i++)
            optionRows[i] = Build(body.Object, body.ReserveBox(Height), definitions[i]);
        return optionRows;
    }

    public void ShowStoredValue()
    {
        if (slider is not null)
        {
            slider.Value = GameOption.GetOptionSliderValue(definition.Option);
            return;
        }
        if (toggle is not null)
        {
            toggle.IsOn = GameOption.GetOptionValue(definition.Option).ToBool();
            return;
        }
        int storedChoice = GetStoredChoice();
        for (int i = 0; i < choiceButtons.Count; i++)
            choiceButtons[i].SetSelect(i == storedChoice);
    }

    /// <summary>
    /// The index of the choice that belongs to the stored values. If the option is switched off, this is the choice "off", whatever the option's own value is.
    /// </summary>
    int GetStoredChoice()
    {
        int value = GameOption.GetOptionValue(definition.Option);
        eOptionType? onOffOption = definition.TurnedOnBy;
        if (onOffOption is null)
            return value;
        bool isOn = GameOption.GetOptionValue(onOffOption.Value).ToBool();
        return isOn ? FirstChoiceAfterOff + value : OffChoice;
    }

    public void SetSelect(OptionButton button)
    {
        SoundManager.PlayButtonClick();
        foreach (OptionButton choice in choiceButtons)
            choice.SetSelect(choice == button);
    }

    /// <summary>Stores the value that the player has chosen.</summary>
    public void Apply()
    {
        if (slider is not null)
        {
            GameOption.SetOptionValue(definition.Option, slider.Value);
        }
        else if (toggle is not null)
        {
            GameOption.SetOptionValue(definition.Option, toggle.IsOn ? 1 : 0);
        }
        else
        {
            int selectedIndex = choiceButtons.FindIndex(button => button.IsSelected());
            StoreChoice(Math.Max(0, selectedIndex));
        }
    }

    void StoreChoice(int choice)
    {
        if (definition.TakesEffectAtNextStart)
        {
            GameOption.SetForNextStart(definition.Option, choice);
            return;
        }
        eOptionType? onOffOption = definition.TurnedOnBy;
        if (onOffOption is null)
        {
            GameOption.SetOptionValue(definition.Option, choice);
            return;
        }
        // The choice "off" is stored in a second option and doesn't change the value of this one.
        bool isOn = choice != OffChoice;
        GameOption.SetOptionValue(onOffOption.Value, isOn ? 1 : 0);
        if (isOn)
        {
            int value = choice - FirstChoiceAfterOff;
            GameOption.SetOptionValue(definition.Option, value);
        }
    }

    /// <summary>Builds an option with many choices, whose buttons lie in several lines.</summary>
    public static OptionRow BuildGrid(Body body, OptionDefinition definition, int columns)
    {
        int lineCount = Util.DivideRoundingUp(definition.Choices.Length, columns);
        Rect box = body.ReserveBox(lineCount * (ChoiceHeight + Gap));
        OptionRow optionRow = Create(body.Object, box, definition);
        float buttonWidth = (box.Width - (columns - 1) * Gap) / columns;
        for (int i = 0; i < definition.Choices.Length; i++)
        {
            int column = i % columns;
            int line = i / columns;
            optionRow.AddChoice(i, new Rect(column * (buttonWidth + Gap), line * (ChoiceHeight + Gap), buttonWidth, ChoiceHeight));
        }
        return optionRow;
    }

    static OptionRow Build(SceneObject parent, Rect box, OptionDefinition definition)
    {
        OptionRow optionRow = Create(parent, box, definition);
        Kit.NineSlice(optionRow.Object, new Rect(0f, 0f, box.Width, Height), "well");
        var titleBox = new Rect(14f, 4f, TitleWidth - 26f, Height - 8f);
        Kit.Label(optionRow.Object, titleBox, OptionalTranslation.TranslateIfKnown(definition.Title), Theme.ValueName with { Size = 19f });

        var controlBox = new Rect(TitleWidth, (Height - ChoiceHeight) / 2f, box.Width - TitleWidth - Gap, ChoiceHeight);
        bool hasSwitch = definition.SwitchCaption.Length > 0;
        bool hasChoices = definition.Choices.Length > 0;
        if (hasSwitch)
            optionRow.AddSwitch(controlBox);
        else if (hasChoices)
            optionRow.AddChoices(controlBox);
        else
            optionRow.AddSlider(controlBox);
        return optionRow;
    }

    void AddSwitch(Rect box)
    {
        Rect textBox = box with { Width = box.Width - Kit.ToggleWidth - 12f };
        Kit.TranslatedLabel(Object, textBox, definition.SwitchCaption, Theme.Value with { Size = 18f });
        toggle = Kit.Toggle(Object, box.Right - Kit.ToggleWidth, (Height - Kit.ToggleHeight) / 2f, onChanged: null);
    }

    void AddSlider(Rect box)
    {
        const float margin = 20f;
        slider = Kit.Slider(Object, new Rect(box.X + margin, box.Y, box.Width - 2f * margin, box.Height), onChanged: null);
    }

    void AddChoices(Rect box)
    {
        int count = definition.Choices.Length;
        float buttonWidth = (box.Width - (count - 1) * Gap) / count;
        for (int i = 0; i < count; i++)
            AddChoice(i, new Rect(box.X + i * (buttonWidth + Gap), box.Y, buttonWidth, box.Height));
    }

    static OptionRow Create(SceneObject parent, Rect box, OptionDefinition definition)
    {
        OptionRow optionRow = Kit.Panel(parent, definition.Option.ToString(), box).Object.AddComponent<OptionRow>();
        optionRow.definition = definition;
        return optionRow;
    }

    void AddChoice(int index, Rect box) => choiceButtons.Add(OptionButton.Build(Object, box, definition.Choices[index].ToString(), this));
}
