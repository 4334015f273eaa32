using System.Security.Cryptography;

namespace Vellicor.LocalServer;

/// <summary>Everything that a running server holds.</summary>
sealed class Realm : IDisposable
{
    readonly WorldFolder folder;
    readonly RequestQueue lane = new();
    readonly Dictionary<int, long> newestSaves = [];

    /// <summary>The players of the accounts that were here in this run, as they were saved last.</summary>
    public Dictionary<int, UserSaveDataOrgClass> PlayerCache { get; } = [];

    public Realm(string folder, TimeProvider time, string region, bool beginAnew, long? seed)
    {
        Region = region.ToLowerInvariant();
        try
        {
            this.folder = new WorldFolder(folder);
            Database = this.folder.OpenDatabase(beginAnew);
            TimeSpan fromUtc = time.LocalTimeZone.GetUtcOffset(time.GetUtcNow());
            Clock = new ServerClock(time, TimeSpan.FromMinutes(ReadOrStore("minutes from UTC", () => (long)fromUtc.TotalMinutes)), FutureTimes.GetLatest(Database));
            Database.RunInTransaction(() => FutureTimes.ReplaceByNow(Database, Clock.Now));
            CreatedAt = new DateTime(ReadOrStore("birth", () => Clock.Now.Ticks));
            Seed = ReadOrStore("seed", () => seed ?? BitConverter.ToInt64(RandomNumberGenerator.GetBytes(sizeof(long))));
        }
        catch
        {
            Dispose();
            throw;
        }
    }

    public LimitedCache<TeamKey, Team> TeamCache { get; } = new(kept: 64);
    public LimitedCache<(int Main, ePvPType Type, Season Season, long Time), List<(Citizen Who, int Rating)>> RankingCache { get; } = new(kept: 16);

    public Database Database { get; private set; }
    public ServerClock Clock { get; }
    public long Seed { get; }

    /// <summary>When this world began, by its own clock.</summary>
    public DateTime CreatedAt { get; }
    public string Region { get; }

    /// <summary>Where the game reaches this server; known once it listens.</summary>
    public string Address { get; set; } = "";

    /// <summary>True when the world had to be taken from a copy.</summary>
    public bool IsRestored => folder.IsRestored;

    /// <summary>Does a request's work in its turn: all that it changes is on the disk before anything is answered.</summary>
    public Task<T> Run<T>(Func<T> work) => lane.Run(() =>
    {
        TimeManager.serverTime = Clock.Now;    // the game's rules go by it, too
        Database = folder.RestoreDeletedFiles(Database, Clock.Now);
        if (folder.MakeDailyCopy(Database, Clock.Now))
            Account.DeleteOldSaves(Database, Clock.Now);
        try
        {
            return Database.RunInTransaction(work);
        }
        catch
        {
            PlayerCache.Clear();    // they may hold what was not kept
            throw;
        }
    });

    /// <summary>After the last request: the day's copy holds all of them.</summary>
    public Task MakeFinalCopy() => lane.Run(() =>
    {
        Database = folder.RestoreDeletedFiles(Database, Clock.Now);
        return folder.TryRenewCopy(Database, Clock.Now);
    });

    /// <summary>False when a request that arrived later has already been here.</summary>
    public bool TryAcceptSave(int userNo, long arrival)
    {
        if (newestSaves.GetValueOrDefault(userNo) > arrival)
            return false;
        newestSaves[userNo] = arrival;
        return true;
    }

    public void Dispose()
    {
        lane.Dispose();
        Database?.Dispose();
        folder?.Dispose();
    }

    /// <summary>A number that was fixed at the world's birth.</summary>
    long ReadOrStore(string name, Func<long> first)
    {
        if (Database.Read("SELECT value FROM meta WHERE name = $1", row => long.Parse(row.GetString(0)), name) is [long known])
            return known;
        long value = first();
        Database.Execute("INSERT INTO meta VALUES ($1, $2)", name, value.ToString());
        return value;
    }
}
