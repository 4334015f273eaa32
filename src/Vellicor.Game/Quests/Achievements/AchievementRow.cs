/*
 * Shows one achievement and lets the player claim its reward. Build creates the controls once, and
 * UpdateRow copies the current state of the AchievementInfo into them. The window calls UpdateRow
 * repeatedly while it is open, and a touch on the button calls it after claiming, so the row keeps
 * no progress of its own.
 */
namespace Vellicor.Game;

/// <summary>A row in the window of achievements: a long-term goal with its progress, its reward, and the button that claims the reward.</summary>
public sealed class AchievementRow : Component
{
    internal const float ButtonWidth = 112f, ProgressBarHeight = 26f;

    AchievementInfo achievement = null!;    // assigned by Build
    Sprite icon = null!;
    Label titleLabel = null!;
    ProgressBar progressBar = null!;
    RewardCell rewardCell = null!;
    KitButton claimButton = null!;

    internal static AchievementRow Build(SceneObject list, AchievementInfo achievement)
    {
        // No amount exceeds this threshold, so the reward is written in full.
        const long never = long.MaxValue;
        ListRow row = Kit.Row(list, WindowSize.RowWidth);
        AchievementRow achievementRow = row.Object.AddComponent<AchievementRow>();
        achievementRow.achievement = achievement;
        achievementRow.icon = row.AddIcon(achievement.GetAtlas(), achievement.GetIcon());
        achievementRow.titleLabel = row.AddTitle();
        achievementRow.progressBar = row.AddProgressBar(ProgressBarHeight);
        achievementRow.rewardCell = row.AddReward();
        achievementRow.rewardCell.AbbreviateFrom = never;
        achievementRow.claimButton = row.AddButton("받기", achievementRow.OnClick_GetReward, ButtonWidth);
        achievementRow.claimButton.BackgroundName = "button price";
        // Passed as a function, so the mark can follow the achievement as its count changes.
        achievementRow.claimButton.MarkWhile(() => achievement.HasMark);
        achievementRow.UpdateRow();
        return achievementRow;
    }

    public void UpdateRow()
    {
        icon.SetPicture(achievement.GetAtlas(), achievement.GetIcon());
        titleLabel.Text = achievement.GetTitle();
        progressBar.Value = achievement.GetProgress();
        progressBar.Text = $"{achievement.GetCurrentCount().ToNumberFormat()}/{((long)achievement.GetCountForReward()).ToNumberFormat()}";
        // Read again on each update, because a claimed reward can raise the level and change the
        // next one.
        rewardCell.Init(achievement.GetReward());
        claimButton.IsEnabled = achievement.CanClaim();
        claimButton.Caption!.Text = Locale.Text(GetButtonCaption());
    }

    /// <summary>Returns the Korean text for the button: "done", "claim all" or "claim".</summary>
    string GetButtonCaption()
    {
        // Comes first, because a completed achievement may also be one that claims all at once.
        if (achievement.IsComplete)
            return "완료";
        return achievement.ClaimsAllAtOnce ? "모두 받기" : "받기";
    }

    public void OnClick_GetReward()
    {
        SoundManager.PlayButtonClick();
        // Room is only asked for when something can be claimed. Claim has already lowered the
        // count by the time Give receives the sum.
        if (achievement.CanClaim() && InventoryManager.Instance.RequireRoom([achievement.GetReward()]))
            AchievementReward.Give(achievement.Claim());
        UpdateRow();
    }
}
