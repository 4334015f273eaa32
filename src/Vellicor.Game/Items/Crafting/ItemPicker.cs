namespace Vellicor.Game;

/// <summary>What an <see cref="ItemPicker"/> shows: the items among which the player chooses one, and what happens with the chosen item.</summary>
/// <param name="Title">The window's title in Korean.</param>
/// <param name="EmptyNote">What the window says if there is no item to choose, in the player's language.</param>
/// <param name="OnItemChosen">Called with the chosen item after the window has closed. The item still belongs to the player then.</param>
public sealed record ItemChoice(string Title, List<ItemInfo> Items, string EmptyNote, Action<ItemInfo> OnItemChosen)
{
    /// <summary>Where the player gets such items, in his language. The window says so if there is no item to choose. Empty if there is no certain place.</summary>
    public string Source { get; init; } = "";

    /// <summary>Says which items the player can choose, in his language. This is only shown when he chooses items for an exchange on the world map.</summary>
    public string Requirement { get; init; } = "";

    /// <summary>The Korean text that the button with the question mark shows. Without a text there is no such button.</summary>
    public string HelpText { get; init; } = "";

    /// <summary>Returns a question, in the player's language, that he has to confirm before an item counts as chosen.</summary>
    public Func<ItemInfo, string>? GetQuestion { get; init; }

    /// <summary>Whether the button of an item gets a mark, the red dot that recommends this item to the player.</summary>
    public Predicate<ItemInfo> IsMarked { get; init; } = _ => false;

    /// <summary>Returns the text below an item's name. Unless something else is set, these are the item's stats.</summary>
    public Func<ItemInfo, string> GetDescription { get; init; } = GetStats;

    static string GetStats(ItemInfo item)
    {
        IEnumerable<string> stats = ItemStatLine.GetLines(item, item.itemID).Select(line => Phrase.WithoutLineBreaks($"{line.Name} {line.Value}"));
        return string.Join("  ", stats);
    }
}

/// <summary>A window in which the player chooses one of his items. A touch on an item's picture shows its tooltip.</summary>
public sealed class ItemPicker : Component, iShow<ItemChoice>
{
    ListPanel list = null!;    // assigned by Build
    Label? requirementLabel;
    KitButton helpButton = null!;
    ItemChoice choice = null!;

    [Window(eWindowType.SynthesisItemSelect)]
    [Window(eWindowType.SocketItemSelect)]
    [Window(eWindowType.SelectEnchantScroll)]
    [Window(eWindowType.CubeItemSelect)]
    [Window(eWindowType.SelectPotionUI)]
    public static SceneObject Build() => Build(hasRequirement: false);

    [Window(eWindowType.WorldMapItemSelect)]
    public static SceneObject BuildForExchange() => Build(hasRequirement: true);

    static SceneObject Build(bool hasRequirement) => Kit.Window<ItemPicker>("선택", (window, body) =>
    {
        if (hasRequirement)
            window.requirementLabel = Kit.Label(body.Object, body.ReserveBox(60f), "", Theme.Body with { Size = 20f }, TextAlign.Centre, TextFit.Wrap);
        window.list = body.List(hasRequirement ? 544f : 616f);
        window.helpButton = body.TitleButton("question", window.OnClick_Help);
    }, WindowSize.Tall);

    public void Show(ItemChoice choice)
    {
        this.choice = choice;
        Object.SetTitle(Locale.Text(choice.Title));
        if (requirementLabel is not null)
            requirementLabel.Text = choice.Requirement;
        helpButton.Object.SetActive(choice.HelpText.Length > 0);

        list.Clear();
        list.EmptyNote = choice.Source.Length == 0 ? choice.EmptyNote : $"{choice.EmptyNote}\r\n{ItemTooltips.GetSourceText(choice.Source)}";
        foreach (ItemInfo item in choice.Items)
            AddRow(item);
        list.Reposition();
    }

    void AddRow(ItemInfo item)
    {
        item.ComputeStatLines();
        ListRow row = Kit.Row(list.Content, list.RowWidth);
        ItemCell cell = row.AddCell();
        cell.Show(item.GetCellContent());
        cell.ShowTooltipOnTouch(item);
        row.AddTitle(item.GetItemNameBBCode(needShort: false));
        Label description = row.AddLine(choice.GetDescription(item), TextFit.WrapAndShrink);
        description.Style = Theme.Hint with { Size = 17f, LineHeight = 1.15f };
        KitButton button = row.AddButton("선택", () => OnClick_Choose(item));
        button.MarkWhile(() => choice.IsMarked(item));
    }

    void OnClick_Choose(ItemInfo item)
    {
        SoundManager.PlayButtonClick();
        if (choice.GetQuestion is null)
            ChooseItem(item);
        else
            Question.Ask(choice.GetQuestion(item), () => ChooseItem(item));
    }

    /// <summary>
    /// Closes the window and reports the chosen item. If the player no longer has the item, the window stays open, and the item disappears from the list.
    /// </summary>
    void ChooseItem(ItemInfo item)
    {
        if (!Ownership.RequireStillOwned(item))
        {
            choice.Items.Remove(item);
            Show(choice);
            return;
        }
        this.CloseContainingWindow(eWindowResult.Confirm);
        choice.OnItemChosen(item);
    }

    void OnClick_Help()
    {
        SoundManager.PlayButtonClick();
        WindowManager.Instance.Show(caller: null, eWindowType.SimpleOK, Locale.Text(choice.HelpText));
    }
}
