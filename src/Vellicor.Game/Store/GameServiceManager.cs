namespace Vellicor.Game;

[NotYet]
public sealed class GameServiceManager : SingletonMono_Destroyable<GameServiceManager>
{
    /// <summary>Empty when the player isn't signed in.</summary>
    public string GetID() => "";
    public void ReportArchivement(eArchivementType archivementType) { }
    public void ReportScore(eLeaderBoardType leaderBoardType, long score) { }
}
