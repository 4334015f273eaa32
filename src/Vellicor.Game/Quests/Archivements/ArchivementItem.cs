namespace Vellicor.Game;

/// <summary>A long-term goal of the list.</summary>
public sealed class ArchivementItem : Component
{
    RewardRow row = null!;    // bound by Build
    ArchivementInfo archivement = null!;

    internal static ArchivementItem Build(SceneObject list, ArchivementInfo archivement)
    {
        ArchivementItem? item = null;
        RewardRow row = RewardRow.Build(list, "받기", rewardCount: 1, hasIcon: true, () => item!.OnClick_GetReward());
        item = row.Object.AddComponent<ArchivementItem>();
        (item.row, item.archivement) = (row, archivement);
        row.ButtonGet.MarkWhile(() => archivement.HasMark);
        row.Progress.Object.SetActive(true);
        item.UpdateInfo();
        return item;
    }

    public void UpdateInfo()
    {
        row.Icon.SetPicture(archivement.GetAtlas(), archivement.GetIcon());
        row.Title.Text = archivement.GetTitle();
        row.Line.Text = $"{archivement.GetCurrentCount().ToNumberFormat()}/{((long)archivement.GetMaxCount()).ToNumberFormat()}";
        row.Progress.Value = archivement.GetProgress();
        row.ShowRewards(archivement.GetReward());
        row.ButtonGet.IsEnabled = archivement.CanReward();
        row.ButtonGet.Kind = archivement.CanReward() ? "button price" : "button secondary";
        row.ButtonGet.Caption!.Text = Locale.Text(archivement.IsComplete ? "완료" : archivement.CanGetOneButton() ? "모두 받기" : "받기");
    }

    public void OnClick_GetReward()
    {
        SoundManager.PlayButtonClick();
        if (archivement.CanReward() && ArchivementReward.CheckRoom(archivement.GetReward()))
            ArchivementReward.Give(archivement.DoClaim());
        UpdateInfo();
    }
}
