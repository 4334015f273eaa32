namespace Vellicor.LocalServer;

/// <summary>Mails on their way to a player. The reason makes each one unique: no reward is paid twice.</summary>
static class Mails
{
    const int SecondsBetweenTries = 60;

    /// <summary>Titles are source texts of the language table; the game translates them.</summary>
    public static void Send(Call call, string reason, string title, params AssetInfoClass[] assets) =>
        call.Data.Execute("INSERT OR IGNORE INTO mail (user_no, reason, title, assets) VALUES ($1, $2, $3, $4)", call.Account.No, reason, title, Json.Write(assets));

    public static bool IsSent(Call call, string reason) =>
        call.Data.Read("SELECT 1 FROM mail WHERE user_no = $1 AND reason = $2", _ => true, call.Account.No, reason).Count > 0;

    /// <summary>How much of the first asset all mails brought whose reason begins with this word.</summary>
    public static int SumSent(Call call, string reason) => call.Data.Read(
        "SELECT coalesce(sum(json_extract(assets, '$[0].amount')), 0) FROM mail WHERE user_no = $1 AND reason LIKE $2 || ' %'", row => row.GetInt32(0), call.Account.No, reason)[0];

    /// <summary>What has not arrived yet. A mail comes again after a while, unless the stored mail box holds it.</summary>
    public static MailInfoClass[] HandOut(Call call)
    {
        string recently = call.Realm.Clock.Now.AddSeconds(-SecondsBetweenTries).ToStringTime();
        var waiting = call.Data.Read(
            "SELECT id, title, assets, coalesce(handed_at, '') FROM mail WHERE user_no = $1 AND closed_at IS NULL AND (handed_at IS NULL OR handed_at < $2) ORDER BY id",
            row => (Id: row.GetInt32(0), Title: row.GetString(1), Assets: row.GetString(2), HandedAt: row.GetString(3)), call.Account.No, recently);
        if (waiting.Count == 0)
            return [];
        List<MailInfoClass> mails = [];
        MailInfoClass[] stored = waiting.Exists(mail => mail.HandedAt.Length > 0) ? Saves.NewestMails(call) : [];
        foreach (var (id, title, assets, handedAt) in waiting)
        {
            bool hasArrived = handedAt.Length > 0 && Array.Exists(stored, mail => mail.title == title && string.CompareOrdinal(mail.date, handedAt) >= 0);
            call.Data.Execute($"UPDATE mail SET {(hasArrived ? "closed_at" : "handed_at")} = $2 WHERE id = $1", id, call.Now);
            if (!hasArrived)
                mails.Add(new() { title = title, assetList = Json.Read<List<AssetInfoClass>>(assets) });
        }
        return [.. mails];
    }

    /// <summary>The game says so when a save that holds the mails was confirmed; a later mail waits for its own.</summary>
    public static string Close(Call call)
    {
        call.Data.Execute(
            "UPDATE mail SET closed_at = $2 WHERE user_no = $1 AND closed_at IS NULL AND handed_at <= (SELECT max(saved_at) FROM save WHERE user_no = $1)",
            call.Account.No, call.Now);
        return "OK";
    }
}
