namespace Vellicor.Game;

/// <summary>The player's mails. One that was collected leaves the list with the next save, so that the save holds either the mail or its goods.</summary>
public sealed class MailData
{
    /// <summary>Each fight and each gift sends a mail: after a look into the box, several call together. Only many jewels call at once.</summary>
    static readonly TimeSpan rest = TimeSpan.FromMinutes(30);

    readonly List<MailInfo> tempToRemoveMailList = [];

    /// <summary>Could have been taken, and was left for later.</summary>
    HashSet<MailInfo> kept = [];

    TimeSpan restsUntil;

    /// <summary>In the order in which they came.</summary>
    public List<MailInfo> mailList { get; } = [];

    /// <summary>Without those that were collected.</summary>
    internal IEnumerable<MailInfo> Waiting => tempToRemoveMailList.Count == 0 ? mailList : mailList.Except(tempToRemoveMailList);

    /// <summary>The newest first.</summary>
    public List<MailInfo> GetSortedMailList() => [.. Waiting.OrderByDescending(mail => mail.date, StringComparer.Ordinal)];

    /// <summary>
    /// Something can be taken. What finds no room waits for it, and what the player has left there doesn't call again before the next start, but
    /// for what somebody in the party waits for: it may have joined a mail since.
    /// </summary>
    public bool HasMark()
    {
        Advisor advisor = Advisor.Instance;
        return Waiting.Any(mail => (advisor.NeedsMail(mail) || !kept.Contains(mail) && (World.Current.ElapsedTime >= restsUntil || HasManyJewels(mail))) && CanTake(mail));
    }

    /// <summary>The player has looked through the box.</summary>
    public void Leave() =>
        (kept, restsUntil) = ([.. Waiting.Where(mail => kept.Contains(mail) || CanTake(mail))], World.Current.ElapsedTime + rest);

    /// <summary>Mails with what a full bag had no room for. What waits for the storage doesn't count.</summary>
    public int CountForBag() => Waiting.Count(mail => mail.title == MailInfo.WithoutRoom && !mail.assetList.Exists(goods => goods.ToItem().IsStorageItem()));

    /// <summary>A mail that waits with such goods and nothing else, or null.</summary>
    public MailInfo? FindWaiting(ItemInfo item) => GetSortedMailList().Find(mail => mail.title == MailInfo.WithoutRoom
        && mail.assetList is [{ assetType: eAssetType.Item } goods] && goods.itemID == item.itemID && goods.itemQuility == item.itemQuality);

    /// <summary>A mail that waits with gear and has room for another piece, or null.</summary>
    public MailInfo? FindWithRoom() => GetSortedMailList().Find(mail => mail.title == MailInfo.WithoutRoom
        && mail.assetList.Count < MailInfo.MaxGoods && mail.assetList.TrueForAll(goods => goods.assetType == eAssetType.Item && !goods.ToItem().canStack));

    /// <summary>Pieces of this item, in all mails.</summary>
    public int CountWaiting(ItemInfo item) => (int)Waiting.Sum(mail => mail.assetList.Sum(goods =>
        goods.assetType == eAssetType.Item && goods.itemID == item.itemID && goods.itemQuility == item.itemQuality ? goods.amount : 0));

    static bool CanTake(MailInfo mail) => mail.assetList.Exists(Util.HasRoom);
    static bool HasManyJewels(MailInfo mail) => mail.assetList.Exists(goods => goods is { assetType: eAssetType.Jewel, amount: >= 100 });

    public void RemoveTempMail(MailInfo mail) => tempToRemoveMailList.Add(mail);

    /// <summary>Just before a save is written.</summary>
    public void ProcessTempRemoveMail()
    {
        mailList.RemoveAll(tempToRemoveMailList.Contains);
        tempToRemoveMailList.Clear();
    }

    public string ToJson() => Json.Write(mailList);

    public void SetData(string? data)
    {
        if (string.IsNullOrEmpty(data))
            return;
        foreach (MailInfoClass mail in Json.Read<MailInfoClass?[]>(data).OfType<MailInfoClass>())
            mailList.Add(new MailInfo { title = mail.title, assetList = mail.assetList, date = SavePart.Time(mail.date) });
    }
}
