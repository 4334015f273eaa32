namespace Vellicor.LocalServer;

/// <summary>The rankings of guilds: by battles, by the experience of a week, and by all experience.</summary>
sealed class GuildRanking
{
    /// <summary>In the best guild so many win with every ticket of a season, and nobody loses.</summary>
    const int BestOfElite = 1, BestOfRepresentatives = 4;

    /// <summary>What a season does to the rating of the worst.</summary>
    const float MostLoss = 30f;

    /// <summary>Twenty busy members earn about 1450 in a week.</summary>
    const int MostExperienceOfWeek = 1600;

    /// <summary>The game shows so many before the running one.</summary>
    const int PastSeasons = 5;

    readonly List<(Guild Guild, int Rating)> rows;

    GuildRanking(List<(Guild, int)> rows) => this.rows = rows;

    /// <summary>The same for everybody who looks.</summary>
    public static GuildRanking Create(RequestContext context, eGuildBattleType type, Season season)
    {
        GuildLife.CatchUpOthers(context);
        return new(
        [
            .. from guild in context.Guilds    // the players' own come first, also among equals
               let rating = RatingOf(context, guild, type, season)
               where rating is not null
               orderby rating descending
               select (guild, rating.Value),
        ]);
    }

    /// <summary>A guild that was worked out so far is stored from now on: it goes on from where it stands, and stays where it stood in earlier seasons.</summary>
    public static void StartStoring(RequestContext context, Guild guild) => guild.results =
    [
        .. from type in new[] { eGuildBattleType.RepresentativeHero, eGuildBattleType.Elite, eGuildBattleType.GuildExperience }
        let running = Season.GetCurrent(context.Realm, type)
        from back in Enumerable.Range(0, PastSeasons + 1)
        let season = running.WithNumber(running.Number - back)
        select new GuildResult { type = type, season = season.Number, rating = UsualRating(context, guild, type, season), isPaid = back > 0 },
    ];

    /// <summary>A battle of the player's guild.</summary>
    public static void AddBattle(RequestContext context, Guild guild, eGuildBattleType type, DateTime time, eBattleResult result, int times = 1)
    {
        bool isWin = result == eBattleResult.Win;
        ChangeRating(context, guild, type, time, times * (isWin ? CommonDefinition.PVP_WIN_RATING : -CommonDefinition.PVP_LOSE_RATING));
        if (isWin)
            guild.won += times;
        else
            guild.lost += times;
    }

    /// <summary>Also for what is no battle of its own.</summary>
    public static void ChangeRating(RequestContext context, Guild guild, eGuildBattleType type, DateTime time, int change)
    {
        GuildResult current = guild.GetOrAddResult(type, Season.GetAt(context.Realm, Season.GetDays(type), time).Number);
        current.rating = (current.rating == 0 ? Standing.StartRating : current.rating) + change;
    }

    public (int Place, int Rating) FindGuild(int guildNo)
    {
        int index = rows.FindIndex(row => row.Guild.no == guildNo);
        return index < 0 ? (CommonDefinition.NOT_RANKED, 0) : (index + 1, rows[index].Rating);
    }

    public GuildRankingDataClass GetPage(eGuildBattleType type, int page, Guild? own)
    {
        GuildRankingInfoClass[] all = [.. rows.Select((row, i) => Row(type, row.Guild, row.Rating, i + 1))];
        return new()
        {
            myGuildRanking = Array.Find(all, row => row.guildNo == own?.no) ?? Row(type, own ?? new Guild(), rating: 0, CommonDefinition.NOT_RANKED),
            rankingList = [.. all.Skip(Math.Max(0, page) * CommonDefinition.RANKING_PAGING).Take(CommonDefinition.RANKING_PAGING)],
            paging = CommonDefinition.RANKING_PAGING,
        };
    }

    static GuildRankingInfoClass Row(eGuildBattleType type, Guild guild, int rating, int place) => new()
    {
        guildNo = guild.no,
        guildMark = guild.mark,
        guildName = guild.name,
        battleType = type,
        rating = rating,
        ranking = place,
        rankGrade = Tiers.ForGuilds.GetGrade(place),
    };

    /// <summary>Null when the guild has not taken part.</summary>
    static int? RatingOf(RequestContext context, Guild guild, eGuildBattleType type, Season season) => type == eGuildBattleType.Normal
        ? guild.experience
        : guild.results.Find(result => result.type == type && result.season == season.Number)?.rating
            ?? (Guilds.IsStored(guild) ? null : UsualRating(context, guild, type, season));

    /// <summary>Of a guild that is worked out.</summary>
    static int UsualRating(RequestContext context, Guild guild, eGuildBattleType type, Season season)
    {
        float passed = season.GetElapsedRatio(context.Now);
        float share = new StableRandom(context.Seed, RandomSubject.GuildBattle, guild.no, season.Number * (int)eGuildBattleType.Max + (int)type).Ratio;
        if (type == eGuildBattleType.GuildExperience)
            return (int)(MostExperienceOfWeek * (0.2f + 0.8f * share) * passed);
        int tickets = Season.GetDays(type) * CommonDefinition.GUILD_BATTLE_COUNT_PER_DAY * (type == eGuildBattleType.Elite ? BestOfElite : BestOfRepresentatives);
        return Standing.StartRating + (int)(passed * ((tickets * CommonDefinition.PVP_WIN_RATING + MostLoss) * MathF.Pow(share, 4f) - MostLoss));
    }
}
