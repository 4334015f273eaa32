namespace Vellicor.Game;

/// <summary>A machine's own game service.</summary>
public interface IGameService
{
    /// <summary>False on machines that have none; then nothing names it.</summary>
    bool Exists { get; }
    /// <summary>The signed-in player's id, else empty.</summary>
    string Id { get; }
    /// <summary>That player's name, else empty.</summary>
    string Name { get; }
    /// <param name="ended">Called once, whatever the outcome.</param>
    void SignIn(Action ended);
    void SignOut();
    void ReportAchievement(string id);
    void ReportScore(string leaderBoard, long score);
    void ShowAchievements();
    void ShowLeaderBoards();
}

public sealed class NoGameService : IGameService
{
    public bool Exists => false;
    public string Id => "";
    public string Name => "";
    public void SignIn(Action ended) => ended();
    public void SignOut() { }
    public void ReportAchievement(string id) { }
    public void ReportScore(string leaderBoard, long score) { }
    public void ShowAchievements() { }
    public void ShowLeaderBoards() { }
}
