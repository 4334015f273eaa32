/*
 * Lists guild members with their tickets, as the server reports them. Each Show empties the list
 * and sends the numbers of the locally known members; ShowLog then turns the answer into rows
 * through AddMember. The answer holds numbers and tickets, while names, portraits and roles come
 * from the local guild data.
 */
namespace Vellicor.Game;

/// <summary>The window that shows how many battle tickets each member has left today. A button shows the formation with which the member attacks.</summary>
public sealed class GuildBattleActivityLog : Component, iShow
{
    const float ListHeight = 760f, TicketWidth = 72f;

    LatestRequest logRequest = null!;    // assigned by Build
    ListPanel list = null!;

    static UserGuildInfo Guild => DataManager.Instance.userData.userGuildData.guildInfo;

    [Window(eWindowType.GuildBattleActivityLog)]
    public static SceneObject Build() => Kit.Window<GuildBattleActivityLog>("길드원 전투 활동 로그", (window, body) =>
    {
        window.logRequest = new LatestRequest(window);
        window.list = body.List(ListHeight, PersonRow.Pitch);
    }, WindowSize.Tall);

    public void Show()
    {
        // The window can be shown repeatedly, and Show is also handed to ShowFailure below, so
        // rows of an earlier answer must go first.
        list.Clear();
        list.IsLoading = true;

        // Without a member list the request carries an empty array instead of null.
        int[] memberNumbers = [.. (Guild.guildMemerList ?? []).Select(member => member.userNo)];
        var request = new RequestGuildBattleActivityLogClass { guildNo = Guild.guildNo, guildMemberNo = memberNumbers };
        logRequest.Request<GuildBattleActivityLogDataClass>(
            eServerAPIType.RequestGuildBattleActivityLog,
            request.ToJson(),
            onAnswered: ShowLog,
            onFailed: () => list.ShowFailure(Show));
    }

    void ShowLog(GuildBattleActivityLogDataClass answer)
    {
        list.IsLoading = false;
        foreach (GuildBattleActivityLogInfoClass entry in answer.logList ?? [])
        {
            // An entry is skipped if its number has no member in the local data, since the row
            // needs that member's name and portrait.
            GuildUserInfo? member = Guild.GetMemberInfo(entry.userNo);
            if (member is not null)
                AddMember(member, entry.ticket);
        }
        // Runs once, after the last row is added.
        list.Reposition();
    }

    void AddMember(GuildUserInfo member, int ticketCount)
    {
        PersonRow row = PersonRow.Build(list.Content, list.RowWidth, member.userNo, Util.GetPortrait(member.portraitIndex), location: "", member.userNickName);
        row.Line = GuildPersonRows.GetRoleText(isGuildMaster: member.userNo == Guild.guildMasterNo);
        row.Row.AddColumn(TicketWidth, $"{Locale.Text("티켓")}\n{ticketCount}");
        row.AddButton("진형", () =>
        {
            SoundManager.PlayButtonClick();
            WindowManager.Instance.Show(null, eWindowType.GuildMemberBattleFormation, member.userNo);
        });
    }
}
