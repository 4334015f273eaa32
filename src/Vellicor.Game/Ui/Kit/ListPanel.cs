using System.Numerics;

namespace Vellicor.Game;

/// <summary>
/// A scrolling list. Its rows are children of <see cref="Content"/>. Whoever adds, hides or removes rows must call <see cref="Reposition"/>
/// afterwards. A list without rows shows a text: a note, dots while it is loading, or the message that the rows couldn't be loaded.
/// </summary>
public sealed class ListPanel : Component
{
    /// <summary>Distance from the edges of a list's background to its rows.</summary>
    internal const float WellInset = 8f;

    const float ScrollBarWidth = 5f, MinScrollBarHeight = 40f;

    /// <summary>Height of the fade that covers the upper or lower edge of the list while there are more rows beyond it.</summary>
    const float FadeHeight = 30f;

    /// <summary>The largest height of a fade as a ratio of the list's height, so that the rows of small lists stay legible.</summary>
    const float MaxFadeRatio = 0.12f;

    /// <summary>Frames between two dots while the list is loading.</summary>
    const int DotInterval = 20;

    static readonly TextStyle loadingDots = Theme.Hint with { Size = 56f };

    Panel view = null!;    // assigned by Build
    Sprite? well;
    Sprite scrollBar = null!, upperFade = null!, lowerFade = null!;
    Label note = null!;
    KitButton retryButton = null!;
    string emptyNote = "";
    bool isLoading, hasFailed;

    public ScrollPanel Scroll { get; private set; } = null!;
    public Grid Grid { get; private set; } = null!;

    /// <summary>The parent of the rows.</summary>
    public SceneObject Content => Grid.Object;

    public float RowWidth => view.Width;

    /// <summary>The area of the canvas in which rows can be read. The fades at the list's edges don't belong to it.</summary>
    internal Rect LegibleArea
    {
        get
        {
            Rect area = view.Object.GetCanvasBounds();
            float top = upperFade.Object.ActiveSelf ? upperFade.Height : 0f;
            float bottom = lowerFade.Object.ActiveSelf ? lowerFade.Height : 0f;
            return area with { Y = area.Y + top, Height = area.Height - top - bottom };
        }
    }

    /// <summary>Shown while the list has no rows; already translated.</summary>
    public string EmptyNote
    {
        set
        {
            emptyNote = value;
            ShowNoteIfEmpty();
        }
    }

    public bool IsLoading
    {
        set
        {
            isLoading = value;
            hasFailed = false;
            ShowNoteIfEmpty();
        }
    }

    /// <summary>Replaces the rows by the message that they couldn't be loaded.</summary>
    /// <param name="retry">Called when the player wants to try again.</param>
    public void ShowFailure(Action retry)
    {
        isLoading = false;
        hasFailed = true;
        retryButton.Clicked = () =>
        {
            SoundManager.PlayButtonClick();
            retry();
        };
        Clear();
        ShowNoteIfEmpty();
    }

    /// <summary>Changes the height of the list, so that a short list can be as high as its rows.</summary>
    public void SetHeight(float height)
    {
        float inset = view.Object.Y;
        if (well is not null)
            well.Height = height;
        view.Height = height - 2f * inset;
        lowerFade.Object.Y = height - inset - lowerFade.Height;
        note.Height = height;
        Reposition();
    }

    /// <summary>
    /// Destroys all rows and scrolls back to the start. The objects of the rows exist until the end of the frame, but can't be touched any more.
    /// </summary>
    public void Clear()
    {
        Util.DestroyChildren(Content);
        Reposition();
        Scroll.ResetView();
    }

    /// <summary>Scrolls so far that a row is in the middle of the view, if the ends of the list allow it.</summary>
    public void ScrollTo(SceneObject row) => Scroll.JumpTo(row.Y - (Scroll.ViewLength - Grid.CellPitch.Y) / 2f);

    /// <summary>Puts all visible rows below one another.</summary>
    public void Reposition()
    {
        Grid.Reposition();
        ArrangeRows();
        RefreshFadesAndScrollBar();
        ShowNoteIfEmpty();
    }

    void ArrangeRows()
    {
        foreach (SceneObject row in Content.Children)
            row.GetComponent<ListRow>()?.Arrange();
        PersonRow.EqualizeLineSizes(Content);
    }

    internal static ListPanel Build(SceneObject parent, Rect box, Vector2 pitch, int columns, bool hasBackground)
    {
        SceneObject root = Kit.Container(parent, "list", box);
        ListPanel list = root.AddComponent<ListPanel>();
        if (hasBackground)
            list.well = Kit.NineSlice(root, new Rect(0f, 0f, box.Width, box.Height), "well");
        float inset = hasBackground ? WellInset : 0f;
        list.view = Kit.Panel(root, "view", new Rect(inset, inset, box.Width - 2f * inset, box.Height - 2f * inset));
        list.view.ClipsContent = true;
        list.Scroll = list.view.Object.AddComponent<ScrollPanel>();
        list.Grid = new SceneObject("rows", list.view.Object).AddComponent<Grid>();
        list.Grid.CellPitch = pitch;
        list.Grid.ColumnCount = columns;
        list.BuildFades(box, inset);
        list.BuildScrollBar(box, inset);
        list.note = Kit.Label(root, new Rect(inset, 0f, list.view.Width, box.Height), "", Theme.Hint, TextAlign.Centre, TextFit.Wrap);
        list.BuildRetryButton(box);
        list.Scroll.OffsetChanged = list.RefreshFadesAndScrollBar;
        list.Reposition();
        return list;
    }

    /// <summary>Builds the fades at the list's upper and lower edge. Each has the colour that the background has at this edge.</summary>
    void BuildFades(Rect box, float inset)
    {
        const string topOfWell = "0E121D", bottomOfWell = "151A28";
        const string topOfWindow = "1A2031", bottomOfWindow = "141824";
        bool hasBackground = well is not null;
        float height = MathF.Min(FadeHeight, box.Height * MaxFadeRatio);
        upperFade = Kit.Picture(Object, new Rect(inset, inset, view.Width, height), Kit.Atlas, "fade up");
        upperFade.Color = Color.FromHex(hasBackground ? topOfWell : topOfWindow);
        lowerFade = Kit.Picture(Object, new Rect(inset, box.Height - inset - height, view.Width, height), Kit.Atlas, "fade down");
        lowerFade.Color = Color.FromHex(hasBackground ? bottomOfWell : bottomOfWindow);
    }

    /// <summary>
    /// Builds the scroll bar. It lies between the rows and the right edge of the list's background. If the list has no background, the scroll bar lies to the
    /// right of the list.
    /// </summary>
    void BuildScrollBar(Rect box, float inset)
    {
        const float distanceInsideWell = 4f, distanceOutsideList = 6f;
        bool hasBackground = well is not null;
        float rightEdge = hasBackground ? box.Width - distanceInsideWell : box.Width + distanceOutsideList;
        var barBox = new Rect(rightEdge - ScrollBarWidth, inset, ScrollBarWidth, MinScrollBarHeight);
        scrollBar = Kit.NineSlice(Object, barBox, "scroll bar");
    }

    void BuildRetryButton(Rect box)
    {
        const float width = 220f, height = 64f, distanceBelowMiddle = 56f;
        var buttonBox = new Rect((box.Width - width) / 2f, box.Height / 2f + distanceBelowMiddle, width, height);
        retryButton = Kit.Button(Object, buttonBox, "다시 시도", onClicked: null);
        retryButton.Object.SetActive(false);
    }

    protected override void OnFrame()
    {
        if (isLoading && World.EveryFrames(DotInterval))
            ShowNoteIfEmpty();
    }

    internal void RefreshFadesAndScrollBar()
    {
        const float tolerance = 1f;
        bool hasRowsAbove = Scroll.Offset > tolerance;
        bool hasRowsBelow = Scroll.Offset < Scroll.MaxOffset - tolerance;
        upperFade.Object.SetActive(hasRowsAbove);
        lowerFade.Object.SetActive(hasRowsBelow);
        scrollBar.Object.SetActive(Scroll.CanScroll);
        if (!Scroll.CanScroll)
            return;
        float proportionalHeight = view.Height * view.Height / Scroll.ContentLength;
        float height = MathF.Max(MinScrollBarHeight, proportionalHeight);
        float scrolledRatio = Math.Clamp(Scroll.Offset / Scroll.MaxOffset, 0f, 1f);
        scrollBar.Height = height;
        scrollBar.Object.Y = view.Object.Y + (view.Height - height) * scrolledRatio;
    }

    void ShowNoteIfEmpty()
    {
        bool isEmpty = Grid.PlacedCount == 0;
        note.Style = isLoading ? loadingDots : Theme.Hint;
        note.Text = isEmpty ? GetNote() : "";
        retryButton.Object.SetActive(isEmpty && hasFailed);
    }

    string GetNote()
    {
        const int maxDots = 3;
        if (isLoading)
            return new string('.', 1 + (int)(World.FrameCount / DotInterval % maxDots));
        return hasFailed ? Locale.Text("에러가 발생했습니다.") : emptyNote;
    }
}

public static partial class Kit
{
    /// <param name="pitch">X is the distance from the left edge of a cell to the left edge of the next cell, Y from the top of a row to the top of the next
    /// row.</param>
    /// <param name="hasBackground">Whether the list has a dark background of its own.</param>
    public static ListPanel List(SceneObject parent, Rect box, Vector2 pitch, int columns = 1, bool hasBackground = true) =>
        ListPanel.Build(parent, box, pitch, columns, hasBackground);
}
