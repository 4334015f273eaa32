namespace Vellicor.Game;

/// <summary>A window with past battles. It has one tab for attacks and one for defences, each with the percentage of victories.</summary>
public abstract class BattleLogWindow : Component, iShow, iTabControl
{
    /// <summary>The captions of the tabs: attacks and defences.</summary>
    static readonly string[] tabNames = ["공격 로그", "방어 로그"];

    /// <summary>The text before the percentage of victories, such as "Attack success rate". It differs between the two tabs.</summary>
    static readonly string[] successRateNames = ["공격 성공률", "방어 성공률"];

    LatestRequest logRequest = null!;    // assigned by Build
    TabControl tabs = null!;
    Label successRateLabel = null!;

    protected ListPanel List { get; private set; } = null!;

    protected static SceneObject Build<T>(string title, string emptyNote) where T : BattleLogWindow, new() => Kit.Window<T>(title, (window, body) =>
    {
        window.logRequest = new LatestRequest(window);
        window.tabs = Kit.Tabs(body.Object, body.ReserveBox(TabControl.Height), tabNames);
        window.tabs.Init(window, tabControlIndex: 0);
        window.successRateLabel = Kit.Label(body.Object, body.ReserveBox(32f), "", Theme.Hint, TextAlign.Centre);
        window.List = body.List(760f, PersonRow.Pitch);
        window.List.EmptyNote = Locale.Text(emptyNote);
    }, WindowSize.Tall);

    public void Show() => tabs.OpenTab((int)eBattleLogType.Attack);

    public void OnChangedTab(int tabControlIndex, int tabIndex) => ShowTab((eBattleLogType)tabIndex);

    /// <summary>The percentage of victories, rounded down to a whole number.</summary>
    public static int GetSuccessRate(IReadOnlyCollection<eBattleResult> results)
    {
        if (results.Count == 0)
            return 0;
        int victories = results.Count(result => result == eBattleResult.Win);
        return (int)((float)victories / results.Count * 100f);
    }

    /// <summary>Requests the battles of a tab with <see cref="RequestBattles{T}"/>, and shows them with <see cref="ShowBattles{T}"/>.</summary>
    protected abstract void LoadBattles(eBattleLogType type);

    /// <summary>Sends the request. If it fails, the list shows a button that tries again.</summary>
    /// <param name="fill">Called with the answer, unless the player has opened the other tab in the meantime.</param>
    protected void RequestBattles<T>(eBattleLogType type, eServerAPIType apiType, string request, Action<T> fill) where T : class =>
        logRequest.Request(apiType, request, fill, onFailed: () => List.ShowFailure(() => ShowTab(type)));

    /// <summary>Shows the battles and the percentage of victories.</summary>
    protected void ShowBattles<T>(eBattleLogType type, T[]? battles, Func<T, eBattleResult> getResult, Action<T> addRow)
    {
        List.IsLoading = false;
        if (battles?.Length > 0)
        {
            int percent = GetSuccessRate([.. battles.Select(getResult)]);
            successRateLabel.Text = Phrase.NameAndValue(Locale.Text(successRateNames[(int)type]), Phrase.Percent(percent));
        }
        foreach (T battle in battles ?? [])
            addRow(battle);
        List.Reposition();
    }

    /// <summary>Adds a column with the result of a battle, and below it by how much the battle has changed the rating.</summary>
    internal static void AddResult(PersonRow row, float width, eBattleResult result, bool changesRating)
    {
        bool isWon = result == eBattleResult.Win;
        string ratingChange = "0";
        if (changesRating)
            ratingChange = isWon ? $"+{CommonDefinition.PVP_WIN_RATING}" : $"-{CommonDefinition.PVP_LOSE_RATING}";
        TextStyle resultStyle = Theme.RowTitle with { Color = isWon ? Theme.Gold : Theme.ShortageColor };

        const float lineHeight = 28f;
        SceneObject column = row.Row.AddEmptyPart(width, 2f * lineHeight);
        Kit.TranslatedLabel(column, new Rect(0f, 0f, width, lineHeight), isWon ? "승리" : "패배", resultStyle, TextAlign.Right);
        Kit.Label(column, new Rect(0f, lineHeight, width, lineHeight), ratingChange, Theme.Value, TextAlign.Right);
    }

    void ShowTab(eBattleLogType type)
    {
        successRateLabel.Text = "";
        List.Clear();
        List.IsLoading = true;
        LoadBattles(type);
    }
}
