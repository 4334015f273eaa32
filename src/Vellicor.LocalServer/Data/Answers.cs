namespace Vellicor.LocalServer;

/// <summary>
/// What was answered to requests that carry a key, for a while. One that comes again had lost its answer: it gets the same, and nothing is done twice.
/// A claim's answer is given again until a save names its key: the game hands out the goods itself, and only then has them for certain.
/// </summary>
static class Answers
{
    const int HoursKept = 1, DaysOfClaim = 60;

    /// <exception cref="Refusal">A save holds the goods already.</exception>
    public static string? Find(Call call)
    {
        if (call.Key.Length == 0)
            return null;
        var known = call.Database.Read("SELECT text, coalesce(is_held, 0) FROM answer WHERE user_no = $1 AND key = $2 AND (given_at >= $3 OR is_held IS NOT NULL)",
            row => (Text: row.GetString(0), IsHeld: row.GetBoolean(1)), call.Account.UserNo, call.Key, Before(call, HoursKept)).FirstOrDefault();
        return known.IsHeld ? throw new Refusal("This was given, and saved.") : known.Text;
    }

    public static void Keep(Call call, string text)
    {
        if (call.Key.Length == 0)
            return;
        call.Database.Execute("DELETE FROM answer WHERE given_at < $1 AND (is_held IS NULL OR given_at < $2)", Before(call, HoursKept), Before(call, DaysOfClaim * 24));
        call.Database.Execute("INSERT INTO answer VALUES ($1, $2, $3, $4, $5)", call.Account.UserNo, call.Key, call.ServerTimeText, text, call.IsClaim ? 0 : DBNull.Value);
    }

    /// <summary>A stored save holds the goods of these claims.</summary>
    public static void Close(Call call, string[] claims)
    {
        foreach (string key in claims)
            call.Database.Execute("UPDATE answer SET is_held = 1 WHERE user_no = $1 AND key = $2", call.Account.UserNo, key);
    }

    static string Before(Call call, int hours) => call.Realm.Clock.Now.AddHours(-hours).ToStringTime();
}
