using Microsoft.AspNetCore.Http;

namespace Vellicor.LocalServer;

/// <summary>One request of the game, unpacked.</summary>
sealed class RequestContext(Realm realm, int main, IFormCollection form, string key, long arrival)
{
    readonly Ranking?[] ladders = new Ranking?[(int)ePvPType.Max + 1];

    public Realm Realm { get; } = realm;
    public Database Database => Realm.Database;
    /// <summary>The main server that the address names; no form says it.</summary>
    public int MainServer { get; } = main;
    public eServerAPIType Mode { get; } = (eServerAPIType)ReadNumber(form, "Mode");
    public int Server { get; } = ReadNumber(form, "Server");
    public int Slot { get; } = ReadNumber(form, "Slot");
    /// <summary>0 in forms that were made before the account was known.</summary>
    public int UserNo { get; } = ReadNumber(form, "UserNo");
    /// <summary>The mode's record as it came.</summary>
    public string PackedData { get; } = form["Data"].FirstOrDefault() ?? "";
    /// <summary>The same when the game asks again for what it asked before; empty for questions that change nothing.</summary>
    public string IdempotencyKey { get; } = key;
    /// <summary>It was granted, and the game hands out the goods.</summary>
    public bool IsClaim { get; set; }
    /// <summary>Later requests have higher numbers, whenever their bodies came to an end.</summary>
    public long ArrivalNumber { get; } = arrival;

    /// <summary>The player who asks.</summary>
    public Account Account { get; set; } = Account.None;

    /// <summary>As if another player on this machine asked.</summary>
    public RequestContext ForPlayer(int userNo) => new(Realm, MainServer, FormCollection.Empty, IdempotencyKey, ArrivalNumber) { Account = Account.Get(Database, userNo) };

    public DateTime Now => Realm.Clock.Now;
    public string NowText => Realm.Clock.NowText;
    public long Seed => Realm.Seed;

    /// <summary>The player's own record as it was saved last.</summary>
    public UserSaveDataOrgClass Player => Saves.GetPlayer(this, Account);

    /// <summary>The others on this main server.</summary>
    public Citizens Citizens => field ??= new(Realm, MainServer);

    public Yardstick Yardstick => field ??= Yardstick.GetFor(this);
    public Rivals Rivals => field ??= Rivals.GetFor(this);
    public Comrades Comrades => field ??= State.Read<Comrades>(this);
    public List<Guild> Guilds => field ??= LocalServer.Guilds.GetAll(this);

    /// <summary>All members of the player's guild.</summary>
    public List<int> GuildMembers => field ??= FindGuild(Account.UserNo)?.members ?? [];

    /// <summary>Whose record lies next to a stage, the nearest first. Members of one guild don't fight each other.</summary>
    public IEnumerable<Citizen> GetOpponentsNear(int stage) => Citizens.GetNearestTo(stage).Where(citizen => !GuildMembers.Contains(citizen.UserNo));

    /// <summary>Those on the player's stage map; dungeons can be fought with them.</summary>
    public List<int> MapCompanions => field ??= State.Read<MapList>(this).people.ConvertAll(person => person.userNo);

    /// <summary>The strength of a player or a citizen.</summary>
    /// <param name="atBest">A rebirth doesn't count.</param>
    public long GetPower(int userNo, bool atBest = false)
    {
        if (Citizens.Find(userNo) is { } citizen)
            return new CitizenProfile(this, citizen).Power;
        Yardstick player = userNo == Account.UserNo ? Yardstick : ForPlayer(userNo).Yardstick;
        return atBest ? player.BestPower : player.own;
    }

    public Guild? FindGuild(int userNo) => Guilds.Find(guild => guild.members.Contains(userNo));

    /// <summary>The running season of matches of one kind; for Max, the stages.</summary>
    public Ranking GetRanking(ePvPType type) => ladders[(int)type] ??= type == ePvPType.Max ? Ranking.CreateByStage(this) : PvpModes.GetCurrentRanking(this, type);

    /// <summary>The running season and those that the game can look up.</summary>
    public Ranking[] RecentSeasonRankings => field ??= PvpModes.GetRecentSeasonRankings(this);

    public T ReadData<T>() => Json.Read<T>(PackedData.ToUnZip());

    static string ReadText(IFormCollection form, string name) => form[name].FirstOrDefault()?.ToUnZip() ?? "";

    static int ReadNumber(IFormCollection form, string name) =>
        ReadText(form, name) is { Length: > 0 } text ? int.Parse(text) : 0;
}
