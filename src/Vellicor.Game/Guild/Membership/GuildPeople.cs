namespace Vellicor.Game;

/// <summary>How guild members are shown in all lists.</summary>
static class GuildPeople
{
    public static PersonRow AddPerson(this ListPanel list, GuildUserInfo person)
    {
        PersonRow row = PersonRow.Build(list.Content, list.RowWidth, person.userNo,
            Util.GetPortrait(person.portraitIndex), person.location, person.userNickName);
        row.IsOwn = person.userNo == DataManager.GetUserNo();
        return row;
    }

    public static string RoleText(bool isGuildMaster) => Locale.Text(isGuildMaster ? "길드 마스터" : "길드원");

    /// <summary>Everything about a member in one line; players know their own.</summary>
    public static string InfoText(this GuildUserInfo person, bool isGuildMaster) =>
        person.userNo == DataManager.GetUserNo() ? RoleText(isGuildMaster) : $"{RoleText(isGuildMaster)}  |  {person.SeenText()}  |  {person.StageText()}";

    /// <summary>The same in the little room that is left beside buttons.</summary>
    public static string ShortInfoText(this GuildUserInfo person) => $"{Util.GetRecentlyConnectTime(person.lastSaveTime)}  |  {person.StageText()}";

    public static string SeenText(this GuildUserInfo person) => Util.IsOnline(person.lastSaveTime)
        ? Locale.Text("온라인")
        : Phrase.Pair(Locale.Text("최근 접속"), Util.GetRecentlyConnectTime(person.lastSaveTime));

    public static string StageText(this GuildUserInfo person) => Phrase.Pair(Locale.Text("스테이지 클리어"), person.realMaxClearStage.ToNumberFormat());
}
