namespace Vellicor.Game;

/// <summary>What the miners have found since the last time.</summary>
public sealed partial class IceKingdomMineInfo
{
    const int ItemsPerMiner = 48, MinuteSeconds = 60;

    /// <summary>Minutes for one item of each miner.</summary>
    public int GetMiningMin() => 61 - GetLevel();

    /// <summary>Items that wait.</summary>
    public int CanGetMiningItemCount() =>
        (int)Util.Clamp((long)GetMinutes() / GetMiningMin() * GetAllocatedMinerCount(), 0, GetCurrentMaximumStoreCount());

    public int GetCurrentMaximumStoreCount() => GetAllocatedMinerCount() * ItemsPerMiner;
    public bool IsFull() => CanGetMiningItemCount() >= GetCurrentMaximumStoreCount();

    /// <summary>Minutes since the last item.</summary>
    public int GetCurrentMiningMin() => GetMinutes() % GetMiningMin();

    public int GetCurrentMiningPercentage() =>
        IsFull() ? 0 : (int)MathF.Ceiling((float)SecondsSinceLastItem() / (GetMiningMin() * MinuteSeconds) * 100f);

    /// <summary>Draws one item of the mine's.</summary>
    public AssetInfoClass GetItem()
    {
        int draw = World.Current.Random.Range(0, 100), bound = 0;
        return Array.Find(itemList, item => draw < (bound += item.dropPercentage))!.asset;
    }

    /// <summary>Draws all that waits. The miners don't notice: see <see cref="SetReceivedMiningItem"/>.</summary>
    public IEnumerable<AssetInfoClass> GetMiningItem() => Enumerable.Range(0, CanGetMiningItemCount()).Select(_ => GetItem());

    /// <summary>The mine learns from what was collected. Work on the next item counts on, unless the mine was full.</summary>
    public void SetReceivedMiningItem()
    {
        string workingSince = Util.GetAddTime(IsFull() ? 0 : -SecondsSinceLastItem());
        DoIncreaseExp(CanGetMiningItemCount());    // may raise the level, and with it the pace
        lastGetDate = workingSince;
        DataManager.Instance.userData.iceKingdomMineData.CheckOpenMine();
        WorldMapIceKingdom.Instance.UpdateMines();
    }

    int GetMinutes() => Util.GetDiffMin(Util.Now(), lastGetDate);
    long SecondsSinceLastItem() => Util.GetDiffSec(Util.Now(), lastGetDate) % (GetMiningMin() * MinuteSeconds);
}
