using System.Numerics;

namespace Vellicor.Game;

/// <summary>Explains the object that the player has clicked: in a small bubble beside it, or in a larger box with a title. The next click hides it.</summary>
public sealed partial class ToolTip : SingletonComponent<ToolTip>
{
    /// <summary>Seconds after which a bubble disappears.</summary>
    const float BubbleTime = 5f;

    /// <summary>Seconds after which a large box disappears.</summary>
    const float WindowTime = 15f;

    const float BubbleMaxWidth = 420f;
    const float WindowMaxWidth = 520f;
    const float Padding = 14f;

    /// <summary>The distance between the tooltip and the explained object.</summary>
    const float Distance = 14f;

    /// <summary>The smallest distance between the tooltip and the edge of the canvas.</summary>
    const float CanvasMargin = 8f;

    /// <summary>The smallest distance between the arrow and a corner of the tooltip.</summary>
    const float ArrowMargin = 26f;

    /// <summary>Distance by which the arrow lies over the edge of the tooltip's background.</summary>
    const float ArrowOverlap = 2f;

    /// <summary>An object counts as lying at an edge of the screen when it is in the outer 30 % on that side.</summary>
    const float EdgeRatio = 0.3f;

    // Build creates the component and sets the fields up to the next empty line. They are never null afterwards.
    Panel box = null!;
    Sprite frame = null!;
    Sprite arrow = null!;
    Label titleLabel = null!;
    Label textLabel = null!;

    /// <summary>Seconds for which the tooltip stays visible.</summary>
    float duration;

    /// <summary>Seconds since the tooltip appeared.</summary>
    float elapsed;

    long appearanceFrame;

    static SceneObject Build()
    {
        const float arrowWidth = 14f, arrowHeight = 24f;
        var root = new SceneObject(nameof(ToolTip), CanvasLayer.Get(eCanvasLayer.Hints)) { DrawOrder = 3 };
        ToolTip tooltip = root.AddComponent<ToolTip>();
        Rect boxSetByFill = default;
        tooltip.box = Kit.Panel(root, "tooltip", boxSetByFill);
        tooltip.frame = Kit.NineSlice(tooltip.box.Object, boxSetByFill, "tooltip");
        tooltip.arrow = Kit.Picture(tooltip.box.Object, new Rect(0f, 0f, arrowWidth, arrowHeight), Kit.Atlas, "tooltip pointer");
        tooltip.arrow.Pivot = new Vector2(1f, 0.5f);
        tooltip.titleLabel = Kit.Label(tooltip.box.Object, boxSetByFill, "", Theme.RowTitle, fit: TextFit.Wrap);
        tooltip.textLabel = Kit.Label(tooltip.box.Object, boxSetByFill, "", Theme.Value with { Size = 19f, LineHeight = 1.35f }, fit: TextFit.Wrap);
        tooltip.Hide();
        return root;
    }

    /// <param name="posDirection">Has no effect: the bubble appears where there is room for it.</param>
    /// <param name="setWorldMapLayer">Has no effect.</param>
    public void Show(SceneObject pivotObject, string text, ePosDirection posDirection, bool setWorldMapLayer) => Show(pivotObject, text);

    /// <summary>Shows a short text in a bubble beside an object of the screen.</summary>
    public void Show(SceneObject pivotObject, string text)
    {
        Fill("", text, BubbleMaxWidth, BubbleTime);
        Rect explainedBox = pivotObject.GetCanvasBounds();
        bool isAtLeftEdge = explainedBox.Centre.X <= Canvas.Width * EdgeRatio;
        bool isAtRightEdge = explainedBox.Centre.X >= Canvas.Width * (1f - EdgeRatio);
        bool isAtLowerEdge = explainedBox.Centre.Y >= Canvas.Height * (1f - EdgeRatio);
        if (isAtLeftEdge || isAtRightEdge)
            PlaceBeside(explainedBox, isOnRight: isAtLeftEdge);
        else
            PlaceAboveOrBelow(explainedBox, isAbove: isAtLowerEdge);
        StartRoutine(box.coPopIn(new Vector2(box.Object.X, box.Object.Y)));
    }

    /// <param name="posDirection">Has no effect: the box appears where there is room for it.</param>
    /// <param name="offsetX">Has no effect.</param>
    /// <param name="offsetY">Has no effect.</param>
    public void ShowWindowToolTip(SceneObject pivotObject, string title, string text, ePosDirection posDirection, float offsetX, float offsetY) =>
        ShowWindowToolTip(pivotObject, title, text);

    /// <summary>Shows a long explanation below an object of the screen, or above the object where there is no room below.</summary>
    public void ShowWindowToolTip(SceneObject pivotObject, string title, string text)
    {
        Fill(title, text, WindowMaxWidth, WindowTime);
        Rect explainedBox = pivotObject.GetCanvasBounds();
        bool hasRoomBelow = explainedBox.Bottom + Distance + box.Height <= Canvas.Height - CanvasMargin;
        PlaceAboveOrBelow(explainedBox, isAbove: !hasRoomBelow);
        StartRoutine(box.coPopIn(new Vector2(box.Object.X, box.Object.Y)));
    }

    public bool IsShown() => box.Object.ActiveSelf;

    public void Hide() => box.Object.SetActive(false);

    /// <summary>
    /// Hides the tooltip when the player clicks, but not for the click that has opened it. The mouse wheel hides it too,
    /// because it scrolls the explained object away.
    /// </summary>
    protected override void OnFrame()
    {
        bool isNewClick = World.Pointer.WasPressedThisFrame && World.FrameCount > appearanceFrame + 1;
        if (World.Pointer.WasWheelUsed || isNewClick)
            Hide();
    }

    protected override void OnFixedStep()
    {
        elapsed += World.DeltaTime;
        if (elapsed >= duration)
            Hide();
    }

    /// <summary>Sets the texts, and makes the tooltip as large as they need.</summary>
    void Fill(string title, string text, float maxWidth, float seconds)
    {
        StopRoutines();
        duration = seconds;
        elapsed = 0f;
        appearanceFrame = World.FrameCount;
        box.Object.SetActive(true);

        FitLabel(titleLabel, title, maxWidth, Padding);
        FitLabel(textLabel, text, maxWidth, Padding + titleLabel.Height);
        float width = MathF.Max(titleLabel.Width, textLabel.Width) + 2f * Padding;
        float height = titleLabel.Height + textLabel.Height + 2f * Padding;
        box.Size = new Vector2(width, height);
        frame.Size = box.Size;
    }

    /// <summary>Sets the text of a label and makes the label as large as the text. Without a text its size is 0.</summary>
    static void FitLabel(Label label, string text, float maxWidth, float y)
    {
        label.Object.SetActive(text.Length > 0);
        if (text.Length == 0)
        {
            label.Size = Vector2.Zero;
            return;
        }

        label.Size = new Vector2(maxWidth, 0f);
        label.Text = text;
        Vector2 sizeAtMaxWidth = label.TextSize;

        float widthOfLongestLine = MathF.Ceiling(sizeAtMaxWidth.X) + 1f;
        label.Size = new Vector2(widthOfLongestLine, sizeAtMaxWidth.Y);
        bool hasMoreLinesThanBefore = label.TextSize.Y > sizeAtMaxWidth.Y;    // Thai text may wrap differently in the narrower label.
        if (hasMoreLinesThanBefore)
            label.Size = new Vector2(maxWidth, sizeAtMaxWidth.Y);
        label.Object.LocalPosition = new Vector3(Padding, y, 0f);
    }

    void PlaceBeside(Rect explainedBox, bool isOnRight)
    {
        bool isAtUpperEdge = explainedBox.Centre.Y <= Canvas.Height * EdgeRatio;
        bool isAtLowerEdge = explainedBox.Centre.Y >= Canvas.Height * (1f - EdgeRatio);
        float x = isOnRight ? explainedBox.Right + Distance : explainedBox.X - Distance - box.Width;
        float y = explainedBox.Centre.Y - box.Height / 2f;
        if (isAtUpperEdge)
            y = explainedBox.Y;
        else if (isAtLowerEdge)
            y = explainedBox.Bottom - box.Height;
        MoveTo(x, y);

        float arrowX = isOnRight ? ArrowOverlap : box.Width - ArrowOverlap;
        float maxArrowY = MathF.Max(ArrowMargin, box.Height - ArrowMargin);
        float arrowY = Math.Clamp(explainedBox.Centre.Y - box.Object.Y, ArrowMargin, maxArrowY);
        PlaceArrow(arrowX, arrowY, angle: isOnRight ? 0f : 180f);
    }

    void PlaceAboveOrBelow(Rect explainedBox, bool isAbove)
    {
        float x = explainedBox.Centre.X - box.Width / 2f;
        float y = isAbove ? explainedBox.Y - Distance - box.Height : explainedBox.Bottom + Distance;
        MoveTo(x, y);

        float maxArrowX = MathF.Max(ArrowMargin, box.Width - ArrowMargin);
        float arrowX = Math.Clamp(explainedBox.Centre.X - box.Object.X, ArrowMargin, maxArrowX);
        float arrowY = isAbove ? box.Height - ArrowOverlap : ArrowOverlap;
        PlaceArrow(arrowX, arrowY, angle: isAbove ? -90f : 90f);
    }

    /// <summary>Moves the tooltip to a position, or as close to it as the edges of the canvas allow.</summary>
    void MoveTo(float x, float y)
    {
        float maxX = Canvas.Width - CanvasMargin - box.Width;
        float maxY = MathF.Max(CanvasMargin, Canvas.Height - CanvasMargin - box.Height);
        box.Object.LocalPosition = new Vector3(Math.Clamp(x, CanvasMargin, maxX), Math.Clamp(y, CanvasMargin, maxY), 0f);
    }

    void PlaceArrow(float x, float y, float angle)
    {
        arrow.Object.LocalPosition = new Vector3(x, y, 0f);
        arrow.Object.LocalRotation = new Vector3(0f, 0f, angle);
    }
}
