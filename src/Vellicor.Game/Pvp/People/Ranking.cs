using Roveru77;

namespace Vellicor.Game;

/// <summary>Who has climbed highest and who wins most, page by page. Past seasons can be read too.</summary>
public sealed class Ranking : Component, iShow
{
    const float ListHeight = 700f;

    /// <summary>The current season and those before it.</summary>
    const int MostSeasons = 5;

    /// <summary>Stands for the stages in the settings and as the first choice; the others are matches.</summary>
    const int Stages = -1;

    static readonly ePvPType[] pvpTypes =
    [
        ePvPType.Normal, ePvPType.Season, ePvPType.BeginnerDaily, ePvPType.IntermediateDaily, ePvPType.ExpertDaily, ePvPType.MasterDaily,
        ePvPType.ProDaily, ePvPType.TotalServerPvP,
    ];

    readonly List<int> kinds = [], seasons = [];
    Inquiry rankings = null!;    // bound by Build
    DropDown selectPvP = null!, selectSeason = null!;
    ListPanel list = null!;
    Pager pager = null!;

    /// <summary>What is shown, or on its way.</summary>
    Page shown;

    /// <param name="Kind">Stages, or the kind of match.</param>
    /// <param name="Season">0 for what has none.</param>
    readonly record struct Page(int Kind, int Season, int Number)
    {
        public bool IsOfStages => Kind == Stages;

        /// <summary>Where the player's own standing is kept.</summary>
        public ePvPType Slot => IsOfStages ? ePvPType.Max : (ePvPType)Kind;
    }

    [Window(eMessageBoxType.Ranking)]
    static SceneObject Build() => Kit.Window<Ranking>("랭킹", (window, body) =>
    {
        const float gap = 8f;
        window.rankings = new Inquiry(window);
        Rect top = body.Take(52f);
        float typeWidth = (top.Width - gap) * 0.58f;
        window.selectPvP = Kit.DropDown(body.Object, top with { Width = typeWidth });
        window.selectPvP.Changed = index => window.Open(window.kinds[index]);
        window.selectSeason = Kit.DropDown(body.Object, top with { X = top.X + typeWidth + gap, Width = top.Width - typeWidth - gap });
        window.selectSeason.Changed = index => window.Load(window.shown with { Season = window.seasons[index], Number = 0 });
        window.list = body.List(ListHeight, PersonRow.Pitch);
        window.list.EmptyNote = Locale.Text("랭킹 데이터가 없습니다.");
        window.pager = Kit.Pager(body.Object, body.Take(Pager.Height), by => window.Load(window.shown with { Number = window.shown.Number + by }));
    }, WindowSize.Tall);

    static string Key => $"{DataManager.GetMainServer()}RankingPvPType";

    public void Show()
    {
        kinds.Clear();
        kinds.Add(Stages);
        kinds.AddRange(pvpTypes.Where(type => type != ePvPType.TotalServerPvP || SystemPopupManager.Instance.IsEnableTotalServerPvPOnServerGroup()).Select(type => (int)type));
        int last = World.Settings.GetInt(Key, Stages);
        selectPvP.Fill(kinds.Select(GetName), Math.Max(0, kinds.IndexOf(last)));
        Open(kinds[selectPvP.Chosen]);
    }

    static string GetName(int kind) => kind == Stages ? Locale.Text("스테이지 클리어") : Util.GetPvPName((ePvPType)kind);

    /// <summary>The current season of a kind.</summary>
    void Open(int kind)
    {
        World.Settings.SetInt(Key, kind);
        int season = kind == Stages ? 0 : DataManager.Instance.commonData.pvpInfo.GetCurrentSeasonCount((ePvPType)kind);
        FillSeasons(season);
        Load(new Page(kind, season, Number: 0));
    }

    void FillSeasons(int current)
    {
        seasons.Clear();
        for (int season = current; season > Math.Max(0, current - MostSeasons); season--)
            seasons.Add(season);
        selectSeason.Fill(seasons.Select(season => season == current ? Locale.Text("현재 시즌") : $"{Locale.Text("시즌")} {season}"), chosen: 0);
        selectSeason.Object.SetActive(seasons.Count > 1);
    }

    void Load(Page page)
    {
        shown = page;
        pager.IsLocked = true;
        list.Clear();
        list.IsLoading = true;
        var request = new RequestRankingClass { userID = DataManager.GetUserID(), page = page.Number, seasonCount = page.Season };
        if (!page.IsOfStages)
            request.pvpType = (ePvPType)page.Kind;
        rankings.Ask<RankingDataClass>(page.IsOfStages ? eServerAPIType.StageClearRankingList : eServerAPIType.RankingList, request.ToJson(),
            answer => Fill(page, answer), failed: () =>
            {
                list.ShowFailure(() => Load(page));
                pager.Show(page.Number + 1, pages: 0, hasNext: false);
            });
    }

    /// <summary>The player stands above all others, whatever the page.</summary>
    void Fill(Page page, RankingDataClass answer)
    {
        RankingInfoClass[] others = answer.rankingList ?? [];
        list.IsLoading = false;
        pager.Show(page.Number + 1, pages: 0, hasNext: others.Length > 0 && others.Length >= answer.paging);
        if (others.Length > 0 && answer.myRanking is { ranking: not CommonDefinition.NOT_RANKED } own)
        {
            if (page.Season == (page.IsOfStages ? 0 : DataManager.Instance.commonData.pvpInfo.GetCurrentSeasonCount(page.Slot)))
                KeepStanding(page.Slot, own);
            AddRow(page, own, isMine: true);
        }
        foreach (RankingInfoClass other in others)
            if ((other.userNo, other.mainServer) != (DataManager.GetUserNo(), DataManager.GetMainServer()))
                AddRow(page, other, isMine: false);
        list.Reposition();
    }

    static void KeepStanding(ePvPType slot, RankingInfoClass own)
    {
        UserSaveData player = DataManager.Instance.userData.userSaveData;
        player.SetRankGrade(slot, own.rankGrade);
        player.SetRating(slot, own.rating);
        player.SetRanking(slot, own.ranking);
    }

    void AddRow(Page page, RankingInfoClass entry, bool isMine)
    {
        UserData player = DataManager.Instance.userData;
        PersonRow row = isMine
            ? PersonRow.Build(list.Content, list.RowWidth, player.GetUserNo(), player.GetPortrait(), location: "", player.GetNickName(), entry.ranking)
            : PersonRow.Build(list.Content, list.RowWidth, entry.userNo, Util.GetPortrait(entry.portraitIndex), location: "", entry.nickName, entry.ranking, entry.mainServer);
        row.IsOwn = isMine;
        row.Line = page.IsOfStages ? entry.rating.ToNumberFormat() : entry.rating.ToString();
        row.AddIcon(Util.GetAtlas(eAtlasType.UIIcon), Util.GetRankIcon(entry.rankGrade), () => Util.GetRankName(entry.rankGrade));
    }
}
