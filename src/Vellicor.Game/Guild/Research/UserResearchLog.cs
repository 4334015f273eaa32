namespace Vellicor.Game;

/// <summary>The window that lists the members who take part in a research, with the time that each of them still needs.</summary>
public sealed class UserResearchLog : Component, iShow<MemberResearchInfo>
{
    const float ListHeight = 560f;

    /// <summary>Frames between two updates of the remaining times.</summary>
    const int UpdateInterval = 60;

    readonly List<(UserGuildResearchUserLogInfoClass Log, PersonRow Row)> rows = [];
    ListPanel list = null!;    // assigned by Build

    [Window(eWindowType.UserResearchLog)]
    public static SceneObject Build() => Kit.Window<UserResearchLog>("길드원 연구 로그", (window, body) =>
    {
        window.list = body.List(ListHeight, PersonRow.Pitch);
    }, WindowSize.Tall);

    public void Show(MemberResearchInfo research)
    {
        rows.Clear();
        list.Clear();
        foreach (UserGuildResearchUserLogInfoClass log in research.logList ?? [])
            rows.Add((log, AddMember(log)));
        list.Reposition();
        UpdateRemainingTimes();
    }

    PersonRow AddMember(UserGuildResearchUserLogInfoClass log)
    {
        UserData player = DataManager.Instance.userData;
        bool isPlayer = log.userNo == DataManager.GetUserNo();

        // The player's own portrait isn't read from the entry: if the game itself has added this entry, it has no portrait yet.
        string portrait = isPlayer ? player.GetPortrait() : Util.GetPortrait(log.portraitIndex);
        string location = player.userGuildData.GetGuildMember(log.userNo)?.location ?? "";
        PersonRow row = PersonRow.Build(list.Content, list.RowWidth, log.userNo, portrait, location, log.nickname);
        row.IsOwn = isPlayer;
        return row;
    }

    protected override void OnFrame()
    {
        if (World.EveryFrames(UpdateInterval))
            UpdateRemainingTimes();
    }

    void UpdateRemainingTimes()
    {
        foreach (var (log, row) in rows)
        {
            bool isFinished = MemberResearchInfo.GetRemainingSeconds(log) <= 0;
            row.Line = isFinished
                ? Locale.Text("연구 완료(접속 필요)")
                : Locale.Text("연구 중(연구 완료 남은 시간: {0})", MemberResearchInfo.GetRemainingTimeText(log));
        }
    }
}
