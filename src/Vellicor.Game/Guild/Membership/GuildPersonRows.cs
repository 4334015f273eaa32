namespace Vellicor.Game;

/// <summary>How guild members are shown in all lists.</summary>
static class GuildPersonRows
{
    public static PersonRow AddPerson(this ListPanel list, GuildUserInfo person)
    {
        PersonRow row = PersonRow.Build(list.Content, list.RowWidth, person.userNo,
            Util.GetPortrait(person.portraitIndex), person.location, person.userNickName);
        row.IsOwn = person.userNo == DataManager.GetUserNo();
        return row;
    }

    public static string GetRoleText(bool isGuildMaster) => Locale.Text(isGuildMaster ? "길드 마스터" : "길드원");

    /// <summary>The role, and when the member was here last. Players know the latter of themselves.</summary>
    public static string GetPresenceText(this GuildUserInfo person, bool isGuildMaster) =>
        person.userNo == DataManager.GetUserNo() ? GetRoleText(isGuildMaster) : $"{GetRoleText(isGuildMaster)}  |  {person.GetLastSeenText()}";

    public static string GetLastSeenText(this GuildUserInfo person) => Phrase.NameAndValue(Locale.Text("최근 접속"), Util.GetRecentlyConnectTime(person.lastSaveTime));

    public static string GetStageText(this GuildUserInfo person) => Phrase.NameAndValue(Locale.Text("스테이지 클리어"), person.realMaxClearStage.ToNumberFormat());
}
