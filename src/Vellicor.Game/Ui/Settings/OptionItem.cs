namespace Vellicor.Game;

/// <summary>One row of an option page: it shows the stored value, and writes it back when the player applies the page.</summary>
public sealed class OptionItem : Component, iOptionButton
{
    public const float Height = 72f;
    const float TitleWidth = 176f, Gap = 8f, ChoiceHeight = 56f;

    readonly List<OptionButton> optionButton = [];
    OptionRow row = null!;    // bound by Build
    Slider? slider;
    Toggle? toggle;

    public static OptionItem[] Build(Body body, params ReadOnlySpan<OptionRow> rows)
    {
        var items = new OptionItem[rows.Length];
        for (int i = 0; i < rows.Length; i++)
            items[i] = Build(body.Object, body.TakeHeight(Height), rows[i]);
        return items;
    }

    /// <summary>Shows what is stored.</summary>
    public void Init()
    {
        if (slider is not null)
            slider.Value = GameOption.GetOptionSliderValue(row.Option);
        else if (toggle is not null)
            toggle.IsOn = GameOption.GetOptionValue(row.Option).ToBool();
        else
            for (int i = 0; i < optionButton.Count; i++)
                optionButton[i].SetSelect(i == StoredChoice());
    }

    int StoredChoice() => row.TurnedOnBy is not { } master ? GameOption.GetOptionValue(row.Option)
        : GameOption.GetOptionValue(master).ToBool() ? GameOption.GetOptionValue(row.Option) + 1 : 0;

    public void SetSelect(OptionButton button)
    {
        SoundManager.PlayButtonClick();
        foreach (OptionButton choice in optionButton)
            choice.SetSelect(choice == button);
    }

    public void Apply()
    {
        if (slider is not null)
            GameOption.SetOptionValue(row.Option, slider.Value);
        else if (toggle is not null)
            GameOption.SetOptionValue(row.Option, toggle.IsOn ? 1 : 0);
        else
            Store(Math.Max(0, optionButton.FindIndex(choice => choice.IsSelected())));
    }

    void Store(int choice)
    {
        if (row.HoldsFromNextStart)
        {
            GameOption.SetForNextStart(row.Option, choice);
            return;
        }
        if (row.TurnedOnBy is { } master)
            GameOption.SetOptionValue(master, choice > 0 ? 1 : 0);
        if (row.TurnedOnBy is null || choice > 0)
            GameOption.SetOptionValue(row.Option, row.TurnedOnBy is null ? choice : choice - 1);
    }

    /// <summary>The choices in rows and columns, for an option with many.</summary>
    public static OptionItem BuildGrid(Body body, OptionRow row, int columns)
    {
        int lines = (row.Choices.Length + columns - 1) / columns;
        Rect box = body.TakeHeight(lines * (ChoiceHeight + Gap));
        OptionItem item = Begin(body.Object, box, row);
        float width = (box.Width - (columns - 1) * Gap) / columns;
        for (int i = 0; i < row.Choices.Length; i++)
            item.AddChoice(i, new Rect(i % columns * (width + Gap), i / columns * (ChoiceHeight + Gap), width, ChoiceHeight));
        return item;
    }

    static OptionItem Build(SceneObject parent, Rect box, OptionRow row)
    {
        OptionItem item = Begin(parent, box, row);
        Kit.NineSlice(item.Object, new Rect(0f, 0f, box.Width, Height), "well");
        Kit.Label(item.Object, new Rect(14f, 4f, TitleWidth - 26f, Height - 8f), OptionalTranslation.TranslateIfKnown(row.Title), Theme.ValueName with { Size = 19f });
        var room = new Rect(TitleWidth, (Height - ChoiceHeight) / 2f, box.Width - TitleWidth - Gap, ChoiceHeight);
        if (row.Switch.Length > 0)
        {
            Kit.TranslatedLabel(item.Object, room with { Width = room.Width - Kit.ToggleWidth - 12f }, row.Switch, Theme.Value with { Size = 18f });
            item.toggle = Kit.Toggle(item.Object, room.Right - Kit.ToggleWidth, (Height - Kit.ToggleHeight) / 2f, changed: null);
        }
        else if (row.Choices.Length == 0)
            item.slider = Kit.Slider(item.Object, new Rect(room.X + 20f, room.Y, room.Width - 40f, room.Height), changed: null);
        else
        {
            float width = (room.Width - (row.Choices.Length - 1) * Gap) / row.Choices.Length;
            for (int i = 0; i < row.Choices.Length; i++)
                item.AddChoice(i, new Rect(room.X + i * (width + Gap), room.Y, width, room.Height));
        }
        return item;
    }

    static OptionItem Begin(SceneObject parent, Rect box, OptionRow row)
    {
        OptionItem item = Kit.Panel(parent, row.Option.ToString(), box).Object.AddComponent<OptionItem>();
        item.row = row;
        return item;
    }

    void AddChoice(int index, Rect box) => optionButton.Add(OptionButton.Build(Object, box, row.Choices[index].ToString(), this));
}
