namespace Vellicor.Game;

/// <summary>The player's standing against others, as the server counts it.</summary>
public sealed partial class UserSaveData : iWWWResult
{
    public eRankGrade GetRankGrade(ePvPType pvpType) => myPvPInfo.grade[(int)pvpType];
    public int GetRanking(ePvPType pvpType) => myPvPInfo.ranking[(int)pvpType];
    public int GetRating(ePvPType pvpType) => myPvPInfo.rating[(int)pvpType];
    public void SetRankGrade(ePvPType pvpType, eRankGrade grade) => myPvPInfo.grade[(int)pvpType] = grade;
    public void SetRanking(ePvPType pvpType, int ranking) => myPvPInfo.ranking[(int)pvpType] = ranking;
    public void SetRating(ePvPType pvpType, int rating) => myPvPInfo.rating[(int)pvpType] = rating;

    /// <summary>In whole percent.</summary>
    public int GetWinRate() => Util.GetWinRate(myPvPInfo.totalBattleWin, myPvPInfo.totalBattleLose);

    /// <summary>Not during a match: until its end is reported the server counts it as lost.</summary>
    public static bool CanAskForStanding => GameManager.Instance.GetCurrentGameType() != eGameType.PvP || GameManager.Instance.IsFinishedBattle();

    public void UpdateMyPvPInfo()
    {
        if (CanAskForStanding)
            WWWManager.Instance.CallServerAPI(this, eServerAPIType.GetMyPvPInfo);
    }

    /// <summary>What the player has reached in the seasons before is no standing in these.</summary>
    internal void BeginSeasons(ePvPType[] kinds)
    {
        foreach (int kind in kinds)
            (myPvPInfo.rating[kind], myPvPInfo.ranking[kind], myPvPInfo.grade[kind]) = (0, 0, default);
        UpdateMyPvPInfo();
    }

    /// <summary>The badge is that of the best season, be it the running one.</summary>
    public void SetMyPvPInfo(MyPvPInfoClass standing)
    {
        myPvPInfo = standing;
        FillMissingKinds(myPvPInfo);
        if (GetRankGrade(ePvPType.Season) > badgeLevel)
            badgeLevel = GetRankGrade(ePvPType.Season);
    }

    public void OnResult(eServerAPIType apiType, eServerResult result, object data)
    {
        if (apiType == eServerAPIType.GetMyPvPInfo && result == eServerResult.OK)
            SetMyPvPInfo((MyPvPInfoClass)data);
    }

    /// <summary>Every kind of match has its place, also when the sender knows fewer.</summary>
    static void FillMissingKinds(MyPvPInfoClass standing)
    {
        int kinds = new MyPvPInfoClass().rating.Length;
        if (standing.rating.Length < kinds)
            Array.Resize(ref standing.rating, kinds);
        if (standing.ranking.Length < kinds)
            Array.Resize(ref standing.ranking, kinds);
        if (standing.grade.Length < kinds)
            Array.Resize(ref standing.grade, kinds);
    }
}
