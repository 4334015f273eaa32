namespace Vellicor.Game;

/// <summary>What an item is chosen for.</summary>
/// <param name="Title">Source text.</param>
/// <param name="EmptyNote">Said when nothing fits; already translated.</param>
/// <param name="ItemChosen">Gets the item once the window has closed. The player still has it then.</param>
public sealed record ItemChoice(string Title, List<ItemInfo> Items, string EmptyNote, Action<ItemInfo> ItemChosen)
{
    /// <summary>What is wanted, said above the list; already translated. Only the window for exchanges has room for it.</summary>
    public string Requirement { get; init; } = "";

    /// <summary>Explained behind the question mark; source text, empty for none.</summary>
    public string HelpText { get; init; } = "";

    /// <summary>Asked before an item is taken; already translated. After a no, the player may choose another one.</summary>
    public Func<ItemInfo, string>? GetQuestion { get; init; }

    /// <summary>A mark has led here, and goes on to these.</summary>
    public Predicate<ItemInfo> IsMarked { get; init; } = _ => false;

    /// <summary>What stands below an item's name; its stats when not given.</summary>
    public Func<ItemInfo, string> GetDescription { get; init; } =
        item => string.Join("  ", ItemStatLine.Of(item, item.itemID).Select(line => Phrase.WithoutLineBreaks($"{line.Name} {line.Value}")));
}

/// <summary>Offers some of the player's items for a purpose. A touch on the picture tells what it is, the button chooses.</summary>
public sealed class ItemPicker : Component, iShow<ItemChoice>
{
    ListPanel list = null!;    // bound by Build
    Label? wanted;
    KitButton help = null!;
    ItemChoice choice = null!;

    [Window(eMessageBoxType.SynthesisItemSelect)]
    [Window(eMessageBoxType.SocketItemSelect)]
    [Window(eMessageBoxType.SelectEnchantScroll)]
    [Window(eMessageBoxType.CubeItemSelect)]
    [Window(eMessageBoxType.SelectPotionUI)]
    public static SceneObject Build() => Build(tellsWanted: false);

    [Window(eMessageBoxType.WorldMapItemSelect)]
    public static SceneObject BuildForExchange() => Build(tellsWanted: true);

    static SceneObject Build(bool tellsWanted) => Kit.Window<ItemPicker>("선택", (window, body) =>
    {
        if (tellsWanted)
            window.wanted = Kit.Label(body.Object, body.TakeHeight(60f), "", Theme.Body with { Size = 20f }, TextAlign.Centre, TextFit.Wrap);
        window.list = body.List(tellsWanted ? 544f : 616f);
        body.TitleButton("question", window.OnClick_Help, button => window.help = button);
    }, WindowSize.Tall);

    public void Show(ItemChoice choice)
    {
        this.choice = choice;
        Object.SetTitle(Locale.Text(choice.Title));
        if (wanted is not null)
            wanted.Text = choice.Requirement;
        help.Object.SetActive(choice.HelpText.Length > 0);
        list.Clear();
        list.EmptyNote = choice.EmptyNote;
        foreach (ItemInfo item in choice.Items)
            AddRow(item);
        list.Reposition();
    }

    void AddRow(ItemInfo item)
    {
        item.SetData();
        ListRow row = Kit.Row(list.Content, list.RowWidth);
        ItemCell cell = row.AddCell();
        cell.Show(item.ToCell());
        cell.Explain(item);
        row.AddTitle(item.GetItemNameBBCode(needShort: false));
        row.AddLine(choice.GetDescription(item), TextFit.WrapAndShrink).Style = Theme.Hint with { Size = 17f, LineHeight = 1.15f };
        row.AddButton("선택", () =>
        {
            SoundManager.PlayButtonClick();
            if (choice.GetQuestion is { } question)
                Question.Ask(question(item), () => Choose(item));
            else
                Choose(item);
        }).MarkWhile(() => choice.IsMarked(item));
    }

    void Choose(ItemInfo item)
    {
        if (!Ownership.CheckStillOwned(item))
        {
            choice.Items.Remove(item);
            Show(choice);
            return;
        }
        this.CloseContainingWindow(eMessageBoxResult.Confirm);
        choice.ItemChosen(item);
    }

    void OnClick_Help()
    {
        SoundManager.PlayButtonClick();
        MessageBoxManager.Instance.Show(null, eMessageBoxType.SimpleOK, Locale.Text(choice.HelpText));
    }
}
