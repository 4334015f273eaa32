namespace Vellicor.Game;

/// <summary>A research on which the guild's members spend their time. It makes the heroes of all members stronger.</summary>
/// <param name="requiredResearch">The research that must reach a certain level before this one can start; null for the first research.</param>
public sealed class MemberResearchInfo(MemberResearchInfo? requiredResearch, eMemberResearchType researchType) : UserGuildResearchUserInfoClass
{
    /// <param name="Value">Percent by which each level raises the stat.</param>
    /// <param name="Hours">The time that a member needs for one contribution.</param>
    /// <param name="RequiredLevel">The level that the required research must have before members can work on this one.</param>
    /// <param name="BonusName">Which stat is raised in which battles.</param>
    sealed record Row(string Icon, string Title, int Value, int Hours, int RequiredLevel, string BonusName);

    /// <summary>One row for each member of eMemberResearchType, in its order.</summary>
    static readonly Row[] rows =
    [
        new("world1", "스테이지 방패 강화 A",  1, 5,  0, "스테이지 전투 시 팀 물리 방어력"),
        new("world2", "스테이지 방패 강화 B",  1, 5,  3, "스테이지 전투 시 팀 마법 방어력"),
        new("world3", "스테이지 체력 강화",    2, 8,  3, "스테이지 전투 시 팀 체력"),
        new("world4", "스테이지 공격력 강화",  1, 12, 3, "스테이지 전투 시 팀 공격력"),
        new("stage1", "던전 방패 강화 A",      1, 10, 5, "던전 전투 시 팀 물리 방어력"),
        new("stage2", "던전 방패 강화 B",      1, 10, 5, "던전 전투 시 팀 마법 방어력"),
        new("stage3", "던전 체력 강화",        2, 15, 5, "던전 전투 시 팀 체력"),
        new("stage4", "던전 공격력 강화",      1, 24, 5, "던전 전투 시 팀 공격력"),
    ];

    static readonly Row emptyRow = new("", "", 0, 0, 0, "");

    /// <summary>Experience that the research gets from one contribution of a member.</summary>
    const int ContributionExp = 20;

    readonly Row row = rows.ElementAtOrDefault((int)researchType) ?? emptyRow;

    public eMemberResearchType researchType { get; } = researchType;
    public string icon => row.Icon;
    public string title => Locale.Text(row.Title);
    public int baseValue => row.Value;
    public int baseResearchHour => row.Hours;

    public bool CanResearch() => requiredResearch is null || requiredResearch.GetLevel() >= row.RequiredLevel;

    /// <summary>The level, from 1. It is 0 as long as the level of the required research is too low.</summary>
    public int GetLevel() => CanResearch() ? Util.GetResearchLevel(exp) : 0;

    public int GetBonusPercent() => GetLevel() * baseValue;

    public float GetProgress() => Util.GetResearchExpProgress(exp);
    public int GetProgressPercentage() => (int)(GetProgress() * 100f);
    public void IncreaseExp() => exp += ContributionExp;

    /// <summary>Seconds that a member needs for one contribution.</summary>
    public long GetResearchTime() => baseResearchHour * Util.HourSeconds;

    public int GetResearcherCount() => logList?.Length ?? 0;

    /// <summary>The player's contribution, or null if the player doesn't work on this research.</summary>
    public UserGuildResearchUserLogInfoClass? GetOwnLog() => logList?.FirstOrDefault(IsOwn);

    public bool IsPlayerResearching() => GetOwnLog() is not null;

    /// <summary>Adds the player to the list of members who work on this research.</summary>
    /// <param name="startTime">The time at which the contribution has begun.</param>
    internal void AddPlayerToResearchers(string startTime)
    {
        string finishTime = Util.GetAddTime(Util.Now(), GetResearchTime());
        RemoveOwnLog();    // newer data of the guild may already contain the player

        var ownLog = new UserGuildResearchUserLogInfoClass
        {
            userNo = DataManager.GetUserNo(),
            nickname = DataManager.Instance.userData.GetNickName(),
            researchIndex = index,
            startResearchTime = startTime,
            finishResearchTime = finishTime,
        };
        logList = [.. logList ?? [], ownLog];
        RememberFinishTime();
    }

    /// <summary>Removes the player from the list of members who work on this research.</summary>
    public void RemoveOwnLog()
    {
        UserGuildResearchUserLogInfoClass? ownLog = GetOwnLog();
        logList = [.. (logList ?? []).Where(log => log != ownLog)];
    }

    /// <summary>The time until the player's contribution is complete, or "-" if the player doesn't work on this research.</summary>
    public string GetRemainingTimeText()
    {
        UserGuildResearchUserLogInfoClass? ownLog = GetOwnLog();
        return ownLog is null ? "-" : GetRemainingTimeText(ownLog);
    }

    public static string GetRemainingTimeText(UserGuildResearchUserLogInfoClass log) =>
        Util.ReplaceDashWithZeroSeconds(Util.GetDurationInTwoUnits(GetRemainingSeconds(log)));

    public static long GetRemainingSeconds(UserGuildResearchUserLogInfoClass log) => Util.GetDiffSec(log.finishResearchTime, Util.Now());

    /// <summary>Whether the time of the player's contribution is over. False if the player isn't working on this research.</summary>
    public bool IsFinished()
    {
        UserGuildResearchUserLogInfoClass? ownLog = GetOwnLog();
        return ownLog is not null && GetRemainingSeconds(ownLog) <= 0;
    }

    /// <param name="percent">A number, or two numbers with an arrow between them.</param>
    string DescribeBonus(object percent) => $"{GetBonusName()} {Phrase.WithoutLineBreaks($"+{Phrase.Percent(percent)}")}";

    /// <summary>Says which stat is raised in which battles.</summary>
    public string GetBonusName() => Locale.Text(row.BonusName);

    /// <summary>
    /// Describes the bonus, what it will be at the next level, the time that a contribution takes, and which part of the level it completes. If the level of the
    /// required research is too low, describes what the first level would bring, and names the level that the required research must reach.
    /// </summary>
    internal string DescribeBonusAndTime()
    {
        if (!CanResearch())
            return $"{Phrase.BonusOfFirstLevel(DescribeBonus(baseValue))}\n{Phrase.RequiredResearch(requiredResearch!.title, row.RequiredLevel)}";

        string bonus = DescribeBonus($"{GetBonusPercent()} → {GetBonusPercent() + baseValue}");
        string time = IsPlayerResearching()
            ? Phrase.NameAndValue(Locale.Text("연구 완료 남은 시간"), GetRemainingTimeText())
            : Phrase.NameAndValue(Locale.Text("연구 시간"), Locale.Text("{0}시간", baseResearchHour));
        string progress = Phrase.NameAndValue(Locale.Text("1회 진행도"), $"+{Phrase.Percent(GetProgressOfContribution().ToShortestFormat(1))}");
        return Phrase.List(bonus, Phrase.WithoutLineBreaks(time), Phrase.WithoutLineBreaks(progress));
    }

    /// <summary>The part of the present level that one contribution completes, in percent.</summary>
    float GetProgressOfContribution() => ContributionExp / Util.GetResearchNeedExpNextLevel(exp) * 100f;

    /// <summary>Stores when the player's contribution ends, so that <see cref="FinishedResearchNotice"/> can announce the end.</summary>
    public void RememberFinishTime()
    {
        UserGuildResearchUserLogInfoClass? ownLog = GetOwnLog();
        if (ownLog is not null)
            FinishedResearchNotice.FinishTime = ownLog.finishResearchTime ?? "";
    }

    static bool IsOwn(UserGuildResearchUserLogInfoClass log) => log.userNo == DataManager.GetUserNo();
}
