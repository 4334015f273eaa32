namespace Vellicor.Game;

/// <summary>What the seasons of the guild battles pay. It stays the same while the game runs.</summary>
public sealed class GuildBattleRewardInfo : GuildBattleRewardInfoClass
{
    readonly CachedAnswer<GuildBattleRewardInfoClass> table;

    public GuildBattleRewardInfo()
    {
        table = new(eServerAPIType.GetGuildBattleRewardInfo, answer => rankingList = answer.rankingList);
        Load(answered: null);
    }

    public bool IsLoaded => rankingList.Any(ranking => ranking is not null);

    /// <param name="answered">Told when the table is there, and when it can't be had.</param>
    public void Load(Action? answered) => table.Load(answered);

    /// <summary>Null until the server has told it.</summary>
    public GuildBattleRewardRanking? GetRankingList(eGuildBattleType pvpType) => rankingList.ElementAtOrDefault((int)pvpType - 1);
}
