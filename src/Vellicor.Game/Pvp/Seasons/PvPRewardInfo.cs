namespace Vellicor.Game;

/// <summary>What the places of a season are worth. It stays the same while the game runs.</summary>
public sealed class PvPRewardInfo : PvPRewardInfoClass
{
    readonly CachedAnswer<PvPRewardInfoClass> table;

    public PvPRewardInfo()
    {
        table = new(eServerAPIType.GetPvPRewardInfo, answer => rankingList = answer.rankingList);
        Load(answered: null);
    }

    public bool IsKnown => rankingList.Any(ranking => ranking is not null);

    /// <param name="answered">Told when the table is there, and when it can't be had.</param>
    public void Load(Action? answered) => table.Load(answered);

    /// <summary>The tiers in their order; none while the server hasn't told them.</summary>
    public IEnumerable<PvPRewardAsset> GetRankingList(ePvPType pvpType) =>
        rankingList.ElementAtOrDefault((int)pvpType - 1)?.rewardItem.OfType<PvPRewardAsset>() ?? [];
}
