namespace Vellicor.LocalServer;

/// <summary>
/// What was answered to requests that carry a key, for a while. One that comes again had lost its answer: it gets the same, and nothing is done twice.
/// A claim's answer is given again until a save names its key: the game hands out the goods itself, and only then has them for certain.
/// </summary>
static class AnswerCache
{
    const int HoursKept = 1, DaysOfClaim = 60;

    /// <exception cref="Refusal">A save holds the goods already.</exception>
    public static string? Find(RequestContext context)
    {
        if (context.IdempotencyKey.Length == 0)
            return null;
        var known = context.Database.Read("SELECT text, coalesce(is_held, 0) FROM answer WHERE user_no = $1 AND key = $2 AND (given_at >= $3 OR is_held IS NOT NULL)",
            row => (Text: row.GetString(0), IsHeld: row.GetBoolean(1)), context.Account.UserNo, context.IdempotencyKey, Before(context, HoursKept)).FirstOrDefault();
        return known.IsHeld ? throw new Refusal("This was given, and saved.") : known.Text;
    }

    public static void Store(RequestContext context, string text)
    {
        if (context.IdempotencyKey.Length == 0)
            return;
        context.Database.Execute("DELETE FROM answer WHERE given_at < $1 AND (is_held IS NULL OR given_at < $2)", Before(context, HoursKept), Before(context, DaysOfClaim * 24));
        context.Database.Execute("INSERT INTO answer VALUES ($1, $2, $3, $4, $5)", context.Account.UserNo, context.IdempotencyKey, context.NowText, text, context.IsClaim ? 0 : DBNull.Value);
    }

    /// <summary>A stored save holds the goods of these claims.</summary>
    public static void MarkSaved(RequestContext context, string[] claims)
    {
        foreach (string key in claims)
            context.Database.Execute("UPDATE answer SET is_held = 1 WHERE user_no = $1 AND key = $2", context.Account.UserNo, key);
    }

    static string Before(RequestContext context, int hours) => context.Now.AddHours(-hours).ToStringTime();
}
