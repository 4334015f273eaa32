namespace Vellicor.Game;

/// <summary>
/// The window that ranks the guild's members by the time that they have spent on research. When guilds are rewarded for the experience that they have gained, a
/// member with a better rank here gets a larger part.
/// </summary>
public sealed class GuildResearchRanking : Component, iShow
{
    const float ListHeight = 700f;

    ListPanel list = null!;    // assigned by Build

    static UserGuildData Guild => DataManager.Instance.userData.userGuildData;

    [Window(eWindowType.GuildResearchRanking)]
    public static SceneObject Build() => Kit.Window<GuildResearchRanking>("길드원 연구 랭킹", (window, body) =>
    {
        body.TranslatedLabel("* 길드원 연구 랭킹이 높을수록 길드 경험치 랭킹 보상을\r\n더 많이 받을 수 있습니다.").Style = Theme.Hint;
        window.list = body.List(ListHeight, PersonRow.Pitch);
    }, WindowSize.Tall);

    public void Show()
    {
        list.Clear();
        GuildUserInfo[] ranking = Guild.GetResearchRanking();
        for (int i = 0; i < ranking.Length; i++)
            AddMember(ranking[i], rank: i + 1);
        list.Reposition();
    }

    void AddMember(GuildUserInfo member, int rank)
    {
        PersonRow row = PersonRow.Build(list.Content, list.RowWidth, member.userNo,
            Util.GetPortrait(member.portraitIndex), member.location, member.userNickName, rank);
        row.Line = Phrase.NameAndValue(Locale.Text("연구 시간"), Locale.Text("{0}시간", member.totalResearchTime.ToNumberFormat()));
        row.IsOwn = member.userNo == DataManager.GetUserNo();
    }
}
