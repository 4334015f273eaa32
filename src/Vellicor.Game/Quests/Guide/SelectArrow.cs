using System.Numerics;

namespace Vellicor.Game;

/// <summary>
/// Points at the control that comes next. It hangs on the screen or window that carries the control, follows it wherever it
/// goes, and is seen only while the control is. Touches pass through it.
/// </summary>
public sealed class SelectArrow : SingletonMono_Destroyable<SelectArrow>
{
    /// <summary>Seconds after which the arrow goes without its label.</summary>
    const float LabelTime = 4f;
    const float ANI_TIME = 0.4f, Size = 48f, Rise = 6f, Overlap = 10f, LabelWidth = 120f, LabelHeight = 28f, Edge = 8f;

    /// <summary>The label lies beside the shaft, in the gap that most lists have there: further back are other buttons.</summary>
    const float LabelFromTip = 24f, HalfShaft = 20f;

    /// <summary>On a tab it may lie over the icon: right above the bar stand the captions of buttons.</summary>
    const float OverlapOfTab = 34f;

    const float Length = Size + Rise;

    readonly Pulse pulse = new(ANI_TIME);
    SceneObject arrow = null!, touch = null!;    // bound by Build
    Sprite icon = null!;
    SceneObject? pivot;
    /// <summary>What a cell held when the arrow was sent there: cells change their items when the list changes or scrolls.</summary>
    ItemInfo? item;
    bool isSought;
    float shownFor, labelWidth;

    static SceneObject Build()
    {
        var root = new SceneObject(nameof(SelectArrow), CanvasLayer.Get(eCanvasLayer.Main)) { DrawOrder = int.MaxValue };
        SelectArrow select = root.AddComponent<SelectArrow>();
        select.arrow = new SceneObject("arrow", root);
        select.icon = Kit.Icon(select.arrow, new Rect(0f, 0f, Size, Size), "arrow");
        select.icon.Pivot = new Vector2(1f, 0.5f);    // its tip
        select.touch = new SceneObject("touch", select.arrow);
        Label label = Kit.TranslatedLabel(select.touch, new Rect(-LabelWidth / 2f, -LabelHeight / 2f, LabelWidth, LabelHeight - 1f),
            "터치", Theme.TabCaption with { Color = Theme.Gold }, TextAlign.Centre);
        float width = select.labelWidth = label.TextSize.X + LabelHeight;
        Kit.NineSlice(select.touch, new Rect(-width / 2f, -LabelHeight / 2f, width, LabelHeight), "name plate").Object.SetAsFirstChild();
        select.DoHide();
        return root;
    }

    /// <param name="depth">Not needed: where the control is says by itself what the arrow lies above.</param>
    public void DoShow(SceneObject pivot, int depth = 0)
    {
        this.pivot = pivot;
        item = pivot.GetComponent<ItemSlot>()?.GetItem();
        (isSought, shownFor) = (item is null, 0f);    // the bag scrolls to its items itself
        pulse.Restart();
        Object.SetParent(ScreenOf(pivot));
        UpdatePos();
    }

    /// <summary>It points at something that can be seen.</summary>
    public bool IsShow() => arrow.IsActive;

    public bool IsPointingAt(SceneObject control) => IsShow() && pivot == control;

    /// <summary>It is seen as soon as the control is.</summary>
    public bool IsSentTo(SceneObject control) => pivot == control && control.GetComponent<ItemSlot>()?.GetItem() == item;

    /// <summary>What it points at, together with the arrow; empty when it isn't shown.</summary>
    internal Rect PointedBox => IsShow() && pivot is { } control ? control.GetCanvasBounds().Union(icon.Object.GetCanvasBounds()) : default;

    public void DoHide()
    {
        pivot = null;
        arrow.SetActive(false);
    }

    /// <summary>Nobody reads the label there yet: a new player's first arrow waits behind the reward for the day.</summary>
    bool IsBehindWindow => MessageBoxManager.Instance.GetCurrentMessageBoxObject() is { } window && Object.Parent != window;

    protected override void OnLateFrame()
    {
        pulse.Step(FrameTime);
        // While the guide speaks, her frame is round control and arrow, and only her pages can be touched.
        bool isGuided = GuideManager.Instance.IsShow();
        if (!isGuided && !IsBehindWindow && IsShow())
            shownFor += FrameTime;
        touch.SetActive(!isGuided && shownFor < LabelTime);
        UpdatePos();
    }

    void UpdatePos()
    {
        // Behind the chat a tab's screen has no size.
        if (pivot is not { IsActive: true } control || control.GetCanvasBounds() is not { Width: > 0f } box || !IsSentTo(control) || !IsUsable(control))
        {
            arrow.SetActive(false);
            return;
        }
        ScrollPanel? list = control.Parent?.GetComponentInParents<ScrollPanel>();
        Rect view = list?.Object.GetCanvasBounds() ?? default;
        if (list is not null)
            ScrollToTarget(box, list, view);
        // Whoever scrolls on leaves it behind: at the list's edge it would point at a neighbour.
        arrow.SetActive(list is null || view.Contains(box.Centre));
        float overlap = control.GetComponent<TabButton>() is null ? Overlap : OverlapOfTab;
        // Near the upper edge it comes from below: above a list are other buttons.
        bool isAbove = box.Y + overlap >= (list is { IsHorizontal: false } ? view.Y : Edge) + Length;
        Vector2 tip = new(Math.Clamp(box.Centre.X, Size / 2f + Edge, Canvas.Width - Size / 2f - Edge), isAbove ? box.Y + overlap : box.Bottom - overlap);
        float up = isAbove ? -1f : 1f, rise = Rise * pulse.Value;
        Object.Position = tip;
        icon.Object.LocalPosition = new Vector3(0f, up * rise, 0f);
        icon.Object.LocalRotation = new Vector3(0f, 0f, isAbove ? 90f : -90f);
        float scale = 1f + 0.1f * pulse.Value, aside = HalfShaft + labelWidth / 2f;
        bool hasRoom = tip.X + HalfShaft + labelWidth + Edge <= Canvas.Width;
        touch.LocalPosition = new Vector3(hasRoom ? aside : -aside, up * LabelFromTip, 0f);
        touch.LocalScale = new Vector3(scale, scale, 1f);
    }

    /// <summary>Whether a touch on the control does what the mission asks for. A disabled button gets the arrow once it works, for example when its price is there.</summary>
    static bool IsUsable(SceneObject control)
    {
        // Quests and heroes enable their buttons only with the battle's next step, and the arrow shouldn't wait for that.
        if (control.GetComponent<PriceButton>() is { Asset: eAssetType.Silver } priceButton)
            return DataManager.Instance.IsEnoughAsset(eAssetType.Silver, priceButton.Price);
        return control.GetComponent<KitButton>() is not { Button.CanClick: false };
    }

    /// <summary>Brings the control into view once. After that the player may scroll on.</summary>
    void ScrollToTarget(Rect box, ScrollPanel list, Rect view)
    {
        if (!isSought || list.ContentLength <= 0f)
            return;
        isSought = false;
        float beyond = list.IsHorizontal ? Beyond(box.X, box.Right, view.X, view.Right) : Beyond(box.Y, box.Bottom, view.Y + Length, view.Bottom);
        if (beyond != 0f)
            list.GlideTo(list.Offset + beyond);
    }

    /// <summary>How far a thing has to move to lie within its view; 0 when it does.</summary>
    static float Beyond(float start, float end, float viewStart, float viewEnd) => start < viewStart ? start - viewStart : MathF.Max(0f, end - viewEnd);

    /// <summary>What lies directly on a layer of the canvas: the main screen's part, or the window.</summary>
    static SceneObject ScreenOf(SceneObject pivot)
    {
        SceneObject screen = pivot;
        while (screen.Parent?.Parent is { Parent: not null })
            screen = screen.Parent;
        return screen;
    }
}
