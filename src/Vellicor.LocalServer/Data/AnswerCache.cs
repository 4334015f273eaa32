namespace Vellicor.LocalServer;

/// <summary>
/// Stores the answers to requests that change something. If the game sends a request again because the answer got lost, it gets the same answer, and
/// nothing is done twice. Such requests have an idempotency key.
/// </summary>
static class AnswerCache
{
    /// <summary>Hours for which most answers are kept.</summary>
    const int HoursKept = 1;

    /// <summary>
    /// Hours for which answers to claims are kept. With such an answer, the game gives something to the player. Until a save contains the goods, the game may
    /// ask for the same answer again.
    /// </summary>
    const int HoursClaimKept = 60 * ServerTimes.HoursPerDay;

    /// <summary>The values of the column is_held: for a claim that no save contains yet, for a saved one, and for answers that aren't claims.</summary>
    static readonly object unsavedClaim = 0;
    static readonly object savedClaim = 1;
    static readonly object noClaim = DBNull.Value;

    /// <summary>Conditions in SQL. By the column is_held, they tell whether an answer is no claim, a claim, or a claim that a save contains.</summary>
    const string IsNoClaim = "is_held IS NULL";
    const string IsClaim = "is_held IS NOT NULL";
    const string IsSavedClaim = "coalesce(is_held, 0)";

    /// <summary>The earlier answer to the same request, or null if it is a new one.</summary>
    /// <exception cref="Refusal">A save already contains what the request claims.</exception>
    public static string? Find(RequestContext context)
    {
        if (context.IdempotencyKey.Length == 0)
            return null;

        var (text, isSavedClaim) = context.Database.Read(
            $"SELECT text, {IsSavedClaim} FROM answer WHERE user_no = $1 AND key = $2 AND (given_at >= $3 OR {IsClaim})",
            row => (row.GetString(0), row.GetBoolean(1)), context.Account.UserNo, context.IdempotencyKey, GetTimeHoursAgo(context, HoursKept)).FirstOrDefault();
        if (isSavedClaim)
            throw new Refusal("This was given, and saved.");
        return text;
    }

    /// <summary>Stores an answer, and deletes old ones.</summary>
    public static void Store(RequestContext context, string text)
    {
        if (context.IdempotencyKey.Length == 0)
            return;
        DeleteOldAnswers(context);
        context.Database.Execute("INSERT INTO answer VALUES ($1, $2, $3, $4, $5)",
            context.Account.UserNo, context.IdempotencyKey, context.NowText, text, context.IsClaim ? unsavedClaim : noClaim);
    }

    static void DeleteOldAnswers(RequestContext context) => context.Database.Execute(
        $"DELETE FROM answer WHERE given_at < $1 AND ({IsNoClaim} OR given_at < $2)",
        GetTimeHoursAgo(context, HoursKept), GetTimeHoursAgo(context, HoursClaimKept));

    /// <summary>Notes that a stored save contains what was claimed with these keys.</summary>
    public static void MarkSaved(RequestContext context, string[] claimKeys)
    {
        foreach (string key in claimKeys)
            context.Database.Execute("UPDATE answer SET is_held = $3 WHERE user_no = $1 AND key = $2", context.Account.UserNo, key, savedClaim);
    }

    static string GetTimeHoursAgo(RequestContext context, int hours) => context.Now.AddHours(-hours).ToStringTime();
}
