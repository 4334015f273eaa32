namespace Vellicor.Game;

/// <summary>The current seasons of the matches between players, and when they end.</summary>
public sealed class PvPSeasons : PvPInfoClass, iWWWResult
{
    /// <summary>The number of frames between two checks whether a season has ended.</summary>
    const int NormalFramesBetweenChecks = 60;

    /// <summary>
    /// The number of frames between two checks whether a season has ended, once the game has requested the new season. A server whose clock is slow still
    /// answers with the old season for a while, so the game asks less often.
    /// </summary>
    const int FramesAfterRequest = 1800;

    /// <summary>Whether the seasons were requested and the server hasn't answered yet.</summary>
    bool isRequested;

    int framesBetweenChecks = NormalFramesBetweenChecks;

    public PvPSeasons() => RequestSeasons();

    /// <summary>Whether the server hasn't sent the seasons yet, or one of them has ended.</summary>
    bool IsOutdated
    {
        get
        {
            string? firstEnd = seasonFinishDate.Where(date => !string.IsNullOrEmpty(date)).Min(StringComparer.Ordinal);
            return firstEnd is null || GetSecondsUntil(firstEnd) < 0;
        }
    }

    /// <summary>Requests the seasons again when one has ended. Called in each frame.</summary>
    public void Update()
    {
        if (!World.Current.EveryFrames(framesBetweenChecks))
            return;
        bool mustRequest = IsOutdated && ServerAddress.IsReachable(DataManager.URL);
        framesBetweenChecks = mustRequest ? FramesAfterRequest : NormalFramesBetweenChecks;
        if (mustRequest)
            RequestSeasons();
    }

    public void RequestSeasons()
    {
        if (isRequested)
            return;
        isRequested = true;
        WWWManager.Instance.CallServerAPI(this, eServerAPIType.GetPvPInfo);
    }

    public void OnResult(eServerAPIType apiType, eServerResult result, object data)
    {
        isRequested = false;
        if (result != eServerResult.OK || data is not PvPInfoClass answer)
            return;

        int[] previousSeasons = seasonCount;
        seasonCount = answer.seasonCount;
        seasonFinishDate = answer.seasonFinishDate;
        ePvPType[] typesWithNewSeason = FindNewSeasons(previousSeasons);
        if (typesWithNewSeason.Length > 0)
            DataManager.Instance.userData.userSaveData.ResetStandings(typesWithNewSeason);
    }

    /// <summary>Finds the kinds of matches in which a new season has begun. Seasons that weren't known before don't count.</summary>
    ePvPType[] FindNewSeasons(int[] previousSeasons)
    {
        var types = new List<ePvPType>();
        for (int i = 0; i < previousSeasons.Length; i++)
        {
            bool wasKnown = previousSeasons[i] > 0;
            if (wasKnown && previousSeasons[i] != seasonCount.ElementAtOrDefault(i))
                types.Add(GetPvPType(i));
        }
        return [.. types];
    }

    // The arrays from the server begin with the second kind of match, because normal matches have no seasons.
    static ePvPType GetPvPType(int index) => (ePvPType)(index + 1);
    static int GetIndex(ePvPType pvpType) => (int)pvpType - 1;

    /// <summary>The number of the current season; 0 for normal matches, which have no seasons.</summary>
    public int GetCurrentSeason(ePvPType pvpType) => pvpType == ePvPType.Normal ? 0 : seasonCount.ElementAtOrDefault(GetIndex(pvpType));

    /// <summary>The date and time at which the current season ends. Empty while the server hasn't sent it, and for normal matches.</summary>
    public string GetSeasonEnd(ePvPType pvpType) => seasonFinishDate.ElementAtOrDefault(GetIndex(pvpType)) ?? "";

    /// <summary>Whether the season still runs. That is also assumed while its end isn't known.</summary>
    public bool IsSeasonRunning(ePvPType pvpType)
    {
        string finishDate = GetSeasonEnd(pvpType);
        return !GameManager.HasGameBegun || finishDate.Length == 0 || GetSecondsUntil(finishDate) >= 0;
    }

    /// <summary>The time until the season ends as a text; "-" while its end isn't known.</summary>
    public string GetRemainingTimeText(ePvPType pvpType)
    {
        string finishDate = GetSeasonEnd(pvpType);
        if (!GameManager.HasGameBegun || finishDate.Length == 0)
            return "-";
        return Util.GetSeasonRemainTime(GetSecondsUntil(finishDate));
    }

    static long GetSecondsUntil(string date) => Util.GetDiffSec(date, Util.Now());
}
