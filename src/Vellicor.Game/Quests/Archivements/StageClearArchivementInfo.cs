namespace Vellicor.Game;

/// <summary>A reward, given once, for a stage of the Forest.</summary>
public sealed class StageClearArchivementInfo(int stage, AssetInfoClass asset) : StageClearArchivementInfoClass
{
    public int stage { get; } = stage;
    public AssetInfoClass asset { get; } = asset;

    public bool CanGetReward() => DataManager.Instance.userData.GetClearedRealMaxStageLevel(eStageMode.Forest) >= stage;
    public bool IsClaimed() => claimed;
    public void SetClaimed() => claimed = true;
    public AssetInfoClass GetRewardAsset() => asset;
}
