namespace Vellicor.LocalServer;

/// <summary>
/// A request of the game, with everything that is needed to answer it. What takes long to calculate is calculated once per request, when it is first needed.
/// </summary>
/// <param name="mainServer">The number of the main server. It comes from the address, because the form doesn't contain it.</param>
sealed class RequestContext(Realm realm, int mainServer, ServerRequest request)
{
    const int PossibleAttackerCount = 60;

    /// <summary>The rankings that were calculated for this request, indexed by their type.</summary>
    readonly Ranking?[] rankings = new Ranking?[(int)Ranking.TypeOfStageRanking + 1];

    public Realm Realm { get; } = realm;
    public Database Database => Realm.Database;
    public DateTime Now => Realm.Clock.Now;

    /// <summary>The present time as the game writes times.</summary>
    public string NowText => Realm.Clock.NowText;

    /// <summary>The number from which all random values of the world follow.</summary>
    public long Seed => Realm.Seed;

    public int MainServer { get; } = mainServer;
    public eServerAPIType ApiType { get; } = (eServerAPIType)ReadNumber(request, "Mode");

    /// <summary>0 for the normal server, 1 for the beginners' server. In the request GetIslandInfo, it is the number of the main server instead.</summary>
    public int Server { get; } = ReadNumber(request, "Server");

    /// <summary>The position of the account in the game's list of accounts.</summary>
    public int Slot { get; } = ReadNumber(request, "Slot");

    /// <summary>The number of the account. 0 in forms that the game has prepared before it knew the account.</summary>
    public int UserNo { get; } = ReadNumber(request, "UserNo");

    /// <summary>
    /// The data that the game has sent with the request: a packed JSON record, or an empty text. Each <see cref="RequestKind"/> has its own
    /// record.
    /// </summary>
    public string PackedData { get; } = request.GetField("Data") ?? "";

    /// <summary>
    /// Identifies the request. When the game repeats it, the key is the same, so that nothing is done twice. Empty for requests that may be repeated without
    /// harm.
    /// </summary>
    public string IdempotencyKey { get; } = request.IdempotencyKey ?? "";

    /// <summary>The account that has sent the request.</summary>
    public Account Account { get; set; } = Account.None;

    /// <summary>The data of the player who sent the request, from the newest save.</summary>
    public UserSaveDataOrgClass Player => Saves.GetPlayer(this, Account);

    /// <summary>The simulated players of this main server.</summary>
    public Citizens Citizens => field ??= new(Realm, MainServer);

    public Yardstick PlayerStrength => field ??= Yardstick.LoadOrMeasure(this);
    public Rivals Rivals => field ??= Rivals.GetFor(this);
    public Comrades Comrades => field ??= State.Read<Comrades>(this);

    /// <summary>All guilds of this main server.</summary>
    public List<Guild> Guilds => field ??= LocalServer.Guilds.GetAll(this);

    /// <summary>The user numbers of all members of the player's guild, with the player. Empty without a guild.</summary>
    public List<int> GuildMembers => field ??= FindGuild(Account.UserNo)?.members ?? [];

    /// <summary>The user numbers of the simulated players on the player's stage map. They can help the player in dungeons.</summary>
    public List<int> MapCompanions => field ??= State.Read<MapList>(this).people.ConvertAll(person => person.userNo);

    /// <summary>
    /// The simulated players who can attack the player or the player's island: those whose highest stage is nearest to the player's.
    /// </summary>
    public Citizen[] PossibleAttackers => field ??= [.. GetOpponentsNear(Player.realMaxStageLevel).Take(PossibleAttackerCount)];

    /// <summary>The rankings of matches for all seasons that the game can show. The present season comes last.</summary>
    public Ranking[] RecentSeasonRankings => field ??= PvpRequests.GetRecentSeasonRankings(this);

    /// <summary>The current ranking of a type of matches, or for <see cref="Ranking.TypeOfStageRanking"/> the ranking by stages.</summary>
    public Ranking GetRanking(ePvPType type) =>
        rankings[(int)type] ??= type == Ranking.TypeOfStageRanking ? Ranking.CreateByStage(this) : PvpRequests.GetCurrentRanking(this, type);

    /// <summary>A context as if another account on this machine had sent the request.</summary>
    public RequestContext ForPlayer(int userNo) =>
        new(Realm, MainServer, request with { Form = [] }) { Account = Account.Get(Database, userNo) };

    public Guild? FindGuild(int userNo) => Guilds.Find(guild => guild.members.Contains(userNo));

    /// <summary>
    /// All simulated players without the members of the player's guild, because members of a guild don't fight against each other. Those whose highest stage is
    /// nearest to the given one come first.
    /// </summary>
    public IEnumerable<Citizen> GetOpponentsNear(int stage) => Citizens.GetNearestTo(stage).Where(citizen => !GuildMembers.Contains(citizen.UserNo));

    /// <summary>The power of the team of a real or simulated player.</summary>
    /// <param name="atBest">Whether to return the highest power that a real player has ever had. Otherwise it is the present one, which a rebirth
    /// lowers.</param>
    public long GetPower(int userNo, bool atBest = false)
    {
        if (Citizens.Find(userNo) is { } citizen)
            return new CitizenProfile(this, citizen).Power;
        Yardstick yardstick = userNo == Account.UserNo ? PlayerStrength : ForPlayer(userNo).PlayerStrength;
        return atBest ? yardstick.BestPower : yardstick.CurrentPower;
    }

    public T ReadData<T>() => Json.Read<T>(PackedData.ToUnZip());

    /// <summary>Unpacks a field of the form that holds a number. 0 if the field is missing or empty.</summary>
    static int ReadNumber(ServerRequest request, string fieldName)
    {
        string text = request.GetField(fieldName)?.ToUnZip() ?? "";
        return text.Length == 0 ? 0 : int.Parse(text);
    }
}
