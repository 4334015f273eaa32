namespace Vellicor.LocalServer;

/// <summary>
/// Stores the answers to requests that change something. If the game sends a request again because the answer got lost, it gets the same answer, and
/// nothing is done twice. Such requests have an idempotency key.
/// </summary>
static class AnswerCache
{
    /// <summary>Hours for which most answers are kept.</summary>
    const int HoursKept = 1;

    /// <summary>Hours for which an answer is kept if the game may repeat the request for weeks.</summary>
    const int HoursKeptLong = 60 * ServerTimes.HoursPerDay;

    /// <summary>Value of the column is_held for an answer that is kept for <see cref="HoursKeptLong"/>, and whose result the game hasn't saved yet.</summary>
    static readonly object notSavedYet = 0;

    /// <summary>Value of the column is_held for an answer that is kept for <see cref="HoursKeptLong"/>, and whose result the game has saved.</summary>
    static readonly object savedAlready = 1;

    /// <summary>Value of the column is_held for an answer that is only kept for <see cref="HoursKept"/>.</summary>
    static readonly object keptShortly = DBNull.Value;

    /// <summary>SQL condition that is true for an answer that is only kept for <see cref="HoursKept"/>.</summary>
    const string IsKeptShortly = "is_held IS NULL";

    /// <summary>SQL condition that is true for an answer that is kept for <see cref="HoursKeptLong"/>.</summary>
    const string IsKeptLong = "is_held IS NOT NULL";

    /// <summary>SQL expression for a stored answer: 1 if the game has reported that it has saved the result of the request, otherwise 0.</summary>
    const string IsSavedAlready = "coalesce(is_held, 0)";

    /// <summary>The earlier answer to the same request, or null if it is a new one.</summary>
    /// <exception cref="Refusal">A save already contains what the earlier answer has changed.</exception>
    public static string? FindOrRefuse(RequestContext context)
    {
        if (context.IdempotencyKey.Length == 0)
            return null;

        string earliestTime = GetTimeHoursAgo(context, HoursKept);
        var (text, hasGameSavedResult) = context.Database.Read(
            $"SELECT text, {IsSavedAlready} FROM answer WHERE user_no = $1 AND key = $2 AND (given_at >= $3 OR {IsKeptLong})",
            row => (row.GetString(0), row.GetBoolean(1)), context.Account.UserNo, context.IdempotencyKey, earliestTime).FirstOrDefault();
        if (hasGameSavedResult)
            throw new Refusal("This was given, and saved.");
        return text;
    }

    /// <summary>Stores an answer, and deletes old ones.</summary>
    public static void Store(RequestContext context, string text)
    {
        if (context.IdempotencyKey.Length == 0)
            return;
        DeleteOldAnswers(context);
        bool isKeptLong = ServerCallKinds.IsRepeatedUntilSaved(context.ApiType);
        context.Database.Execute("INSERT INTO answer VALUES ($1, $2, $3, $4, $5)",
            context.Account.UserNo, context.IdempotencyKey, context.NowText, text, isKeptLong ? notSavedYet : keptShortly);
    }

    static void DeleteOldAnswers(RequestContext context) => context.Database.Execute(
        $"DELETE FROM answer WHERE given_at < $1 AND ({IsKeptShortly} OR given_at < $2)",
        GetTimeHoursAgo(context, HoursKept), GetTimeHoursAgo(context, HoursKeptLong));

    /// <summary>Notes that the game has saved the results of the requests with these idempotency keys.</summary>
    public static void MarkSaved(RequestContext context, string[] keys)
    {
        foreach (string key in keys)
            context.Database.Execute("UPDATE answer SET is_held = $3 WHERE user_no = $1 AND key = $2", context.Account.UserNo, key, savedAlready);
    }

    static string GetTimeHoursAgo(RequestContext context, int hours) => context.Now.AddHours(-hours).ToStringTime();
}
