using Roveru77;

namespace Vellicor.Game;

/// <summary>One of the tasks that lead a new player through the game.</summary>
public sealed class MissionInfo(eMissionID missionID, string title, params List<AssetInfoClass> rewardList) : MissionInfoClass
{
    /// <summary>The stage that a mission asks for; its number takes the place of {0} in the title.</summary>
    public const int StageToClear = 20;

    public eMissionID missionID { get; } = missionID;
    public string title { get; } = string.Format(Locale.Text(title), StageToClear);
    public List<AssetInfoClass> rewardList { get; } = rewardList;

    public bool IsDone => completed && getReward;

    public void SetDone() => completed = getReward = true;
}
