namespace Vellicor.Game;

[NotYet]
public sealed class MissionManager : SingletonMono_Destroyable<MissionManager>
{
    /// <summary>Max when no mission runs.</summary>
    public eMissionID GetCurrentMissionID() => eMissionID.Max;
    public void SetCompleteCurrentMission(bool showToolTip) { }
}
