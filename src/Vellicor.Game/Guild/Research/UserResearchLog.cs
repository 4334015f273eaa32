namespace Vellicor.Game;

/// <summary>Who is busy with a research, and for how long.</summary>
public sealed class UserResearchLog : Component, iShow<UserGuildUserResearchInfo>
{
    const int Interval = 60;

    readonly List<(UserGuildResearchUserLogInfoClass Run, PersonRow Row)> rows = [];
    ListPanel list = null!;    // bound by Build

    [Window(eMessageBoxType.UserResearchLog)]
    public static SceneObject Build() => Kit.Window<UserResearchLog>("길드원 연구 로그", (window, body) => window.list = body.List(560f, PersonRow.Pitch), WindowSize.Tall);

    public void Show(UserGuildUserResearchInfo research)
    {
        rows.Clear();
        list.Clear();
        foreach (UserGuildResearchUserLogInfoClass run in research.logList ?? [])
        {
            // The player's own run may be newer than the server's list, which knows portraits.
            bool isOwn = run.userNo == DataManager.GetUserNo();
            string portrait = isOwn ? DataManager.Instance.userData.GetPortrait() : Util.GetPortrait(run.portraitIndex);
            PersonRow row = PersonRow.Build(list.Content, list.RowWidth, run.userNo, portrait,
                DataManager.Instance.userData.userGuildData.GetGuildMember(run.userNo)?.location ?? "", run.nickname);
            row.IsOwn = isOwn;
            rows.Add((run, row));
        }
        list.Reposition();
        UpdateInfo();
    }

    protected override void OnFrame()
    {
        if (World.EveryFrames(Interval))
            UpdateInfo();
    }

    void UpdateInfo()
    {
        foreach (var (run, row) in rows)
            row.Line = UserGuildUserResearchInfo.GetRemainSec(run) <= 0
                ? Locale.Text("연구 완료(접속 필요)")
                : Locale.Text("연구 중(연구 완료 남은 시간: {0})", UserGuildUserResearchInfo.GetRemainTime(run));
    }
}
