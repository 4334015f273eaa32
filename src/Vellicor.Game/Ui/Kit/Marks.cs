namespace Vellicor.Game;

/// <summary>Shows and hides the red dots on all widgets, a few times a second.</summary>
sealed class Marks : SingletonComponent<Marks>
{
    const double RefreshesPerSecond = 5.0;

    static readonly Action<Mark> refreshMark = mark => mark.Refresh();

    readonly List<Mark> marks = [];

    /// <summary>
    /// The number of the interval in which the red dots were last updated. Each interval is a fifth of a second, counted from the start of the game.
    /// </summary>
    long lastInterval = -1;

    /// <summary>Whether a widget that can have a red dot has just appeared. If so, the next frame checks whether the dot must be shown.</summary>
    public bool HasMarksToRefresh { private get; set; }

    public void Add(Mark mark) => marks.Add(mark);

    protected override void OnFrame()
    {
        long currentInterval = (long)(World.ElapsedTime.TotalSeconds * RefreshesPerSecond);
        bool mustRefreshAll = currentInterval != lastInterval;
        if (!mustRefreshAll && !HasMarksToRefresh)
            return;
        bool hasFrameTakenLongAlready = Advisor.Instance.HasJustPlanned;
        if (hasFrameTakenLongAlready)
            return;
        lastInterval = currentInterval;
        HasMarksToRefresh = false;

        if (mustRefreshAll)
            UpdateAdviceShownByMarks();
        marks.RemoveAll(mark => mark.Object.IsDestroyed);
        for (int i = 0; i < marks.Count; i++)
        {
            Mark mark = marks[i];
            bool mustRefresh = mustRefreshAll || mark.NeedsRefresh;
            if (mustRefresh && mark.Object.IsActive)
                World.RunGuarded(mark, refreshMark);
        }
    }

    /// <summary>Checks one more piece of equipment. The red dots on the pieces show the results of these checks.</summary>
    static void UpdateAdviceShownByMarks() => Advisor.Instance.CheckNextPieceForUpgrade();
}
