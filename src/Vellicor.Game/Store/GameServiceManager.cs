namespace Vellicor.Game;

/// <summary>The machine's own game service: sign-in, achievements, leaderboards. Without a sign-in every report is dropped.</summary>
public sealed class GameServiceManager : SingletonMono<GameServiceManager>
{
    /// <summary>What the service's console calls the achievements, in the order of <see cref="eArchivementType"/>.</summary>
    static readonly string[] archivements = ["stage_10", "stage_50", "stage_100", "stage_300", "stage_500"];

    /// <summary>The service of this machine; a desktop has none.</summary>
    public IGameService Service { get; set; } = new NoGameService();

    /// <summary>The sign-in has ended, one way or the other.</summary>
    public bool finishLogin { get; private set; }

    public void Init() => DoLogin();

    public void DoLogin()
    {
        if (Service.Id.Length > 0)
        {
            finishLogin = true;
            return;
        }
        LoadingManager.Instance.SetShowIndicator(true, this);
        Service.SignIn(() =>
        {
            finishLogin = true;
            LoadingManager.Instance.SetShowIndicator(false, this);
        });
    }

    public void DoLogout()
    {
        if (!IsLogon())
            return;
        Service.SignOut();
        Toast.Show("구글 플레이에 로그아웃 됐습니다.");
    }

    public bool IsLogon() => GetID().Length > 0;

    /// <summary>Empty when the player isn't signed in.</summary>
    public string GetID() => Service.Id;

    /// <summary>Empty when the player isn't signed in.</summary>
    public string GetName() => Service.Name;

    public string GetArchivementID(eArchivementType archivementType) =>
        (uint)archivementType < (uint)archivements.Length ? Edition + archivements[(int)archivementType] : "";

    /// <summary>Servers of different age have rankings of their own.</summary>
    public string GetLeaderBoardID(eLeaderBoardType leaderBoardType) => leaderBoardType != eLeaderBoardType.STAGE_CLEAR_RANKING ? ""
        : DataManager.IsKestrineVersion() ? Edition + "stages"
        : DataManager.GetServerGroup() switch { <= 2 => "stages_1", <= 4 => "stages_2", _ => "stages_3" };

    public string GetRankingID() => GetLeaderBoardID(eLeaderBoardType.STAGE_CLEAR_RANKING);

    public void ReportArchivement(eArchivementType archivementType)
    {
        if (IsLogon())
            Service.ReportAchievement(GetArchivementID(archivementType));
    }

    public void ReportScore(eLeaderBoardType leaderBoardType, long score)
    {
        if (IsLogon())
            Service.ReportScore(GetLeaderBoardID(leaderBoardType), score);
    }

    public void ShowArchivement() => ShowOwnScreen(Service.ShowAchievements);
    public void ShowLeaderBoard() => ShowOwnScreen(Service.ShowLeaderBoards);

    void ShowOwnScreen(Action show)
    {
        if (IsLogon())
            show();
        else
            Toast.Show("구글 플레이 로그인이 필요합니다.");
    }

    static string Edition => DataManager.IsKestrineVersion() ? "kestrine_" : "";
}
