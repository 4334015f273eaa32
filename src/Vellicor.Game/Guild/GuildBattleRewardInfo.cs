using Roveru77;

namespace Vellicor.Game;

/// <summary>What the seasons of the guild battles pay. It stays the same while the game runs.</summary>
public sealed class GuildBattleRewardInfo : GuildBattleRewardInfoClass, iWWWResult
{
    bool request;
    Action? answered;

    public GuildBattleRewardInfo() => Load(answered: null);

    public bool IsKnown => rankingList.Any(ranking => ranking is not null);

    /// <param name="answered">Told when the table is there, and when it can't be had. Of several only the last one is told.</param>
    public void Load(Action? answered)
    {
        this.answered = answered;
        if (request)
            return;
        request = true;
        WWWManager.Instance.CallServerAPI(this, eServerAPIType.GetGuildBattleRewardInfo);
    }

    /// <summary>Null until the server has told it.</summary>
    public GuildBattleRewardRanking? GetRankingList(eGuildBattleType pvpType) => rankingList.ElementAtOrDefault((int)pvpType - 1);

    public void OnResult(eServerAPIType apiType, eServerResult result, object data)
    {
        request = false;
        if (result == eServerResult.OK && data is GuildBattleRewardInfoClass answer)
            rankingList = answer.rankingList;
        answered?.Invoke();
    }
}
