using System.Security.Cryptography;

namespace Vellicor.LocalServer;

/// <summary>
/// The open world of the built-in server, with everything that the server keeps in memory for it. A world is a file that contains all accounts, saves and
/// guilds.
/// </summary>
sealed class Realm : IDisposable
{
    const int CachedTeams = 64;
    const int CachedRankings = 16;

    readonly WorldFolder folder;

    /// <summary>The day on which the daily copy was last made, and old saves were deleted.</summary>
    DateTime lastMaintenance;

    public Realm(string folder, TimeProvider time, string region, bool beginAnew, long? seed, string? language = null)
    {
        Region = region.ToLowerInvariant();
        Talk = Phrasebook.GetForCountry(language ?? region);
        try
        {
            this.folder = new WorldFolder(folder);
            Database = this.folder.OpenWorldOrCopy(beginAnew);
            long minutesFromUtc = GetOrCreateNumber("minutes from UTC", () => GetMinutesFromUtc(time));
            DateTime lastActivity = FutureTimes.GetLatestActivity(Database);
            Clock = new ServerClock(time, TimeSpan.FromMinutes(minutesFromUtc), lastActivity);
            Database.RunInTransaction(() => FutureTimes.CorrectIfClockWasAhead(Database, Clock.Now));
            CreatedAt = new DateTime(GetOrCreateNumber("birth", () => Clock.Now.Ticks));
            bool wasEverPlayed = lastActivity > CreatedAt;
            LastActivityBeforeStart = wasEverPlayed ? lastActivity : CreatedAt;
            Seed = GetOrCreateNumber("seed", () => seed ?? CreateRandomSeed());
        }
        catch
        {
            Dispose();
            throw;
        }
    }

    /// <summary>The players' data from the newest saves, by user number.</summary>
    public Dictionary<int, UserSaveDataOrgClass> PlayerCache { get; } = [];

    public LimitedCache<TeamKey, Team> TeamCache { get; } = new(CachedTeams);
    public LimitedCache<RankingKey, List<RankedCitizen>> RankingCache { get; } = new(CachedRankings);

    public Database Database { get; private set; }
    public ServerClock Clock { get; }

    /// <summary>The number from which all random values of the world follow.</summary>
    public long Seed { get; }

    /// <summary>When the world was created, by its own clock.</summary>
    public DateTime CreatedAt { get; }

    /// <summary>When something was last done in the world before it was opened, by its own clock. A world that was restored from a copy has nothing later.</summary>
    public DateTime LastActivityBeforeStart { get; }

    /// <summary>The player's country, as two lower-case letters.</summary>
    public string Region { get; }

    /// <summary>What simulated players say in the player's language.</summary>
    public Phrasebook Talk { get; }

    /// <summary>Whether the world file was damaged or deleted, and its newest copy has taken its place.</summary>
    public bool IsRestored => folder.IsRestored;

    /// <summary>Runs the work of a request. Afterwards, everything that it has changed is on the disk.</summary>
    public T Run<T>(Func<T> work)
    {
        TimeManager.serverTime = Clock.Now;    // the time for the game's rules
        Database = folder.ReopenIfFilesWereDeleted(Database, Clock.Now);
        MaintainOncePerDay(Clock.Now);
        try
        {
            return Database.RunInTransaction(work);
        }
        catch
        {
            // The database has undone all changes, but the cache may still contain a save that came with this request.
            PlayerCache.Clear();
            throw;
        }
    }

    void MaintainOncePerDay(DateTime now)
    {
        if (lastMaintenance == now.Date)
            return;
        lastMaintenance = now.Date;
        folder.MakeDailyCopy(Database, now);
        Account.DeleteOldSaves(Database, now);
    }

    /// <summary>Copies the world's file when the server stops, so that the copy contains the last request as well.</summary>
    public void MakeFinalCopy()
    {
        Database = folder.ReopenIfFilesWereDeleted(Database, Clock.Now);
        folder.TryCopyOpenDatabase(Database, Clock.Now);
    }

    public void Dispose()
    {
        // If the constructor has failed, these can be null.
        Database?.Dispose();
        folder?.Dispose();
    }

    static long GetMinutesFromUtc(TimeProvider time) => (long)time.LocalTimeZone.GetUtcOffset(time.GetUtcNow()).TotalMinutes;

    static long CreateRandomSeed() => BitConverter.ToInt64(RandomNumberGenerator.GetBytes(sizeof(long)));

    /// <summary>Reads a stored number of the world, such as its seed. If the number isn't stored yet, it is created and stored.</summary>
    long GetOrCreateNumber(string name, Func<long> create)
    {
        List<string> storedValues = Database.Read("SELECT value FROM meta WHERE name = $1", row => row.GetString(0), name);
        if (storedValues.Count > 0)
            return long.Parse(storedValues[0]);
        long value = create();
        Database.Execute("INSERT INTO meta VALUES ($1, $2)", name, value.ToString());
        return value;
    }
}
