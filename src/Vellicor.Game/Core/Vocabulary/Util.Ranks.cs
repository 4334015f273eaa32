namespace Vellicor.Game;

public static partial class Util
{
    static readonly string[] pvpNames =
        ["일반 PvP", "시즌 PvP", "일일 초보자 PvP", "일일 숙련자 PvP", "일일 중수 PvP", "통합 서버 PvP", "일일 마스터 PvP", "일일 프로 PvP"];

    static readonly string[] guildBattleNames = ["길드 경험치", "대표 영웅전", "길드 엘리트전", "주간 길드 경험치"];

    static readonly string[] rankNames =
        ["브론즈2", "브론즈1", "실버2", "실버1", "골드2", "골드1", "플래티넘", "다이아몬드", "마스터", "챌린저"];

    static readonly string[] stageModeTitles = ["풍요의 숲", "얼음 왕국", "나락"];

    /// <summary>The last ranking of each tier of rewards.</summary>
    static readonly int[]
        pvpTiers = [1, 3, 20, 50, 200, 500, 1000, 1500, 2000, int.MaxValue],
        guildBattleTiers = [1, 3, 8, 15, 25, 35, 50, 70, 100, int.MaxValue];

    public static string GetPvPName(ePvPType pvpType) => Locale.Text(GetOrEmpty(pvpNames, (int)pvpType));
    public static string GetGuildBattleName(eGuildBattleType battleType) => Locale.Text(GetOrEmpty(guildBattleNames, (int)battleType));
    public static string GetStageModeTitle(eStageMode stageMode) => Locale.Text(GetOrEmpty(stageModeTitles, (int)stageMode));
    public static string GetRankName(eRankGrade rank) => Locale.Text(GetOrEmpty(rankNames, (int)rank));

    /// <summary>The sprites are named "1" to "10".</summary>
    public static string GetRankIcon(eRankGrade rank) => ((int)rank + 1).ToString();

    /// <summary>In percent; 0 before the first battle.</summary>
    public static int GetWinRate(int wins, int losses) => wins + losses == 0 ? 0 : (int)ToLong((float)wins / (wins + losses) * 100f);

    /// <summary>Wins, losses and the win rate in a line.</summary>
    public static string GetBattleRecord(int wins, int losses) =>
        $"{Phrase.NameAndValue(Locale.Text("총 전적"), Locale.Text("{0}승 {1}패", wins.ToNumberFormat(), losses.ToNumberFormat()))}   {Phrase.NameAndValue(Locale.Text("승률"), Phrase.Percent(GetWinRate(wins, losses)))}";

    /// <summary>What stands behind a ranking's number.</summary>
    public static string GetRankInfoName(int ranking) => Phrase.Rank(ranking).Split(ranking.ToNumberFormat())[^1];

    /// <summary>The rankings of a tier, "4–20". Tiers count from 1; others give nothing.</summary>
    public static string GetPvPRewardTier(int tier) => TierText(pvpTiers, tier, Phrase.Ranks);
    public static string GetGuildBattleRewardTier(int tier) => TierText(guildBattleTiers, tier, Phrase.Ranks);

    /// <summary>The same in two lines.</summary>
    public static string GetPvPRewardTierString(int tier) => TierText(pvpTiers, tier, InTwoLines);
    public static string GetGuildBattleRewardTierString(int tier) => TierText(guildBattleTiers, tier, InTwoLines);

    /// <summary>"07", "12".</summary>
    public static string GetPortraitIndex(int index) => index.ToString("00");

    /// <summary>Whoever hasn't chosen one, 0, has the first.</summary>
    public static string GetPortrait(int index) => $"m_{GetPortraitIndex(Math.Max(1, index))}";

    public static string GetGuildIcon(int index) => $"Kh_guildCastle_Icon_{GetPortraitIndex(index)}";

    static string TierText(int[] tiers, int tier, Func<int, int, string> write) =>
        tier < 1 || tier > tiers.Length ? "" : write(tier == 1 ? 1 : tiers[tier - 2] + 1, tiers[tier - 1]);

    static string InTwoLines(int first, int last)
    {
        string suffix = GetRankInfoName(Math.Min(last, 4));    // those above 3 share theirs
        return first == last ? first + suffix : last == int.MaxValue ? $"{first}{suffix}~" : $"{first}~\r\n{last}{suffix}";
    }

    static string GetOrEmpty(string[] texts, int index) => (uint)index < (uint)texts.Length ? texts[index] : "";
}
