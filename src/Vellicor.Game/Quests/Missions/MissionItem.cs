/*
 * Shows one mission as a row with its state, its rewards and a button to claim them. Build fills
 * the fields and then calls UpdateInfo, which derives the row's look from the mission's flags and
 * the manager's current mission. A successful claim moves the manager on to the next mission
 * before the window refreshes its rows.
 */
namespace Vellicor.Game;

/// <summary>A mission of the list, with its rewards.</summary>
public sealed class MissionItem : Component
{
    /// <summary>Players who have cleared this Forest stage need not clear the mission's again.</summary>
    const int StageOfReturned = 30;

    const float ButtonWidth = 112f;

    ListRow row = null!;    // bound by Build
    Label state = null!;
    KitButton claimButton = null!;
    Mission missionUI = null!;
    MissionInfo mission = null!;

    internal static MissionItem Build(SceneObject list, Mission missionUI, MissionInfo mission)
    {
        ListRow row = Kit.Row(list, WindowSize.RowWidth);
        MissionItem item = row.Object.AddComponent<MissionItem>();
        item.row = row;
        item.missionUI = missionUI;
        item.mission = mission;
        row.AddTitle(mission.title);
        item.state = row.AddLine();
        foreach (AssetInfoClass reward in mission.rewardList)
        {
            MailBoxAssetItem cell = row.AddReward();
            cell.AbbreviateFrom = long.MaxValue;
            cell.Init(reward);
        }
        item.claimButton = row.AddButton("받기", item.OnClick_GetReward, ButtonWidth);
        item.UpdateInfo();
        return item;
    }

    public bool CanGetReward() => mission is { completed: true, getReward: false };

    public void UpdateInfo()
    {
        // The manager returns Max while a reward waits, so a completed mission doesn't count as
        // current here, and CanGetReward has to highlight its row.
        bool isCurrent = MissionManager.Instance.GetCurrentMissionID() == mission.missionID;
        state.Text = $"[{Locale.Text(CanGetReward() ? "완료" : isCurrent ? "진행중" : "대기중")}]";
        row.IsChosen = isCurrent || CanGetReward();
        claimButton.IsEnabled = CanGetReward();
        claimButton.Kind = CanGetReward() ? "button price" : "button secondary";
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
        // Until this call the manager still holds the mission just paid. The check below and
        // UpdateMissionList need the next one, or null after the last.
        missions.UpdateInfo();
        // With Forest stage 30 cleared, the stage mission is completed here and its reward can be
        // claimed at once; with 29 this step changes nothing.
        if (missions.GetCurrentMissionID() == eMissionID.StageClear
            && DataManager.Instance.userData.GetClearedRealMaxStageLevel(eStageMode.Forest) >= StageOfReturned)
            missions.SetCompleteCurrentMission(showToolTip: false);
        missionUI.UpdateMissionList();
    }
}
