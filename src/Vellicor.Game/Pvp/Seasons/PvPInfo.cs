namespace Vellicor.Game;

/// <summary>The running seasons of the matches between players.</summary>
public sealed class PvPInfo : PvPInfoClass, iWWWResult
{
    bool request;

    /// <summary>The last end after which the server was asked what comes next.</summary>
    string askedAfter = "";

    public PvPInfo() => UpdatePvPInfo();

    /// <summary>Nothing is known yet, or a season has ended since it was asked for.</summary>
    public bool IsOutdated => seasonFinishDate.All(string.IsNullOrEmpty) || LastEnd.Length > 0;

    /// <summary>Of the seasons that are over; empty while all run.</summary>
    string LastEnd => seasonFinishDate.Where(finish => !string.IsNullOrEmpty(finish) && SecondsUntil(finish) < 0).Max(StringComparer.Ordinal) ?? "";

    /// <summary>The ranking can be opened from anywhere, and shows the running season first. Each end is a reason to ask once.</summary>
    public void Update()
    {
        if (!World.Current.Every(60) || string.CompareOrdinal(LastEnd, askedAfter) <= 0 || !ServerAddress.IsReachable(DataManager.URL))
            return;
        askedAfter = LastEnd;
        UpdatePvPInfo();
    }

    public void UpdatePvPInfo()
    {
        if (request)
            return;
        request = true;
        WWWManager.Instance.CallServerAPI(this, eServerAPIType.GetPvPInfo);
    }

    public void OnResult(eServerAPIType apiType, eServerResult result, object data)
    {
        request = false;
        if (result == eServerResult.OK && data is PvPInfoClass answer)
            (seasonCount, seasonFinishDate) = (answer.seasonCount, answer.seasonFinishDate);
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
