using System.Numerics;

namespace Vellicor.Game;

/// <summary>A square cell that shows the picture of an item, or nothing.</summary>
public sealed class ItemCell : Component
{
    /// <summary>Cells up to this size have small texts and badges.</summary>
    const float MaxSizeForSmallTexts = 100f;

    /// <summary>Distance from the left and right edge of the cell to its texts.</summary>
    const float SideMargin = 6f;

    Sprite selectionRing = null!, frame = null!, background = null!, icon = null!, lockIcon = null!, socketDisc = null!, socketJewel = null!;    // assigned by Build
    Label countLabel = null!, upperLeftLabel = null!, jewelLevelLabel = null!;

    /// <summary>The parent of the cell's visible parts. They shrink a little while the cell is pressed.</summary>
    SceneObject content = null!;

    /// <summary>Whether the frame is coloured by the item's quality, and not only the background.</summary>
    bool hasQualityFrame;

    public bool IsChosen { set => selectionRing.Object.SetActive(value); }

    /// <summary>Changes the text in the lower right corner and leaves everything else.</summary>
    public string Count { set => countLabel.Text = value; }

    internal Sprite Icon => icon;

    /// <summary>Makes the cell a button that calls the given method.</summary>
    public void SetTouchHandler(Action onTouched)
    {
        Button button = Object.GetComponent<Button>() ?? Object.AddComponent<Button>();
        button.Face = content;
        button.Clicked = onTouched;
    }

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
        background.SpriteName = $"cell plate {shown.Quality}";
        icon.Object.SetActive(isFilled);
        icon.SetPicture(shown.Atlas, shown.Icon);
        if (!isFilled)
            frame.SpriteName = "cell empty";
        else
            frame.SpriteName = hasQualityFrame ? $"cell {shown.Quality}" : "cell";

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
        countLabel.Object.LocalPosition = new Vector3(-extraWidth, frame.Height + gap, 0f);
        countLabel.Width = frame.Width + 2f * extraWidth;
        countLabel.Align = TextAlign.Centre;
    }

    internal static ItemCell Build(SceneObject parent, float x, float y, float size, bool hasQualityFrame, Action? onClicked)
    {
        Panel panel = Kit.Panel(parent, "cell", new Rect(x, y, size, size));
        ItemCell cell = panel.Object.AddComponent<ItemCell>();
        cell.hasQualityFrame = hasQualityFrame;
        cell.content = new SceneObject("face", panel.Object);
        if (onClicked is not null)
            cell.SetTouchHandler(onClicked);
        cell.BuildPictures(size);
        float badgeSize = size > MaxSizeForSmallTexts ? 32f : 24f;
        cell.BuildSocket(size, discSize: badgeSize);
        cell.BuildLevelAndCount(size);
        cell.BuildLock(size, lockSize: badgeSize);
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

    /// <summary>Builds the socket in the lower left corner, with the level of its jewel to the right.</summary>
    void BuildSocket(float cellSize, float discSize)
    {
        const float jewelInset = 3f, bottomMarginOfLevel = 4f;
        var discBox = new Rect(SideMargin, cellSize - discSize - SideMargin, discSize, discSize);
        socketDisc = Kit.NineSlice(content, discBox, "socket");
        var jewelBox = new Rect(jewelInset, jewelInset, discSize - 2f * jewelInset, discSize - 2f * jewelInset);
        socketJewel = Kit.Icon(socketDisc.Object, jewelBox, atlas: null, "");

        float levelLeft = SideMargin + discSize;
        float levelTop = cellSize - discSize - bottomMarginOfLevel;
        var jewelLevelBox = new Rect(levelLeft, levelTop, cellSize - discSize - 2f * SideMargin, discSize);
        jewelLevelLabel = Kit.Label(content, jewelLevelBox, "", Theme.Small);
    }

    /// <summary>Builds the text for the level in the upper left corner, and the text for the count in the lower right one.</summary>
    void BuildLevelAndCount(float cellSize)
    {
        const float levelTop = 3f, leftMarginOfCount = 2f, rightMarginOfCount = 7f, bottomMarginOfCount = 4f;
        float letterSize = cellSize > MaxSizeForSmallTexts ? 28f : 20f;
        float levelHeight = letterSize + 2f;
        float countHeight = letterSize + 4f;
        float countTop = cellSize - countHeight - bottomMarginOfCount;
        float countWidth = cellSize - leftMarginOfCount - rightMarginOfCount;

        var levelBox = new Rect(SideMargin, levelTop, cellSize - 2f * SideMargin, levelHeight);
        upperLeftLabel = Kit.Label(content, levelBox, "", Theme.Reinforce with { Size = letterSize });
        var countBox = new Rect(leftMarginOfCount, countTop, countWidth, countHeight);
        countLabel = Kit.Label(content, countBox, "", Theme.CellAmount with { Size = letterSize }, TextAlign.Right);
    }

    /// <summary>Builds the padlock in the upper right corner.</summary>
    void BuildLock(float cellSize, float lockSize)
    {
        const float margin = 5f;
        float left = cellSize - lockSize - margin;
        lockIcon = Kit.Icon(content, new Rect(left, margin, lockSize, lockSize), "lock");
    }
}

public static partial class Kit
{
    /// <param name="onClicked">Null for a cell that can't be touched.</param>
    /// <param name="hasQualityFrame">Whether the frame is coloured by the item's quality, as in details, rewards and choices.</param>
    public static ItemCell Cell(SceneObject parent, float x, float y, float size, Action? onClicked = null, bool hasQualityFrame = false) =>
        ItemCell.Build(parent, x, y, size, hasQualityFrame, onClicked);
}
