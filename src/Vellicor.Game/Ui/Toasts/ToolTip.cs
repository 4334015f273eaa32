using System.Numerics;

namespace Vellicor.Game;

/// <summary>Explains what was touched: a bubble beside it, or a larger box with a title. The next touch hides both.</summary>
public sealed partial class ToolTip : SingletonMono_Destroyable<ToolTip>
{
    const float BubbleTime = 5f, WindowTime = 15f;
    const float Padding = 14f, Distance = 14f, MaxWidth = 420f, WindowWidth = 520f, Edge = 8f;

    /// <summary>The outer three tenths of the screen count as its edges.</summary>
    const float EdgeShare = 0.3f;

    Panel box = null!;    // bound by Build
    Sprite frame = null!, pointer = null!;
    Label title = null!, text = null!;
    float sustainTime, sumTime;
    long shownIn;

    static SceneObject Build()
    {
        const float pointerWidth = 14f, pointerHeight = 24f;
        var root = new SceneObject(nameof(ToolTip), CanvasLayer.Get(eCanvasLayer.Hints)) { DrawOrder = 3 };
        ToolTip tooltip = root.AddComponent<ToolTip>();
        tooltip.box = Kit.Panel(root, "tooltip", default);
        tooltip.frame = Kit.NineSlice(tooltip.box.Object, default, "tooltip");
        tooltip.pointer = Kit.Picture(tooltip.box.Object, new Rect(0f, 0f, pointerWidth, pointerHeight), Kit.Atlas, "tooltip pointer");
        tooltip.pointer.Pivot = new Vector2(1f, 0.5f);
        tooltip.title = Kit.Label(tooltip.box.Object, default, "", Theme.RowTitle, fit: TextFit.Wrap);
        tooltip.text = Kit.Label(tooltip.box.Object, default, "", Theme.Value with { Size = 19f, LineHeight = 1.35f }, fit: TextFit.Wrap);
        tooltip.Hide();
        return root;
    }

    /// <param name="posDirection">Ignored: the bubble finds its side by itself.</param>
    /// <param name="setWorldMapLayer">Ignored.</param>
    public void Show(SceneObject pivotObject, string text, ePosDirection posDirection, bool setWorldMapLayer) => Show(pivotObject, text);

    /// <summary>Shows a short text in a bubble beside an object of the screen.</summary>
    public void Show(SceneObject pivotObject, string text)
    {
        Fill("", text, MaxWidth, BubbleTime);
        Rect pivot = pivotObject.GetCanvasBounds();
        bool isLeft = pivot.Centre.X <= Canvas.Width * EdgeShare, isRight = pivot.Centre.X >= Canvas.Width * (1f - EdgeShare);
        if (isLeft || isRight)
            PlaceBeside(pivot, isLeft);
        else
            PlaceOver(pivot, isAbove: pivot.Centre.Y >= Canvas.Height * (1f - EdgeShare));
        StartRoutine(box.coPopIn(new Vector2(box.Object.X, box.Object.Y)));
    }

    /// <param name="posDirection">Ignored: the tooltip finds its position by itself.</param>
    /// <param name="offsetX">Ignored.</param>
    /// <param name="offsetY">Ignored.</param>
    public void ShowWindowToolTip(SceneObject pivotObject, string title, string text, ePosDirection posDirection, float offsetX, float offsetY) =>
        ShowWindowToolTip(pivotObject, title, text);

    /// <summary>Shows a long explanation below an object of the screen, or above the object where there is no room below.</summary>
    public void ShowWindowToolTip(SceneObject pivotObject, string title, string text)
    {
        Fill(title, text, WindowWidth, WindowTime);
        Rect pivot = pivotObject.GetCanvasBounds();
        PlaceOver(pivot, isAbove: pivot.Bottom + Distance + box.Height > Canvas.Height - Edge);
        StartRoutine(box.coPopIn(new Vector2(box.Object.X, box.Object.Y)));
    }

    public bool IsShow() => box.Object.ActiveSelf;

    public void Hide() => box.Object.SetActive(false);

    /// <summary>A touch hides it, but not the one that has just called for it; so does the wheel, which moves away what it points at.</summary>
    protected override void OnFrame()
    {
        if (World.Pointer.WasWheelUsed || World.Pointer.WasPressedThisFrame && World.FrameCount > shownIn + 1)
            Hide();
    }

    protected override void OnFixedStep()
    {
        sumTime += World.DeltaTime;
        if (sumTime >= sustainTime)
            Hide();
    }

    void Fill(string title, string text, float mostWidth, float seconds)
    {
        StopRoutines();
        (sustainTime, sumTime, shownIn) = (seconds, 0f, World.FrameCount);
        box.Object.SetActive(true);
        float y = Padding, width = MathF.Max(Put(this.title, title, mostWidth, ref y), Put(this.text, text, mostWidth, ref y));
        box.Size = frame.Size = new Vector2(width + 2f * Padding, y + Padding);
    }

    /// <summary>Lays the text out no wider than it must be; gives its width.</summary>
    static float Put(Label label, string text, float mostWidth, ref float y)
    {
        label.Object.SetActive(text.Length > 0);
        if (text.Length == 0)
            return 0f;
        label.Size = new Vector2(mostWidth, 0f);
        label.Text = text;
        Vector2 size = label.TextSize;
        label.Size = new Vector2(MathF.Ceiling(size.X) + 1f, size.Y);
        if (label.TextSize.Y > size.Y)
            label.Size = size with { X = mostWidth };    // in a narrower box, Thai lines end elsewhere
        label.Object.LocalPosition = new Vector3(Padding, y, 0f);
        y += label.Height;
        return label.Width;
    }

    void PlaceBeside(Rect pivot, bool isRight)
    {
        float y = pivot.Centre.Y <= Canvas.Height * EdgeShare ? pivot.Y
            : pivot.Centre.Y >= Canvas.Height * (1f - EdgeShare) ? pivot.Bottom - box.Height
            : pivot.Centre.Y - box.Height / 2f;
        PutAt(isRight ? pivot.Right + Distance : pivot.X - Distance - box.Width, y);
        float height = Math.Clamp(pivot.Centre.Y - box.Object.Y, 26f, MathF.Max(26f, box.Height - 26f));
        Point(isRight ? 2f : box.Width - 2f, height, isRight ? 0f : 180f);
    }

    void PlaceOver(Rect pivot, bool isAbove)
    {
        PutAt(pivot.Centre.X - box.Width / 2f, isAbove ? pivot.Y - Distance - box.Height : pivot.Bottom + Distance);
        float x = Math.Clamp(pivot.Centre.X - box.Object.X, 26f, MathF.Max(26f, box.Width - 26f));
        Point(x, isAbove ? box.Height - 2f : 2f, isAbove ? -90f : 90f);
    }

    void PutAt(float x, float y) => box.Object.LocalPosition = new Vector3(
        Math.Clamp(x, Edge, Canvas.Width - Edge - box.Width), Math.Clamp(y, Edge, MathF.Max(Edge, Canvas.Height - Edge - box.Height)), 0f);

    void Point(float x, float y, float turn)
    {
        pointer.Object.LocalPosition = new Vector3(x, y, 0f);
        pointer.Object.LocalRotation = new Vector3(0f, 0f, turn);
    }
}
