namespace Vellicor.Game;

/// <summary>
/// The player's mails. An emptied mail stays in the list until the next save, so that each save contains either the mail or its rewards, but never both.
/// </summary>
public sealed class MailData
{
    /// <summary>
    /// After the player has closed the mail box, its button gets no red dot for this time. Otherwise it would nearly always have one, because many battles and
    /// gifts send a mail. Mails with many jewels, or with something that a hero needs, still give it a dot at once.
    /// </summary>
    static readonly TimeSpan timeWithoutMark = TimeSpan.FromMinutes(30);

    /// <summary>A mail with at least this number of jewels gives the button of the mail box a red dot at once.</summary>
    const long ManyJewels = 100;

    /// <summary>The emptied mails, which are removed just before the next save.</summary>
    readonly List<MailInfo> emptiedMails = [];

    /// <summary>The mails that the player has seen in the mail box and not taken, although there was room for the rewards.</summary>
    HashSet<MailInfo> ignoredMails = [];

    /// <summary>Until <see cref="World.ElapsedTime"/> reaches this value, most mails give the button of the mail box no red dot.</summary>
    TimeSpan noMarkUntil;

    /// <summary>All mails in the order in which they have arrived, including the emptied ones.</summary>
    public List<MailInfo> mailList { get; } = [];

    internal IEnumerable<MailInfo> MailsWithRewards => emptiedMails.Count == 0 ? mailList : mailList.Except(emptiedMails);

    public List<MailInfo> GetSortedMailList() => [.. MailsWithRewards.OrderByDescending(mail => mail.date, StringComparer.Ordinal)];

    /// <summary>Whether the button of the mail box gets a red dot, because there is a mail that the player should take.</summary>
    public bool HasMark() => MailsWithRewards.Any(IsMarked);

    /// <summary>
    /// Whether the player should take this mail. One of the <see cref="ignoredMails"/> only counts again when it contains something that a hero needs.
    /// </summary>
    bool IsMarked(MailInfo mail)
    {
        if (Advisor.Instance.IsMailUseful(mail))
            return CanTake(mail);
        bool isIgnored = ignoredMails.Contains(mail);
        bool wasMailBoxClosedRecently = World.Current.ElapsedTime < noMarkUntil;
        bool isInteresting = !isIgnored && (!wasMailBoxClosedRecently || HasManyJewels(mail));
        return isInteresting && CanTake(mail);
    }

    /// <summary>Remembers which mails the player has seen in the mail box and not taken.</summary>
    public void OnMailBoxClosed()
    {
        ignoredMails = [.. MailsWithRewards.Where(mail => ignoredMails.Contains(mail) || CanTake(mail))];
        noMarkUntil = World.Current.ElapsedTime + timeWithoutMark;
    }

    /// <summary>The number of mails with items for which the bag had no room. Items for the storage of the world map don't count.</summary>
    public int CountMailsForBag() =>
        MailsWithRewards.Count(mail => mail.title == MailInfo.NoRoomTitle && !mail.assetList.Exists(reward => reward.ToItem().IsStorageItem()));

    /// <summary>Finds a mail that was sent because there was no room, and that contains only pieces of this item.</summary>
    public MailInfo? FindMailWithOnly(ItemInfo item) =>
        GetSortedMailList().Find(mail => mail.title == MailInfo.NoRoomTitle && mail.assetList.Count == 1 && IsSameItem(mail.assetList[0], item));

    /// <summary>Finds a mail that was sent because there was no room, that contains only equipment, and to which another piece can be added.</summary>
    public MailInfo? FindMailForGear() => GetSortedMailList().Find(mail =>
        mail.title == MailInfo.NoRoomTitle
        && mail.assetList.Count < MailInfo.MaxRewards
        && mail.assetList.TrueForAll(reward => reward.assetType == eAssetType.Item && !reward.ToItem().canStack));

    /// <summary>The number of pieces of this item in all mails together.</summary>
    public int CountInMails(ItemInfo item)
    {
        IEnumerable<AssetInfoClass> rewards = MailsWithRewards.SelectMany(mail => mail.assetList);
        return (int)rewards.Where(reward => IsSameItem(reward, item)).Sum(reward => reward.amount);
    }

    internal static bool IsSameItem(AssetInfoClass reward, ItemInfo item) =>
        reward.assetType == eAssetType.Item && reward.itemID == item.itemID && reward.itemQuility == item.itemQuality;

    static bool CanTake(MailInfo mail) => mail.assetList.Exists(Util.HasRoom);

    static bool HasManyJewels(MailInfo mail) =>
        mail.assetList.Exists(reward => reward.assetType == eAssetType.Jewel && reward.amount >= ManyJewels);

    /// <summary>Called when the player has taken everything out of a mail. The mail stays in the list until the next save.</summary>
    public void MarkAsEmptied(MailInfo mail) => emptiedMails.Add(mail);

    /// <summary>Removes the emptied mails. Called just before the game is saved.</summary>
    public void RemoveEmptiedMails()
    {
        mailList.RemoveAll(emptiedMails.Contains);
        emptiedMails.Clear();
    }

    public string ToJson() => Json.Write(mailList);

    public void LoadSave(string? data)
    {
        if (string.IsNullOrEmpty(data))
            return;
        foreach (MailInfoClass mail in Json.Read<MailInfoClass?[]>(data).OfType<MailInfoClass>())
            AddFromOutside(mail, SavePart.GetValidTime(mail.date));
    }

    /// <summary>
    /// Adds a mail from a save or from the server. If it has more rewards than a row of the mail box can show, the others get further mails with the same title.
    /// </summary>
    internal void AddFromOutside(MailInfoClass mail, string date)
    {
        bool hasOnlyTitle = mail.assetList.Count == 0;
        IEnumerable<AssetInfoClass[]> rewardsByMail = hasOnlyTitle ? [[]] : mail.assetList.Chunk(MailInfo.MaxRewards);
        foreach (AssetInfoClass[] rewards in rewardsByMail)
            mailList.Add(new MailInfo { title = mail.title, assetList = [.. rewards], date = date });
    }
}
