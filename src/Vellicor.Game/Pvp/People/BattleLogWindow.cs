namespace Vellicor.Game;

/// <summary>Battles that are over, in two tabs: attacks and defences, each with its share of victories.</summary>
public abstract class BattleLogWindow : Component, iShow, iTabControl
{
    static readonly string[] names = ["공격 로그", "방어 로그"], rateNames = ["공격 성공률", "방어 성공률"];

    LatestRequest log = null!;    // bound by Build
    TabControl tabs = null!;
    Label rate = null!;

    protected ListPanel List { get; private set; } = null!;

    protected static SceneObject Build<T>(string title, string emptyNote) where T : BattleLogWindow, new() => Kit.Window<T>(title, (window, body) =>
    {
        window.log = new LatestRequest(window);
        window.tabs = Kit.Tabs(body.Object, body.TakeHeight(TabControl.Height), names);
        window.tabs.Init(window, tabControlIndex: 0);
        window.rate = Kit.Label(body.Object, body.TakeHeight(32f), "", Theme.Hint, TextAlign.Centre);
        window.List = body.List(760f, PersonRow.Pitch);
        window.List.EmptyNote = Locale.Text(emptyNote);
    }, WindowSize.Tall);

    public void Show() => tabs.SetActiveTab(0, setActive: true, fireChangedTabEvent: true);

    public void OnChangedTab(int tabControlIndex, int tabIndex) => ShowTab((eBattleLogType)tabIndex);

    /// <summary>Wins of all, in whole percent.</summary>
    public static int GetSuccessRate(IReadOnlyCollection<eBattleResult> results) =>
        (int)((float)results.Count(result => result == eBattleResult.Win) / results.Count * 100f);

    /// <summary>Asks the server with <see cref="Ask{T}"/>, and hands what it answers to <see cref="Fill{T}"/>.</summary>
    protected abstract void Load(eBattleLogType type);

    protected void Ask<T>(eBattleLogType type, eServerAPIType mode, string request, Action<T> fill) where T : class =>
        log.Request(mode, request, fill, failed: () => List.ShowFailure(() => ShowTab(type)));

    protected void Fill<T>(eBattleLogType type, T[]? battles, Func<T, eBattleResult> resultOf, Action<T> addRow)
    {
        List.IsLoading = false;
        if (battles is { Length: > 0 })
            rate.Text = Phrase.NameAndValue(Locale.Text(rateNames[(int)type]), Phrase.Percent(GetSuccessRate([.. battles.Select(resultOf)])));
        foreach (T battle in battles ?? [])
            addRow(battle);
        List.Reposition();
    }

    /// <summary>How a battle ended, and what it did to the rating.</summary>
    internal static void AddResult(PersonRow row, float width, eBattleResult result, bool isRated)
    {
        bool isWon = result == eBattleResult.Win;
        string rating = !isRated ? "0" : isWon ? $"+{CommonDefinition.PVP_WIN_RATING}" : $"-{CommonDefinition.PVP_LOSE_RATING}";
        TextStyle resultStyle = Theme.RowTitle with { Color = isWon ? Theme.Gold : Theme.ShortageColor };

        const float lineHeight = 28f;
        SceneObject column = row.Row.AddPlace(width, 2f * lineHeight);
        Kit.TranslatedLabel(column, new Rect(0f, 0f, width, lineHeight), isWon ? "승리" : "패배", resultStyle, TextAlign.Right);
        Kit.Label(column, new Rect(0f, lineHeight, width, lineHeight), rating, Theme.Value, TextAlign.Right);
    }

    void ShowTab(eBattleLogType type)
    {
        rate.Text = "";
        List.Clear();
        List.IsLoading = true;
        Load(type);
    }
}
