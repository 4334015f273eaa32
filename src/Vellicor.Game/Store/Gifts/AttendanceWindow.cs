namespace Vellicor.Game;

/// <summary>The window with the daily attendance reward and the button that sends it by mail.</summary>
public sealed class AttendanceWindow : Component, iShow
{
    const int FramesBetweenUpdates = 20;
    const float CellSize = 104f, TitleHeight = 36f, InfoHeight = 112f;

    // The method Build sets these fields when it creates the object.
    RewardCell rewardCell = null!;
    Label titleLabel = null!;
    KitButton claimButton = null!;

    [Window(eWindowType.AttendanceReward, HidesAssets = true)]
    public static SceneObject Build() => Kit.Window<AttendanceWindow>("출석 보상", (window, body) =>
    {
        window.titleLabel = Kit.Label(body.Object, body.ReserveBox(TitleHeight), "", Theme.RowTitle, TextAlign.Centre);
        Rect cellBox = body.ReserveBox(CellSize).GetCentred(CellSize, CellSize);
        window.rewardCell = RewardCell.Build(body.Object, cellBox.X, cellBox.Y, CellSize);
        string increaseInfo = Locale.Text("연속 출석 시 보상을 더 많이 받을 수 있습니다.(최대 {0}회차 적용)", CommonDefinition.MAX_ATTENDANCE_COUNT);
        string resetInfo = Locale.Text("연속 출석을 하지 않은 경우 1회차로 리셋됩니다.");
        Kit.Label(body.Object, body.ReserveBox(InfoHeight), $"{increaseInfo}\r\n{resetInfo}", Theme.Hint, TextAlign.Centre, TextFit.Wrap);
        window.claimButton = body.MainButton("메일로 받기", window.OnClick_Get);
    });

    public void Show()
    {
        AttendanceReward attendance = AttendanceReward.Instance;
        titleLabel.Text = attendance.GetRewardTitle();
        rewardCell.Init(Reward.Asset(eAssetType.Jewel, attendance.Jewels));
        claimButton.IsEnabled = attendance.CanGet;
        claimButton.IsLocked = false;
    }

    public void OnClick_Get()
    {
        SoundManager.PlayButtonClick();
        claimButton.IsLocked = true;
        AttendanceReward.Instance.Claim(isGiven =>
        {
            claimButton.IsLocked = false;
            if (isGiven && WindowManager.Instance.IsTopWindow(eWindowType.AttendanceReward))
                this.CloseContainingWindow(eWindowResult.Confirm);
        });
    }

    /// <summary>Disables the button when the reward arrives while the window is open. This happens if the answer to an earlier claim was lost.</summary>
    protected override void OnFrame()
    {
        if (World.EveryFrames(FramesBetweenUpdates))
            claimButton.IsEnabled = AttendanceReward.Instance.CanGet;
    }
}
