namespace Vellicor.Game;

/// <summary>A button that opens a list of choices below it.</summary>
public sealed class DropDown : Component
{
    const float RowHeight = 52f, Padding = 10f;

    readonly List<string> choices = [];
    KitButton button = null!;    // bound by Build
    Sprite arrow = null!;
    Panel? open;

    sealed class Shared
    {
        public DropDown? opened;
    }

    static Shared shared => World.Current.GetSharedState<Shared>();

    /// <summary>The back key closes an open list before anything else.</summary>
    /// <returns>Whether there was one.</returns>
    public static bool CloseOpened()
    {
        bool isOpen = shared.opened is { } list && list.open.Exists();
        if (isOpen)
            shared.opened!.Close();
        return isOpen;
    }

    /// <summary>Told when the player chose; not when the code did.</summary>
    public Action<int>? Changed { get; set; }

    public int Chosen
    {
        get;
        set
        {
            field = value;
            button.Caption!.Text = (uint)value < (uint)choices.Count ? choices[value] : "";
        }
    }

    /// <summary>The choices as they are shown.</summary>
    public void Fill(IEnumerable<string> texts, int chosen)
    {
        choices.Clear();
        choices.AddRange(texts);
        Chosen = chosen;
    }

    internal static DropDown Build(SceneObject parent, Rect box)
    {
        KitButton button = KitButton.Build(parent, box with { Height = RowHeight }, "button secondary", clicked: null);
        DropDown list = button.Object.AddComponent<DropDown>();
        button.Caption = Kit.Label(button.Content, new Rect(18f, 0f, box.Width - 66f, RowHeight - 2f), "", Theme.Button with { Size = 20f });
        list.arrow = Kit.Icon(button.Content, new Rect(box.Width - 44f, 12f, 28f, 28f), "down");
        list.button = button;
        button.Clicked = list.OnClick_Open;
        return list;
    }

    protected override void OnDeactivate() => Close();

    void OnClick_Open()
    {
        SoundManager.PlayButtonClick();
        if (open.Exists())
            Close();
        else
            Open();
    }

    /// <summary>The open list lies over windows, and a touch beside it closes it.</summary>
    void Open()
    {
        Panel cover = Kit.Panel(CanvasLayer.Get(eCanvasLayer.Hints), "drop-down", new Rect(0f, 0f, Canvas.Width, Canvas.Height));
        cover.BlocksTouches = true;
        cover.Object.DrawOrder = int.MaxValue;
        cover.Object.AddComponent<Button>().Clicked = Close;
        float width = button.Size.X, height = choices.Count * RowHeight + 2f * Padding;
        Rect place = Object.GetCanvasBounds();
        float y = place.Y + RowHeight + 4f;
        if (y + height > Canvas.Height)
            y = place.Y - height - 4f;
        Sprite plate = Kit.NineSlice(cover.Object, new Rect(place.X, y, width, height), "tooltip");
        for (int i = 0; i < choices.Count; i++)
            AddRow(plate.Object, i, new Rect(Padding, Padding + i * RowHeight, width - 2f * Padding, RowHeight));
        open = cover;
        shared.opened = this;
        arrow.SpriteName = "up";
    }

    void AddRow(SceneObject plate, int index, Rect box)
    {
        const float plain = 0.24f, current = 0.66f;
        Panel row = Kit.Panel(plate, "choice", box);
        Sprite back = Kit.NineSlice(row.Object, new Rect(0f, 2f, box.Width, box.Height - 4f), "drop-down row");
        back.Color = Color.White.WithOpacity(index == Chosen ? current : plain);
        Kit.Label(row.Object, new Rect(16f, 0f, box.Width - 32f, box.Height), choices[index],
            Theme.Value with { Color = index == Chosen ? Theme.Caption : Theme.Parchment });
        row.Object.AddComponent<Button>().Clicked = () => Choose(index);
    }

    void Choose(int index)
    {
        SoundManager.PlayButtonClick();
        Close();
        if (index == Chosen)
            return;
        Chosen = index;
        Changed?.Invoke(index);
    }

    void Close()
    {
        if (open.Exists())
            open.Object.Destroy();
        open = null;
        arrow.SpriteName = "down";
    }
}

public static partial class Kit
{
    public static DropDown DropDown(SceneObject parent, Rect box) => Game.DropDown.Build(parent, box);
}
