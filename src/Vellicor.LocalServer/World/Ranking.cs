namespace Vellicor.LocalServer;

readonly record struct RankedCitizen(Citizen Citizen, int Rating);

/// <summary>The key of a stored ranking by matches. It contains everything on which the ranking depends.</summary>
/// <param name="UpdateNumber">The number of the ten-minute interval for which the ratings were calculated.</param>
readonly record struct RankingKey(int MainServer, ePvPType Type, Season Season, long UpdateNumber);

/// <summary>A ranking at one moment. It consists of simulated players and of the player who asks for it.</summary>
/// <param name="getCitizens">Calculates the simulated players, the best one first. Called when somebody first asks for a rank.</param>
/// <param name="playerRating">The player's rating, or null if the player takes no part.</param>
sealed class Ranking(Func<List<RankedCitizen>> getCitizens, int? playerRating)
{
    static readonly Tiers tiers = new(1, 10, 50, 200, 500, 1000, 1500, 2000, 2600);

    /// <summary>The fraction of simulated players who take part in a ranking that is open to them.</summary>
    const float ParticipantRatio = 0.6f;

    /// <summary>The most matches that a simulated player wins within a season that lasts for a day.</summary>
    const int MaxWinsPerDay = 24;

    /// <summary>The most matches that a simulated player wins within a season that lasts for a week.</summary>
    const int MaxWinsPerWeek = 120;

    /// <summary>The time between two changes of the simulated players' ratings.</summary>
    const long TicksPerUpdate = 10 * TimeSpan.TicksPerMinute;

    /// <summary>Stands for the ranking by stages, in lists that contain a ranking for each type of match.</summary>
    public const ePvPType TypeOfStageRanking = ePvPType.Max;

    List<RankedCitizen> RankedCitizens => field ??= getCitizens();

    public int? PlayerRating => playerRating;

    /// <summary>The player's rank. The player comes before all simulated players with the same rating.</summary>
    public int PlayerRank
    {
        get
        {
            if (PlayerRating is null)
                return CommonDefinition.NOT_RANKED;
            return 1 + RankedCitizens.Count(row => row.Rating > PlayerRating);
        }
    }

    /// <summary>The simulated player with the best rating. The player can still be ahead.</summary>
    public Citizen Leader => RankedCitizens[0].Citizen;

    /// <summary>The rank and the rating of a simulated player. Who takes no part has the rank NOT_RANKED and the rating 0.</summary>
    public (int Rank, int Rating) FindCitizen(int userNo)
    {
        int index = RankedCitizens.FindIndex(row => row.Citizen.UserNo == userNo);
        if (index < 0)
            return (CommonDefinition.NOT_RANKED, 0);

        int rating = RankedCitizens[index].Rating;
        int rankAmongCitizens = index + 1;
        bool isBehindPlayer = PlayerRating >= rating;
        return (isBehindPlayer ? rankAmongCitizens + 1 : rankAmongCitizens, rating);
    }

    /// <summary>
    /// The ranking by highest stages. It is calculated anew for each request, so that it shows the same stages as the profiles of simulated players.
    /// </summary>
    public static Ranking CreateByStage(RequestContext context)
    {
        int playerStage = context.Player.realMaxStageLevel;
        return new Ranking(() => Sort(context.Citizens.All.Select(citizen => new RankedCitizen(citizen, citizen.HighestStage))), playerStage);
    }

    /// <summary>
    /// The ranking of the players who fight matches of one type, by their ratings in a season. After the season, the ratings at its end count.
    /// </summary>
    public static Ranking CreateByMatches(RequestContext context, Standing standing, ePvPType type, Season season) =>
        new(() => GetCitizensRankedByMatches(context, type, season), standing.FindResult(type, season.Number)?.rating);

    static List<RankedCitizen> GetCitizensRankedByMatches(RequestContext context, ePvPType type, Season season)
    {
        DateTime now = context.Now;
        DateTime time = now < season.End ? now : season.End;
        long updateNumber = time.Ticks / TicksPerUpdate;
        return context.Realm.RankingCache.GetOrCreate(new RankingKey(context.MainServer, type, season, updateNumber),
            () => Sort(GetParticipants(context, type, season, new DateTime(updateNumber * TicksPerUpdate))));
    }

    static List<RankedCitizen> Sort(IEnumerable<RankedCitizen> rows) =>
        [.. rows.OrderByDescending(row => row.Rating).ThenByDescending(row => row.Citizen.Index)];

    /// <summary>The simulated players who take part in a season, with their ratings at a given time. Ratings rise steadily while the season lasts.</summary>
    static IEnumerable<RankedCitizen> GetParticipants(RequestContext context, ePvPType type, Season season, DateTime time)
    {
        float elapsedRatio = season.GetElapsedRatio(time);
        int maxWins = type is ePvPType.Normal or ePvPType.Season ? MaxWinsPerWeek : MaxWinsPerDay;
        foreach (Citizen citizen in context.Citizens.All)
        {
            if (!Bracket.Get(type).Contains(citizen.GetHighestStageAt(season.Start)))
                continue;
            int uniqueSeasonNumber = season.Number * (int)ePvPType.Max + (int)type;    // different for each season of each ranking
            float randomOfSeason = citizen.GetRandom(RandomSubject.PvP, uniqueSeasonNumber).GetFloat();
            bool takesPart = randomOfSeason < ParticipantRatio;
            if (!takesPart)
                continue;

            float skillFromZeroToOne = randomOfSeason / ParticipantRatio;
            const float exponentForFewWinners = 6f;    // very few simulated players get most of the wins
            float winRatio = MathF.Pow(skillFromZeroToOne, exponentForFewWinners);
            int wins = (int)(maxWins * winRatio * elapsedRatio);
            yield return new RankedCitizen(citizen, Standing.StartRating + wins * CommonDefinition.PVP_WIN_RATING);
        }
    }

    public static eRankGrade GetGrade(int rank) => tiers.GetGrade(rank);

    /// <summary>One page of the ranking, and the player's own row.</summary>
    /// <param name="page">The number of the page, from 0.</param>
    public RankingDataClass GetPage(RequestContext context, ePvPType type, int page)
    {
        List<RankingInfoClass> rows = RankedCitizens.ConvertAll(row => CreateRow(type, row));
        RankingInfoClass playerRow = CreatePlayerRow(context, type);
        if (PlayerRating is null)
            playerRow.ranking = CommonDefinition.NOT_RANKED;
        else
            rows.Insert(PlayerRank - 1, playerRow);

        for (int i = 0; i < rows.Count; i++)
        {
            rows[i].ranking = i + 1;
            rows[i].rankGrade = GetGrade(i + 1);
        }
        return new()
        {
            myRanking = playerRow,
            rankingList = [.. rows.Skip(Math.Max(0, page) * CommonDefinition.RANKING_PAGING).Take(CommonDefinition.RANKING_PAGING)],
            paging = CommonDefinition.RANKING_PAGING,
        };
    }

    static RankingInfoClass CreateRow(ePvPType type, RankedCitizen row) => new()
    {
        pvpType = type,
        mainServer = row.Citizen.MainServer,
        userNo = row.Citizen.UserNo,
        nickName = row.Citizen.Nickname,
        portraitIndex = row.Citizen.Portrait,
        rating = row.Rating,
    };

    RankingInfoClass CreatePlayerRow(RequestContext context, ePvPType type) => new()
    {
        pvpType = type,
        mainServer = context.MainServer,
        userNo = context.Account.UserNo,
        nickName = context.Player.nickName,
        portraitIndex = context.Player.portraitIndex,
        rating = PlayerRating ?? 0,
    };
}
