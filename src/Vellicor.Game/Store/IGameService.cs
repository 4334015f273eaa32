namespace Vellicor.Game;

/// <summary>A service of the machine with achievements and leader boards, such as Google Play.</summary>
public interface IGameService
{
    /// <summary>Whether this machine has a service with achievements and leader boards.</summary>
    bool Exists { get; }

    /// <summary>The player's id at the service. Empty if he isn't signed in.</summary>
    string Id { get; }

    /// <summary>The player's name at the service. Empty if he isn't signed in.</summary>
    string Name { get; }

    /// <param name="onEnded">Called once, when the attempt to sign in has succeeded or failed.</param>
    void SignIn(Action onEnded);

    void SignOut();
    void ReportAchievement(string id);
    void ReportScore(string leaderBoard, long score);
    void ShowAchievements();
    void ShowLeaderBoards();
}

/// <summary>Stands for the game service on machines that have none.</summary>
public sealed class NoGameService : IGameService
{
    public bool Exists => false;
    public string Id => "";
    public string Name => "";
    public void SignIn(Action onEnded) => onEnded();
    public void SignOut() { }
    public void ReportAchievement(string id) { }
    public void ReportScore(string leaderBoard, long score) { }
    public void ShowAchievements() { }
    public void ShowLeaderBoards() { }
}
