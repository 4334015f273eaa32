namespace Vellicor.Game;

/// <summary>The running seasons of the matches between players.</summary>
public sealed class PvPInfo : PvPInfoClass, iWWWResult
{
    /// <summary>Frames until a season's end is noticed, and until the next one is asked for again.</summary>
    const int Soon = 60, Later = 1800;

    bool request;
    int pause = Soon;

    public PvPInfo() => UpdatePvPInfo();

    /// <summary>Nothing is known yet, or a season has ended.</summary>
    bool IsOutdated =>
        seasonFinishDate.Where(finish => !string.IsNullOrEmpty(finish)).Min(StringComparer.Ordinal) is not { } first || SecondsUntil(first) < 0;

    /// <summary>The ranking can be opened from anywhere, and shows the running season first. A server whose clock is behind still tells of the old one.</summary>
    public void Update()
    {
        if (!World.Current.EveryFrames(pause))
            return;
        bool isDue = IsOutdated && ServerAddress.IsReachable(DataManager.URL);
        pause = isDue ? Later : Soon;
        if (isDue)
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
        if (result != eServerResult.OK || data is not PvPInfoClass answer)
            return;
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
