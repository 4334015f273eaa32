namespace Vellicor.Game;

/// <summary>The window that lists the members who fight the elite battles of this season.</summary>
public sealed class GuildEliteBattleSquad : Component, iShow
{
    const float ListHeight = CommonDefinition.MAX_ELITE_MEMBER * PersonRow.Pitch + 16f;

    ListPanel list = null!;    // assigned by Build

    [Window(eWindowType.GuildEliteBattleSquad)]
    public static SceneObject Build() => Kit.Window<GuildEliteBattleSquad>("길드 정예전 출전 멤버", (window, body) =>
    {
        body.TranslatedLabel("* 길드 마스터가 설정한 이번 시즌 길드 정예전에\r\n출전할 멤버입니다.").Style = Theme.Hint;
        window.list = body.List(ListHeight, PersonRow.Pitch);
        window.list.EmptyNote = Locale.Text("길드 마스터가 아직 설정하지 않았습니다.");
    }, WindowSize.Medium);

    /// <summary>Lists the squad without those who have left the guild since the master has chosen them.</summary>
    public void Show()
    {
        UserGuildData guild = DataManager.Instance.userData.userGuildData;
        list.Clear();
        foreach (int userNo in guild.guildInfo.eliteSquad ?? [])
        {
            GuildUserInfo? member = guild.GetGuildMember(userNo);
            if (member is not null)
                GuildEliteBattleSelectMember.AddMemberRow(list, member);
        }
        list.Reposition();
    }
}
