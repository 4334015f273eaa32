using System.Numerics;

namespace Vellicor.Game;

/// <summary>
/// An arrow that points at the control which the current mission needs next. It becomes part of the screen or window that contains the control,
/// follows the control when that moves, and is visible only while the control is. Touches pass through the arrow.
/// </summary>
public sealed class SelectArrow : SingletonComponent<SelectArrow>
{
    /// <summary>Seconds in which the arrow moves away from the control, and in which it comes back.</summary>
    const float RiseTime = 0.4f;

    const float ArrowSize = 48f;

    /// <summary>How far the arrow moves away from the control and back.</summary>
    const float Rise = 6f;

    const float ArrowLength = ArrowSize + Rise;

    /// <summary>How far the arrow's tip reaches into the control.</summary>
    const float Overlap = 10f;

    /// <summary>
    /// How far the tip reaches into a tab of the main menu, over its icon. Further up the arrow would cover captions of the buttons above the tabs.
    /// </summary>
    const float OverlapOfTab = 34f;

    /// <summary>The smallest distance between the arrow and the canvas's edge.</summary>
    const float CanvasMargin = 8f;

    /// <summary>Seconds for which the label "touch" is shown beside the arrow.</summary>
    const float LabelTime = 4f;

    const float LabelMaxWidth = 120f;
    const float LabelHeight = 28f;

    /// <summary>
    /// The vertical distance from the arrow's tip to the middle of the label beside it. At this distance most lists have a gap between two rows, so the label
    /// covers no button.
    /// </summary>
    const float LabelFromTip = 24f;

    /// <summary>The distance from the arrow's middle to the label beside it.</summary>
    const float ArrowToLabel = 20f;
    const float LabelGrowth = 0.1f;

    /// <summary>Seconds in which the arrow shrinks to its usual size after the player has asked for the way.</summary>
    const float EmphasisTime = 0.8f;

    /// <summary>By how much the arrow is larger when the player asks for the way, as a ratio of its usual size.</summary>
    const float EmphasisGrowth = 1.5f;

    readonly Pulse pulse = new(RiseTime);

    /// <summary>The control at which the arrow points, also while the control is hidden.</summary>
    SceneObject? pointedControl;

    /// <summary>The item that the control showed when the arrow was sent to it. A cell shows other items once its list changes or scrolls.</summary>
    ItemInfo? itemInControl;

    bool mustScrollToControl;

    /// <summary>For how many seconds the arrow has been visible since it was sent to its present control.</summary>
    float visibleTime;

    /// <summary>Whether the arrow begins larger than usual, because the player has asked for the way.</summary>
    bool isEmphasized;

    float labelWidth;

    /// <summary>On which side of the arrow the label "touch" covers no text and no red dot: 1 on the right, -1 on the left, 0 on neither.</summary>
    int freeSide;

    /// <summary>Whether the arrow would cover a text above its control, and none below it. This is only checked outside of lists.</summary>
    bool avoidsTextAbove;

    /// <summary>The position at which the arrow has last looked for texts and red dots that it could cover.</summary>
    Vector2 checkedPosition;

    // Build sets these fields.
    SceneObject arrow = null!;
    SceneObject touchLabel = null!;
    Sprite arrowIcon = null!;

    /// <summary>The distance from the arrow's middle to that of the label.</summary>
    float ArrowToMiddleOfLabel => ArrowToLabel + labelWidth / 2f;

    static SceneObject Build()
    {
        var root = new SceneObject(nameof(SelectArrow), CanvasLayer.Get(eCanvasLayer.Main)) { DrawOrder = int.MaxValue };
        SelectArrow selectArrow = root.AddComponent<SelectArrow>();
        selectArrow.arrow = new SceneObject("arrow", root);
        selectArrow.arrowIcon = Kit.Icon(selectArrow.arrow, new Rect(0f, 0f, ArrowSize, ArrowSize), "arrow");
        selectArrow.arrowIcon.Pivot = new Vector2(1f, 0.5f);    // the arrow's tip
        selectArrow.BuildLabel();
        selectArrow.Hide();
        return root;
    }

    void BuildLabel()
    {
        const float bottomBorder = 1f;
        const float textMargin = LabelHeight / 2f;

        touchLabel = new SceneObject("touch", arrow);
        var textArea = new Rect(-LabelMaxWidth / 2f, -LabelHeight / 2f, LabelMaxWidth, LabelHeight - bottomBorder);
        Label label = Kit.TranslatedLabel(touchLabel, textArea, "터치", Theme.TabCaption with { Color = Theme.Gold }, TextAlign.Centre);
        labelWidth = label.TextSize.X + 2f * textMargin;
        var backgroundBox = new Rect(-labelWidth / 2f, -LabelHeight / 2f, labelWidth, LabelHeight);
        Sprite background = Kit.NineSlice(touchLabel, backgroundBox, "name plate");
        background.Object.SetAsFirstChild();
    }

    /// <summary>Sends the arrow to a control. It appears as soon as the control is visible and can be used.</summary>
    public void PointTo(SceneObject control)
    {
        if (control != pointedControl)
            avoidsTextAbove = false;
        pointedControl = control;
        itemInControl = GetShownItem(control);
        bool screenMakesControlVisible = itemInControl is not null;    // The bag itself scrolls to its items, and worn gear is always visible.
        mustScrollToControl = !screenMakesControlVisible;
        visibleTime = 0f;
        pulse.Restart();
        Object.SetParent(FindScreenWith(control));
        UpdatePosition();
    }

    /// <summary>
    /// Called when the player asks for the way. The arrow shows its label again, and is larger for a moment, since he may have overlooked it.
    /// </summary>
    public void DrawAttention()
    {
        visibleTime = 0f;
        isEmphasized = pointedControl is not null;
    }

    public bool IsShown() => arrow.IsActive;

    public bool IsPointingAt(SceneObject control) => IsShown() && pointedControl == control;

    /// <summary>Whether the arrow belongs to this control, even if the control isn't visible yet.</summary>
    public bool IsSentTo(SceneObject control) => pointedControl == control && GetShownItem(control) == itemInControl;

    /// <summary>The item that a control shows; null when the control isn't the cell of an item.</summary>
    static ItemInfo? GetShownItem(SceneObject control) => control.GetComponent<ItemSlot>()?.GetItem();

    /// <summary>The control at which the visible arrow points, or null while there is no arrow to be seen.</summary>
    internal SceneObject? PointedControl => IsShown() ? pointedControl : null;

    /// <summary>The canvas area of the arrow and its control together; empty while the arrow isn't visible.</summary>
    internal Rect PointedBox
    {
        get
        {
            if (!IsShown() || pointedControl is null)
                return default;
            return pointedControl.GetCanvasBounds().Union(arrowIcon.Object.GetCanvasBounds());
        }
    }

    public void Hide()
    {
        pointedControl = null;
        arrow.SetActive(false);
    }

    /// <summary>Whether an open window covers the arrow. A new player's first arrow appears behind the window with the day's reward.</summary>
    bool IsBehindWindow
    {
        get
        {
            SceneObject? window = WindowManager.Instance.GetTopWindow();
            return window is not null && Object.Parent != window;
        }
    }

    protected override void OnLateFrame()
    {
        pulse.Step(FrameTime);
        // While the guide speaks, the label is hidden: only the guide's pages can be touched.
        bool isGuideSpeaking = GuideManager.Instance.IsShown();
        bool canPlayerSeeIt = !isGuideSpeaking && !IsBehindWindow && IsShown();
        if (canPlayerSeeIt)
            visibleTime += FrameTime;
        UpdatePosition();
        UpdateSize(canPlayerSeeIt);
        const int framesBetweenChecks = 10;
        if (IsShown() && World.EveryFrames(framesBetweenChecks))
            AvoidTextsIfNecessary(isLabelSeen: canPlayerSeeIt && visibleTime < LabelTime);
        bool mayShowLabel = IsShown() && !isGuideSpeaking && visibleTime < LabelTime;
        touchLabel.SetActive(mayShowLabel && freeSide != 0);
    }

    void UpdateSize(bool canPlayerSeeIt)
    {
        if (visibleTime >= EmphasisTime)
            isEmphasized = false;
        float growth = isEmphasized && canPlayerSeeIt ? EmphasisGrowth * (1f - visibleTime / EmphasisTime) : 0f;
        arrowIcon.Object.LocalScale = new Vector3(1f + growth, 1f + growth, 1f);
    }

    /// <summary>Moves the arrow to its control, or hides it while the control can't be seen or used.</summary>
    void UpdatePosition()
    {
        bool canPoint = pointedControl is not null && CanPointAt(pointedControl);
        Rect controlBox = canPoint ? pointedControl!.GetCanvasBounds() : default;
        bool isControlShown = controlBox.Width > 0f;    // The open chat gives the screens of the main menu no size.
        if (!isControlShown)
        {
            arrow.SetActive(false);
            return;
        }

        ScrollPanel? list = pointedControl!.Parent?.GetComponentInParents<ScrollPanel>();
        if (list is null)
        {
            arrow.SetActive(true);
            PlaceAboveOrBelow(controlBox, upperLimit: avoidsTextAbove ? controlBox.Y : CanvasMargin);
            return;
        }

        Rect visibleArea = list.Object.GetCanvasBounds();
        ScrollToControl(controlBox, list, visibleArea);
        // When the player scrolls the control out of its list, an arrow at the list's edge would point at another control.
        arrow.SetActive(visibleArea.Contains(controlBox.Centre));
        bool mayCoverAreaAboveList = list.IsHorizontal;
        float upperLimit = mayCoverAreaAboveList ? CanvasMargin : visibleArea.Y;
        PlaceAboveOrBelow(controlBox, upperLimit);
    }

    bool CanPointAt(SceneObject control) => control.IsActive && IsSentTo(control) && IsUsable(control);

    /// <summary>
    /// Points the arrow down at the control from above if there is room for it, and otherwise up from below. It must not cover the buttons above a vertical
    /// list.
    /// </summary>
    /// <param name="upperLimit">The position above which the arrow must not begin.</param>
    void PlaceAboveOrBelow(Rect controlBox, float upperLimit)
    {
        bool isTab = pointedControl!.GetComponent<TabButton>() is not null;
        float overlap = isTab ? OverlapOfTab : Overlap;
        float tipOfArrowAbove = controlBox.Y + overlap;
        float tipOfArrowBelow = controlBox.Bottom - overlap;
        float highestPossibleTip = upperLimit + ArrowLength;
        bool hasRoomAbove = tipOfArrowAbove >= highestPossibleTip;

        float minX = ArrowSize / 2f + CanvasMargin;
        float tipX = Math.Clamp(controlBox.Centre.X, minX, Canvas.Width - minX);
        float tipY = hasRoomAbove ? tipOfArrowAbove : tipOfArrowBelow;
        PlaceArrow(new Vector2(tipX, tipY), isAbove: hasRoomAbove);
    }

    /// <summary>Puts the arrow's tip at a point of the canvas, and the label beside the arrow.</summary>
    void PlaceArrow(Vector2 tip, bool isAbove)
    {
        float directionAway = isAbove ? -1f : 1f;
        float distanceFromControl = directionAway * Rise * pulse.Value;
        Object.Position = tip;
        arrowIcon.Object.LocalPosition = new Vector3(0f, distanceFromControl, 0f);
        arrowIcon.Object.LocalRotation = new Vector3(0f, 0f, isAbove ? 90f : -90f);

        PlaceLabelBesideArrow(labelY: directionAway * LabelFromTip);
    }

    void PlaceLabelBesideArrow(float labelY)
    {
        touchLabel.LocalPosition = new Vector3(freeSide * ArrowToMiddleOfLabel, labelY, 0f);
        float labelScale = 1f + LabelGrowth * pulse.Value;
        touchLabel.LocalScale = new Vector3(labelScale, labelScale, 1f);
    }

    /// <summary>
    /// Looks for texts and red dots once for each position of the arrow, because that takes much longer than everything else in a frame. While the label is
    /// seen, the arrow goes on looking, since a red dot can appear below the label.
    /// </summary>
    void AvoidTextsIfNecessary(bool isLabelSeen)
    {
        if (!isLabelSeen && Object.Position == checkedPosition)
            return;
        checkedPosition = Object.Position;
        AvoidTexts();
    }

    /// <summary>Decides where the arrow and its label cover no text and no red dot.</summary>
    void AvoidTexts()
    {
        SceneObject screen = Object.Parent!;
        Rect[] textsAndDots =
        [
            .. screen.GetComponentsInChildren<Label>()
                .Where(label => label.Object.IsActive && label.Text.Length > 0 && label.Object.Parent != touchLabel)
                .Select(label => CutOffByList(label.Object, GetTextBounds(label))),
            .. screen.GetComponentsInChildren<Badge>().Where(badge => badge.Object.IsActive)
                .Select(badge => CutOffByList(badge.Object, badge.Object.GetCanvasBounds())),
        ];
        textsAndDots = Array.FindAll(textsAndDots, area => !area.IsEmpty);
        avoidsTextAbove = MustAvoidTextAbove(textsAndDots);
        freeSide = FindFreeSide(textsAndDots);
    }

    bool MustAvoidTextAbove(Rect[] textsAndDots)
    {
        const float visibleArrowWidth = 28f;
        const float lengthOutsideControl = ArrowLength - Overlap;
        bool isTab = pointedControl!.GetComponent<TabButton>() is not null;
        if (isTab)
            return false;
        Rect control = pointedControl.GetCanvasBounds();
        var above = new Rect(control.Centre.X - visibleArrowWidth / 2f, control.Y - lengthOutsideControl, visibleArrowWidth, lengthOutsideControl);
        Rect below = above with { Y = control.Bottom };
        bool isBelowFree = below.Bottom <= Canvas.Height - CanvasMargin && !Array.Exists(textsAndDots, below.Overlaps);
        return isBelowFree && Array.Exists(textsAndDots, above.Overlaps);
    }

    /// <summary>Finds the side for the label, as <see cref="freeSide"/> describes it. The right side is preferred.</summary>
    int FindFreeSide(Rect[] textsAndDots)
    {
        foreach (int side in (int[])[1, -1])
        {
            float middleX = Object.Position.X + side * ArrowToMiddleOfLabel;
            float middleY = Object.Position.Y + touchLabel.Y;
            var bounds = new Rect(middleX - labelWidth / 2f, middleY - LabelHeight / 2f, labelWidth, LabelHeight);
            bool isOnCanvas = bounds.X >= CanvasMargin && bounds.Right <= Canvas.Width - CanvasMargin;
            if (isOnCanvas && !Array.Exists(textsAndDots, bounds.Overlaps))
                return side;
        }
        return 0;
    }

    /// <summary>The part of an object's area that can be seen. What lies in a list is cut off at the list's edges.</summary>
    static Rect CutOffByList(SceneObject content, Rect area)
    {
        ListPanel? list = content.GetComponentInParents<ListPanel>();
        return list is null ? area : area.Intersect(list.LegibleArea);
    }

    /// <summary>The area of the canvas that the letters of a label fill.</summary>
    static Rect GetTextBounds(Label label)
    {
        Rect box = label.Object.GetCanvasBounds();
        Vector2 size = label.TextSize;
        float x = label.Align switch
        {
            TextAlign.Centre => box.Centre.X - size.X / 2f,
            TextAlign.Right => box.Right - size.X,
            _ => box.X,
        };
        return new Rect(x, box.Centre.Y - size.Y / 2f, size.X, size.Y);
    }

    /// <summary>
    /// Whether the arrow may point at this control. It doesn't point at a disabled button, for example while the player can't pay the button's price.
    /// </summary>
    static bool IsUsable(SceneObject control)
    {
        // The buttons of quests and heroes, which cost silver, are updated only once in 30 or 60 frames. To show the arrow as soon as the player can pay, the
        // price is compared with his silver here.
        PriceButton? priceButton = control.GetComponent<PriceButton>();
        bool mayButtonStateBeOutdated = priceButton is { Asset: eAssetType.Silver };
        if (mayButtonStateBeOutdated)
            return DataManager.Instance.IsEnoughAsset(eAssetType.Silver, priceButton!.Price);
        KitButton? button = control.GetComponent<KitButton>();
        return button is null || button.CanClick;
    }

    /// <summary>Scrolls the list once so that the control can be seen. After that the player may scroll away.</summary>
    void ScrollToControl(Rect controlBox, ScrollPanel list, Rect visibleArea)
    {
        if (!mustScrollToControl || list.ContentLength <= 0f)
            return;
        mustScrollToControl = false;
        float topBelowArrow = visibleArea.Y + ArrowLength;
        float distance = list.IsHorizontal
            ? GetDistanceOutside(controlBox.X, controlBox.Right, visibleArea.X, visibleArea.Right)
            : GetDistanceOutside(controlBox.Y, controlBox.Bottom, topBelowArrow, visibleArea.Bottom);
        if (distance != 0f)
            list.GlideTo(list.Offset + distance);
    }

    /// <summary>How far a span reaches out of the visible one: negative before its start, positive after its end, 0 when it lies inside.</summary>
    static float GetDistanceOutside(float start, float end, float visibleStart, float visibleEnd)
    {
        if (start < visibleStart)
            return start - visibleStart;
        return MathF.Max(0f, end - visibleEnd);
    }

    /// <summary>
    /// Returns the window, or the part of the main screen, that contains the control: the object that lies directly on a layer of the canvas.
    /// </summary>
    static SceneObject FindScreenWith(SceneObject control)
    {
        SceneObject screen = control;
        while (screen.Parent is { } parent && !IsCanvasOrLayer(parent))
            screen = parent;
        return screen;
    }

    /// <summary>Whether this is the canvas, which has no parent, or one of its layers.</summary>
    static bool IsCanvasOrLayer(SceneObject sceneObject) => sceneObject.Parent?.Parent is null;
}
