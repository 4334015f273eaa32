using System.Security.Cryptography;

namespace Vellicor.LocalServer;

/// <summary>Everything that a running server holds.</summary>
sealed class Realm : IDisposable
{
    readonly WorldFolder folder;
    readonly Lane lane = new();
    readonly Dictionary<int, long> newestSaves = [];

    /// <summary>The players of the accounts that were here in this run, as they were saved last.</summary>
    public Dictionary<int, UserSaveDataOrgClass> Players { get; } = [];

    public Realm(string folder, TimeProvider time, string region, bool beginAnew, long? seed)
    {
        Region = region.ToLowerInvariant();
        try
        {
            this.folder = new WorldFolder(folder);
            Data = this.folder.Open(beginAnew);
            TimeSpan fromUtc = time.LocalTimeZone.GetUtcOffset(time.GetUtcNow());
            Clock = new ServerClock(time, TimeSpan.FromMinutes(Meta("minutes from UTC", () => (long)fromUtc.TotalMinutes)), TimesAhead.Last(Data));
            Data.Change(() => TimesAhead.Correct(Data, Clock.Now));
            Birth = new DateTime(Meta("birth", () => Clock.Now.Ticks));
            Seed = Meta("seed", () => seed ?? BitConverter.ToInt64(RandomNumberGenerator.GetBytes(sizeof(long))));
        }
        catch
        {
            Dispose();
            throw;
        }
    }

    public Recent<TeamKey, Team> Teams { get; } = new(kept: 64);
    public Recent<(int Main, ePvPType Type, Season Season, long Time), List<(Citizen Who, int Rating)>> Ladders { get; } = new(kept: 16);

    public Database Data { get; private set; }
    public ServerClock Clock { get; }
    public long Seed { get; }

    /// <summary>When this world began, by its own clock.</summary>
    public DateTime Birth { get; }
    public string Region { get; }

    /// <summary>Where the game reaches this server; known once it listens.</summary>
    public string Address { get; set; } = "";

    /// <summary>True when the world had to be taken from a copy.</summary>
    public bool IsRestored => folder.IsRestored;

    /// <summary>Does a request's work in its turn: all that it changes is on the disk before anything is answered.</summary>
    public Task<T> Do<T>(Func<T> work) => lane.Do(() =>
    {
        TimeManager.serverTime = Clock.Now;    // the game's rules go by it, too
        Data = folder.Hold(Data, Clock.Now);
        if (folder.KeepCopy(Data, Clock.Now))
            Account.Forget(Data, Clock.Now);
        try
        {
            return Data.Change(work);
        }
        catch
        {
            Players.Clear();    // they may hold what was not kept
            throw;
        }
    });

    /// <summary>After the last request: the day's copy holds all of them.</summary>
    public Task Finish() => lane.Do(() =>
    {
        Data = folder.Hold(Data, Clock.Now);
        return folder.RenewCopy(Data, Clock.Now);
    });

    /// <summary>False when a request that arrived later has already been here.</summary>
    public bool TryAdvance(int userNo, long arrival)
    {
        if (newestSaves.GetValueOrDefault(userNo) > arrival)
            return false;
        newestSaves[userNo] = arrival;
        return true;
    }

    public void Dispose()
    {
        lane.Dispose();
        Data?.Dispose();
        folder?.Dispose();
    }

    /// <summary>A number that was fixed at the world's birth.</summary>
    long Meta(string name, Func<long> first)
    {
        if (Data.Read("SELECT value FROM meta WHERE name = $1", row => long.Parse(row.GetString(0)), name) is [long known])
            return known;
        long value = first();
        Data.Execute("INSERT INTO meta VALUES ($1, $2)", name, value.ToString());
        return value;
    }
}
