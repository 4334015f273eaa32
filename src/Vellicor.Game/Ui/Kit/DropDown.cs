namespace Vellicor.Game;

/// <summary>A button that shows the chosen one of several texts. A touch opens the list of all of them.</summary>
public sealed class DropDown : Component
{
    const float RowHeight = 52f, Padding = 10f;

    readonly List<string> choices = [];
    KitButton button = null!;    // assigned by Build
    Sprite arrow = null!;

    /// <summary>Covers the canvas and contains the open list; null while the list is closed.</summary>
    Panel? openCover;

    /// <summary>The state that all drop-downs share: only one list can be open at a time.</summary>
    sealed class Shared
    {
        public DropDown? opened;
    }

    static Shared shared => World.Current.GetSharedState<Shared>();

    /// <summary>Closes the open list when the back key is pressed.</summary>
    /// <returns>Whether a list was open.</returns>
    public static bool TryCloseOpenList()
    {
        DropDown? opened = shared.opened;
        if (opened is null || !opened.openCover.Exists())
            return false;
        opened.Close();
        return true;
    }

    /// <summary>Called with the index of the text that the player has chosen.</summary>
    public Action<int>? Changed { get; set; }

    /// <summary>Index of the chosen text. Setting it doesn't call <see cref="Changed"/>.</summary>
    public int ChosenIndex
    {
        get;
        set
        {
            field = value;
            bool exists = value >= 0 && value < choices.Count;
            button.Caption!.Text = exists ? choices[value] : "";
        }
    }

    /// <param name="texts">The choices; already translated.</param>
    /// <param name="chosen">Index of the text that is chosen at first.</param>
    public void Fill(IEnumerable<string> texts, int chosen)
    {
        choices.Clear();
        choices.AddRange(texts);
        ChosenIndex = chosen;
    }

    internal static DropDown Build(SceneObject parent, Rect box)
    {
        const float captionLeft = 18f, arrowSize = 28f, arrowTop = 12f, arrowDistanceFromRight = 44f, gap = 4f;
        KitButton button = KitButton.Build(parent, box with { Height = RowHeight }, "button secondary", onClicked: null);
        DropDown dropDown = button.Object.AddComponent<DropDown>();
        dropDown.button = button;
        var captionBox = new Rect(captionLeft, 0f, box.Width - captionLeft - arrowDistanceFromRight - gap, RowHeight - 2f);
        button.Caption = Kit.Label(button.Face, captionBox, "", Theme.Button with { Size = 20f });
        var arrowBox = new Rect(box.Width - arrowDistanceFromRight, arrowTop, arrowSize, arrowSize);
        dropDown.arrow = Kit.Icon(button.Face, arrowBox, "down");
        button.Clicked = dropDown.OnClick_Open;
        return dropDown;
    }

    protected override void OnDeactivate() => Close();

    void OnClick_Open()
    {
        SoundManager.PlayButtonClick();
        if (openCover.Exists())
            Close();
        else
            Open();
    }

    /// <summary>Opens the list over all windows. A touch beside the list closes it.</summary>
    void Open()
    {
        Panel cover = Kit.Panel(CanvasLayer.Get(eCanvasLayer.Hints), "drop-down", new Rect(0f, 0f, Canvas.Width, Canvas.Height));
        cover.BlocksTouches = true;
        cover.Object.DrawOrder = int.MaxValue;
        cover.Object.AddComponent<Button>().Clicked = Close;

        Rect listBox = GetListBox();
        Sprite background = Kit.NineSlice(cover.Object, listBox, "tooltip");
        for (int i = 0; i < choices.Count; i++)
        {
            var rowBox = new Rect(Padding, Padding + i * RowHeight, listBox.Width - 2f * Padding, RowHeight);
            AddRow(background.Object, i, rowBox);
        }

        openCover = cover;
        shared.opened = this;
        arrow.SpriteName = "up";
    }

    /// <summary>The box of the open list on the canvas: below the button, or above it where there is no room below.</summary>
    Rect GetListBox()
    {
        const float gap = 4f;
        float height = choices.Count * RowHeight + 2f * Padding;
        Rect buttonBox = Object.GetCanvasBounds();
        float y = buttonBox.Y + RowHeight + gap;
        if (y + height > Canvas.Height)
            y = buttonBox.Y - height - gap;
        return new Rect(buttonBox.X, y, button.Size.X, height);
    }

    void AddRow(SceneObject list, int index, Rect box)
    {
        const float opacity = 0.24f, chosenOpacity = 0.66f, textMargin = 16f, gap = 2f;
        bool isChosen = index == ChosenIndex;
        Panel row = Kit.Panel(list, "choice", box);
        Sprite background = Kit.NineSlice(row.Object, new Rect(0f, gap, box.Width, box.Height - 2f * gap), "drop-down row");
        background.Color = Color.White.WithOpacity(isChosen ? chosenOpacity : opacity);
        TextStyle style = Theme.Value with { Color = isChosen ? Theme.Caption : Theme.Parchment };
        Kit.Label(row.Object, new Rect(textMargin, 0f, box.Width - 2f * textMargin, box.Height), choices[index], style);
        row.Object.AddComponent<Button>().Clicked = () => Choose(index);
    }

    void Choose(int index)
    {
        SoundManager.PlayButtonClick();
        Close();
        if (index == ChosenIndex)
            return;
        ChosenIndex = index;
        Changed?.Invoke(index);
    }

    void Close()
    {
        if (openCover.Exists())
            openCover.Object.Destroy();
        openCover = null;
        arrow.SpriteName = "down";
    }
}

public static partial class Kit
{
    public static DropDown DropDown(SceneObject parent, Rect box) => Game.DropDown.Build(parent, box);
}
