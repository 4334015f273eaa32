namespace Vellicor.Game;

/// <summary>Looks a few times a second what is to be marked, for all marks in the same frame: that takes less than a millisecond, and leaves the others free.</summary>
sealed class Marks : SingletonMono<Marks>
{
    /// <summary>Looks in a second.</summary>
    const double RefreshInterval = 5.0;

    static readonly Action<Mark> refresh = mark => mark.Refresh();

    readonly List<Mark> marks = [];
    long lastRefresh = -1;

    /// <summary>Something has come into view: it doesn't wait for the next look.</summary>
    public bool NeedsRefresh { private get; set; }

    public void Add(Mark mark) => marks.Add(mark);

    protected override void OnFrame()
    {
        long now = (long)(World.ElapsedTime.TotalSeconds * RefreshInterval);
        bool isTime = now != lastRefresh;
        if (!isTime && !NeedsRefresh || Advisor.Instance.HasJustPlanned)    // the look takes a plan of its own
            return;
        (lastRefresh, NeedsRefresh) = (now, false);
        if (isTime)
            Advisor.Instance.CheckNextPieceForUpgrade();    // it needs the same plans as the marks
        marks.RemoveAll(mark => mark.Object.IsDestroyed);
        for (int i = 0; i < marks.Count; i++)
            if (marks[i].Object.IsActive && (isTime || marks[i].IsNew))
                World.RunGuarded(marks[i], refresh);
    }
}
