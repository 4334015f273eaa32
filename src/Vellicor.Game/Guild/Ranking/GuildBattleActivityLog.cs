namespace Vellicor.Game;

/// <summary>How many of the day's tickets each member has left, and the formation that each has saved.</summary>
public sealed class GuildBattleActivityLog : Component, iShow
{
    const float ListHeight = 760f, TicketWidth = 72f;

    LatestRequest log = null!;    // bound by Build
    ListPanel list = null!;

    static UserGuildInfo Guild => DataManager.Instance.userData.userGuildData.guildInfo;

    [Window(eMessageBoxType.GuildBattleActivityLog)]
    public static SceneObject Build() => Kit.Window<GuildBattleActivityLog>("길드원 전투 활동 로그", (window, body) =>
    {
        window.log = new LatestRequest(window);
        window.list = body.List(ListHeight, PersonRow.Pitch);
    }, WindowSize.Tall);

    public void Show()
    {
        list.Clear();
        list.IsLoading = true;
        var request = new RequestGuildBattleActivityLogClass { guildNo = Guild.guildNo, guildMemberNo = [.. (Guild.guildMemerList ?? []).Select(member => member.userNo)] };
        log.Request<GuildBattleActivityLogDataClass>(eServerAPIType.RequestGuildBattleActivityLog, request.ToJson(), AddItem, failed: () => list.ShowFailure(Show));
    }

    void AddItem(GuildBattleActivityLogDataClass answer)
    {
        list.IsLoading = false;
        foreach (GuildBattleActivityLogInfoClass entry in answer.logList ?? [])
            if (Guild.GetMemberInfo(entry.userNo) is { } member)
                AddRow(member, entry.ticket);
        list.Reposition();
    }

    void AddRow(GuildUserInfo member, int ticket)
    {
        PersonRow row = PersonRow.Build(list.Content, list.RowWidth, member.userNo, Util.GetPortrait(member.portraitIndex), location: "", member.userNickName);
        row.Row.AddColumn(TicketWidth, $"{Locale.Text("티켓")}\n{ticket}");
        row.AddButton("진형", () =>
        {
            SoundManager.PlayButtonClick();
            MessageBoxManager.Instance.Show(null, eMessageBoxType.GuildMemberBattleFormation, member.userNo);
        });
        row.Line = Locale.Text(member.userNo == Guild.guildMasterNo ? "길드 마스터" : "길드원");
    }
}
