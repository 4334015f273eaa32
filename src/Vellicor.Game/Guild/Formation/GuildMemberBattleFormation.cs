namespace Vellicor.Game;

/// <summary>How a member lines the guild up.</summary>
public sealed class GuildMemberBattleFormation : Component, iShow<int>
{
    LatestRequest inquiry = null!;    // bound by Build
    FormationBoard board = null!;
    ListPanel note = null!;

    static GuildArmy Army => DataManager.Instance.userData.userGuildData.army;

    [Window(eMessageBoxType.GuildMemberBattleFormation)]
    public static SceneObject Build() => Kit.Window<GuildMemberBattleFormation>("길드원 전투 진형 정보", (window, body) =>
    {
        window.inquiry = new LatestRequest(window);
        Rect box = body.TakeHeight(FormationBoard.Height);
        window.board = FormationBoard.Build(body.Object, box.Centre.X - FormationBoard.Width / 2f, box.Y, touched: _ => { });
        window.note = Kit.List(body.Object, box, new(box.Width), hasWell: false);
    }, WindowSize.Medium);

    public void Show(int userNo)
    {
        board.Object.SetActive(false);
        note.Object.SetActive(true);
        note.IsLoading = true;
        Army.RunWhenLoaded(inquiry, () => Ask(userNo), failed: () => note.ShowFailure(() => Show(userNo)));
    }

    void Ask(int userNo) => inquiry.Request<GuildMemberFormationInfoClass>(eServerAPIType.RequestGuildMemberFormation,
        new RequestGuildMemberFormationInfoClass { userNo = userNo }.ToJson(), SetFormation, failed: () => note.ShowFailure(() => Show(userNo)));

    void SetFormation(GuildMemberFormationInfoClass answer)
    {
        note.Object.SetActive(false);
        board.Object.SetActive(true);
        board.Formation.Load(answer.position?.positionList ?? [], Army.GetAllyHeroList());
        board.UpdateInfo();
    }
}
