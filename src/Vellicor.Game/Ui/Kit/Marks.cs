namespace Vellicor.Game;

/// <summary>Refreshes all marks a few times a second. That takes up to a millisecond, so that they all share one frame and leave the others free.</summary>
sealed class Marks : SingletonMono<Marks>
{
    const double RefreshesPerSecond = 5.0;

    static readonly Action<Mark> refresh = mark => mark.Refresh();

    readonly List<Mark> marks = [];

    /// <summary>The number of refresh intervals from the start of the game to the last refresh.</summary>
    long lastInterval = -1;

    /// <summary>Whether a mark has appeared and can't wait for the next regular refresh.</summary>
    public bool NeedsRefresh { private get; set; }

    public void Add(Mark mark) => marks.Add(mark);

    protected override void OnFrame()
    {
        long currentInterval = (long)(World.ElapsedTime.TotalSeconds * RefreshesPerSecond);
        bool isRegularRefresh = currentInterval != lastInterval;
        if (!isRegularRefresh && !NeedsRefresh)
            return;
        if (Advisor.Instance.HasJustPlanned)    // a refresh may have to make a plan, too
            return;
        lastInterval = currentInterval;
        NeedsRefresh = false;

        if (isRegularRefresh)
            Advisor.Instance.CheckNextPieceForUpgrade();    // it needs the same plans as the marks
        marks.RemoveAll(mark => mark.Object.IsDestroyed);
        for (int i = 0; i < marks.Count; i++)
        {
            bool isVisible = marks[i].Object.IsActive;
            if (isVisible && (isRegularRefresh || marks[i].IsNew))
                World.RunGuarded(marks[i], refresh);
        }
    }
}
