using Roveru77;

namespace Vellicor.Game;

/// <summary>What the seasons of the guild battles pay. The server tells it once in a run.</summary>
public sealed class GuildBattleRewardInfo : GuildBattleRewardInfoClass, iWWWResult
{
    public GuildBattleRewardInfo() => WWWManager.Instance.CallServerAPI(this, eServerAPIType.GetGuildBattleRewardInfo);

    /// <summary>Null until the server has told it.</summary>
    public GuildBattleRewardRanking? GetRankingList(eGuildBattleType pvpType) => rankingList.ElementAtOrDefault((int)pvpType - 1);

    public void OnResult(eServerAPIType apiType, eServerResult result, object data)
    {
        if (apiType != eServerAPIType.GetGuildBattleRewardInfo)
            return;
        if (result == eServerResult.OK && data is GuildBattleRewardInfoClass answer)
            rankingList = answer.rankingList;
        else
            SystemPopupManager.Instance.Show(eSystemPopupType.RetryConnectToServer, "", "", "", "", "");
    }
}
