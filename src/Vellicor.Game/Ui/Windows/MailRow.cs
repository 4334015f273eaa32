namespace Vellicor.Game;

/// <summary>A row for a mail: its title, its rewards, and a button that takes them.</summary>
public sealed class MailRow : Component
{
    const float ButtonWidth = 112f;

    readonly List<RewardCell> rewardCells = [];

    // Build creates the component and sets the fields up to the next empty line. They are never null afterwards.
    MailBox window = null!;

    /// <summary>
    /// The sum of all amounts that the row shows. When the mail contains another sum, the game has added rewards to it, and the row must be updated.
    /// </summary>
    long shownAmount;

    internal MailInfo Mail { get; private set; } = null!;

    public static MailRow Build(SceneObject list, MailBox mailBox, MailInfo mail)
    {
        ListRow row = Kit.Row(list, WindowSize.RowWidth);
        MailRow mailRow = row.Object.AddComponent<MailRow>();
        mailRow.window = mailBox;
        mailRow.Mail = mail;

        Label title = row.AddTitle(mail.GetTranslatedTitle());
        title.HasMarkup = false;    // The title may contain the name of a player, who could have put markup into it.
        for (int i = 0; i < MailInfo.MaxRewards; i++)
            mailRow.rewardCells.Add(row.AddReward());
        KitButton takeButton = row.AddButton("받기", mailRow.OnClick_Take, ButtonWidth);
        takeButton.AcceptsRapidClicks = true;    // The next mail moves under the pointer, and the player wants to take it too.

        mailRow.UpdateRewards();
        return mailRow;
    }

    public void OnClick_Take()
    {
        SoundManager.PlayButtonClick();
        window.TakeRewards([this]);
    }

    /// <summary>Updates the rewards when the game has added some to this mail.</summary>
    internal void UpdateIfChanged()
    {
        if (shownAmount != GetTotalAmount())
            UpdateRewards();
    }

    long GetTotalAmount() => Mail.assetList.Sum(reward => reward.amount);

    /// <summary>Shows the rewards that are left in the mail.</summary>
    internal void UpdateRewards()
    {
        shownAmount = GetTotalAmount();
        for (int i = 0; i < MailInfo.MaxRewards; i++)
        {
            bool hasReward = i < Mail.assetList.Count;
            rewardCells[i].SetActive(hasReward);
            if (hasReward)
                rewardCells[i].Init(Mail.assetList[i]);
        }
    }
}
