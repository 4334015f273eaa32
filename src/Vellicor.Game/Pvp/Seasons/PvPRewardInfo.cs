namespace Vellicor.Game;

/// <summary>
/// The rewards for the ranks at the end of a season. They are requested from the server only once, because they don't change while the game runs.
/// </summary>
public sealed class PvPRewardInfo : PvPRewardInfoClass
{
    readonly CachedAnswer<PvPRewardInfoClass> cachedAnswer;

    public PvPRewardInfo()
    {
        cachedAnswer = new(eServerAPIType.GetPvPRewardInfo, answer => rankingList = answer.rankingList);
        Load(onAnswered: null);
    }

    public bool IsKnown => rankingList.Any(ranking => ranking is not null);

    /// <param name="onAnswered">Called when the rewards have arrived, and also when the request has failed.</param>
    public void Load(Action? onAnswered) => cachedAnswer.Load(onAnswered);

    /// <summary>The rewards of one kind of match, from the best rank to the last. Empty while they haven't arrived.</summary>
    public IEnumerable<PvPRewardAsset> GetRewards(ePvPType pvpType) =>
        rankingList.ElementAtOrDefault((int)pvpType - 1)?.rewardItem.OfType<PvPRewardAsset>() ?? [];
}
