namespace Vellicor.Game;

[NotYet]
public sealed class MailData
{
    public List<MailInfo> mailList = [];

    public List<MailInfo> GetSortedMailList() => mailList;
    public void RemoveTempMail(MailInfo mail) { }
    public void ProcessTempRemoveMail() { }
    public string ToJson() => "";
    public void SetData(string? data) { }
}
