/*
 * Lists the unfinished missions with their rewards and offers to pass them all at once. Build
 * creates the window and binds its parts, and Show refills the list from the player's data. A row
 * that has paid its reward calls UpdateMissionList, which refreshes the rows or closes the window.
 * The pass button asks first, and the answer comes back through OnResult.
 */
namespace Vellicor.Game;

/// <summary>The beginner's missions that are left. The one that is done pays here.</summary>
public sealed class Mission : Component, iShow, iMessageBox
{
    const float ListHeight = 680f, FooterRoom = 96f;

    readonly List<MissionItem> missionList = [];
    ListPanel list = null!;    // bound by Build
    KitButton passButton = null!;

    [Window(eMessageBoxType.Mission)]
    public static SceneObject Build() => Kit.Window<Mission>("초보자 미션", (window, body) =>
    {
        window.list = body.List(ListHeight);
        body.Button("미션 패스", window.OnClick_MissionPass, button => window.passButton = button);
    }, WindowSize.Tall);

    public void Show()
    {
        ShowPassButton(MissionManager.Instance.CanPassableQuest());
        missionList.Clear();
        list.Clear();
        foreach (MissionInfo mission in DataManager.Instance.userData.missionData.missionList)
            if (!mission.IsDone && mission.missionID != eMissionID.MissionAllClear)    // it ends with the others, unpaid
                missionList.Add(MissionItem.Build(list.Content, this, mission));
        list.Reposition();
    }

    /// <summary>Without the button the window is shorter.</summary>
    void ShowPassButton(bool show)
    {
        // GrowWindow takes a difference, so it may run only when the button's visibility changes.
        // Showing the window twice without the button shrinks it by 96 once, not by 192.
        if (passButton.Object.ActiveSelf == show)
            return;
        passButton.Object.SetActive(show);
        Object.GrowWindow(show ? FooterRoom : -FooterRoom);
    }

    /// <summary>A reward was taken. After the last one there is nothing left to show.</summary>
    public void UpdateMissionList()
    {
        if (MissionManager.Instance.CompletedAllMission())
        {
            this.CloseContainingWindow(eMessageBoxResult.Close);
            return;
        }
        // Rows of paid missions stay in missionList and hide themselves in UpdateInfo, so the list
        // is laid out again afterwards.
        foreach (MissionItem item in missionList)
            item.UpdateInfo();
        list.Reposition();
    }

    public void OnClick_MissionPass()
    {
        SoundManager.PlayButtonClick();
        MessageBoxManager.Instance.Show(this, eMessageBoxType.SimpleConfirm, Locale.Text("정말로 모든 미션을 패스할까요?"));
    }

    public void OnResult(eMessageBoxType messageBoxType, eMessageBoxResult result, SceneObject window)
    {
        // Any answer but the confirmation leaves the missions as they are.
        if (messageBoxType != eMessageBoxType.SimpleConfirm || result != eMessageBoxResult.Confirm)
            return;
        MissionManager.Instance.PassAllMission();
        Toast.Show(eToastMessage.SentItemToMail);
        this.CloseContainingWindow(eMessageBoxResult.Close);
    }
}
