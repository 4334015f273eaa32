namespace Vellicor.Game;

/// <summary>
/// A row of a list. Callers add its parts from left to right, and the row calculates their positions. The title and the lines are placed below
/// one another and get the width that the other parts leave. Hidden parts and empty texts take no room.
/// </summary>
public sealed partial class ListRow : Component
{
    /// <summary>Height of rows for which the caller gives no other height.</summary>
    public const float Height = 96f;

    /// <summary>Distance from the top of a row to the top of the next row, if the rows have the usual <see cref="Height"/>.</summary>
    public const float Pitch = 104f;

    const float MaxPictureSize = 88f, MaxRewardSize = 64f, ArrowSize = 32f, SkillFrameWidth = 8f, GoldenFrameWidth = 6f;

    const float ButtonWidth = 144f, MaxButtonHeight = 72f, MaxPriceButtonHeight = 84f, MaxToolButtonSize = 56f, ProgressBarHeight = 8f;

    /// <summary>Letter size on the buttons of rows that are lower than usual.</summary>
    const float SmallCaptionSize = 20f;

    readonly List<Label> buttonCaptions = [];

    /// <summary>Highlights the row as the selected one of its list.</summary>
    public bool IsChosen
    {
        set
        {
            if (rowButton is not null)
                rowButton.IsChosen = value;
            else
                background.SpriteName = value ? "row chosen" : "row";
        }
    }

    /// <summary>The whole row as a button. Only <see cref="Kit.ClickableRow(SceneObject, float, float, Action)"/> builds such rows.</summary>
    public KitButton RowButton => rowButton!;

    /// <summary>What a touch on the row does.</summary>
    public Action Clicked { set => RowButton.Clicked = value; }

    /// <summary>The text that <see cref="AddTitle"/> has added.</summary>
    public Label Title { get; private set; } = null!;

    /// <summary>The picture of an item or an offer in its frame.</summary>
    public ItemCell AddCell()
    {
        float cellSize = GetPartHeight(MaxPictureSize);
        return AddPart(Kit.Cell(content, 0f, 0f, cellSize, hasQualityFrame: true), cellSize, cellSize);
    }

    /// <summary>An asset or item that the player can get, with its amount. A touch shows its tooltip.</summary>
    public RewardCell AddReward()
    {
        float cellSize = GetPartHeight(MaxRewardSize);
        return AddPart(RewardCell.Build(content, 0f, 0f, cellSize), cellSize, cellSize);
    }

    /// <summary>A cell for one of the game's items.</summary>
    /// <param name="onTouched">Called with the touched item; null to show its tooltip.</param>
    public ItemSlot AddItemSlot(Action<ItemInfo>? onTouched = null)
    {
        float slotSize = GetPartHeight(MaxPictureSize);
        return AddPart(Kit.ItemSlot(content, 0f, 0f, slotSize, onTouched, hasQualityFrame: true), slotSize, slotSize);
    }

    /// <summary>A hero's portrait in its frame.</summary>
    public HeroIcon AddHero()
    {
        float portraitSize = GetPartHeight(MaxPictureSize);
        return AddPart(Kit.Hero(content, 0f, 0f, portraitSize), portraitSize, portraitSize);
    }

    /// <summary>Adds the picture that a player has chosen for himself, in a golden frame.</summary>
    public Sprite AddPortrait(string name)
    {
        float portraitSize = GetPartHeight(MaxPictureSize);
        SceneObject part = AddEmptyPart(portraitSize, portraitSize);
        return Kit.HeroPortrait(part, new Rect(0f, 0f, portraitSize, portraitSize), name);
    }

    /// <summary>The icon of a skill in its frame.</summary>
    public Sprite AddSkill(SkillData skill)
    {
        float frameSize = GetPartHeight(MaxPictureSize);
        var frame = new Rect(0f, 0f, frameSize, frameSize);
        SceneObject part = AddEmptyPart(frameSize, frameSize);
        Kit.NineSlice(part, frame, "skill");
        return Kit.Icon(part, frame.Expand(-SkillFrameWidth), skill.atlas, skill.icon);
    }

    /// <summary>A picture in a golden frame.</summary>
    public Sprite AddFramedPicture(Atlas? atlas, string name)
    {
        float frameSize = MathF.Floor(size.Y * PartRatio);
        var frame = new Rect(0f, 0f, frameSize, frameSize);
        SceneObject part = AddEmptyPart(frameSize, frameSize);
        Kit.NineSlice(part, frame, "portrait frame");
        return Kit.Picture(part, frame.Expand(-GoldenFrameWidth), atlas, name);
    }

    /// <summary>A picture without a frame.</summary>
    /// <param name="heightRatio">Height of the picture as a ratio of the row's height.</param>
    public Sprite AddIcon(Atlas? atlas, string name, float heightRatio = IconRatio)
    {
        float iconSize = MathF.Floor(size.Y * heightRatio);
        return AddPart(Kit.Icon(content, new Rect(0f, 0f, iconSize, iconSize), atlas, name), iconSize, iconSize);
    }

    /// <summary>An icon from the atlas <see cref="Kit.Icons"/>, without a frame.</summary>
    public Sprite AddIcon(string name) => AddIcon(Kit.Icons, name);

    /// <summary>A small arrow, for example at the end of a row that opens something.</summary>
    /// <param name="direction">"right", "down", "left" or "up".</param>
    public Sprite AddArrow(string direction = "right") =>
        AddPart(Kit.Icon(content, new Rect(0f, 0f, ArrowSize, ArrowSize), direction), ArrowSize, ArrowSize);

    /// <summary>The name of what the row shows, in large letters. Where the row is high enough, a long title takes several lines.</summary>
    /// <param name="text">Shown as it is: already translated, or a player's name.</param>
    public Label AddTitle(string text = "") => Title = GetOrBuildTexts().Add(text, Theme.RowTitle, TextFit.Shrink);

    /// <summary>A text in small letters below the title.</summary>
    /// <param name="text">Shown as it is: already translated, or a player's name.</param>
    /// <param name="fit">What happens when the text is too long. It may take several lines where the row is high enough.</param>
    public Label AddLine(string text = "", TextFit fit = TextFit.Shrink) => GetOrBuildTexts().Add(text, Theme.Hint, fit);

    /// <summary>A value that is as wide as its text.</summary>
    public Label AddValue(string text = "")
    {
        float maxWidth = size.X * MaxValueRatio;
        Label value = Kit.Label(content, new Rect(0f, 0f, maxWidth, size.Y), text, Theme.Value, TextAlign.Right);
        value.Object.Y = GetTop(size.Y);
        parts.Add(RowPart.AddValue(value, this));
        return value;
    }

    /// <summary>A value that is equally wide in all rows of a list, so that the values of a column stand below one another.</summary>
    public Label AddColumn(float width, string text = "", TextAlign align = TextAlign.Right)
    {
        SceneObject column = AddEmptyPart(width, size.Y);
        return Kit.Label(column, new Rect(0f, 0f, width, size.Y), text, Theme.Value, align);
    }

    /// <param name="caption">The Korean text, which the method translates.</param>
    public KitButton AddButton(string caption, Action? onClicked, float width = ButtonWidth)
    {
        float height = GetPartHeight(MaxButtonHeight);
        KitButton button = AddPart(Kit.Button(content, new Rect(0f, 0f, width, height), caption, onClicked), width, height);
        bool isLowRow = size.Y < Height;
        if (isLowRow)
            button.Caption!.Style = Theme.Button with { Size = SmallCaptionSize };
        buttonCaptions.Add(button.Caption!);
        Kit.EqualizeSizes(buttonCaptions);
        return button;
    }

    /// <summary>A button that takes a price.</summary>
    /// <param name="caption">The Korean text, which the method translates.</param>
    public PriceButton AddPriceButton(string caption, eAssetType asset, long price, Action? onClicked, float width = ButtonWidth)
    {
        float height = GetPartHeight(MaxPriceButtonHeight);
        return AddPart(Kit.PriceButton(content, new Rect(0f, 0f, width, height), caption, asset, price, onClicked), width, height);
    }

    /// <summary>A square button with an icon.</summary>
    public KitButton AddToolButton(string icon, Action? onClicked)
    {
        float buttonSize = GetPartHeight(MaxToolButtonSize);
        return AddPart(Kit.SquareButton(content, new Rect(0f, 0f, buttonSize, buttonSize), icon, onClicked, "button secondary"), buttonSize, buttonSize);
    }

    public Toggle AddToggle(Action<bool>? onChanged) => AddPart(Kit.Toggle(content, 0f, 0f, onChanged), Kit.ToggleWidth, Kit.ToggleHeight);

    /// <summary>A progress bar below the texts, which takes their whole width.</summary>
    /// <param name="height">A bar that is at least 20 units high has room for a text.</param>
    public ProgressBar AddProgressBar(float height = ProgressBarHeight) => GetOrBuildTexts().AddProgressBar(height);

    /// <summary>
    /// An empty part, to which the caller adds widgets that the row has no method for. Their positions count from the part's upper left corner.
    /// </summary>
    public SceneObject AddEmptyPart(float width, float height) => AddPart(Kit.Panel(content, "place", new Rect(0f, 0f, width, height)), width, height).Object;

    /// <summary>Free room below the texts, for example for small pictures. Their positions count from the room's upper left corner.</summary>
    public SceneObject AddRoomBelowTexts(float height) => GetOrBuildTexts().AddRoomBelow(height);
}
