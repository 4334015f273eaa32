namespace Vellicor.Game;

/// <summary>What a screen does for the beginner's missions: shows the way, and takes the news.</summary>
static class MissionSteps
{
    /// <summary>The player did what this mission asks for.</summary>
    /// <returns>False while another one is current: then nothing has happened.</returns>
    public static bool CompleteIfCurrent(this MissionManager missions, eMissionID mission)
    {
        if (missions.GetCurrentMissionID() != mission)
            return false;
        SelectArrow.Instance.DoHide();
        missions.SetCompleteCurrentMission(showToolTip: true);
        return true;
    }

    /// <summary>Points at a window's control while this mission is current.</summary>
    public static void ShowArrowIfCurrent(this MissionManager missions, eMissionID mission, SceneObject control)
    {
        if (missions.GetCurrentMissionID() == mission)
            SelectArrow.Instance.DoShow(control);
    }
}
