namespace Vellicor.Game;

/// <summary>A ranking, page by page. Above it the player chooses what it counts, and which season.</summary>
public abstract class RankingWindow : Component, iShow
{
    readonly List<int> seasons = [];
    LatestRequest rankings = null!;    // bound by Build
    DropDown selectKind = null!, selectSeason = null!;
    Pager pager = null!;

    /// <summary>What is shown, or on its way.</summary>
    Page shown;

    /// <summary>Only its answer tells that a page has nothing: a full one may be the last.</summary>
    Page? empty;

    /// <param name="Kind">What is counted.</param>
    /// <param name="Season">0 for what has none.</param>
    /// <param name="Number">From 0 on.</param>
    protected readonly record struct Page(int Kind, int Season, int Number);

    protected ListPanel List { get; private set; } = null!;

    protected static SceneObject Build<T>(string title) where T : RankingWindow, new() => Kit.Window<T>(title, (window, body) =>
    {
        const float gap = 8f;
        window.rankings = new LatestRequest(window);
        Rect top = body.TakeHeight(52f);
        float kindWidth = (top.Width - gap) * 0.58f;
        window.selectKind = Kit.DropDown(body.Object, top with { Width = kindWidth });
        window.selectKind.Changed = window.ShowKind;
        window.selectSeason = Kit.DropDown(body.Object, top with { X = top.X + kindWidth + gap, Width = top.Width - kindWidth - gap });
        window.selectSeason.Changed = index => window.ShowPage(window.shown with { Season = window.seasons[index], Number = 0 });
        window.List = body.List(700f, PersonRow.Pitch);
        window.List.EmptyNote = Locale.Text("랭킹 데이터가 없습니다.");
        window.pager = Kit.Pager(body.Object, body.TakeHeight(Pager.Height), by => window.ShowPage(window.shown with { Number = window.shown.Number + by }));
    }, WindowSize.Tall);

    /// <summary>Named above the list.</summary>
    protected int ChosenKind { set => selectKind.Chosen = value; }

    public abstract void Show();

    /// <param name="index">In the list of names.</param>
    protected abstract void ShowKind(int index);

    /// <summary>Asks the server with <see cref="Ask{T}"/>. The answer fills the list.</summary>
    protected abstract void Load(Page page);

    protected void FillKinds(IEnumerable<string> names, int chosen)
    {
        selectKind.Fill(names, chosen);
        ShowKind(chosen);
    }

    /// <summary>Shows the current season; the older ones can be chosen.</summary>
    protected void ShowSeasons(int kind, int current, int oldest)
    {
        empty = null;    // others may have joined since
        seasons.Clear();
        for (int season = current; season >= oldest; season--)
            seasons.Add(season);
        selectSeason.Fill(seasons.Select(season => season == current ? Locale.Text("현재 시즌") : $"{Locale.Text("시즌")} {season}"), chosen: 0);
        selectSeason.Object.SetActive(seasons.Count > 1);
        ShowPage(new Page(kind, current, Number: 0));
    }

    protected void ShowPage(Page page)
    {
        shown = page;
        pager.IsLocked = true;
        List.Clear();
        List.IsLoading = true;
        Load(page);
    }

    protected void Ask<T>(Page page, eServerAPIType mode, string request, Action<T> fill) where T : class => rankings.Request(mode, request, fill, failed: () =>
    {
        List.ShowFailure(() => ShowPage(page));
        ShowPager(page, hasNext: false);
    });

    /// <summary>An answer has come.</summary>
    /// <param name="paging">So many rows fill a page.</param>
    /// <returns>False when the page has nothing: the one before it is shown again.</returns>
    protected bool BeginFilling(Page page, int rows, int paging)
    {
        if (rows == 0 && page.Number > 0)
        {
            empty = page;
            ShowPage(page with { Number = page.Number - 1 });
            return false;
        }
        List.IsLoading = false;
        ShowPager(page, hasNext: rows > 0 && rows >= paging && page with { Number = page.Number + 1 } != empty);
        return true;
    }

    void ShowPager(Page page, bool hasNext) => pager.Show(page.Number + 1, pages: 0, hasNext);

    protected static void ShowStanding(PersonRow row, bool isOwn, string rating, eRankGrade grade)
    {
        row.IsOwn = isOwn;
        row.Line = rating;
        row.Row.AddIcon(Util.GetAtlas(eAtlasType.UIIcon), Util.GetRankIcon(grade)).AddTooltip(() => Util.GetRankName(grade));
    }
}
