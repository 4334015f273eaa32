namespace Vellicor.Game;

/// <summary>The player's ranks, ratings and grades in battles against other players. The server calculates them.</summary>
public sealed partial class UserSaveData : iWWWResult
{
    public eRankGrade GetRankGrade(ePvPType pvpType) => myPvPInfo.grade[(int)pvpType];
    public int GetRanking(ePvPType pvpType) => myPvPInfo.ranking[(int)pvpType];
    public int GetRating(ePvPType pvpType) => myPvPInfo.rating[(int)pvpType];
    public void SetRankGrade(ePvPType pvpType, eRankGrade grade) => myPvPInfo.grade[(int)pvpType] = grade;
    public void SetRanking(ePvPType pvpType, int ranking) => myPvPInfo.ranking[(int)pvpType] = ranking;
    public void SetRating(ePvPType pvpType, int rating) => myPvPInfo.rating[(int)pvpType] = rating;

    /// <summary>The ratio of won battles in whole percent.</summary>
    public int GetWinRate() => Util.GetWinRate(myPvPInfo.totalBattleWin, myPvPInfo.totalBattleLose);

    /// <summary>
    /// Whether the player's ranks can be requested now. During a match they would be wrong, because the server counts the match as lost until its end is
    /// reported.
    /// </summary>
    public static bool CanRequestStanding => GameManager.Instance.GetCurrentGameType() != eGameType.PvP || GameManager.Instance.IsBattleOver();

    public void UpdateMyPvPInfo()
    {
        if (CanRequestStanding)
            WWWManager.Instance.CallServerAPI(this, eServerAPIType.GetMyPvPInfo);
    }

    /// <summary>Clears the player's standing in kinds of matches whose new season has begun.</summary>
    internal void ResetStandings(ePvPType[] kinds)
    {
        foreach (int kind in kinds)
        {
            myPvPInfo.rating[kind] = 0;
            myPvPInfo.ranking[kind] = 0;
            myPvPInfo.grade[kind] = default;
        }
        UpdateMyPvPInfo();
    }

    /// <summary>Stores the ranks, ratings and grades that the server has sent. The player's badge shows the best grade of all seasons.</summary>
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

    /// <summary>
    /// Lengthens the lists of ratings, ranks and grades until they have an element for each kind of match. Lists from an older server or save can be shorter.
    /// </summary>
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
