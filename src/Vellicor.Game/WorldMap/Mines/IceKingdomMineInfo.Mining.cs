namespace Vellicor.Game;

/// <summary>This part of the class calculates how many items the miners have found, and empties the mine.</summary>
public sealed partial class IceKingdomMineInfo
{
    /// <summary>The number of items at which a miner stops until the mine is emptied.</summary>
    const int MaxItemsPerMiner = 48;

    const int MiningMinutesWithoutLevel = 61;
    const int SecondsPerMinute = 60;

    public int GetMinutesPerItem() => MiningMinutesWithoutLevel - GetLevel();

    public int GetCollectableItemCount() =>
        (int)Util.Clamp((long)GetMinutesSinceCollecting() / GetMinutesPerItem() * GetAllocatedMinerCount(), 0, GetMaxItemCount());

    /// <summary>Gets the number of items at which the mine is full.</summary>
    public int GetMaxItemCount() => GetAllocatedMinerCount() * MaxItemsPerMiner;

    public bool IsFull() => GetCollectableItemCount() >= GetMaxItemCount();

    /// <summary>Gets the minutes for which the miners have worked on their next items.</summary>
    public int GetMinutesOnNextItems() => GetMinutesSinceCollecting() % GetMinutesPerItem();

    /// <summary>Gets how much of the work on the next items is done, in percent.</summary>
    public int GetPercentageOfNextItems() =>
        IsFull() ? 0 : (int)MathF.Ceiling((float)GetSecondsSinceLastItem() / (GetMinutesPerItem() * SecondsPerMinute) * 100f);

    /// <summary>Chooses a random item by the chances of the mine's items.</summary>
    AssetInfoClass ChooseRandomItem()
    {
        int randomPercentage = World.Current.Random.Range(0, 100);
        int sumOfPercentages = 0;
        foreach (MiningItemInfo item in Items)
        {
            sumOfPercentages += item.dropPercentage;
            if (randomPercentage < sumOfPercentages)
                return item.asset;
        }
        throw new InvalidOperationException($"The chances of mine {mineLevel} add up to {sumOfPercentages} instead of 100.");
    }

    /// <summary>Chooses random items for all that can be collected. The mine isn't emptied by this, but by <see cref="EmptyAndGainExperience"/>.</summary>
    public IEnumerable<AssetInfoClass> ChooseRandomItems() => Enumerable.Range(0, GetCollectableItemCount()).Select(_ => ChooseRandomItem());

    /// <summary>
    /// Empties the mine, and adds experience for each item. The time that the miners have already worked on their next items still counts, unless the mine was
    /// full.
    /// </summary>
    public void EmptyAndGainExperience()
    {
        // This time must be calculated before the mine gets experience, because at a higher level the miners need less time for an item.
        string startOfWorkOnNextItems = GetStartOfWorkOnNextItems();
        int collectedItemCount = GetCollectableItemCount();
        AddExp(collectedItemCount);
        SetStartOfWork(startOfWorkOnNextItems);
        DataManager.Instance.userData.iceKingdomMineData.OpenReachableMines();
        WorldMapIceKingdom.Instance.UpdateMines();
    }

    /// <summary>Sets the time from which the work on the items in the mine is counted.</summary>
    void SetStartOfWork(string time) => lastGetDate = time;

    /// <summary>
    /// Gets the time at which the miners started to work on their next items. If the mine is full, they have stopped, and the result is the present time.
    /// </summary>
    string GetStartOfWorkOnNextItems()
    {
        long secondsAlreadyWorked = IsFull() ? 0 : GetSecondsSinceLastItem();
        return Util.GetAddTime(-secondsAlreadyWorked);
    }

    int GetMinutesSinceCollecting() => Util.GetDiffMin(Util.Now(), lastGetDate);
    long GetSecondsSinceLastItem() => Util.GetDiffSec(Util.Now(), lastGetDate) % (GetMinutesPerItem() * SecondsPerMinute);
}
