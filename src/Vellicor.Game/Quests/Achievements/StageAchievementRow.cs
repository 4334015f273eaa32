namespace Vellicor.Game;

/// <summary>The row of a stage with its reward.</summary>
public sealed class StageAchievementRow : Component
{
    AchievementWindow parent = null!;    // assigned by Build
    StageClearAchievementInfo achievement = null!;
    Sprite flag = null!;
    ProgressBar progress = null!;
    KitButton claimButton = null!;

    internal static StageAchievementRow Build(SceneObject list, AchievementWindow parent, StageClearAchievementInfo achievement)
    {
        const long never = long.MaxValue;
        ListRow row = Kit.Row(list, WindowSize.RowWidth);
        StageAchievementRow stageAchievementRow = row.Object.AddComponent<StageAchievementRow>();
        stageAchievementRow.parent = parent;
        stageAchievementRow.achievement = achievement;
        stageAchievementRow.flag = row.AddIcon("flag gold");
        row.AddTitle($"{Locale.Text("스테이지")} {achievement.stage.ToNumberFormat()}");
        stageAchievementRow.progress = row.AddProgressBar(AchievementRow.ProgressBarHeight);
        RewardCell reward = row.AddReward();
        reward.AbbreviateFrom = never;
        reward.Init(achievement.Reward);
        stageAchievementRow.claimButton = row.AddButton("받기", stageAchievementRow.OnClick_GetReward, AchievementRow.ButtonWidth);
        stageAchievementRow.claimButton.MarkWhile(() => achievement.HasMark);
        stageAchievementRow.UpdateInfo();
        return stageAchievementRow;
    }

    public bool IsRewardWaiting() => achievement.IsWaiting;

    public void UpdateInfo()
    {
        int highestStageEver = DataManager.Instance.userData.GetHighestStageEver(eStageMode.Forest);
        int neededStage = achievement.stage;
        progress.Value = (float)highestStageEver / neededStage;
        progress.Text = $"{Math.Min(highestStageEver, neededStage).ToNumberFormat()}/{neededStage.ToNumberFormat()}";
        flag.SpriteName = achievement.IsStageCleared() ? "flag gold" : "flag grey";
        claimButton.IsEnabled = IsRewardWaiting();
        claimButton.BackgroundName = IsRewardWaiting() ? "button price" : "button secondary";
        claimButton.Caption!.Text = Locale.Text(achievement.IsClaimed() ? "완료" : "받기");
    }

    public void OnClick_GetReward()
    {
        SoundManager.PlayButtonClick();
        if (!IsRewardWaiting() || !InventoryManager.Instance.RequireRoom([achievement.Reward]))
            return;
        achievement.SetClaimed();
        AchievementReward.Give(achievement.Reward);
        parent.UpdateStageClearAchievementItem();
    }
}
