namespace Vellicor.Game;

/// <summary>
/// Reports achievements and scores to the game service of the machine, such as Google Play. While the player isn't signed in there, reports are ignored.
/// </summary>
public sealed class GameServiceManager : SingletonComponent<GameServiceManager>
{
    /// <summary>The service's ids of the achievements, in the order of <see cref="eAchievementType"/>.</summary>
    static readonly string[] achievements = ["stage_10", "stage_50", "stage_100", "stage_300", "stage_500"];

    /// <summary>The service that gets the player's achievements and scores, such as Google Play. A desktop computer has none.</summary>
    public IGameService Service { get; set; } = new NoGameService();

    /// <summary>Whether the attempt to sign in has ended, successfully or not.</summary>
    public bool HasSignInEnded { get; private set; }

    public void SignIn()
    {
        if (IsSignedIn())
        {
            HasSignInEnded = true;
            return;
        }
        LoadingManager.Instance.SetShowIndicator(show: true, this);
        Service.SignIn(() =>
        {
            HasSignInEnded = true;
            LoadingManager.Instance.SetShowIndicator(show: false, this);
        });
    }

    public void SignOut()
    {
        if (!IsSignedIn())
            return;
        Service.SignOut();
        Toast.Show("구글 플레이에서 로그아웃됐습니다.");
    }

    public bool IsSignedIn() => GetID().Length > 0;

    /// <summary>The player's id at the service. Empty if he isn't signed in.</summary>
    public string GetID() => Service.Id;

    /// <summary>The player's name at the service. Empty if he isn't signed in.</summary>
    public string GetName() => Service.Name;

    public string GetAchievementID(eAchievementType achievementType) =>
        (uint)achievementType < (uint)achievements.Length ? VersionPrefix + achievements[(int)achievementType] : "";

    /// <summary>
    /// The service's id of a leader board. Old and new main servers have different ones, because players of old servers have come much further.
    /// </summary>
    public string GetLeaderBoardID(eLeaderBoardType leaderBoardType)
    {
        if (leaderBoardType != eLeaderBoardType.STAGE_CLEAR_RANKING)
            return "";
        if (DataManager.IsKestrineVersion())
            return VersionPrefix + "stages";
        return DataManager.GetServerGroup() switch
        {
            <= 2 => "stages_1",
            <= 4 => "stages_2",
            _ => "stages_3",
        };
    }

    public string GetRankingID() => GetLeaderBoardID(eLeaderBoardType.STAGE_CLEAR_RANKING);

    public void ReportAchievement(eAchievementType achievementType)
    {
        if (IsSignedIn())
            Service.ReportAchievement(GetAchievementID(achievementType));
    }

    public void ReportScore(eLeaderBoardType leaderBoardType, long score)
    {
        if (IsSignedIn())
            Service.ReportScore(GetLeaderBoardID(leaderBoardType), score);
    }

    public void ShowAchievement() => ShowIfSignedIn(Service.ShowAchievements);
    public void ShowLeaderBoard() => ShowIfSignedIn(Service.ShowLeaderBoards);

    void ShowIfSignedIn(Action show)
    {
        if (IsSignedIn())
            show();
        else
            Toast.Show("구글 플레이 로그인이 필요합니다.");
    }

    /// <summary>
    /// The text with which the ids of achievements and rankings begin. The Kestrine version is another edition of this game. The game service treats it as a
    /// separate game, so it needs ids of its own.
    /// </summary>
    static string VersionPrefix => DataManager.IsKestrineVersion() ? "kestrine_" : "";
}
