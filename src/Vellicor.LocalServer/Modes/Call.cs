using Microsoft.AspNetCore.Http;

namespace Vellicor.LocalServer;

/// <summary>One request of the game, unpacked.</summary>
sealed class Call(Realm realm, int main, IFormCollection form, string key, long arrival)
{
    readonly Ladder?[] ladders = new Ladder?[(int)ePvPType.Max + 1];

    public Realm Realm { get; } = realm;
    public Database Database => Realm.Database;
    /// <summary>The main server that the address names; no form says it.</summary>
    public int MainServer { get; } = main;
    public eServerAPIType Mode { get; } = (eServerAPIType)Number(form, "Mode");
    public int Server { get; } = Number(form, "Server");
    public int Slot { get; } = Number(form, "Slot");
    /// <summary>0 in forms that were made before the account was known.</summary>
    public int UserNo { get; } = Number(form, "UserNo");
    /// <summary>The mode's record as it came.</summary>
    public string Packed { get; } = form["Data"].FirstOrDefault() ?? "";
    /// <summary>The same when the game asks again for what it asked before; empty for questions that change nothing.</summary>
    public string Key { get; } = key;
    /// <summary>It was granted, and the game hands out the goods.</summary>
    public bool IsClaim { get; set; }
    /// <summary>Later requests have higher numbers, whenever their bodies came to an end.</summary>
    public long Arrival { get; } = arrival;

    /// <summary>The player who asks.</summary>
    public Account Account { get; set; } = Account.None;

    /// <summary>As if another player on this machine asked.</summary>
    public Call For(int userNo) => new(Realm, MainServer, FormCollection.Empty, Key, Arrival) { Account = Account.Of(Database, userNo) };

    public string ServerTimeText => Realm.Clock.Text;

    /// <summary>The player's own record as it was saved last.</summary>
    public UserSaveDataOrgClass Player => Saves.PlayerOf(this, Account);

    /// <summary>The others on this main server.</summary>
    public Citizens People => field ??= new(Realm, MainServer);

    public Yardstick Yardstick => field ??= Yardstick.Of(this);
    public Rivals Rivals => field ??= Rivals.Of(this);
    public Comrades Comrades => field ??= State.Read<Comrades>(this);
    public List<Guild> Guilds => field ??= LocalServer.Guilds.All(this);

    /// <summary>All members of the player's guild.</summary>
    public List<int> Mates => field ??= GuildOf(Account.UserNo)?.members ?? [];

    /// <summary>Whose record lies next to a stage, the nearest first. Members of one guild don't fight each other.</summary>
    public IEnumerable<Citizen> OpponentsNear(int stage) => People.Around(stage).Where(citizen => !Mates.Contains(citizen.UserNo));

    /// <summary>Those on the player's stage map; dungeons can be fought with them.</summary>
    public List<int> Companions => field ??= State.Read<MapList>(this).people.ConvertAll(person => person.userNo);

    /// <summary>The strength of a player or a citizen.</summary>
    /// <param name="atBest">A rebirth doesn't count.</param>
    public long PowerOf(int userNo, bool atBest = false)
    {
        if (People.Find(userNo) is { } citizen)
            return new Person(this, citizen).Power;
        Yardstick player = userNo == Account.UserNo ? Yardstick : For(userNo).Yardstick;
        return atBest ? player.Best : player.own;
    }

    public Guild? GuildOf(int userNo) => Guilds.Find(guild => guild.members.Contains(userNo));

    /// <summary>The running season of matches of one kind; for Max, the stages.</summary>
    public Ladder LadderOf(ePvPType type) => ladders[(int)type] ??= type == ePvPType.Max ? Ladder.OfStages(this) : PvpModes.RunningSeason(this, type);

    /// <summary>The running season and those that the game can look up.</summary>
    public Ladder[] KnownSeasons => field ??= PvpModes.KnownSeasons(this);

    public T Read<T>() => Json.Read<T>(Packed.ToUnZip());

    static string Text(IFormCollection form, string name) => form[name].FirstOrDefault()?.ToUnZip() ?? "";

    static int Number(IFormCollection form, string name) =>
        Text(form, name) is { Length: > 0 } text ? int.Parse(text) : 0;
}
