namespace Vellicor.Game;

/// <summary>The running seasons of the matches between players.</summary>
public sealed class PvPInfo : PvPInfoClass, iWWWResult
{
    /// <summary>Frames until a season's end is noticed, and until a lost answer is asked for again.</summary>
    const int Soon = 60, Later = 600;

    /// <summary>The last end before the question that is under way, and before the one that was answered last; null when there is none.</summary>
    string? asked, answered;
    int pause = Soon;

    public PvPInfo() => UpdatePvPInfo();

    /// <summary>Of the seasons that are over; empty while all run.</summary>
    string LastEnd => seasonFinishDate.Where(finish => !string.IsNullOrEmpty(finish) && SecondsUntil(finish) < 0).Max(StringComparer.Ordinal) ?? "";

    /// <summary>The ranking can be opened from anywhere, and shows the running season first. Each end is a reason to ask until there is an answer.</summary>
    public void Update()
    {
        if (World.Current.Every(pause) && string.CompareOrdinal(LastEnd, answered) > 0 && ServerAddress.IsReachable(DataManager.URL))
            UpdatePvPInfo();
    }

    public void UpdatePvPInfo()
    {
        if (asked is not null)
            return;
        asked = LastEnd;
        WWWManager.Instance.CallServerAPI(this, eServerAPIType.GetPvPInfo);
    }

    public void OnResult(eServerAPIType apiType, eServerResult result, object data)
    {
        (string? end, asked, pause) = (asked, null, result == eServerResult.OK ? Soon : Later);
        if (result != eServerResult.OK || data is not PvPInfoClass answer)
            return;
        answered = end;
        int[] before = seasonCount;
        (seasonCount, seasonFinishDate) = (answer.seasonCount, answer.seasonFinishDate);
        ePvPType[] begun = [.. Enumerable.Range(0, before.Length)
            .Where(i => before[i] > 0 && before[i] != seasonCount.ElementAtOrDefault(i)).Select(i => (ePvPType)(i + 1))];
        if (begun.Length > 0)
            DataManager.Instance.userData.userSaveData.BeginSeasons(begun);
    }

    public int GetCurrentSeasonCount(ePvPType pvpType) => pvpType == ePvPType.Normal ? 0 : seasonCount.ElementAtOrDefault((int)pvpType - 1);

    /// <summary>Empty while it isn't known, and for kinds without seasons.</summary>
    public string GetCurrentSeasonFinishDate(ePvPType pvpType) => seasonFinishDate.ElementAtOrDefault((int)pvpType - 1) ?? "";

    /// <summary>A season whose end isn't known counts as running.</summary>
    public bool IsRemainTime(ePvPType pvpType) =>
        !GameManager.inited || GetCurrentSeasonFinishDate(pvpType) is not { Length: > 0 } finish || SecondsUntil(finish) >= 0;

    public string GetRemainTime(ePvPType pvpType) =>
        GameManager.inited && GetCurrentSeasonFinishDate(pvpType) is { Length: > 0 } finish ? Util.GetSeasonRemainTime(SecondsUntil(finish)) : "-";

    static long SecondsUntil(string finish) => Util.GetDiffSec(finish, Util.Now());
}
