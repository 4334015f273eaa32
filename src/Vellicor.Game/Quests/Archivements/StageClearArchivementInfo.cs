namespace Vellicor.Game;

/// <summary>A reward, given once, for a stage of the Forest.</summary>
public sealed class StageClearArchivementInfo(int stage, AssetInfoClass asset) : StageClearArchivementInfoClass
{
    public int stage { get; } = stage;
    public AssetInfoClass asset { get; } = asset;

    /// <summary>The stage is cleared, also when the reward was taken long ago.</summary>
    public bool CanGetReward() => DataManager.Instance.userData.GetClearedRealMaxStageLevel(eStageMode.Forest) >= stage;
    public bool IsClaimed() => claimed;
    public bool IsWaiting => !claimed && CanGetReward();
    public bool IsNews => IsWaiting && InventoryManager.Instance.HasRoom([asset]);
    public void SetClaimed() => claimed = true;
    public AssetInfoClass GetRewardAsset() => asset;
}
