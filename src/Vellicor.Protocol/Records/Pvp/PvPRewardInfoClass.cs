namespace Roveru77;

/// <summary>Rewards of the seasons. Entries go by ePvPType less 1: Normal has none.</summary>
public class PvPRewardInfoClass
{
    public PvPRewardRanking?[] rankingList = new PvPRewardRanking?[7];
}

public class PvPRewardRanking
{
    public PvPRewardAsset?[] rewardItem = new PvPRewardAsset?[10];
}

public class PvPRewardAsset
{
    public int tier;
    public eAssetType[] asset = new eAssetType[2];
    public int[] amount = new int[2];
}
