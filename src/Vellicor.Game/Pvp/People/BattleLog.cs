using Roveru77;

namespace Vellicor.Game;

/// <summary>The player's last matches: whom the player attacked, and who attacked the player's team.</summary>
public sealed class BattleLog : Component, iShow, iTabControl
{
    const float ListHeight = 760f;

    static readonly string[] names = ["공격 로그", "방어 로그"], rateNames = ["공격 성공률", "방어 성공률"];

    Inquiry log = null!;    // bound by Build
    TabControl tabs = null!;
    Label rate = null!;
    ListPanel list = null!;

    [Window(eMessageBoxType.BattleLog)]
    static SceneObject Build() => Kit.Window<BattleLog>("PvP 로그", (window, body) =>
    {
        window.log = new Inquiry(window);
        window.tabs = Kit.Tabs(body.Object, body.Take(TabControl.Height), names);
        window.tabs.Init(window, tabControlIndex: 0);
        window.rate = Kit.Raw(body.Object, body.Take(32f), "", Look.Hint, TextAlign.Centre);
        window.list = body.List(ListHeight, PersonRow.Pitch);
        window.list.EmptyNote = Locale.Text("PvP 전투 로그가 없습니다.");
    }, WindowSize.Tall);

    public void Show() => tabs.SetActiveTab(0, setActive: true, fireChangedTabEvent: true);

    public void OnChangedTab(int tabControlIndex, int tabIndex) => ShowTab((eBattleLogType)tabIndex);

    /// <summary>Wins of all, in whole percent.</summary>
    public static int GetSuccessRate(IReadOnlyCollection<eBattleResult> results) =>
        (int)((float)results.Count(result => result == eBattleResult.Win) / results.Count * 100f);

    void ShowTab(eBattleLogType type)
    {
        rate.Text = "";
        list.Clear();
        list.IsLoading = true;
        var request = new RequestBattleLogClass { userID = DataManager.GetUserID(), logType = type };
        log.Ask<BattleLogDataClass>(eServerAPIType.BattleLogList, request.ToJson(), answer => AddItem(type, answer.battleLogList ?? []), failed: () => list.ShowFailure(() => ShowTab(type)));
    }

    void AddItem(eBattleLogType type, BattleLogInfoClass[] battles)
    {
        list.IsLoading = false;
        if (battles.Length > 0)
            rate.Text = Phrase.Pair(Locale.Text(rateNames[(int)type]), Phrase.Percent(GetSuccessRate([.. battles.Select(battle => battle.result)])));
        foreach (BattleLogInfoClass battle in battles)
            BattleLogItem.Build(list.Content, list.RowWidth, battle, type);
        list.Reposition();
    }
}
