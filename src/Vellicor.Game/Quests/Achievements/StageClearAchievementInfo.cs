namespace Vellicor.Game;

/// <summary>The reward for a stage of the Forest. It can be claimed once.</summary>
public sealed class StageClearAchievementInfo(int stage, AssetInfoClass asset) : StageClearAchievementInfoClass
{
    public int stage { get; } = stage;
    public AssetInfoClass Reward { get; } = asset;

    /// <summary>Whether the stage is cleared. True also after the reward was claimed.</summary>
    public bool IsStageCleared() => DataManager.Instance.userData.GetHighestStageEver(eStageMode.Forest) >= stage;
    public bool IsClaimed() => claimed;

    public bool CanClaim => !claimed && IsStageCleared();

    /// <summary>Whether the player should claim the reward: it is waiting, and there is room for it.</summary>
    public bool HasMark => CanClaim && InventoryManager.Instance.HasRoom([Reward]);
    public void SetClaimed() => claimed = true;
}
