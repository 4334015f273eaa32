using System.Globalization;

namespace Vellicor.Game;

/// <summary>Names and icons of battles against players, ranks, portraits and guilds.</summary>
public static partial class Util
{
    static readonly string[] pvpNames =
        ["일반 PvP", "시즌 PvP", "일일 초보자 PvP", "일일 숙련자 PvP", "일일 중수 PvP", "통합 서버 PvP", "일일 마스터 PvP", "일일 프로 PvP"];

    static readonly string[] guildBattleNames = ["길드 경험치", "대표 영웅전", "길드 엘리트전", "주간 길드 경험치"];

    static readonly string[] rankNames =
        ["브론즈2", "브론즈1", "실버2", "실버1", "골드2", "골드1", "플래티넘", "다이아몬드", "마스터", "챌린저"];

    static readonly string[] ladderTitles = ["풍요의 숲", "얼음 왕국", "나락"];

    /// <summary>
    /// The rank with which each tier of rewards ends. For example, the first tier is for rank 1 alone, and the second one for the ranks 2 and 3.
    /// </summary>
    static readonly int[]
        lastRanksOfPvPTiers = [1, 3, 20, 50, 200, 500, 1000, 1500, 2000, int.MaxValue],
        lastRanksOfGuildBattleTiers = [1, 3, 8, 15, 25, 35, 50, 70, 100, int.MaxValue];

    public static string GetPvPName(ePvPType pvpType) => Locale.Text(GetOrEmpty(pvpNames, (int)pvpType));
    public static string GetGuildBattleName(eGuildBattleType battleType) => Locale.Text(GetOrEmpty(guildBattleNames, (int)battleType));

    /// <summary>The Korean title of a mail with the reward of a season: the ranking and the rank. The player reads it translated.</summary>
    public static string GetRewardMailTitle(eGuildBattleType battleType, int rank) => GetRewardMailTitle(guildBattleNames[(int)battleType], rank);

    /// <inheritdoc cref="GetRewardMailTitle(eGuildBattleType, int)"/>
    public static string GetRewardMailTitle(ePvPType pvpType, int rank) => GetRewardMailTitle(pvpNames[(int)pvpType], rank);

    static string GetRewardMailTitle(string ranking, int rank)
    {
        string rankText = string.Format(CultureInfo.InvariantCulture, "{0}위", rank);
        return $"{ranking}: {rankText}";
    }

    public static string GetLadderTitle(eStageMode ladder) => Locale.Text(GetOrEmpty(ladderTitles, (int)ladder));
    public static string GetRankName(eRankGrade rank) => Locale.Text(GetOrEmpty(rankNames, (int)rank));

    /// <summary>The name of a rank's picture: "1" to "10".</summary>
    public static string GetRankIcon(eRankGrade rank) => ((int)rank + 1).ToString();

    public static int GetWinRate(int wins, int losses) => wins + losses == 0 ? 0 : (int)ToLong((float)wins / (wins + losses) * 100f);

    /// <summary>Wins, losses and the win rate in a line.</summary>
    public static string GetBattleRecord(int wins, int losses)
    {
        string results = Locale.Text("{0}승 {1}패", wins.ToNumberFormat(), losses.ToNumberFormat());
        string winRate = Phrase.Percent(GetWinRate(wins, losses));
        return $"{Phrase.NameAndValue(Locale.Text("총 전적"), results)}   {Phrase.NameAndValue(Locale.Text("승률"), winRate)}";
    }

    /// <summary>What follows a rank's number, such as "th".</summary>
    public static string GetRankSuffix(int ranking) => Phrase.Rank(ranking).Split(ranking.ToNumberFormat())[^1];

    /// <summary>The ranks of a reward tier: "4–20". Tiers are counted from 1. Other numbers give an empty text.</summary>
    public static string GetRanksOfPvPTier(int tier) => GetTierText(lastRanksOfPvPTiers, tier, Phrase.Ranks);
    public static string GetRanksOfGuildBattleTier(int tier) => GetTierText(lastRanksOfGuildBattleTiers, tier, Phrase.Ranks);

    /// <summary>The ranks of a reward tier in two lines.</summary>
    public static string GetRanksOfPvPTierInTwoLines(int tier) => GetTierText(lastRanksOfPvPTiers, tier, ToTwoLines);
    public static string GetRanksOfGuildBattleTierInTwoLines(int tier) => GetTierText(lastRanksOfGuildBattleTiers, tier, ToTwoLines);

    /// <summary>A number with at least two digits, as in the names of pictures: "07", "12".</summary>
    public static string ToTwoDigits(int number) => number.ToString("00");

    /// <summary>The name of the picture with a player's portrait. Players who haven't chosen any have index 0 and get the first portrait.</summary>
    public static string GetPortrait(int index) => $"m_{ToTwoDigits(Math.Max(1, index))}";

    public static string GetGuildIcon(int index) => $"Kh_guildCastle_Icon_{ToTwoDigits(index)}";

    /// <param name="lastRanks">The last rank of each tier.</param>
    /// <param name="tier">The tier, counted from 1.</param>
    /// <param name="toText">Writes the first and the last rank.</param>
    static string GetTierText(int[] lastRanks, int tier, Func<int, int, string> toText)
    {
        if (tier < 1 || tier > lastRanks.Length)
            return "";
        int first = tier == 1 ? 1 : lastRanks[tier - 2] + 1;
        int last = lastRanks[tier - 1];
        return toText(first, last);
    }

    static string ToTwoLines(int first, int last)
    {
        string suffix = GetRankSuffix(Math.Min(last, 4));    // all ranks from 4 on have the same ending
        if (first == last)
            return first + suffix;

        return last == int.MaxValue ? $"{first}{suffix}~" : $"{first}~\r\n{last}{suffix}";
    }

    static string GetOrEmpty(string[] texts, int index) => index >= 0 && index < texts.Length ? texts[index] : "";
}
