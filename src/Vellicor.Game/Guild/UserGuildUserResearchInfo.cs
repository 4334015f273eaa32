namespace Vellicor.Game;

/// <summary>A research that the members do with their time. Its bonus is for the heroes of all members.</summary>
/// <param name="parent">The research that must come first, if any.</param>
public sealed class UserGuildUserResearchInfo(UserGuildUserResearchInfo? parent, eUserResearchType researchType) : UserGuildResearchUserInfoClass
{
    /// <param name="Value">Percent for each level.</param>
    /// <param name="Hours">How long a member is busy with it.</param>
    /// <param name="ParentLevel">What the parent must have reached.</param>
    sealed record Row(string Icon, string Title, int Value, int Hours, int ParentLevel, string Info);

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

    const int ExpOfMember = 20;

    readonly Row row = rows.ElementAtOrDefault((int)researchType) ?? new("", "", 0, 0, 0, "");

    public eUserResearchType researchType { get; } = researchType;
    public string icon => row.Icon;
    public string title => Locale.Text(row.Title);
    public int baseValue => row.Value;
    public int baseResearchHour => row.Hours;

    public bool CanResearch() => parent is null || parent.GetLevel() >= row.ParentLevel;

    /// <summary>0 as long as it must wait for its parent.</summary>
    public int GetLevel() => CanResearch() ? Util.GetResearchLevel(exp) : 0;

    /// <summary>In percent.</summary>
    public int GetValue() => GetLevel() * baseValue;

    public float GetProgress() => Util.GetResearchExpProgress(exp);
    public int GetProgressPercentage() => (int)(GetProgress() * 100f);
    public void IncreaseExp() => exp += ExpOfMember;
    public long GetResearchTime() => baseResearchHour * Util.HourSeconds;

    public int GetResearchingUserCount() => logList?.Length ?? 0;
    public UserGuildResearchUserLogInfoClass? GetMyLog() => logList?.FirstOrDefault(IsMine);
    public bool IsResearchingNow() => GetMyLog() is not null;

    /// <param name="startTime">As the server tells it. The end counts from now.</param>
    public void SetStartResearch(string startTime)
    {
        SetAbortResearch();    // the guild's news may have told it already
        logList =
        [
            .. logList ?? [],
            new()
            {
                userNo = DataManager.GetUserNo(),
                nickname = DataManager.Instance.userData.GetNickName(),
                researchIndex = index,
                startResearchTime = startTime,
                finishResearchTime = Util.GetAddTime(GetResearchTime()),
            },
        ];
        Update();
    }

    public void SetAbortResearch()
    {
        UserGuildResearchUserLogInfoClass? mine = GetMyLog();
        logList = [.. (logList ?? []).Where(entry => entry != mine)];
    }

    /// <summary>Until the player is done with it.</summary>
    public string GetRemainTime() => GetMyLog() is { } mine ? GetRemainTime(mine) : "-";

    public static string GetRemainTime(UserGuildResearchUserLogInfoClass run) =>
        Util.GetRemainTimeInfoTextType2(GetRemainSec(run)) is var left and not "-" ? left : Locale.Text("{0}초", 0);

    public static long GetRemainSec(UserGuildResearchUserLogInfoClass run) => Util.GetDiffSec(run.finishResearchTime, Util.Now());

    /// <summary>The player's time is over, but the server hasn't told yet what it brought.</summary>
    public bool IsFinished() => GetMyLog() is { } mine && GetRemainSec(mine) <= 0;

    public string GetValueInfo() => Locale.Text(row.Info);

    /// <summary>Which research must come first, or its effect and time.</summary>
    public string GetInfo()
    {
        if (!CanResearch())
            return Phrase.NameAndValue(Locale.Text("선행 연구 필요"), $"{parent!.title} {Phrase.ShortLevel(row.ParentLevel)}");
        string time = IsResearchingNow()
            ? Phrase.NameAndValue(Locale.Text("연구 완료 남은 시간"), GetRemainTime())
            : Phrase.NameAndValue(Locale.Text("연구 시간"), Locale.Text("{0}시간", baseResearchHour));
        return Phrase.List($"{GetValueInfo()} +{Phrase.Percent(GetValue())}", Phrase.WithoutLineBreaks(time));
    }

    /// <summary>Notes when the player's time is over, to tell it then.</summary>
    public void Update()
    {
        if (GetMyLog() is { } mine)
            CompleteResearchUI.FinishTime = mine.finishResearchTime ?? "";
    }

    static bool IsMine(UserGuildResearchUserLogInfoClass entry) => entry.userNo == DataManager.GetUserNo();
}
