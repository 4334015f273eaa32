namespace Vellicor.Game;

/// <summary>Who has climbed highest and who wins most, the player first.</summary>
public sealed class Ranking : RankingWindow
{
    /// <summary>The current season and those before it.</summary>
    const int MaxSeasons = 5;

    /// <summary>Stands for the stages in the settings and as the first choice; the others are matches.</summary>
    const int Stages = -1;

    static readonly ePvPType[] pvpTypes =
    [
        ePvPType.Normal, ePvPType.Season, ePvPType.BeginnerDaily, ePvPType.IntermediateDaily, ePvPType.ExpertDaily, ePvPType.MasterDaily,
        ePvPType.ProDaily, ePvPType.TotalServerPvP,
    ];

    readonly List<int> kinds = [];

    [Window(eMessageBoxType.Ranking)]
    static SceneObject Build() => Build<Ranking>("랭킹");

    static string Key => $"{DataManager.GetMainServer()}RankingPvPType";

    public override void Show()
    {
        bool hasAllServers = SystemPopupManager.Instance.IsEnableTotalServerPvPOnServerGroup();
        kinds.Clear();
        kinds.Add(Stages);
        kinds.AddRange(pvpTypes.Where(type => type != ePvPType.TotalServerPvP || hasAllServers).Select(type => (int)type));
        FillKinds(kinds.Select(GetName), Math.Max(0, kinds.IndexOf(World.Settings.GetInt(Key, Stages))));
    }

    protected override void ShowKind(int index)
    {
        World.Settings.SetInt(Key, kinds[index]);
        int current = GetCurrentSeason(kinds[index]);
        ShowSeasons(kinds[index], current, Math.Max(1, current - MaxSeasons + 1));
    }

    protected override void Load(Page page)
    {
        var request = new RequestRankingClass { userID = DataManager.GetUserID(), page = page.Number, seasonCount = page.Season };
        if (page.Kind != Stages)
            request.pvpType = (ePvPType)page.Kind;
        eServerAPIType mode = page.Kind == Stages ? eServerAPIType.StageClearRankingList : eServerAPIType.RankingList;
        Ask<RankingDataClass>(page, mode, request.ToJson(), answer => Fill(page, answer));
    }

    /// <summary>The player stands above all others, whatever the page.</summary>
    void Fill(Page page, RankingDataClass answer)
    {
        RankingInfoClass[] others = answer.rankingList ?? [];
        if (!BeginFilling(page, others.Length, answer.paging))
            return;
        if (others.Length > 0 && answer.myRanking is { ranking: not CommonDefinition.NOT_RANKED } own)
        {
            if (page.Season == GetCurrentSeason(page.Kind))
                KeepStanding(page.Kind == Stages ? ePvPType.Max : (ePvPType)page.Kind, own);
            AddRow(page, own, isMine: true);
        }
        foreach (RankingInfoClass other in others)
            if ((other.userNo, other.mainServer) != (DataManager.GetUserNo(), DataManager.GetMainServer()))
                AddRow(page, other, isMine: false);
        List.Reposition();
    }

    /// <param name="slot">Where the player's own standing is kept.</param>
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
            ? PersonRow.Build(List.Content, List.RowWidth, player.GetUserNo(), player.GetPortrait(), location: "", player.GetNickName(), entry.ranking)
            : PersonRow.Build(List.Content, List.RowWidth, entry.userNo, Util.GetPortrait(entry.portraitIndex),
                location: "", entry.nickName, entry.ranking, entry.mainServer);
        ShowStanding(row, isMine, page.Kind == Stages ? entry.rating.ToNumberFormat() : entry.rating.ToString(), entry.rankGrade);
    }

    static string GetName(int kind) => kind == Stages ? Locale.Text("스테이지 클리어") : Util.GetPvPName((ePvPType)kind);

    static int GetCurrentSeason(int kind) => kind == Stages ? 0 : DataManager.Instance.commonData.pvpInfo.GetCurrentSeasonCount((ePvPType)kind);
}
