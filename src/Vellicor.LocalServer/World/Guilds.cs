namespace Vellicor.LocalServer;

/// <summary>All guilds of a main server: those that players have founded or joined, which are stored, and calculated ones.</summary>
static class Guilds
{
    /// <summary>The number of guilds on a main server, without those that players have founded.</summary>
    public const int Count = 150;

    const int NumbersPerMainServer = 1000;

    /// <summary>Guilds that players have founded get higher numbers than this, within the numbers of the main server.</summary>
    const int LastCalculatedNumber = 500;

    /// <summary>Citizens are divided into blocks of this size by their strength. The members of a calculated guild come from one block.</summary>
    const int BlockSize = Guild.MaxMembers;

    const int BlockCount = Citizens.Count / BlockSize;
    const int MinMembers = 8;
    const int EmblemCount = 49;

    /// <summary>The experience of the strongest guild when the world is created.</summary>
    const int MaxStartExperience = 130_000;

    const int ExperiencePerDay = 120;
    const int ExperiencePerPoint = 10;

    /// <summary>The fraction of calculated guilds whose master decides who may join.</summary>
    const float ApprovalRatio = 0.1f;

    /// <summary>Reads or calculates all guilds. Slow: use <see cref="RequestContext.Guilds"/>, which keeps them for the time of a request.</summary>
    public static List<Guild> GetAll(RequestContext context)
    {
        List<Guild> storedGuilds = context.Database.Read("SELECT json FROM guild WHERE main = $1", row => Json.Read<Guild>(row.GetString(0)), context.MainServer);
        RemoveDeletedAccounts(context, storedGuilds);

        List<Guild> guilds = storedGuilds.FindAll(guild => guild.members.Count > 0);
        for (int block = 0; block < Count; block++)
        {
            int number = GetNumber(context, block);
            if (!storedGuilds.Exists(guild => guild.no == number))
                guilds.Add(Generate(context, block));
        }
        return guilds;
    }

    static void RemoveDeletedAccounts(RequestContext context, List<Guild> guilds)
    {
        List<Account> accounts = Account.GetAll(context.Database, context.MainServer);
        foreach (Guild guild in guilds)
        {
            List<int> deletedMembers = guild.members.FindAll(userNo =>
                !context.Citizens.Contains(userNo) && !accounts.Exists(account => account.UserNo == userNo));
            foreach (int userNo in deletedMembers)
                RemoveMember(context, guild, userNo);
        }
    }

    /// <exception cref="Refusal">There is no such guild.</exception>
    public static Guild Get(RequestContext context, int no) =>
        context.Guilds.Find(guild => guild.no == no) ?? throw new Refusal("There is no such guild.");

    public static bool IsFoundedByPlayer(Guild guild) => guild.no % NumbersPerMainServer > LastCalculatedNumber;

    /// <summary>Whether a player has founded the guild or joined it at any time.</summary>
    public static bool IsStored(Guild guild) => IsFoundedByPlayer(guild) || guild.results.Count > 0;

    public static void Store(RequestContext context, Guild guild) => context.Database.Execute(
        "INSERT INTO guild VALUES ($1, $2, $3) ON CONFLICT DO UPDATE SET json = excluded.json WHERE json <> excluded.json",
        context.MainServer, guild.no, Json.Write(guild));

    /// <summary>Removes a player who leaves. If that was the master, the member with the highest record becomes master.</summary>
    public static void RemoveMember(RequestContext context, Guild guild, int userNo)
    {
        guild.members.Remove(userNo);
        if (guild.master == userNo)
            guild.master = guild.members.OrderByDescending(GetRecordStage).FirstOrDefault();

        int GetRecordStage(int memberNo) => context.Citizens.Find(memberNo)?.RecordStage ?? Saves.GetPlayer(context, memberNo).realMaxStageLevel;
    }

    /// <summary>The number for the next guild that a player founds.</summary>
    public static int GetNextNumber(RequestContext context)
    {
        int lastCalculated = context.MainServer * NumbersPerMainServer + LastCalculatedNumber;
        return context.Database.Read("SELECT coalesce(max(no), $2) + 1 FROM guild WHERE main = $1 AND no >= $2", row => row.GetInt32(0),
            context.MainServer, lastCalculated)[0];
    }

    static int GetNumber(RequestContext context, int block) => context.MainServer * NumbersPerMainServer + 1 + block;

    /// <summary>Calculates the guild of one block of citizens. The weakest citizens of the block have no guild.</summary>
    static Guild Generate(RequestContext context, int block)
    {
        int no = GetNumber(context, block);
        var random = new StableRandom(context.Seed, RandomSubject.GuildSize, no);
        int memberCount = MinMembers + random.GetInt(BlockSize - MinMembers + 1);
        float daysBeforeWorld = random.GetFloat(3f, 10f);
        double daysOfWorld = (context.Now - context.Realm.CreatedAt).TotalDays;
        int experience = (int)(MaxStartExperience * MathF.Pow((block + 1f) / BlockCount, 2f) + ExperiencePerDay * daysOfWorld);

        // The strongest citizen is the master. The game shows the master first.
        int[] members = [.. Enumerable.Range(1, memberCount).Select(rank => context.Citizens.GetUserNo((block + 1) * BlockSize - rank))];
        var guild = new Guild
        {
            no = no,
            mark = 1 + random.GetInt(EmblemCount),
            master = members[0],
            members = [.. members],
            needsApproval = random.Ratio < ApprovalRatio,
            experience = experience,
            points = experience / ExperiencePerPoint,
            hours = [.. members.Select(userNo => new MemberResearchHours { userNo = userNo, hours = GetResearchHours(userNo) })],
            eliteSquad = members[..CommonDefinition.MAX_ELITE_MEMBER],
            eliteSeason = Season.GetCurrent(context.Realm, eGuildBattleType.Elite).Number,
            founded = context.Realm.CreatedAt.AddDays(-daysBeforeWorld).ToStringTime(),
            // If a player joins, the life of the last day is calculated, so that the logs aren't empty.
            advanced = context.Now.AddDays(-1).ToStringTime(),
        };
        SetTexts(context, guild, block);
        SetResearch(guild);
        return guild;

        int GetResearchHours(int userNo) => (int)(context.Citizens.Find(userNo)!.Value.ResearchHoursPerDay * (daysOfWorld + daysBeforeWorld));
    }

    static void SetTexts(RequestContext context, Guild guild, int block)
    {
        Phrasebook book = Phrasebook.GetForCountry(context.Realm.Region);
        IReadOnlyList<Dialogue> introductions = book["guild introduction"];
        int firstName = new StableRandom(context.Seed, RandomSubject.GuildName, context.MainServer).GetInt(Count);
        guild.name = GuildNames.GetName(block, firstName);
        // The game lists guilds of neighbouring blocks, so these introduce themselves in different words.
        guild.welcome = introductions[(block + firstName) % introductions.Count][0].Text;
        guild.message = new StableRandom(context.Seed, RandomSubject.GuildName, guild.no, variant: 1).Pick(book["guild notice"])[0].Text;
    }

    /// <summary>Sets the research levels that a guild with this experience usually has. Later researches are behind earlier ones.</summary>
    static void SetResearch(Guild guild)
    {
        const int maxLevel = 50, maxLevelOfLastTwo = 2, lastTwo = 7;
        int guildLevel = Util.GetGuildLevel(guild.experience);
        for (int research = 0; research < guild.masterResearch.Length; research++)
            guild.masterResearch[research] = Math.Clamp(2 * guildLevel - 3 * research, 0, research < lastTwo ? maxLevel : maxLevelOfLastTwo);
        for (int research = 0; research < guild.userResearch.Length; research++)
            guild.userResearch[research] = guild.experience / (20 + 10 * research);
    }
}
