namespace Vellicor.Game;

/// <summary>A square cell that shows the picture of an item, or nothing.</summary>
public sealed class ItemCell : Component
{
    /// <summary>Cells up to this size have small texts and badges.</summary>
    const float MaxSizeForSmallTexts = 100f;

    Sprite selectionRing = null!, frame = null!, background = null!, icon = null!, lockIcon = null!, socketDisc = null!, socketJewel = null!;    // assigned by Build
    Label countLabel = null!, upperLeftLabel = null!, jewelLevelLabel = null!;

    /// <summary>The parent of the cell's visible parts. They shrink a little while the cell is pressed.</summary>
    SceneObject content = null!;

    /// <summary>Whether the frame is coloured by the item's grade, and not only the background.</summary>
    bool hasGradeFrame;

    public bool IsChosen { set => selectionRing.Object.SetActive(value); }

    /// <summary>Changes the text in the lower right corner and leaves everything else.</summary>
    public string Count { set => countLabel.Text = value; }

    internal Sprite Icon => icon;

    /// <summary>Makes the cell a button that calls the given method.</summary>
    public void SetTouchHandler(Action touched)
    {
        Button button = Object.GetComponent<Button>() ?? Object.AddComponent<Button>();
        button.Face = content;
        button.Clicked = touched;
    }

    /// <summary>Makes the cell a button that shows the tooltip of an item.</summary>
    public void ShowTooltipOnTouch(ItemInfo item) => SetTouchHandler(() =>
    {
        SoundManager.PlayButtonClick();
        ToolTip.Instance.Show(item, Object, ePosDirection.Auto);
    });

    /// <param name="content">Null for an empty cell.</param>
    public void Show(CellContent? content)
    {
        bool isFilled = content is not null;
        CellContent shown = content ?? new CellContent(Atlas: null, Icon: "");
        background.Object.SetActive(isFilled);
        background.SpriteName = $"cell plate {shown.Grade}";
        icon.Object.SetActive(isFilled);
        icon.SetPicture(shown.Atlas, shown.Icon);
        if (!isFilled)
            frame.SpriteName = "cell empty";
        else
            frame.SpriteName = hasGradeFrame ? $"cell {shown.Grade}" : "cell";

        Count = shown.Count ?? "";
        upperLeftLabel.Text = shown.UpperLeftText ?? "";
        lockIcon.Object.SetActive(shown.IsLocked);
        socketDisc.Object.SetActive(shown.HasSocket);
        bool hasJewel = !string.IsNullOrEmpty(shown.JewelPicture);
        socketJewel.Object.SetActive(hasJewel);
        if (hasJewel)
            socketJewel.SetPicture(Util.GetAtlas(eAtlasType.ItemIcon), shown.JewelPicture);
        jewelLevelLabel.Text = shown.JewelLevelText ?? "";
    }

    /// <summary>Moves the count below the cell. In a small cell a long amount would cover the icon.</summary>
    public void PutCountBelow()
    {
        const float gap = 2f, extraWidth = 9f;
        countLabel.Object.LocalPosition = new(-extraWidth, frame.Height + gap, 0f);
        countLabel.Width = frame.Width + 2f * extraWidth;
        countLabel.Align = TextAlign.Centre;
    }

    internal static ItemCell Build(SceneObject parent, float x, float y, float size, bool hasGradeFrame, Action? clicked)
    {
        Panel panel = Kit.Panel(parent, "cell", new Rect(x, y, size, size));
        ItemCell cell = panel.Object.AddComponent<ItemCell>();
        cell.hasGradeFrame = hasGradeFrame;
        cell.content = new SceneObject("face", panel.Object);
        if (clicked is not null)
            cell.SetTouchHandler(clicked);
        cell.BuildPictures(size);
        cell.BuildBadgesAndTexts(size);
        cell.IsChosen = false;
        cell.Show(content: null);
        return cell;
    }

    void BuildPictures(float size)
    {
        const float frameWidth = 5f, iconRatio = 0.68f, iconLeftRatio = 0.16f, iconTopRatio = 0.14f;
        var box = new Rect(0f, 0f, size, size);
        selectionRing = Kit.NineSlice(content, box, "cell chosen");
        frame = Kit.NineSlice(content, box, "cell");
        background = Kit.NineSlice(content, box.Expand(-frameWidth), "cell plate C");
        icon = Kit.Icon(content, new Rect(size * iconLeftRatio, size * iconTopRatio, size * iconRatio, size * iconRatio), atlas: null, "");
    }

    void BuildBadgesAndTexts(float size)
    {
        const float margin = 6f, jewelInset = 3f, lockMargin = 5f;
        bool isLarge = size > MaxSizeForSmallTexts;
        float badgeSize = isLarge ? 32f : 24f;
        float textSize = isLarge ? 28f : 20f;

        // The socket is in the lower left corner, with the level of its jewel to the right.
        socketDisc = Kit.NineSlice(content, new Rect(margin, size - badgeSize - margin, badgeSize, badgeSize), "socket");
        var jewelBox = new Rect(jewelInset, jewelInset, badgeSize - 2f * jewelInset, badgeSize - 2f * jewelInset);
        socketJewel = Kit.Icon(socketDisc.Object, jewelBox, atlas: null, "");
        var jewelLevelBox = new Rect(margin + badgeSize, size - badgeSize - 4f, size - badgeSize - 2f * margin, badgeSize);
        jewelLevelLabel = Kit.Label(content, jewelLevelBox, "", Theme.Small);

        var levelBox = new Rect(margin, 3f, size - 2f * margin, textSize + 2f);
        upperLeftLabel = Kit.Label(content, levelBox, "", Theme.Reinforce with { Size = textSize });
        var countBox = new Rect(margin, size - textSize - 8f, size - (2f * margin + 1f), textSize + 4f);
        countLabel = Kit.Label(content, countBox, "", Theme.CellAmount with { Size = textSize }, TextAlign.Right);
        lockIcon = Kit.Icon(content, new Rect(size - badgeSize - lockMargin, lockMargin, badgeSize, badgeSize), "lock");
    }
}

public static partial class Kit
{
    /// <param name="clicked">Null for a cell that can't be touched.</param>
    /// <param name="hasGradeFrame">Whether the frame is coloured by the item's grade, as in details, rewards and choices.</param>
    public static ItemCell Cell(SceneObject parent, float x, float y, float size, Action? clicked = null, bool hasGradeFrame = false) =>
        ItemCell.Build(parent, x, y, size, hasGradeFrame, clicked);
}
