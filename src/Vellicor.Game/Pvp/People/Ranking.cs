namespace Vellicor.Game;

/// <summary>
/// The window with the rankings: by the highest stage that players have cleared, and by their rating in each kind of match. The player's own row always comes
/// first.
/// </summary>
public sealed class Ranking : RankingWindow
{
    /// <summary>How many seasons the player can choose from: the current one and those before it.</summary>
    const int MaxSeasons = 5;

    /// <summary>The kind of ranking that counts cleared stages. All other kinds have the number of their <see cref="ePvPType"/>.</summary>
    const int StageRanking = -1;

    /// <summary>Saves contain the player's rank for each ePvPType. This one stands for his rank by cleared stages, and isn't a kind of match itself.</summary>
    internal const ePvPType TypeOfStageRanking = ePvPType.Max;

    static readonly ePvPType[] pvpTypes =
    [
        ePvPType.Normal, ePvPType.Season, ePvPType.BeginnerDaily, ePvPType.IntermediateDaily, ePvPType.ExpertDaily, ePvPType.MasterDaily,
        ePvPType.ProDaily, ePvPType.TotalServerPvP,
    ];

    /// <summary>The kinds of rankings from which the player can choose.</summary>
    readonly List<int> kinds = [];

    [Window(eWindowType.Ranking)]
    static SceneObject Build() => Build<Ranking>("랭킹");

    /// <summary>The name of the setting that stores which kind of ranking was shown last.</summary>
    static string LastKindKey => $"{DataManager.GetMainServer()}RankingPvPType";

    public override void Show()
    {
        bool hasMatchesAcrossServers = SystemPopupManager.Instance.IsTotalServerPvPAvailable();
        kinds.Clear();
        kinds.Add(StageRanking);
        foreach (ePvPType type in pvpTypes)
        {
            bool isOffered = type != ePvPType.TotalServerPvP || hasMatchesAcrossServers;
            if (isOffered)
                kinds.Add((int)type);
        }
        int previouslyShownKind = World.Settings.GetInt(LastKindKey, StageRanking);
        int chosenIndex = Math.Max(0, kinds.IndexOf(previouslyShownKind));
        FillKinds(kinds.Select(GetName), chosenIndex);
    }

    protected override void ShowKind(int index)
    {
        World.Settings.SetInt(LastKindKey, kinds[index]);
        int currentSeason = GetCurrentSeason(kinds[index]);
        int oldestSeason = Math.Max(1, currentSeason - MaxSeasons + 1);
        ShowSeasons(kinds[index], currentSeason, oldestSeason);
    }

    protected override void LoadPage(Page page)
    {
        var request = new RequestRankingClass { userID = DataManager.GetUserID(), page = page.Number, seasonCount = page.Season };
        if (page.Kind != StageRanking)
            request.pvpType = (ePvPType)page.Kind;
        eServerAPIType apiType = page.Kind == StageRanking ? eServerAPIType.StageClearRankingList : eServerAPIType.RankingList;
        RequestPage<RankingDataClass>(page, apiType, request.ToJson(), answer => ShowEntries(page, answer));
    }

    /// <summary>Shows a page of the ranking. The player's own row stands above all others on every page.</summary>
    void ShowEntries(Page page, RankingDataClass answer)
    {
        RankingInfoClass[] entries = answer.rankingList ?? [];
        if (!TryPrepareList(page, entries.Length, maxRowCount: answer.paging))
            return;

        bool isPlayerRanked = answer.myRanking is not null && answer.myRanking.ranking != CommonDefinition.NOT_RANKED;
        if (entries.Length > 0 && isPlayerRanked)
        {
            bool isCurrentSeason = page.Season == GetCurrentSeason(page.Kind);
            if (isCurrentSeason)
                SavePlayerRank(page, answer.myRanking!);
            AddPlayerRow(page, answer.myRanking!);
        }
        foreach (RankingInfoClass entry in entries)
        {
            bool isPlayer = entry.userNo == DataManager.GetUserNo() && entry.mainServer == DataManager.GetMainServer();
            if (!isPlayer)
                AddRow(page, entry);
        }
        List.Reposition();
    }

    /// <summary>Remembers the player's newest rank, so that other windows show it too.</summary>
    static void SavePlayerRank(Page page, RankingInfoClass playerEntry)
    {
        ePvPType pvpType = page.Kind == StageRanking ? TypeOfStageRanking : (ePvPType)page.Kind;
        UserSaveData player = DataManager.Instance.userData.userSaveData;
        player.SetRankGrade(pvpType, playerEntry.rankGrade);
        player.SetRating(pvpType, playerEntry.rating);
        player.SetRanking(pvpType, playerEntry.ranking);
    }

    void AddPlayerRow(Page page, RankingInfoClass entry)
    {
        UserData player = DataManager.Instance.userData;
        PersonRow row = PersonRow.Build(List.Content, List.RowWidth, player.GetUserNo(), player.GetPortrait(),
            location: "", player.GetNickName(), entry.ranking);
        ShowRating(row, isPlayer: true, GetRatingText(page, entry), entry.rankGrade);
    }

    void AddRow(Page page, RankingInfoClass entry)
    {
        PersonRow row = PersonRow.Build(List.Content, List.RowWidth, entry.userNo, Util.GetPortrait(entry.portraitIndex),
            location: "", entry.nickName, entry.ranking, entry.mainServer);
        ShowRating(row, isPlayer: false, GetRatingText(page, entry), entry.rankGrade);
    }

    static string GetRatingText(Page page, RankingInfoClass entry) =>
        page.Kind == StageRanking ? entry.rating.ToNumberFormat() : entry.rating.ToString();

    static string GetName(int kind) => kind == StageRanking ? Locale.Text("스테이지 클리어") : Util.GetPvPName((ePvPType)kind);

    static int GetCurrentSeason(int kind) => kind == StageRanking ? 0 : DataManager.Instance.commonData.pvpInfo.GetCurrentSeason((ePvPType)kind);
}
