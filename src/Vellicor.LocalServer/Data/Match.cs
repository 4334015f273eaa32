using Microsoft.Data.Sqlite;

namespace Vellicor.LocalServer;

enum MatchKind
{
    PvP,
    PvPDefence,
    /// <summary>A guild that was found; the battle begins with its ticket.</summary>
    GuildFound,
    Guild,
    Island,
    IslandDefence,
}

/// <summary>A battle against others that the server opened. Until a win is reported there is no result.</summary>
/// <param name="PowerRatio">How strong the opponent was to be, measured by the player's side.</param>
sealed record Match(int No, MatchKind Kind, int Type, int Season, int Opponent, string Opened, eBattleResult? Result, float PowerRatio)
{
    const string Columns = "SELECT no, kind, type, season, opponent, opened, result, share FROM match WHERE user_no = $1 AND kind = $2";

    /// <summary>A match without a result for so long counts as lost, until its win is reported.</summary>
    const int SecondsOfDoubt = 3;

    /// <summary>No battle lasts longer.</summary>
    const int MostMinutes = 10;

    public static int Create(RequestContext context, MatchKind kind, int type, int season, int opponent, float share = 1f)
    {
        context.Database.Execute("INSERT INTO match (user_no, kind, type, season, opponent, opened, save, key, share) VALUES ($1, $2, $3, $4, $5, $6, $7, $8, $9)",
            context.Account.UserNo, kind.ToString(), type, season, opponent, context.NowText, Saves.GetNewestId(context), context.IdempotencyKey, share);
        return context.Database.LastInsertedId;
    }

    /// <summary>Not won, and opened after the newest save.</summary>
    public static List<Match> GetUnsaved(RequestContext context, MatchKind kind) =>
        context.Database.Read($"{Columns} AND coalesce(result, 0) <> $3 AND save = $4", Make, context.Account.UserNo, kind.ToString(), (int)eBattleResult.Win, Saves.GetNewestId(context));

    /// <summary>The newest save doesn't know of it either: the answer that told of it got lost.</summary>
    public static void MarkUnsaved(RequestContext context, string key) =>
        context.Database.Execute("UPDATE match SET save = $3 WHERE user_no = $1 AND key = $2", context.Account.UserNo, key, Saves.GetNewestId(context));

    /// <summary>Keeps a battle that is over already.</summary>
    public static void AddEnded(RequestContext context, MatchKind kind, int type, int season, int opponent, DateTime time, eBattleResult result) =>
        context.Database.Execute("INSERT INTO match (user_no, kind, type, season, opponent, opened, result) VALUES ($1, $2, $3, $4, $5, $6, $7)",
            context.Account.UserNo, kind.ToString(), type, season, opponent, time.ToStringTime(), (int)result);

    /// <exception cref="Refusal">This player has no such match.</exception>
    public static Match Get(RequestContext context, MatchKind kind, int no) =>
        context.Database.Read($"{Columns} AND no = $3", Make, context.Account.UserNo, kind.ToString(), no).FirstOrDefault() ?? throw new Refusal("There is no such match.");

    public static List<Match> GetNewest(RequestContext context, MatchKind kind, int count) =>
        context.Database.Read($"{Columns} ORDER BY no DESC LIMIT $3", Make, context.Account.UserNo, kind.ToString(), count);

    /// <summary>For logs, which don't tell of a battle before it is over.</summary>
    public static List<Match> GetNewestEnded(RequestContext context, MatchKind kind, int count) =>
        context.Database.Read($"{Columns} AND result IS NOT NULL ORDER BY no DESC LIMIT $3", Make, context.Account.UserNo, kind.ToString(), count);

    /// <summary>The guild that was found last is fought now.</summary>
    public static void StartGuildBattle(RequestContext context) => context.Database.Execute(
        "UPDATE match SET kind = $2, opened = $4, save = $5, key = $6 WHERE no = (SELECT max(no) FROM match WHERE user_no = $1 AND kind = $3)",
        context.Account.UserNo, nameof(MatchKind.Guild), nameof(MatchKind.GuildFound), context.NowText, Saves.GetNewestId(context), context.IdempotencyKey);

    public static bool HasFought(RequestContext context, MatchKind kind, int type, int season) =>
        context.Database.Read($"{Columns} AND type = $3 AND season = $4 AND result IS NOT NULL LIMIT 1", Make, context.Account.UserNo, kind.ToString(), type, season).Count > 0;

    /// <summary>One that began shortly before a season's end may still be won.</summary>
    public static bool CanStillBeWon(RequestContext context, MatchKind kind, int type, int season) =>
        context.Database.Read($"{Columns} AND type = $3 AND season = $4 AND coalesce(result, 0) <> $5 AND opened > $6 LIMIT 1", Make, context.Account.UserNo, kind.ToString(),
            type, season, (int)eBattleResult.Win, context.Now.AddMinutes(-MostMinutes).ToStringTime()).Count > 0;

    /// <summary>Of all types: the season only gives the time.</summary>
    public static List<Match> GetWon(RequestContext context, MatchKind kind, int userNo, Season season) =>
        context.Database.Read($"{Columns} AND result = $3 AND opened >= $4 AND opened < $5", Make, userNo, kind.ToString(), (int)eBattleResult.Win, season.Start.ToStringTime(), season.End.ToStringTime());

    /// <summary>Matches that are still without a result: they were lost, or the game was left.</summary>
    public static List<Match> GetAbandoned(RequestContext context, MatchKind kind) =>
        context.Database.Read($"{Columns} AND result IS NULL AND opened <= $3", Make, context.Account.UserNo, kind.ToString(), context.Now.AddSeconds(-SecondsOfDoubt).ToStringTime());

    public void SetResult(RequestContext context, eBattleResult result) => context.Database.Execute("UPDATE match SET result = $2 WHERE no = $1", No, (int)result);

    public void Delete(RequestContext context) => context.Database.Execute("DELETE FROM match WHERE no = $1", No);

    static Match Make(SqliteDataReader row) => new(row.GetInt32(0), Enum.Parse<MatchKind>(row.GetString(1)), row.GetInt32(2), row.GetInt32(3), row.GetInt32(4),
        row.GetString(5), row.IsDBNull(6) ? null : (eBattleResult)row.GetInt32(6), row.GetFloat(7));
}
