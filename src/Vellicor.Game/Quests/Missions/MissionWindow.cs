namespace Vellicor.Game;

/// <summary>The window with the beginner's missions that aren't finished yet. Here the player collects the reward of a completed mission.</summary>
public sealed class MissionWindow : Component, iShow, iWindowListener
{
    const int FramesBetweenUpdates = 30;

    const float ListHeight = 680f;

    /// <summary>The height that the button for skipping all missions takes at the window's lower edge.</summary>
    const float FooterHeight = 96f;

    readonly List<MissionRow> rows = [];

    // Build sets these fields.
    ListPanel list = null!;
    KitButton skipButton = null!;

    [Window(eWindowType.Mission)]
    public static SceneObject Build() => Kit.Window<MissionWindow>("초보자 미션", (window, body) =>
    {
        window.list = body.List(ListHeight);
        window.skipButton = body.Button("미션 패스", window.OnClick_MissionPass);
    }, WindowSize.Tall);

    public void Show()
    {
        ShowSkipButton(MissionManager.Instance.CanSkipAllMissions());
        FillList();
    }

    void FillList()
    {
        rows.Clear();
        list.Clear();
        foreach (MissionInfo mission in DataManager.Instance.userData.missionData.missionList)
        {
            // The last entry only marks the end of the missions: it has no task and is finished together with the others.
            bool isEndMarker = mission.missionID == eMissionID.MissionAllClear;
            if (!mission.IsDone && !isEndMarker)
                rows.Add(MissionRow.Build(list.Content, this, mission));
        }
        list.Reposition();
    }

    /// <summary>Shows or hides the button that skips all missions, and makes the window taller or shorter by the button's height.</summary>
    void ShowSkipButton(bool show)
    {
        if (skipButton.Object.ActiveSelf == show)
            return;
        skipButton.Object.SetActive(show);
        Object.GrowWindow(show ? FooterHeight : -FooterHeight);
    }

    /// <summary>Called after a reward was collected: updates the list, or closes the window after the last mission.</summary>
    public void UpdateMissionList()
    {
        if (MissionManager.Instance.AreAllMissionsDone())
        {
            this.CloseContainingWindow(eWindowResult.Close);
            return;
        }
        UpdateRows();
        list.Reposition();
    }

    void UpdateRows()
    {
        foreach (MissionRow row in rows)
            row.UpdateRow();
    }

    /// <summary>Updates the rows, since the battle goes on while the window is open and can complete a mission.</summary>
    protected override void OnFixedStep()
    {
        if (World.EveryFrames(FramesBetweenUpdates))
            UpdateRows();
    }

    public void OnClick_MissionPass()
    {
        SoundManager.PlayButtonClick();
        WindowManager.Instance.Show(this, eWindowType.SimpleConfirm, Locale.Text("정말로 모든 미션을 패스할까요?"));
    }

    public void OnResult(eWindowType windowType, eWindowResult result, SceneObject window)
    {
        if (windowType != eWindowType.SimpleConfirm || result != eWindowResult.Confirm)
            return;
        MissionManager.Instance.SkipAllMissions();
        Toast.Show(eToastMessage.SentItemToMail);
        this.CloseContainingWindow(eWindowResult.Close);
    }
}
