namespace Vellicor.Game.Tests;

/// <summary>
/// A player's islands, kept on paper: what two seasons must have brought, from the times of the victories and the list of attacks alone.
/// </summary>
sealed class IslandLedger
{
    const int Room = 18, FreeBattles = 3, FreeCancels = 1;
    static readonly TimeSpan shield = TimeSpan.FromHours(12), shortestPause = TimeSpan.FromHours(3), longestPause = TimeSpan.FromHours(9), hour = TimeSpan.FromHours(1);

    /// <summary>An hour on the islands of level 1 to 6.</summary>
    static readonly long[] gold = [50_000, 120_000, 210_000, 300_000, 450_000, 600_000];

    int level, battles, cancels;
    DateTime day, season, taken, counted, shieldEnd;
    bool holds;

    public bool Holds => holds;
    public (int Battles, int Cancels) Tickets => (FreeBattles - battles, FreeCancels - cancels);
    public DateTime ShieldEnd => shieldEnd;
    public long GoldOfBox => gold[level - 1];

    /// <returns>True when a new season has begun.</returns>
    public bool LookAt(DateTime now)
    {
        if (now.Date != day)
            (day, battles) = (now.Date, 0);
        DateTime monday = now.Date.AddDays(-(((int)now.DayOfWeek + 6) % 7));
        bool isNew = season != monday;
        season = monday;
        if (isNew)
            cancels = 0;
        return isNew;
    }

    public void Won(int level, DateTime now)
    {
        battles++;
        // One for each season.
        if (shieldEnd < season + shield)
            shieldEnd = now + shield;
        (this.level, taken, counted, holds) = (level, now, now, true);
    }

    public void Left()
    {
        cancels++;
        holds = false;
    }

    /// <summary>Boxes that have come since the storage was emptied.</summary>
    /// <param name="attacks">On the place that is held, the first one first.</param>
    public int Count(DateTime now, IReadOnlyList<(DateTime Time, bool IsLost)> attacks)
    {
        if (!holds)
            return 0;
        DateTime seasonEnd = taken.Date.AddDays(7 - ((int)taken.DayOfWeek + 6) % 7), end = now < seasonEnd ? now : seasonEnd;
        DateTime last = shieldEnd > taken ? shieldEnd : taken;
        foreach (var (time, isLost) in attacks)
        {
            Assert.InRange(time, last + shortestPause - TimeSpan.FromMinutes(1), last + longestPause + TimeSpan.FromMinutes(1));
            last = time;
            if (isLost)
                end = time;
        }
        Assert.True(last + longestPause > end - TimeSpan.FromMinutes(1), $"Nobody has attacked since {last}.");
        holds = end == now;
        int hours = (int)((end - counted) / hour);
        counted += hours * hour;
        return Math.Min(hours, Room);
    }
}
