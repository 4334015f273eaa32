/*
 * Shows one achievement with its progress and reward, and lets the player claim it. Build creates
 * the controls and connects them to the ArchivementInfo, which holds all the state; UpdateInfo
 * copies that state to the controls. A click claims, pays and then refreshes the row.
 */
namespace Vellicor.Game;

/// <summary>The row of an achievement.</summary>
public sealed class ArchivementItem : Component
{
    const float ButtonWidth = 112f;

    ArchivementInfo archivement = null!;    // assigned by Build
    Sprite icon = null!;
    Label title = null!, count = null!;
    ProgressBar progress = null!;
    RewardCell reward = null!;
    KitButton claimButton = null!;

    internal static ArchivementItem Build(SceneObject list, ArchivementInfo archivement)
    {
        // Puts the limit for abbreviations out of reach. It is set before UpdateInfo first fills
        // the reward cell.
        const long never = long.MaxValue;
        ListRow row = Kit.Row(list, WindowSize.RowWidth);
        ArchivementItem item = row.Object.AddComponent<ArchivementItem>();
        item.archivement = archivement;
        item.icon = row.AddIcon(archivement.GetAtlas(), archivement.GetIcon());
        item.title = row.AddTitle();
        item.count = row.AddLine();
        item.progress = row.AddProgressBar();
        item.reward = row.AddReward();
        item.reward.AbbreviateFrom = never;
        item.claimButton = row.AddButton("받기", item.OnClick_GetReward, ButtonWidth);
        item.claimButton.MarkWhile(() => archivement.HasMark);
        item.UpdateInfo();
        return item;
    }

    /// <summary>
    /// Icon, title and reward are set again each time because they can change with the level, as
    /// the island's picture does.
    /// </summary>
    public void UpdateInfo()
    {
        icon.SetPicture(archivement.GetAtlas(), archivement.GetIcon());
        title.Text = archivement.GetTitle();
        count.Text = $"{archivement.GetCurrentCount().ToNumberFormat()}/{((long)archivement.GetCountForReward()).ToNumberFormat()}";
        progress.Value = archivement.GetProgress();
        reward.Init(archivement.GetReward());
        // Room in the bag plays no part here, unlike for the mark. With a full bag the button
        // still works, and the click explains the problem.
        claimButton.IsEnabled = archivement.CanReward();
        claimButton.BackgroundName = archivement.CanReward() ? "button price" : "button secondary";
        claimButton.Caption!.Text = Locale.Text(GetButtonCaption());
    }

    /// <summary>Returns the source text for the button: "done", "claim all" or "claim".</summary>
    string GetButtonCaption()
    {
        if (archivement.IsComplete)
            return "완료";
        return archivement.ClaimsAllAtOnce ? "모두 받기" : "받기";
    }

    public void OnClick_GetReward()
    {
        SoundManager.PlayButtonClick();
        // Without a claim CheckRoom isn't reached, so no message appears. DoClaim takes the count
        // off before Give pays.
        if (archivement.CanReward() && ArchivementReward.CheckRoom(archivement.GetReward()))
            ArchivementReward.Give(archivement.DoClaim());
        UpdateInfo();
    }
}
