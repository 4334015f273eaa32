using System.Runtime.InteropServices;

namespace Vellicor.Game;

/// <summary>A mission of the list, with its rewards.</summary>
public sealed class MissionItem : Component
{
    /// <summary>Players who have cleared this Forest stage need not clear the mission's again.</summary>
    const int StageOfReturned = 30;

    RewardRow row = null!;    // bound by Build
    Mission missionUI = null!;
    MissionInfo mission = null!;

    internal static MissionItem Build(SceneObject list, Mission missionUI, MissionInfo mission)
    {
        MissionItem? item = null;
        RewardRow row = RewardRow.Build(list, "받기", mission.rewardList.Count, hasIcon: false, () => item!.OnClick_GetReward());
        item = row.Object.AddComponent<MissionItem>();
        (item.row, item.missionUI, item.mission) = (row, missionUI, mission);
        row.Title.Text = mission.title;
        row.ShowRewards(CollectionsMarshal.AsSpan(mission.rewardList));
        item.UpdateInfo();
        return item;
    }

    public bool CanGetReward() => mission is { completed: true, getReward: false };

    public void UpdateInfo()
    {
        bool isCurrent = MissionManager.Instance.GetCurrentMissionID() == mission.missionID;
        row.Line.Text = $"[{Locale.Text(CanGetReward() ? "완료" : isCurrent ? "진행중" : "대기중")}]";
        row.IsChosen = isCurrent || CanGetReward();
        row.ButtonGet.IsEnabled = CanGetReward();
        row.ButtonGet.Kind = CanGetReward() ? "button price" : "button secondary";
        Object.SetActive(!mission.IsDone);
    }

    public void OnClick_GetReward()
    {
        SoundManager.PlayButtonClick();
        if (!mission.DoGetReward())
        {
            Toast.Show(eToastMessage.FullInventory);
            return;
        }
        CelebrationScreen.Show(new Celebration(mission.title) { Rewards = mission.rewardList }, () => Toast.Show("보상을 받았습니다."));
        MissionManager missions = MissionManager.Instance;
        missions.UpdateInfo();
        if (missions.GetCurrentMissionID() == eMissionID.StageClear
            && DataManager.Instance.userData.GetClearedRealMaxStageLevel(eStageMode.Forest) >= StageOfReturned)
            missions.SetCompleteCurrentMission(showToolTip: false);
        missionUI.UpdateMissionList();
    }
}
