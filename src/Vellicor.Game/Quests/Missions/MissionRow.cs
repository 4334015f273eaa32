/*
 * Shows one mission as a row and hands out its reward on a click. MissionWindow builds the rows,
 * then calls UpdateRow at intervals while it is open and after a reward was collected. A row keeps
 * no copy of the state: each update reads it anew from the mission and from MissionManager.
 */
namespace Vellicor.Game;

/// <summary>A row of the mission window: title and state of a mission, its rewards, and the button that collects them.</summary>
public sealed class MissionRow : Component
{
    const float ButtonWidth = 112f;

    // Build sets these fields.
    ListRow row = null!;
    Label stateLabel = null!;
    KitButton claimButton = null!;
    MissionWindow missionWindow = null!;
    MissionInfo mission = null!;

    internal static MissionRow Build(SceneObject list, MissionWindow missionWindow, MissionInfo mission)
    {
        const long never = long.MaxValue;
        ListRow row = Kit.Row(list, WindowSize.RowWidth);
        MissionRow missionRow = row.Object.AddComponent<MissionRow>();
        missionRow.row = row;
        missionRow.missionWindow = missionWindow;
        missionRow.mission = mission;
        row.AddTitle(mission.title);
        missionRow.stateLabel = row.AddLine();
        foreach (AssetInfoClass reward in mission.rewardList)
        {
            RewardCell cell = row.AddReward();
            cell.AbbreviateFrom = never;
            cell.Init(reward);
        }
        missionRow.claimButton = row.AddButton("받기", missionRow.OnClick_GetReward, ButtonWidth);
        missionRow.claimButton.BackgroundName = "button price";
        // Comes last, because UpdateRow needs the mission, the label and the button.
        missionRow.UpdateRow();
        return missionRow;
    }

    public bool CanGetReward() => mission.completed && !mission.getReward;

    public void UpdateRow()
    {
        // The manager returns Max while a reward waits, so a completed mission isn't current here
        // and needs the separate check below.
        bool isCurrent = MissionManager.Instance.GetCurrentMissionID() == mission.missionID;
        string stateText = isCurrent ? "진행 중" : "대기 중";
        if (CanGetReward())
            stateText = "완료";
        stateLabel.Text = $"[{Locale.Text(stateText)}]";
        row.IsChosen = isCurrent || CanGetReward();
        claimButton.IsEnabled = CanGetReward();
        Object.SetActive(!mission.IsDone);
    }

    public void OnClick_GetReward()
    {
        SoundManager.PlayButtonClick();
        // On failure the method ends before the celebration and the updates, so the row stays as
        // it was.
        if (!mission.TryGiveReward())
        {
            InventoryManager.Instance.OfferToMakeRoom();
            return;
        }

        var celebration = new Celebration(mission.title) { Rewards = mission.rewardList };
        CelebrationScreen.Show(celebration, TellThatRewardHasCome);

        // Must precede the list update, which asks the manager whether a mission is left and which
        // one is current.
        MissionManager.Instance.UpdateCurrentMission();
        missionWindow.UpdateMissionList();
    }

    /// <summary>After the last mission, the message says what leads the player from now on.</summary>
    static void TellThatRewardHasCome()
    {
        const string endOfMissions = "초보자 미션을 모두 완료했습니다!\r\n이제 일일 퀘스트와 빨간 N이 할 일을 알려 줍니다.";
        const float secondsForTwoLines = 6f;

        // Read when the celebration calls back, after the reward was given, so null means that no
        // mission is left.
        bool wasLastMission = DataManager.Instance.userData.missionData.GetCurrentMission() is null;
        if (wasLastMission)
            Toast.Instance.Show(eToastType.NormalMessage, Locale.Text(endOfMissions), userNo: 0, secondsForTwoLines);
        else
            Toast.Show("보상을 받았습니다.");
    }
}
