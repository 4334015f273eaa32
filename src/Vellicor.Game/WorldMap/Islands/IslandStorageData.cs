namespace Vellicor.Game;

/// <summary>The yield of the player's island: a box for every full hour, also of those when the player was away.</summary>
public sealed class IslandStorageData : iWWWResult
{
    const float CHECK_CONNECT_TIME = 30f;
    const int DaysToKeep = 7;

    /// <summary>In the order in which they came.</summary>
    readonly List<IslandStorageInfoClass> storageInfoList = [];
    bool inited;
    float sumTime;

    /// <summary>The server is there. While it isn't, nobody knows whether the island still belongs to the player.</summary>
    bool canGetResource;

    static UserData user => DataManager.Instance.userData;
    static IslandData islands => user.islandData;

    /// <summary>Boxes that still fit in.</summary>
    int Room => Math.Max(0, user.GetIslandStorageMaxRowCount() - storageInfoList.Count);

    /// <summary>The season is known, and with it until when the island was the player's.</summary>
    public void Init()
    {
        inited = canGetResource = true;
        CheckAddResource();
    }

    public void SetCanGetResource(bool canGetResource) => this.canGetResource = canGetResource;

    public void Update()
    {
        if (!GameManager.inited || !inited || !canGetResource || !islands.HasMyIsland() || !user.userSaveData.participateIsland)
            return;
        if (sumTime < CHECK_CONNECT_TIME)
            sumTime += World.Current.DeltaTime;
        else
        {
            sumTime = 0f;
            WWWManager.Instance.CallServerAPI(this, eServerAPIType.JustCheckConnect);
        }
        if (World.Current.EveryFrames(60))
            CheckAddResource();
    }

    public void OnResult(eServerAPIType apiType, eServerResult result, object data)
    {
        if (apiType != eServerAPIType.JustCheckConnect)
            return;
        sumTime = 0f;
        if (result != eServerResult.OK)
            canGetResource = false;
        else if (!canGetResource)
            islands.UpdateIslandInfo();
    }

    /// <summary>Fills a box for every hour that has passed, up to the one in which the island was lost.</summary>
    public void CheckAddResource()
    {
        ref string counted = ref user.userSaveData.islandLastGetItemTime;
        string lost = GetMyIslandInfo().finishedDominationTime;
        if (!inited || counted.Length == 0 || lost.Length == 0 && !islands.HasMyIsland())
            return;
        string now = Util.Now(), end = lost.Length > 0 && Util.GetDiffSec(lost, now) < 0 ? lost : now;
        long hours = Util.GetDiffSec(end, counted) / Util.HourSeconds;
        if (hours <= 0)
            return;
        string last = Util.GetAddTime(counted, hours * Util.HourSeconds);
        for (long boxes = Math.Min(hours, Room); boxes > 0; boxes--)
            AddResource(GetNextTime());
        // What found no room is lost.
        counted = last;
    }

    /// <summary>Counts one hour. Its box comes when there is room.</summary>
    public void AddResource(string getTime)
    {
        if (Room > 0 && islands.GetIslandInfo(GetMyIslandInfo().islandLevel) is { } island)
            storageInfoList.Add(new()
            {
                season = islands.GetCurrentSeason(),
                islandLevel = island.level,
                remainTime = Util.GetAddDayTime(DaysToKeep),
                assets = island.GetItemList(),
            });
        user.userSaveData.islandLastGetItemTime = getTime;
    }

    public MyIslandInfoClass GetMyIslandInfo() => islands.GetMyIslandInfo();

    /// <summary>When the next box comes; empty when none does.</summary>
    public string GetNextTime()
    {
        string counted = user.userSaveData.islandLastGetItemTime;
        return counted.Length == 0 ? "" : Util.GetAddHourTime(counted, 1);
    }

    public bool IsFull() => Room == 0;

    /// <summary>To wait brings no more boxes: the storage is full, or the island is no longer the player's.</summary>
    public bool HasMark => inited && (IsFull() || !islands.HasMyIsland()) && TempStorageKind.Island.HasMark(user);

    /// <summary>What the storage's label says.</summary>
    public string GetRemainTime()
    {
        if (!GameManager.inited || !inited)
            return "";
        if (IsFull())
            return "Full";
        return canGetResource && user.userSaveData.participateIsland ? Util.GetRemainTimeInfoShortText(Util.GetDiffSec(GetNextTime(), Util.Now())) : "";
    }

    /// <summary>The newest first.</summary>
    public List<IslandStorageInfoClass> GetMyStorageList() => [.. storageInfoList.AsEnumerable().Reverse()];

    public void RemoveItem(IslandStorageInfoClass entry) => storageInfoList.Remove(entry);

    public string ToJson() => Json.Write(storageInfoList);

    public void SetData(string? data)
    {
        if (string.IsNullOrEmpty(data))
            return;
        foreach (IslandStorageInfoClass entry in Json.Read<IslandStorageInfoClass?[]>(data).OfType<IslandStorageInfoClass>())
        {
            entry.remainTime = SavePart.Time(entry.remainTime);
            storageInfoList.Add(entry);
        }
    }
}
