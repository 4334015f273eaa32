namespace Vellicor.LocalServer;

/// <summary>All guilds of a main server: those that players have founded or joined, which are stored, and calculated ones.</summary>
static class Guilds
{
    /// <summary>The number of guilds on a main server, without those that players have founded.</summary>
    public const int CountFoundedByCitizens = 150;

    const int NumbersPerMainServer = 1000;

    /// <summary>
    /// Most guilds consist of simulated players only. They aren't stored, but calculated when they are needed. This is the last guild number on a main server
    /// that is reserved for them. Guilds that players have founded have higher numbers.
    /// </summary>
    const int LastCalculatedNumber = 500;

    /// <summary>
    /// Simulated players are divided into blocks of this size by their strength. The members of a guild that no real player has ever joined come from one
    /// block.
    /// </summary>
    const int BlockSize = Guild.MaxMembers;

    const int BlockCount = Citizens.Count / BlockSize;
    const int MinMembers = 8;
    const int EmblemCount = 49;

    /// <summary>The experience of the strongest guild when the world is created.</summary>
    const int MaxStartExperience = 130_000;

    const int ExperiencePerDay = 120;
    const int ExperiencePerPoint = 10;

    /// <summary>The fraction of the guilds of simulated players in which the master decides who may join.</summary>
    const float ApprovalRatio = 0.1f;

    /// <summary>Reads or calculates all guilds. Slow: use <see cref="RequestContext.Guilds"/>, which keeps them for the time of a request.</summary>
    public static List<Guild> GetAll(RequestContext context)
    {
        List<Guild> storedGuilds = context.Database.Read("SELECT json FROM guild WHERE main = $1", row => Json.Read<Guild>(row.GetString(0)), context.MainServer);
        RemoveDeletedMembers(context, storedGuilds);

        List<Guild> guilds = storedGuilds.FindAll(guild => guild.members.Count > 0);
        for (int guildIndex = 0; guildIndex < CountFoundedByCitizens; guildIndex++)
        {
            int guildNo = GetGuildNo(context, guildIndex);
            Guild? storedGuild = storedGuilds.Find(guild => guild.no == guildNo);
            if (storedGuild is null)
                guilds.Add(CreateGuildOfCitizens(context, guildIndex));
            else
                SetTexts(context, storedGuild, guildIndex);    // Its master is a simulated player, so nobody has changed them.
        }
        return guilds;
    }

    static void RemoveDeletedMembers(RequestContext context, List<Guild> guilds)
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

    public static bool HasEverHadRealPlayer(Guild guild) => IsFoundedByPlayer(guild) || guild.results.Count > 0;

    public static void Store(RequestContext context, Guild guild) => context.Database.Execute(
        "INSERT INTO guild VALUES ($1, $2, $3) ON CONFLICT DO UPDATE SET json = excluded.json WHERE json <> excluded.json",
        context.MainServer, guild.no, Json.Write(guild));

    /// <summary>Removes a player who leaves. If that was the master, the member with the highest stage becomes master.</summary>
    public static void RemoveMember(RequestContext context, Guild guild, int userNo)
    {
        guild.members.Remove(userNo);
        if (guild.master == userNo)
            guild.master = guild.members.OrderByDescending(GetHighestStage).FirstOrDefault();

        int GetHighestStage(int memberNo) => context.Citizens.Find(memberNo)?.HighestStage ?? Saves.GetPlayer(context, memberNo).realMaxStageLevel;
    }

    /// <summary>The number for the next guild that a player founds.</summary>
    public static int GetNextNumber(RequestContext context)
    {
        int lastCalculatedNo = context.MainServer * NumbersPerMainServer + LastCalculatedNumber;
        return context.Database.Read("SELECT coalesce(max(no), $2) + 1 FROM guild WHERE main = $1 AND no >= $2", row => row.GetInt32(0),
            context.MainServer, lastCalculatedNo)[0];
    }

    static int GetGuildNo(RequestContext context, int guildIndex) => context.MainServer * NumbersPerMainServer + 1 + guildIndex;

    /// <summary>Calculates a guild that isn't stored. Its members come from one block of simulated players. The others of the block have no guild.</summary>
    /// <param name="guildIndex">The index of the guild and of its block, from 0 for the weakest simulated players.</param>
    static Guild CreateGuildOfCitizens(RequestContext context, int guildIndex)
    {
        int no = GetGuildNo(context, guildIndex);
        var random = new StableRandom(context.Seed, RandomSubject.GuildSize, no);
        int memberCount = MinMembers + random.GetInt(BlockSize - MinMembers + 1);
        float daysBeforeWorld = random.GetFloat(3f, 10f);
        double daysOfWorld = (context.Now - context.Realm.CreatedAt).TotalDays;
        float startExperience = MaxStartExperience * MathF.Pow((guildIndex + 1f) / BlockCount, 2f);
        int experience = (int)(startExperience + ExperiencePerDay * daysOfWorld);

        int endOfBlock = (guildIndex + 1) * BlockSize;
        // The members from the highest index to the lowest. The first one is the master.
        int[] members = [.. Enumerable.Range(1, memberCount).Select(rank => context.Citizens.GetUserNo(endOfBlock - rank))];
        var guild = new Guild
        {
            no = no,
            mark = 1 + random.GetInt(EmblemCount),
            master = members[0],
            members = [.. members],
            needsApproval = random.GetBool(ApprovalRatio),
            experience = experience,
            points = experience / ExperiencePerPoint,
            hours = [.. members.Select(userNo => new MemberResearchHours { userNo = userNo, hours = GetResearchHours(userNo) })],
            eliteSquad = members[..CommonDefinition.MAX_ELITE_MEMBER],
            eliteSeason = Season.GetCurrent(context.Realm, eGuildBattleType.Elite).Number,
            founded = context.Realm.CreatedAt.AddDays(-daysBeforeWorld).ToStringTime(),
        };
        // When a player joins, the server calculates what the guild has done in the last 24 hours, so that the guild's logs aren't empty.
        guild.MarkSimulatedUntil(context.Now.AddDays(-1));
        SetTexts(context, guild, guildIndex);
        SetResearchByExperience(guild);
        return guild;

        int GetResearchHours(int userNo) => (int)(context.Citizens.Find(userNo)!.Value.ResearchHoursPerDay * (daysOfWorld + daysBeforeWorld));
    }

    /// <summary>Sets the guild's name, and its texts in the player's language.</summary>
    static void SetTexts(RequestContext context, Guild guild, int guildIndex)
    {
        Phrasebook book = context.Realm.Talk;
        IReadOnlyList<Dialogue> introductions = book["guild introduction"];
        int randomOffset = new StableRandom(context.Seed, RandomSubject.GuildName, context.MainServer).GetInt(CountFoundedByCitizens);
        guild.name = GuildNames.GetName(guildIndex, firstNameIndex: randomOffset);
        // The game lists guilds of similar strength together. Their indices are close to each other, so each of them gets another introduction.
        int introductionIndex = (guildIndex + randomOffset) % introductions.Count;
        Dialogue introduction = introductions[introductionIndex];
        guild.welcome = introduction[0].Text;
        Dialogue notice = new StableRandom(context.Seed, RandomSubject.GuildName, guild.no, salt: 1).Pick(book["guild notice"]);
        guild.message = notice[0].Text;
    }

    /// <summary>Sets the research levels that a guild with this experience usually has. They fall from the first research of each list to the last.</summary>
    static void SetResearchByExperience(Guild guild)
    {
        const int usualMaxLevel = 50, maxLevelOfLastTwo = 2;
        const int levelsPerGuildLevel = 2, levelsBehindPrevious = 3;
        int guildLevel = Util.GetGuildLevel(guild.experience);
        int[] levelsOfMasterResearch = guild.masterResearch;
        int firstOfLastTwo = levelsOfMasterResearch.Length - 2;
        for (int research = 0; research < levelsOfMasterResearch.Length; research++)
        {
            int level = levelsPerGuildLevel * guildLevel - levelsBehindPrevious * research;
            int maxLevel = research < firstOfLastTwo ? usualMaxLevel : maxLevelOfLastTwo;
            levelsOfMasterResearch[research] = Math.Clamp(level, 0, maxLevel);
        }

        const int firstDivisor = 20, divisorIncrease = 10;
        int[] experienceOfMemberResearch = guild.userResearch;
        for (int research = 0; research < experienceOfMemberResearch.Length; research++)
            experienceOfMemberResearch[research] = guild.experience / (firstDivisor + divisorIncrease * research);
    }
}
