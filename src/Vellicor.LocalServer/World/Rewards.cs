namespace Vellicor.LocalServer;

/// <summary>What the tiers of a ranking bring at the end of a season.</summary>
static class Rewards
{
    static readonly int[]
        // tier           1     2     3    4    5    6    7    8    9  10
        ofSeason    = [1000,  700,  500, 350, 250, 180, 120,  80,  50, 30],    // jewels, and as much honour
        guildPoints = [2000, 1500, 1000, 700, 500, 400, 300, 200, 100, 50];

    static readonly Tiers tiersOfMatches = new(1, 3, 20, 50, 200, 500, 1000, 1500, 2000);

    const int DailyPart = 5, GuildItemPart = 100;

    public static PvPRewardInfoClass GetMatchRewards() => new()
    {
        rankingList = [.. Enumerable.Range(1, (int)ePvPType.Max - 1).Select(type => new PvPRewardRanking
        {
            rewardItem = [.. Enumerable.Range(1, CommonDefinition.MAX_RANKING_TIER).Select(tier => OfTier((ePvPType)type, tier))],
        })],
    };

    public static GuildBattleRewardInfoClass GetGuildBattleRewards() => new()
    {
        rankingList = [.. Enumerable.Range(1, (int)eGuildBattleType.Max - 1).Select(_ => new GuildBattleRewardRanking
        {
            rewardItem = [.. Enumerable.Range(1, CommonDefinition.MAX_GUILD_BATTLE_RANKING_TIER).Select(OfGuildTier)],
        })],
    };

    public static PvPRewardAsset GetMatchReward(ePvPType type, int place) => OfTier(type, tiersOfMatches.GetTier(place));

    public static GuildBattleRewardAsset GetGuildBattleReward(int place) => OfGuildTier(Tiers.ForGuilds.GetTier(place));

    static PvPRewardAsset OfTier(ePvPType type, int tier)
    {
        int amount = PartOf(ofSeason[tier - 1], type == ePvPType.Season ? 1 : DailyPart);
        return new()
        {
            tier = tier,
            asset = [eAssetType.Jewel, eAssetType.HonorPoint],
            amount = [amount, amount],
        };
    }

    static GuildBattleRewardAsset OfGuildTier(int tier) => new()
    {
        tier = tier,
        guildPointAmount = guildPoints[tier - 1],
        asset = [eAssetType.Item],
        amount = [PartOf(guildPoints[tier - 1], GuildItemPart)],
    };

    static int PartOf(int whole, int part) => (whole + part - 1) / part;
}
