using Roveru77;

namespace Vellicor.Game;

/// <summary>What the places of a season are worth. It stays the same while the game runs.</summary>
public sealed class PvPRewardInfo : PvPRewardInfoClass, iWWWResult
{
    bool request;
    Action? answered;

    public PvPRewardInfo() => Load(answered: null);

    public bool IsKnown => rankingList.Any(ranking => ranking is not null);

    /// <param name="answered">Told when the table is there, and when it can't be had. Of several only the last one is told.</param>
    public void Load(Action? answered)
    {
        this.answered = answered;
        if (request)
            return;
        request = true;
        WWWManager.Instance.CallServerAPI(this, eServerAPIType.GetPvPRewardInfo);
    }

    public void OnResult(eServerAPIType apiType, eServerResult result, object data)
    {
        request = false;
        if (result == eServerResult.OK && data is PvPRewardInfoClass answer)
            rankingList = answer.rankingList;
        answered?.Invoke();
    }

    /// <summary>The tiers in their order; none while the server hasn't told them.</summary>
    public IEnumerable<PvPRewardAsset> GetRankingList(ePvPType pvpType) =>
        rankingList.ElementAtOrDefault((int)pvpType - 1)?.rewardItem.OfType<PvPRewardAsset>() ?? [];
}
