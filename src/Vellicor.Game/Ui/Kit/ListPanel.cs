using System.Numerics;

namespace Vellicor.Game;

/// <summary>
/// A list of rows that scrolls. Rows hang below <see cref="Content"/>; after adding or hiding some, call <see cref="Reposition"/>.
/// Says so when it is empty, and shows that it is loading.
/// </summary>
public sealed class ListPanel : Component
{
    /// <summary>Distance from the edges of a list's well to its rows.</summary>
    internal const float WellInset = 8f;

    const float BarWidth = 5f, MinBar = 40f, EdgeHeight = 30f, EdgeShare = 0.12f;

    /// <summary>In the size of other hints they would look like dust.</summary>
    static readonly TextStyle dots = Theme.Hint with { Size = 56f };

    Panel view = null!;    // bound by Build
    Sprite? well;
    Sprite bar = null!, upperEdge = null!, lowerEdge = null!;
    Label note = null!;
    KitButton retryButton = null!;
    string emptyNote = "";
    bool isLoading, hasFailed;

    public ScrollPanel Scroll { get; private set; } = null!;
    public Grid Grid { get; private set; } = null!;
    public SceneObject Content => Grid.Object;

    /// <summary>What a row may take of the list's width.</summary>
    public float RowWidth => view.Width;

    /// <summary>Shown in the middle while the list has no rows; already translated.</summary>
    public string EmptyNote
    {
        set
        {
            emptyNote = value;
            RefreshNote();
        }
    }

    public bool IsLoading
    {
        set
        {
            isLoading = value;
            hasFailed = false;
            RefreshNote();
        }
    }

    /// <summary>The request for the rows failed: says so in place of them, with a button that tries again.</summary>
    public void ShowFailure(Action retry)
    {
        (isLoading, hasFailed) = (false, true);
        retryButton.Clicked = () =>
        {
            SoundManager.PlayButtonClick();
            retry();
        };
        Clear();
    }

    /// <summary>For lists that are no longer than their rows.</summary>
    public void SetHeight(float height)
    {
        float inset = view.Object.Y;
        if (well is not null)
            well.Height = height;
        view.Height = height - 2f * inset;
        lowerEdge.Object.Y = height - inset - lowerEdge.Height;
        note.Height = height;
        Reposition();
    }

    /// <summary>Destroys all rows. The list is empty at once, so that no touch finds a dead row.</summary>
    public void Clear()
    {
        Util.DestroyChild(Content);
        Reposition();
        Scroll.ResetView();
    }

    /// <summary>Shows this row in the middle, as far as the list's ends let it.</summary>
    public void ScrollTo(SceneObject row) => Scroll.JumpTo(row.Y - (Scroll.ViewLength - Grid.CellPitch.Y) / 2f);

    public void Reposition()
    {
        Grid.Reposition();
        foreach (SceneObject row in Content.Children)
            row.GetComponent<ListRow>()?.Arrange();
        PersonRow.EqualizeLineSizes(Content);
        RefreshBar();
        RefreshNote();
    }

    internal static ListPanel Build(SceneObject parent, Rect box, Vector2 pitch, int columns, bool hasWell)
    {
        SceneObject place = Kit.Container(parent, "list", box);
        ListPanel list = place.AddComponent<ListPanel>();
        if (hasWell)
            list.well = Kit.NineSlice(place, new Rect(0f, 0f, box.Width, box.Height), "well");
        float inset = hasWell ? WellInset : 0f;
        list.view = Kit.Panel(place, "view", new Rect(inset, inset, box.Width - 2f * inset, box.Height - 2f * inset));
        list.view.ClipsContent = true;
        list.Scroll = list.view.Object.AddComponent<ScrollPanel>();
        list.Grid = new SceneObject("rows", list.view.Object).AddComponent<Grid>();
        (list.Grid.CellPitch, list.Grid.ColumnCount) = (pitch, columns);
        float edge = MathF.Min(EdgeHeight, box.Height * EdgeShare);    // the two lines of a small list stay legible
        list.upperEdge = Kit.Picture(place, new Rect(inset, inset, list.view.Width, edge), Kit.Atlas, "fade up");
        list.lowerEdge = Kit.Picture(place, new Rect(inset, box.Height - inset - edge, list.view.Width, edge), Kit.Atlas, "fade down");
        list.upperEdge.Color = hasWell ? Color.FromHex("0E121D") : Color.FromHex("1A2031");
        list.lowerEdge.Color = hasWell ? Color.FromHex("151A28") : Color.FromHex("141824");
        list.bar = Kit.NineSlice(place, new Rect(box.Width - BarWidth - (hasWell ? 4f : -6f), inset, BarWidth, MinBar), "scroll bar");
        list.note = Kit.Label(place, new Rect(inset, 0f, list.view.Width, box.Height), "", Theme.Hint, TextAlign.Centre, TextFit.Wrap);
        const float buttonWidth = 220f, buttonHeight = 64f, belowNote = 56f;
        list.retryButton = Kit.Button(place, new Rect((box.Width - buttonWidth) / 2f, box.Height / 2f + belowNote, buttonWidth, buttonHeight), "다시 시도", null);
        list.retryButton.Object.SetActive(false);
        list.Scroll.OffsetChanged = list.RefreshBar;
        list.Reposition();
        return list;
    }

    protected override void OnFrame()
    {
        if (isLoading && World.EveryFrames(20))
            RefreshNote();
    }

    void RefreshBar()
    {
        bar.Object.SetActive(Scroll.CanScroll);
        upperEdge.Object.SetActive(Scroll.Offset > 1f);
        lowerEdge.Object.SetActive(Scroll.Offset < Scroll.MaxOffset - 1f);
        if (!Scroll.CanScroll)
            return;
        float height = MathF.Max(MinBar, view.Height * view.Height / Scroll.ContentLength);
        bar.Height = height;
        bar.Object.Y = view.Object.Y + (view.Height - height) * Math.Clamp(Scroll.Offset / Scroll.MaxOffset, 0f, 1f);
    }

    void RefreshNote()
    {
        const int dotCount = 3;
        bool isEmpty = Grid.PlacedCount == 0;
        note.Style = isLoading ? dots : Theme.Hint;
        note.Text = !isEmpty ? "" : isLoading ? new string('.', 1 + (int)(World.FrameCount / 20 % dotCount)) : hasFailed ? Locale.Text("에러가 발생했습니다.") : emptyNote;
        retryButton.Object.SetActive(isEmpty && hasFailed);
    }
}

public static partial class Kit
{
    /// <summary>Rows or cells that scroll, on a dark well or on the plain screen.</summary>
    public static ListPanel List(SceneObject parent, Rect box, Vector2 pitch, int columns = 1, bool hasWell = true) =>
        ListPanel.Build(parent, box, pitch, columns, hasWell);
}
