namespace Vellicor.LocalServer;

readonly record struct RankedGuild(Guild Guild, int Rating);

/// <summary>A ranking of guilds: by the battles of a season, by the experience earned within a week, or by all experience.</summary>
sealed class GuildRanking
{
    /// <summary>The best guild wins as many battles of the elite as if this many members won with each of their tickets.</summary>
    const int WinnersInElite = 1;

    /// <summary>The best guild wins as many battles of representatives as if this many members won with each of their tickets.</summary>
    const int WinnersAmongRepresentatives = 4;

    /// <summary>How many points of its rating the worst guild loses within a season.</summary>
    const float MaxLoss = 30f;

    /// <summary>The experience of the best guild within a week. Twenty busy members earn about 1450.</summary>
    const int MaxExperiencePerWeek = 1600;

    /// <summary>How many earlier seasons the game can show.</summary>
    const int PastSeasonCount = 5;

    /// <summary>The guilds that take part, the best one first.</summary>
    readonly List<RankedGuild> rows;

    GuildRanking(List<RankedGuild> rows) => this.rows = rows;

    public static GuildRanking Create(RequestContext context, eGuildBattleType type, Season season)
    {
        GuildLife.CatchUpOthers(context);
        var participants = new List<RankedGuild>();
        foreach (Guild guild in context.Guilds)
            if (GetRating(context, guild, type, season) is { } rating)
                participants.Add(new(guild, rating));
        // Guilds with the same rating keep their order. Those of players come first.
        return new([.. participants.OrderByDescending(row => row.Rating)]);
    }

    /// <summary>
    /// Prepares a calculated guild for being stored, because a player joins it. It gets the results that it has had in the rankings until now.
    /// </summary>
    public static void StartStoring(RequestContext context, Guild guild)
    {
        var results = new List<GuildResult>();
        for (eGuildBattleType type = eGuildBattleType.RepresentativeHero; type < eGuildBattleType.Max; type++)
        {
            Season current = Season.GetCurrent(context.Realm, type);
            for (int seasonsAgo = 0; seasonsAgo <= PastSeasonCount; seasonsAgo++)
            {
                Season season = current.WithNumber(current.Number - seasonsAgo);
                int rating = CalculateRating(context, guild, type, season);
                results.Add(new() { type = type, season = season.Number, rating = rating, isPaid = seasonsAgo > 0 });
            }
        }
        guild.results = results;
    }

    /// <summary>Adds a battle to the rating and the counts of a stored guild.</summary>
    /// <param name="times">-1 takes back a battle that was counted before.</param>
    public static void AddBattle(RequestContext context, Guild guild, eGuildBattleType type, DateTime time, eBattleResult result, int times = 1)
    {
        bool isWin = result == eBattleResult.Win;
        int ratingChange = isWin ? CommonDefinition.PVP_WIN_RATING : -CommonDefinition.PVP_LOSE_RATING;
        ChangeRating(context, guild, type, time, times * ratingChange);
        if (isWin)
            guild.won += times;
        else
            guild.lost += times;
    }

    /// <summary>Changes the rating of a stored guild in the season to which a time belongs.</summary>
    public static void ChangeRating(RequestContext context, Guild guild, eGuildBattleType type, DateTime time, int change)
    {
        Season season = Season.GetAt(context.Realm, Season.GetDays(type), time);
        GuildResult result = guild.GetOrAddResult(type, season.Number);
        if (result.rating == 0)
            result.rating = Standing.StartRating;
        result.rating += change;
    }

    /// <summary>The rank and the rating of a guild. A guild that takes no part has the rank NOT_RANKED and the rating 0.</summary>
    public (int Rank, int Rating) FindGuild(int guildNo)
    {
        int index = rows.FindIndex(row => row.Guild.no == guildNo);
        return index < 0 ? (CommonDefinition.NOT_RANKED, 0) : (index + 1, rows[index].Rating);
    }

    /// <summary>One page of the ranking, and the row of the player's guild.</summary>
    /// <param name="page">The number of the page, from 0.</param>
    /// <param name="playerGuild">Null if the player has no guild.</param>
    public GuildRankingDataClass GetPage(eGuildBattleType type, int page, Guild? playerGuild)
    {
        GuildRankingInfoClass[] allRows = [.. rows.Select((row, index) => CreateRow(type, row.Guild, row.Rating, index + 1))];
        GuildRankingInfoClass? playerRow = Array.Find(allRows, row => row.guildNo == playerGuild?.no);
        return new()
        {
            myGuildRanking = playerRow ?? CreateRow(type, playerGuild ?? new Guild(), rating: 0, CommonDefinition.NOT_RANKED),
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
        if (type == eGuildBattleType.Normal)
            return guild.experience;
        GuildResult? storedResult = guild.results.Find(result => result.type == type && result.season == season.Number);
        if (storedResult is not null)
            return storedResult.rating;
        return Guilds.IsStored(guild) ? null : CalculateRating(context, guild, type, season);
    }

    /// <summary>Calculates the rating of a guild that isn't in the database. It rises steadily while the season lasts.</summary>
    static int CalculateRating(RequestContext context, Guild guild, eGuildBattleType type, Season season)
    {
        float elapsedRatio = season.GetElapsedRatio(context.Now);
        float skill = new StableRandom(context.Seed, RandomSubject.GuildBattle, guild.no, season.Number * (int)eGuildBattleType.Max + (int)type).Ratio;
        if (type == eGuildBattleType.GuildExperience)
            return (int)(MaxExperiencePerWeek * (0.2f + 0.8f * skill) * elapsedRatio);

        int winners = type == eGuildBattleType.Elite ? WinnersInElite : WinnersAmongRepresentatives;
        int maxWins = Season.GetDays(type) * CommonDefinition.GUILD_BATTLE_COUNT_PER_DAY * winners;
        // With this exponent, very few guilds get most of the wins.
        float ratingChange = (maxWins * CommonDefinition.PVP_WIN_RATING + MaxLoss) * MathF.Pow(skill, 4f) - MaxLoss;
        return Standing.StartRating + (int)(elapsedRatio * ratingChange);
    }
}
