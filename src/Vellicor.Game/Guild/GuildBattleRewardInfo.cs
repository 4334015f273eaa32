namespace Vellicor.Game;

/// <summary>The rewards that guilds get at the end of a battle season. They are loaded once, because they stay the same while the game runs.</summary>
public sealed class GuildBattleRewardInfo : GuildBattleRewardInfoClass
{
    readonly CachedAnswer<GuildBattleRewardInfoClass> cachedAnswer;

    public GuildBattleRewardInfo()
    {
        cachedAnswer = new(eServerAPIType.GetGuildBattleRewardInfo, answer => rankingList = answer.rankingList);
        Load(onFinished: null);
    }

    public bool IsLoaded => rankingList.Any(ranking => ranking is not null);

    /// <param name="onFinished">Called when the rewards are loaded, and also when the request has failed.</param>
    public void Load(Action? onFinished) => cachedAnswer.Load(onFinished);

    /// <summary>The rewards of one kind of battle; null until they are loaded.</summary>
    public GuildBattleRewardRanking? GetRewards(eGuildBattleType battleType) => rankingList.ElementAtOrDefault((int)battleType - 1);
}
