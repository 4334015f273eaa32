using System.Text.Json.Serialization;

namespace Vellicor.Game;

/// <summary>A guild as the server describes it, with the rewards of its level. Without a guild the player counts as in one of level 1.</summary>
public sealed class UserGuildInfo : UserGuildInfoClass
{
    sealed record LevelReward(int Value, string Title);

    const string
        StageGold = "스테이지 골드 획득 {0}% 증가",
        Attendance = "출석 보상 시 {0}골드 * 연속 출석 일수 추가 보상 획득",
        MineGold = "광산 골드 획득 {0}% 증가";

    /// <summary>By level, from 1 on.</summary>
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

    /// <summary>0 for the player's own guild: its level follows from its experience.</summary>
    [JsonInclude] public int guildLevel;

    public bool CanRewardGuildLevel(int level) =>
        (guildLevel != 0 ? guildLevel : DataManager.Instance.userData.userGuildData.GetGuildLevel()) >= level;

    public float GetStageSilverGain() => GetLevelUpInfoProbabilityValue(1);
    public float GetQuestSilverGain() => GetLevelUpInfoProbabilityValue(2);
    public float GetQuestGoldGain() => GetLevelUpInfoProbabilityValue(3) + GetLevelUpInfoProbabilityValue(7);

    /// <summary>Gold for each day of a row.</summary>
    public float GetAttendanceGoldGain() => GetLevelUpInfoValue(4, checkCanReward: true) + GetLevelUpInfoValue(8, checkCanReward: true);

    public float GetMineGoldGain() => GetLevelUpInfoProbabilityValue(5) + GetLevelUpInfoProbabilityValue(9);
    public float GetRebirthPointGain() => GetLevelUpInfoProbabilityValue(6);
    public float GetTicketChargingDecrease() => GetLevelUpInfoProbabilityValue(10);
    public float GetIslandHeroDefenceIncrease() => GetLevelUpInfoProbabilityValue(11);
    public float GetConvertJewelNeedGoldAmountDecrease() => GetLevelUpInfoProbabilityValue(12);
    public float GetIslandHeroAttackIncrease() => GetLevelUpInfoProbabilityValue(13);
    public float GetInfinityClearGoldIncrease() => GetLevelUpInfoProbabilityValue(14);
    public float GetIslandGoldIncrease() => GetLevelUpInfoProbabilityValue(15);

    public string GetLevelUpInfoTitle(int level) =>
        levelRewards.ElementAtOrDefault(level - 1) is { } reward ? Locale.Text(reward.Title, ((long)reward.Value).ToNumberFormat()) : "";

    /// <param name="checkCanReward">0 until the guild has reached the level.</param>
    public int GetLevelUpInfoValue(int level, bool checkCanReward) =>
        levelRewards.ElementAtOrDefault(level - 1) is { } reward && (!checkCanReward || CanRewardGuildLevel(level)) ? reward.Value : 0;

    /// <summary>The value as a share: 5 and 10 give a hair less than 0.05 and 0.1, which decides some roundings.</summary>
    public float GetLevelUpInfoProbabilityValue(int level) => GetLevelUpInfoValue(level, checkCanReward: true) * 0.01f;

    public string GetMasterResearchItemTitle(int i) => Locale.Text(masterResearchTitles.ElementAtOrDefault(i) ?? "", UserGuildMasterResearchInfo.MaxMoreTickets);
}
