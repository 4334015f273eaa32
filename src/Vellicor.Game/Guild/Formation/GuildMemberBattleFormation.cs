namespace Vellicor.Game;

/// <summary>The window that shows the formation with which another member attacks.</summary>
public sealed class GuildMemberBattleFormation : Component, iShow<int>
{
    LatestRequest formationRequest = null!;    // assigned by Build
    FormationBoard board = null!;

    /// <summary>Covers the formation until it is loaded. If loading fails, this panel offers another try.</summary>
    ListPanel loadingPanel = null!;

    static GuildArmy Army => DataManager.Instance.userData.userGuildData.army;

    [Window(eWindowType.GuildMemberBattleFormation)]
    public static SceneObject Build() => Kit.Window<GuildMemberBattleFormation>("길드원 전투 진형 정보", (window, body) =>
    {
        window.formationRequest = new LatestRequest(window);
        Rect box = body.ReserveBox(FormationBoard.Height);
        float boardX = box.Centre.X - FormationBoard.Width / 2f;
        window.board = FormationBoard.Build(body.Object, boardX, box.Y, onTouched: _ => { });
        window.loadingPanel = Kit.List(body.Object, box, new(box.Width), hasBackground: false);
    }, WindowSize.Medium);

    /// <summary>Loads the members' heroes, if the game doesn't know them yet, and then the formation.</summary>
    public void Show(int userNo)
    {
        board.Object.SetActive(false);
        loadingPanel.Object.SetActive(true);
        loadingPanel.IsLoading = true;
        Army.LoadTeamsIfMissing(formationRequest, onLoaded: () => RequestFormation(userNo), onFailed: () => ShowFailure(userNo));
    }

    void RequestFormation(int userNo) => formationRequest.Request<GuildMemberFormationInfoClass>(
        eServerAPIType.RequestGuildMemberFormation,
        new RequestGuildMemberFormationInfoClass { userNo = userNo }.ToJson(),
        onAnswered: SetFormation,
        onFailed: () => ShowFailure(userNo));

    void ShowFailure(int userNo) => loadingPanel.ShowFailure(() => Show(userNo));

    void SetFormation(GuildMemberFormationInfoClass answer)
    {
        loadingPanel.Object.SetActive(false);
        board.Object.SetActive(true);
        board.Formation.Load(answer.position?.positionList ?? [], Army.GetBattleMembers());
        board.ShowFormation();
    }
}
