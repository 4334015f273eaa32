namespace Vellicor.Game;

/// <summary>The window with the daily attendance reward and the button that sends it by mail.</summary>
public sealed class AttendanceWindow : Component, iShow
{
    const int FramesBetweenUpdates = 20;
    const float CellSize = 104f, CellPitch = 128f, TitleHeight = 36f, InfoHeight = 112f;

    /// <summary>The cells for the jewels and for the gold, which only some guilds give.</summary>
    readonly RewardCell[] rewardCells = new RewardCell[2];

    // The method Build sets these fields when it creates the object.
    Rect rewardsBox;
    Label titleLabel = null!;
    KitButton claimButton = null!;

    [Window(eWindowType.AttendanceReward, HidesAssets = true)]
    public static SceneObject Build() => Kit.Window<AttendanceWindow>("출석 보상", (window, body) =>
    {
        window.titleLabel = Kit.Label(body.Object, body.ReserveBox(TitleHeight), "", Theme.RowTitle, TextAlign.Centre);
        window.rewardsBox = body.ReserveBox(CellSize);
        for (int i = 0; i < window.rewardCells.Length; i++)
            window.rewardCells[i] = RewardCell.Build(body.Object, window.rewardsBox.X, window.rewardsBox.Y, CellSize);
        string increaseInfo = Locale.Text("연속 출석 시 보상을 더 많이 받을 수 있습니다.(최대 {0}회차 적용)", CommonDefinition.MAX_ATTENDANCE_COUNT);
        string resetInfo = Locale.Text("연속 출석을 하지 않은 경우 1회차로 리셋됩니다.");
        Kit.Label(body.Object, body.ReserveBox(InfoHeight), $"{increaseInfo}\r\n{resetInfo}", Theme.Hint, TextAlign.Centre, TextFit.Wrap);
        window.claimButton = body.MainButton("메일로 받기", window.OnClick_Get);
    });

    public void Show()
    {
        AttendanceReward attendance = AttendanceReward.Instance;
        titleLabel.Text = attendance.GetRewardTitle();
        ShowRewards(attendance.Rewards);
        claimButton.IsEnabled = attendance.CanGet;
        claimButton.IsLocked = false;
    }

    /// <summary>Shows the rewards side by side in the middle of the window.</summary>
    void ShowRewards(List<AssetInfoClass> rewards)
    {
        float width = (rewards.Count - 1) * CellPitch + CellSize;
        float left = rewardsBox.GetCentred(width, CellSize).X;
        for (int i = 0; i < rewardCells.Length; i++)
        {
            bool isUsed = i < rewards.Count;
            rewardCells[i].SetActive(isUsed);
            if (!isUsed)
                continue;
            rewardCells[i].Init(rewards[i]);
            rewardCells[i].Object.X = left + i * CellPitch;
        }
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
