using Roveru77;

namespace Vellicor.Game;

/// <summary>The guild's last battles: what its members attacked, and who attacked it.</summary>
public sealed class GuildBattleLog : Component, iShow, iTabControl
{
    const float ListHeight = 760f, ResultWidth = 96f;

    static readonly string[] names = ["공격 로그", "방어 로그"], rateNames = ["공격 성공률", "방어 성공률"];

    Inquiry log = null!;    // bound by Build
    TabControl tabs = null!;
    Label rate = null!;
    ListPanel list = null!;

    [Window(eMessageBoxType.GuildBattleLog)]
    public static SceneObject Build() => Kit.Window<GuildBattleLog>("길드전 전투 로그", (window, body) =>
    {
        window.log = new Inquiry(window);
        window.tabs = Kit.Tabs(body.Object, body.Take(TabControl.Height), names);
        window.tabs.Init(window, tabControlIndex: 0);
        window.rate = Kit.Raw(body.Object, body.Take(32f), "", Look.Hint, TextAlign.Centre);
        window.list = body.List(ListHeight, PersonRow.Pitch);
        window.list.EmptyNote = Locale.Text("길드전 전투 로그가 없습니다.");
    }, WindowSize.Tall);

    public void Show() => tabs.SetActiveTab(0, setActive: true, fireChangedTabEvent: true);

    public void OnChangedTab(int tabControlIndex, int tabIndex) => ShowTab((eBattleLogType)tabIndex);

    void ShowTab(eBattleLogType type)
    {
        rate.Text = "";
        list.Clear();
        list.IsLoading = true;
        var request = new RequestGuildBattleLogClass { guildNo = DataManager.Instance.userData.userGuildData.guildInfo.guildNo, logType = type };
        log.Ask<GuildBattleLogDataClass>(eServerAPIType.GuildBattleLogList, request.ToJson(), answer => AddItem(type, answer.battleLogList ?? []), failed: () => list.ShowFailure(() => ShowTab(type)));
    }

    void AddItem(eBattleLogType type, GuildBattleLogInfoClass[] battles)
    {
        list.IsLoading = false;
        if (battles.Length > 0)
            rate.Text = Phrase.Pair(Locale.Text(rateNames[(int)type]), Phrase.Percent(BattleLog.GetSuccessRate([.. battles.Select(battle => battle.result)])));
        foreach (GuildBattleLogInfoClass battle in battles)
            AddRow(type, battle);
        list.Reposition();
    }

    /// <summary>Only an attack changes the rating.</summary>
    void AddRow(eBattleLogType type, GuildBattleLogInfoClass battle)
    {
        bool isWon = battle.result == eBattleResult.Win;
        string rating = type == eBattleLogType.Defence ? "0" : isWon ? $"+{CommonDefinition.PVP_WIN_RATING}" : $"-{CommonDefinition.PVP_LOSE_RATING}";
        PersonRow row = PersonRow.BuildGuild(list.Content, list.RowWidth, battle.guildNo, battle.guildMark, battle.guildName);
        row.AddValues(ResultWidth, Locale.Text(isWon ? "승리" : "패배"), rating).Upper.Style = Look.RowTitle with { Color = isWon ? Look.Gold : Look.Short };
        if (battle.attacker is { } attacker)
            AddAttacker(row, attacker);
        row.Line = Phrase.WithNote(Util.GetGuildBattleName(battle.battleType), battle.date ?? "");
    }

    static void AddAttacker(PersonRow row, GuildBattleLogUserInfo attacker)
    {
        KitButton button = row.AddButton("", () =>
        {
            SoundManager.PlayButtonClick();
            MessageBoxManager.Instance.Show(null, eMessageBoxType.ShowUserInfo, attacker.userNo, 0, eUserInfoType.Normal);
        });
        button.Caption!.HasMarkup = false;
        button.Caption.Text = attacker.nickname ?? "";
    }
}
