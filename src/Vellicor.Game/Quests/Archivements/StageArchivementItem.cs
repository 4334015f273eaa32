/*
 * Shows one stage of the Forest with its one-time reward and lets the player claim it. Build fills
 * in what stays fixed, and UpdateInfo sets what depends on the highest stage and on the claim.
 * After a claim the refresh goes through the parent window, not through this row alone.
 */
namespace Vellicor.Game;

/// <summary>The row of a stage with its reward.</summary>
public sealed class StageArchivementItem : Component
{
    const float ButtonWidth = 112f;

    Archivement2 parent = null!;    // assigned by Build
    StageClearArchivementInfo archivement = null!;
    Sprite flag = null!;
    Label count = null!;
    ProgressBar progress = null!;
    KitButton claimButton = null!;

    internal static StageArchivementItem Build(SceneObject list, Archivement2 parent, StageClearArchivementInfo archivement)
    {
        const long never = long.MaxValue;
        ListRow row = Kit.Row(list, WindowSize.RowWidth);
        StageArchivementItem item = row.Object.AddComponent<StageArchivementItem>();
        item.parent = parent;
        item.archivement = archivement;
        item.flag = row.AddIcon("flag gold");
        row.AddTitle($"{Locale.Text("스테이지")} {archivement.stage.ToNumberFormat()}");
        item.count = row.AddLine();
        item.progress = row.AddProgressBar();
        RewardCell reward = row.AddReward();
        reward.AbbreviateFrom = never;
        // Set only here and not in UpdateInfo, because the reward of a stage doesn't change.
        reward.Init(archivement.Reward);
        item.claimButton = row.AddButton("받기", item.OnClick_GetReward, ButtonWidth);
        item.claimButton.MarkWhile(() => archivement.HasMark);
        item.UpdateInfo();
        return item;
    }

    public bool IsRewardWaiting() => archivement.IsWaiting;

    public void UpdateInfo()
    {
        int highestStageEver = DataManager.Instance.userData.GetHighestStageEver(eStageMode.Forest);
        int neededStage = archivement.stage;
        // The cast keeps the fraction, which an integer division would drop.
        progress.Value = (float)highestStageEver / neededStage;
        // Capped at the needed stage: a player who has reached 250 sees 100/100 for stage 100.
        count.Text = $"{Math.Min(highestStageEver, neededStage).ToNumberFormat()}/{neededStage.ToNumberFormat()}";
        // The flag stays gold after the claim, while the button works only until then.
        flag.SpriteName = archivement.IsStageCleared() ? "flag gold" : "flag grey";
        claimButton.IsEnabled = IsRewardWaiting();
        claimButton.BackgroundName = IsRewardWaiting() ? "button price" : "button secondary";
        claimButton.Caption!.Text = Locale.Text(archivement.IsClaimed() ? "완료" : "받기");
    }

    public void OnClick_GetReward()
    {
        SoundManager.PlayButtonClick();
        // Stops before anything is recorded, so with a full bag the reward stays waiting and can
        // be claimed later.
        if (!IsRewardWaiting() || !ArchivementReward.CheckRoom(archivement.Reward))
            return;
        // Recorded before the payment, so that another click finds nothing waiting.
        archivement.SetClaimed();
        ArchivementReward.Give(archivement.Reward);
        parent.UpdateStageClearArchivementItem();
    }
}
