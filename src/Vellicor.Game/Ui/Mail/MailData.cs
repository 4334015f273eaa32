using Roveru77;

namespace Vellicor.Game;

/// <summary>The player's mails. One that was collected leaves the list with the next save, so that the save holds either the mail or its goods.</summary>
public sealed class MailData
{
    readonly List<MailInfo> tempToRemoveMailList = [];

    /// <summary>In the order in which they came.</summary>
    public List<MailInfo> mailList { get; } = [];

    /// <summary>Drops the mails that have expired.</summary>
    public void UpdateMailList() => mailList.RemoveAll(mail => Util.GetDiffSec(mail.remainTime, Util.Now()) <= 0);

    /// <summary>Without those that were collected, the latest expiry first.</summary>
    public List<MailInfo> GetSortedMailList() =>
        [.. mailList.Except(tempToRemoveMailList).OrderByDescending(mail => mail.remainTime, StringComparer.Ordinal)];

    /// <summary>A mail that waits with such goods and nothing else, or null.</summary>
    public MailInfo? FindWaiting(string title, ItemInfo item) => mailList.Find(mail => mail.title == title && !tempToRemoveMailList.Contains(mail)
        && mail.assetList is [{ assetType: eAssetType.Item } goods] && goods.itemID == item.itemID && goods.itemQuility == item.itemQuality);

    /// <summary>A mail that waits with gear and has room for another piece, or null.</summary>
    public MailInfo? FindWithRoom(string title) => mailList.Find(mail => mail.title == title && !tempToRemoveMailList.Contains(mail)
        && mail.assetList.Count < MailInfo.MostGoods && mail.assetList.TrueForAll(goods => goods.assetType == eAssetType.Item && !goods.ToItem().canStack));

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
            mailList.Add(new MailInfo { title = mail.title, assetList = mail.assetList, remainTime = SavePart.Time(mail.remainTime), date = SavePart.Time(mail.date) });
        if (mailList.Count > 0)
            AlramManager.Instance.SetShowNew(eAlramType.Mail);
    }
}
