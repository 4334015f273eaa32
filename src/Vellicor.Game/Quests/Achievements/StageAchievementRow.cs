/*
 * Shows one stage reward and lets the player claim it once. Build sets the title and reward, which
 * don't change; UpdateRow refreshes the progress, flag and button from the highest stage ever
 * cleared in the Forest. A claim goes through the StageClearAchievementInfo and AchievementReward,
 * then back to the window, which refreshes the stage rows.
 */
namespace Vellicor.Game;

/// <summary>A row in the window of achievements: a stage of the Forest with its reward, and the button that claims the reward.</summary>
public sealed class StageAchievementRow : Component
{
    AchievementWindow achievementWindow = null!;    // assigned by Build
    StageClearAchievementInfo achievement = null!;
    Sprite flag = null!;
    ProgressBar progressBar = null!;
    KitButton claimButton = null!;

    internal static StageAchievementRow Build(SceneObject list, AchievementWindow achievementWindow, StageClearAchievementInfo achievement)
    {
        const long never = long.MaxValue;
        ListRow row = Kit.Row(list, WindowSize.RowWidth);
        StageAchievementRow stageAchievementRow = row.Object.AddComponent<StageAchievementRow>();
        stageAchievementRow.achievementWindow = achievementWindow;
        stageAchievementRow.achievement = achievement;
        stageAchievementRow.flag = row.AddIcon("flag gold");
        row.AddTitle($"{Locale.Text("스테이지")} {achievement.stage.ToNumberFormat()}");
        stageAchievementRow.progressBar = row.AddProgressBar(AchievementRow.ProgressBarHeight);
        RewardCell reward = row.AddReward();
        reward.AbbreviateFrom = never;
        reward.Init(achievement.Reward);
        stageAchievementRow.claimButton = row.AddButton("받기", stageAchievementRow.OnClick_GetReward, AchievementRow.ButtonWidth);
        stageAchievementRow.claimButton.BackgroundName = "button price";
        stageAchievementRow.claimButton.MarkWhile(() => achievement.HasMark);
        stageAchievementRow.UpdateRow();
        return stageAchievementRow;
    }

    public void UpdateRow()
    {
        int highestStageEver = DataManager.Instance.userData.GetHighestStageEver(eStageMode.Forest);
        int neededStage = achievement.stage;
        // The cast avoids integer division: stage 30 of 50 gives 0.6 and not 0.
        progressBar.Value = (float)highestStageEver / neededStage;
        // The text stops at the target: with stage 120 cleared, the row for stage 100 shows
        // 100/100.
        progressBar.Text = $"{Math.Min(highestStageEver, neededStage).ToNumberFormat()}/{neededStage.ToNumberFormat()}";
        // The flag depends on the cleared stage alone, so it stays gold after the claim.
        flag.SpriteName = achievement.IsStageCleared() ? "flag gold" : "flag grey";
        claimButton.IsEnabled = achievement.CanClaim;
        // A disabled button thus has two captions: "done" after the claim, and "claim" while the
        // stage isn't cleared yet.
        claimButton.Caption!.Text = Locale.Text(achievement.IsClaimed() ? "완료" : "받기");
    }

    public void OnClick_GetReward()
    {
        SoundManager.PlayButtonClick();
        // Without enough room nothing is marked as claimed, so the reward keeps waiting.
        if (!achievement.CanClaim || !InventoryManager.Instance.RequireRoom([achievement.Reward]))
            return;
        // Marked before the reward is handed out, so that CanClaim is already false when Give
        // runs.
        achievement.SetClaimed();
        AchievementReward.Give(achievement.Reward);
        achievementWindow.UpdateStageRows();
    }
}
