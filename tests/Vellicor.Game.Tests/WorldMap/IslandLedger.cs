namespace Vellicor.Game.Tests;

/// <summary>
/// Calculates what the player's islands must bring, only from the times of the victories and the attacks. A test compares this with the game.
/// </summary>
sealed class IslandLedger
{
    const int StorageSize = 18, BattleTicketsPerDay = 3, CancelTicketsPerSeason = 1;

    static readonly TimeSpan hour = TimeSpan.FromHours(1), freeShield = TimeSpan.FromHours(12);

    /// <summary>The time between two attacks of other players on the same place, with a tolerance for the moment in which the server looks.</summary>
    static readonly TimeSpan minAttackPause = TimeSpan.FromHours(3), maxAttackPause = TimeSpan.FromHours(9), tolerance = TimeSpan.FromMinutes(1);

    /// <summary>The gold that the islands of level 1 to 6 yield in an hour.</summary>
    static readonly long[] goldPerHour = [50_000, 120_000, 210_000, 300_000, 450_000, 600_000];

    int islandLevel;

    /// <summary>The tickets that were used on the current day and in the current season.</summary>
    int usedBattleTickets, usedCancelTickets;

    DateTime currentDay, seasonStart;

    /// <summary>When the player took the present island, and up to which time its yield was counted.</summary>
    DateTime takenTime, countedTime;

    public bool HasIsland { get; private set; }
    public DateTime ShieldEnd { get; private set; }
    public int BattleTickets => BattleTicketsPerDay - usedBattleTickets;
    public int TicketsForLeaving => CancelTicketsPerSeason - usedCancelTickets;

    /// <summary>The gold in each box from the present island, or from the last one.</summary>
    public long GoldPerBox => goldPerHour[islandLevel - 1];

    /// <summary>All seasons, victories and boxes since the beginning.</summary>
    public int SeasonCount { get; private set; }
    public int VictoryCount { get; private set; }
    public int BoxCount { get; private set; }

    /// <summary>Gives the player new tickets when another day or season has begun. Seasons begin on Mondays.</summary>
    public void UpdateTickets(DateTime now)
    {
        if (now.Date != currentDay)
        {
            currentDay = now.Date;
            usedBattleTickets = 0;
        }
        DateTime monday = now.Date.AddDays(-GetDaysSinceMonday(now));
        bool isNewSeason = seasonStart != monday;
        if (!isNewSeason)
            return;
        seasonStart = monday;
        usedCancelTickets = 0;
        SeasonCount++;
    }

    /// <summary>Notes that the player has won a place on an island. The first victory of a season also brings a shield.</summary>
    public void AddVictory(int islandLevel, DateTime now)
    {
        usedBattleTickets++;
        VictoryCount++;
        bool hadShieldInSeason = ShieldEnd >= seasonStart + freeShield;
        if (!hadShieldInSeason)
            ShieldEnd = now + freeShield;
        this.islandLevel = islandLevel;
        takenTime = now;
        countedTime = now;
        HasIsland = true;
    }

    /// <summary>Notes that the player has left the season.</summary>
    public void AddCancellation()
    {
        usedCancelTickets++;
        HasIsland = false;
    }

    /// <summary>Counts the boxes that the storage must have got since the last call. Also checks that the attacks came at the usual intervals.</summary>
    /// <param name="attacks">The attacks on the place that the player holds or held last, from the first to the last.</param>
    public int CountNewBoxes(DateTime now, IReadOnlyList<(DateTime Time, bool IsLost)> attacks)
    {
        if (!HasIsland)
            return 0;
        DateTime seasonEnd = takenTime.Date.AddDays(7 - GetDaysSinceMonday(takenTime));
        DateTime yieldEnd = now < seasonEnd ? now : seasonEnd;
        DateTime lastAttack = ShieldEnd > takenTime ? ShieldEnd : takenTime;
        foreach (var (time, isLost) in attacks)
        {
            Assert.InRange(time, lastAttack + minAttackPause - tolerance, lastAttack + maxAttackPause + tolerance);
            lastAttack = time;
            if (isLost)
                yieldEnd = time;
        }
        Assert.True(lastAttack + maxAttackPause > yieldEnd - tolerance, $"Nobody has attacked since {lastAttack}.");

        HasIsland = yieldEnd == now;
        int hours = (int)((yieldEnd - countedTime) / hour);
        countedTime += hours * hour;
        int newBoxes = Math.Min(hours, StorageSize);
        BoxCount += newBoxes;
        return newBoxes;
    }

    static int GetDaysSinceMonday(DateTime date) => ((int)date.DayOfWeek + 6) % 7;
}
