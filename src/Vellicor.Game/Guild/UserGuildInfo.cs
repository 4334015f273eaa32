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
    [JsonInclude] public int guildLevel;

    /// <summary>Whether the guild has reached the given level, and so gets the reward of that level.</summary>
    public bool CanRewardGuildLevel(int level)
    {
        int reachedLevel = guildLevel != 0 ? guildLevel : DataManager.Instance.userData.userGuildData.GetGuildLevel();
        return reachedLevel >= level;
    }

    public float GetStageSilverGain() => GetLevelUpInfoProbabilityValue(level: 1);
    public float GetQuestSilverGain() => GetLevelUpInfoProbabilityValue(level: 2);

    /// <summary>The ratio by which stages bring more gold. Quests have nothing to do with it, in spite of the name.</summary>
    public float GetQuestGoldGain() => GetLevelUpInfoProbabilityValue(level: 3) + GetLevelUpInfoProbabilityValue(level: 7);

    /// <summary>Additional gold of the attendance reward for each consecutive day on which the player was here.</summary>
    public float GetAttendanceGoldGain() => GetLevelUpInfoValue(level: 4, checkCanReward: true) + GetLevelUpInfoValue(level: 8, checkCanReward: true);

    public float GetMineGoldGain() => GetLevelUpInfoProbabilityValue(level: 5) + GetLevelUpInfoProbabilityValue(level: 9);
    public float GetRebirthPointGain() => GetLevelUpInfoProbabilityValue(level: 6);
    public float GetTicketChargingDecrease() => GetLevelUpInfoProbabilityValue(level: 10);
    public float GetIslandHeroDefenceIncrease() => GetLevelUpInfoProbabilityValue(level: 11);
    public float GetConvertJewelNeedGoldAmountDecrease() => GetLevelUpInfoProbabilityValue(level: 12);
    public float GetIslandHeroAttackIncrease() => GetLevelUpInfoProbabilityValue(level: 13);
    public float GetInfinityClearGoldIncrease() => GetLevelUpInfoProbabilityValue(level: 14);
    public float GetIslandGoldIncrease() => GetLevelUpInfoProbabilityValue(level: 15);

    /// <summary>The description of a level's reward, or an empty text for a level that doesn't exist.</summary>
    public string GetLevelUpInfoTitle(int level)
    {
        LevelReward? reward = levelRewards.ElementAtOrDefault(level - 1);
        return reward is null ? "" : Locale.Text(reward.Title, ((long)reward.Value).ToNumberFormat());
    }

    /// <summary>The value of a level's reward, in percent or gold.</summary>
    /// <param name="checkCanReward">Whether the result is 0 as long as the guild hasn't reached the level.</param>
    public int GetLevelUpInfoValue(int level, bool checkCanReward)
    {
        LevelReward? reward = levelRewards.ElementAtOrDefault(level - 1);
        if (reward is null || checkCanReward && !CanRewardGuildLevel(level))
            return 0;
        return reward.Value;
    }

    /// <summary>
    /// The value of a reached level's reward as a ratio. The multiplication makes 5 and 10 percent a hair less than 0.05 and 0.1, and some rounded
    /// amounts depend on that.
    /// </summary>
    public float GetLevelUpInfoProbabilityValue(int level) => GetLevelUpInfoValue(level, checkCanReward: true) * 0.01f;

    public string GetMasterResearchItemTitle(int i) =>
        Locale.Text(masterResearchTitles.ElementAtOrDefault(i) ?? "", UserGuildMasterResearchInfo.MaxAdditionalTickets);
}
