namespace Vellicor.Game;

/// <summary>A window that shows a ranking page by page. The player chooses the kind of ranking and the season.</summary>
public abstract class RankingWindow : Component, iShow
{
    /// <summary>The seasons from which the player can choose, the current one first.</summary>
    readonly List<int> seasons = [];

    LatestRequest rankingRequest = null!;    // assigned by Build
    DropDown kindDropDown = null!;
    DropDown seasonDropDown = null!;
    Pager pager = null!;

    /// <summary>The page that is shown, or that has been requested.</summary>
    Page currentPage;

    /// <summary>
    /// The page behind the last one that contains rows. Null until the server has answered that this page is empty: before that, nobody knows whether another
    /// page follows a full one.
    /// </summary>
    Page? knownEmptyPage;

    /// <summary>A page of a ranking.</summary>
    /// <param name="Kind">The kind of ranking. Each window has its own numbers for them.</param>
    /// <param name="Season">The number of the season; 0 for rankings without seasons.</param>
    /// <param name="Number">The number of the page; the first one has the number 0.</param>
    protected readonly record struct Page(int Kind, int Season, int Number);

    protected ListPanel List { get; private set; } = null!;

    protected static SceneObject Build<T>(string title) where T : RankingWindow, new() => Kit.Window<T>(title, (window, body) =>
    {
        const float gap = 8f;
        window.rankingRequest = new LatestRequest(window);
        const float kindRatio = 0.58f;    // the part of the width for the kind; the season gets the rest
        Rect dropDownBox = body.ReserveBox(52f);
        float kindWidth = (dropDownBox.Width - gap) * kindRatio;
        window.kindDropDown = Kit.DropDown(body.Object, dropDownBox with { Width = kindWidth });
        window.kindDropDown.Changed = window.ShowKind;
        window.seasonDropDown = Kit.DropDown(body.Object, dropDownBox with { X = dropDownBox.X + kindWidth + gap, Width = dropDownBox.Width - kindWidth - gap });
        window.seasonDropDown.Changed = window.ShowSeason;
        window.List = body.List(700f, PersonRow.Pitch);
        window.List.EmptyNote = Locale.Text("랭킹 데이터가 없습니다.");
        window.pager = Kit.Pager(body.Object, body.ReserveBox(Pager.Height), window.TurnPages);
    }, WindowSize.Tall);

    void ShowSeason(int index) => ShowPage(currentPage with { Season = seasons[index], Number = 0 });

    void TurnPages(int pageCount) => ShowPage(currentPage with { Number = currentPage.Number + pageCount });

    /// <summary>Sets which kind of ranking is named above the list, by its index in the list of names.</summary>
    protected int ChosenKind { set => kindDropDown.ChosenIndex = value; }

    public abstract void Show();

    /// <summary>Shows another kind of ranking.</summary>
    /// <param name="index">The index of the kind in the list of names.</param>
    protected abstract void ShowKind(int index);

    /// <summary>Requests a page with <see cref="RequestPage{T}"/>, and fills the list with the answer.</summary>
    protected abstract void LoadPage(Page page);

    /// <summary>Lets the player choose from several kinds of rankings, and shows one of them.</summary>
    protected void FillKinds(IEnumerable<string> names, int chosen)
    {
        kindDropDown.Fill(names, chosen);
        ShowKind(chosen);
    }

    /// <summary>Shows the current season, and lets the player choose older ones.</summary>
    protected void ShowSeasons(int kind, int currentSeason, int oldestSeason)
    {
        knownEmptyPage = null;    // The page may have got rows in the meantime.
        seasons.Clear();
        for (int season = currentSeason; season >= oldestSeason; season--)
            seasons.Add(season);
        seasonDropDown.Fill(seasons.Select(season => GetSeasonName(season, currentSeason)), chosen: 0);
        seasonDropDown.Object.SetActive(seasons.Count > 1);
        ShowPage(new Page(kind, currentSeason, Number: 0));
    }

    static string GetSeasonName(int season, int currentSeason) =>
        season == currentSeason ? Locale.Text("현재 시즌") : $"{Locale.Text("시즌")} {season}";

    protected void ShowPage(Page page)
    {
        currentPage = page;
        pager.IsLocked = true;
        List.Clear();
        List.IsLoading = true;
        LoadPage(page);
    }

    /// <summary>Sends the request for a page. If it fails, the list shows a button that tries again.</summary>
    /// <param name="fill">Called with the answer, unless the player has chosen another page in the meantime.</param>
    protected void RequestPage<T>(Page page, eServerAPIType apiType, string request, Action<T> fill) where T : class
    {
        rankingRequest.Request(apiType, request, fill, onFailed: () =>
        {
            List.ShowFailure(() => ShowPage(page));
            ShowPager(page, hasNext: false);
        });
    }

    /// <summary>Prepares the list for the rows of a page that has arrived.</summary>
    /// <param name="rowCount">The number of rows on the page.</param>
    /// <param name="maxRowCount">The number of rows on a full page.</param>
    /// <returns>False when the page is empty. Then the page before it is shown again, and no rows must be added.</returns>
    protected bool TryPrepareList(Page page, int rowCount, int maxRowCount)
    {
        bool isAfterLastPage = rowCount == 0 && page.Number > 0;
        if (isAfterLastPage)
        {
            GoBackFromEmptyPage(page);
            return false;
        }

        List.IsLoading = false;
        bool isFull = rowCount > 0 && rowCount >= maxRowCount;
        Page nextPage = page with { Number = page.Number + 1 };
        bool isNextPageEmpty = nextPage == knownEmptyPage;
        ShowPager(page, hasNext: isFull && !isNextPageEmpty);
        return true;
    }

    void GoBackFromEmptyPage(Page page)
    {
        knownEmptyPage = page;
        ShowPage(page with { Number = page.Number - 1 });
    }

    void ShowPager(Page page, bool hasNext) => pager.Show(page.Number + 1, pages: 0, hasNext);

    /// <summary>Adds the rating and the badge of the grade to a row. The player's own row is highlighted.</summary>
    protected static void ShowRating(PersonRow row, bool isPlayer, string rating, eRankGrade grade)
    {
        row.IsOwn = isPlayer;
        row.Line = rating;
        row.Row.AddIcon(Util.GetAtlas(eAtlasType.UIIcon), Util.GetRankIcon(grade)).AddTooltip(() => Util.GetRankName(grade));
    }
}
