namespace Vellicor.LocalServer;

/// <summary>One ranking at one moment: the others from the best on, and the player's own number.</summary>
/// <param name="others">From the best on; they are only worked out when someone asks for their places.</param>
/// <param name="own">What the player is ranked by; null without having taken part.</param>
sealed class Ranking(IEnumerable<(Citizen Who, int Rating)> others, int? own)
{
    static readonly Tiers tiers = new(1, 10, 50, 200, 500, 1000, 1500, 2000, 2600);

    const float Participants = 0.6f;
    const int MostWinsOfDay = 24, MostWinsOfWeek = 120;

    List<(Citizen Who, int Rating)> CitizenRows => field ??= [.. others];

    public int? PlayerRating => own;

    /// <summary>The player stands first among equals.</summary>
    public int PlayerRank => PlayerRating is { } rating ? 1 + CitizenRows.Count(row => row.Rating > rating) : CommonDefinition.NOT_RANKED;

    public (Citizen Who, int Rating) Leader => CitizenRows[0];

    /// <summary>Where another player stands, as the list shows it.</summary>
    public (int Place, int Rating) FindCitizen(int userNo)
    {
        int index = CitizenRows.FindIndex(row => row.Who.UserNo == userNo);
        return index < 0 ? (CommonDefinition.NOT_RANKED, 0) : (index + (PlayerRating >= CitizenRows[index].Rating ? 2 : 1), CitizenRows[index].Rating);
    }

    /// <summary>Of this very moment: profiles tell the same stages.</summary>
    public static Ranking CreateByStage(RequestContext context) =>
        new(Sorted(context.Citizens.All.Select(citizen => (citizen, citizen.RecordStage))), context.Player.realMaxStageLevel);

    /// <summary>Ratings grow towards what the season will bring, most of it to very few.</summary>
    public static Ranking CreateByMatches(RequestContext context, Standing standing, ePvPType type, Season season) =>
        new(Known(context, type, season), standing.FindResult(type, season.Number)?.rating);

    /// <summary>The order of the others changes every ten minutes, until the season ends. It is only worked out when someone asks for places.</summary>
    static IEnumerable<(Citizen Who, int Rating)> Known(RequestContext context, ePvPType type, Season season)
    {
        const long slot = 10 * TimeSpan.TicksPerMinute;
        DateTime now = context.Now;
        long time = (now < season.End ? now : season.End).Ticks / slot;
        foreach (var row in context.Realm.RankingCache.GetOrCreate((context.MainServer, type, season, time), () => [.. Sorted(Taking(context, type, season, new(time * slot)))]))
            yield return row;
    }

    static IEnumerable<(Citizen Who, int Rating)> Sorted(IEnumerable<(Citizen Who, int Rating)> people) =>
        people.OrderByDescending(row => row.Rating).ThenByDescending(row => row.Who.Index);

    static IEnumerable<(Citizen Who, int Rating)> Taking(RequestContext context, ePvPType type, Season season, DateTime time)
    {
        float passed = season.GetElapsedRatio(time);
        int mostWins = type is ePvPType.Normal or ePvPType.Season ? MostWinsOfWeek : MostWinsOfDay;
        return
            from citizen in context.Citizens.All
            where Bracket.Get(type).Contains(citizen.GetRecordStageAt(season.Start))
            let share = citizen.GetRandom(RandomSubject.PvP, season.Number * (int)ePvPType.Max + (int)type).Ratio / Participants
            where share < 1f
            let wins = (int)(mostWins * MathF.Pow(share, 6f) * passed)
            select (citizen, Standing.StartRating + wins * CommonDefinition.PVP_WIN_RATING);
    }

    public static eRankGrade GetGrade(int place) => tiers.GetGrade(place);

    /// <summary>A page of the list as the game shows it, with the player in their place.</summary>
    public RankingDataClass GetPage(RequestContext context, ePvPType type, int page)
    {
        var rows = CitizenRows.Select(row => Row(type, row.Who.Citizens.MainServer, row.Who.UserNo, row.Who.Nickname, row.Who.Portrait, row.Rating)).ToList();
        RankingInfoClass player = Row(type, context.MainServer, context.Account.UserNo, context.Player.nickName, context.Player.portraitIndex, PlayerRating ?? 0);
        if (PlayerRating is not null)
            rows.Insert(PlayerRank - 1, player);
        for (int i = 0; i < rows.Count; i++)
            (rows[i].ranking, rows[i].rankGrade) = (i + 1, GetGrade(i + 1));
        if (PlayerRating is null)
            player.ranking = CommonDefinition.NOT_RANKED;
        return new()
        {
            myRanking = player,
            rankingList = [.. rows.Skip(Math.Max(0, page) * CommonDefinition.RANKING_PAGING).Take(CommonDefinition.RANKING_PAGING)],
            paging = CommonDefinition.RANKING_PAGING,
        };
    }

    static RankingInfoClass Row(ePvPType type, int main, int no, string nickname, int portrait, int rating) =>
        new() { pvpType = type, mainServer = main, userNo = no, nickName = nickname, portraitIndex = portrait, rating = rating };
}
