namespace Vellicor.LocalServer;

/// <summary>Mails on their way to a player. The reason makes each one unique: no reward is paid twice.</summary>
static class Mails
{
    const int SecondsBetweenTries = 60;

    /// <summary>Titles are source texts of the language table; the game translates them.</summary>
    public static void Send(RequestContext context, string reason, string title, params AssetInfoClass[] assets) => SendTo(context, context.Account.UserNo, reason, title, assets);

    /// <summary>To any account on this machine.</summary>
    public static void SendTo(RequestContext context, int userNo, string reason, string title, params AssetInfoClass[] assets) =>
        context.Database.Execute("INSERT OR IGNORE INTO mail (user_no, reason, title, assets) VALUES ($1, $2, $3, $4)", userNo, reason, title, Json.Write(assets));

    public static bool IsSent(RequestContext context, string reason) =>
        context.Database.Read("SELECT 1 FROM mail WHERE user_no = $1 AND reason = $2", _ => true, context.Account.UserNo, reason).Count > 0;

    /// <summary>What has not arrived yet. A mail comes again after a while, until a save names it.</summary>
    public static MailInfoClass[] GetUndelivered(RequestContext context)
    {
        string recently = context.Now.AddSeconds(-SecondsBetweenTries).ToStringTime();
        List<MailInfoClass> mails = context.Database.Read(
            "SELECT id, title, assets FROM mail WHERE user_no = $1 AND closed_at IS NULL AND (handed_at IS NULL OR handed_at < $2) ORDER BY id",
            row => new MailInfoClass { claim = row.GetString(0), title = row.GetString(1), assetList = Json.Read<List<AssetInfoClass>>(row.GetString(2)) }, context.Account.UserNo, recently);
        foreach (MailInfoClass mail in mails)
            context.Database.Execute("UPDATE mail SET handed_at = $2 WHERE id = $1", mail.claim!, context.NowText);
        return [.. mails];
    }

    /// <summary>A stored save holds these, or what was in them.</summary>
    public static void MarkSaved(RequestContext context, string[] claims)
    {
        foreach (string mail in claims)
            context.Database.Execute("UPDATE mail SET closed_at = $3 WHERE user_no = $1 AND id = $2", context.Account.UserNo, mail, context.NowText);
    }
}
