namespace Vellicor.LocalServer;

/// <summary>
/// What was answered to requests that carry a key, for a while. One that comes again had lost its answer: it gets the same, and nothing is done twice.
/// </summary>
static class Answers
{
    const int HoursKept = 1;

    public static string? Find(Call call) => call.Key.Length == 0 ? null :
        call.Data.Read("SELECT text FROM answer WHERE user_no = $1 AND key = $2 AND given_at >= $3", row => row.GetString(0), call.Account.No, call.Key, Oldest(call)).FirstOrDefault();

    public static void Keep(Call call, string text)
    {
        if (call.Key.Length == 0)
            return;
        call.Data.Execute("DELETE FROM answer WHERE given_at < $1", Oldest(call));
        call.Data.Execute("INSERT INTO answer VALUES ($1, $2, $3, $4)", call.Account.No, call.Key, call.Now, text);
    }

    static string Oldest(Call call) => call.Realm.Clock.Now.AddHours(-HoursKept).ToStringTime();
}
