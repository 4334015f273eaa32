namespace Vellicor.Game;

public static partial class Util
{
    static readonly string[] pvpNames =
        ["일반 PvP", "시즌 PvP", "일일 초보자 PvP", "일일 숙련자 PvP", "일일 중수 PvP", "통합 서버 PvP", "일일 마스터 PvP", "일일 프로 PvP"];

    static readonly string[] guildBattleNames = ["길드 경험치", "대표 영웅전", "길드 엘리트전", "주간 길드 경험치"];

    static readonly string[] rankNames =
        ["브론즈2", "브론즈1", "실버2", "실버1", "골드2", "골드1", "플래티넘", "다이아몬드", "마스터", "챌린저"];

    static readonly string[] stageModeTitles = ["풍요의 숲", "얼음 왕국", "나락"];

    /// <summary>The rankings that a tier covers; the ranking's suffix takes the place of {0}.</summary>
    static readonly string[] pvpTiers =
    [
        "1{0}", "2~\r\n3{0}", "4~\r\n20{0}", "21~\r\n50{0}", "51~\r\n200{0}",
        "201~\r\n500{0}", "501~\r\n1000{0}", "1001~\r\n1500{0}", "1501~\r\n2000{0}", "2001{0}~",
    ];

    static readonly string[] guildBattleTiers =
    [
        "1{0}", "2~\r\n3{0}", "4~\r\n8{0}", "9~\r\n15{0}", "16~\r\n25{0}",
        "26~\r\n35{0}", "36~\r\n50{0}", "51~\r\n70{0}", "71~\r\n100{0}", "101{0}~",
    ];

    public static string GetPvPName(ePvPType pvpType) => Locale.Text(At(pvpNames, (int)pvpType));
    public static string GetGuildBattleName(eGuildBattleType battleType) => Locale.Text(At(guildBattleNames, (int)battleType));
    public static string GetStageModeTitle(eStageMode stageMode) => Locale.Text(At(stageModeTitles, (int)stageMode));
    public static string GetRankName(eRankGrade rank) => Locale.Text(At(rankNames, (int)rank));

    /// <summary>The sprites are named "1" to "10".</summary>
    public static string GetRankIcon(eRankGrade rank) => ((int)rank + 1).ToString();

    /// <summary>In percent; 0 before the first battle.</summary>
    public static int GetWinRate(int wins, int losses) => wins + losses == 0 ? 0 : (int)ToLong((float)wins / (wins + losses) * 100f);

    /// <summary>Wins, losses and the win rate in a line.</summary>
    public static string GetBattleRecord(int wins, int losses)
    {
        string space = DataManager.IsMultibyteLanguage() ? "" : " ";
        return $"{Locale.Text("총 전적")}: {wins}{space}{Locale.Text("승")} {losses}{space}{Locale.Text("패")}   {Locale.Text("승률")}: {GetWinRate(wins, losses)}%";
    }

    /// <summary>What stands behind a ranking's number: 21st, 22nd, 23rd, 24th. Only English has several.</summary>
    public static string GetRankInfoName(int ranking) => Locale.Text("위") is not "th" and var suffix ? suffix : (ranking % 100, ranking % 10) switch
    {
        (11 or 12 or 13, _) => "th",
        (_, 1) => "st",
        (_, 2) => "nd",
        (_, 3) => "rd",
        _ => "th",
    };

    /// <param name="tier">From 1 to 10.</param>
    public static string GetPvPRewardTierString(int tier) => TierText(pvpTiers, tier);
    public static string GetGuildBattleRewardTierString(int tier) => TierText(guildBattleTiers, tier);

    /// <summary>"07", "12".</summary>
    public static string GetPortraitIndex(int index) => index.ToString("00");

    /// <summary>Who hasn't chosen one, 0, has the first.</summary>
    public static string GetPortrait(int index) => $"m_{GetPortraitIndex(Math.Max(1, index))}";

    public static string GetGuildIcon(int index) => $"Kh_guildCastle_Icon_{GetPortraitIndex(index)}";

    /// <summary>The suffix follows the tier's last ranking, which is above 3 from the third tier on.</summary>
    static string TierText(string[] tiers, int tier) => string.Format(At(tiers, tier - 1), GetRankInfoName(tier switch { 1 => 1, 2 => 3, _ => 4 }));

    static string At(string[] texts, int index) => (uint)index < (uint)texts.Length ? texts[index] : "";
}
