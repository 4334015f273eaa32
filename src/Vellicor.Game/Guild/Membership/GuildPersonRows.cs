namespace Vellicor.Game;

/// <summary>The rows and texts with which guild members and applicants are described in lists.</summary>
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

    /// <summary>The member's role, and when the member was online last. For the player it is the role alone.</summary>
    public static string GetPresenceText(this GuildUserInfo person, bool isGuildMaster)
    {
        string role = GetRoleText(isGuildMaster);
        bool isPlayer = person.userNo == DataManager.GetUserNo();
        return isPlayer ? role : $"{role}  |  {person.GetLastSeenText()}";
    }

    public static string GetLastSeenText(this GuildUserInfo person) =>
        Phrase.NameAndValue(Locale.Text("최근 접속"), Util.GetOnlineStatus(person.lastSaveTime));

    /// <summary>The highest stage that the person has cleared.</summary>
    public static string GetStageText(this GuildUserInfo person) =>
        Phrase.NameAndValue(Locale.Text("스테이지 클리어"), person.realMaxClearStage.ToNumberFormat());
}
