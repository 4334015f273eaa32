namespace Vellicor.LocalServer;

/// <summary>
/// The mails that the server sends to players. Each has a reason, such as a season. A player gets only one mail for the same reason, so no reward is paid
/// twice.
/// </summary>
static class Mails
{
    /// <summary>A mail is delivered again after this time, unless a save contains it by then.</summary>
    const int SecondsBetweenDeliveries = 60;

    /// <summary>Sends a mail, unless the player has already received one for the same reason.</summary>
    /// <param name="title">A Korean source text of the language table, which the game translates.</param>
    public static void SendOnce(RequestContext context, string reason, string title, params AssetInfoClass[] assets) =>
        SendOnceTo(context, context.Account.UserNo, reason, title, assets);

    /// <summary>Sends a mail to any account on this machine, unless it has already received one for the same reason.</summary>
    public static void SendOnceTo(RequestContext context, int userNo, string reason, string title, params AssetInfoClass[] assets) =>
        context.Database.Execute("INSERT OR IGNORE INTO mail (user_no, reason, title, assets) VALUES ($1, $2, $3, $4)", userNo, reason, title, Json.Write(assets));

    public static bool IsSent(RequestContext context, string reason) =>
        context.Database.Read("SELECT 1 FROM mail WHERE user_no = $1 AND reason = $2", _ => true, context.Account.UserNo, reason).Count > 0;

    /// <summary>
    /// Gets the mails that the game hasn't saved yet, and notes that they are delivered now. Mails that were delivered within the last minute are left out.
    /// </summary>
    public static MailInfoClass[] Deliver(RequestContext context)
    {
        string repeatIfDeliveredBefore = context.Now.AddSeconds(-SecondsBetweenDeliveries).ToStringTime();
        List<MailInfoClass> mails = context.Database.Read(
            "SELECT id, title, assets FROM mail WHERE user_no = $1 AND closed_at IS NULL AND (handed_at IS NULL OR handed_at < $2) ORDER BY id",
            row => new MailInfoClass { claim = row.GetString(0), title = row.GetString(1), assetList = Json.Read<List<AssetInfoClass>>(row.GetString(2)) },
            context.Account.UserNo, repeatIfDeliveredBefore);
        foreach (MailInfoClass mail in mails)
        {
            string mailId = mail.claim!;
            context.Database.Execute("UPDATE mail SET handed_at = $2 WHERE id = $1", mailId, context.NowText);
        }
        return [.. mails];
    }

    /// <summary>Notes that a stored save contains these mails, or the goods that were in them.</summary>
    /// <param name="mailIds">The ids of the mails. Ids that belong to no mail are ignored.</param>
    public static void MarkSaved(RequestContext context, string[] mailIds)
    {
        foreach (string id in mailIds)
            context.Database.Execute("UPDATE mail SET closed_at = $3 WHERE user_no = $1 AND id = $2", context.Account.UserNo, id, context.NowText);
    }
}
