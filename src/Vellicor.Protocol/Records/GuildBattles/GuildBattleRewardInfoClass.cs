namespace Roveru77;

/// <summary>
/// Rewards at the end of a season of guild battles. The array is indexed by eGuildBattleType minus 1, because the type Normal has no seasons.
/// </summary>
public class GuildBattleRewardInfoClass
{
    public GuildBattleRewardRanking?[] rankingList = new GuildBattleRewardRanking?[3];
}

public class GuildBattleRewardRanking
{
    /// <summary>The rewards from the best tier of ranks to the worst.</summary>
    public GuildBattleRewardAsset?[] rewardItem = new GuildBattleRewardAsset?[10];
}

public class GuildBattleRewardAsset
{
    /// <summary>Index of the reward tier, from 1 for the best. A tier is a range of ranks with the same reward.</summary>
    public int tier;
    public int guildPointAmount;
    public eAssetType[] asset = new eAssetType[1];
    public int[] amount = new int[1];
}
