namespace Vellicor.Game.Tests;

/// <summary>Brings the player to a mission without playing through the earlier missions.</summary>
static class MissionProgress
{
    /// <summary>Makes a mission the current one, and shows it on the main screen.</summary>
    public static void StartMission(eMissionID mission)
    {
        FinishMissionsBefore(mission);
        MissionManager.Instance.UpdateCurrentMission();
    }

    /// <summary>Finishes all missions that come before the given one. The main screen doesn't show the change yet.</summary>
    public static void FinishMissionsBefore(eMissionID goal)
    {
        List<MissionInfo> missions = DataManager.Instance.userData.missionData.missionList;
        foreach (MissionInfo mission in missions.TakeWhile(mission => mission.missionID != goal))
            mission.SetDone();
    }
}
