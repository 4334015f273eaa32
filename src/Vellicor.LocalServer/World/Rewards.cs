namespace Vellicor.LocalServer;

/// <summary>The rewards at the end of a season, by the tiers of its ranking.</summary>
static class Rewards
{
    /// <summary>Jewels for each tier of the weekly season. The player gets the same number of honour points.</summary>
    static readonly int[] jewelsByTier = [1000, 700, 500, 350, 250, 180, 120, 80, 50, 30];

    /// <summary>Guild points for each tier of a guild battle season.</summary>
    static readonly int[] guildPointsByTier = [2000, 1500, 1000, 700, 500, 400, 300, 200, 100, 50];

    static readonly Tiers tiersOfMatches = new(1, 3, 20, 50, 200, 500, 1000, 1500, 2000);

    /// <summary>The rewards of the weekly season, divided by this number, are those of a daily season.</summary>
    const int DailyDivisor = 5;

    /// <summary>A guild member gets one item for this many guild points.</summary>
    const int GuildPointsPerItem = 100;

    /// <summary>The rewards of all match rankings. The game shows the player this list.</summary>
    public static PvPRewardInfoClass GetMatchRewards()
    {
        var rankings = new List<PvPRewardRanking>();
        for (ePvPType type = ePvPType.Season; type < ePvPType.Max; type++)
            rankings.Add(new() { rewardItem = [.. Enumerable.Range(1, CommonDefinition.MAX_RANKING_TIER).Select(tier => CreateMatchReward(type, tier))] });
        return new() { rankingList = [.. rankings] };
    }

    /// <summary>The rewards of all guild rankings. The game shows the player this list. They are the same for each ranking.</summary>
    public static GuildBattleRewardInfoClass GetGuildBattleRewards()
    {
        var rankings = new List<GuildBattleRewardRanking>();
        for (eGuildBattleType type = eGuildBattleType.RepresentativeHero; type < eGuildBattleType.Max; type++)
            rankings.Add(new() { rewardItem = [.. Enumerable.Range(1, CommonDefinition.MAX_GUILD_BATTLE_RANKING_TIER).Select(CreateGuildBattleReward)] });
        return new() { rankingList = [.. rankings] };
    }

    public static PvPRewardAsset GetMatchReward(ePvPType type, int rank) => CreateMatchReward(type, tiersOfMatches.GetTier(rank));

    public static GuildBattleRewardAsset GetGuildBattleReward(int rank) => CreateGuildBattleReward(Tiers.ForGuilds.GetTier(rank));

    static PvPRewardAsset CreateMatchReward(ePvPType type, int tier)
    {
        int weeklyAmount = jewelsByTier[tier - 1];
        int amount = type == ePvPType.Season ? weeklyAmount : DivideRoundingUp(weeklyAmount, DailyDivisor);
        return new()
        {
            tier = tier,
            asset = [eAssetType.Jewel, eAssetType.HonorPoint],
            amount = [amount, amount],
        };
    }

    static GuildBattleRewardAsset CreateGuildBattleReward(int tier) => new()
    {
        tier = tier,
        guildPointAmount = guildPointsByTier[tier - 1],
        asset = [eAssetType.Item],
        amount = [DivideRoundingUp(guildPointsByTier[tier - 1], GuildPointsPerItem)],
    };

    static int DivideRoundingUp(int dividend, int divisor) => (dividend + divisor - 1) / divisor;
}
