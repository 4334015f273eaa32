using System.Numerics;

namespace Vellicor.Game;

/// <summary>
/// A list of any length that scrolls. Only the rows in view exist; those that leave it at one end come back at the other and are filled anew.
/// </summary>
public sealed class LongList : Component
{
    readonly List<Row> rows = [];
    ListPanel list = null!;    // bound by Build
    Func<SceneObject, Action<int>> build = null!;
    float height;
    int count;

    public ScrollPanel Scroll => list.Scroll;

    /// <summary>Between the tops of two rows.</summary>
    public float Pitch { get; private set; }

    /// <summary>Shown while there is no row; already translated.</summary>
    public string EmptyNote
    {
        get;
        set
        {
            field = value;
            list.EmptyNote = count == 0 ? value : "";
        }
    } = "";

    public bool IsLoading
    {
        set
        {
            if (value)
                Show(0);
            list.IsLoading = value;
        }
    }

    /// <summary>Shows so many rows, all filled anew. The first call builds those that are seen.</summary>
    /// <param name="pitch">Stays as it was when not given.</param>
    public void Show(int count, float? pitch = null)
    {
        this.count = count;
        Pitch = pitch ?? Pitch;
        while (rows.Count < (int)MathF.Ceiling(height / Pitch) + 1)
        {
            var place = new SceneObject("row", list.Scroll.Object);
            rows.Add(new Row(place, build(place)));
        }
        Scroll.ContentLength = count * Pitch;
        foreach (Row row in rows)
            row.Index = -1;
        Scroll.OffsetChanged!();
        EmptyNote = EmptyNote;
    }

    /// <param name="build">Puts a row's parts into its place, and gives what fills them for the row of a number.</param>
    internal static LongList Build(SceneObject parent, Rect box, float pitch, bool hasWell, Func<SceneObject, Action<int>> build)
    {
        ListPanel list = Kit.List(parent, box, new Vector2(box.Width, pitch), hasWell: hasWell);
        LongList made = list.Object.AddComponent<LongList>();
        (made.list, made.build, made.height, made.Pitch) = (list, build, box.Height, pitch);
        list.Scroll.OffsetChanged += made.Fill;
        return made;
    }

    void Fill()
    {
        int first = Math.Max(0, (int)(Scroll.Offset / Pitch));
        for (int index = first; index < first + rows.Count; index++)
        {
            Row row = rows[index % rows.Count];
            if (row.Index == index)
                continue;
            row.Index = index;
            row.Place.SetActive(index < count);
            row.Place.Y = index * Pitch;
            if (index < count)
                row.Fill(index);
        }
    }

    sealed record Row(SceneObject Place, Action<int> Fill)
    {
        /// <summary>Which row of the whole list it shows; −1 when it has to be filled anew.</summary>
        public int Index { get; set; } = -1;
    }
}

public static partial class Kit
{
    /// <summary>For lists of hundreds of rows. See <see cref="Game.LongList"/>.</summary>
    public static LongList LongList(SceneObject parent, Rect box, float pitch, Func<SceneObject, Action<int>> build, bool hasWell = true) =>
        Game.LongList.Build(parent, box, pitch, hasWell, build);
}
