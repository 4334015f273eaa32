namespace Vellicor.LocalServer;

readonly record struct RankedGuild(Guild Guild, int Rating);

/// <summary>A ranking of guilds: by the battles of a season, by the experience earned within a week, or by all experience.</summary>
sealed class GuildRanking
{
    /// <summary>
    /// The number of elite battles that the best guild wins in a season, divided by the number of battles that one member can fight in that time.
    /// </summary>
    const int WinnersInElite = 1;

    /// <summary>
    /// The number of battles between representative heroes that the best guild wins in a season, divided by the number of battles that one member can fight in
    /// that time.
    /// </summary>
    const int WinnersAmongRepresentatives = 4;

    /// <summary>How many points of its rating the worst guild loses within a season.</summary>
    const float MaxLoss = 30f;

    /// <summary>The experience of the best guild within a week. Twenty busy members earn about 1450.</summary>
    const int MaxExperiencePerWeek = 1600;

    /// <summary>How many earlier seasons the game can show.</summary>
    const int PastSeasonCount = 5;

    /// <summary>The guilds that take part, the best one first.</summary>
    readonly List<RankedGuild> rankedGuilds;

    GuildRanking(List<RankedGuild> rankedGuilds) => this.rankedGuilds = rankedGuilds;

    public static GuildRanking Create(RequestContext context, eGuildBattleType type, Season season)
    {
        GuildLife.SimulateOtherGuildsUntilNow(context);
        var participants = new List<RankedGuild>();
        foreach (Guild guild in context.Guilds)
            if (GetRating(context, guild, type, season) is { } rating)
                participants.Add(new RankedGuild(guild, rating));
        // Guilds with the same rating keep their order. Those of players come first.
        return new GuildRanking([.. participants.OrderByDescending(participant => participant.Rating)]);
    }

    /// <summary>The results that a guild without players has had in the rankings of the present season and of earlier ones.</summary>
    public static List<GuildResult> CalculateResults(RequestContext context, Guild guild)
    {
        var results = new List<GuildResult>();
        for (eGuildBattleType type = eGuildBattleType.RepresentativeHero; type < eGuildBattleType.Max; type++)
        {
            Season currentSeason = Season.GetCurrent(context.Realm, type);
            for (int seasonsAgo = 0; seasonsAgo <= PastSeasonCount; seasonsAgo++)
            {
                Season season = currentSeason.WithNumber(currentSeason.Number - seasonsAgo);
                int rating = CalculateRating(context, guild, type, season);
                bool countsAsPaid = seasonsAgo > 0;
                results.Add(new GuildResult { type = type, season = season.Number, rating = rating, isPaid = countsAsPaid });
            }
        }
        return results;
    }

    /// <summary>Counts a battle that the guild has won, and raises the guild's rating.</summary>
    public static void AddWin(RequestContext context, Guild guild, eGuildBattleType type, DateTime time)
    {
        guild.won++;
        ChangeRating(context, guild, type, time, CommonDefinition.PVP_WIN_RATING);
    }

    /// <summary>Counts a battle that the guild has lost, and lowers the guild's rating.</summary>
    public static void AddDefeat(RequestContext context, Guild guild, eGuildBattleType type, DateTime time)
    {
        guild.lost++;
        ChangeRating(context, guild, type, time, -CommonDefinition.PVP_LOSE_RATING);
    }

    /// <summary>Undoes <see cref="AddDefeat"/> for a battle that was counted as lost too early.</summary>
    public static void RemoveDefeat(RequestContext context, Guild guild, eGuildBattleType type, DateTime time)
    {
        guild.lost--;
        ChangeRating(context, guild, type, time, CommonDefinition.PVP_LOSE_RATING);
    }

    /// <summary>Changes the guild's rating in the season to which the given time belongs.</summary>
    public static void ChangeRating(RequestContext context, Guild guild, eGuildBattleType type, DateTime time, int change)
    {
        Season season = Season.GetAt(context.Realm, Season.GetLengthInDays(type), time);
        GuildResult result = guild.GetOrAddResult(type, season.Number);
        if (result.rating == 0)
            result.rating = Standing.StartRating;
        result.rating += change;
    }

    /// <summary>The rank and the rating of a guild. A guild that takes no part has the rank NOT_RANKED and the rating 0.</summary>
    public (int Rank, int Rating) FindGuild(int guildNo)
    {
        int index = rankedGuilds.FindIndex(ranked => ranked.Guild.no == guildNo);
        return index < 0 ? (CommonDefinition.NOT_RANKED, 0) : (index + 1, rankedGuilds[index].Rating);
    }

    /// <summary>One page of the ranking, and the row of the player's guild.</summary>
    /// <param name="page">The number of the page, from 0.</param>
    /// <param name="playerGuild">Null if the player has no guild.</param>
    public GuildRankingDataClass GetPage(eGuildBattleType type, int page, Guild? playerGuild)
    {
        GuildRankingInfoClass[] allRows = [.. rankedGuilds.Select((ranked, index) => CreateRow(type, ranked.Guild, ranked.Rating, rank: index + 1))];
        GuildRankingInfoClass? rankedRowOfPlayer = Array.Find(allRows, row => row.guildNo == playerGuild?.no);
        GuildRankingInfoClass unrankedRowOfPlayer = CreateRow(type, playerGuild ?? new Guild(), rating: 0, CommonDefinition.NOT_RANKED);
        return new()
        {
            myGuildRanking = rankedRowOfPlayer ?? unrankedRowOfPlayer,
            rankingList = [.. allRows.Skip(Math.Max(0, page) * CommonDefinition.RANKING_PAGING).Take(CommonDefinition.RANKING_PAGING)],
            paging = CommonDefinition.RANKING_PAGING,
        };
    }

    static GuildRankingInfoClass CreateRow(eGuildBattleType type, Guild guild, int rating, int rank) => new()
    {
        guildNo = guild.no,
        guildMark = guild.mark,
        guildName = guild.name,
        battleType = type,
        rating = rating,
        ranking = rank,
        rankGrade = Tiers.ForGuilds.GetGrade(rank),
    };

    /// <summary>The rating of a guild, or null if it took no part in the season.</summary>
    static int? GetRating(RequestContext context, Guild guild, eGuildBattleType type, Season season)
    {
        bool isRankedByAllExperience = type == eGuildBattleType.Normal;
        if (isRankedByAllExperience)
            return guild.experience;
        GuildResult? result = guild.results.Find(result => result.type == type && result.season == season.Number);
        if (result is not null)
            return result.rating;

        // A guild that has had a real player has a stored result for each season in which it took part.
        bool areAllResultsStored = Guilds.HasEverHadRealPlayer(guild);
        return areAllResultsStored ? null : CalculateRating(context, guild, type, season);
    }

    /// <summary>Calculates the rating of a guild that isn't in the database. It rises steadily while the season lasts.</summary>
    static int CalculateRating(RequestContext context, Guild guild, eGuildBattleType type, Season season)
    {
        float elapsedRatio = season.GetElapsedRatio(context.Now);
        int uniqueSeasonNumber = season.Number * (int)eGuildBattleType.Max + (int)type;    // different for each season of each ranking
        float skill = new StableRandom(context.Seed, RandomSubject.GuildBattle, guild.no, uniqueSeasonNumber).GetFloat();
        return type == eGuildBattleType.GuildExperience
            ? CalculateExperience(skill, elapsedRatio)
            : Standing.StartRating + (int)(elapsedRatio * GetRatingChangeInSeason(type, skill));
    }

    /// <summary>The experience that a guild has earned in a part of a week.</summary>
    /// <param name="skill">From 0 for the worst guild to 1 for the best one.</param>
    static int CalculateExperience(float skill, float elapsedRatio)
    {
        const float minDiligence = 0.2f, diligenceBySkill = 0.8f;
        float diligence = minDiligence + diligenceBySkill * skill;
        return (int)(MaxExperiencePerWeek * diligence * elapsedRatio);
    }

    /// <summary>The points that a guild gains or loses within a whole season of battles.</summary>
    /// <param name="skill">From 0 for the worst guild to 1 for the best one.</param>
    static float GetRatingChangeInSeason(eGuildBattleType type, float skill)
    {
        int alwaysWinningMembers = type == eGuildBattleType.Elite ? WinnersInElite : WinnersAmongRepresentatives;
        int maxWins = Season.GetLengthInDays(type) * CommonDefinition.GUILD_BATTLE_COUNT_PER_DAY * alwaysWinningMembers;
        int maxGain = maxWins * CommonDefinition.PVP_WIN_RATING;
        const float exponentForFewWinners = 4f;    // very few guilds get most of the wins
        float successRatio = MathF.Pow(skill, exponentForFewWinners);
        return GetValueBetween(-MaxLoss, maxGain, successRatio);
    }

    static float GetValueBetween(float min, float max, float ratio) => (max - min) * ratio + min;
}
