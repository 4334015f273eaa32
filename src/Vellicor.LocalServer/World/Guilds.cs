namespace Vellicor.LocalServer;

/// <summary>All guilds of a main server.</summary>
static class Guilds
{
    public const int Count = 150;

    const int NumbersPerServer = 1000, FirstFounded = 500;
    const int Blocks = Citizens.Count / Guild.MaxMembers;
    const int MostExperience = 130_000, ExperiencePerDay = 120, Marks = 49;

    /// <summary>Those that the player founded or joined are stored, the others are worked out. Ask the call: it knows them for as long as it lasts.</summary>
    public static List<Guild> GetAll(RequestContext context)
    {
        List<Guild> stored = context.Database.Read("SELECT json FROM guild WHERE main = $1", row => Json.Read<Guild>(row.GetString(0)), context.MainServer);
        List<Account> players = Account.GetAll(context.Database, context.MainServer);
        foreach (Guild guild in stored)
            foreach (int deleted in guild.members.FindAll(no => context.Citizens.Find(no) is null && !players.Exists(player => player.UserNo == no)))
                RemoveMember(context, guild, deleted);
        return
        [
            .. stored.Where(guild => guild.members.Count > 0),
            .. Enumerable.Range(0, Count).Where(block => !stored.Exists(guild => guild.no == GetNumber(context, block))).Select(block => Generate(context, block)),
        ];
    }

    /// <exception cref="Refusal">There is no such guild.</exception>
    public static Guild Get(RequestContext context, int no) => context.Guilds.Find(guild => guild.no == no) ?? throw new Refusal("There is no such guild.");

    public static bool IsFoundedByPlayer(Guild guild) => guild.no % NumbersPerServer > FirstFounded;

    /// <summary>A player has founded or joined it.</summary>
    public static bool IsStored(Guild guild) => IsFoundedByPlayer(guild) || guild.results.Count > 0;

    public static void Store(RequestContext context, Guild guild) =>
        context.Database.Execute("INSERT INTO guild VALUES ($1, $2, $3) ON CONFLICT DO UPDATE SET json = excluded.json WHERE json <> excluded.json", context.MainServer, guild.no, Json.Write(guild));

    /// <summary>A player leaves. The strongest member takes the place of a master; that may be another player.</summary>
    public static void RemoveMember(RequestContext context, Guild guild, int userNo)
    {
        guild.members.Remove(userNo);
        if (guild.master == userNo)
            guild.master = guild.members.OrderByDescending(no => context.Citizens.Find(no)?.RecordStage ?? Saves.GetPlayer(context, no).realMaxStageLevel).FirstOrDefault();
    }

    public static int GetNextNumber(RequestContext context) => context.Database.Read(
        "SELECT coalesce(max(no), $2) + 1 FROM guild WHERE main = $1 AND no >= $2", row => row.GetInt32(0), context.MainServer, context.MainServer * NumbersPerServer + FirstFounded)[0];

    static int GetNumber(RequestContext context, int block) => context.MainServer * NumbersPerServer + 1 + block;

    /// <summary>Neighbours in strength make a guild; some of each block stay free.</summary>
    static Guild Generate(RequestContext context, int block)
    {
        int no = GetNumber(context, block);
        var draw = new StableRandom(context.Seed, RandomSubject.GuildSize, no);
        int size = 8 + draw.Below(Guild.MaxMembers - 8 + 1);
        double days = (context.Now - context.Realm.CreatedAt).TotalDays;
        float daysBefore = draw.Between(3f, 10f);
        int experience = (int)(MostExperience * MathF.Pow((block + 1f) / Blocks, 2f) + ExperiencePerDay * days);
        int first = new StableRandom(context.Seed, RandomSubject.GuildName, context.MainServer).Below(Count);
        Phrasebook book = Phrasebook.GetForCountry(context.Realm.Region);
        IReadOnlyList<IReadOnlyList<SceneLine>> introductions = book["guild introduction"];
        // The strongest is the master and stands first.
        int[] members = [.. Enumerable.Range(1, size).Select(place => context.Citizens.GetUserNo((block + 1) * Guild.MaxMembers - place))];
        return new()
        {
            no = no,
            mark = 1 + draw.Below(Marks),
            name = GuildNames.GetName(block, first),
            // The list shows neighbours: each has words of its own.
            welcome = introductions[(block + first) % introductions.Count][0].Text,
            message = new StableRandom(context.Seed, RandomSubject.GuildName, no, when: 1).Pick(book["guild notice"])[0].Text,
            master = members[0],
            members = [.. members],
            needsApproval = draw.Ratio < 0.1f,
            experience = experience,
            points = experience / 10,
            masterResearch = [.. Enumerable.Range(0, 9)
                .Select(research => Math.Clamp(2 * Util.GetGuildLevel(experience) - 3 * research, 0, research < 7 ? 50 : 2))],
            userResearch = [.. Enumerable.Range(0, 8).Select(research => experience / (20 + 10 * research))],
            hours = [.. members.Select(member => new MemberResearchHours { userNo = member, hours = (int)(context.Citizens.Find(member)!.Value.ResearchHoursPerDay * (days + daysBefore)) })],
            eliteSquad = members[..CommonDefinition.MAX_ELITE_MEMBER],
            eliteSeason = Season.GetCurrent(context.Realm, eGuildBattleType.Elite).Number,
            founded = context.Realm.CreatedAt.AddDays(-daysBefore).ToStringTime(),
            // Whoever joins finds the logs of the last day.
            advanced = context.Now.AddDays(-1).ToStringTime(),
        };
    }
}
