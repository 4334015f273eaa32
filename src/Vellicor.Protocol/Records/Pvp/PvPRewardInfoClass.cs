namespace Roveru77;

/// <summary>Rewards at the end of a PvP season. The array is indexed by ePvPType minus 1, because the type Normal has no seasons.</summary>
public class PvPRewardInfoClass
{
    public PvPRewardRanking?[] rankingList = new PvPRewardRanking?[7];
}

public class PvPRewardRanking
{
    /// <summary>The rewards from the best tier of ranks to the worst.</summary>
    public PvPRewardAsset?[] rewardItem = new PvPRewardAsset?[10];
}

public class PvPRewardAsset
{
    /// <summary>Index of the reward tier, from 1 for the best. A tier is a range of ranks with the same reward.</summary>
    public int tier;
    public eAssetType[] asset = new eAssetType[2];
    public int[] amount = new int[2];
}
