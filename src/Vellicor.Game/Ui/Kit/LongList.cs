using System.Numerics;

namespace Vellicor.Game;

/// <summary>
/// A scrolling list for hundreds of rows. It has only as many row objects as fit into the view. An object that leaves the view at one end gets
/// the content of another row and appears at the other end.
/// </summary>
public sealed class LongList : Component
{
    readonly List<Row> reusedRows = [];
    ListPanel list = null!;    // assigned by Build

    float viewHeight;
    int listLength;

    public ScrollPanel Scroll => list.Scroll;

    /// <summary>Builds a row in an empty object, and returns the method that fills it. The parameter of that method is the index of the shown row.</summary>
    internal Func<SceneObject, Action<int>> BuildRow { private get; set; } = null!;    // set after Build

    /// <summary>Distance from the top of a row to the top of the next one.</summary>
    public float Pitch { get; private set; }

    /// <summary>Shown while the list has no rows; already translated.</summary>
    public string EmptyNote
    {
        get;
        set
        {
            field = value;
            RefreshEmptyNote();
        }
    } = "";

    public bool IsLoading
    {
        set
        {
            if (value)
                Show(rowCount: 0);
            list.IsLoading = value;
        }
    }

    /// <summary>Fills all rows in view anew.</summary>
    /// <param name="rowCount">Number of all rows.</param>
    /// <param name="pitch">Null to keep the distance between the rows.</param>
    public void Show(int rowCount, float? pitch = null)
    {
        listLength = rowCount;
        Pitch = pitch ?? Pitch;
        int rowsInView = (int)MathF.Ceiling(viewHeight / Pitch) + 1;
        while (reusedRows.Count < rowsInView)
        {
            var root = new SceneObject("row", Scroll.Object);
            Action<int> fillRow = BuildRow(root);
            reusedRows.Add(new Row(root, fillRow));
        }

        foreach (Row row in reusedRows)
            row.Index = Row.NotFilled;
        Scroll.ContentLength = rowCount * Pitch;
        list.RefreshFadesAndScrollBar();
        FillRowsInView();
        RefreshEmptyNote();
    }

    internal static LongList Build(SceneObject parent, Rect box, float pitch, bool hasBackground)
    {
        ListPanel list = Kit.List(parent, box, new Vector2(box.Width, pitch), hasBackground: hasBackground);
        LongList longList = list.Object.AddComponent<LongList>();
        longList.list = list;
        longList.viewHeight = box.Height;
        longList.Pitch = pitch;
        list.Scroll.OffsetChanged += longList.FillRowsInView;
        return longList;
    }

    void RefreshEmptyNote() => list.EmptyNote = listLength == 0 ? EmptyNote : "";

    void FillRowsInView()
    {
        int firstIndex = Math.Max(0, (int)(Scroll.Offset / Pitch));
        for (int index = firstIndex; index < firstIndex + reusedRows.Count; index++)
        {
            Row row = reusedRows[index % reusedRows.Count];
            bool isFilledAlready = row.Index == index;
            if (isFilledAlready)
                continue;
            bool isInList = index < listLength;
            row.Index = index;
            row.Root.SetActive(isInList);
            row.Root.Y = index * Pitch;
            if (isInList)
                row.Fill(index);
        }
    }

    sealed record Row(SceneObject Root, Action<int> Fill)
    {
        public const int NotFilled = -1;

        /// <summary>The index of the row that this object shows at the moment, counted over the whole list.</summary>
        public int Index { get; set; } = NotFilled;
    }
}

public static partial class Kit
{
    /// <param name="pitch">Distance from the top of a row to the top of the next one.</param>
    /// <param name="buildRow">
    /// Builds a row in an empty object, and returns the method that fills it. The parameter of that method is the index of the shown row.
    /// </param>
    public static LongList LongList(SceneObject parent, Rect box, float pitch, Func<SceneObject, Action<int>> buildRow, bool hasBackground = true)
    {
        LongList list = Game.LongList.Build(parent, box, pitch, hasBackground);
        list.BuildRow = buildRow;
        return list;
    }
}
