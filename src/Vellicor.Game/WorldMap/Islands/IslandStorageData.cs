namespace Vellicor.Game;

/// <summary>
/// The storage for the yield of the player's island. It gets a box for every full hour in which the player held the island, also during absences.
/// </summary>
public sealed class IslandStorageData : iWWWResult
{
    /// <summary>Seconds between two checks whether the server answers.</summary>
    const float ConnectionCheckInterval = 30f;

    /// <summary>Days after which an hour's yield disappears from the storage if the player hasn't collected it.</summary>
    const int DaysToKeep = 7;

    /// <summary>The boxes from the oldest to the newest.</summary>
    readonly List<IslandStorageInfoClass> boxes = [];

    float secondsSinceConnectionCheck;

    /// <summary>
    /// Whether the storage waits for the islands' season, because the server hasn't answered a request. <see cref="Update"/> adds nothing meanwhile, because the
    /// player may have lost the island.
    /// </summary>
    bool isFillingPaused = true;

    static UserData user => DataManager.Instance.userData;
    static IslandData islandData => user.islandData;

    int FreeBoxCount => Math.Max(0, user.GetIslandStorageMaxRowCount() - boxes.Count);

    /// <summary>Called whenever the server has described the islands' season. Adds to the storage what the player's island has yielded meanwhile.</summary>
    public void ContinueFilling()
    {
        isFillingPaused = false;
        AddYieldOfFullHours();
    }

    /// <summary>Called when the server hasn't answered. <see cref="Update"/> doesn't fill the storage until the server describes the islands' season again.</summary>
    public void PauseFilling() => isFillingPaused = true;

    /// <summary>Fills the storage and checks the connection while the player holds an island. Called in each fixed step.</summary>
    public void Update()
    {
        const int framesBetweenUpdates = 60;
        if (!GameManager.HasGameBegun || !islandData.IsSeasonKnown || isFillingPaused)
            return;
        if (!islandData.HasMyIsland() || !user.userSaveData.participateIsland)
            return;

        CheckConnectionRegularly();
        if (World.Current.EveryFrames(framesBetweenUpdates))
            AddYieldOfFullHours();
    }

    void CheckConnectionRegularly()
    {
        if (secondsSinceConnectionCheck < ConnectionCheckInterval)
        {
            secondsSinceConnectionCheck += World.Current.DeltaTime;
            return;
        }
        secondsSinceConnectionCheck = 0f;
        WWWManager.Instance.CallServerAPI(this, eServerAPIType.JustCheckConnect);
    }

    public void OnResult(eServerAPIType apiType, eServerResult result, object data)
    {
        if (apiType != eServerAPIType.JustCheckConnect)
            return;
        secondsSinceConnectionCheck = 0f;
        bool isConnected = result == eServerResult.OK;
        if (!isConnected)
            PauseFilling();
        else if (isFillingPaused)
            RequestSeasonToContinueFilling();
    }

    /// <summary>
    /// Requests the islands' season, because the server answers again. When the season arrives, <see cref="ContinueFilling"/> is called.
    /// </summary>
    static void RequestSeasonToContinueFilling() => islandData.RequestSeasonAndRestartTimer();

    /// <summary>Adds a box for every full hour since the last box was added, up to the hour in which the player lost the island.</summary>
    public void AddYieldOfFullHours()
    {
        string endOfLastCountedHour = user.userSaveData.islandLastGetItemTime;
        bool hasCountingBegun = endOfLastCountedHour.Length > 0;
        string islandLossTime = islandData.GetMyIslandInfo().finishedDominationTime;
        bool hadIsland = islandData.HasMyIsland() || islandLossTime.Length > 0;
        if (!islandData.IsSeasonKnown || !hasCountingBegun || !hadIsland)
            return;

        string now = Util.Now();
        bool isIslandLost = islandLossTime.Length > 0 && IsEarlier(islandLossTime, now);
        string yieldEndTime = isIslandLost ? islandLossTime : now;
        long fullHours = Util.GetDiffSec(yieldEndTime, endOfLastCountedHour) / Util.HourSeconds;
        if (fullHours <= 0)
            return;

        long newBoxCount = Math.Min(fullHours, FreeBoxCount);
        string endOfHour = endOfLastCountedHour;
        for (long i = 0; i < newBoxCount; i++)
        {
            endOfHour = Util.GetAddHourTime(endOfHour, 1);
            AddYieldOfHour(endOfHour);
        }

        // This also skips the hours for which the storage had no room. Their yield is lost.
        string endOfLastFullHour = Util.GetAddTime(endOfLastCountedHour, fullHours * Util.HourSeconds);
        user.userSaveData.islandLastGetItemTime = endOfLastFullHour;
    }

    static bool IsEarlier(string time, string laterTime) => Util.GetDiffSec(time, laterTime) < 0;

    /// <summary>
    /// Adds the yield until now, and starts to count the hours anew. Called when the player gets another island or gives up the present one. The current
    /// hour, which isn't full yet, is lost.
    /// </summary>
    public void AddYieldAndRestartHour()
    {
        AddYieldOfFullHours();
        user.userSaveData.islandLastGetItemTime = Util.Now();
    }

    /// <summary>Adds the yield of an hour if there is room for another box.</summary>
    /// <param name="endOfHour">The end of the hour for which the yield is added. The next hour begins at this time.</param>
    public void AddYieldOfHour(string endOfHour)
    {
        IslandInfo? island = islandData.GetIslandInfo(islandData.GetMyIslandInfo().islandLevel);
        if (!IsFull() && island is not null)
        {
            string expiryTime = Util.GetAddDayTime(DaysToKeep);
            boxes.Add(new IslandStorageInfoClass
            {
                season = islandData.GetCurrentSeason(),
                islandLevel = island.level,
                remainTime = expiryTime,
                assets = island.GetHourlyYield(),
            });
        }
        user.userSaveData.islandLastGetItemTime = endOfHour;
    }

    /// <summary>
    /// Gets the time at which the next box is added if the player holds an island. It is an empty text until the player has got an island or has left a season
    /// for the first time.
    /// </summary>
    public string GetTimeOfNextBox()
    {
        string lastHour = user.userSaveData.islandLastGetItemTime;
        return lastHour.Length == 0 ? "" : Util.GetAddHourTime(lastHour, 1);
    }

    public bool IsFull() => FreeBoxCount == 0;

    /// <summary>
    /// Whether the map shows a red dot for the islands. It does so when the player can take something out of the storage, and nothing more is added because the
    /// storage is full or the player holds no island.
    /// </summary>
    public bool HasMark => islandData.IsSeasonKnown && (IsFull() || !islandData.HasMyIsland()) && TempStorageKind.Island.HasMark(user);

    /// <summary>Whether the red dot can't wait, because the yield of each further hour is lost while the storage is full.</summary>
    public bool HasUrgentMark => IsFull() && islandData.HasMyIsland() && HasMark;

    /// <summary>
    /// Gets the text beside the storage's button while the player holds an island: that it is full, or the time until the next box. It is empty while the
    /// server doesn't answer.
    /// </summary>
    public string GetStateText()
    {
        if (!GameManager.HasGameBegun || !islandData.IsSeasonKnown)
            return "";
        if (IsFull())
            return Locale.Text("가득 참");
        if (isFillingPaused || !user.userSaveData.participateIsland)
            return "";
        long secondsUntilNextBox = Util.GetDiffSec(GetTimeOfNextBox(), Util.Now());
        return Util.GetDurationInLargestUnit(secondsUntilNextBox);
    }

    public List<IslandStorageInfoClass> GetBoxesFromNewest() => [.. boxes.AsEnumerable().Reverse()];

    public void RemoveBox(IslandStorageInfoClass box) => boxes.Remove(box);

    public string ToJson() => Json.Write(boxes);

    /// <summary>Restores the boxes from a save.</summary>
    public void LoadSave(string? data)
    {
        if (string.IsNullOrEmpty(data))
            return;
        foreach (IslandStorageInfoClass box in Json.Read<IslandStorageInfoClass?[]>(data).OfType<IslandStorageInfoClass>())
        {
            string expiryTime = SavePart.GetValidTime(box.remainTime);
            box.remainTime = expiryTime;
            boxes.Add(box);
        }
    }
}
