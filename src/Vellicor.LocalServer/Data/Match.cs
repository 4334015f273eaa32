using Microsoft.Data.Sqlite;

namespace Vellicor.LocalServer;

/// <summary>The kinds of battles. The database stores their names, so these must never change.</summary>
enum MatchKind
{
    PvP,
    PvPDefence,
    /// <summary>The player has found a guild to fight against. The battle starts when the game pays with a ticket.</summary>
    GuildFound,
    Guild,
    Island,
    IslandDefence,
}

/// <summary>A battle of a real player against a simulated player or another guild.</summary>
/// <param name="Type">For a battle on an island, the level of the island. Otherwise the type of the ranking for which the battle counts.</param>
/// <param name="OpponentNo">The user number of the simulated player, or the number of the guild.</param>
/// <param name="StartTime">When the battle has started, as the game writes times.</param>
/// <param name="Result">Null until the game reports a win, or the battle counts as lost.</param>
/// <param name="PowerRatio">How strong the opponent was meant to be, compared with the player.</param>
sealed record Match(int No, MatchKind Kind, int Type, int SeasonNumber, int OpponentNo, string StartTime, eBattleResult? Result, float PowerRatio)
{
    const string SelectMatches = "SELECT no, kind, type, season, opponent, opened, result, share FROM match WHERE user_no = $1 AND kind = $2";

    /// <summary>The level of the island for which a match is fought, from 1 to 6. Only for matches of the kinds Island and IslandDefence.</summary>
    public int IslandLevel => Type;

    /// <summary>A match without a result counts as lost after this time. The game can still report a win later.</summary>
    const int SecondsUntilLost = 3;

    const int MaxBattleMinutes = 10;

    /// <summary>Stores a new match that the player starts now.</summary>
    /// <returns>The number of the match.</returns>
    public static int Create(RequestContext context, MatchKind kind, int type, int seasonNumber, int opponentNo, float powerRatio = 1f)
    {
        context.Database.Execute("INSERT INTO match (user_no, kind, type, season, opponent, opened, save, key, share) VALUES ($1, $2, $3, $4, $5, $6, $7, $8, $9)",
            context.Account.UserNo, kind.ToString(), type, seasonNumber, opponentNo, context.NowText, Saves.GetNewestId(context), context.IdempotencyKey, powerRatio);
        return context.Database.LastInsertedId;
    }

    /// <summary>Stores a match that is over already.</summary>
    public static void AddEnded(RequestContext context, MatchKind kind, int type, int seasonNumber, int opponentNo, DateTime time, eBattleResult result) =>
        context.Database.Execute("INSERT INTO match (user_no, kind, type, season, opponent, opened, result) VALUES ($1, $2, $3, $4, $5, $6, $7)",
            context.Account.UserNo, kind.ToString(), type, seasonNumber, opponentNo, time.ToStringTime(), (int)result);

    /// <summary>Starts the battle against the guild that the player has found last.</summary>
    public static void StartGuildBattle(RequestContext context) => context.Database.Execute(
        "UPDATE match SET kind = $2, opened = $4, save = $5, key = $6 WHERE no = (SELECT max(no) FROM match WHERE user_no = $1 AND kind = $3)",
        context.Account.UserNo, nameof(MatchKind.Guild), nameof(MatchKind.GuildFound), context.NowText, Saves.GetNewestId(context), context.IdempotencyKey);

    /// <summary>The matches that weren't won and that started after the newest save.</summary>
    public static List<Match> GetUnwonMissingInSave(RequestContext context, MatchKind kind) => context.Database.Read(
        $"{SelectMatches} AND coalesce(result, 0) <> $3 AND save = $4", ReadRow,
        context.Account.UserNo, kind.ToString(), (int)eBattleResult.Win, Saves.GetNewestId(context));

    /// <summary>Notes that the newest save doesn't contain a match, because the game never got the answer to the request that started the match.</summary>
    /// <param name="startedBy">The idempotency key of that request. If the request has started no match, nothing happens.</param>
    public static void MarkMissingInSave(RequestContext context, string startedBy) => context.Database.Execute(
        "UPDATE match SET save = $3 WHERE user_no = $1 AND key = $2", context.Account.UserNo, startedBy, Saves.GetNewestId(context));

    /// <exception cref="Refusal">The player has no such match.</exception>
    public static Match Get(RequestContext context, MatchKind kind, int no) =>
        context.Database.Read($"{SelectMatches} AND no = $3", ReadRow, context.Account.UserNo, kind.ToString(), no).FirstOrDefault()
            ?? throw new Refusal("There is no such match.");

    public static List<Match> GetNewest(RequestContext context, MatchKind kind, int count) =>
        context.Database.Read($"{SelectMatches} ORDER BY no DESC LIMIT $3", ReadRow, context.Account.UserNo, kind.ToString(), count);

    /// <summary>The newest matches that have a result, the newest first.</summary>
    public static List<Match> GetNewestEnded(RequestContext context, MatchKind kind, int count) =>
        context.Database.Read($"{SelectMatches} AND result IS NOT NULL ORDER BY no DESC LIMIT $3", ReadRow, context.Account.UserNo, kind.ToString(), count);

    /// <summary>Whether the player has ended a match in a season.</summary>
    public static bool HasFought(RequestContext context, MatchKind kind, int type, int seasonNumber) => context.Database.Read(
        $"{SelectMatches} AND type = $3 AND season = $4 AND result IS NOT NULL LIMIT 1", ReadRow,
        context.Account.UserNo, kind.ToString(), type, seasonNumber).Count > 0;

    /// <summary>Whether the game can still report a win for a season, because a match has started only a few minutes ago.</summary>
    public static bool CanStillBeWon(RequestContext context, MatchKind kind, int type, int seasonNumber)
    {
        string earliestStart = context.Now.AddMinutes(-MaxBattleMinutes).ToStringTime();
        return context.Database.Read(
            $"{SelectMatches} AND type = $3 AND season = $4 AND coalesce(result, 0) <> $5 AND opened > $6 LIMIT 1", ReadRow,
            context.Account.UserNo, kind.ToString(), type, seasonNumber, (int)eBattleResult.Win, earliestStart).Count > 0;
    }

    /// <summary>The matches of all types that a player has won within the time of a season.</summary>
    public static List<Match> GetWon(RequestContext context, MatchKind kind, int userNo, Season season) => context.Database.Read(
        $"{SelectMatches} AND result = $3 AND opened >= $4 AND opened < $5", ReadRow,
        userNo, kind.ToString(), (int)eBattleResult.Win, season.Start.ToStringTime(), season.End.ToStringTime());

    /// <summary>The matches that have no result although they should have one by now: they were lost, or the game was closed.</summary>
    public static List<Match> GetAbandoned(RequestContext context, MatchKind kind) => context.Database.Read(
        $"{SelectMatches} AND result IS NULL AND opened <= $3", ReadRow,
        context.Account.UserNo, kind.ToString(), context.Now.AddSeconds(-SecondsUntilLost).ToStringTime());

    public void SetResult(RequestContext context, eBattleResult result) =>
        context.Database.Execute("UPDATE match SET result = $2 WHERE no = $1", No, (int)result);

    public void Delete(RequestContext context) => context.Database.Execute("DELETE FROM match WHERE no = $1", No);

    static Match ReadRow(SqliteDataReader row)
    {
        eBattleResult? result = row.IsDBNull(6) ? null : (eBattleResult)row.GetInt32(6);
        return new(row.GetInt32(0), Enum.Parse<MatchKind>(row.GetString(1)), row.GetInt32(2), row.GetInt32(3), row.GetInt32(4), row.GetString(5), result, row.GetFloat(7));
    }
}
