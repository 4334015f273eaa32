namespace Vellicor.Game;

/// <summary>The items that the miners have found since the mine was last emptied.</summary>
public sealed partial class IceKingdomMineInfo
{
    /// <summary>The number of items at which a miner stops until the mine is emptied.</summary>
    const int MaxItemsPerMiner = 48;

    const int MiningMinutesWithoutLevel = 61;
    const int SecondsPerMinute = 60;

    /// <summary>Gets the minutes in which each miner finds an item. Each level of the mine saves a minute.</summary>
    public int GetMiningMin() => MiningMinutesWithoutLevel - GetLevel();

    /// <summary>Gets the number of items that can be collected.</summary>
    public int CanGetMiningItemCount() =>
        (int)Util.Clamp((long)GetMinutesSinceCollecting() / GetMiningMin() * GetAllocatedMinerCount(), 0, GetCurrentMaximumStoreCount());

    /// <summary>Gets the number of items at which the mine is full.</summary>
    public int GetCurrentMaximumStoreCount() => GetAllocatedMinerCount() * MaxItemsPerMiner;

    public bool IsFull() => CanGetMiningItemCount() >= GetCurrentMaximumStoreCount();

    /// <summary>Gets the minutes for which the miners have worked on their next items.</summary>
    public int GetCurrentMiningMin() => GetMinutesSinceCollecting() % GetMiningMin();

    /// <summary>Gets how much of the work on the next items is done, in percent.</summary>
    public int GetCurrentMiningPercentage() =>
        IsFull() ? 0 : (int)MathF.Ceiling((float)GetSecondsSinceLastItem() / (GetMiningMin() * SecondsPerMinute) * 100f);

    /// <summary>Chooses a random item by the chances of the mine's items.</summary>
    public AssetInfoClass GetItem()
    {
        int randomPercentage = World.Current.Random.Range(0, 100);
        int sumOfPercentages = 0;
        foreach (MiningItemInfo item in itemList)
        {
            sumOfPercentages += item.dropPercentage;
            if (randomPercentage < sumOfPercentages)
                return item.asset;
        }
        throw new InvalidOperationException($"The chances of mine {mineLevel} add up to {sumOfPercentages} instead of 100.");
    }

    /// <summary>Chooses random items for all that can be collected. The mine isn't emptied by this, but by <see cref="SetReceivedMiningItem"/>.</summary>
    public IEnumerable<AssetInfoClass> GetMiningItem() => Enumerable.Range(0, CanGetMiningItemCount()).Select(_ => GetItem());

    /// <summary>
    /// Empties the mine, which gets experience for the items. If the mine wasn't full, the miners have already worked on their next items, and this work
    /// isn't lost.
    /// </summary>
    public void SetReceivedMiningItem()
    {
        // The date must be calculated first, because a new level changes the time for an item.
        long secondsForNextItem = IsFull() ? 0 : GetSecondsSinceLastItem();
        string workingSince = Util.GetAddTime(-secondsForNextItem);
        int collectedItemCount = CanGetMiningItemCount();
        DoIncreaseExp(collectedItemCount);
        lastGetDate = workingSince;
        DataManager.Instance.userData.iceKingdomMineData.CheckOpenMine();
        WorldMapIceKingdom.Instance.UpdateMines();
    }

    int GetMinutesSinceCollecting() => Util.GetDiffMin(Util.Now(), lastGetDate);
    long GetSecondsSinceLastItem() => Util.GetDiffSec(Util.Now(), lastGetDate) % (GetMiningMin() * SecondsPerMinute);
}
