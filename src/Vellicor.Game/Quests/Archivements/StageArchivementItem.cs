namespace Vellicor.Game;

/// <summary>A stage of the list, with its reward.</summary>
public sealed class StageArchivementItem : Component
{
    RewardRow row = null!;    // bound by Build
    Archivement2 parent = null!;
    StageClearArchivementInfo archivement = null!;

    internal static StageArchivementItem Build(SceneObject list, Archivement2 parent, StageClearArchivementInfo archivement)
    {
        StageArchivementItem? item = null;
        RewardRow row = RewardRow.Build(list, "받기", rewardCount: 1, hasIcon: true, () => item!.OnClick_GetReward());
        item = row.Object.AddComponent<StageArchivementItem>();
        (item.row, item.parent, item.archivement) = (row, parent, archivement);
        row.ButtonGet.MarkWhile(() => archivement.IsNews);
        row.Icon.SetPicture(Kit.Icons, "flag gold");
        row.Title.Text = $"{Locale.Text("스테이지")} {archivement.stage.ToNumberFormat()}";
        row.ShowRewards(archivement.GetRewardAsset());
        row.Progress.Object.SetActive(true);
        item.UpdateInfo();
        return item;
    }

    public bool CanGetReward() => archivement.IsWaiting;

    public void UpdateInfo()
    {
        int cleared = DataManager.Instance.userData.GetClearedRealMaxStageLevel(eStageMode.Forest);
        row.Progress.Value = (float)cleared / archivement.stage;
        row.Line.Text = $"{cleared.ToNumberFormat()}/{archivement.stage.ToNumberFormat()}";
        row.Icon.SpriteName = archivement.CanGetReward() ? "flag gold" : "flag grey";
        row.ButtonGet.IsEnabled = CanGetReward();
        row.ButtonGet.Kind = CanGetReward() ? "button price" : "button secondary";
        row.ButtonGet.Caption!.Text = Locale.Text(archivement.IsClaimed() ? "완료" : "받기");
    }

    public void OnClick_GetReward()
    {
        SoundManager.PlayButtonClick();
        if (!CanGetReward() || !ArchivementReward.CheckRoom(archivement.GetRewardAsset()))
            return;
        archivement.SetClaimed();
        ArchivementReward.Give(archivement.GetRewardAsset());
        parent.UpdateStageClearArchivementItem();
    }
}
