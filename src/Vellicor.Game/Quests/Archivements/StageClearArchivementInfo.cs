namespace Vellicor.Game;

/// <summary>The reward for a stage of the Forest. It can be claimed once.</summary>
public sealed class StageClearArchivementInfo(int stage, AssetInfoClass asset) : StageClearArchivementInfoClass
{
    public int stage { get; } = stage;
    public AssetInfoClass asset { get; } = asset;

    /// <summary>Whether the stage is cleared. True also after the reward was claimed.</summary>
    public bool IsStageCleared() => DataManager.Instance.userData.GetHighestStageEver(eStageMode.Forest) >= stage;
    public bool CanGetReward() => IsStageCleared();
    public bool IsClaimed() => claimed;

    /// <summary>Whether the reward can be claimed now.</summary>
    public bool IsWaiting => !claimed && IsStageCleared();

    /// <summary>Whether the player should claim the reward: it is waiting, and there is room for it.</summary>
    public bool HasMark => IsWaiting && InventoryManager.Instance.HasRoom([asset]);
    public void SetClaimed() => claimed = true;
    public AssetInfoClass GetRewardAsset() => asset;
}
