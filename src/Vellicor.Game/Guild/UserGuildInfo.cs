using System.Text.Json.Serialization;

namespace Vellicor.Game;

/// <summary>A guild as the server describes it, with the rewards of its level. A player without a guild gets the rewards of level 1.</summary>
public sealed class UserGuildInfo : UserGuildInfoClass
{
    /// <param name="Value">Percent, or gold for the rewards of attendance.</param>
    /// <param name="Title">The reward's description, in which the value takes the place of {0}.</param>
    sealed record LevelReward(int Value, string Title);

    const string
        StageGold = "스테이지 골드 획득 {0}% 증가",
        Attendance = "출석 보상 시 {0}골드 * 연속 출석 일수 추가 보상 획득",
        MineGold = "광산 골드 획득 {0}% 증가";

    /// <summary>The reward that each guild level adds, from level 1.</summary>
    static readonly LevelReward[] levelRewards =
    [
        new(10,     "스테이지 실버 획득 {0}% 증가"),
        new(5,      "퀘스트 실버 획득 {0}% 증가"),
        new(5,      StageGold),
        new(5000,   Attendance),
        new(5,      MineGold),
        new(5,      "환생 시 환생 포인트 {0}% 증가"),
        new(10,     StageGold),
        new(10_000, Attendance),
        new(10,     MineGold),
        new(5,      "PvP, 던전 티켓 충전 시간 {0}% 감소"),
        new(10,     "자원섬 전투 시 모든 영웅 물리 방어력 {0}% 증가"),
        new(5,      "보석 변환 필요 골드 {0}% 감소"),
        new(5,      "자원섬 전투 시 모든 영웅 공격력 {0}% 증가"),
        new(5,      "무한 던전 클리어 보상 골드 {0}% 증가"),
        new(5,      "자원섬 골드 자원 {0}% 증가"),
    ];

    static readonly string[] masterResearchTitles =
    [
        "스테이지 전투 시 팀 방어력 상승",
        "스테이지 전투 시 팀 마법 방어력 상승",
        "스테이지 전투 시 팀 체력 상승",
        "스테이지 전투 시 팀 공격력 상승",
        "월드맵 전투 시 팀 방어력 상승",
        "월드맵 전투 시 팀 마법 방어력 상승",
        "월드맵 전투 시 팀 체력 상승",
        "월드맵 전투 시 팀 공격력 상승",
        "최대 던전 티켓 보유량 증가(최대 +{0})",
        "최대 PvP 티켓 보유량 증가(최대 +{0})",
    ];

    /// <summary>The guild's level. It is 0 for the player's own guild, whose level is computed from its experience.</summary>
    [JsonInclude]
    public int guildLevel;

    /// <summary>Whether the guild has reached the given level, and so gets the reward of that level.</summary>
    public bool HasReachedLevel(int level)
    {
        int reachedLevel = guildLevel != 0 ? guildLevel : DataManager.Instance.userData.userGuildData.GetGuildLevel();
        return reachedLevel >= level;
    }

    public float GetStageSilverGain() => GetLevelRewardRatio(level: 1);
    public float GetQuestSilverGain() => GetLevelRewardRatio(level: 2);

    public float GetStageGoldGain() => GetLevelRewardRatio(level: 3) + GetLevelRewardRatio(level: 7);

    /// <summary>The gold that the attendance reward additionally contains for each consecutive day on which the player has started the game.</summary>
    public float GetAttendanceGoldGain() => GetLevelRewardValue(level: 4, onlyIfReached: true) + GetLevelRewardValue(level: 8, onlyIfReached: true);

    public float GetMineGoldGain() => GetLevelRewardRatio(level: 5) + GetLevelRewardRatio(level: 9);
    public float GetRebirthPointGain() => GetLevelRewardRatio(level: 6);
    public float GetTicketChargingDecrease() => GetLevelRewardRatio(level: 10);
    public float GetIslandHeroDefenceIncrease() => GetLevelRewardRatio(level: 11);
    public float GetConvertJewelNeedGoldAmountDecrease() => GetLevelRewardRatio(level: 12);
    public float GetIslandHeroAttackIncrease() => GetLevelRewardRatio(level: 13);
    public float GetInfinityClearGoldIncrease() => GetLevelRewardRatio(level: 14);
    public float GetIslandGoldIncrease() => GetLevelRewardRatio(level: 15);

    /// <summary>The description of a level's reward, or an empty text for a level that doesn't exist.</summary>
    public string GetLevelRewardText(int level)
    {
        LevelReward? reward = levelRewards.ElementAtOrDefault(level - 1);
        return reward is null ? "" : Locale.Text(reward.Title, ((long)reward.Value).ToNumberFormat());
    }

    /// <summary>The value of a level's reward, in percent or gold.</summary>
    /// <param name="onlyIfReached">Whether the result is 0 as long as the guild hasn't reached the level.</param>
    public int GetLevelRewardValue(int level, bool onlyIfReached)
    {
        LevelReward? reward = levelRewards.ElementAtOrDefault(level - 1);
        if (reward is null || onlyIfReached && !HasReachedLevel(level))
            return 0;
        return reward.Value;
    }

    /// <summary>
    /// The value of a level's reward as a ratio, or 0 as long as the guild hasn't reached the level. It must be multiplied by 0.01f, not divided by 100:
    /// the results differ slightly, and some rounded amounts depend on the difference.
    /// </summary>
    public float GetLevelRewardRatio(int level) => GetLevelRewardValue(level, onlyIfReached: true) * 0.01f;

    public string GetMasterResearchTitle(int i) =>
        Locale.Text(masterResearchTitles.ElementAtOrDefault(i) ?? "", MasterResearchInfo.MaxAdditionalTickets);
}
