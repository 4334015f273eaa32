namespace Vellicor.Game;

/// <summary>Refreshes all marks a few times a second. This takes up to a millisecond, so all marks are refreshed in the same frame.</summary>
sealed class Marks : SingletonComponent<Marks>
{
    const double RefreshesPerSecond = 5.0;

    static readonly Action<Mark> refreshMark = mark => mark.Refresh();

    readonly List<Mark> marks = [];

    /// <summary>
    /// All marks are refreshed once in each fifth of a second. These intervals are numbered from the start of the game, and this is the number of the last one
    /// with a refresh.
    /// </summary>
    long lastInterval = -1;

    /// <summary>Whether a widget with a mark has appeared, so that the next frame must refresh this mark.</summary>
    public bool HasMarksToRefresh { private get; set; }

    public void Add(Mark mark) => marks.Add(mark);

    protected override void OnFrame()
    {
        long currentInterval = (long)(World.ElapsedTime.TotalSeconds * RefreshesPerSecond);
        bool mustRefreshAll = currentInterval != lastInterval;
        if (!mustRefreshAll && !HasMarksToRefresh)
            return;
        bool hasAdvisorUsedUpThisFrame = Advisor.Instance.HasJustPlanned;    // planning and refreshing in the same frame would take too long
        if (hasAdvisorUsedUpThisFrame)
            return;
        lastInterval = currentInterval;
        HasMarksToRefresh = false;

        if (mustRefreshAll)
            UpdateAdviceForMarks();
        marks.RemoveAll(mark => mark.Object.IsDestroyed);
        for (int i = 0; i < marks.Count; i++)
        {
            Mark mark = marks[i];
            bool mustRefresh = mustRefreshAll || mark.NeedsRefresh;
            if (mustRefresh && mark.Object.IsActive)
                World.RunGuarded(mark, refreshMark);
        }
    }

    /// <summary>
    /// Checks whether a single piece of equipment should be upgraded: each call checks the next one. The marks on pieces of equipment show the results.
    /// </summary>
    static void UpdateAdviceForMarks() => Advisor.Instance.CheckNextPieceForUpgrade();
}
