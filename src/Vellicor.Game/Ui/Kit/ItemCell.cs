namespace Vellicor.Game;

/// <summary>What a cell shows.</summary>
public readonly record struct CellContent(Atlas? Atlas, string Icon, char Grade = 'C')
{
    /// <summary>Bottom right; empty for none.</summary>
    public string Count { get; init; } = "";
    /// <summary>Top left: "+7".</summary>
    public string Reinforce { get; init; } = "";
    public bool IsLocked { get; init; }
    public bool HasSocket { get; init; }
    /// <summary>The jewel in its socket; empty for none.</summary>
    public string Socket { get; init; } = "";
    /// <summary>How far that jewel has been reinforced: "+3".</summary>
    public string SocketReinforce { get; init; } = "";
}

/// <summary>A square that holds an item, or nothing.</summary>
public sealed class ItemCell : Component
{
    const float PlateInset = 5f;

    Sprite frame = null!, plate = null!, icon = null!, lockIcon = null!, chosen = null!, socketDisc = null!, socket = null!;    // bound by Build
    Label count = null!, reinforce = null!, socketReinforce = null!;
    SceneObject face = null!;
    bool hasGradeFrame;

    public bool IsChosen { set => chosen.Object.SetActive(value); }

    /// <summary>Bottom right; the rest stays as it is.</summary>
    public string Count { set => count.Text = value; }

    internal Sprite Icon => icon;

    public void OnTouch(Action touched)
    {
        Button button = Object.GetComponent<Button>() ?? Object.AddComponent<Button>();
        (button.Face, button.Clicked) = (face, touched);
    }

    /// <summary>A touch tells what this item is.</summary>
    public void Explain(ItemInfo item) => OnTouch(() =>
    {
        SoundManager.PlayButtonClick();
        ToolTip.Instance.Show(item, Object, ePosDirection.Auto);
    });

    public void Show(CellContent? content)
    {
        bool isFull = content is not null;
        foreach (Component part in (ReadOnlySpan<Component>)[plate, icon])
            part.Object.SetActive(isFull);
        CellContent shown = content ?? new CellContent(null, "");
        frame.SpriteName = !isFull ? "cell empty" : hasGradeFrame ? $"cell {shown.Grade}" : "cell";
        plate.SpriteName = $"cell plate {shown.Grade}";
        icon.SetPicture(shown.Atlas, shown.Icon);
        Count = shown.Count ?? "";
        reinforce.Text = shown.Reinforce ?? "";
        lockIcon.Object.SetActive(shown.IsLocked);
        socketDisc.Object.SetActive(shown.HasSocket);
        bool hasJewel = !string.IsNullOrEmpty(shown.Socket);
        socket.Object.SetActive(hasJewel);
        if (hasJewel)
            socket.SetPicture(Util.GetAtlas(eAtlasType.ItemIcon), shown.Socket);
        socketReinforce.Text = shown.SocketReinforce ?? "";
    }

    /// <summary>For amounts that would cover the icon of a small cell: they stand below it.</summary>
    public void PutCountBelow()
    {
        const float beyond = 9f;
        count.Object.LocalPosition = new(-beyond, frame.Height + 2f, 0f);
        (count.Width, count.Align) = (frame.Width + 2f * beyond, TextAlign.Centre);
    }

    internal static ItemCell Build(SceneObject parent, float x, float y, float size, bool hasGradeFrame, Action? clicked)
    {
        Panel panel = Kit.Panel(parent, "cell", new Rect(x, y, size, size));
        ItemCell cell = panel.Object.AddComponent<ItemCell>();
        SceneObject face = cell.face = new SceneObject("face", panel.Object);
        if (clicked is not null)
            cell.OnTouch(clicked);
        var whole = new Rect(0f, 0f, size, size);
        bool isLarge = size > 100f;
        float mark = isLarge ? 32f : 24f, text = isLarge ? 28f : 20f;
        cell.hasGradeFrame = hasGradeFrame;
        cell.chosen = Kit.NineSlice(face, whole, "cell chosen");
        cell.frame = Kit.NineSlice(face, whole, "cell");
        cell.plate = Kit.NineSlice(face, whole.Expand(-PlateInset), "cell plate C");
        cell.icon = Kit.Icon(face, new Rect(size * 0.16f, size * 0.14f, size * 0.68f, size * 0.68f), atlas: null, "");
        cell.socketDisc = Kit.NineSlice(face, new Rect(6f, size - mark - 6f, mark, mark), "socket");
        cell.socket = Kit.Icon(cell.socketDisc.Object, new Rect(3f, 3f, mark - 6f, mark - 6f), atlas: null, "");
        cell.socketReinforce = Kit.Label(face, new Rect(mark + 6f, size - mark - 4f, size - mark - 12f, mark), "", Theme.Small);
        cell.reinforce = Kit.Label(face, new Rect(6f, 3f, size - 12f, text + 2f), "", Theme.Reinforce with { Size = text });
        cell.count = Kit.Label(face, new Rect(6f, size - text - 8f, size - 13f, text + 4f), "", Theme.CellAmount with { Size = text }, TextAlign.Right);
        cell.lockIcon = Kit.Icon(face, new Rect(size - mark - 5f, 5f, mark, mark), "lock");
        cell.IsChosen = false;
        cell.Show(null);
        return cell;
    }
}

public static partial class Kit
{
    /// <param name="hasGradeFrame">The frame shows the grade as well, as in details, rewards and pickers.</param>
    public static ItemCell Cell(SceneObject parent, float x, float y, float size, Action? clicked = null, bool hasGradeFrame = false) =>
        ItemCell.Build(parent, x, y, size, hasGradeFrame, clicked);
}
