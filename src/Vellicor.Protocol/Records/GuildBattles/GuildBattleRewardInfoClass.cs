namespace Roveru77;

/// <summary>Rewards of the seasons. Entries go by eGuildBattleType less 1: Normal has none.</summary>
public class GuildBattleRewardInfoClass
{
    public GuildBattleRewardRanking?[] rankingList = new GuildBattleRewardRanking?[3];
}

public class GuildBattleRewardRanking
{
    public GuildBattleRewardAsset?[] rewardItem = new GuildBattleRewardAsset?[10];
}

public class GuildBattleRewardAsset
{
    public int tier;
    public int guildPointAmount;
    public eAssetType[] asset = new eAssetType[1];
    public int[] amount = new int[1];
}
