namespace Vellicor.Game;

/// <summary>
/// How windows and screens take part in the beginner's missions: they point at the control that a mission needs, and report what the player has done.
/// </summary>
static class MissionSteps
{
    /// <summary>Reports that the player has done what a mission asks for. While another mission is current, this is only remembered.</summary>
    /// <returns>Whether this has completed the current mission.</returns>
    public static bool CompleteIfCurrent(this MissionManager missions, eMissionID mission)
    {
        if (missions.GetCurrentMissionID() != mission)
        {
            DataManager.Instance.userData.missionData.RememberEarlyTask(mission);
            return false;
        }
        SelectArrow.Instance.Hide();
        missions.CompleteCurrentMission(showsToast: true);
        return true;
    }

    /// <summary>Points the arrow at a control if this mission is the current one.</summary>
    public static void ShowArrowIfCurrent(this MissionManager missions, eMissionID mission, SceneObject control)
    {
        if (missions.GetCurrentMissionID() == mission)
            SelectArrow.Instance.PointTo(control);
    }
}
